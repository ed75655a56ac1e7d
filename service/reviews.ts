/*
 * Answers the signed-in member's calls about reviews: the list, one review with its talk, likes,
 * comments, replies, hiding and reporting. Control runs through steps registered in a needed
 * order: the sign-in check gives `member`, the next step uses its id to set `reviews`, and for a
 * numbered path a third sets `review` or answers 404. The handlers change those kept objects in
 * place, so a like or a new comment shows at the next reading.
 */
import { type Context, Hono } from 'hono'
import { isOwn, memberNumber } from '../src/records/member'
import { listedReview, reviewsOf, type KnownReview } from './reviews/store'
import { pageOf } from './rewards/pages'
import { refuse, refuseFields, say, sent, type SignedIn, signedIn } from './state'

/** Seconds between two comments. */
const PAUSE = 60

type Call = SignedIn & { Variables: { review: KnownReview; reviews: ReturnType<typeof reviewsOf> } }

/** What members think of their deliveries, and what others say to it. */
export const reviewCalls = new Hono<Call>()
reviewCalls.use(signedIn)
reviewCalls.use(async (c, next) => {
  c.set('reviews', reviewsOf(c.var.member.id))
  await next()
})

reviewCalls.get('/', (c) => {
  const { reviews } = c.var
  const { rows, end } = pageOf(reviews.all, c.req.query('page'))
  return c.json({ reviews: rows.map((row) => listedReview(c, reviews, row)), end })
})

// Looks only among what the member can still see, so a review they have hidden answers 404 here.
reviewCalls.use('/:id{\\d+}/*', async (c, next) => {
  const review = c.var.reviews.find(c.req.param('id'))
  if (!review) return c.json({ message: 'Not found.' }, 404)
  c.set('review', review)
  await next()
})

type Talk = KnownReview['comments']
/**
 * Hidden comments are known by review and comment id together, such as 82/70001. Leaving a comment
 * out takes its replies along, since they hang on it.
 */
const describe = (c: Context<Call>, comments: Talk): object[] =>
  comments
    .filter(({ id }) => !c.var.reviews.hidden.has(`${c.var.review.id}/${id}`))
    .map(({ text, sub_comments, ...comment }) => ({
      ...comment,
      content: say(c, ...text),
      sub_comments: describe(c, sub_comments),
    }))

reviewCalls.get('/:id{\\d+}', (c) => {
  const { review, reviews, member } = c.var
  const { id, by, rating, text, images, at, official, is_like, total_like } = review
  const { full_name = '', level_id, gender, avatar } = reviews.writer(by)
  // Cuts off the last word of the name: Wei Ting Wong becomes Wei Ting, while a single word stays
  // whole.
  const author = { id: by, first_name: full_name.replace(/ \S+$/, ''), level_id }
  return c.json({
    review: {
      ...{ id, rating, created_at: at, gender, shipment: { member: author } },
      review: say(c, ...text),
      images: images.map((url) => ({ url })),
      admin_review: official ? say(c, ...official) : null,
    },
    results: describe(c, review.comments),
    review_url: `https://www.lumora.example/reviews/${id}`,
    ...{ is_like, total_like, avatar },
    member_id: memberNumber(member),
  })
})

/**
 * Two levels are enough, because the reply route below accepts top comments only.
 */
const commentIn = ({ comments }: KnownReview, id: string) =>
  comments.flatMap((comment) => [comment, ...comment.sub_comments]).find((one) => one.id === Number(id))

function like(c: Context<Call>, liked: { is_like?: unknown; total_like?: number } | undefined, wish: string) {
  if (!liked) return c.json({ message: 'Not found.' }, 404)
  const isLike = wish === 'like'
  // The count moves only when the state does: from 12 a like makes 13, a second like leaves 13, an
  // unlike returns to 12. Compare before the next line overwrites the old state.
  if (Boolean(liked.is_like) !== isLike) liked.total_like! += isLike ? 1 : -1
  liked.is_like = isLike
  return c.json({ [isLike ? 'count_like' : 'count_unlike']: liked.total_like })
}
reviewCalls.post('/:id{\\d+}/:wish{like|unlike}', (c) => like(c, c.var.review, c.req.param('wish')))
reviewCalls.post('/:id{\\d+}/:comment{\\d+}/:wish{like|unlike}', (c) =>
  like(c, commentIn(c.var.review, c.req.param('comment')), c.req.param('wish')),
)

/**
 * Adds to the list it is handed. `talk` is undefined when the comment to answer does not exist or
 * is itself a reply.
 */
async function write(c: Context<Call>, talk: Talk | undefined) {
  const { reviews, member } = c.var
  if (!talk) return c.json({ message: 'Not found.' }, 404)
  const { content } = await sent<{ content: string }>(c)
  if (!content?.trim())
    return refuseFields(c, { content: [say(c, 'The content field is required.', '请填写内容。')] })
  // One pause covers all reviews, rounded up to whole seconds: 45.2 seconds after the last
  // comment, 15 remain. From here to the push nothing is awaited, so two requests at once cannot
  // both pass.
  const sec = Math.ceil(PAUSE - (Date.now() - reviews.lastWritten) / 1000)
  if (sec > 0) return c.json({ sec }, 400)
  // Set after the checks, so that a refused try does not lengthen the wait.
  reviews.lastWritten = Date.now()
  talk.push(reviews.write(memberNumber(member), [content, content], new Date().toLocaleString('sv')))
  return c.json({ success: true })
}
reviewCalls.post('/:id{\\d+}/comment', (c) => write(c, c.var.review.comments))
reviewCalls.post('/:id{\\d+}/:comment{\\d+}/reply', (c) =>
  write(c, c.var.review.comments.find(({ id }) => id === Number(c.req.param('comment')))?.sub_comments),
)

/** Hides or reports a review, or a comment under it. */
async function report(c: Context<Call>, comment?: string) {
  const { review, reviews, member } = c.var
  const target = comment ? commentIn(review, comment) : { member_id: review.by }
  if (!target) return c.json({ message: 'Not found.' }, 404)
  const { is_hide, reason } = await sent<{ is_hide: boolean; reason: string }>(c)
  if (isOwn(member, target)) return refuse(c, is_hide ? 'cannot_hide_own' : 'cannot_report_own')
  if (!is_hide && !reason)
    return refuseFields(c, { reason: [say(c, 'The selected reason is invalid.', '请选择原因。')] })
  // A review's key is its bare id, a comment's has the review's id before a slash; `describe` and
  // the store look them up in just this form.
  const key = comment ? `${review.id}/${comment}` : String(review.id)
  const done = is_hide ? reviews.hidden : reviews.reported
  if (done.has(key)) return refuse(c, is_hide ? 'hide_exists' : 'report_exists')
  done.add(key)
  return c.json({ success: true })
}
reviewCalls.post('/:id{\\d+}/report', (c) => report(c))
reviewCalls.post('/:id{\\d+}/:comment{\\d+}/report', (c) => report(c, c.req.param('comment')))
