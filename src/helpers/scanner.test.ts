/*
 * Follows a scanned text to what it opens: the approval screen, a dialog, the browser or the
 * parcel callback. The camera and the browser are mocked and the request is spied on, while
 * navigation and dialogs are read from their own state. Each test therefore starts on the
 * dashboard with an empty list of dialogs.
 */
import { beforeEach, expect, test, vi, type MockInstance } from 'vitest'
import { $http } from '@/api/client'
import { open, place } from '@/navigation'
import { scanCode } from '@/phone/scanner'
import { store } from '@/store'
import { dialogBoxes } from './dialogs'
import { openBrowser } from './links'
import { scanner } from './scanner'

vi.mock('@/routes')
vi.mock('@/phone/scanner')
// Only the opener is replaced: addresses are still parsed and compared with the web site by the
// real code.
vi.mock('./links', async (original) => ({ ...(await original<object>()), openBrowser: vi.fn() }))
let get: MockInstance

beforeEach(async () => {
  vi.clearAllMocks()
  get = vi.spyOn($http, 'get')
  dialogBoxes.length = 0
  await open('dashboard')
})

const scan = (text: string) => {
  vi.mocked(scanCode).mockResolvedValue(text)
  return scanner('qrlogin')
}

test("a computer's code opens the approval, its token as one segment", async () => {
  get.mockResolvedValue({ hash: 'h' })
  await scan('https://www.lumora.example/download-apps?login_token=a%2F..%2Fb')
  // Reading the query turns %2F into a slash, and `path` encodes it again; unencoded, the token
  // would add segments to the address.
  expect(get).toHaveBeenCalledWith('auth/qrcode/a%2F..%2Fb/approve')
  expect(place.name).toBe('qrlogin')
  expect(place.params).toEqual({ token: 'a/../b', hash: 'h', type: 'qrcode' })
  expect(store.isOpenScanner).toBe(false)
})

test('a refused code has expired, and a text that is no address is invalid', async () => {
  get.mockRejectedValue({ status: 400, error: '' })
  await scan('https://www.lumora.example/download-apps?login_token=old')
  await scan('4901234567894')
  // Nothing could be approved without its hash.
  get.mockResolvedValue({})
  await scan('https://www.lumora.example/download-apps?login_token=odd')
  const expired = 'QR code has expired'
  // In the order of the scans: the refused token, the bare number, the answer without a hash.
  expect(dialogBoxes.map(({ title }) => title)).toEqual([expired, 'Oops...', expired])
  expect(place.name).toBe('dashboard')
})

test.each([
  'https://evil.example/download-apps?login_token=a',
  'https://www.lumora.example/download-apps?login_token=',
])('%s is a link like any other', async (link) => {
  // The first link fails on its origin, the second on its empty token, both before a request is
  // made.
  await scan(link)
  expect(openBrowser).toHaveBeenCalledWith(link)
  expect(get).not.toHaveBeenCalled()
})

test('a delivered parcel is ticked off; a cancelled scan leaves its mark, a failed one none', async () => {
  const checkCountParcel = vi.fn()
  vi.mocked(scanCode)
    .mockResolvedValueOnce('SF123')
    .mockResolvedValueOnce(undefined)
    .mockRejectedValueOnce('no camera')
  await scanner('countParcel', checkCountParcel)
  expect(store.isOpenScanner).toBe(false)
  await scanner('countParcel', checkCountParcel)
  // An empty result returns before the flag is cleared, whereas a rejection clears it in the
  // catch.
  expect(store.isOpenScanner).toBe(true)
  await scanner('countParcel', checkCountParcel)
  expect(store.isOpenScanner).toBe(false)
  expect(checkCountParcel.mock.calls).toEqual([['SF123', 'scanner']])
})
