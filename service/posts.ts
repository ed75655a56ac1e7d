/*
 * Answers what a member does with community posts: reading, liking, bookmarking, commenting,
 * opening a linked item, and hiding or reporting. Every call starts from communityOf for the
 * caller, finds the post or comment there and changes that kept object directly, so later reads
 * see the change. Replies are then built from the kept state by the describe functions, which also
 * get the member's hidden set. What can't be found ends in a 404 or a refusal before anything is
 * changed.
 */
import { type Context, Hono } from 'hono'
import { isOwn } from '../src/records/member'
import { communityOf, describeComments, describePost, type KnownComment } from './posts/store'
import { writingCalls } from './posts/writing'
import { refuse, refuseFields, say, sent, type SignedIn, signedIn } from './state'

export const postCalls = new Hono<SignedIn>()
postCalls.use('*', signedIn)
// Mounted after the sign-in check, so it covers these calls too, and before the routes below, so a
// path that both could match goes to the writing calls first.
postCalls.route('/', writingCalls)

const reasons = [
  'illegal_content',
  'erotic_vulgar_content',
  'low_ads',
  'unfriendly_content',
  'attract_following_likes',
  'exposing_personal_information',
  'other',
]

const notFound = (c: Context) => c.json({ message: 'Not found.' }, 404)

postCalls.get('/:id', (c) => {
  const community = communityOf(c.var.member.id)
  const known = community.find(c.req.param('id'))
  if (!known) return notFound(c)
  // Every read counts, a repeated one by the same member too, and it counts before the post is
  // described.
  known.post.total_view!++
  // The stand-in has nobody else who reads them.
  if (isOwn(c.var.member, known.post)) community.earnings.view(known.seed)
  // The total below is taken from this list and not from the stored one. Post 31 starts with three
  // comments and two replies, which makes 5.
  const comments = describeComments(c, community.hidden, known.post, known.comments)
  return c.json({
    post: describePost(c, community, known),
    comments,
    all_comments: comments.reduce((sum, { sub_comments }) => sum + 1 + sub_comments!.length, 0),
    reject_reason: known.seed.rejected ? { remark: known.seed.rejected } : null,
  })
})

/**
 * Works for posts and comments alike. The flag flips first and decides the step, so pressing twice
 * returns to the start: 148, 149, 148. A missing flag counts as not liked.
 */
function toggleLike(liked: { is_like?: unknown; total_like?: number }) {
  liked.is_like = !liked.is_like
  liked.total_like! += liked.is_like ? 1 : -1
  return { is_like: liked.is_like, count_like: liked.total_like }
}

postCalls.post('/:id/like-unlike', (c) => {
  const known = communityOf(c.var.member.id).find(c.req.param('id'))
  return known ? c.json(toggleLike(known.post)) : notFound(c)
})

postCalls.post('/:id/:comment/like-unlike', (c) => {
  const comment = communityOf(c.var.member.id).findComment(c.req.param('id'), c.req.param('comment'))
  return comment ? c.json(toggleLike(comment)) : notFound(c)
})

postCalls.post('/:id/bookmark', (c) => {
  const known = communityOf(c.var.member.id).find(c.req.param('id'))
  if (!known) return notFound(c)
  known.post.is_bookmark = !known.post.is_bookmark
  return c.json({ is_bookmark: known.post.is_bookmark })
})

/** Adds what was sent to the comments, or to the replies of one. */
async function write(c: Context<SignedIn>, id: string, placeOf: (comments: KnownComment[]) => unknown) {
  const community = communityOf(c.var.member.id)
  const known = community.find(id)
  // This is the stored list itself, not a copy, because the new comment is added to it. Undefined
  // means that the comment to reply to doesn't exist.
  const place = known && (placeOf(known.comments) as KnownComment[] | undefined)
  if (!place) return notFound(c)
  const { content } = await sent<{ content: string }>(c)
  if (!content?.trim())
    return refuseFields(c, { content: [say(c, 'The content field is required.', '请填写内容。')] })
  const my_id = community.comment(place, content)
  const comments = describeComments(c, community.hidden, known.post, known.comments)
  // The same list as the post's own comments means a new comment, whose id the app gets back; a
  // reply goes without one.
  return c.json(place === known.comments ? { comments, my_id } : { comments })
}

postCalls.post('/:id/comment', (c) => write(c, c.req.param('id'), (comments) => comments))

// Looks among the top comments only, so a reply can't be replied to.
postCalls.post('/:id/:comment/reply', (c) =>
  write(
    c,
    c.req.param('id'),
    (comments) => comments.find(({ id }) => id === Number(c.req.param('comment')))?.sub_comments,
  ),
)

postCalls.post('/:id/items/:item', (c) => {
  const community = communityOf(c.var.member.id)
  const known = community.find(c.req.param('id'))
  // Searches the described post, so that the id is matched against the items as the app received
  // them.
  const item =
    known &&
    describePost(c, community, known).link_items?.find(({ id }) => id === Number(c.req.param('item')))
  if (!item) return refuse(c, 'item_not_found')
  return c.json({ success: true, url: `https://shop.example/item.htm?id=${item.source_id}` })
})

/** Hides or reports a post, or a comment under it. */
async function report(c: Context<SignedIn>, id: string, comment?: string) {
  const community = communityOf(c.var.member.id)
  const target = comment ? community.findComment(id, comment) : community.find(id)?.post
  if (!target) return notFound(c)
  const { is_hide, reason } = await sent<{ is_hide: boolean; reason: string }>(c)
  // Posts and comments share the two sets; the slash keeps them apart, as in 31 and 31/5.
  const key = comment ? `${id}/${comment}` : id
  if (isOwn(c.var.member, target)) return refuse(c, is_hide ? 'cannot_hide_post_own' : 'cannot_post_own')
  if (!is_hide && !reasons.includes(reason ?? ''))
    return refuseFields(c, { reason: [say(c, 'The selected reason is invalid.', '请选择原因。')] })
  // Reached only after all checks, so a refused call leaves no mark and can be sent again with a
  // proper reason.
  const done = is_hide ? community.hidden : community.reported
  if (done.has(key)) return refuse(c, is_hide ? 'hide_post_exists' : 'post_exists')
  done.add(key)
  return c.json({ success: true })
}

postCalls.post('/:id/report', (c) => report(c, c.req.param('id')))
postCalls.post('/:id/:comment/report', (c) => report(c, c.req.param('id'), c.req.param('comment')))
