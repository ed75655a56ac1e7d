/*
 * Lists the couriers for a destination and works out what one of them would charge. The app asks
 * for the couriers first and sends back the id of one to get its price; the zone decides in both
 * calls.
 */
import { Hono } from 'hono'
import { twoDecimals } from '../src/records/money'
import { findCourier, deliveryCouriers } from './shipments/couriers'
import { sent, signedIn, type SignedIn } from './state'

/** What a shipment would cost. */
export const calculatorCalls = new Hono<SignedIn>()
calculatorCalls.use(signedIn)

const singapore = 5
const eastMalaysia = [2, 3]

calculatorCalls.post('/get-couriers', async (c) => {
  const { zone_ids, freight, is_sensitive } = await sent<{
    zone_ids: number
    freight: string
    is_sensitive: string
  }>(c)
  const country = zone_ids === singapore ? 'Singapore' : 'Malaysia'
  // A courier that takes sensitive goods also takes normal ones, hence >= and not equality.
  const couriers = deliveryCouriers.filter(
    (courier) =>
      courier.country === country &&
      courier.freight === freight &&
      courier.is_sensitive >= Number(is_sensitive) &&
      !(courier.id === 126 && eastMalaysia.includes(zone_ids!)),
  )
  return c.json(couriers.map(({ id, name, logo }) => ({ id, name, logo })))
})

/** Beyond this no courier takes it. */
const heaviest = 1000

calculatorCalls.post('/get-price', async (c) => {
  const { zone_ids = 1, courier_id, weight = 0, volume = 0 } = await sent<Record<string, number>>(c)
  const courier = findCourier(courier_id)
  if (!courier) return c.json({ error: 'courier_not_available' })
  // Charges the larger of weight and volume, rounded up to the next half kilo, with 0.5 as the
  // least. Weight 2 with volume 0.02 gives 20000 / 6000 = 3.33, doubled 6.67, rounded up 7, halved
  // 3.5.
  const charged = Math.max(Math.ceil(Math.max(weight, (volume * 1_000_000) / 6000) * 2) / 2, 0.5)
  if (charged > heaviest) return c.json({ error: 'too_large' })
  const price = charged * courier.perKg * (eastMalaysia.includes(zone_ids) ? 1.25 : 1)
  return c.json({
    price: twoDecimals(price),
    currency: 'MYR',
    weight: charged,
    unit: 'KG',
    // Only what flies is cheaper.
    pro_member_price: courier.freight === 'air' ? twoDecimals(price * 0.88) : 0,
  })
})
