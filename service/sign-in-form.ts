/*
 * Field checks for the sign-in, registration and password reset forms. Each check only reads the
 * form and returns a map from field name to texts, where an empty map means that nothing is wrong.
 * Callers can therefore spread several results into one map and ask isRefused once before they
 * answer.
 */
import type { Context } from 'hono'
import type { Phone } from './accounts'
import { oneTimeCode } from './demo'
import { say } from './state'

/** What the forms of sign-in, registration and password reset send; fields without a value come as null. */
export interface SignInForm extends Phone {
  email: string
  password: string
  confirm_password: string
  otp: string
  temp_token: string
  first_name: string
  last_name: string
  gender: 'M' | 'F'
}

type Form = Partial<SignInForm>
export type Messages = Record<string, string[]>

export const isRefused = (messages: Messages) => Object.keys(messages).length > 0

export const checkFilled = <Name extends string>(
  c: Context,
  form: Partial<Record<Name, unknown>>,
  ...fields: Name[]
): Messages =>
  Object.fromEntries(
    fields
      .filter((field) => !form[field])
      .map((field) => [field, [say(c, 'This field is required.', '此栏必填。')]]),
  )

export function checkPhone(c: Context, { phone_code, phone }: Form): Messages {
  // Code and number are tested as one string: 60 and 123456789 become 60123456789, which fits 601
  // and eight more digits. A missing part turns into the word "undefined" or "null" and fails, so
  // no separate check for empty fields is needed.
  const isPlausible = /^(601\d{8,9}|65[3689]\d{7}|861\d{10})$/.test(`${phone_code}${phone}`)
  return isPlausible ? {} : { phone: [say(c, 'This phone number is not valid.', '手机号码无效。')] }
}

export function checkCode(c: Context, form: Form): Messages {
  if (!form.otp) return checkFilled(c, form, 'otp')
  return form.otp === oneTimeCode
    ? {}
    : { otp: [say(c, 'The verification code is incorrect.', '验证码不正确。')] }
}

/** The one rule for passwords, as the app tells it below the field; what is wrong comes under the form's own names. */
export function checkNewPassword<Name extends string>(
  c: Context,
  form: Partial<Record<Name, unknown>>,
  name: Name,
  confirmName: Name,
): Messages {
  const [password, confirmation] = [form[name], form[confirmName]]
  // Passing both names lets checkFilled report just the empty ones. Format comes next and equality
  // last, so a badly formed password is never also reported as a mismatch.
  if (!password || !confirmation) return checkFilled(c, form, name, confirmName)
  if (!/^[a-z0-9]{6,}$/i.test(String(password)))
    return {
      [name]: [
        say(
          c,
          'Use at least 6 letters or digits, and nothing else.',
          '请使用至少 6 个字母或数字，不含其他符号。',
        ),
      ],
    }
  return password === confirmation
    ? {}
    : { [confirmName]: [say(c, 'The passwords do not match.', '两次输入的密码不一致。')] }
}
