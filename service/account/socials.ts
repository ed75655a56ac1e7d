/*
 * Signs members in through Facebook, Google or Apple, and binds such accounts to them or releases
 * them. One map, keyed by provider and grant, connects the steps: a login looks a grant up or adds
 * it, connecting adds it, and revoking deletes it. Other links live elsewhere, WhatsApp on the
 * member's record and the rest in state kept per member.
 */
import { Hono } from 'hono'
import { createMember } from '../accounts'
import { isDemo } from '../demo'
import { type KnownMember, perMember, refuse, sent, type SignedIn, signedIn, signIn } from '../state'

type Provider = 'facebook' | 'google' | 'apple'

/** Each grant of a provider is one member's, but for "invalid", which is refused. */
const memberOfGrant = new Map<string, KnownMember>()

/**
 * Matches by the identity of the member object, not by its fields. The dot closes the provider's
 * name in the key.
 */
const isGrantOf = (provider: string, member: KnownMember) => (entry: [string, KnownMember]) =>
  entry[0].startsWith(`${provider}.`) && entry[1] === member

/**
 * Removes only the first match, which is the prefix, so google.a.b gives a.b. Without a bound
 * account the result is null.
 */
const grantOf = (provider: Provider, member: KnownMember) =>
  [...memberOfGrant].find(isGrantOf(provider, member))?.[0].replace(`${provider}.`, '') ?? null

/** Accounts that are bound on the web site only. */
const boundElsewhere = perMember((member) => ({
  wechat_id: isDemo(member) ? 'meiling_tan' : null,
  paypal_id: null as string | null,
  messenger_id: isDemo(member) ? 'mei.ling.tan.5' : null,
}))

export const socialCalls = new Hono<SignedIn>()

// Needs no signedIn, since this call is what hands out the token.
socialCalls.post('/login/:provider{facebook|google|apple}', async (c) => {
  const { access_token, code } = await sent<{ access_token: string; code: string }>(c)
  const grant = access_token ?? code
  if (!grant || grant === 'invalid') return refuse(c, 'invalid')
  const key = `${c.req.param('provider')}.${grant}`
  // An unknown grant creates a member. Storing it below makes the next login with it find the same
  // one.
  const member = memberOfGrant.get(key) ?? createMember({ email: `${grant}@mail.example` })
  memberOfGrant.set(key, member)
  return c.json({ token: signIn(member) })
})

socialCalls.get('/account', signedIn, (c) => {
  const { member } = c.var
  return c.json({
    facebook_id: grantOf('facebook', member),
    google_id: grantOf('google', member),
    apple_id: grantOf('apple', member),
    ...boundElsewhere(member.id),
    whatsapp_id: member.whatsapp_id ?? null,
  })
})

/** A bound account signs in as this member from now on. The one named "taken" stays somebody else's. */
socialCalls.post('/account/socials/:provider{facebook|google|apple}/connect', signedIn, async (c) => {
  const { access_token, id_token } = await sent<{ access_token: string; id_token: string }>(c)
  const grant = access_token ?? id_token
  if (!grant || grant === 'invalid') return refuse(c, 'invalid')
  if (grant === 'taken') return refuse(c, 'connected_account')
  // A member has to revoke the bound account of a provider before connecting another.
  if (grantOf(c.req.param('provider') as Provider, c.var.member)) return refuse(c, 'account_connected')
  memberOfGrant.set(`${c.req.param('provider')}.${grant}`, c.var.member)
  return c.json({ success: true })
})

socialCalls.post('/account/socials/:provider/revoke', signedIn, (c) => {
  const { member } = c.var
  const provider = c.req.param('provider')
  const bound = boundElsewhere(member.id)
  // Each kind of link is undone where it is kept. For wechat, wechat_id becomes null but stays in
  // the answer of the account call; google is not among those fields, so its entries leave the
  // map. A provider without any link changes nothing and still gets success.
  if (provider === 'whatsapp') member.whatsapp_id = undefined
  else if (`${provider}_id` in bound) Object.assign(bound, { [`${provider}_id`]: null })
  else [...memberOfGrant].filter(isGrantOf(provider, member)).forEach(([key]) => memberOfGrant.delete(key))
  return c.json({ success: true })
})

// Does the same as revoking whatsapp through the call above.
socialCalls.post('/settings/revoke-whatsapp', signedIn, (c) => {
  c.var.member.whatsapp_id = undefined
  return c.json({ success: true })
})
