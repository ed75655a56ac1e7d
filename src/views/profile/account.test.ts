import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import PhotoSources from '@/components/PhotoSources.vue'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place, router } from '@/navigation'
import { takePhoto } from '@/phone/camera'
import { phone } from '@/phone/stand-in'
import { session } from '@/session'
import { store } from '@/store'
import QrLogin from '../qrlogin.vue'
import AccountDeletion from './account_deletion.vue'
import BindSocialAccounts from './bind_social_accounts.vue'
import ChangeEmail from './change_email.vue'
import ChangePassword from './change_password.vue'
import Identification from './identification.vue'
import NotificationSetting from './notification_setting.vue'
import Student from './student.vue'
import UserProfile from './user_profile.vue'
import WhatsappVerify from './whatsapp_verify.vue'

vi.mock('@/routes')
vi.mock('@/phone/camera')

const systemError = 'System error, please try again'
let service: ReturnType<typeof playService>
beforeEach(async () => {
  // The session goes with local storage: tests further down clear it to play a member who was
  // signed out. So this has to come before `session.start`, or the token would be gone again.
  localStorage.clear()
  // The array is shared with the dialogs module, so it is emptied in place; an import can't be
  // assigned anew.
  dialogBoxes.length = 0
  phone.cancelsSignIn = false
  store.$reset()
  store.setCountryCode('MY')
  session.start('abc')
  service = playService({ member: { member: { id: 'LU1' } } })
  // Tests that expect the place to be 'setting' at the end rely on this: it shows that the screen
  // led nowhere.
  await openPath('/setting')
})
// A screen left mounted would go on following the store and could react to the member of the next
// test.
enableAutoUnmount(afterEach)

async function submit(screen: ReturnType<typeof mount>) {
  // `trigger` waits only until Vue has rendered. The flush after it lets the played answer arrive
  // and the screen act on it.
  await screen.get('form').trigger('submit')
  await flushPromises()
}

test('a profile is sent whole, with a birthday once all of it is chosen', async () => {
  const member = { id: 'LU1', first_name: 'Mei', gender: 'F' } as const
  store.setMember(member)
  // A reload after saving gets the same member as the store holds, so the form keeps its values
  // for the submits that follow.
  Object.assign(service.answers, { member: { member }, 'settings/update': { success: true } })
  const screen = mount(UserProfile)
  // The first select isn't part of the birthday and is skipped; the next three are year, month and
  // day.
  const [, year, month, day] = screen.findAll('select')
  await year!.setValue('1994')
  await month!.setValue('8')
  await submit(screen)
  const image = { full_name: null, extension: null, size: null, base64: null }
  const form = { first_name: 'Mei', last_name: null, nickname: null, gender: 'F', birthday: null }
  const sent = { ...form, occupation: null, shipping_usage: null, image }
  // The year 1994 and the month 8 without a day are no birthday yet, so null is sent rather than
  // part of a date. Fields left empty go out as null too, and so does each part of the missing
  // image.
  expect(service.sent).toEqual([['settings/update', sent]])
  expect([shownDialog()![1], place.name]).toEqual(['User Profile Successfully updated!', 'profile'])

  // The screen is mounted by itself, not by the router, so it is still there to be submitted again
  // after the place has changed to the profile.
  await day!.setValue('7')
  await submit(screen)
  // Month 8 and day 7 are padded to two digits: 1994-08-07.
  expect(service.sent[1]).toEqual(['settings/update', { ...sent, birthday: '1994-08-07' }])

  // Taken back after a first try, it isn't saved with the next one.
  await day!.setValue('')
  await submit(screen)
  expect(service.sent[2]).toEqual(['settings/update', sent])
})

test('a profile that is opened again while it is being saved waits for that: the whole of it is sent each time', async () => {
  let answer!: (told: object) => void
  // The request stays open until the test calls `answer`. A promise runs its function at once, so
  // `answer` is set as soon as the request is made.
  service.answers['settings/update'] = () => new Promise((resolve) => (answer = resolve))
  const first = mount(UserProfile)
  await submit(first)
  // Leaving the screen doesn't end the save. The second form is a new component, so what it knows
  // of the open request must be kept outside the component.
  first.unmount()
  await submit(mount(UserProfile))
  expect([service.sent.length, shownDialog()![1]]).toEqual([1, expect.stringContaining('still on its way')])
  // The open save is settled before the test ends, as it could otherwise hold up a later test that
  // saves a profile.
  answer({ success: true })
  await flushPromises()
})

