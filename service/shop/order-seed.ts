/*
 * Builds shop orders, both the one a member has just submitted and a ready-made past for a
 * customer of long standing. `makeOrder` is the common path: it numbers the order, adds up its
 * sums and lays the given fields over the defaults. `seedOrders` walks through a list of plans,
 * finds shipments and parcels that suit each, and links them with the order in both directions.
 * The counters for orders and lines belong to the module, so all members draw from the same
 * numbers.
 */
import type { ShopOrder } from '../../src/records/order'
import { plainNumber, twoDecimals } from '../../src/records/money'
import type { Parcel } from '../../src/records/parcel'
import type { Shipment } from '../../src/records/shipment'
import { addressesOf } from '../addresses/store'
import { daysAgo } from '../parcels/days'
import { parcelsOf } from '../parcels/store'
import { addressAsSent } from '../shipments/seed'
import { shipmentsOf } from '../shipments/store'
import type { KnownMember } from '../state'
import { brief, exchangeRate, type Offer, offerAt, toRinggit, variantsOf } from './catalogue'

export interface KeptLine extends Offer {
  id: number
  /**
   * Null when no variant was chosen or none was in stock.
   */
  sku: string | null
  quantity: number
  remark: string | null
  /** In yuan, by the piece. */
  price: number
  /**
   * In text with two decimals, unlike `price`, which is a number.
   */
  shipping_fee: string
  /**
   * The inspection's fee, or null when none was asked for. '0.00' is an inspection that costs
   * nothing.
   */
  service: { price: string } | null
  parcels: Parcel[]
}

export interface Packaging {
  /**
   * Counts from 1 within its order, so it isn't unique across orders.
   */
  id: number
  type: string
  price: string
}

/** An order as the shop keeps it. What follows from its shipments is told when it's asked for. */
export interface KeptOrder extends ShopOrder {
  lines: KeptLine[]
  packaging: Packaging[]
  shipments: Shipment[]
}

/**
 * Raised before use, so the first order is 880001 and its bill 881001. Order and bill numbers stay
 * apart for the first 1,000 orders.
 */
let lastOrder = 880_000
/**
 * Starts above the cart's ids, which begin at 882001.
 */
let lastLine = 883_000
export const nextLineId = () => ++lastLine

/** Its bill has a number beside its own. */
export const orderInvoiceId = (orderId: number) => orderId + 1000

/** What was ordered, with its sums. */
export function makeOrder(
  lines: KeptLine[],
  packaging: Packaging[],
  freight: number,
  fields: Partial<ShopOrder>,
): KeptOrder {
  const id = ++lastOrder
  // Inspections and packaging are charged alike. `?? []` makes a line without inspection vanish
  // from the list instead of leaving a null.
  const services = [...lines.flatMap(({ service }) => service ?? []), ...packaging]
  // The goods' prices are in yuan and are converted here, while the service prices below are added
  // as they stand.
  const goods = lines.reduce((sum, { price, quantity }) => sum + toRinggit(price * quantity), 0)
  // The sum starts from the goods: 50 for goods, 5.00 for an inspection and 8.00 for packaging
  // give 63. With freight of 12 the total is 75.
  const subtotal = plainNumber(services.reduce((sum, { price }) => sum + Number(price), goods))
  const total = plainNumber(subtotal + freight)
  // `paid_at` alone decides this, whatever the status says.
  const isPaid = Boolean(fields.paid_at)
  // The order of the spreads matters: `fields` comes after the defaults and replaces them, while
  // `shipments` comes last and starts empty for the caller to fill. `created_at` must be given,
  // since the number is cut from it: order 880016 of 2025-06-30 becomes MS2506300016.
  return {
    id,
    order_no: `MS${fields.created_at!.slice(2, 10).replaceAll('-', '')}${String(id % 10_000).padStart(4, '0')}`,
    exception: null,
    shipping_freight: '1',
    rate: String(exchangeRate),
    shipping_price: '0.00',
    currency_code: 'MYR',
    subtotal_price: twoDecimals(subtotal),
    total_price: twoDecimals(total),
    total_pay: isPaid ? twoDecimals(total) : null,
    is_paid: isPaid,
    invoice: { id: orderInvoiceId(id) },
    lines,
    packaging,
    ...fields,
    shipments: [],
  }
}

/**
 * A recipe for one past order, with times counted back from today unless `fields` sets them.
 */
