/*
 * Runs the ticket screen against a mocked service: polling, replies, lost answers, ratings and the
 * foot of the page. `answers` maps an address to what the service says, and a request with
 * `max_time` that has no entry of its own gets `answers.newer`. The tests steer the conversation
 * by exchanging these entries before they act or let time pass. The clock is faked at first; tests
 * that press a dialog's button go back to the real one beforehand.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
// Messages are cleaned by it: it's there from the start.
import 'dompurify'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { plainText } from '@/helpers/texts'
import { goBack } from '@/navigation'
import { store } from '@/store'
import Detail from './detail.vue'

vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn() } }))
const params = { id: '7', type: 'tickets' }
// The factory is hoisted above `params`, so the getter reads it only when a screen asks. A plain
// property would touch the constant too early.
vi.mock('@/navigation', () => ({ open: vi.fn(), goBack: vi.fn(), router: { currentRoute: {} }, place: { name: '', get params() { return params } } })) // prettier-ignore
const get = vi.mocked($http.get)
const post = vi.mocked($http.post)

/**
 * Staff have no `user_id`, and that keeps their messages from being taken for the member's reply.
 * The time is well formed only for ids of one digit.
 */
const message = (id: number, content = `Message ${id}`, by: 'member' | 'staff' = 'member') => ({
  id,
  content,
  user_id: by === 'member' ? 1 : null,
  time: `2026-01-02 10:00:0${id}`,
})
const conversation = { title: 'parcel', subtitle: 7, type: 'parcel', id: 3, status: 'answered' }
const loaded = {
  ...conversation,
  chats: [message(1), message(2)],
  min_time: '2026-01-02 10:00:01',
  max_time: '2026-01-02T10:00:02+08:00 x',
}

let answers: Record<string, unknown>
beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  dialogBoxes.length = 0
  params.type = 'tickets'
  answers = {
    'tickets/7/tickets': loaded,
    'tickets/7/after-sales': loaded,
    newer: { end: true, status: 'answered' },
  }
  get.mockReset().mockImplementation(async (call) => {
    // The exact address goes first, then `newer` for a poll, and anything else gets an empty
    // object. An `Error` among the answers becomes a rejection with status 0, a lost line.
    const answer = answers[call] ?? (call.includes('max_time') ? answers.newer : {})
    if (answer instanceof Error) throw { status: 0, error: '' }
    return answer
  })
  post.mockReset().mockResolvedValue({ success: true })
})
afterEach(() => void vi.useRealTimers())
enableAutoUnmount(afterEach)

async function open() {
  // Test utils replace transitions unless told otherwise; here the real one runs.
  const screen = mount(Detail, { attachTo: document.body, global: { stubs: { transition: false } } })
  await flushPromises()
  return screen
}
type Screen = Awaited<ReturnType<typeof open>>
const texts = (screen: Screen) => screen.findAll('.service-html').map((it) => it.text())
/**
 * The request that follows a taken reply asks with `max_time` too, so it counts among these.
 */
const polls = () => get.mock.calls.flat().filter((call) => String(call).includes('max_time'))
const pass = async (milliseconds: number) => {
  await vi.advanceTimersByTimeAsync(milliseconds)
  await flushPromises()
}
async function reply(screen: Screen, text: string) {
  await screen.find('textarea').setValue(text)
  await screen.find('.reply-box').trigger('submit')
  await flushPromises()
}
const box = (screen: Screen) => screen.find('textarea').element.value

test('an open conversation asks for news every 30 seconds, until it is closed', async () => {
  const screen = await open()
  expect(screen.find('h1').text()).toBe('Parcel')
  await pass(29_999)
  expect(polls()).toEqual([])
  // Message 2 comes a second time and must still show once.
  answers.newer = { chats: [message(2), message(3, 'News', 'staff')], max_time: 'c', status: 'answered' }
  await pass(1)
  // Only the space is encoded; the colons and the plus stay as the service wrote them.
  expect(polls()).toEqual(['tickets/7/tickets?max_time=2026-01-02T10:00:02+08:00%20x'])
  expect(texts(screen)).toEqual(['Message 1', 'Message 2', 'News'])
  // `end` means there are no messages to add, but the status beside it still counts. Closed, it
  // takes the box away and sets no further timer, so the count stays at two.
  answers.newer = { end: true, status: 'closed' }
  await pass(30_000)
  expect(screen.find('textarea').exists()).toBe(false)
  expect(screen.text()).toContain('Did not help, and continue to ask question')
  await pass(90_000)
  expect(polls()).toHaveLength(2)
})

