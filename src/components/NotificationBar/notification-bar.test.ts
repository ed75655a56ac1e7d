/*
 * Checks how notices are drawn, where a press on them leads and where they come from. They arrive
 * either as `data` from the host or, when a `type` is given, from the service. Answers of the
 * service are kept for the member in session, and a failed request leaves the bar empty.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { openBrowser } from '@/helpers/links'
import { session } from '@/session'
import NotificationBar from './index.vue'
import type { Notice } from './notice'

vi.mock('@/api/client')
vi.mock('@/helpers/links')
beforeEach(() => vi.clearAllMocks())

async function show(props: { type?: string; data?: Notice[] }) {
  const bar = mount(NotificationBar, { props })
  await flushPromises()
  return bar
}

const link = 'https://example.com/'

test('a notice is a picture or else a text, and leads only where it has a link', async () => {
  const bar = await show({
    data: [
      { image: 'https://example.com/1.png', name: 'unused', button_url: link },
      { image: 'https://example.com/2.png', button_url: '#' },
      { name: '<i>Plain</i>', color: 'danger', button_url: link },
      { name: 'Closed', color: 'fixed-top', button_url: '#' },
    ],
  })
  // The tags appear as letters, so a name is shown as text and not as HTML. The name beside the
  // first picture is not shown at all.
  expect(bar.text()).toBe('<i>Plain</i>Closed')
  const alerts = bar.findAll('[role=alert]')
  // "danger" becomes a class of its own, while "fixed-top" adds none and leaves the plain
  // `alert-primary`.
  expect(alerts.map((alert) => alert.classes().filter((name) => name.startsWith('alert-')))).toEqual([
    ['alert-primary', 'alert-danger'],
    ['alert-primary'],
  ])
  // Four presses lead to one call, that of the linked picture. The body of a text notice does
  // nothing, even with a link.
  for (const part of [...bar.findAll('img'), ...alerts]) await part.trigger('click')
  expect(openBrowser).toHaveBeenCalledExactlyOnceWith(link)
  // The link of a text notice is followed through its button, which brings the count to two.
  await alerts[0]!.get('button').trigger('click')
  expect(openBrowser).toHaveBeenCalledTimes(2)
  expect(bar.findAll('button')).toHaveLength(2)
})

test('a type asks the service and leaves the data aside', async () => {
  vi.mocked($http.get).mockResolvedValueOnce({ notification_bars: [{ name: 'From the service' }] })
  const bar = await show({ type: 'add_parcel', data: [{ name: 'From the host' }] })
  expect($http.get).toHaveBeenCalledExactlyOnceWith('get-notifications/add_parcel')
  expect(bar.text()).toBe('From the service')
})

test('a member who comes back has them at once, the next member on the phone has not', async () => {
  vi.mocked($http.get).mockResolvedValueOnce({ notification_bars: [{ name: 'For Mei' }] })
  // From the second request on no answer ever comes, so whatever is shown then can only have been
  // kept from the first.
  vi.mocked($http.get).mockReturnValue(new Promise(() => {}))
  session.start('mei')
  await show({ type: 'parcel' })
  expect((await show({ type: 'parcel' })).text()).toBe('For Mei')
  // With another member in session the kept notices must not appear, although the type is the
  // same.
  session.start('tan')
  expect((await show({ type: 'parcel' })).text()).toBe('')
})

test('nothing is shown without notices, or when they cannot be had', async () => {
  // Not even an empty wrapper is drawn, and data from the host, empty as it is, causes no request.
  expect((await show({ data: [] })).find('*').exists()).toBe(false)
  expect($http.get).not.toHaveBeenCalled()
  vi.mocked($http.get).mockRejectedValueOnce({ status: 500, error: '' })
  expect((await show({ type: 'parcel' })).find('*').exists()).toBe(false)
})
