/*
 * Runs `$http` against a mocked phone layer, so what the client hands to `send` and what it makes
 * of an answer are checked without a network. Before each test the storage is emptied and `send`
 * gets a default 200 answer; a test overrides that answer or holds it back with a promise it
 * resolves itself. The last two tests reach into `under-way` as well, where calls are kept by
 * session and by what was sent.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $version } from '@/phone/device'
import * as http from '@/phone/http'
import { $http, onSessionEnded } from './client'
import { alone, settled } from './under-way'

// Hoisted above the imports by vitest, so the client already gets the mocked `send`, `isHttpReady`
// and `abortRequest` when it loads.
vi.mock('@/phone/http')

/**
 * A string goes out as it is, which allows bodies that are empty or no JSON; anything else is
 * encoded first.
 */
const answers = (status: number, body: unknown) =>
  Promise.resolve({ status, body: typeof body === 'string' ? body : JSON.stringify(body) })
const send = vi.mocked(http.send)
const endSession = vi.fn()

beforeEach(() => {
  localStorage.clear()
  endSession.mockClear()
  onSessionEnded(endSession)
  // Without this the client would wait its second before each `send`.
  vi.mocked(http.isHttpReady).mockReturnValue(true)
  // The reset also drops one-time answers that an earlier test left unused. Each call then gets a
  // new promise, but the same id 1.
  send.mockReset().mockImplementation(() => ({ id: 1, answer: answers(200, { ok: true }) }))
})

test('each request carries the session, language, version and platform of its moment', async () => {
  await $http.get('member')
  // With no token stored the header is still sent, as the text "Bearer null".
  expect(send.mock.lastCall![0]).toMatchObject({
    url: 'http://localhost:3000/api/member',
    method: 'get',
    data: {},
    headers: {
      Accept: 'application/json',
      Authorization: 'Bearer null',
      Language: 'en',
      'App-Version': '1.0.0',
      'App-Platform': 'android',
    },
  })

  localStorage.setItem('token', 'abc')
  localStorage.setItem('defaultLanguage', 'zh')
  $version.value = '2.3.0'
  await $http.post('logout')
  // Unlike `get`, which fills in `{}`, a `post` without data passes `undefined` on.
  expect(send.mock.lastCall![0]).toMatchObject({
    data: undefined,
    headers: { Authorization: 'Bearer abc', Language: 'zh', 'App-Version': '2.3.0' },
  })
  // The version lives in a module, not in the storage, so `beforeEach` doesn't put it back.
  $version.value = '1.0.0'
})

// Only a 401 whose JSON message is exactly "Unauthenticated." ends the session. The last row is a
// success by status that still rejects, because its body can't be parsed.
test.each([
  ['the session is over', 401, { message: 'Unauthenticated.' }, true],
  ['another 401', 401, { message: 'Wrong password.' }, false],
  ['a refusal', 422, { errors: { phone: ['No.'] } }, false],
  ['an unreadable 401', 401, '<html>', false],
  ['an answer that is no JSON', 200, '<html>', false],
])('%s: rejected with status and body, session ended: %s', async (_, status, body, ends) => {
  localStorage.setItem('token', 'abc')
  send.mockReturnValue({ id: 1, answer: answers(status, body) })
  const error = typeof body === 'string' ? body : JSON.stringify(body)
  // `toEqual` treats an undefined property like a missing one, so `false` becomes `undefined` here
  // to match a failure without the mark.
  await expect($http.get('member')).rejects.toEqual({ status, error, isSignedOut: ends || undefined })
  expect(endSession).toHaveBeenCalledTimes(ends ? 1 : 0)
  expect(localStorage.getItem('token')).toBe(ends ? null : 'abc')
})

test('a late 401 of an earlier session leaves the one that runs now alone', async () => {
  localStorage.setItem('token', 'old')
  let answer!: (answer: http.HttpAnswer) => void
  send.mockReturnValue({ id: 1, answer: new Promise((resolve) => (answer = resolve)) })
  const late = $http.get('member')
  // Plays a logout and a new login while the first request is still out: that request has kept
  // "old", the storage now holds "new".
  localStorage.clear()
  localStorage.setItem('defaultLanguage', 'zh')
  localStorage.setItem('token', 'new')
  answer({ status: 401, body: '{"message":"Unauthenticated."}' })
  await expect(late).rejects.toMatchObject({ status: 401 })
  expect(localStorage.getItem('token')).toBe('new')
  // The client ends a session by clearing the whole storage, so the language would be gone too if
  // it had done so here.
  expect(localStorage.getItem('defaultLanguage')).toBe('zh')
  expect(endSession).not.toHaveBeenCalled()
})

