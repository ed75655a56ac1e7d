/*
 * Serves the lists of posts, the form that writes and edits them, and the author's page with its
 * earnings. The handlers fetch the member's Community, pick posts from it, cut out a page with
 * pageOf and describe just those rows. Forms go through read(), which gives either a seed or
 * errors; publishing adds a new post, while editing changes the existing seed in place. The
 * handlers need a member in the context, and authorCalls adds signedIn for that itself.
 */
import { Hono } from 'hono'
import { hashtagsIn } from '../../src/records/hashtag'
import type { LinkedItem } from '../../src/records/post'
import { picture } from '../picture'
import { pageOf } from '../rewards/pages'
import { shopOf } from '../shop/store'
import { refuse, refuseFields, say, sent, signedIn, type SignedIn } from '../state'
import { AMOUNT } from './earnings'
import { communityOf, describePost, typedText } from './store'
import type { PostSeed } from './seed'

/** Lists of posts, and what their authors write. */
export const writingCalls = new Hono<SignedIn>()

writingCalls.get('/', (c) => {
  const { page, status, hash, search = '' } = c.req.query()
  const community = communityOf(c.var.member.id)
  const words = search.toLowerCase()
  // A hash has to equal a whole tag and makes the search words irrelevant. A search matches any
  // part of title, text or tag. Both languages are looked through, so a Chinese word finds a post
  // shown in English, and an empty search lets everything pass.
  const found = community.readable.filter(({ seed }) => {
    const tags = seed.keywords.flat().map((tag) => tag.toLowerCase())
    if (hash !== undefined) return tags.includes(hash.toLowerCase())
    return [...seed.title, ...seed.text, ...tags].some((text) => text.toLowerCase().includes(words))
  })
  // Sorts in place, which is harmless to the community's order because filter made a new array.
  // The view counts are there because every post's record is filled in when it is started.
  if (status === 'trending') found.sort((one, other) => other.post.total_view! - one.post.total_view!)
  const { rows, end } = pageOf(found, page)
  const posts = rows.map((known) => describePost(c, community, known))
  return c.json({ posts, end, cart_quantity: shopOf(c.var.member.id).cart.length })
})

writingCalls.get('/bookmarks', (c) => {
  const community = communityOf(c.var.member.id)
  const marked = community.posts.filter(({ post }) => post.is_bookmark)
  const { rows, end } = pageOf(marked, c.req.query('page'))
  const bookmarks = rows.map((known) => {
    const post = describePost(c, community, known)
    // A bookmark has an id apart from its post's: post 24 becomes bookmark 50024.
    return { id: 50_000 + post.id, post: { ...post, image_url: post.cover_img } }
  })
  return c.json({ bookmarks, end })
})

writingCalls.get('/statements', (c) => {
  const { statements } = communityOf(c.var.member.id).earnings
  return c.json({ statements: pageOf(statements, c.req.query('page')).rows })
})

// Counts each keyword in the asker's language over all posts, then lists the matching ones, most
// used first. Equal totals keep the order in which they were met, beginning with the newest post.
// The found flag asks for the whole word, ignoring case: "tip" may list "tips" and still be
// reported as not found.
writingCalls.get('/keywords', (c) => {
  const wanted = (c.req.query('search') ?? '').toLowerCase()
  const totals = new Map<string, number>()
  for (const { seed } of communityOf(c.var.member.id).posts)
    for (const keyword of seed.keywords) {
      const word = say(c, ...keyword)
      totals.set(word, (totals.get(word) ?? 0) + 1)
    }
  const keywords = [...totals]
    .filter(([word]) => word.toLowerCase().includes(wanted))
    .map(([keyword, total]) => ({ keyword, total }))
    .sort((one, other) => other.total - one.total)
  return c.json({
    keywords,
    found: !wanted || keywords.some(({ keyword }) => keyword.toLowerCase() === wanted),
  })
})

