/*
 * Serves the referral programme: friends brought in, commission earned on their shipments, proofs
 * of sharing and withdrawals of the commission. All of it hangs on one record for each member,
 * which the two POST calls change in place and the GET calls filter and cut into pages. A
 * withdrawal lowers the commission that the summary and the cashback form show. Proofs and
 * withdrawals word their states differently, and one shared filter bridges that.
 */
import { type Context, Hono } from 'hono'
import type {
  CommissionEntry,
  CommissionWithdrawal,
  PlatformNames,
  ReferredFriend,
  ShareProof,
} from '../../src/records/referral'
import { isDemo } from '../demo'
import { webSite } from '../feeds'
import { bankAccountsOf } from '../payments/bank-accounts'
import { accountBanks } from '../payments/banks'
import { picture, portrait } from '../picture'
import { perMember, refuse, refuseFields, say, sent, type SignedIn, signedIn } from '../state'
import { daysAgo, hoursAgo, pageOf } from './pages'

const names = ['Nurul', 'Wei Ting', 'Priya', 'Jun Hao', 'Siew Yin', 'Hafiz', 'Mei Fong', 'Arjun']
const platforms = { xhs: '小红书', fb: 'Facebook', ig: 'Instagram', google: 'Google' }

/**
 * Every fifth friend has not paid yet and every third is inactive, so the demo member's 14 friends
 * split into 10 active and 4 inactive.
 */
const friends = (count: number): ReferredFriend[] =>
  Array.from({ length: count }, (_, nth) => ({
    id: 965_001 + nth,
    member_avatar: portrait(nth),
    member_code: `LU${100_310 + nth * 13}`,
    first_name: names[nth % names.length]!,
    payment_date: nth % 5 === 4 ? null : daysAgo(3 + nth * 5),
    is_active: nth % 3 !== 2,
  }))

/**
 * The member codes repeat those of the first nine friends, so a commission row can be matched to a
 * friend: row 10 has 10 % 9 = 1 and belongs to LU100323. The rebate is 6% of the price, so 48.60
 * gives 2.92.
 */
const entries = (count: number): CommissionEntry[] =>
  Array.from({ length: count }, (_, nth) => ({
    id: 966_001 + nth,
    shipment_member_id: `LU${100_310 + (nth % 9) * 13}`,
    shipment_id: 18_204 + nth * 3,
    total_price: (48.6 + nth * 7.25).toFixed(2),
    updated_at: daysAgo(4 + nth * 6),
    cash_rebate: ((48.6 + nth * 7.25) * 0.06).toFixed(2),
  }))

const withdrawals = (c: number): CommissionWithdrawal[] =>
  Array.from({ length: c }, (_, nth) => {
    const status = ['pending', 'success', 'cancelled', 'success'][nth % 4]!
    // A cancelled withdrawal counts as over too and gets a decision date, one day after it was
    // made. A pending one has neither date nor reason.
    const isOver = status !== 'pending'
    // Each name has to be a key of `accountBanks`, which supplies the picture. The account numbers
    // below turn with the same remainder, so a bank keeps its number.
    const bank_name = ['Maybank', 'CIMB Bank', 'Public Bank'][nth % 3]!
    return {
      id: 967_001 + nth,
      bank_name,
      bank_image: accountBanks[bank_name]!,
      account_no: ['514012345678', '8001234567', '3123456789'][nth % 3]!,
      total: (200 + nth * 35).toFixed(2),
      status,
      created_at: daysAgo(2 + nth * 30),
      reason: { cancelled: 'The account name differs from yours.', success: 'Paid by transfer' }[status],
      url: status === 'success' && nth % 4 === 1 ? picture(nth, '', 480, 640) : null,
      approved_at: isOver ? daysAgo(1 + nth * 30) : null,
    }
  })

const proofs = (count: number): ShareProof[] =>
  Array.from({ length: count }, (_, nth) => {
    // The newest of these is a full day old, so none of them counts towards the daily limit on new
    // proofs. Attachments alternate between one picture and two.
    const status = ['pending', 'approve', 'reject'][nth % 3]!
    return {
      id: 968_001 + nth,
      type: Object.values(platforms)[nth % 4]!,
      created_at: daysAgo(1 + nth * 8),
      attachment: [picture(nth, '', 480, 640), picture(nth + 6, '', 480, 640)].slice(0, 1 + (nth % 2)),
      status,
      reason: status === 'reject' ? 'The account name is not in the picture.' : null,
      approved_at: status === 'approve' ? daysAgo(nth * 8) : null,
    }
  })

