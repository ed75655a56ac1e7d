// @vitest-environment node
import { expect, test } from 'vitest'
import { call } from './call.testing'

/**
 * Counts up with every sign-in by phone, so that no two members in this file share a number and
 * one test's likes or hidden posts can't show up in another.
 */
let lastNumber = 133_000_000
/**
 * Signs in once and returns a caller that keeps the token, so each returned function speaks for
 * one member. With an email it takes an account that already has posts.
 */
async function memberCalls(email?: string) {
  const number = { phone_code: '60', phone: String(lastNumber++), otp: '1234' }
  const { body } = email
    ? await call('POST', 'login?type=email', { email, password: 'lumora123' })
    : await call('POST', 'login?type=phone', number)
  return (method: string, path: string, form?: object) => call(method, path, form, body.data.token)
}

test('what a member does to a post is kept, for this member alone', async () => {
  const [ask, other] = [await memberCalls(), await memberCalls()]
  const read = async (who = ask) => (await who('GET', 'posts/31')).body
  // Read before anything is changed: the later checks compare against these counts instead of
  // fixed numbers.
  const { post, comments, all_comments } = await read()
  expect((await ask('POST', 'posts/31/like-unlike', {})).body.count_like).toBe(post.total_like + 1)
  expect((await ask('POST', 'posts/31/bookmark', {})).body).toEqual({ is_bookmark: true })
  const written = await ask('POST', 'posts/31/comment', { content: 'Nice' })
  expect(written.body.comments.at(-1)).toMatchObject({ id: written.body.my_id, content: 'Nice' })
  await ask('POST', `posts/31/${comments[0].id}/reply`, { content: 'So do I' })
  const after = await read()
  // Two more, since the comment and the reply under another comment both count.
  expect(after).toMatchObject({ post: { is_like: true, is_bookmark: true }, all_comments: all_comments + 2 })
  expect(after.comments[0].sub_comments.at(-1).content).toBe('So do I')
  // The second member still sees the old count and no like, which shows that each member has a
  // community of their own.
  expect(await read(other)).toMatchObject({ post: { is_like: false }, all_comments })
})

test('what is hidden leaves the feed and the talk, and is hidden or reported once', async () => {
  const ask = await memberCalls()
  const feed = async () =>
    (await ask('GET', 'member')).body.community.map(({ id }: { id: number }) => id) as number[]
  const { id } = (await ask('GET', 'posts/31')).body.comments[0]
  expect(await feed()).toContain(31)
  // Each form is sent twice: the first is accepted, the second refused. The middle case shows that
  // a hidden post can still be reported, as the two are remembered apart.
  for (const [target, form, refusal] of [
    ['31', { is_hide: true }, 'hide_post_exists'],
    ['31', { is_hide: false, reason: 'other' }, 'post_exists'],
    [`31/${id}`, { is_hide: true }, 'hide_post_exists'],
  ] as const) {
    expect((await ask('POST', `posts/${target}/report`, form)).body).toEqual({ success: true })
    expect((await ask('POST', `posts/${target}/report`, form)).body).toEqual({ error: refusal })
  }
  expect(await feed()).not.toContain(31)
  expect((await ask('GET', 'posts/31')).body.comments[0].id).not.toBe(id)
  // A report without a reason fails the field check, while hiding needs none.
  expect((await ask('POST', 'posts/30/report', { is_hide: false })).status).toBe(422)
})

test('one’s own post can’t be reported, and its notifications come in pages', async () => {
  const ask = await memberCalls('demo@lumora.example')
  expect((await ask('POST', 'posts/27/report', { is_hide: true })).body.error).toBe('cannot_hide_post_own')
  const pages = await Promise.all([1, 2, 3, 4].map((page) => ask('GET', `notifications?page=${page}`)))
  // Forty notifications in pages of 15: the third page holds the last 10 and sets only halfEnd,
  // and end comes with the empty page after it.
  expect(pages.map(({ body }) => [body.notifications.length, body.end, body.halfEnd])).toEqual([
    [15, false, false],
    [15, false, false],
    [10, false, true],
    [0, true, true],
  ])
})
