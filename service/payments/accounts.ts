import type { SavedCard } from '../../src/records/payment'
import { isDemo } from '../demo'
import { dayFromNow, type KnownMember, perMember } from '../state'

/** An account that payments can be taken from, until a day. */
interface Link {
  login_id: string
  expired_at: string
}

export interface Accounts {
  tng?: Link
  maybank?: Link
  cards: SavedCard[]
}

const until = (day: string) => ({
  expired_at: day,
  expired_month: Number(day.slice(5, 7)),
  expired_year: Number(day.slice(0, 4)),
})

export const isExpired = ({ expired_at }: Link) => expired_at < dayFromNow(0)

/** As the payment methods' screen is told. */
export const tellTng = ({ login_id, expired_at }: Link) => ({ login_id, ...until(expired_at) })
export const tellMaybank = (link: Link) => ({
  last_digits: link.login_id,
  is_expired: isExpired(link),
  ...until(link.expired_at),
})

/** The member's record tells whether there is a link. */
export function link(member: KnownMember, kind: 'tng' | 'maybank', login_id?: string) {
  accountsOf(member.id)[kind] = login_id ? { login_id, expired_at: dayFromNow(365) } : undefined
  member[`is_link_${kind}`] = Boolean(login_id)
}

export const newCard = (nth: number): SavedCard => ({
  id: 945_000 + nth,
  type: nth % 2 ? 'vs' : 'mc',
  num: String(4242 + nth * 17).slice(-4),
  token: crypto.randomUUID(),
})

/** The demo member has two cards, an e-wallet, and a bank whose access has run out. */
export const accountsOf = perMember((member): Accounts => {
  if (!isDemo(member)) return { cards: [] }
  member.is_link_tng = member.is_link_maybank = true
  return {
    tng: { login_id: '60123456700', expired_at: dayFromNow(200) },
    maybank: { login_id: '5678', expired_at: dayFromNow(-12) },
    cards: [newCard(1), newCard(2)],
  }
})
