export interface SurveyQuestion {
  type: string
  title: string
  required?: boolean
  /** Bounds for the length of a text. */
  min?: number
  max?: number
  options?: string[] | null
  /** Offers a choice of one's own too. */
  other?: boolean
}

export interface Survey {
  name: string
  questions: SurveyQuestion[]
}

/** A choice is told by its place among the options. */
type Choice = number | 'other' | ''

export interface OneChoice {
  options: Choice
  other_content: string
}
export interface SeveralChoices {
  options: Choice[]
  other_content: string
}

/** What is sent for a question; nothing for one of a kind that the app doesn't know. */
export type SurveyEntry = string | OneChoice | SeveralChoices | null

/** By "opt" and the question's place; empty until the member has answered. */
export type StoredAnswers = Record<string, unknown> | unknown[] | null | undefined

export const isAnswered = (answers: StoredAnswers) => Object.keys(answers ?? {}).length > 0

const isPlace = (value: unknown) => /^\d+$/.test(String(value ?? ''))

function oneChoice({ options }: SurveyQuestion, stored: unknown): OneChoice {
  if (isPlace(stored))
    return { options: Number(stored) in (options ?? []) ? Number(stored) : '', other_content: '' }
  return stored ? { options: 'other', other_content: String(stored) } : { options: '', other_content: '' }
}

function severalChoices({ options }: SurveyQuestion, stored: unknown): SeveralChoices {
  const { other, ...chosen } = Object(stored) as Record<string, unknown>
  const places = Object.values(chosen).filter(isPlace).map(Number)
  const ticked: Choice[] = (options ?? []).map((_, place) => place).filter((place) => places.includes(place))
  return { options: other ? [...ticked, 'other'] : ticked, other_content: String(other || '') }
}

/** The form of a survey, filled in with what the member answered before. */
export function surveyForm({ questions }: Survey, answers: StoredAnswers): SurveyEntry[] {
  const stored = Object(answers) as Record<string, unknown>
  return questions.map((question, place) => {
    const answer = stored[`opt${place}`]
    if (question.type === 'mcq') return oneChoice(question, answer)
    if (question.type === 'checkbox') return severalChoices(question, answer)
    return ['textarea', 'club_member'].includes(question.type) ? String(answer ?? '') : null
  })
}
