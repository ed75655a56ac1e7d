/*
 * Sends links through `openBrowser` and looks at which way they go: to a screen of the app,
 * outside, or nowhere. Opening outside and `fetch` are mocked and `$http.get` is spied on, so
 * their calls tell the way taken. Tests begin on the dashboard with empty storage, so a place that
 * is still the dashboard means that no screen was opened.
 */
import { beforeEach, expect, test, vi, type MockInstance } from 'vitest'
import { $http } from '@/api/client'
import { open, place, router } from '@/navigation'
import { openOutside } from '@/phone/outside'
import { checkLink, openBrowser } from './links'

vi.mock('@/routes')
vi.mock('@/phone/outside', () => ({ openOutside: vi.fn(async () => ({ completed: true })) }))
const site = 'https://www.lumora.example'
let get: MockInstance
const visit = vi.fn(async () => new Response())

beforeEach(async () => {
  localStorage.clear()
  vi.stubGlobal('fetch', visit)
  vi.clearAllMocks()
  get = vi.spyOn($http, 'get')
  await open('dashboard')
})

// Empty parts fall away, so `/notices/` becomes `/notices`. `/articles/a/b/c` has one part too
// many, while `/notices/a/b` fits the pattern and is turned down by `hasScreen`.
test.each([
  ['/articles', '/help-center'],
  ['/articles/guide/step-one', '/help-center/guide/step-one'],
  ['/notices/', '/notices'],
  ['/video/clip-1', '/video/clip-1'],
  ['/member/pro-subscription', '/profile/lumora-pro'],
  ['/notices/a/b', false],
  ['/articles/remote-area.json', false],
  ['/articles/a/b/c', false],
  ['/shop', false],
  ['', false],
])('the web site’s %s is the screen %s', (path, screen) => {
  expect(checkLink(path)).toBe(screen)
})

test.each([
  [`${site}/notices/some-notice?a=b`, 'notice-detail'],
  [`http://lumora.example/articles`, 'help-center'],
  [`${site}/member/pro-subscription/anything`, 'lumora-pro'],
])('%s opens the screen %s', async (link, screen) => {
  await openBrowser(link)
  expect(place.name).toBe(screen)
  expect(openOutside).not.toHaveBeenCalled()
})

// Only the parsed host name counts: it must be the domain itself or end with a dot and the domain,
// so neither a query, a path nor a longer host makes a link ours.
test.each([
  `${site}/notices/a/b`,
  'tel:+60123456789',
  'mailto:help@lumora.example',
  'weixin://dl/chat',
  // Other sites are not ours because they speak of us.
  'https://evil.example/notices/abc?from=www.lumora.example',
  'https://www.lumora.example.evil.example/notices/abc',
  'https://evil.example/lmra.example/sale',
])('%s opens outside', async (link) => {
  await openBrowser(link)
  expect(openOutside).toHaveBeenCalledExactlyOnceWith(link)
  expect(place.name).toBe('dashboard')
  expect(get).not.toHaveBeenCalled()
})

// The protocol is tested after parsing, which drops leading control characters and spaces, and
// line breaks anywhere: `java\nscript:` is read as `javascript:`.
test.each([
  ['JavaScript:alert(1)'],
  [' \u0001javascript:alert(1)'],
  ['java\nscript:alert(1)'],
  ['data:text/html,x'],
  ['vbscript:x'],
  ['file:///etc/hosts'],
  ['content://media/1'],
  ['blob:https://a/1'],
  ['intent://x#Intent;end'],
  ['no address'],
  [''],
])('%j opens nothing', async (link) => {
  await openBrowser(link)
  expect(openOutside).not.toHaveBeenCalled()
})

// A failed request and an unreadable address both end in the `catch` of `behindShortLink`, and the
// short link itself then opens outside.
test.each([
  [{ url: `${site}/articles/guide` }, 'help-center-detail', false],
  [{ url: `${site}/shop` }, 'dashboard', true],
  [{ url: 'nonsense' }, 'dashboard', true],
  [undefined, 'dashboard', true],
])('a short link that stands for %j ends on %s, outside: %s', async (answer, screen, isOutside) => {
  get.mockImplementation(async () => answer ?? Promise.reject({ status: 404, error: '' }))
  await openBrowser('https://lmra.example/sa%2Fle?from=mail')
  // The code is decoded to `sa/le` and encoded again, so its slash stays inside one path part.
  expect(get).toHaveBeenCalledWith('links/sa%2Fle?from=mail')
  expect(place.name).toBe(screen)
  expect(vi.mocked(openOutside).mock.calls).toEqual(
    isOutside ? [['https://lmra.example/sa%2Fle?from=mail']] : [],
  )
  // The fetch makes the visit count when a screen opens in place of the short link.
  expect(visit).toHaveBeenCalledTimes(isOutside ? 0 : 1)
})

test('on the splash the screen waits for the member', async () => {
  await router.replace('/')
  await openBrowser(`${site}/notices/first`)
  await openBrowser(`${site}/notices/second`)
  expect(place.name).toBe('splash')
  // Only one path is kept, so the later link replaces the earlier.
  expect(localStorage.getItem('routePath')).toBe('/notices/second')
})

test.each([
  ['an open tracking sheet closes', '', 1],
  ['no article can pose as one', 'service-html', 0],
])('%s', async (_, host, presses) => {
  document.body.innerHTML = `<div class="${host}"><button id="closeTrackingModal"></button></div>`
  const press = vi.fn()
  document.querySelector('button')!.onclick = press
  await openBrowser('tel:1')
  expect(press).toHaveBeenCalledTimes(presses)
})