test('what was saved on a slow line that was left stands in the form as soon as it’s known, and nothing typed is lost', async () => {
  store.setMember({ id: 'LU1', first_name: 'Mei', last_name: 'Tan' })
  const screen = mount(UserProfile)
  // Reads the live value of the element, which is what the member sees, rather than the attribute
  // it was rendered with.
  const value = (name: string) => screen.get<HTMLInputElement>(`input[autocomplete="${name}"]`).element.value
  await screen.get('input[autocomplete="given-name"]').setValue('Mei Ling')
  // Plays the record arriving while the form is open. The first name was typed over and stays 'Mei
  // Ling'; the last name was not touched, so it changes from 'Tan' to 'Lim', and the birthday is
  // filled in.
  store.setMember({ id: 'LU1', first_name: 'May', last_name: 'Lim', birthday: '1994-08-07' })
  await flushPromises()
  expect([value('given-name'), value('family-name')]).toEqual(['Mei Ling', 'Lim'])
  expect(screen.findAll('select').map(({ element }) => element.value)).toContain('1994')
})

test('a saved profile counts, though the member could not be loaded anew', async () => {
  store.setMember({ id: 'LU1', first_name: 'Mei' })
  service.answers['settings/update'] = { success: true }
  // `refusing(0)` plays a request that got no answer. Here it is the reload after the save, which
  // must not turn a success into an error.
  service.answers.member = refusing(0)
  const screen = mount(UserProfile)
  await screen.get('input[autocomplete="given-name"]').setValue('Mei Ling')
  await submit(screen)
  expect([shownDialog()![1], place.name]).toEqual(['User Profile Successfully updated!', 'profile'])
  // With the reload refused, the new name can only have come from what was sent.
  expect(store.member.first_name).toBe('Mei Ling')
})

test('a first password needs no current one, and is asked for from then on', async () => {
  service.answers['settings/change_password'] = { success: true }
  await submit(mount(ChangePassword))
  // Nothing was typed, and the form is sent all the same: the service decides whether a current
  // password was needed.
  const nothing = { current_password: null, new_password: null, confirm_new_password: null }
  expect(service.sent).toEqual([['settings/change_password', nothing]])
  service.answers['settings/change_password'] = { success: false }
  const screen = mount(ChangePassword)
  // The first change succeeded, so a form opened afterwards has a field for the current password
  // as well.
  expect(screen.findAll('input').length).toBe(3)
  await submit(screen)
  expect(shownDialog()).toEqual(['Warning', 'The current password is wrong!', 'Ok'])
})

test.each([
  ['delete the account', AccountDeletion],
  ['change the email', ChangeEmail],
])('who joined without a password is led to set one before they %s', async (_, screen) => {
  store.setMember({ id: 'LU1', has_password: false })
  const shown = mount(screen)
  // Neither a field nor a submit button may be there, since the member has no password to confirm
  // the change with.
  expect(shown.find('input, [type=submit]').exists()).toBe(false)
  await shown.get('.btn-primary').trigger('click')
  // The router changes place asynchronously, so the name is polled until it fits.
  await vi.waitFor(() => expect(place.name).toBe('change-password'))
})

// A reason that the service names gets its own sentence, and a lost answer the general one; both
// leave the member where they were. In the lost case the member's record has no `terminated_at`,
// so there is nothing to show that the deletion went through. With that date in the answer, the
// account counts as deleted and the way leads to 'recover'.
test.each([
  [
    { success: false, message: 'pending_parcels' },
    'You still have some pending parcels in your account',
    'setting',
  ],
  [refusing(0), systemError, 'setting'],
  [{ success: true, member: { terminated_at: '2030-01-01' } }, 'Account is deleted', 'recover'],
])('a deletion answered with %o', async (answer, text, screen) => {
  service.answers['account/deletion'] = answer
  await submit(mount(AccountDeletion))
  expect([shownDialog()![1], place.name]).toEqual([text, screen])
})

