/*
 * Offers merchant vouchers for coins and remembers who claimed which code. The stock is one list
 * built at load time and shared by all members, while claims are kept for each member; a claim
 * raises the shared count and puts a row at the head of the member's own list. Listing and detail
 * calls pass the stored records through `told`, which turns them into one language, and claims are
 * read back through `historyOf`. Payment goes through the purse, which also writes the coin
 * record.
 */
import { type Context, Hono } from 'hono'
import type { ClaimedCode, MerchantVoucher } from '../../src/records/merchant-voucher'
import { merchantKinds } from '../../src/records/merchant-voucher'
import { isDemo } from '../demo'
import { picture } from '../picture'
import { perMember, refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { daysAgo, hoursAgo, pageOf } from './pages'
import { moveCoins } from './purse'

type Texts = [english: string, chinese: string]

const merchants: { name: Texts; kind: (typeof merchantKinds)[number]; point: number }[] = [
  { name: ['Kopi Lama: RM 5 off any set', '老咖啡馆：套餐减 RM 5'], kind: 'food_beverage', point: 150 },
  { name: ['Layar Cinema: one ticket, one free', '银幕影院：买一送一'], kind: 'entertainment', point: 0 },
  { name: ['Serai Spa: 20% off a massage', '香茅水疗：按摩八折'], kind: 'health_beauty', point: 300 },
  { name: ['Rumah Kita: RM 10 off homeware', '家居小铺：家居用品减 RM 10'], kind: 'shopping', point: 200 },
  { name: ['Pulau Ferry: RM 8 off a return trip', '海岛渡轮：往返减 RM 8'], kind: 'travel', point: 180 },
  { name: ['Teh Tarik House: a free drink', '拉茶屋：免费饮料一杯'], kind: 'food_beverage', point: 0 },
  { name: ['Bowl & Co: an hour free', '保龄球馆：免费一小时'], kind: 'entertainment', point: 5000 },
]

interface KnownVoucher extends Omit<MerchantVoucher, 'name'> {
  name: Texts
  isScanned: boolean
}

/**
 * Builds the voucher at a position, going round the merchants again with a numbered name once they
 * run out. Position 9 of the ordinary ones is merchant 2 in round 1: the spa with " (2)" after its
 * name, id 962_010, 300 coins, 85 codes of which 3 are taken. The pro series starts at 962_501,
 * clear of the 33 ordinary ids, and costs nothing.
 */
const voucher = (nth: number, isPro: boolean): KnownVoucher => {
  const { name, kind, point } = merchants[nth % merchants.length]!
  const round = Math.floor(nth / merchants.length)
  return {
    id: (isPro ? 962_501 : 962_001) + nth,
    name: round ? [`${name[0]} (${round + 1})`, `${name[1]}（${round + 1}）`] : name,
    type: nth === 12 ? '' : kind,
    image_url: picture(31 + nth),
    point: isPro ? 0 : point,
    total_codes: 40 + nth * 5,
    // One is sold out.
    redeemed_codes: nth === 3 ? 55 : (nth * 7) % 30,
    is_pro: isPro,
    isScanned: nth % 2 === 0,
  }
}

/** One store for everybody: codes that one member takes are gone for the others. */
const vouchers = [
  ...Array.from({ length: 33 }, (_, nth) => voucher(nth, false)),
  ...Array.from({ length: 17 }, (_, nth) => voucher(nth, true)),
]

/**
 * The voucher id ties a claim to the shared stock, which `historyOf` and the seven-day check look
 * up by it.
 */
type Claimed = ClaimedCode & { voucher: number }

/**
 * The step of two picks 17 different ordinary vouchers: positions 1, 3 and so on to 31, then 33 %
 * 33 = 0. Only that last one has an even position and so a scannable code. The newest claim is
 * nine days old, so none of them blocks a new claim.
 */
const claimedOf = perMember((member): Claimed[] =>
  Array.from({ length: isDemo(member) ? 17 : 0 }, (_, nth) => {
    const { id, isScanned, point } = vouchers[(nth * 2 + 1) % 33]!
    return {
      voucher: id,
      code: isScanned ? `60012345${1000 + nth}` : `LUMORA-${String.fromCharCode(65 + nth)}${4821 + nth}`,
      is_scanable: isScanned ? 1 : 0,
      redeemed_at: daysAgo(9 + nth * 6).slice(0, 16),
      point,
    }
  }),
)

/**
 * Availability is worked out anew for each answer, so a voucher shows as gone right after its last
 * code is claimed. `isScanned` is set to undefined because JSON leaves such keys out.
 */
function told(c: Context, known: KnownVoucher) {
  return {
    ...known,
    isScanned: undefined,
    name: say(c, ...known.name),
    is_available: known.redeemed_codes < known.total_codes,
    description: say(
      c,
      '**What you get**\n\n- The discount that the title names\n- At every branch, seven days a week',
      '**优惠内容**\n\n- 标题所述的优惠\n- 全部分店、每天可用',
    ),
    sub_description: say(
      c,
      '1. Claim the voucher\n2. Show or type its code when you pay\n3. The discount is taken off at once',
      '1. 领取优惠券\n2. 付款时出示或输入代码\n3. 立即减免',
    ),
  }
}

export const merchantVouchers = (c: Context) =>
  vouchers.filter(({ is_pro }) => !is_pro).map((known) => told(c, known))

/**
 * The name is looked up at the time of asking, so old claims follow the caller's present language.
 * The lookup needs each claimed voucher to stay in the stock; claims change counts there but
 * remove nothing.
 */
const historyOf = (c: Context, memberId: string, of: (claimed: Claimed) => boolean = () => true) =>
  claimedOf(memberId)
    .filter(of)
    .map(({ voucher, ...code }) => ({
      ...code,
      name: say(c, ...vouchers.find(({ id }) => id === voucher)!.name),
    }))

export const merchantCalls = new Hono<SignedIn>()
// The paths are spelled out because this router is mounted at the root beside others. The check
// has to be registered before the handlers, which read `c.var.member`.
merchantCalls.use('/merchant-vouchers/*', signedIn).use('/merchant-vouchers', signedIn)
merchantCalls.use('/merchant-promotion/*', signedIn)

// Any `member_type` but "pro" gives the ordinary vouchers. Those 33 fill pages of 15, 15 and 3.
merchantCalls.get('/merchant-vouchers', (c) => {
  const { member_type, label = 'all', page } = c.req.query()
  const found = vouchers.filter(
    ({ is_pro, type }) => is_pro === (member_type === 'pro') && (label === 'all' || type === label),
  )
  return c.json({ vouchers: pageOf(found, page, 15).rows.map((known) => told(c, known)) })
})

merchantCalls.get('/merchant-vouchers/:id{\\d+}', (c) => {
  const known = vouchers.find(({ id }) => id === Number(c.req.param('id')))
  if (!known) return c.json({ message: 'Not found.' }, 404)
  const histories = historyOf(c, c.var.member.id, ({ voucher }) => voucher === known.id)
  return c.json({ voucher: told(c, known), histories })
})

// The refusals come first and the payment last among them, so a refused claim costs no coins and
// takes no code. Nothing here waits, so no other request can come between the stock check and the
// count.
merchantCalls.post('/merchant-vouchers/:id{\\d+}/claim', (c) => {
  const { member } = c.var
  const known = vouchers.find(({ id }) => id === Number(c.req.param('id')))
  if (!known) return refuse(c, 'voucher_expired')
  const claimed = claimedOf(member.id)
  // Times written as year, month, day, hour and minute sort as text in the order of time. A claim
  // exactly seven days old to the minute no longer blocks.
  const isRecent = ({ voucher, redeemed_at }: Claimed) =>
    voucher === known.id && redeemed_at > daysAgo(7).slice(0, 16)
  if (known.is_pro && !member.pro_subscription) return refuse(c, 'only_pro_member_can_claim_this_voucher')
  if (claimed.some(isRecent)) return refuse(c, 'user_redeem_interval_days')
  if (known.redeemed_codes >= known.total_codes) return refuse(c, 'no_available_code')
  // A free voucher moves zero coins, which passes and leaves no coin record.
  if (
    !moveCoins(member, -known.point, {
      record_type: 'merchant-voucher-code',
      voucher_name: say(c, ...known.name),
    })
  )
    return refuse(c, 'not_enough_point')
  // Counted up before the code is written, because the code ends in the new count. Voucher 962_002
  // starts with 7 taken, so its next code is LUMORA-962002-8.
  known.redeemed_codes++
  const history: Claimed = {
    voucher: known.id,
    code: known.isScanned
      ? `60012${known.id}${known.redeemed_codes}`
      : `LUMORA-${known.id}-${known.redeemed_codes}`,
    is_scanable: known.isScanned ? 1 : 0,
    redeemed_at: hoursAgo(0).slice(0, 16),
    point: known.point,
  }
  claimed.unshift(history)
  return c.json({ history })
})

merchantCalls.get('/merchant-promotion/histories', (c) =>
  c.json({ histories: pageOf(historyOf(c, c.var.member.id), c.req.query('page'), 15).rows }),
)

merchantCalls.post('/merchant-promotion/submit-feedback', async (c) => {
  const { category, content } = await sent<{ category: string; content: string }>(c)
  if (category && content) return c.json({ success: true })
  return refuseFields(c, { content: [say(c, 'Please write something.', '请填写内容。')] })
})
