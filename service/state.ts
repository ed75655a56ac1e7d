import type { Context } from 'hono'
import { createMiddleware } from 'hono/factory'
import type { Member } from '../src/records/member'

/** A member whom the service knows: the record that the app sees always has its number. */
export type KnownMember = Member & { id: string }

/** For a feature's router: `new Hono<SignedIn>()` has the caller at `c.var.member`. */
export type SignedIn = { Variables: { member: KnownMember; token: string } }

const members = new Map<string, KnownMember>()
const sessions = new Map<string, string>()

export function addMember(record: Member): KnownMember {
  const member = { ...record, id: `LU${100_123 + members.size}` }
  members.set(member.id, member)
  return member
}

export const findMember = (matches: (member: KnownMember) => boolean) => [...members.values()].find(matches)

export function signIn(member: KnownMember): string {
  const token = crypto.randomUUID()
  sessions.set(token, member.id)
  return token
}

export const signOut = (token: string) => sessions.delete(token)

/**
 * What one feature keeps for each member, made on first use:
 * `const parcelsOf = perMember(() => seedParcels())`, then `parcelsOf(c.var.member.id)`.
 */
export function perMember<State>(seed: (member: KnownMember) => State): (memberId: string) => State {
  const states = new Map<string, State>()
  return (memberId) => {
    const member = members.get(memberId)
    if (!member) throw new Error(`No member ${memberId}`)
    if (!states.has(memberId)) states.set(memberId, seed(member))
    return states.get(memberId)!
  }
}

/** The caller's token; empty without one (the app then sends the word "null"). */
export const tokenOf = (c: Context) =>
  (c.req.header('Authorization') ?? '').replace(/^Bearer /, '').replace(/^null$/, '')

export const signedIn = createMiddleware<SignedIn>(async (c, next) => {
  const token = tokenOf(c)
  const member = members.get(sessions.get(token) ?? '')
  if (!member) return c.json({ message: 'Unauthenticated.' }, 401)
  c.set('member', member)
  c.set('token', token)
  await next()
})

/** The fields sent as JSON; none when the request has no readable body. */
export async function sent<Fields extends object = Record<string, unknown>>(
  c: Context,
): Promise<Partial<Fields>> {
  const body: unknown = await c.req.json().catch(() => undefined)
  return body && typeof body === 'object' ? body : {}
}

/** "2026-01-31". */
export const dayFromNow = (days: number) => new Date(Date.now() + days * 86_400_000).toLocaleDateString('sv')

/** A text of the service's own, in the language that the app asks for. */
export const say = (c: Context, english: string, chinese: string) =>
  c.req.header('Language') === 'zh' ? chinese : english

/** 422: what is wrong, field by field. */
export const refuseFields = (c: Context, errors: Record<string, string[]>) =>
  c.json({ message: 'The given data was invalid.', errors }, 422)

/** 400: a code that the app has a text for, or the keys of a title and a message. */
export const refuse = (c: Context, error: string | { title: string; message: string }) =>
  c.json({ error }, 400)
