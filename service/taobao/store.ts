/*
 * Keeps each member's imported orders in memory, the latest first. The list is made when
 * importedOf is first called for a member: generated orders for the demo member, an empty list for
 * others. Lookup and import share the holder that importedOf returns, so replacing its "all" array
 * is seen by later calls.
 */
import type { ImportedOrder, OrderedItem } from '../../src/records/taobao'
import { isDemo } from '../demo'
import { daysAgo, now } from '../parcels/days'
import { dice } from '../parcels/dice'
import { goods } from '../parcels/goods'
import { newTrackNo } from '../parcels/numbers'
import { parcelsOf } from '../parcels/store'
import { type KnownMember, perMember } from '../state'

/** An order of the marketplace, with its numbers; which parcels they are is looked up when it's asked for. */
export interface KeptOrder extends Omit<ImportedOrder, 'track_nos'> {
  order_id: string
  data: NonNullable<ImportedOrder['data']>
  /**
   * Can be empty for a generated order, but importOrder lets none in without a number.
   */
  numbers: string[]
}

const sellers = ['木叶生活旗舰店', '小熊数码专营店', '云上女装', '匠心家居工厂店', 'Yun Outdoor 官方店']

/** A member's imported orders, the latest first. */
export const importedOf = perMember((member) => ({
  all: isDemo(member) ? seed(member) : ([] as KeptOrder[]),
}))

const orderedItem = (nth: number, quantity = 1): OrderedItem => {
  const { name, image, price, attributes, website } = goods[nth % goods.length]!
  return { name, image, price: price.toFixed(2), quantity, attributes, website }
}

/** Half of what was bought has become a parcel already. */
function seed(member: KnownMember): KeptOrder[] {
  const chances = dice(520)
  const bought = parcelsOf(member.id).all.filter(
    ({ products, track_no_regex }) => products?.length && !track_no_regex,
  )
  return Array.from({ length: 520 }, (_, nth) => {
    // Odd places take the parcel at the same index, and get generated goods once the parcels run
    // out; even places always get generated goods. Place 6 gets two items of quantity 1, place 4
    // one item of quantity 2.
    const parcel = nth % 2 ? bought[nth] : undefined
    const items = parcel?.products?.length
      ? parcel.products.map(({ name, image, price, quantity, website }) => ({
          name,
          image,
          price,
          quantity,
          website,
        }))
      : Array.from({ length: 1 + (nth % 3 ? 0 : 1) }, (_item, index) =>
          orderedItem(nth * 7 + index * 3, 1 + (nth % 3)),
        )
    const numbers = [parcel?.track_no ?? newTrackNo(chances)]
    // One order with three tracking numbers, so that the case of several parcels is present.
    if (nth === 3) numbers.push(newTrackNo(chances), newTrackNo(chances))
    // Order numbers and dates both fall as nth grows, which keeps the latest first: place 10 is
    // dated 7 days ago. Places 16, 33 and so on have no tracking number.
    return {
      order_id: `4417${String(900_000_000 - nth * 137).padStart(15, '0')}`,
      order_at: daysAgo(Math.floor(nth * 0.7)),
      data: { seller_name: sellers[nth % sellers.length], items },
      numbers: nth % 17 === 16 ? [] : numbers,
    }
  })
}

export const findImported = (memberId: string, id: unknown) =>
  importedOf(memberId).all.find(({ order_id }) => order_id === String(id))

/** As the marketplace's page tells an order. */
export interface ToldOrder {
  order_id?: string
  seller_name?: string
  items?: OrderedItem[]
  track_nos?: string[]
}

export function importOrder(memberId: string, told: ToldOrder): KeptOrder | undefined {
  // An order without a tracking number is not kept, so it can be imported later once it has one.
  if (!told.order_id || !told.track_nos?.length) return undefined
  const known = findImported(memberId, told.order_id)
  // Importing again returns the record as first kept, even if the page now tells other numbers.
  if (known) return known
  const { order_id, seller_name, items, track_nos } = told
  const order = { order_id, order_at: now(), data: { seller_name, items }, numbers: track_nos }
  importedOf(memberId).all.unshift(order)
  return order
}