test('whoever comes back to the app hears of answers again, though the line comes back later', async () => {
  const screen = await open()
  answers.newer = new Error()
  await pass(30_000)
  store.setResume(true)
  await pass(0)
  // The clock brought the first and the return the second. Both fail, but the return has also set
  // a timer, which brings the third 30 seconds later.
  expect(polls()).toHaveLength(2)
  answers.newer = { chats: [message(3, 'News', 'staff')], status: 'answered' }
  await pass(30_000)
  expect(texts(screen)).toContain('News')
  // Each return counts.
  store.setResume(true)
  await pass(0)
  expect(polls()).toHaveLength(4)
})

test('a failed poll ends them until the next reply; none comes after the screen', async () => {
  const screen = await open()
  answers.newer = new Error()
  await pass(90_000)
  expect(polls()).toHaveLength(1)
  answers.newer = { end: true, status: 'answered' }
  await reply(screen, 'Hello?')
  await pass(30_000)
  // The failed poll, the request right after the reply and the next one by the clock make three.
  expect(polls()).toHaveLength(3)
  screen.unmount()
  await pass(90_000)
  expect(polls()).toHaveLength(3)
})

test('a reply leaves the box once the service has it; a refusal and a lost line keep it', async () => {
  const screen = await open()
  for (const [status, text] of [
    [422, 'Please fill in the message or attachment'],
    [400, 'Please fill in the message or attachment'],
    [500, expect.stringContaining('this may have gone through')],
  ] as const) {
    // With an empty error text no field is named, so 400 and 422 are taken to be about the reply.
    // A 500 leaves open whether it arrived.
    post.mockRejectedValueOnce({ status, error: '' })
    await reply(screen, 'Where is it?')
    expect(shownDialog()![1]).toEqual(text)
    expect(box(screen)).toBe('Where is it?')
  }
  post.mockResolvedValueOnce({ success: false, message: 'Too long.' })
  await reply(screen, 'Where is it?')
  expect(shownDialog()).toEqual(['Error', 'Too long.', 'Ok'])

  // The request after the reply fails, yet the box empties, because the service's yes to the post
  // is enough.
  answers.newer = new Error()
  await reply(screen, 'Where is it?')
  expect(post).toHaveBeenLastCalledWith('tickets/7/tickets', {
    reply: 'Where is it?',
    image: { full_name: null, extension: null, size: null, base64: null },
  })
  expect(box(screen)).toBe('')
  // A taken reply sets the timer even when the request after it has failed, so the message turns
  // up with the next poll.
  answers.newer = { chats: [message(3, 'Where is it?')], status: 'customer_replied' }
  await pass(30_000)
  expect(texts(screen).at(-1)).toBe('Where is it?')

  // `reload` has the conversation fetched anew, and since the answer is no success the words stay
  // in the box. The second time the fetched one is closed and rated, which changes the foot.
  post.mockResolvedValue({ success: false, reload: true })
  await reply(screen, 'One more')
  expect(box(screen)).toBe('One more')
  answers['tickets/7/tickets'] = { ...loaded, status: 'closed', rating: 4 }
  await reply(screen, 'One more')
  expect(screen.text()).toContain('Ticket End')
})

test('after a lost answer a look tells whether the reply has arrived', async () => {
  vi.useRealTimers()
  const screen = await open()
  post.mockRejectedValueOnce({ status: 0, error: '' })
  await reply(screen, 'Where is it?')
  // Kept, so that its button can be used once more when the news has changed.
  const [box1] = dialogBoxes
  // It is the member's own message, but its words differ, so it isn't taken for the reply.
  answers.newer = { chats: [message(3, 'An earlier one')], status: 'answered' }
  await press('ok')
  await flushPromises()
  expect(shownDialog()![1]).toBe('Nothing has arrived yet. You can submit it again.')
  expect(box(screen)).toBe('Where is it?')

  answers.newer = { chats: [message(4, 'Where is it?')], status: 'customer_replied' }
  box1!.okAction!()
  await flushPromises()
  expect([box(screen), texts(screen).at(-1)]).toEqual(['', 'Where is it?'])
})

// The comparison reads the markup as plain text and leaves out all white space, so a break and two
// paragraphs both equal the typed lines.
test.each(['Where is it?<br />\nMy red one', '<p>Where is it?</p><p>My red one</p>'])(
  'a reply of two lines has arrived, also as %s; what was typed since stays',
  async (content) => {
    vi.useRealTimers()
    const screen = await open()
    post.mockRejectedValue({ status: 0, error: '' })
    answers.newer = { chats: [message(4, content)], status: 'customer_replied' }
    await reply(screen, 'Where is it?\nMy red one')
    await press('ok')
    await flushPromises()
    expect([shownDialog(), box(screen)]).toEqual([undefined, ''])

    await reply(screen, 'Where is it?\nMy red one')
    // The box is emptied only if it still holds the words that were sent.
    await screen.find('textarea').setValue('And the blue one?')
    await press('ok')
    await flushPromises()
    expect([shownDialog(), box(screen)]).toEqual([undefined, 'And the blue one?'])
  },
)

