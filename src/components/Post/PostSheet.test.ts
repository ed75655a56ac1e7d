/*
 * Mounts the post sheet in a small host and works it as a member would, through buttons, the text
 * field and the back button, with the service replaced by mocks. Before each test the sheet is
 * opened on post 31, so one request has already been made when a test begins. The host keeps the
 * open post in post_id and notes in told what the sheet emits. Tests queue single answers on get
 * and post just before the tap that uses them up.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { $http } from '@/api/client'
import { onBack } from '@/helpers/back'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { renewOnShow } from '@/helpers/on-show'
import { openOutside } from '@/phone/outside'
import { store } from '@/store'
import PostSheet from './PostSheet.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
vi.mock('@/navigation', () => ({ open: vi.fn(), place: {}, router: { currentRoute: {} } }))
vi.mock('@/phone/outside', () => ({ openOutside: vi.fn(async () => {}), share: vi.fn() }))

/**
 * A function, so that each request gets objects of its own: toggleLike writes into the post or
 * comment it is given, and a shared object would carry that into the next test. Member 123 is the
 * one signed in below, which makes comment 903 their own.
 */
const answer = () => ({
  post: {
    id: 31,
    title: 'My desk',
    member_id: 5,
    total_like: 1,
    description: { description: 'Eleven parcels', keywords: ['desk'] },
    link_items: [{ id: 600, title: 'Lamp', price: 5 }],
  },
  comments: [
    {
      id: 901,
      member_id: 6,
      first_name: 'Priya',
      content: 'How heavy?',
      sub_comments: [{ id: 902, member_id: 5, first_name: 'Wei', content: '38 kg', total_like: 3 }],
    },
    { id: 903, member_id: 123, first_name: 'Mei', content: 'Mine', sub_comments: [] },
  ],
  all_comments: 3,
})

const get = vi.mocked($http.get)
const post = vi.mocked($http.post)
const told = vi.fn()
/**
 * While this is undefined the host renders no sheet, so clearing it on close unmounts the sheet
 * and setting it again mounts a new one.
 */
const post_id = ref<string>()
const Host = defineComponent({
  render: () =>
    post_id.value &&
    h(PostSheet, {
      post_id: post_id.value,
      onCloseModal: (...args: unknown[]) => (told(...args), (post_id.value = undefined)),
      onLikeFromDetail: told,
    }),
})

const isOpen = (id = 'detailModal') => Boolean(document.getElementById(id)?.classList.contains('show'))
/**
 * The aria-label goes before the text, a part of it is enough, and the first match in the document
 * wins. Without a match the click that follows throws.
 */
const button = (text: string) =>
  [...document.querySelectorAll<HTMLElement>('button')].find((one) =>
    (one.getAttribute('aria-label') ?? one.textContent).includes(text),
  )!
async function click(text: string) {
  button(text).click()
  await flushPromises()
}
async function type(text: string) {
  const field = document.querySelector('textarea')!
  field.value = text
  // Setting the value from code fires no event, so the input event has to be sent by hand.
  field.dispatchEvent(new Event('input'))
  await flushPromises()
}
async function openPost() {
  post_id.value = '31'
  await vi.waitFor(() => expect(isOpen()).toBe(true))
  await flushPromises()
}
const closed = () => vi.waitFor(() => expect(post_id.value).toBeUndefined())

beforeEach(async () => {
  dialogBoxes.length = 0
  told.mockReset()
  post.mockReset()
  // The default answer has to stand before the host is mounted, since openPost already makes the
  // first request.
  get.mockReset().mockImplementation(async () => answer())
  store.setMember({ id: 'LU000123' })
  post_id.value = undefined
  // Test utils stub transitions unless told otherwise; false keeps Vue's own. The host is attached
  // to the body because the helpers search the whole document.
  mount(Host, { attachTo: document.body, global: { stubs: { transition: false } } })
  await openPost()
})
enableAutoUnmount(afterEach)

test.each([
  ['the back button', onBack, []],
  ['its arrow', () => button('Back').click(), []],
  ['a hashtag', () => button('#desk').click(), ['#desk']],
])('closed by %s, the post opens again', async (_, close, args) => {
  close()
  await closed()
  expect(told.mock.calls).toEqual([args])
  await openPost()
  // One request from beforeEach and one from opening again: the post is asked for anew.
  expect(get).toHaveBeenCalledTimes(2)
})

test('a post that failed to load is asked for again', async () => {
  // The sheet has loaded by now, so this failure is used up by the next opening.
  get.mockRejectedValueOnce({ status: 500, error: '' })
  onBack()
  await closed()
  await openPost()
  expect(document.body.textContent).not.toContain('Eleven parcels')
  await click('Try again')
  expect(document.body.textContent).toContain('Eleven parcels')
})

test('a comment is what the field holds, goes out once, and stays when it is refused', async () => {
  await click('Say something...')
  // As while words are dictated or composed.
  document.querySelector('textarea')!.dispatchEvent(new Event('compositionstart'))
  await type('Nice desk')
  post.mockRejectedValueOnce({ status: 422, error: '{"errors":{"content":["Required"]}}' })
  await click('Send')
  expect(shownDialog()).toEqual(['Oops...', 'Comment cannot be empty!', 'Ok'])

  post.mockResolvedValueOnce({ comments: [{ id: 904, content: 'Nice desk' }], my_id: 904 })
  // The second click comes before the first one's request is answered. With the refused attempt
  // that makes two posts, not three.
  button('Send').click()
  button('Send').click()
  await flushPromises()
  expect(post.mock.calls).toEqual(Array(2).fill(['posts/31/comment', { content: 'Nice desk' }]))
  // The answer's list of one replaces the two comments shown before. It brings no total, and the 3
  // from the first load stays.
  expect(document.querySelectorAll('.comments > li')).toHaveLength(1)
  expect(document.body.textContent).toContain('3 comments')
  expect([isOpen('commentField'), document.querySelector('textarea')!.value]).toEqual([false, ''])
})