test('a deletion whose answer was lost shows in the member’s record, and is told after the screen, too', async () => {
  service.answers['account/deletion'] = refusing(0)
  // The answer to the deletion is lost, but the record loaded afterwards carries `terminated_at`,
  // and that settles the outcome.
  service.answers.member = { member: { id: 'LU1', terminated_at: '2030-01-01' } }
  const screen = mount(AccountDeletion)
  // Not awaited, so that the screen is gone before the answer arrives. The dialog and the change
  // of place must not depend on the screen still being mounted.
  void screen.get('form').trigger('submit')
  screen.unmount()
  await flushPromises()
  expect([shownDialog()![1], place.name]).toEqual(['Account is deleted', 'recover'])
})

test('another device is let in once, however often the button is tapped', async () => {
  // The token 'a/b' has to be encoded, or its slash would split the path in two; hence the key
  // with %2F.
  service.answers['auth/mobile/a%2Fb/approve'] = {}
  const screen = mount(QrLogin, { props: { token: 'a/b', hash: 'h', type: 'mobile' } })
  const confirm = screen.get('.btn-primary')
  // Both clicks come before Vue has rendered again, so a button that is merely drawn as disabled
  // wouldn't stop the second one.
  void confirm.trigger('click')
  void confirm.trigger('click')
  await flushPromises()
  expect(service.sent).toEqual([['auth/mobile/a%2Fb/approve', { hash: 'h' }]])
  expect([dialogBoxes.length, shownDialog()![1]]).toEqual([1, 'Login Success'])

  // Whoever has gone back already is led no further.
  const back = vi.spyOn(router, 'back')
  screen.unmount()
  await press('ok')
  expect(back).not.toHaveBeenCalled()
})

test('an approval that ended the session leaves the login screen alone', async () => {
  service.answers['auth/qrcode/a/approve'] = async () => {
    // Lets the request go out while the session still holds; only then is the session ended and
    // the request refused with 401.
    await Promise.resolve()
    localStorage.clear()
    // `refusing` gives a function that plays the refusal, so inside an answer of one's own it has
    // to be called.
    return refusing(401, { message: 'Unauthenticated.' })()
  }
  await mount(QrLogin, { props: { token: 'a', hash: 'h' } })
    .get('.btn-primary')
    .trigger('click')
  await flushPromises()
  // One request went out, and its refusal opened no dialog over the login screen.
  expect([service.sent.length, dialogBoxes.length]).toEqual([1, 0])
})

test('an account is bound, refused, called off and revoked', async () => {
  // An id that is null means not bound, so Google and Facebook offer to connect, while Wechat,
  // which has one, offers to revoke.
  service.answers.account = { facebook_id: null, google_id: null, wechat_id: 'mei' }
  service.answers['account/socials/google/connect'] = refusing(400, { error: 'connected_account' })
  service.answers['account/socials/facebook/connect'] = {}
  service.answers['account/socials/wechat/revoke'] = { success: true }
  const screen = mount(BindSocialAccounts)
  await flushPromises()
  const tap = async (name: string) => {
    await screen.get(`[aria-label="${name}"]`).trigger('click')
    // A tap is over once no button is disabled any more. Without this wait the next tap could fall
    // into the one before.
    await vi.waitFor(() => expect(screen.find('button:disabled').exists()).toBe(false))
  }
  await tap('Connect Google')
  expect(shownDialog()![1]).toBe('Your email has connected to another Google account')
  await tap('Connect Facebook')
  expect(shownDialog()![1]).toBe('Successfully linked your account with Facebook!')
  await tap('Revoke Wechat')
  expect(shownDialog()![1]).toBe('Successfully unlinked your account with wechat')

  phone.cancelsSignIn = true
  // Calling off the sign-in on the phone is no error: neither a request nor a dialog may be added
  // to these counts.
  const before = [service.sent.length, dialogBoxes.length]
  await tap('Connect Google')
  await tap('Connect Facebook')
  expect([service.sent.length, dialogBoxes.length]).toEqual(before)
})

test('an account whose answer was lost shows as bound', async () => {
  service.answers.account = { google_id: null }
  // Binds the account and then fails with 502, as when the work was done but the answer got lost.
  // The button can turn into 'Revoke Google' only if the screen asks for the account again after
  // the failure.
  service.answers['account/socials/google/connect'] = () => {
    service.answers.account = { google_id: '7' }
    return refusing(502)()
  }
  const screen = mount(BindSocialAccounts)
  await flushPromises()
  await screen.get('[aria-label="Connect Google"]').trigger('click')
  await vi.waitFor(() => expect(screen.find('[aria-label="Revoke Google"]').exists()).toBe(true))
})

