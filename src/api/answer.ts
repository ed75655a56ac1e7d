import { isRefusal, readFailure, type ApiFailure } from './failure'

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

/** Asks for `renew` when a request failed without a reason: it may have been carried out all the same. */
export async function orRenew<T>(asked: Promise<T>, renew?: () => void): Promise<T> {
  try {
    return await asked
  } catch (cause) {
    if (!isRefusal(readFailure(cause))) renew?.()
    throw cause
  }
}

/** For forms that stand on a token: what the service has against them, but for their fields, is that it ran out. */
export async function expiring<T>(asked: Promise<T>): Promise<T> {
  try {
    return await asked
  } catch (cause) {
    const { status, fields } = readFailure(cause)
    throw status === 400 && !fields ? unusable(400, { error: 'token_expired' }) : cause
  }
}
