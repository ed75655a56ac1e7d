/*
 * Tests copying, and the check for copied shop links, against a clipboard that is a single string
 * in `phone`. Reads and writes go through that string, requests are answered by `post`, and time
 * moves only when a test moves it. Each test starts on Android with a product share on the
 * clipboard, empty storage and no open dialogs.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { readClipboard, writeClipboard } from '@/phone/clipboard'
import { store } from '@/store'
import { checkIsCashbackLink, copy, isCopied } from './clipboard'
import { dialogBoxes } from './dialogs'
import { sheetStack } from './sheets'

/**
 * Mock factories run before the imports of this module are done, so the object they use has to be
 * hoisted with them.
 */
const phone = vi.hoisted(() => ({ $platform: 'android', clipboard: '' }))
vi.mock('@/phone/device', async (original) => ({
  ...(await original<object>()),
  // A getter, so that a platform set by a test later on is seen; a plain value would stay what it
  // was when the mock was made.
  get $platform() {
    return phone.$platform
  },
}))
vi.mock('@/phone/clipboard')

/**
 * Counts as a product share only once its spaces are taken out, and the pattern then runs on to
 * the last closing bracket before the address.
 */
const share = '【淘宝】 北欧马克杯】 https://e.tb.cn/h.abc 点击打开'
const item = { source_id: 7, title: 'Mug', image: 'mug.png' }
const post = vi.fn()

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  document.body.innerHTML = ''
  dialogBoxes.length = 0
  Object.assign(phone, { $platform: 'android', clipboard: share })
  vi.mocked(readClipboard).mockImplementation(async () => phone.clipboard)
  vi.mocked(writeClipboard).mockImplementation(async (text) => void (phone.clipboard = text))
  post.mockReset().mockResolvedValue({ item, link: 'https://item' })
  vi.spyOn($http, 'post').mockImplementation(post)
  store.$reset()
})

// Taking "null" out of the address leaves two spaces, which shrink to one. Two line breaks become
// a space in the same way, while a single one is kept.
test.each([
  ['a\n\nb', 'a b'],
  ['a\nb', 'a\nb'],
  ['Jalan 1 null Ipoh', 'Jalan 1 Ipoh'],
  [['first', 'second'], 'first'],
  [12, '12'],
])('copying %j puts %j on the clipboard', (value, text) => {
  copy(value)
  expect(phone.clipboard).toBe(text)
})

test.each([[''], [null], [undefined], [[]], [' null ']])('copying %j does nothing', (value) => {
  copy(value)
  expect(phone.clipboard).toBe(share)
  expect(store.is_copy).toBe(false)
})

// Each mark has its own timer: SF1 is copied at 0 ms and ends at 2000, the 2 is copied at 1500 and
// ends at 3500. Values are compared as strings, so the number is found too.
test('each copied value is marked for two seconds, and one that failed is not', async () => {
  copy('SF1')
  await vi.advanceTimersByTimeAsync(1500)
  copy(2)
  expect([isCopied('SF1'), isCopied(2), store.is_copy]).toEqual([true, true, true])
  await vi.advanceTimersByTimeAsync(500)
  expect([isCopied('SF1'), isCopied(2), store.is_copy]).toEqual([false, true, false])
  await vi.advanceTimersByTimeAsync(1500)
  expect(isCopied(2)).toBe(false)

  vi.mocked(writeClipboard).mockRejectedValue('refused')
  copy('SF1')
  // The mark is set before the write is tried; moving on by 0 ms lets the rejection arrive and
  // take it away again.
  await vi.advanceTimersByTimeAsync(0)
  expect(store.is_copy).toBe(false)
})

test('a known item opens its sheet, each time anew, and only once for a text', async () => {
  localStorage.setItem('allowPaste', 'true')
  const steps: string[] = []
  sheetStack.mount({
    id: 'taobaoItemDetailModal',
    locked: false,
    show: () => steps.push('show'),
    hide: async () => void steps.push('hide'),
  })
  // The first check empties the clipboard once the sheet is shown, so the second finds no text and
  // sends nothing.
  await checkIsCashbackLink()
  await checkIsCashbackLink()
  expect(post.mock.calls).toEqual([['cashbacks/check', { link: share }, { isRepeatable: true }]])
  expect([store.tbItem, store.tbLink, phone.clipboard]).toEqual([item, 'https://item', ''])
  expect(steps).toEqual(['hide', 'show'])
})

// Only Android looks at the form of the text before asking the service; elsewhere whatever is not
// empty is sent. The answer here holds no item, so the clipboard keeps its text.
test.each([
  ['android', 'See you at https://shop.example', 0],
  ['android', 'CZ0001', 1],
  ['android', '', 0],
  ['huawei', 'See you', 1],
  ['ios', 'See you', 1],
])('on %s the text %j is asked about %i times', async (platform, text, times) => {
  localStorage.setItem('allowPaste', 'true')
  Object.assign(phone, { $platform: platform, clipboard: text })
  post.mockResolvedValue({})
  await checkIsCashbackLink()
  expect(post).toHaveBeenCalledTimes(times)
  expect(phone.clipboard).toBe(text)
})

// The second check finds the question still open by its text and adds no other. A no only switches
// off `promptPaste` in the store, which is why setting it again brings the question back.
test('Android members are asked first, one question at a time, and not again after a no', async () => {
  await checkIsCashbackLink()
  await checkIsCashbackLink()
  expect(dialogBoxes).toMatchObject([{ title: 'System Reminder', okText: 'Allow', cancelText: 'No Allow' }])
  dialogBoxes.pop()!.cancelAction!()
  await checkIsCashbackLink()
  expect(dialogBoxes).toHaveLength(0)

  store.setPromptPaste(true)
  await checkIsCashbackLink()
  expect(post).not.toHaveBeenCalled()
  dialogBoxes.pop()!.okAction!()
  // The yes stores the permission and starts a new check without handing back its promise, so the
  // request has to be waited for.
  await vi.waitFor(() => expect(post).toHaveBeenCalledOnce())
  expect(localStorage.getItem('allowPaste')).toBe('true')
})

test('a failed check leaves everything as it was', async () => {
  phone.$platform = 'huawei'
  post.mockRejectedValue({ status: 500, error: '' })
  await checkIsCashbackLink()
  // A clipboard that cannot be read counts as empty, and the check ends before any request.
  vi.mocked(readClipboard).mockRejectedValue('empty')
  await checkIsCashbackLink()
  expect([phone.clipboard, store.tbItem]).toEqual([share, null])
})