test('that a password may have been changed is told to its member alone', async () => {
  for (const hasLeft of [false, true]) {
    service.answers['settings/change_password'] = async () => {
      // The member leaves after the request was made and before it fails, so the session at the
      // start and the one at the end differ.
      await Promise.resolve()
      if (hasLeft) localStorage.clear()
      return refusing(0)()
    }
    // Both turns run within one test, so the dialog of the first would otherwise be counted in the
    // second.
    dialogBoxes.length = 0
    await submit(mount(ChangePassword))
    expect(dialogBoxes.map(({ body }) => body)).toEqual(
      hasLeft ? [] : [expect.stringContaining('may have been changed')],
    )
  }
})

test.each([
  ['a new password', ChangePassword, 'settings/change_password'],
  ['a new address', ChangeEmail, 'settings/change-email'],
  ['a deletion', AccountDeletion, 'account/deletion'],
  ['a WhatsApp account to forget', WhatsappVerify, 'settings/revoke-whatsapp'],
])('%s that is answered by nothing stays on the screen with a word', async (_, screen, path) => {
  const member = { id: 'LU1', is_phone_verified: true }
  store.setMember(member)
  service.answers.member = { member }
  // None of these answers says that it worked, and two of them don't say that it failed either.
  // Each must end in one dialog without a change of place.
  for (const answer of [null, {}, { success: false }]) {
    dialogBoxes.length = 0
    service.answers[path] = () => answer
    const opened = mount(screen)
    const form = opened.find('form')
    // The WhatsApp screen has no form: its button asks first, and the request follows the 'ok'.
    // Pressing takes that question away, so the one dialog counted below is the word about the
    // answer.
    if (form.exists()) await form.trigger('submit')
    else {
      await opened.get('.btn-danger').trigger('click')
      await press('ok')
    }
    await flushPromises()
    // The second argument is printed when the check fails and tells which of the three answers it
    // was.
    expect([dialogBoxes.length, place.name], JSON.stringify(answer)).toEqual([1, 'setting'])
  }
})

test('a refused switch goes back, and its changes go out one after another', async () => {
  // A switch stands for a channel and a kind, named like 'mail:parcel'. That one is listed as
  // disabled, so the first switch, for gcm, starts on and the second, for mail, starts off.
  service.answers['notification-setting'] = {
    notifications: { parcel: 'fas fa-box' },
    notification: { gcm: 'fas fa-mobile', mail: 'fas fa-envelope' },
    disabled_notifications: ['mail:parcel'],
  }
  let refuse!: () => void
  // Each call puts its own reject into `refuse`, so the first `refuse()` below ends the first
  // request and the second one the last request.
  service.answers['notification-setting/disable'] = () =>
    new Promise((_, reject) => (refuse = () => reject({ status: 0, error: '' })))
  service.answers['notification-setting/enable'] = {}
  const screen = mount(NotificationSetting)
  await flushPromises()
  const [app, mail] = screen.findAll<HTMLInputElement>('[role=switch]')
  expect([app!.element.checked, mail!.element.checked]).toEqual([true, false])

  // Off, on and off again, while the first request is still open. Only that one may be out; the
  // others wait their turn.
  await app!.setValue(false)
  await app!.setValue(true)
  await app!.setValue(false)
  expect(service.sent).toEqual([['notification-setting/disable', { name: 'gcm:parcel' }]])
  refuse()
  await flushPromises()
  expect(service.sent.map(([path]) => path.split('/')[1])).toEqual(['disable', 'enable', 'disable'])
  // The first refusal must not set the switch back, as the member has since asked for something
  // else and the last change is still open.
  expect(app!.element.checked).toBe(false)
  refuse()
  await flushPromises()
  // The last change is refused as well, so the switch returns to what the service last accepted,
  // the 'enable' in the middle.
  expect([app!.element.checked, shownDialog()![1]]).toEqual([true, systemError])
})

