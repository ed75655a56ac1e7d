import { type Context, Hono } from 'hono'
import { createMember, passwordOf, type Phone, today, withEmail, withPhone } from './accounts'
import { firstPassword } from './demo'
import { awaitCompletion } from './register'
import { checkCode, checkFilled, checkPhone, isRefused, type SignInForm } from './sign-in-form'
import { refuse, refuseFields, sent, type SignedIn, signedIn, signIn, signOut } from './state'

/** Numbers kept for the rarer answers. Any other new number is a new member, signed in at once. */
const rareNumbers = {
  /** 010-000 1xxx: no account yet, name and gender are asked for. */
  unregistered: /^60100001/,
  /** 010-000 2xxx: the same, but a similar account was found. */
  similar: /^60100002/,
  /** 010-000 3xxx: may sign in by e-mail only. */
  uncertified: /^60100003/,
  /** 010-000 4xxx: has to register first. */
  refused: /^60100004/,
}

const is = (kind: keyof typeof rareNumbers, { phone_code, phone }: Phone) =>
  rareNumbers[kind].test(phone_code + phone)

export const signInCalls = new Hono<SignedIn>()

signInCalls.get('/get-country-code', (c) => c.json({ country_code: 'MY' }))

signInCalls.post('/login/code', async (c) => {
  const form = await sent<SignInForm>(c)
  const errors = checkPhone(c, form)
  if (isRefused(errors)) return refuseFields(c, errors)
  const phone = form as Phone
  // The app knows this refusal by its English words.
  if (is('refused', phone)) return refuseFields(c, { phone: ['The selected phone is invalid.'] })
  if (is('uncertified', phone)) return c.json({ success: false, message: 'not_certified' })
  return c.json({ success: true })
})

signInCalls.post('/login', async (c) => {
  const form = await sent<SignInForm>(c)
  return c.req.query('type') === 'phone' ? signInByPhone(c, form) : signInByEmail(c, form)
})

function signInByPhone(c: Context, form: Partial<SignInForm>) {
  const errors = { ...checkPhone(c, form), ...checkCode(c, form) }
  if (isRefused(errors)) return refuseFields(c, errors)
  const phone = { phone_code: form.phone_code!, phone: form.phone! }
  const known = withPhone(phone)
  const is_phone_found = is('similar', phone)
  if (!known && (is_phone_found || is('unregistered', phone)))
    return c.json({ temp_token: awaitCompletion(phone), is_phone_found })
  return c.json({ data: { token: signIn(known ?? createMember({ phone })) } })
}

function signInByEmail(c: Context, form: Partial<SignInForm>) {
  const errors = checkFilled(c, form, 'email', 'password')
  if (isRefused(errors)) return refuseFields(c, errors)
  const email = form.email!.trim()
  const known = withEmail(email)
  // Any new name+tag@lumora.example is a new member too.
  if (!known && !/^[^+@]+\+[^+@]+@lumora\.example$/i.test(email))
    return refuse(c, { title: 'swal.title.oops', message: 'auth.invalid' })
  if (form.password !== (known ? passwordOf(known.id).current : firstPassword))
    return refuse(c, { title: 'swal.title.oops', message: 'swal.text.incorrect_password' })
  return c.json({ data: { token: signIn(known ?? createMember({ email })) } })
}

signInCalls.post('/logout', signedIn, (c) => {
  signOut(c.var.token)
  return c.json({ success: true })
})

signInCalls.post('/account/recover', signedIn, (c) => {
  const { member } = c.var
  if (!member.terminated_at) return c.json({ success: false })
  if (member.terminated_at < today()) return c.json({ success: false, account_deleted: true })
  member.terminated_at = null
  return c.json({ success: true, member })
})
