/*
 * Registers members and resets forgotten passwords. There are two ways to register: with a
 * temporary token for a phone number already verified, or with an email, a code and a password. A
 * reset takes two calls, the first trading email and code for a token, the second trading that
 * token for a new password. The tokens sit in two maps in memory, so a restart forgets them.
 */
import { type Context, Hono } from 'hono'
import { createMember, passwordOf, type Phone, withEmail } from './accounts'
import { checkCode, checkFilled, checkNewPassword, isRefused, type SignInForm } from './sign-in-form'
import { refuse, refuseFields, say, sent, signIn } from './state'

const phonesToComplete = new Map<string, Phone>()
const emailsToReset = new Map<string, string>()

/**
 * The caller chooses the map, which keeps a token for completing a phone registration from working
 * as one for a password reset.
 */
function temporaryToken<What>(tokens: Map<string, What>, what: What): string {
  const token = crypto.randomUUID()
  tokens.set(token, what)
  return token
}

/** The token with which the holder of a verified phone number may finish registering. */
export const awaitCompletion = (phone: Phone) => temporaryToken(phonesToComplete, phone)

export const registerCalls = new Hono()

const emailTaken = (c: Context) => say(c, 'This email already has an account.', '此邮箱已有账户。')

registerCalls.post('/register/code', async (c) => {
  const { email } = await sent<SignInForm>(c)
  // Ends up as false for a usable, free email, which the line below takes as success.
  const message = withEmail(email ?? '')
    ? emailTaken(c)
    : !email?.includes('@') && say(c, 'Please enter a valid email.', '请输入有效的邮箱。')
  return message ? c.json({ error: { title: 'swal.title.oops', message } }, 422) : c.json({ success: true })
})

registerCalls.post('/register', async (c) => {
  const form = await sent<SignInForm>(c)
  const phone = phonesToComplete.get(form.temp_token ?? '')
  // A token that was sent but isn't known stops here; without this, the form would be treated as
  // an email registration.
  if (form.temp_token && !phone) return refuse(c, 'token_expired')
  const errors = checkFilled(c, form, 'last_name', 'first_name')
  if (!phone) {
    // Only the email way needs these fields, since the phone was verified before its token was
    // made. The taken email is noted afterwards so that its message replaces an earlier one for
    // the same field.
    Object.assign(
      errors,
      checkFilled(c, form, 'email'),
      checkCode(c, form),
      checkNewPassword(c, form, 'password', 'confirm_password'),
    )
    if (withEmail(form.email ?? '')) errors.email = [emailTaken(c)]
  }
  if (isRefused(errors)) return refuseFields(c, errors)
  const name = `${form.first_name} ${form.last_name}`
  const gender = form.gender ?? 'M'
  const member = createMember(phone ? { name, gender, phone } : { name, gender, email: form.email! })
  if (!phone) passwordOf(member.id).current = form.password!
  // The token goes only after the account exists, so a form refused for a missing name can be sent
  // again with it.
  phonesToComplete.delete(form.temp_token ?? '')
  return c.json({ success: true, token: signIn(member) })
})

registerCalls.post('/send-email-code', async (c) => {
  const { email } = await sent<SignInForm>(c)
  if (withEmail(email ?? '')) return c.json({ success: true, email })
  return refuseFields(c, { email: [say(c, 'No account has this email.', '没有账户使用此邮箱。')] })
})

registerCalls.post('/forget-password', async (c) => {
  const form = await sent<SignInForm>(c)
  const errors = { ...checkFilled(c, form, 'email'), ...checkCode(c, form) }
  if (isRefused(errors)) return refuseFields(c, errors)
  return c.json({ temp_token: temporaryToken(emailsToReset, form.email!) })
})

registerCalls.post('/reset-password', async (c) => {
  const form = await sent<SignInForm>(c)
  const email = emailsToReset.get(form.temp_token ?? '')
  // Looks the account up again, so a token whose email no longer has one is answered like an
  // expired token.
  const member = email && withEmail(email)
  if (!member) return refuse(c, 'token_expired')
  const errors = checkNewPassword(c, form, 'password', 'confirm_password')
  if (isRefused(errors)) return refuseFields(c, errors)
  passwordOf(member.id).current = form.password!
  // Uses up the token once the password is set; a refused password leaves it valid for another
  // try.
  emailsToReset.delete(form.temp_token!)
  return c.json({ success: true })
})
