export interface Phone {
  phone_code: string | null
  phone: string | null
}

/** One field takes both: only an e-mail address has letters. */
export const isEmailAddress = (input: string) => /[a-z]/i.test(input)

const countryCodes = ['60', '65', '86']

/** A typed number as the service wants it, which also judges it. */
export function readPhone(input: string | null): Phone {
  const digits = (input ?? '').replace(/[^0-9]/g, '')
  if (!digits) return { phone_code: null, phone: null }
  const phone_code = digits.slice(0, 2)
  // Malaysians write their own numbers without the country's code.
  if (phone_code === '01') return { phone_code: '60', phone: digits.slice(1) }
  return { phone_code, phone: countryCodes.includes(phone_code) ? digits.slice(2) : digits }
}

/** The number beside its chosen country, should the member have typed a country's code once more. */
export function withoutCountryCode(typed: string | null, chosen: string): string | null {
  const digits = (typed ?? '').replace(/[^0-9]/g, '')
  // 8612 3456 is a whole number in Singapore.
  if (chosen === '65' && /^86\d{6}$/.test(digits)) return digits
  return digits.replace(new RegExp(`^(${countryCodes.join('|')})`), '') || null
}

/** "+60 3 5550 0100" as Malaysians write it among themselves: "03-5550 0100". */
export const localForm = (number: string) => number.replace(/^\+60\s*(\d+)\s/, '0$1-')