test('a lost line rejects with status 0, and a call that is done without a word resolves', async () => {
  send.mockReturnValueOnce({ id: 1, answer: Promise.reject(new TypeError('Failed to fetch')) })
  await expect($http.get('member')).rejects.toMatchObject({ status: 0 })
  // An empty body is read as `{}`, where parsing it as it stands would reject the call.
  send.mockReturnValueOnce({ id: 2, answer: answers(200, '') })
  await expect($http.delete('shipments/1')).resolves.toEqual({})
})

test('a request waits a second for a plugin that is not there yet', async () => {
  vi.useFakeTimers()
  // It stays false to the end: the client waits once and then sends anyway, without asking again.
  vi.mocked(http.isHttpReady).mockReturnValue(false)
  const waiting = $http.get('member')
  await vi.advanceTimersByTimeAsync(999)
  expect(send).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  await waiting
  expect(send).toHaveBeenCalledOnce()
  // Later tests wait with a real `setTimeout`, which would never fire under the fake clock.
  vi.useRealTimers()
})

test('cancelRequests aborts what still runs, once', async () => {
  // This one has ended, so its id 1 has left the list and must not be among those aborted.
  await $http.get('member')
  send.mockReturnValueOnce({ id: 7, answer: new Promise(() => {}) })
  send.mockReturnValueOnce({ id: 8, answer: new Promise(() => {}) })
  void $http.get('slow')
  void $http.get('slower')
  $http.cancelRequests()
  $http.cancelRequests()
  // Only the first argument counts, since `forEach` also hands over the index and the list. The
  // second cancel finds an empty list and adds nothing.
  expect(vi.mocked(http.abortRequest).mock.calls.map(([id]) => id)).toEqual([7, 8])
})

test('a change that is on its way isn’t sent again: whoever asked last gets the one answer', async () => {
  // Holds the resolver of each request in the order sent, so a position here matches one in
  // `send.mock.calls`.
  const ends: ((answer: http.HttpAnswer) => void)[] = []
  send.mockImplementation(() => ({ id: 1, answer: new Promise((resolve) => ends.push(resolve)) }))
  const first = $http.post('parcels', { track_no: 'A1' })
  const again = $http.post('parcels', { track_no: 'A1' })
  const other = $http.post('parcels', { track_no: 'B2' })
  const askPrice = () => $http.post('calculator/get-price', { weight: 1 }, { isRepeatable: true })
  void askPrice()
  void askPrice()
  // The token is part of the key, so the same parcel is sent again for another session although
  // the first is still out.
  localStorage.setItem('token', 'next')
  void $http.post('parcels', { track_no: 'A1' })
  expect(send.mock.calls.map(([{ data }]) => Object.values(data!)[0])).toEqual(['A1', 'B2', 1, 1, 'A1'])

  // Back to the session of the first calls, so that the last post builds the same key as `first`
  // did.
  localStorage.removeItem('token')
  ends.forEach((end, nth) => end({ status: 200, body: JSON.stringify({ nth }) }))
  // `first` and `again` share request 0. The second asker gets its answer, the first is told it
  // was taken over.
  await expect(first).rejects.toMatchObject({ isTakenOver: true })
  expect(await Promise.all([again, other])).toEqual([{ nth: 0 }, { nth: 1 }])
  // The key is forgotten once its request ends, so this is a sixth request and not a share of the
  // first.
  void $http.post('parcels', { track_no: 'A1' })
  expect(send).toHaveBeenCalledTimes(6)
})

test('a form waits for all that is on its way to its record, and for nothing else', async () => {
  const answers: ((body: object) => void)[] = []
  send.mockImplementation(() => ({
    id: 1,
    answer: new Promise((resolve) =>
      answers.push((body) => resolve({ status: 200, body: JSON.stringify(body) })),
    ),
  }))
  // The resolvers are stored in this order: 0 the put, 1 the service below the record, 2 another
  // parcel whose number merely begins with 12, 3 the named insurance. The wait is for 0, 1 and 3;
  // number 2 is never answered.
  void $http.put('parcels/12', { price: 5 })
  void $http.post('parcels/12/add-service', {})
  void $http.post('parcels/123', {})
  // This bypasses `send`, so its resolver takes the result directly and not an HTTP answer.
  void alone('insurance of parcel 12', () => new Promise((resolve) => answers.push(resolve)))
  const asked = vi.fn()
  void settled('parcels/12', 'parcel 12').then(asked)
  for (const [index, isFree] of [
    [1, 0],
    [0, 0],
    [3, 1],
  ] as const) {
    answers[index]!({})
    // A full turn of the event loop lets the promise chains run out before the count is checked.
    await new Promise((done) => setTimeout(done))
    expect(asked).toHaveBeenCalledTimes(isFree)
  }
})
