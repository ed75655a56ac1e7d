/*
 * Narrows the delivery couriers down step by step: first by the address, then by kind of freight
 * and sensitive goods, and finally to a single courier whose extras are wanted. `couriersTo` makes
 * the first cut for all three endpoints, so they agree on who reaches an address. The handlers
 * read `c.var.member`, and this router adds no middleware of its own, so the member has to be set
 * before they run.
 */
import { Hono } from 'hono'
import { freights } from '../../src/records/courier'
import { findAddress } from '../addresses/store'
import { type SignedIn, say } from '../state'
import { deliveryCouriers } from './couriers'
import { extrasWith } from './extras'

/** Who can bring a shipment to an address, how, and with which extras. */
export const transportCalls = new Hono<SignedIn>()

/** Islands and the east are reached by fewer. */
export function couriersTo(memberId: string, addressId: string | undefined) {
  // Without a known address the country falls back to Malaysia, and the missing postal code
  // becomes NaN, which fails the comparison, so no courier is dropped as for the east.
  const address = findAddress(memberId, addressId ?? '')
  const country = address?.country ?? 'Malaysia'
  const isEast = country === 'Malaysia' && Number(address?.postal_code) >= 87_000
  return deliveryCouriers.filter(
    (courier) =>
      courier.country === country && !(isEast && (courier.freight === 'land' || courier.id === 126)),
  )
}

transportCalls.get('/freights.json', (c) => {
  const couriers = couriersTo(c.var.member.id, c.req.query('address_id'))
  return c.json(
    Object.fromEntries(freights.map((one) => [one, couriers.some(({ freight }) => freight === one)])),
  )
})

transportCalls.get('/couriers.json', (c) => {
  const { address_id, freight, is_sensitive = '0' } = c.req.query()
  // The sensitivity is a minimum: `0` lets every courier of that freight through, `1` only those
  // marked 1 or higher.
  const couriers = couriersTo(c.var.member.id, address_id).filter(
    (courier) => courier.freight === freight && courier.is_sensitive >= Number(is_sensitive),
  )
  return c.json({
    couriers: couriers.map(({ id, name, logo, perKg }) => ({ id, name, logo, content: priceList(perKg) })),
  })

  // As a function declaration it is hoisted, so the return above can call it. At 6.5 per kilo the
  // 5 KG row reads MYR 32.50.
  function priceList(perKg: number) {
    const rows = [1, 5, 10, 20]
      .map((weight) => `<tr><td>${weight} KG</td><td>MYR ${(weight * perKg).toFixed(2)}</td></tr>`)
      .join('')
    const [weight, price] = [say(c, 'Weight', '重量'), say(c, 'Price', '价格')]
    const remote = say(c, 'Remote areas cost more:', '偏远地区需加收费用：')
    return `<table class="table"><tr><th>${weight}</th><th>${price}</th></tr>${rows}</table>
<p>${remote} <a href="/articles/shipping/remote-area">${say(c, 'see the list', '查看列表')}</a></p>
<table class="table-remote-area"><tr><td>86000</td></tr></table>`
  }
})

transportCalls.get('/other-services.json', (c) => {
  const { address_id, courier_id } = c.req.query()
  // A missing `courier_id` becomes NaN, which equals no id, so `extrasWith` is then given
  // undefined.
  const courier = couriersTo(c.var.member.id, address_id).find(({ id }) => id === Number(courier_id))
  return c.json(extrasWith(courier))
})
