/*
 * Lets members see clubs, join them and claim their shipping vouchers. The clubs are fixed and the
 * same for everyone; what differs is the pair of sets in `stateOf`, joined and claimed, which the
 * handlers read and add to. Joining comes before claiming, and a claimed voucher goes into the
 * wallet through `keepCoupon`. `clubsOf` and `clubDeals` give the coins page the same clubs in its
 * own shape.
 */
import { type Context, Hono } from 'hono'
import type { Club } from '../../src/records/club'
import { isDemo } from '../demo'
import { picture, portrait } from '../picture'
import { keepCoupon } from '../shipments/coupons'
import { perMember, refuseFields, say, sent, type SignedIn, signedIn, dayFromNow } from '../state'

type Texts = [english: string, chinese: string]
interface KnownClub extends Omit<Club, 'club_name'> {
  name: Texts
  /**
   * Does not count the reader; the club's page adds one if they have joined.
   */
  members: number
  /**
   * A voucher without `days` does not run out.
   */
  vouchers: { id: number; value: string; days?: number }[]
}

/**
 * Ids follow from the place: the second club is 963002 and its second voucher 963101 + 10 + 1 =
 * 963112. A club can thus have ten vouchers at most before its ids run into those of the next.
 * Only the first voucher gets an end, after 25 days.
 */
const club = (
  nth: number,
  name: Texts,
  member_type: string,
  members: number,
  values: string[],
): KnownClub => ({
  id: 963_001 + nth,
  name,
  member_type,
  members,
  banner: picture(10 + nth, '', 800, 240),
  logo: picture(1 + nth, '', 200, 200),
  vouchers: values.map((value, index) => ({
    id: 963_101 + nth * 10 + index,
    value,
    days: index ? undefined : 25,
  })),
})
/**
 * Places matter beyond the ids: the demo member starts in the first club, and the fourth is the
 * one without a ranking. Add new clubs at the end.
 */
const clubs = [
  club(0, ['Axia Owners', 'Axia 车友会'], 'car', 1284, ['8.00', '5.00']),
  club(1, ['Myvi Club', 'Myvi 俱乐部'], 'car', 3071, ['10.00', '6.00']),
  club(2, ['Founders Network', '创业者商会'], 'bni', 418, ['15.00']),
  club(3, ['Campus Runners', '校园跑团'], 'sport', 96, []),
]

/**
 * Sets make joining twice harmless and let a claim be checked by id.
 */
const stateOf = perMember((member) => ({
  joined: new Set(isDemo(member) ? [clubs[0]!.id] : []),
  claimed: new Set<number>(),
}))

export const clubsOf = (c: Context<SignedIn>) =>
  clubs.map(({ id, name, banner, logo, member_type }) => ({
    id,
    banner,
    logo,
    member_type,
    club_name: say(c, ...name),
    is_member: stateOf(c.var.member.id).joined.has(id),
  }))

/**
 * The end is counted from the day of the call, and null stands for none.
 */
const toldVoucher = (c: Context<SignedIn>, { id, value, days }: KnownClub['vouchers'][number]) => ({
  id,
  name: say(c, `RM ${Number(value)} off shipping`, `运费减免 RM ${Number(value)}`),
  description: say(c, 'One for each member, for any shipment.', '每位会员一张，适用于所有运单。'),
  expires_at: days ? dayFromNow(days) : null,
  claimed: stateOf(c.var.member.id).claimed.has(id),
})

/** Each club's first voucher, among the offers that coins buy. */
export const clubDeals = (c: Context<SignedIn>) =>
  clubs.flatMap(({ id: club_id, name, banner, vouchers }) =>
    vouchers.slice(0, 1).map(({ id, value }) => ({
      id,
      club_id,
      banner,
      type: 'club',
      voucher: 'club',
      name: say(c, ...name),
      description: say(c, `RM ${Number(value)} off shipping`, `运费减免 RM ${Number(value)}`),
      point: 0,
    })),
  )

const savers = ['Wei Ting Wong', 'Nurul Ismail', 'Jun Hao Lim', 'Priya Nair', 'Siew Yin Chong', 'Hafiz Osman']

/**
 * Makes up the ranking from the number of members. The Axia club starts at 1284 / 8 = 160.50 and
 * goes down by 9.35 a place to 113.75. The sixth place loses 46.75, so a ranked club needs at
 * least 374 members or its last sums fall below zero.
 */