test('a rejected identity is told with its reason, and can be sent anew', async () => {
  const known = { identification_name: 'Mei', identification_no: '940817-14-5566' }
  // `is_identified` is -1 for a rejected check, and the remark is one that the app has no text
  // for; the member is still asked to try again.
  store.setMember({ id: 'LU1', is_identified: -1, identification_remark: 'unheard_of', ...known })
  const screen = mount(Identification)
  expect(shownDialog()![1]).toContain('please try again')
  await press('ok')

  service.answers['settings/identification'] = refusing(422, { errors: { img: ['A photo, please.'] } })
  await submit(screen)
  expect(screen.get('[role=alert]').text()).toBe('A photo, please.')
  service.answers['settings/identification'] = {}
  // The reload fails, so the 0 expected at the end, for a check that is waiting, must be set by
  // the screen itself.
  service.answers.member = refusing(0)
  await submit(screen)
  // The first entry is the try that was refused with 422; this is the second.
  expect(service.sent[1]).toEqual([
    'settings/identification',
    { ...known, image: { extension: '', base64: '' } },
  ])
  expect(shownDialog()![1]).toContain('please wait to be verified')
  await press('ok')
  expect([place.name, store.member.is_identified]).toEqual(['profile', 0])
})

test('a check that was decided shows to who comes back; a form that is being filled in stays', async () => {
  const known = { id: 'LU1', identification_name: 'Mei', identification_no: '940817-14-5566' }
  // A name and a number without a decision mean that the check is still running, so the field is
  // disabled.
  store.setMember(known)
  const screen = mount(Identification)
  const field = () => screen.get<HTMLInputElement>('input[autocomplete=name]').element
  expect(field().disabled).toBe(true)

  store.setMember({ ...known, is_identified: -1 })
  await flushPromises()
  expect([shownDialog()![0], field().disabled]).toEqual(['Verification Failed', false])
  await screen.get('input[autocomplete=name]').setValue('Mei Ling')
  // The form has been open since the rejection, so a newer record may not replace it, not even one
  // that says the check has passed.
  store.setMember({ ...known, is_identified: 1 })
  await flushPromises()
  expect(field().value).toBe('Mei Ling')
})

test('a running application is locked, an expired one makes room for the next', async () => {
  service.answers['account/student'] = { institutions: ['UM'], courses: ['Law'], member_students: [] }
  const application = { university: 'UM', course: 'Law', started_at: '2023-03-05', expired_at: '2030-07-31' }
  const openWith = async (expired: 0 | 1) => {
    store.setMember({ id: 'LU1', member_student: { status: 'pending', expired, ...application } })
    const screen = mount(Student)
    await flushPromises()
    return screen
  }
  const locked = await openWith(0)
  // The dates are taken apart into selects without leading zeros: 2023-03-05 gives 2023, 3 and 5.
  expect(locked.findAll('select').map(({ element }) => element.value)).toEqual([
    '2023',
    '3',
    '5',
    '2030',
    '7',
    '31',
  ])
  expect(locked.find('[type=submit]').exists()).toBe(false)
  // The locked screen follows the record: once the application has failed, the selects are emptied
  // and can be used again.
  store.setMember({ id: 'LU1', member_student: { status: 'fail', ...application } })
  await flushPromises()
  expect(locked.findAll('select').every(({ element }) => !element.value && !element.disabled)).toBe(true)
  await press('ok')

  const screen = await openWith(1)
  // Loading the lists and sending the application share one path. The lists are loaded by now, so
  // from here on the answer is the one for the application.
  service.answers['account/student'] = { success: false, message: 'already_submitted' }
  await submit(screen)
  const nothing = { institution: null, course: null, started_at: null, expired_at: null, images: [] }
  // The loading of the lists isn't among these entries, though it uses the same path; only the
  // application is.
  expect(service.sent).toEqual([['account/student', nothing]])
  expect([shownDialog()![1], place.name]).toEqual(['This has already been submitted', 'setting'])
})

test('an application waits for the photo that is still being read', async () => {
  // One answer serves both requests to this path: the lists for loading, `success` for sending.
  service.answers['account/student'] = { institutions: [], courses: [], success: true }
  let read!: (base64: string) => void
  // The photo stays unread until the test calls `read`, which leaves time to submit in between.
  vi.mocked(takePhoto).mockReturnValue(new Promise((resolve) => (read = resolve)))
  const screen = mount(Student)
  await flushPromises()
  await screen.get('.add').trigger('click')
  // The choice is made by the event of the component, without going through its buttons.
  screen.findComponent(PhotoSources).vm.$emit('choose', 'gallery')
  await submit(screen)
  // The submit isn't lost, only held back: it goes out by itself once the photo has been read.
  expect(service.sent).toEqual([])
  read('AA')
  await flushPromises()
  expect(service.sent).toMatchObject([['account/student', { images: [{ base64: 'AA' }] }]])
})