test('whoever left while a reply was on its way hears a no, and finds the words again', async () => {
  vi.useRealTimers()
  let refuse!: (cause: object) => void
  // The post hangs until the test refuses it, which leaves time to close the screen and open
  // another.
  post.mockReturnValueOnce(new Promise((_, reject) => (refuse = reject)))
  const left = await open()
  await reply(left, 'Where is it?')
  left.unmount()
  const screen = await open()
  refuse({ status: 400, error: '{"error":"some_not_exist"}' })
  await flushPromises()
  // The new screen takes the words over because its own box is empty and the conversation has no
  // such message.
  expect([shownDialog()?.[0], box(screen)]).toEqual(['Error', 'Where is it?'])
})

test.each([
  ['open, and nobody took it', 'tickets', {}, ['reply']],
  ['open and answered', 'tickets', { ticket_admin_id: 5, latest_reply_admin: 1 }, ['Complete', 'reply']],
  [
    'open, answered and rated',
    'tickets',
    { ticket_admin_id: 5, latest_reply_admin: 1, rating: 2 },
    ['reply'],
  ],
  ['closed', 'tickets', { status: 'closed' }, ['Helpful']],
  ['closed and rated', 'tickets', { status: 'closed', rating: 2 }, ['2 stars', 'Ticket End']],
  ['a closed claim', 'after-sales', { status: 'closed' }, ['Ticket End']],
])('at the foot of one that is %s', async (_, type, fields, shown) => {
  params.type = type
  answers[`tickets/7/${type}`] = { ...loaded, ...fields }
  const foot = (await open()).find('main > footer')
  const parts = {
    reply: foot.find('textarea').exists(),
    '2 stars': foot.find('[role=img][aria-label="2 stars"]').exists(),
  }
  // A `false` in `parts` stands; only a name without an entry there is looked for in the text.
  // `filter` keeps the order of the list below, so the table has to name its parts in that order.
  const isThere = (part: string) => parts[part as 'reply'] ?? foot.text().includes(part)
  expect(['Complete', 'reply', 'Helpful', '2 stars', 'Ticket End'].filter(isThere)).toEqual(shown)
})

test('a rating that fails says so and keeps the stars; a taken one starts the conversation over', async () => {
  answers['tickets/7/tickets'] = { ...loaded, status: 'closed' }
  const screen = await open()
  const tap = async (name: string) => {
    await screen
      .findAll('footer button')
      .find((it) => [it.text(), it.attributes('aria-label')].includes(name))!
      .trigger('click')
    await flushPromises()
  }
  await tap('5 stars')
  post.mockRejectedValueOnce({ status: 500, error: '' })
  await tap('Did not help, and continue to ask question')
  expect(shownDialog()![1]).toBe('System error, please try again')
  // No star is tapped again, so the 5 in this post is the one from before the failure.
  await tap('Did not help, and continue to ask question')
  expect(post).toHaveBeenLastCalledWith('tickets/7/rating', { useful: false, rating: 5 })
  expect(shownDialog()).toEqual(['Success', 'Feedback successfully', 'Ok'])
  // Exchanged before the dialog is confirmed, as confirming loads the conversation again and an
  // open one brings the box back.
  answers['tickets/7/tickets'] = loaded
  vi.useRealTimers()
  await press('ok')
  await flushPromises()
  expect(screen.find('textarea').exists()).toBe(true)

  answers['tickets/7/tickets'] = { ...loaded, status: 'closed' }
  const other = await open()
  // With `back` the screen is left even though the answer is no success.
  post.mockResolvedValueOnce({ success: false, back: true })
  await other.findAll('footer .btn')[0]!.trigger('click')
  await flushPromises()
  expect(goBack).toHaveBeenCalledOnce()
})

test('a failed first load can be asked again', async () => {
  answers['tickets/7/tickets'] = new Error()
  const screen = await open()
  // Answers are looked up at each request, so the second try finds this one.
  answers['tickets/7/tickets'] = loaded
  await screen.find('.try-again').trigger('click')
  await flushPromises()
  expect(texts(screen)).toEqual(['Message 1', 'Message 2'])
})

test('a message is copied as it reads', () => {
  // The break becomes a line's end and the tags go, while the encoded `<four>` stays as text. The
  // unfinished tag at the end is dropped.
  expect(plainText('one<br>two <i class="a">three</i> &amp; &lt;four&gt;<b')).toBe('one\ntwo three & <four>')
})