/**
 * The calls below change this record directly: the commission goes down, names are filled in, and
 * new rows go to the head of their lists.
 */
const referralsOf = perMember((member) => {
  const isKnown = isDemo(member)
  return {
    commission: isKnown ? 236.4 : 0,
    friends: friends(isKnown ? 14 : 0),
    entries: entries(isKnown ? 24 : 0),
    withdrawals: withdrawals(isKnown ? 13 : 0),
    proofs: proofs(isKnown ? 14 : 0),
    names: {
      xhs_name: null,
      fb_name: isKnown ? 'Mei Ling Tan' : null,
      ig_name: null,
      google_name: null,
    } as PlatformNames,
  }
})

/** The two lists call a refusal by different names, and a filter travels from one to the other. */
const states: Record<string, string[]> = {
  approved: ['approve', 'success'],
  rejected: ['reject', 'cancelled'],
  cancelled: ['reject', 'cancelled'],
  pending: ['pending'],
}
/**
 * Without a type every row passes; a type that `states` does not know lets none through.
 * "approved" finds "approve" among the proofs and "success" among the withdrawals.
 */
const isOfState = (type?: string) => (row: { status: string }) => !type || states[type]?.includes(row.status)

/**
 * The total is the commission as it stands now, so it falls as soon as a withdrawal is asked for.
 */
const summaryOf = (c: Context<SignedIn>) => {
  const { member } = c.var
  const { commission, friends } = referralsOf(member.id)
  return {
    home: true,
    member: { referral_level: member.referral_level ?? 0 },
    share_link: `${webSite}/register?referral=${member.id}`,
    total_cash_rebate: commission,
    total_pay: isDemo(member) ? '72.90' : 0,
    data: [
      { point: 1, air: 2, sea: 4 },
      { point: 1.2, air: 4, sea: 6 },
      { point: 1.4, air: 5, sea: 7 },
    ],
    member_referrals: friends.length,
    is_franchisees: false,
  }
}

export const referralCalls = new Hono<SignedIn>()
referralCalls.use('/referrals/*', signedIn).use('/referrals', signedIn)
referralCalls.use('/account/get-referral-*', signedIn)

referralCalls.get('/referrals', (c) => {
  const { category, page, search = '', type } = c.req.query()
  const all = referralsOf(c.var.member.id)
  // Code and name are searched as one text without regard to case, so "lu100310 nurul" finds the
  // first friend.
  const isFound = (words: string) => words.toLowerCase().includes(search.toLowerCase())
  const lists: Record<string, object[]> = {
    home: [],
    share: all.proofs.filter(isOfState(type)),
    friend: all.friends.filter((one) => isFound(`${one.member_code} ${one.first_name}`)),
    commission: all.entries.filter((one) => isFound(`${one.shipment_member_id} ${one.shipment_id}`)),
    withdraw: all.withdrawals.filter(isOfState(type)),
  }
  // A category that is not in the table gives an empty page instead of an error. With 14 friends,
  // page 1 holds ten, page 2 holds four and sets `halfEnd`, and page 3 is empty and sets `end`.
  const { rows, ...ends } = pageOf(lists[category ?? ''] ?? [], page)
  // For other categories this is false, and spreading false adds nothing to the answer.
  const summary = category === 'home' && summaryOf(c)
  return c.json({ referrals: rows, ...ends, ...summary, member_detail: all.names })
})

referralCalls.get('/referrals/programme', (c) =>
  c.json({ member_detail: referralsOf(c.var.member.id).names }),
)