interface Plan {
  status: string
  /** When it was placed. */
  days: number
  /**
   * Each offer becomes one line. The list mustn't be empty, because parcels are dealt out by its
   * length.
   */
  goods: Offer[]
  /** How it travels, and since when; `paid_at` null while it's unpaid. */
  fields?: Partial<ShopOrder>
  /** Paid with the order itself, as it once was. */
  freight?: number
  packaging?: string[]
  /** The shipments that carry it. */
  travels?: ((shipment: Shipment) => boolean)[]
}

/**
 * Nothing paid yet and not cash on delivery, so a shipment that passes here fails the next two
 * tests.
 */
const owes = ({ status, paid_at, is_cod }: Shipment) => status === 'dispatched' && !paid_at && !is_cod
const isCash = ({ status, is_cod }: Shipment) => status === 'dispatched' && Boolean(is_cod)
const isUnderWay = ({ status, paid_at }: Shipment) => status === 'dispatched' && Boolean(paid_at)
const hasArrived = ({ status, review }: Shipment) => status === 'delivered' && Boolean(review)

/**
 * Goes with `freight: 35` in a plan: the one is shown as the shipping price, the other is added to
 * the total, so they have to change together. The null replaces the exchange rate that `makeOrder`
 * fills in.
 */
const charged = { rate: null, shipping_price: '35.00' }

/**
 * Plans are served from the top, so an earlier one gets first pick of the shipments. Of the two
 * with fixed dates, the one paid at 23:59:59 on 30 June carries freight and the one paid a second
 * later doesn't. The generated ones spread over several months: `nth` 3 is placed on 2025-03-13 at
 * 10:23, paid at 10:43, and holds place 36 of taobao.
 */
const plans: Plan[] = [
  {
    status: 'unpaid',
    days: 0,
    goods: [offerAt('taobao', 18), offerAt('taobao', 5)],
    fields: { paid_at: null },
  },
  { status: 'new', days: 0, goods: [offerAt('PDD', 3)], fields: { shipping_freight: '2' } },
  { status: 'assigned', days: 1, goods: [offerAt('1688', 13), offerAt('1688', 17), offerAt('tmall', 1)] },
  {
    status: 'unpaid',
    days: 2,
    goods: [offerAt('tmall', 20)],
    fields: { paid_at: null, shipping_freight: '2' },
  },
  {
    status: 'purchased',
    days: 4,
    goods: [offerAt('taobao', 4), offerAt('tmall', 8)],
    packaging: ['parcel_enforcement'],
  },
  {
    status: 'cancelled',
    days: 6,
    goods: [offerAt('PDD', 11)],
    fields: { paid_at: null, cancelled_at: daysAgo(5) },
  },
  {
    status: 'dispatched',
    days: 14,
    goods: [offerAt('taobao', 0), offerAt('1688', 30), offerAt('tmall', 26)],
    packaging: ['wooden_frame_protection', 'parcel_enforcement'],
    travels: [owes, isUnderWay],
  },
  {
    status: 'dispatched',
    days: 16,
    goods: [offerAt('tmall', 9)],
    travels: [isUnderWay],
    fields: { shipping_freight: '2' },
  },
  { status: 'dispatched', days: 18, goods: [offerAt('taobao', 21)], travels: [owes] },
  { status: 'dispatched', days: 20, goods: [offerAt('PDD', 23)], travels: [isCash, isUnderWay] },
  {
    status: 'completed',
    days: 60,
    goods: [offerAt('tmall', 2), offerAt('taobao', 34)],
    travels: [hasArrived],
  },
  {
    status: 'dispatched',
    days: 64,
    goods: [offerAt('taobao', 47)],
    fields: { exception: 'lost' },
    travels: [hasArrived],
  },
  {
    status: 'completed',
    days: 90,
    goods: [offerAt('1688', 6)],
    travels: [hasArrived],
    fields: { shipping_freight: '3' },
  },
  {
    status: 'completed',
    days: 0,
    goods: [offerAt('tmall', 7)],
    travels: [hasArrived],
    fields: { created_at: '2025-06-30 21:14:08', paid_at: '2025-07-01 00:00:00' },
  },
  {
    status: 'completed',
    days: 0,
    goods: [offerAt('taobao', 16), offerAt('taobao', 15)],
    travels: [hasArrived],
    freight: 35,
    fields: {
      created_at: '2025-06-30 20:02:51',
      paid_at: '2025-06-30 23:59:59',
      shipping_freight: '2',
      ...charged,
    },
  },
  ...['4', '5', '1', '2', '4', '2', '1'].map((shipping_freight, nth): Plan => ({
    status: 'completed',
    days: 0,
    goods: [offerAt((['taobao', 'tmall', 'PDD'] as const)[nth % 3]!, nth * 11 + 3)],
    freight: 35,
    fields: {
      created_at: `2025-0${6 - (nth % 5)}-1${nth} 10:2${nth}:00`,
      paid_at: `2025-0${6 - (nth % 5)}-1${nth} 10:4${nth}:00`,
      shipping_freight,
      ...charged,
    },
  })),
]

