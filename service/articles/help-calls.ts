/*
 * Serves the help centre: its categories, their articles, the check for remote areas and a search
 * over questions and articles. Its paths overlap with those of other article groups, so the two
 * GET calls with a category pass on what they don't know. Articles leave with their comments
 * attached, from the same lists that the comment call writes to.
 */
import { type Context, Hono } from 'hono'
import { commentsUnder } from '../articles'
import { allFaqs } from '../faqs'
import { pageOf } from '../rewards/pages'
import { refuseFields, say, sent, signedIn } from '../state'
import { describeHelp, findHelp, helpCategories, remoteAreas, searchHelp } from './help'

/**
 * The page size of the general search when the caller sends none; the lists by category are cut by
 * pageOf.
 */
const PAGE = 10

type Found = ReturnType<typeof describeHelp>

const withComments = (c: Context, article: Found) => {
  const comments = commentsUnder(c, article.handle)
  return { ...article, comments, all_comments: comments.length }
}

/** The help centre; its paths are those of all articles. */
export const helpCalls = new Hono()

// signedIn is given route by route, because this group is mounted at '/': with helpCalls.use it
// would also run for the groups registered after this one.
helpCalls.get('/articles', signedIn, (c) => c.json(helpCategories(c)))

helpCalls.get('/articles/:category', signedIn, (c, next) => {
  // Answering 404 here would cut off the groups mounted later, such as '/articles/video'.
  if (!helpCategories(c).some(({ handle }) => handle === c.req.param('category'))) return next()
  const { page, search = '' } = c.req.query()
  const found = searchHelp(c, search, c.req.param('category'))
  const { rows, ...ends } = pageOf(found, page)
  const answer = c.json({ articles: rows.map((article) => withComments(c, article)), ...ends })
  // next() gives a promise, so the answer is wrapped in one too and both ways out have the same
  // type.
  return Promise.resolve(answer)
})

helpCalls.get('/articles/:category/:handle', signedIn, (c, next) => {
  const article = findHelp(c.req.param('category'), c.req.param('handle'))
  return article ? Promise.resolve(c.json(withComments(c, describeHelp(c, article)))) : next()
})

helpCalls.post('/articles/:category/:handle/remote-areas', signedIn, async (c) => {
  const { postal_code = '' } = await sent<{ postal_code: string }>(c)
  // Spaces around the code are forgiven, here and in the lookup: ' 98000 ' is found as 98000.
  if (!/^\d{5}$/.test(postal_code.trim()))
    return refuseFields(c, { postal_code: [say(c, 'A postal code has five digits.', '邮编为五位数字。')] })
  const remote_area = remoteAreas.find((area) => area.postal_code === postal_code.trim())
  // A postcode that is not remote is a normal answer with status 200, not an error.
  return c.json(remote_area ? { remote_area } : { message: 'not_found' })
})

interface Search {
  search: string
  page: number
  records_per_page: number
  /**
   * Says which half is wanted: false for the questions, true for the articles. The caller sends
   * back the value from the last answer.
   */
  faqs_end: boolean
}

/**
 * Question and answer are searched as one text, without regard to case. A blank search finds all
 * questions.
 */
const searchFaqs = (c: Context, wanted: string) =>
  allFaqs(c).filter(({ question, answer }) =>
    `${question} ${answer}`.toLowerCase().includes(wanted.trim().toLowerCase()),
  )

/** Questions first, page by page; then the articles, from page 1 on again. */
helpCalls.post('/general-search', signedIn, async (c) => {
  const { search = '', page = 1, records_per_page = PAGE, faqs_end = false } = await sent<Search>(c)
  const found = faqs_end ? searchHelp(c, search) : searchFaqs(c, search)
  // Page 2 with 10 per page gives 20, so the rows from 10 up to 20 are cut out. With 13 found that
  // leaves three rows, and the remaining count is held at 0 instead of -7.
  const shown = page * records_per_page
  const rows = found.slice(shown - records_per_page, shown)
  const isOver = shown >= found.length
  // Running out of questions sets faqs_end but not end, which tells the caller to go on with page
  // 1 of the articles. Without a matching question this happens in the first answer. The end comes
  // when the articles have run out as well.
  return c.json({
    faqs: faqs_end ? [] : rows,
    articles: faqs_end ? (rows as Found[]).map((article) => withComments(c, article)) : [],
    remaining_records: Math.max(found.length - shown, 0),
    faqs_end: faqs_end || isOver,
    end: faqs_end && isOver,
    searchWords: [search.trim()],
  })
})
