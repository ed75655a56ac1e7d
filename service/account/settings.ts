/*
 * Lets signed-in members edit their profile, password and notification settings, and ask for their
 * account to be deleted. The forms are checked before anything is written, so a refused one
 * changes nothing. Profile and deletion date go into the member's shared record, the password into
 * the state behind passwordOf, and the notification settings into state of this module. Parcels
 * and shipments are only read, to decide whether a deletion may begin.
 */
import { Hono } from 'hono'
import type { Member } from '../../src/records/member'
import { parcelsOf } from '../parcels/store'
import { shipmentsOf } from '../shipments/store'
import { passwordOf } from '../accounts'
import { checkFilled, checkNewPassword, isRefused } from '../sign-in-form'
import { dayFromNow, perMember, refuseFields, say, sent, type SignedIn, signedIn } from '../state'

export const settingCalls = new Hono<SignedIn>()

interface ProfileForm extends Member {
  image: { base64: string | null }
}

settingCalls.post('/settings/update', signedIn, async (c) => {
  const { member } = c.var
  // Picture and birthday are taken out because each has a rule of its own below.
  const { image, birthday, ...form } = await sent<ProfileForm>(c)
  const errors = checkFilled(c, form, 'first_name', 'last_name')
  // Today itself is accepted; only a later day is an error.
  if (birthday && birthday > dayFromNow(0))
    errors.birthday = [say(c, 'This day is still to come.', '日期不能晚于今天。')]
  if (isRefused(errors)) return refuseFields(c, errors)
  const { first_name, last_name, nickname, gender, occupation, shipping_usage } = form
  const full_name = `${first_name} ${last_name}`
  // Naming the fields keeps anything else in the request, such as level_id, out of the record. An
  // optional field that was not sent arrives as undefined and clears the old value.
  Object.assign(member, { first_name, last_name, full_name, nickname, gender, occupation, shipping_usage })
  // A birthday can be set once. A later one is passed over without an error, and the rest of the
  // form is still saved.
  if (birthday && !member.birthday) {
    member.birthday = birthday
    // Divides by years of 365.25 days and rounds down: 10,957 days give 29, and 10,958 give 30.
    member.age = Math.floor((Date.now() - Date.parse(birthday)) / 31_557_600_000)
  }
  // Without a new picture the present one stays.
  if (image?.base64) member.avatar = image.base64
  return c.json({ success: true })
})

interface PasswordForm {
  current_password: string
  new_password: string
  confirm_new_password: string
}

settingCalls.post('/settings/change_password', signedIn, async (c) => {
  const { member } = c.var
  const form = await sent<PasswordForm>(c)
  const errors = {
    ...(member.has_password ? checkFilled(c, form, 'current_password') : {}),
    ...checkNewPassword(c, form, 'new_password', 'confirm_new_password'),
  }
  if (isRefused(errors)) return refuseFields(c, errors)
  const password = passwordOf(member.id)
  // Members who joined by phone have no password to compare, so they set their first one without
  // this step.
  if (member.has_password && form.current_password !== password.current) return c.json({ success: false })
  password.current = form.new_password!
  // From the next change on, the current password is asked for.
  member.has_password = true
  return c.json({ success: true })
})

const DAYS_TO_REGRET = 15

settingCalls.post('/account/deletion', signedIn, async (c) => {
  const { member } = c.var
  const form = await sent<{ password: string }>(c)
  const errors = checkFilled(c, form, 'password')
  if (isRefused(errors)) return refuseFields(c, errors)
  const no = (message: string) => c.json({ success: false, message })
  // The password comes first, so the reasons below are given only to somebody who knows it.
  if (form.password !== passwordOf(member.id).current) return no('incorrect_password')
  if (member.terminated_at) return no('terminated')
  // A parcel without a status gets an empty one here and does not hold up the deletion.
  const isPending = ({ status = '' }) => ['waiting', 'received'].includes(status)
  if (parcelsOf(member.id).all.some(isPending)) return no('pending_parcels')
  // An unpaid shipment blocks the deletion unless it is cancelled.
  if (shipmentsOf(member.id).all.some(({ paid_at, status }) => !paid_at && status !== 'cancelled'))
    return no('unpaid_shipments')
  // Only notes the day; this call removes no data.
  member.terminated_at = dayFromNow(DAYS_TO_REGRET)
  return c.json({ success: true, member })
})

/** What members are told about, and the ways to reach them. */
const kinds = {
  account: 'fas fa-user',
  parcel: 'fas fa-box',
  shipment: 'fas fa-truck',
  ticket: 'fas fa-headset',
  wallet: 'fas fa-wallet',
}
/**
 * A setting is named by a key from here and one from kinds, joined by a colon, such as
 * mail:ticket.
 */
const ways = {
  gcm: 'fas fa-mobile-screen',
  mail: 'fas fa-envelope',
  whatsapp: 'fab fa-whatsapp',
  wechat: 'fab fa-weixin',
}

/**
 * Stores what is switched off, so every pair not in the set counts as on. Each member starts with
 * a set of their own.
 */
const notificationsOf = perMember(() => ({ disabled: new Set(['mail:ticket']), sound: 'lumora' }))

settingCalls.get('/notification-setting', signedIn, (c) => {
  const { disabled, sound } = notificationsOf(c.var.member.id)
  // The set is spread into a list because JSON would turn a Set into an empty object.
  return c.json({
    notifications: kinds,
    notification: ways,
    disabled_notifications: [...disabled],
    default_sound: sound,
  })
})

settingCalls.post('/notification-setting/:change{enable|disable}', signedIn, async (c) => {
  const { name = '' } = await sent<{ name: string }>(c)
  // For mail:ticket the way is mail and the kind is ticket. A name without a colon has no kind and
  // is refused.
  const [way = '', kind = ''] = name.split(':')
  if (!(way in ways) || !(kind in kinds))
    return refuseFields(c, { name: [say(c, 'There is no such notification.', '没有这种通知。')] })
  const { disabled } = notificationsOf(c.var.member.id)
  // Repeating either change does no harm, as a set ignores a second add or delete.
  if (c.req.param('change') === 'enable') disabled.delete(name)
  else disabled.add(name)
  return c.json({ success: true })
})

// Shares its path with the call above; the words allowed in the last part decide which of the two
// answers.
settingCalls.post('/notification-setting/:sound{lumora|normal}', signedIn, (c) => {
  notificationsOf(c.var.member.id).sound = c.req.param('sound')
  return c.json({ success: true })
})

/** Where a phone's notifications are to go. This service sends none. */
settingCalls.post('/app/token/gcm', signedIn, (c) => c.json({ success: true }))