/** The orders of somebody who has long been a customer, the latest first. */
export function seedOrders(member: KnownMember): KeptOrder[] {
  const shipments = shipmentsOf(member.id)
  // `filter` makes a new array, so the `splice` further down uses up this list and not the
  // member's parcels.
  const waiting = parcelsOf(member.id).all.filter(
    (parcel) => parcel.shop_order_id && parcel.status === 'ordered',
  )
  // The first address outside China. If there is none, the order's address fields stay undefined.
  const address = addressesOf(member.id).find(({ country }) => country !== 'China')
  const shipping_address = address && addressAsSent(address)
  // Keeps a shipment from being given to two orders.
  const taken = new Set<Shipment>()

  return plans.map(({ status, days, goods, fields, freight = 0, packaging = [], travels = [] }) => {
    // For each test the first free shipment that passes is taken. A test that nothing passes adds
    // nothing, so an order can end up with fewer carriers than its plan names.
    const carriers = travels.flatMap((isMeant) => {
      const found = shipments.all.find((shipment) => isMeant(shipment) && !taken.has(shipment))
      if (found) taken.add(found)
      return found ?? []
    })
    // Purchased goods have no shipment yet, so they draw on the waiting parcels, one for each
    // offer at most. `parcelsIn` is passed on by itself and has to work without its object.
    const parcels =
      status === 'purchased' ? waiting.splice(0, goods.length) : carriers.flatMap(shipments.parcelsIn)
    const placed = daysAgo(days)
    // Inside this callback the name hides the shipment test above; the plans hold that test
    // already.
    const isUnderWay = status === 'dispatched' || status === 'completed'
    // Parcels are dealt round the lines in turn: of five parcels for two offers, the first line
    // gets numbers 0, 2 and 4, the second 1 and 3. The plan's `fields` come last, so `paid_at:
    // null` undoes the payment assumed here, and a fixed `created_at` replaces the counted one.
    const order = makeOrder(
      goods.map((offer, nth) =>
        makeLine(
          offer,
          nth,
          parcels.filter((_, index) => index % goods.length === nth),
        ),
      ),
      packaging.map((type, nth) => ({ id: nth + 1, type, price: nth ? '8.00' : '15.00' })),
      freight,
      {
        status,
        created_at: placed,
        paid_at: placed,
        purchased_at: ['purchased', 'dispatched', 'completed'].includes(status)
          ? daysAgo(Math.max(days - 2, 0))
          : null,
        dispatched_at: isUnderWay ? (carriers[0]?.dispatched_at ?? daysAgo(Math.max(days - 8, 0))) : null,
        shipping_address,
        shipping_full_address: shipping_address?.address,
        billing_address: shipping_address,
        billing_full_address: shipping_address?.address,
        ...fields,
      },
    )
    // Has to follow `makeOrder`, which sets an empty list.
    order.shipments = carriers
    // The order's id exists only now. It also replaces the `shop_order_id` that the waiting
    // parcels had before.
    for (const record of [...carriers, ...parcels]) record.shop_order_id = order.id
    return order
  })
}

function makeLine(offer: Offer, nth: number, parcels: Parcel[]): KeptLine {
  const about = brief(offer, 0)
  // The first variant with stock is taken. If there is none, both names are undefined, and the
  // line gets a null `sku` and the product's own price.
  const [sku, variant] = Object.entries(variantsOf(about)).find(([, { quantity }]) => quantity) ?? []
  // The position varies the lines: the first has one piece and a free inspection, the second two
  // pieces, a remark and a 5.00 inspection, the third three pieces and no inspection.
  return {
    ...offer,
    id: nextLineId(),
    sku: sku ?? null,
    quantity: (nth % 3) + 1,
    remark: nth === 1 ? 'Please check the colour.' : null,
    price: Number(variant?.origin_price ?? about.price),
    shipping_fee: nth % 2 ? '8.00' : '0.00',
    service: nth === 2 ? null : { price: nth ? '5.00' : '0.00' },
    parcels,
  }
}
