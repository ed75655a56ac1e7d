/*
 * Checks what a member gets to hear, and what is asked for anew, when a request ends well, badly
 * or without a clear answer. Requests are made up as promises, passed through `act` or
 * `useOncePerRecord`, and judged by the dialogs that pile up in `dialogBoxes`. Effect scopes play
 * the part of screens, so stopping one means leaving it. The token in the local storage tells
 * whose session it is, and some tests change it while a request is under way.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { accepted, carriedOut, holding, orLook } from '@/api/answer'
import { useAction } from './action'
import { dialogBoxes } from './dialogs'
import { press, shownDialog } from './dialogs.testing'
import { keepCurrent } from './on-show'
import { useOncePerRecord } from './once-per-record'

// The dialogs are one array shared by all importers, so it is emptied in place. The token is set
// again because some tests remove or replace it.
beforeEach(() => {
  dialogBoxes.length = 0
  localStorage.setItem('token', 'abc')
})

/**
 * Returns a function, since `act` starts the request itself. The body is encoded in any case, so
 * `<html>` arrives as a quoted JSON string.
 */
const fail = (status: number, body: unknown) => () => Promise.reject({ status, error: JSON.stringify(body) })
/**
 * A promise that the test ends by hand. Its executor runs at once, so both functions are there by
 * the time they are spread into the result.
 */
function pending() {
  const ends = {} as { resolve: (answer: object) => void; reject: (cause: object) => void }
  const promise = new Promise<object>((resolve, reject) => Object.assign(ends, { resolve, reject }))
  return { promise, ...ends }
}
const told = () => dialogBoxes.map(({ body }) => body)
const systemError = 'System error, please try again'

// Each row has a request and the texts it must lead to. A code that has words of its own is told
// in them, a 413 is told by its status whatever the body says, and the other failures without
// usable words become the system error.
test.each<[string, () => Promise<unknown>, string[]]>([
  ['a lost line', fail(0, ''), [systemError]],
  ['a fault of the service', fail(500, { message: 'Server Error' }), [systemError]],
  ['a call that the service doesn’t know', fail(404, { message: '' }), [systemError]],
  ['more than the service takes', fail(413, '<html>'), [expect.stringContaining('too large')]],
  ['the same with a code', fail(413, { error: 'Too Large' }), [expect.stringContaining('too large')]],
  ['a code', fail(400, { error: 'parcel_exists' }), ['Parcel has already exist']],
  ['a message for a field', fail(422, { errors: { name: ['Too short.'] } }), ['Too short.']],
  ['an answer that is a refusal', () => accepted(Promise.resolve({ success: false })), [systemError]],
  [
    'such an answer with its code',
    () => accepted(Promise.resolve({ success: false, error: 'parcel_exists' })),
    ['Parcel has already exist'],
  ],
  [
    'an answer that lacks what counts',
    () => holding(Promise.resolve({ parcel: null }), 'parcel'),
    [systemError],
  ],
])('a press that comes to %s is answered', async (_, request, texts) => {
  const { busy, act } = useAction()
  // The order within the array matters: the request is awaited first, and only then are `busy` and
  // the dialogs read. A failure comes back as `undefined`, not as a rejection.
  expect([await act(request), busy.value, told()]).toEqual([undefined, false, texts])
})

test.each([
  [true, []],
  ['ok', []],
  [null, []],
  [{ success: false }, [systemError]],
])('an answer that is %o to what need not tell a success', async (answer, texts) => {
  // Even `null` passes here; only an explicit `success: false` counts as a refusal.
  await useAction().act(() => carriedOut(Promise.resolve(answer)))
  expect(told()).toEqual(texts)
})

test('a screen’s own words for reasons don’t replace the system error', async () => {
  const { act } = useAction()
  const refused = vi.fn()
  await act(fail(400, { error: 'parcel_exists' }), refused)
  expect([told(), refused.mock.calls[0]![0].code]).toEqual([[], 'parcel_exists'])
  // The handler isn't called for a 502: its count stays at 1 and the system error is shown
  // instead.
  await act(fail(502, ''), refused)
  expect([told(), refused.mock.calls.length]).toEqual([[systemError], 1])
})

test('whoever is signed out by an answer needs no word besides; before signing in a 401 is told', async () => {
  localStorage.removeItem('token')
  // The mark `isSignedOut` silences this failure, not the status: the 401 below lacks it and its
  // message is shown.
  await useAction().act(() => Promise.reject({ status: 401, error: '', isSignedOut: true }))
  expect(told()).toEqual([])
  const message = 'These credentials do not match our records.'
  await useAction().act(fail(401, { message }))
  expect(told()).toEqual([message])
})

test.each<[string, () => Promise<object | null>, boolean]>([
  ['a lost line', fail(0, ''), true],
  ['a fault of the service', fail(502, '<html>'), true],
  ['an answer that can’t be read', fail(200, '<html>'), true],
  ['an answer that says nothing', async () => null, true],
  ['a refusal', fail(400, { error: 'parcel_exists' }), false],
  ['an answer that is a refusal', async () => ({ success: false }), false],
])('after %s what spends may have been done: %s', async (_, request, mayBeDone) => {
  // `look` must wait for the member's press. After a plain refusal the same press only closes the
  // dialog, so nothing is looked up.
  const look = vi.fn()
  await useAction().act(() => orLook(accepted(request() as Promise<{ success?: boolean }>), look))
  expect(shownDialog()![2] === 'Take a look').toBe(mayBeDone)
  await press('ok')
  expect(look).toHaveBeenCalledTimes(mayBeDone ? 1 : 0)
})