referralCalls.post('/referrals/programme', async (c) => {
  const all = referralsOf(c.var.member.id)
  const { type, images, ...typed } = await sent<
    PlatformNames & { type: keyof typeof platforms; images: { base64: string }[] }
  >(c)
  const missing = say(c, 'This field is required.', '此栏必填。')
  const errors: Record<string, string[]> = {}
  // The form names its account field after the platform, so "ig" is looked for in `ig_name`.
  const field = `${type}_name` as keyof PlatformNames
  // The account name is only checked once the platform is known, since the field depends on it.
  // Missing pictures are reported alongside either error.
  if (!type || !platforms[type]) errors.type = [missing]
  else if (!typed[field]) errors[field] = [missing]
  if (!images?.length) errors.images = [missing]
  if (Object.keys(errors).length) return refuseFields(c, errors)
  // Three proofs within 24 hours are accepted and the fourth is turned down. This answer keeps
  // status 200 and tells the refusal by `success`.
  if (all.proofs.filter(({ created_at }) => created_at > hoursAgo(24)).length > 2)
    return c.json({ success: false, message: 'referral_reach_limit' })
  // A name is set once: a later proof for the same platform leaves the stored name as it is.
  all.names[field] ??= typed[field]!
  // The platform is stored by its display name, as in the other proofs. New rows go first because
  // the pages are cut from the head of the list.
  all.proofs.unshift({
    id: 968_500 + all.proofs.length,
    type: platforms[type!],
    created_at: hoursAgo(0),
    attachment: images!.map(({ base64 }) => `data:image/jpeg;base64,${base64}`),
    status: 'pending',
  })
  return c.json({ success: true })
})

referralCalls.get('/referrals/share-detail', (c) => {
  const { page, type } = c.req.query()
  const { rows, ...ends } = pageOf(referralsOf(c.var.member.id).proofs.filter(isOfState(type)), page)
  return c.json({ referrals: rows, ...ends })
})

referralCalls.get('/account/get-referral-share', (c) => {
  const { rows, ...ends } = pageOf(referralsOf(c.var.member.id).proofs, c.req.query('page'))
  return c.json({ histories: rows, ...ends })
})

// For friends, any tab but "active" means the inactive ones. The tab and the search leave
// withdrawals untouched.
referralCalls.get('/account/get-referral-transaction', (c) => {
  const { type, tab, search = '', page } = c.req.query()
  const all = referralsOf(c.var.member.id)
  const isFound = ({ member_code, first_name, is_active }: ReferredFriend) =>
    is_active === (tab === 'active') &&
    `${member_code} ${first_name}`.toLowerCase().includes(search.toLowerCase())
  const lists: Record<string, object[]> = { friends: all.friends.filter(isFound), withdraws: all.withdrawals }
  const { rows, ...ends } = pageOf(lists[type ?? ''] ?? [], page)
  return c.json({ transactions: rows, ...ends })
})

referralCalls.get('/referrals/apply-cashback', (c) =>
  c.json({
    bank_accounts: bankAccountsOf(c.var.member.id),
    total_cash_rebate: referralsOf(c.var.member.id).commission,
  }),
)

referralCalls.post('/referrals/apply-cashback', async (c) => {
  const all = referralsOf(c.var.member.id)
  const { total_amount = 0, bank_id } = await sent<{ total_amount: number; bank_id: number }>(c)
  const bank = bankAccountsOf(c.var.member.id).find(({ id }) => id === bank_id)
  if (!bank) return refuse(c, 'bank_account_not_belong')
  // A missing amount has become 0 by now and is refused here. Exactly 20 passes, and so does the
  // whole commission in the next check.
  if (total_amount < 20)
    return refuseFields(c, {
      total_amount: [say(c, 'The least amount is MYR 20.00.', '最低金额为 MYR 20.00。')],
    })
  if (total_amount > all.commission) return refuse(c, 'commission_not_enough')
  // Taken off when the member applies, not when the payment is approved, so the same money cannot
  // be asked for a second time while the first request is pending.
  all.commission -= total_amount
  // The bank account is spread first so that the withdrawal's own id replaces the account's. Ids
  // count down as the list grows: after 13 rows the next is 967_887.
  all.withdrawals.unshift({
    ...bank,
    bank_image: bank.bank_image ?? '',
    id: 967_900 - all.withdrawals.length,
    total: total_amount.toFixed(2),
    status: 'pending',
    created_at: hoursAgo(0),
  })
  return c.json({ success: true })
})
