/*
 * Serves the notices and takes comments and feedback on articles of whatever category. Comments
 * are kept in one map by the article's handle, and the help centre reads the same map through
 * commentsUnder. Notices are described anew for each request, because their texts depend on its
 * language. Comments and feedback counts live in memory and are gone after a restart.
 */
import { type Context, Hono } from 'hono'
import type { Comment } from '../src/records/comment'
import { memberNumber } from '../src/records/member'
import { bodyOf } from './articles/bodies'
import { describeNotice, labelsFor, notices } from './articles/notices'
import { now } from './parcels/days'
import { checkFilled, isRefused } from './sign-in-form'
import { pageOf } from './rewards/pages'
import { perMember, refuse, refuseFields, say, sent, type SignedIn, signedIn } from './state'

/** What members said, by notice; the latest first. */
const comments = new Map<string, Comment[]>()
/**
 * One counter for the comments of all articles, so an id is not used twice under different
 * handles.
 */
let lastComment = 5000

/**
 * The first request for a handle creates two comments, in the language of that request, and later
 * readers get them as they are. The kept array itself is returned, which lets the comment call add
 * to it. The category plays no part: equal handles share one list.
 */
export function commentsUnder(c: Context, handle: string): Comment[] {
  if (!comments.has(handle))
    comments.set(handle, [
      {
        id: ++lastComment,
        first_name: 'Siew Yin',
        gender: 'F',
        level: 4,
        content: say(c, 'Very useful, thank you!', '很实用，谢谢！'),
        created_at: now(),
      },
      {
        id: ++lastComment,
        first_name: 'Farid',
        gender: 'M',
        level: 2,
        content: say(c, 'Does it hold for Sabah too?', '沙巴也适用吗？'),
        created_at: now(),
      },
    ])
  return comments.get(handle)!
}

export const articleCalls = new Hono<SignedIn>()

articleCalls.get('/notices', signedIn, (c) => {
  const { page = '1', search = '', label = 'all' } = c.req.query()
  // The label is compared on the notice itself, but the search runs over the described title, and
  // so in the reader's language. A blank search matches each title.
  const described = notices
    .filter((notice) => ['all', notice.label].includes(label))
    .map((notice) => describeNotice(c, notice))
    .filter(({ title }) => title.toLowerCase().includes(search.trim().toLowerCase()))
  const { rows, end, halfEnd } = pageOf(described, page)
  // A last page after the first is answered with the end mark alone. Page 1 gets the full answer
  // even when nothing was found, so the counts by label still arrive.
  if (end && Number(page) > 1) return c.json({ end })
  const texts = labelsFor(c)
  // Taken from all notices and not from the filtered ones, so a search does not change the counts.
  const isNew = notices.filter((notice) => describeNotice(c, notice).is_current_month)
  // The keys of the result are the translated texts, not the label keys. With three new notices,
  // two of them under one label, 'all' gets 3 and that label 2.
  const counts = Object.fromEntries(
    Object.entries(texts).map(([key, text]) => [
      text,
      key === 'all' ? isNew.length : isNew.filter((notice) => notice.label === key).length,
    ]),
  )
  return c.json({
    articles: rows,
    current_month_post_by_label: counts,
    halfEnd,
  })
})

articleCalls.get('/notices/:handle', signedIn, (c) => {
  const notice = notices.find(({ handle }) => handle === c.req.param('handle'))
  if (!notice) return c.json({ message: 'Not found.' }, 404)
  const under = commentsUnder(c, notice.handle)
  return c.json({
    ...describeNotice(c, notice),
    content: bodyOf(c, notice),
    comments: under,
    all_comments: under.length,
  })
})

// The category is not read, so this also takes comments on help articles.
articleCalls.post('/:category/:handle/comment', signedIn, async (c) => {
  const form = await sent<{ content: string }>(c)
  const errors = checkFilled(c, form, 'content')
  if (isRefused(errors)) return refuseFields(c, errors)
  const { member } = c.var
  const { first_name, avatar, gender, level_id: level } = member
  // Sent back as my_id, so the caller can tell the new comment from the others in the list.
  const id = ++lastComment
  const about = { member_id: memberNumber(member), first_name, avatar, gender, level }
  // Creates the two first comments if nobody has opened the article yet; the new one then goes
  // above them.
  const under = commentsUnder(c, c.req.param('handle'))
  under.unshift({ id, ...about, content: form.content, created_at: now() })
  return c.json({ comments: under, my_id: id })
})

const FEEDBACKS_A_DAY = 3
/**
 * An object and not a bare number, so that the handler can raise the count in place.
 */
const feedbackOf = perMember(() => ({ count: 0 }))

articleCalls.post('/:category/:handle/submit-feedback', signedIn, async (c) => {
  const form = await sent<{ type: string; content: string }>(c)
  // Trimmed before the check, so a text of spaces is refused as empty and does not count towards
  // the limit.
  const errors = checkFilled(c, { content: form.content?.trim() }, 'content')
  if (isRefused(errors)) return refuseFields(c, errors)
  const given = feedbackOf(c.var.member.id)
  // Three accepted forms bring the count to 3, and the next is refused. The count is the member's,
  // over all articles together.
  if (given.count >= FEEDBACKS_A_DAY) return refuse(c, 'feedback_limit_reached')
  given.count++
  return c.json({ success: true })
})
