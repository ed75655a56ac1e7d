import { isRefusal, mayBeDone, readFailure, type ApiFailure } from './failure'

const unusable = (status: number, answer: unknown): ApiFailure => ({ status, error: JSON.stringify(answer) })

/** The answer, if it holds the fields that the screen stands on; without them the call has failed. */
export async function holding<T>(asked: Promise<T>, ...fields: (keyof T & string)[]): Promise<T> {
  const answer = await asked
  if (fields.some((field) => answer?.[field] === undefined || answer[field] === null))
    throw unusable(200, answer)
  return answer
}

/** Some refusals come as answers. */
function saysNo(answer: unknown) {
  // A yes may also be a mere word or number.
  const told = Object(answer) as { success?: unknown; error?: unknown }
  return ('success' in told && !told.success) || Boolean(told.error)
}

/** The answer, if it tells a success; one that says neither yes nor no leaves open what was done. */
export async function accepted<T extends { success?: unknown }>(asked: Promise<T>): Promise<T> {
  const answer = await asked
  if (answer?.success) return answer
  throw unusable(saysNo(answer) ? 400 : 200, answer)
}

/** For calls whose answer need not tell a success: it is a yes unless it says no. */
export async function unlessRefused(asked: Promise<unknown>): Promise<true> {
  const answer = await asked
  if (saysNo(answer)) throw unusable(400, answer)
  return true
}

/** The same for calls that are done even if their answer can't be read. */
export const carriedOut = (asked: Promise<unknown>) =>
  unlessRefused(
    asked.catch((cause: unknown) => {
      const { status } = readFailure(cause)
      if (status < 200 || status >= 300) throw cause
    }),
  )

/**
 * For what moves money, spends, signs or creates something. A failure that is no refusal must not invite to a second
 * try: the member is told that it may have gone through, and `look` leads to where it can be seen.
 */
export async function orLook<T>(asked: Promise<T>, look: () => unknown): Promise<T> {
  try {
    return await asked
  } catch (cause) {
    const { status } = readFailure(cause)
    throw mayBeDone({ status }) ? ({ status, error: '', look } satisfies ApiFailure) : cause
  }
}

/**
 * Asks for `renew` when a request failed without a reason: it may have been carried out all the same. Once the session
 * has ended, nothing more is asked.
 */
export async function orRenew<T>(asked: Promise<T>, renew?: () => void): Promise<T> {
  try {
    return await asked
  } catch (cause) {
    const { isSignedOut } = Object(cause) as Partial<ApiFailure>
    if (!isSignedOut && !isRefusal(readFailure(cause))) renew?.()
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
