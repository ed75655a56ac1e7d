/*
 * Changes the email address or the phone number of a signed-in member, each in two steps. The
 * first step checks the form and leaves a token or a message id in state kept per member; the
 * second compares what comes back with it and asks for the code. The member's record changes only
 * after the code is accepted. Wrong codes for either change add to one count per member, which
 * refusedCode keeps.
 */
import { type Context, Hono } from 'hono'
import { passwordOf, type Phone, withEmail, withPhone } from '../accounts'
import { checkCode, checkFilled, checkPhone, isRefused, type Messages } from '../sign-in-form'
import {
  type KnownMember,
  perMember,
  refuse,
  refuseFields,
  say,
  sent,
  type SignedIn,
  signedIn,
} from '../state'
import { refusedCode } from './codes'

export const contactCalls = new Hono<SignedIn>()

interface EmailForm {
  type: 'phone' | 'email'
  temp_token: string
  otp: string
  password: string
  new_email: string
  confirm_new_email: string
}

/** Changes of address that wait for the code from the new one. */
const emailChanges = perMember(() => new Map<string, string>())

// Creates and stores nothing: the answer depends only on whether the member's phone is verified.
contactCalls.post('/settings/get-sms-otp', signedIn, (c) =>
  c.var.member.is_phone_verified ? c.json({ success: true }) : refuse(c, 'phone_not_verified'),
)

/**
 * Stops at the first problem, and gives an empty object for an address that is free. As withEmail
 * ignores upper and lower case, a member who only changes the case of the own address is told that
 * it is the same.
 */
function checkNewEmail(c: Context, form: Partial<EmailForm>, member: KnownMember): Messages {
  const errors = checkFilled(c, form, 'new_email', 'confirm_new_email')
  if (isRefused(errors)) return errors
  const { new_email = '', confirm_new_email } = form
  if (!/^\S+@\S+\.\S+$/.test(new_email))
    return { new_email: [say(c, 'Please enter a valid email.', '请输入有效的邮箱。')] }
  if (new_email !== confirm_new_email)
    return { confirm_new_email: [say(c, 'The emails do not match.', '两次输入的邮箱不一致。')] }
  const owner = withEmail(new_email)
  if (owner === member) return { new_email: [say(c, 'This is your email already.', '这已是你的邮箱。')] }
  return owner ? { new_email: [say(c, 'This email already has an account.', '此邮箱已有账户。')] } : {}
}

contactCalls.post('/settings/change-email', signedIn, async (c) => {
  const { member } = c.var
  const form = await sent<EmailForm>(c)
  // Either a code or the password proves who is asking. Errors of this proof and of the new
  // address go back together.
  const proof = form.type === 'phone' ? checkCode(c, form) : checkFilled(c, form, 'password')
  const errors = { ...proof, ...checkNewEmail(c, form, member) }
  if (isRefused(errors)) return refuseFields(c, errors)
  if (form.type !== 'phone' && form.password !== passwordOf(member.id).current)
    return c.json({ success: false })
  const temp_token = crypto.randomUUID()
  // The format check above has refused a missing address already. Asking again adds a token and
  // leaves earlier ones valid.
  emailChanges(member.id).set(temp_token, form.new_email!)
  return c.json({ success: true, temp_token })
})

contactCalls.post('/settings/get-email-otp', signedIn, async (c) => {
  const { temp_token = '' } = await sent<EmailForm>(c)
  return emailChanges(c.var.member.id).has(temp_token)
    ? c.json({ success: true })
    : refuse(c, 'token_expired')
})

contactCalls.post('/settings/verify-email-otp', signedIn, async (c) => {
  const { member } = c.var
  const { form, otp } = await sent<{ form: EmailForm; otp: string }>(c)
  const email = emailChanges(member.id).get(form?.temp_token ?? '')
  if (!email) return refuse(c, 'token_expired')
  const refused = refusedCode(c, member.id, otp)
  if (refused) return c.json(refused)
  member.email = email
  // Drops every waiting change, so that a token from an earlier request cannot change the address
  // again later.
  emailChanges(member.id).clear()
  return c.json({ success: true })
})

interface PhoneForm extends Phone {
  sms_id: string
  otp: string
}

/**
 * Holds one id per member: each new message replaces it, which makes all earlier ones outdated.
 */
const newestSms = perMember(() => ({ id: '' }))

contactCalls.post('/settings/get-mobile-otp', signedIn, async (c) => {
  const form = await sent<PhoneForm>(c)
  const errors = checkPhone(c, form)
  if (isRefused(errors)) return refuseFields(c, errors)
  const owner = withPhone(form as Phone)
  // Members may ask for a message to their own number; only somebody else's is refused.
  if (owner && owner !== c.var.member) return refuse(c, 'phone_already_exist')
  const sms_id = crypto.randomUUID()
  newestSms(c.var.member.id).id = sms_id
  return c.json({ sms_id })
})

contactCalls.post('/settings/verify-mobile-otp', signedIn, async (c) => {
  const { member } = c.var
  const { phone_code = '', phone = '', sms_id, otp } = await sent<PhoneForm>(c)
  // The fourth argument turns down the right code too if it comes with an older message's id.
  const refused = refusedCode(c, member.id, otp, sms_id === newestSms(member.id).id)
  if (refused) return c.json(refused)
  // Somebody else may have taken the number since the message was asked for, so this is checked
  // again before the change.
  const owner = withPhone({ phone_code, phone })
  if (owner && owner !== member) return refuse(c, 'phone_already_exist')
  // The four fields have to change together: withPhone searches the joined one, such as 60 and
  // 123456700 as 60123456700.
  Object.assign(member, {
    phone_code,
    phone_with_no_code: phone,
    phone: phone_code + phone,
    is_phone_verified: true,
  })
  return c.json({ success: true })
})
