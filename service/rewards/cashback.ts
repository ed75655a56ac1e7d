/*
 * Runs the cashback account of a member: its orders, looked-up goods, and the exchange of its
 * balance for shipping coupons. `accountOf` holds one changeable account, filled for the demo
 * member and empty for others. The reading calls filter and page its lists, and the posting calls
 * put new entries at the front, so the newest come first. An exchange also lowers the balance and
 * hands the coupon to the member's wallet through `keepCoupon`.
 */
import { type Context, Hono } from 'hono'
import type { CashbackExchange, CashbackItem, CashbackOrder } from '../../src/records/cashback'
import { isDemo } from '../demo'
import { picture } from '../picture'
import { keepCoupon } from '../shipments/coupons'
import { perMember, refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { daysAgo, hoursAgo, pageOf } from './pages'

/**
 * One title holds a bold tag, so whoever shows these gets markup and not just plain text.
 */
const goods = [
  '北欧风陶瓷马克杯 350ml',
  '加厚<b>珊瑚绒</b>毛毯 150×200',
  '无线蓝牙耳机 长续航',
  '儿童积木 120 粒装',
  '不锈钢保温杯 500ml',
  '防水登山背包 30L',
]
/**
 * Wraps around after six, so 7 gives the second title again.
 */
const title = (nth: number) => goods[nth % goods.length]!
const source = (nth: number) => String(728_193_046_512 + nth * 31)

/**
 * The remainders spread the cases: the second, sixth and tenth orders are settled, the third and
 * eighth have the other status, the fifth has no picture. The status comes as text or as a number,
 * and the commission as text, so readers must convert before they compare or add.
 */
const orders = (count: number): CashbackOrder[] =>
  Array.from({ length: count }, (_, nth) => ({
    id: 964_001 + nth,
    item_image: nth % 7 === 4 ? '' : picture(31 + nth, '', 400, 400),
    item_title: title(nth),
    source_id: source(nth),
    trade_parent_id: String(3_204_118_846_201 + nth * 7_919),
    paid_at: daysAgo(2 + nth * 3),
    // Every state: settled, closed, overdue, waiting.
    earned_at: nth % 4 === 1 ? daysAgo(nth) : null,
    taobao_status: nth % 5 === 2 ? '13' : 12,
    commission: (1.2 + nth * 0.35).toFixed(2),
  }))

/**
 * Title and source are both shifted by two, so an item matches the order two places further on.
 * Each third item, from the first, was dearer before: 39.90 against 19.90. The first has no
 * `earned_at`, because the extra test on `nth` shuts out zero.
 */
const items = (count: number): CashbackItem[] =>
  Array.from({ length: count }, (_, nth) => ({
    id: 964_501 + nth,
    item_image: nth % 6 === 3 ? '' : picture(30 + nth, '', 400, 400),
    item_title: title(nth + 2),
    item_price: (19.9 + nth * 4).toFixed(2),
    item_price_original: (nth % 3 ? 19.9 + nth * 4 : 39.9 + nth * 4).toFixed(2),
    traded_at: nth % 3 === 0 ? daysAgo(nth) : null,
    earned_at: nth % 6 === 0 && nth ? daysAgo(nth) : null,
    created_at: daysAgo(nth * 2),
    estimated_commission: nth % 4 === 3 ? '0.00' : (0.8 + nth * 0.1).toFixed(2),
    source_id: source(nth + 2),
  }))

type Exchange = Omit<CashbackExchange, 'name' | 'description'>

/** One account a member: what comes in as orders settle goes out as coupons. */
const accountOf = perMember((member) => {
  const isKnown = isDemo(member)
  // New entries count their ids down from a high number by the length of the list, while these
  // count up. For the demo member the first new exchange is 964899 - 12 = 964887, well clear of
  // 964801 to 964812.
  return {
    balance: isKnown ? 8.4 : 0,
    orders: orders(isKnown ? 23 : 0),
    items: items(isKnown ? 26 : 0),
    exchanges: Array.from({ length: isKnown ? 12 : 0 }, (_, nth): Exchange => ({
      id: 964_801 + nth,
      amount: nth % 2 ? '3.00' : '5.00',
      created_at: daysAgo(20 + nth * 17),
    })),
  }
})

const offers = [
  { id: 964_901, value: '3.00' },
  { id: 964_902, value: '5.00' },
  { id: 964_903, value: '10.00' },
]
const couponText = (c: Context, value: unknown) => ({
  name: say(c, `RM ${Number(value)} off shipping`, `运费减免 RM ${Number(value)}`),
  description: say(c, 'For one shipment, valid for a month.', '可用于一张运单，有效期一个月。'),
})

export const cashbackCalls = new Hono<SignedIn>()
cashbackCalls.use(signedIn)

cashbackCalls.get('/', (c) => {
  const { category, page, search = '' } = c.req.query()
  const account = accountOf(c.var.member.id)
  // An empty search is part of any title, so without one everything is found.
  const isFound = ({ item_title }: { item_title: string }) => item_title.includes(search)
  // A missing or unknown category falls back to an empty list. The home category has no rows
  // either and brings the statistics instead.
  const lists: Record<string, object[]> = {
    cashback: [],
    record: account.orders.filter(isFound),
    history: account.items.filter(isFound),
    transaction: account.exchanges.map((one) => ({ ...one, ...couponText(c, one.amount) })),
  }
  const { rows, end, halfEnd } = pageOf(lists[category ?? ''] ?? [], page)
  const settled = account.orders.filter(({ earned_at }) => earned_at)
  // Pending is all minus settled. For the untouched demo account that is 116.15 - 30.30 = 85.85,
  // over 23 orders.
  const sum = (some: CashbackOrder[]) => some.reduce((all, { commission }) => all + Number(commission), 0)
  const statistics = {
    cashback: true,
    data: {
      total_commission_item: account.orders.length,
      total_commission_pending: sum(account.orders) - sum(settled),
    },
    total_commission: sum(settled),
    total_commission_all: 184_302.75,
  }
  const isHome = category === 'cashback'
  return c.json({
    cashbacks: rows,
    end: !isHome && end,
    halfEnd,
    balance: account.balance.toFixed(2),
    ...(isHome && statistics),
  })
})

cashbackCalls.post('/convert', async (c) => {
  const { link } = await sent<{ link: string }>(c)
  // Takes the first fitting address out of whatever text was pasted, up to the next space. A
  // missing link becomes empty text and is refused.
  const address = /https?:\/\/\S*(taobao|tmall|tb\.cn)\S*/.exec(String(link ?? ''))?.[0]
  if (!address) return refuse(c, 'cashback_inexists')
  // An address without an id in its query, such as a short link, gets the first source number.
  const id = /[?&]id=(\d+)/.exec(address)?.[1] ?? source(0)
  const account = accountOf(c.var.member.id)
  // Some are known to bring money back, but not how much.
  const commission = Number(id.at(-1)) % 2 ? 0 : 1.5
  account.items.unshift({
    id: 965_000 - account.items.length,
    item_image: picture(31, '', 400, 400),
    item_title: title(Number(id.at(-1))),
    item_price: '39.90',
    created_at: hoursAgo(0),
    estimated_commission: commission,
    source_id: id,
  })
  return c.json({ url: `https://item.taobao.com/item.htm?id=${id}`, commission })
})

cashbackCalls.post('/manual', async (c) => {
  const { order_no } = await sent<{ order_no: string }>(c)
  const account = accountOf(c.var.member.id)
  // At least ten digits and nothing else, once the spaces around them are gone. The same trimmed
  // form is compared and stored, or a number with a space could be added twice.
  if (!/^\d{10,}$/.test(order_no?.trim() ?? '')) return refuse(c, 'order_inexists')
  if (account.orders.some(({ trade_parent_id }) => trade_parent_id === order_no!.trim()))
    return refuse(c, 'cashback_order_add')
  // The first generated order serves as the pattern: not yet settled, with a commission of 1.20,
  // which therefore adds to what is pending.
  account.orders.unshift({
    ...orders(1)[0]!,
    id: 964_400 - account.orders.length,
    trade_parent_id: order_no!.trim(),
    paid_at: hoursAgo(1),
  })
  return c.json({ success: true })
})

cashbackCalls.get('/cashback-orders', (c) => {
  const { page, search = '' } = c.req.query()
  const found = accountOf(c.var.member.id).orders.filter(
    ({ item_title, trade_parent_id }) => item_title.includes(search) || trade_parent_id?.includes(search),
  )
  const { rows, ...ends } = pageOf(found, page)
  return c.json({ cashback_orders: rows, ...ends })
})

cashbackCalls.get('/exchange-coupon', (c) =>
  c.json({
    coupons: offers.map((offer) => ({ ...offer, type: 'fixed_amount', ...couponText(c, offer.value) })),
    balance: accountOf(c.var.member.id).balance.toFixed(2),
  }),
)

cashbackCalls.post('/exchange-coupon', async (c) => {
  const { coupon } = await sent<{ coupon: number }>(c)
  const account = accountOf(c.var.member.id)
  const offer = offers.find(({ id }) => id === coupon)
  // Tells nothing chosen apart from an id that is not on offer, as both leave `offer` undefined.
  if (!coupon) return refuse(c, 'no_select_coupon')
  if (!offer) return refuseFields(c, { coupon: [say(c, 'This coupon has ended.', '此优惠券已结束。')] })
  // A balance equal to the value is enough. Nothing is awaited between this check and the
  // deduction, so two requests cannot spend the same money.
  if (account.balance < Number(offer.value)) return refuse(c, 'cashback_balance_not_enough')
  account.balance -= Number(offer.value)
  account.exchanges.unshift({
    id: 964_899 - account.exchanges.length,
    amount: offer.value,
    created_at: hoursAgo(0),
  })
  keepCoupon(c.var.member, { discount_id: 12, value: offer.value, minimum: 0 })
  return c.json({ success: true })
})
