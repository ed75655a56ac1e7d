/*
 * Shows pieces of HTML from the service in the article component and checks what becomes of their
 * links, buttons and pictures. Links end in the mocked openBrowser, sheets are asked for through
 * the openModal event, and refusals land in dialogBoxes. The first two are checked against each
 * other, so that one tap doesn't do both.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { openBrowser } from '@/helpers/links'
import ServiceHtml from './ServiceHtml.vue'

// Cleaning needs a real browser, and has its journey there.
vi.mock('dompurify', () => ({ default: { sanitize: (html: string) => html } }))
// Only openBrowser is replaced; the other helpers of the module do their own work.
vi.mock('@/helpers/links', async (original) => ({ ...(await original<object>()), openBrowser: vi.fn() }))

// The test's page would follow a link before the tap has reached the article.
document.addEventListener('click', (event) => event.preventDefault(), true)

beforeEach(() => {
  // Both outlive a single test, so calls and dialogs of the last one would be counted again.
  vi.mocked(openBrowser).mockClear()
  dialogBoxes.length = 0
})

async function show(html: string) {
  // Attached to the page, or the click would never pass the listener on document above.
  const article = mount(ServiceHtml, { props: { html }, attachTo: document.body })
  // The HTML appears some time after mounting, so it must not be empty, or this wait fails.
  await vi.waitFor(() => expect(article.element.innerHTML).not.toBe(''))
  return article
}

// Relative, local and file addresses all move to the web site and lose their query and hash:
// /notices/abc?x=1#y ends in /notices/abc. Another host's address and a phone number stay whole.
test.each([
  ['/notices/abc?x=1#y', 'https://www.lumora.example/notices/abc'],
  ['http://127.0.0.1:8081/notices/abc', 'https://www.lumora.example/notices/abc'],
  ['https://localhost/notices/abc', 'https://www.lumora.example/notices/abc'],
  ['file:///notices/abc', 'https://www.lumora.example/notices/abc'],
  ['https://shop.example/a?b=c#d', 'https://shop.example/a?b=c#d'],
  ['tel:+60123456789', 'tel:+60123456789'],
])('the link %s opens %s', async (href, opened) => {
  const article = await show(`<a href="${href}"><button>Go</button></a>`)
  // The tap lands on the button inside, so the link has to be found from there outwards.
  await article.get('button').trigger('click')
  expect(openBrowser).toHaveBeenCalledExactlyOnceWith(opened)
})

test('an article asks its screen for sheets', async () => {
  const article = await show(`
    <a data-get-angpao href="/x">1</a>
    <button data-ajax-modal="/member/survey/12">2</button>
    <button data-ajax-modal="/member/subscriptions/3">3</button>
    <button data-ajax-modal="/member/survey/new">4</button>
    <button data-ajax-modal="/member/survey/7/../../orders">5</button>`)
  for (const wish of article.findAll('a, button')) await wish.trigger('click')
  // Five taps give three events: "new" is no number, and the path that climbs out with ../ is no
  // plain survey address. Neither those two nor the first link's /x are opened in the browser.
  expect(article.emitted('openModal')).toEqual([
    [undefined, 'angpao'],
    ['member/survey/12', 'survey'],
    ['member/subscriptions/3', 'subscription'],
  ])
  expect(openBrowser).not.toHaveBeenCalled()
})

test('what only the web site can do says so', async () => {
  // The spaces around the text must not keep the button from being recognised.
  const article = await show('<button> View Remote Area </button><button>Fold</button>')
  await article.findAll('button')[1]!.trigger('click')
  expect(dialogBoxes).toHaveLength(0)
  await article.findAll('button')[0]!.trigger('click')
  expect(dialogBoxes).toMatchObject([{ title: 'We are Sorry ...', okText: 'Ok' }])
})

test("the web site's own pictures come from there, and its list of remote areas is hidden", async () => {
  const article = await show(
    '<img src="https://localhost/assets/a.png?v=2"><img src="https://x.example/assets/b.png"><table class="table-remote-area"></table>',
  )
  // Unlike a link, a picture keeps its query, here ?v=2.
  expect(article.findAll('img').map((picture) => picture.attributes('src'))).toEqual([
    'https://www.lumora.example/assets/a.png?v=2',
    'https://x.example/assets/b.png',
  ])
  expect(article.get('table').classes()).toContain('d-none')
})

test('a button without a look gets the app’s; one that brings its own keeps it', async () => {
  const article = await show('<button>Plain</button><button class="btn btn-danger">Own</button>')
  expect(article.findAll('button').map((button) => button.classes())).toEqual([
    ['btn', 'btn-primary'],
    ['btn', 'btn-danger'],
  ])
})
