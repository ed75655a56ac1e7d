/*
 * Mounts the header with different switches, presses its buttons by their accessible names and
 * checks what it tells its host or where it navigates. `show` collects the host's events as texts
 * in one list, so the tests can check their order across different events as well as their number.
 * Navigation and the clipboard are mocked at module level and shared by the tests, which is why
 * their calls are cleared before each one.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { t } from '@/i18n'
import { goBack, open, openPath } from '@/navigation'
import { readClipboard } from '@/phone/clipboard'
import AppHeader from './index.vue'

vi.mock('@/phone/clipboard')
// Only the three functions that would leave the page are replaced; the rest of the module stays
// real for whatever else the header imports from it.
vi.mock('@/navigation', async (original) => ({
  ...(await original<object>()),
  open: vi.fn(),
  openPath: vi.fn(),
  goBack: vi.fn(),
}))

enableAutoUnmount(afterEach)
// Without this, calls from an earlier test would break checks such as
// `toHaveBeenCalledExactlyOnceWith`.
beforeEach(() => vi.clearAllMocks())

type Props = InstanceType<typeof AppHeader>['$props']

function show(props: Props) {
  const told: unknown[] = []
  const header = mount(AppHeader, {
    props: {
      // Vue takes `onSearch` and its like as listeners, so an emitted event arrives here as a
      // call. The quotes make an empty search visible as `search ""`.
      onSearch: (text: string) => told.push(`search "${text}"`),
      onCloseSearchInput: () => told.push('closeSearchInput'),
      onCloseCountParcel: () => told.push('closeCountParcel'),
      onButtonComment: () => told.push('buttonComment'),
      ...props,
    },
  })
  const press = async (name: string) => {
    await header.get(`[aria-label="${name}"]`).trigger('click')
    // A click's own wait covers one render; this also lets promises settle, such as the reading of
    // the clipboard.
    await flushPromises()
  }
  return { header, told, press }
}

test('the back button counts parcels no longer, or leads to the dashboard, or one step back', async () => {
  // All three ways back are open at once here, and the counting has to win: it is told to the host
  // and nothing is opened.
  const counting = show({ back: true, is_count_parcel: true, is_back_dashboard: true })
  await counting.press('Back')
  expect(counting.told).toEqual(['closeCountParcel'])
  expect(open).not.toHaveBeenCalled()

  await show({ back: true, is_back_dashboard: true }).press('Back')
  expect(open).toHaveBeenCalledExactlyOnceWith('dashboard')
  expect(goBack).not.toHaveBeenCalled()

  await show({ back: true }).press('Back')
  expect(goBack).toHaveBeenCalledOnce()
})

test('a help icon opens its article, and nothing without one', async () => {
  await show({ question: true }).press('Help')
  expect(openPath).not.toHaveBeenCalled()
  await show({ question: true, question_info: '/notices/fees' }).press('Help')
  expect(openPath).toHaveBeenCalledExactlyOnceWith('/notices/fees')
})

test.each([
  [0, false],
  [99, '99'],
  [100, '99+'],
])('a cart of %i shows %s', (cart_quantity, badge) => {
  const mark = show({ cart: true, cart_quantity }).header.find('.cart-badge')
  // Gives `false` when there is no badge and its text otherwise, so one column of the table covers
  // both. A cart of 0 has no badge, 99 is written out, and 100 becomes "99+".
  expect(mark.exists() && mark.text()).toBe(badge)
})

test('each change of the search text is told once, the closing first', async () => {
  const { header, told, press } = show({ search: true })
  await press('Search')
  await press('Back')
  // `splice(0)` returns what was told so far and empties the list, so the next check starts
  // afresh. Closing a search in which nothing was typed still tells an empty text, after the
  // closing.
  expect(told.splice(0)).toEqual(['closeSearchInput', 'search ""'])

  await press('Search')
  for (const text of ['a', 'ab']) await header.get('#recipient').setValue(text)
  await press('Clear')
  await press('Back')
  // "Clear" has already told the empty text, so going back adds the closing but no second `search
  // ""`.
  expect(told.splice(0)).toEqual(['search "a"', 'search "ab"', 'search ""', 'closeSearchInput'])

  // The host sets this text itself, so it appears in the field without being told back.
  header.vm.showSearch('#tea')
  await flushPromises()
  expect(header.get<HTMLInputElement>('#recipient').element.value).toBe('#tea')
  expect(told).toEqual([])
  // Clearing from outside is told as an empty search, but unlike "Back" it leaves the field open.
  await header.setProps({ clearInput: true })
  await flushPromises()
  expect(told).toEqual(['search ""'])
  expect(header.find('#recipient').exists()).toBe(true)
})

// What is taken from the clipboard depends on the page's title. On parcels the number is picked
// out of its sentence, on orders the last group "-12345" is dropped, and on the community page the
// text is used whole.
test.each([
  ['parcels.title', 'no. YT23456789012 is here', 'YT23456789012'],
  ['shipments.title', 'information YT23456789012', 'information'],
  ['local_shipment.title', 'only 1234567890 here', 'only 1234567890 here'],
  ['mercato_order.title', 'A123456789-123456789-12345', 'A123456789-123456789'],
  ['community.title', 'no. YT23456789012 is here', 'no. YT23456789012 is here'],
])('on %s, pasting "%s" searches for "%s"', async (title, copied, searched) => {
  vi.mocked(readClipboard).mockResolvedValue(copied)
  const { told, press } = show({ search: true, title: t(title) })
  await press('Search')
  await press('Paste')
  expect(told).toEqual([`search "${searched}"`])
})

test('a clipboard that cannot be read leaves the text; the icon is solid for two seconds', async () => {
  // Must come before the press, so that the timer which turns the icon back is a fake one.
  vi.useFakeTimers()
  vi.mocked(readClipboard).mockRejectedValue(new Error('denied'))
  const { header, told, press } = show({ search: true })
  await press('Search')
  await press('Paste')
  expect(told).toEqual([])
  // 1999 ms leaves the icon solid, and the one further millisecond completes the 2000 after which
  // it is an outline again.
  await vi.advanceTimersByTimeAsync(1999)
  expect(header.find('.fas.fa-paste').exists()).toBe(true)
  await vi.advanceTimersByTimeAsync(1)
  expect(header.find('.far.fa-paste').exists()).toBe(true)
  vi.useRealTimers()
})

test('the action menu offers what is switched on, in its order, and closes with a choice', async () => {
  const { header, told, press } = show({
    action: true,
    comment: true,
    submit_enquiry: true,
    edit_parcel: true,
  })
  const entries = () => header.findAll('[role=menuitem]').map((entry) => entry.text())
  await press('More')
  // The props were given in another order, so the sequence belongs to the menu and not to the
  // caller.
  expect(entries()).toEqual(['Edit Parcel', 'Submit Enquiry', 'Review Shipment'])
  // Changes the wording of the last entry while the menu is open; the event it sends stays
  // `buttonComment`.
  await header.setProps({ is_have_comment: true })
  expect(entries().at(-1)).toBe('View Review')
  await header.findAll('[role=menuitem]')[2]!.trigger('click')
  expect(told).toEqual(['buttonComment'])
  expect(header.get('[aria-haspopup]').attributes('aria-expanded')).toBe('false')
})