test('a second tap sends nothing, and what fails after the screen was left stays unsaid', async () => {
  const scope = effectScope()
  const { act } = scope.run(useAction)!
  let reject!: (failure: object) => void
  const request = vi.fn(() => new Promise((_, no) => (reject = no)))
  void act(request)
  // The first request is still open, so the second press resolves to `undefined` at once without
  // calling it again.
  expect([await act(request), request.mock.calls.length]).toEqual([undefined, 1])
  scope.stop()
  reject({ status: 500, error: '' })
  // A timer runs after the pending promise callbacks, so a dialog would have been there by now.
  await new Promise((done) => setTimeout(done))
  expect(told()).toEqual([])
})

test('what changes something is told wherever the member is, but not to the next one on the phone', async () => {
  async function leaveAndHear(meanwhile = () => {}) {
    const scope = effectScope()
    const { act } = scope.run(() => useAction({ isLasting: true }))!
    let reject!: (failure: object) => void
    void act(() => new Promise((_, no) => (reject = no)))
    scope.stop()
    meanwhile()
    reject({ status: 400, error: '{"error":"parcel_exists"}' })
    await new Promise((done) => setTimeout(done))
    return told()
  }
  expect(await leaveAndHear()).toEqual(['Parcel has already exist'])
  // The dialogs aren't emptied between the two calls, so a length of 1 means that the second
  // failure added none after the token had changed.
  expect(await leaveAndHear(() => localStorage.setItem('token', 'next'))).toHaveLength(1)
})

test('what may be done once isn’t sent again from a screen that was left and opened anew', async () => {
  // Each call sets up an action in a scope of its own, so the name `withdrawal` is all that
  // connects them.
  const open = () => effectScope().run(() => useAction({ isLasting: true, once: 'withdrawal' }))!
  let resolve!: (answer: string) => void
  const first = open().act(() => new Promise<string>((yes) => (resolve = yes)))
  const second = vi.fn(async () => 'second')
  expect([await open().act(second), second.mock.calls.length]).toEqual([undefined, 0])
  expect(told()).toEqual([expect.stringContaining('still on its way')])
  resolve('first')
  // The first answer is awaited before the third screen tries, because the name is free again only
  // after that request has ended.
  expect([await first, await open().act(second)]).toEqual(['first', 'second'])
})

test('it is no longer busy once the request has ended, also where the session has changed meanwhile', async () => {
  const { busy, act } = useAction({ isLasting: true })
  const asked = pending()
  void act(() => asked.promise)
  // The changed session may silence an answer, but the button must not stay locked because of it.
  localStorage.setItem('token', 'next')
  expect(busy.value).toBe(true)
  asked.resolve({})
  await new Promise((done) => setTimeout(done))
  expect(busy.value).toBe(false)
})

// A 504 counts like a yes because the change may have been made; a 422 is a clear no, so nothing
// needs renewing.
test.each([
  ['a yes', {}, 1],
  ['a lost answer', { status: 504, error: '' }, 1],
  ['a no', { status: 422, error: '' }, 0],
])('after %s, what came on view since is asked for anew', async (_, answer, times) => {
  // `before` is registered ahead of the request and `since` during it, both in the same scope, so
  // the moment of registering decides. `gone` came during it too, but its scope has stopped.
  const [before, since, gone] = [vi.fn(), vi.fn(), vi.fn()]
  const scope = effectScope()
  scope.run(() => keepCurrent(before))
  const asked = pending()
  void useAction({ isLasting: true }).act(() => asked.promise)
  const left = effectScope()
  left.run(() => keepCurrent(gone))
  left.stop()
  scope.run(() => keepCurrent(since))
  if ('status' in answer) asked.reject(answer)
  else asked.resolve(answer)
  await new Promise((done) => setTimeout(done))
  expect([before, since, gone].map((renew) => renew.mock.calls.length)).toEqual([0, times, 0])
  scope.stop()
})

test('a like is told to the screen that was opened meanwhile, and to the host of a sheet that has gone', async () => {
  const [host, opened] = [vi.fn(), vi.fn()]
  const [screen, sheet, next] = [effectScope(), effectScope(), effectScope()]
  screen.run(() => keepCurrent(host))
  async function like(leave: () => void) {
    const asked = pending()
    void sheet.run(useOncePerRecord)!(1, () => asked.promise)
    leave()
    asked.resolve({})
    await new Promise((done) => setTimeout(done))
    return [host, opened].map((renew) => renew.mock.calls.length)
  }
  // The counts add up over both calls. First the screen opened during the request is renewed and
  // the host isn't; then, with that screen gone and the sheet stopped, the host's turn brings 0 to
  // 1.
  expect(await like(() => next.run(() => keepCurrent(opened)))).toEqual([0, 1])
  next.stop()
  expect(await like(() => sheet.stop())).toEqual([1, 1])
  screen.stop()
})

test('of presses that are each about something else none waits for the last', async () => {
  const { act } = useAction({ isLasting: true, isForMany: true })
  const first = pending()
  // Without `isForMany` the second press would be dropped while the first is open. Here it gets
  // its answer before the first one has ended.
  const answers = [act(() => first.promise), act(() => Promise.resolve('the second'))]
  expect(await answers[1]).toBe('the second')
  first.resolve({ id: 1 })
  expect(await answers[0]).toEqual({ id: 1 })
})