function rankOf(c: Context<SignedIn>, { id, members }: KnownClub) {
  if (id === clubs[3]!.id) return { leaderboard: [], my_rank: null, total: 0 }
  // The fourth saver has an empty member number, so a reader of this list cannot count on one.
  const leaderboard = savers.map((name, index) => ({
    no: index + 1,
    name,
    avatar: portrait(index + 1),
    real_member_id: index === 3 ? '' : `LU${100_230 + index * 37}`,
    total_discount: (members / 8 - index * 9.35).toFixed(2),
  }))
  const { full_name = '', id: real_member_id } = c.var.member
  // Place 18 lies beyond the six listed, so the demo member's own row comes separately. Others get
  // null.
  const own = { no: 18, name: full_name, avatar: portrait(7), real_member_id, total_discount: '12.5' }
  return { leaderboard, my_rank: isDemo(c.var.member) ? own : null, total: members * 7.35 }
}

export const clubCalls = new Hono<SignedIn>()
clubCalls.use(signedIn)

clubCalls.get('/', (c) => {
  const all = clubsOf(c)
  return c.json({
    joined_clubs: all.filter(({ is_member }) => is_member),
    join_clubs: all.filter(({ is_member }) => !is_member),
  })
})

clubCalls.post('/group-discount', async (c) => {
  const { team_name = '' } = await sent<{ team_name: string }>(c)
  return team_name.length > 2
    ? c.json({ success: true })
    : refuseFields(c, { team_name: [say(c, 'Please write the whole name.', '请填写完整名称。')] })
})

// Vouchers are taken out of the club and sent as `discounts`, with the end and claimed state
// worked out for this member. The demo member sees 1285 in the first club, 1284 and themselves.
clubCalls.get('/:id{\\d+}', (c) => {
  const found = clubs.find(({ id }) => id === Number(c.req.param('id')))
  if (!found) return c.json({ message: 'Not found.' }, 404)
  const { name, vouchers, members, ...shown } = found
  const is_member = stateOf(c.var.member.id).joined.has(found.id)
  return c.json({
    club: { ...shown, name: say(c, ...name), is_member, total_members: members + Number(is_member) },
    discounts: vouchers.map((voucher) => toldVoucher(c, voucher)),
    rank: rankOf(c, found),
  })
})

clubCalls.post('/:id{\\d+}/join', async (c) => {
  const found = clubs.find(({ id }) => id === Number(c.req.param('id')))
  if (!found) return c.json({ success: false, error: 'club_not_found' })
  const { plat_number, plat_number_img, company } = await sent<{
    plat_number: string
    plat_number_img: { base64?: string }
    company: string
  }>(c)
  const missing = say(c, 'This field is required.', '此栏必填。')
  // Gathers all that is missing before refusing, so the form can mark every field at once. A car
  // club needs both the plate and its picture, a bni club the company, and the sport club nothing.
  const errors: Record<string, string[]> = {}
  if (found.member_type === 'car' && !plat_number) errors.plat_number = [missing]
  if (found.member_type === 'car' && !plat_number_img?.base64) errors.plat_number_img = [missing]
  if (found.member_type === 'bni' && !company) errors.company = [missing]
  if (Object.keys(errors).length) return refuseFields(c, errors)
  stateOf(c.var.member.id).joined.add(found.id)
  return c.json({ success: true })
})

clubCalls.post('/:id{\\d+}/claim', async (c) => {
  const { joined, claimed } = stateOf(c.var.member.id)
  const found = clubs.find(({ id }) => id === Number(c.req.param('id')))
  const { discount_id } = await sent<{ discount_id: number }>(c)
  const voucher = found?.vouchers.find(({ id }) => id === discount_id)
  // Not found, not a member and already claimed get one and the same answer. The check and the
  // marking below run without a wait between them, so a voucher cannot be claimed twice by two
  // requests at once.
  if (!found || !voucher || !joined.has(found.id) || claimed.has(voucher.id))
    return c.json({ success: false, error: 'discount_not_found' })
  claimed.add(voucher.id)
  keepCoupon(c.var.member, { discount_id: voucher.id, value: voucher.value, minimum: 0 })
  return c.json({ success: true })
})
