/*
 * Runs the address book against a played server and checks its labels, paging, billing profiles
 * and deletions. openBook mounts a bare component around useAddressBook and loads the first page;
 * a test then acts, waits with settle or press, and compares rows, chips, dialogs or the urls
 * asked. beforeEach empties the dialogs and sets the usual answers again, so a test may replace
 * them freely.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import BuyerSwipe from '@/components/Invoice/BuyerSwipe.vue'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import BillingProfiles from './BillingProfiles.vue'
import { useAddressBook } from './use-address-book'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), delete: vi.fn() } }))

/**
 * A timer fires after the promise callbacks that are already queued, so the played answers have
 * arrived by then.
 */
const settle = () => new Promise((resolve) => setTimeout(resolve))
const counts = { home: 4, friend: 2 }
const addresses = [1, 2, 3, 4, 5, 6].map((id) => ({ id, name: 'Mei', address: '', tag: 'home' }))

beforeEach(() => {
  dialogBoxes.length = 0
  vi.mocked($http.get)
    .mockReset()
    .mockImplementation((async (url: string) => {
      if (url === 'invoices/buyers') return { einvoice_buyers: [{ id: 7, name: 'Tan' }] }
      // Comes before the label is looked at, since "page=2&label=friend" holds both words. This
      // page has no rows and ends the list.
      if (url.includes('page=2')) return { end: true, address_label_counts: counts }
      // slice(4) leaves the addresses 5 and 6, in line with the count of 2 for "friend".
      const rows = url.includes('friend') ? addresses.slice(4) : addresses
      return { addresses: rows, halfEnd: true, address_label_counts: counts }
    }) as never)
})

async function openBook() {
  let book!: ReturnType<typeof useAddressBook>
  mount({
    setup() {
      book = useAddressBook()
      return () => null
    },
  })
  await book.list.next()
  // The list doesn't wait for the billing profiles that its answer sets off.
  await settle()
  return book
}
/**
 * The billing profiles go through the same spy, so their requests are left out.
 */
const asked = () =>
  vi.mocked($http.get).mock.calls.flatMap(([url]) => (url.startsWith('addresses') ? [url] : []))

test('a label narrows the book, and its chips lead back', async () => {
  const { list, chips, filterLabel, buyers } = await openBook()
  expect(chips.value.map(({ key, count }) => [key, count])).toEqual([
    ['all', 6],
    ['home', 4],
    ['friend', 2],
  ])
  expect(buyers.data).toHaveLength(1)
  filterLabel('friend')
  // They don't flicker while the answer is on its way.
  expect(chips.value).toHaveLength(3)
  await settle()
  expect([list.rows.length, chips.value.length]).toEqual([2, 3])
  await list.next()
  expect(list.end).toBe(true)
  expect(asked()).toEqual([
    'addresses?page=1&label=all',
    'addresses?page=1&label=friend',
    'addresses?page=2&label=friend',
  ])
})

test('billing profiles come without the addresses', async () => {
  const answer = vi.mocked($http.get).getMockImplementation()!
  vi.mocked($http.get).mockImplementation((async (url: string) => {
    // Only the addresses fail; other requests still get the usual answer.
    if (url.startsWith('addresses')) throw { status: 500, error: '' }
    return answer(url)
  }) as never)
  const { buyers } = await openBook()
  // A shallow mount stubs BuyerSwipe, but the props it was given can still be read.
  const screen = mount(BillingProfiles, { props: { buyers }, shallow: true })
  await settle()
  expect(screen.findComponent(BuyerSwipe).props('buyers')).toEqual([{ id: 7, name: 'Tan' }])
})

test('a deleted address leaves the book once the member has read so; a refused one stays', async () => {
  const { list, deleteAddress } = await openBook()
  vi.mocked($http.delete).mockResolvedValueOnce({ success: true })
  deleteAddress(list.rows[0]!)
  await press('ok')
  // The first ok confirms the deletion. The row is still there under the success message and goes
  // with the second ok.
  expect([shownDialog()?.[0], list.rows.length]).toEqual(['Delete success', 6])
  await press('ok')
  expect(list.rows.map(({ id }) => id)).toEqual([2, 3, 4, 5, 6])

  const error = '{"error":"cannot_delete_default_address"}'
  vi.mocked($http.delete).mockRejectedValueOnce({ status: 400, error })
  // The first row is now address 2, and the refusal leaves all five in place.
  deleteAddress(list.rows[0]!)
  await press('ok')
  expect([shownDialog()?.[1], list.rows.length]).toEqual(['Default address cannot be deleted', 5])
})
