import type { ApiFailure } from './failure'

const unusable = (status: number, answer: unknown): ApiFailure => ({ status, error: JSON.stringify(answer) })

/** The answer, if it holds the fields that the screen stands on; without them the call has failed. */
export async function holding<T>(asked: Promise<T>, ...fields: (keyof T & string)[]): Promise<T> {
  const answer = await asked
  if (fields.some((field) => answer?.[field] === undefined || answer[field] === null))
    throw unusable(200, answer)
  return answer
}

/** The answer, if it tells a success. Some refusals come as answers, perhaps with their code. */
export async function accepted<T extends { success?: unknown }>(asked: Promise<T>): Promise<T> {
  const answer = await asked
  if (!answer?.success) throw unusable(400, answer)
  return answer
}