/** Links name their item by its number. */
writingCalls.post('/taobao-item', async (c) => {
  const { link = '' } = await sent<{ link: string }>(c)
  // Takes the digits after "?id=" or "&id=", so a parameter that merely ends in "id" doesn't
  // count. An id ending in 6201 gives number 6201, item 606201, picture 6201 % 40 = 1 and is_tmall
  // 1. Title and prices are the same for every link.
  const source_id = /[?&]id=(\d+)/.exec(link)?.[1]
  if (!source_id) return refuse(c, 'item_not_found')
  const number = Number(source_id.slice(-4))
  const item: LinkedItem = {
    id: 600_000 + number,
    source_id,
    title: say(c, 'Ceramic cup with a lid, 350 ml', '带盖陶瓷杯 350 毫升'),
    image: picture(number % 40, '', 200, 200),
    price: '39.90',
    price_original: '59.00',
    is_tmall: number % 2,
  }
  return c.json({ item })
})

interface Written {
  images: { base64: string }[]
  title: string | null
  description: string | null
  type: PostSeed['type']
  link_items: LinkedItem[]
}

/** The post that a form makes, or what is missing in it. */
function read(form: Partial<Written>, missing: string) {
  // The defaults step in for absent fields only; a null title or description reaches the checks
  // below.
  const { images = [], title, description, type = 'share', link_items: items = [] } = form
  // Gathers all missing fields before answering, so the form can mark them together. Blanks alone
  // count as missing.
  const errors: Record<string, string[]> = {}
  if (images.length === 0) errors.images = [missing]
  if (!title?.trim()) errors.title = [missing]
  if (!description?.trim()) errors.description = [missing]
  if (Object.keys(errors).length > 0) return { errors }
  const tags = hashtagsIn(description!)
  // Each hashtag is cut out where it first occurs: with the tags tips and tea, "Nice cup #tips
  // #tea" leaves "Nice cup" after trimming. The tags live on as keywords, and orig keeps the typed
  // text for the editor.
  const text = tags.reduce((rest, tag) => rest.replace(`#${tag}`, ''), description!).trim()
  const seed = {
    type,
    title: [title!, title!] as [string, string],
    text: [text, text] as [string, string],
    keywords: tags.map((tag) => [tag, tag] as [string, string]),
    written: { images: images.map(({ base64 }) => base64), items, orig: description! },
  }
  return { seed }
}

writingCalls.post('/', async (c) => {
  const { seed, errors } = read(await sent<Written>(c), say(c, 'Please fill this in.', '请填写此项。'))
  if (errors) return refuseFields(c, errors)
  // The seed from the form has neither id nor author; publish adds both.
  communityOf(c.var.member.id).publish(seed)
  return c.json({ success: true })
})

writingCalls.get('/:id{\\d+}/edit', (c) => {
  const community = communityOf(c.var.member.id)
  // Looking only among the member's own posts gives someone else's post the same 404 as an unknown
  // number.
  const known = community.own.find(({ post }) => post.id === Number(c.req.param('id')))
  if (!known) return c.json({ message: 'Not found.' }, 404)
  const post = describePost(c, community, known)
  return c.json({ post: { ...post, description_orig: typedText(c, known.seed) } })
})

writingCalls.put('/:id{\\d+}', async (c) => {
  const known = communityOf(c.var.member.id).own.find(({ post }) => post.id === Number(c.req.param('id')))
  if (!known) return c.json({ message: 'Not found.' }, 404)
  // The new fields overwrite the old ones on the same seed object, so id, author, age, likes and
  // comments survive the edit. With rejected cleared, the post is described with status 1 again.
  const { seed, errors } = read(await sent<Written>(c), say(c, 'Please fill this in.', '请填写此项。'))
  if (errors) return refuseFields(c, errors)
  // Whoever mends a post that was taken down has it looked at anew.
  Object.assign(known.seed, seed, { rejected: undefined })
  return c.json({ success: true })
})

/** An author's own posts, and what they earn. */
export const authorCalls = new Hono<SignedIn>()
authorCalls.use(signedIn)

authorCalls.get('/', (c) => {
  const { limit, page } = c.req.query()
  const community = communityOf(c.var.member.id)
  const { own, earnings } = community
  // A missing, zero or unreadable limit becomes undefined, which leaves the page size to pageOf.
  const { rows, end } = pageOf(own, page, Number(limit) || undefined)
  // Once pageOf reports the end, the answer holds nothing but that flag, so a caller must not
  // expect posts in it.
  if (end) return c.json({ end })
  const { balance, statements } = earnings
  const posts = rows.map((known) => describePost(c, community, known))
  return c.json({ posts, end: false, amount: AMOUNT, balance, statements: statements.slice(0, 5) })
})
