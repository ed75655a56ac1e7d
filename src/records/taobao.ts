import { decimal, plainNumber, type Decimal } from './money'

/** An order of the marketplace that the service knows; its prices are in yuan. */
export interface ImportedOrder {
  order_id: string | number
  /** Year and month first. */
  order_at: string
  data?: { seller_name?: string; items?: OrderedItem[] | null } | null
  track_nos?: OrderTracking[] | null
}

export interface OrderedItem {
  name: string
  image?: string | null
  price?: Decimal
  quantity?: number | null
  attributes?: string | null
  website?: string | null
}

/** One of its numbers, with the parcel that the member has made of it. */
export interface OrderTracking {
  track_no: string
  parcel?: number | null
  parcel_category?: number | null
  product?: { name: string }[] | null
}

export interface MonthGroup {
  month: string
  total_price: number
  orders: ImportedOrder[]
}

const amountOf = ({ price, quantity }: OrderedItem) => decimal(price) * (quantity ?? 1)
export const monthOf = ({ order_at }: ImportedOrder) => order_at.slice(0, 7)

/** The orders month by month, in the order in which each month first appears. */
export function monthGroups(orders: ImportedOrder[]): MonthGroup[] {
  const groups = new Map<string, MonthGroup>()
  for (const order of orders) {
    const month = monthOf(order)
    const group = groups.get(month) ?? { month, total_price: 0, orders: [] }
    groups.set(month, group)
    group.orders.push(order)
    group.total_price = (order.data?.items ?? []).reduce(
      (sum, item) => sum + amountOf(item),
      group.total_price,
    )
  }
  return [...groups.values()].map((group) => ({ ...group, total_price: plainNumber(group.total_price) }))
}

/** Whatever has no category. */
const OTHERS = '其他'
const colours = ['#008FFB', '#00E396', '#FEB019', '#FF4560', '#775DD0']

export interface Share {
  label: string
  amount: number
  colour: string
}

/**
 * What a month's money went to. An item counts once: for the parcel whose products name it, else for the first one that
 * has a category and names none.
 */
export function monthShares(
  { orders }: Pick<MonthGroup, 'orders'>,
  categories: { id: number; name: string }[],
) {
  const amounts = new Map<string, number>()
  for (const { data, track_nos } of orders) {
    const parcels = (track_nos ?? []).filter(({ parcel }) => parcel)
    for (const item of data?.items ?? []) {
      const of =
        parcels.find(({ product }) => product?.some(({ name }) => name === item.name)) ??
        parcels.find(({ parcel_category, product }) => parcel_category && !product?.length)
      const label = categories.find(({ id }) => id === of?.parcel_category)?.name ?? OTHERS
      amounts.set(label, (amounts.get(label) ?? 0) + amountOf(item))
    }
  }
  const labels = [...amounts.keys()].sort((one, other) => Number(one === OTHERS) - Number(other === OTHERS))
  return labels.map((label, index): Share => ({
    label,
    amount: plainNumber(amounts.get(label)!),
    colour: label === OTHERS ? '#A9A9A9' : colours[index % colours.length]!,
  }))
}

const domains = /(^|\.)(taobao|tmall)\.com$/

/** Whether a page is the marketplace's own, or the one that a desk has in its place. */
export function isMarketplace(address: string, ordersUrl: string) {
  try {
    const { protocol, hostname, origin, pathname } = new URL(address)
    const own = new URL(ordersUrl)
    return (
      (protocol === 'https:' && domains.test(hostname)) ||
      (origin === own.origin && pathname === own.pathname)
    )
  } catch {
    return false
  }
}

export type PageMessage =
  | { type: 'close' }
  | { type: 'taobao_orders'; oids: unknown }
  | { type: 'add_parcel'; order: Record<string, unknown> }

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value)

/** What a page has posted, if it's one of the things that count, with all of its fields. */
export function readMessage(data: unknown): PageMessage | undefined {
  if (!isRecord(data)) return undefined
  const { type, oids, order } = data
  if (type === 'close') return { type }
  if (type === 'taobao_orders' && (Array.isArray(oids) || isRecord(oids))) return { type, oids }
  return type === 'add_parcel' && isRecord(order) ? { type, order } : undefined
}

/** A value as it can stand in a piece of script, wherever that ends up. */
export const scriptLiteral = (value: unknown) =>
  (JSON.stringify(value) ?? 'null').replace(
    /[<\u2028\u2029]/g,
    (sign) => `\\u${sign.charCodeAt(0).toString(16).padStart(4, '0')}`,
  )
