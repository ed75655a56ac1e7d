/*
 * Serves the member survey and takes in the answers. A submission is checked question by question
 * with faultIn, then each entry is reshaped by stored and kept under the survey's id in the
 * member's own map. The GET call returns the questions together with those kept answers, or an
 * empty list if there are none. An id already in the map can't be submitted again, which holds for
 * 13 from the start.
 */
import { type Context, Hono } from 'hono'
import type { StoredAnswers, Survey, SurveyEntry, SurveyQuestion } from '../../src/records/survey'
import { perMember, refuse, say, sent, type SignedIn, signedIn } from '../state'

const memberDay = (c: Context): Survey => ({
  name: say(c, 'How do you like shipping with us?', '你对我们的集运服务满意吗？'),
  questions: [
    {
      type: 'mcq',
      title: say(c, 'How do you ship most often?', '你最常用哪种运输方式？'),
      required: true,
      options: [say(c, 'By air', '空运'), say(c, 'By sea', '海运')],
      other: true,
    },
    {
      type: 'checkbox',
      title: say(c, 'What do you buy?', '你都买些什么？'),
      required: true,
      options: [say(c, 'Clothes', '服装'), say(c, 'Furniture', '家具'), say(c, 'Electronics', '电子产品')],
      other: true,
    },
    {
      type: 'textarea',
      title: say(c, 'What could we do better?', '我们还可以改进什么？'),
      required: true,
      min: 10,
      max: 200,
    },
    { type: 'club_member', title: say(c, 'Which club are you in?', '你加入了哪个团？'), required: false },
  ],
})

/** Survey 13 was answered last year. */
const earlier = {
  opt0: 1,
  opt1: { 0: 0, 1: 2, other: 'Books' },
  opt2: 'Faster answers in the evening, please.',
  opt3: '',
}
const answersOf = perMember(() => new Map<string, StoredAnswers>([['13', earlier]]))

/** Survey 14 has ended, 15 is still to come. */
const closed: Record<string, string> = { 14: 'survey_ended', 15: 'survey_not_start' }

export const surveyCalls = new Hono<SignedIn>()

surveyCalls.get('/:id', signedIn, (c) => {
  const { id } = c.req.param()
  if (closed[id]) return refuse(c, closed[id])
  if (!['12', '13'].includes(id)) return c.json({ message: 'Not found.' }, 404)
  return c.json({ survey: memberDay(c), answers: answersOf(c.var.member.id).get(id) ?? [] })
})

/** What is wrong with an answer. */
function faultIn({ type, required, min = 0, max = Infinity }: SurveyQuestion, entry?: SurveyEntry) {
  const text = typeof entry === 'string' ? entry.trim() : undefined
  // Object() turns a missing entry into an empty object and leaves a real one as it is, so the
  // fields can be read without a check for undefined.
  const choice = Object(entry) as { options?: unknown; other_content?: string }
  // Brings one option and a list of options into the same form. Only '' is dropped, since option 0
  // is a valid choice that a plain truthiness test would lose.
  const chosen = [choice.options ?? []].flat().filter((option) => option !== '')
  if (required && !text && chosen.length === 0) return 'is_required'
  if (chosen.includes('other') && (choice.other_content ?? '').trim().length < 5) return 'invalid_other'
  // Lengths are measured on trimmed text, and an optional text left empty passes.
  if (type === 'textarea' && text && text.length < min) return 'invalid_min'
  return type === 'textarea' && text && text.length > max ? 'invalid_max' : undefined
}

/** As the app finds it again later. */
function stored(entry?: SurveyEntry): unknown {
  if (!entry || typeof entry === 'string') return entry
  const { options, other_content } = entry
  if (!Array.isArray(options)) return options === 'other' ? other_content : options
  // Spreading the list makes its positions the keys: [0, 2, 'other'] with 'Books' becomes { 0: 0,
  // 1: 2, other: 'Books' }, the same form as the earlier answers above.
  const places = options.filter((option) => option !== 'other')
  return { ...places, ...(options.includes('other') && { other: other_content }) }
}

surveyCalls.post('/:id', signedIn, async (c) => {
  const { id } = c.req.param()
  const answers = answersOf(c.var.member.id)
  if (closed[id]) return refuse(c, closed[id])
  if (answers.has(id)) return refuse(c, 'submitted')
  const { question = [] } = await sent<{ question: SurveyEntry[] }>(c)
  const { questions } = memberDay(c)
  // Runs over the questions and not the entries, so an answer that was left out is checked as
  // well.
  const faults = questions.map((asked, place) => faultIn(asked, question[place]))
  const first = faults.findIndex(Boolean)
  // Reports the first fault alone; num counts from 1.
  if (first >= 0) return c.json({ error: faults[first], num: first + 1 }, 400)
  answers.set(id, Object.fromEntries(question.map((entry, place) => [`opt${place}`, stored(entry)])))
  return c.json({ success: true })
})