test('a comment that was just sent stays, though an older answer comes after it', async () => {
  // Requests hang from here on, and late keeps what lets them be answered with the old list.
  const late: (() => void)[] = []
  get.mockImplementation(() => new Promise((resolve) => late.push(() => resolve(answer()))))
  renewOnShow()
  await click('Say something...')
  await type('Nice desk')
  const comments = [...answer().comments, { id: 904, member_id: 123, content: 'Nice desk' }]
  post.mockResolvedValueOnce({ comments, my_id: 904 })
  await click('Send')
  // Any request made from now on knows comment 904; the ones in late still answer without it.
  get.mockImplementation(async () => ({ ...answer(), comments }))
  late.forEach((come) => come())
  await flushPromises()
  expect(document.querySelector('.comments')!.textContent).toContain('Nice desk')
})

test('whoever puts the keyboard away finds the words again', async () => {
  await click('Say something...')
  await type('Nice')
  const height = innerHeight
  // Half the height stands for an open keyboard, and the full height again for one that was put
  // away.
  Object.assign(window, { innerHeight: height / 2 })
  dispatchEvent(new Event('resize'))
  expect(isOpen('commentField')).toBe(true)
  Object.assign(window, { innerHeight: height })
  dispatchEvent(new Event('resize'))
  await flushPromises()
  expect(isOpen('commentField')).toBe(false)
  // The words not yet sent now label the button that opens the field.
  await click('Nice')
  expect(document.querySelector('textarea')!.value).toBe('Nice')
})

test('an answer to a reply goes to the comment above it', async () => {
  await click('38 kg')
  // Reply 902 is Wei's, but it lies under Priya's comment 901, so both the placeholder and the
  // address name 901's side.
  expect(document.querySelector('textarea')!.placeholder).toBe('Reply to @Priya:')
  await type('Thanks')
  post.mockResolvedValueOnce({ comments: [] })
  await click('Send')
  expect(post).toHaveBeenCalledExactlyOnceWith('posts/31/901/reply', { content: 'Thanks' })
})

test('likes show the service’s numbers; one that fails changes nothing', async () => {
  const [first, reply] = ['like', 'comment-like-902'].map((id) => document.getElementById(id)!)
  post.mockResolvedValueOnce({ is_like: true, count_like: 7 })
  first!.click()
  await flushPromises()
  post.mockRejectedValueOnce({ status: 0, error: '' })
  reply!.click()
  await flushPromises()
  // The post goes from 1 to the 7 of the answer, not to 2. The reply keeps its 3, and its failure
  // opens no dialog.
  expect([first!.textContent, reply!.textContent]).toEqual(['7', '3'])
  expect(told.mock.calls).toEqual([[true, 7]])
  expect(shownDialog()).toBeUndefined()
})

test('a double tap on a heart or the bookmark means one tap', async () => {
  // One answer serves all three taps, as it holds both count_like and is_bookmark.
  post.mockResolvedValue({ is_like: true, count_like: 2, is_bookmark: true })
  const like = document.getElementById('like')!
  for (const tapped of [like, document.getElementById('comment-like-901')!, button('Bookmark')]) {
    tapped.click()
    await flushPromises()
    // The first request is already answered here, so a guard against requests under way would not
    // be enough to stop this tap.
    tapped.click()
    await flushPromises()
  }
  expect(post.mock.calls.map(([call]) => call)).toEqual([
    'posts/31/like-unlike',
    'posts/31/901/like-unlike',
    'posts/31/bookmark',
  ])
  // Taps again until one counts, which shows that the heart is held back only for a while.
  await vi.waitFor(() => {
    like.click()
    expect(post).toHaveBeenCalledTimes(4)
  })
})

/**
 * Fake timers let the hold last a second without waiting. The click at the end is the one a
 * browser sends on release, and it must not open the comment field as well.
 */
async function hold(text: string) {
  vi.useFakeTimers()
  button(text).dispatchEvent(new PointerEvent('pointerdown', { button: 0 }))
  await vi.advanceTimersByTimeAsync(1000)
  vi.useRealTimers()
  await click(text)
}

test('a hold reports another member’s comment, and the next report is the post’s own', async () => {
  await hold('Mine')
  expect(isOpen('dislikeModal')).toBe(false)
  await hold('How heavy?')
  expect([isOpen('dislikeModal'), isOpen('commentField')]).toEqual([true, false])
  onBack()

  // The report of comment 901 was left with the back button. This one must go to the post's
  // address and carry nothing over from it.
  await click('Report')
  post.mockResolvedValueOnce({ success: true })
  await click('No Interested')
  expect(post).toHaveBeenCalledExactlyOnceWith('posts/31/report', { is_hide: true })
  await closed()
  // The first argument is the place of a hashtag, as in the closing test above, and is empty here.
  expect(told.mock.calls).toEqual([[undefined, 'hide', '31']])
})

test('a linked item opens outside, or its refusal is told', async () => {
  post.mockRejectedValueOnce({ status: 400, error: '{"error":"item_not_found"}' })
  await click('View item: Lamp')
  expect(shownDialog()).toEqual(['Oops...', 'Item not found', 'Ok'])
  post.mockResolvedValueOnce({ success: true, url: 'https://shop.example/1' })
  await click('View item: Lamp')
  // Exactly one call also shows that the refused attempt opened nothing.
  expect(openOutside).toHaveBeenCalledExactlyOnceWith('https://shop.example/1')
})
