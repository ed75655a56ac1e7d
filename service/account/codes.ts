import type { Context } from 'hono'
import { oneTimeCode } from '../demo'
import { perMember, say } from '../state'

const MOST_TRIES = 3

/** How often in a row each member was wrong. */
const mistakesOf = perMember(() => ({ count: 0 }))

/** What is wrong with a code; the third time in a row the member has to begin anew. Nothing for the right one. */
export function refusedCode(c: Context, memberId: string, code: unknown, isCurrent = true) {
  const mistakes = mistakesOf(memberId)
  if (code === oneTimeCode && isCurrent) {
    mistakes.count = 0
    return undefined
  }
  const is_back = ++mistakes.count >= MOST_TRIES
  if (is_back) mistakes.count = 0
  const message = !isCurrent
    ? say(c, 'This code has been replaced by a newer one.', '该验证码已被新的验证码取代。')
    : is_back
      ? say(c, 'Too many wrong codes. Please ask for a new one.', '验证码错误次数过多，请重新获取。')
      : say(c, 'The verification code is incorrect.', '验证码不正确。')
  return { error: true, message, ...(is_back && { is_back }) }
}
