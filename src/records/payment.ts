import { decimal, plainNumber, twoDecimals, type Decimal } from './money'
import { recurringPrice } from './pro-subscription'

/** How a member pays: "wallet", "tng", …, or the code of an online bank, which begins with a capital letter. */
export type PaymentMethod = string

export const isBank = (method?: PaymentMethod | null) => /^[A-Z]/.test(method ?? '')

/** A card that the member has saved: a MasterCard or a Visa. */
export interface SavedCard {
  id: number
  type: 'mc' | 'vs'
  /** Its last digits. */
  num: string
  token: string
}

/** An account of the member's at an e-wallet or a bank that payments can be taken from. */
export interface LinkedAccount {
  login_id: string
}

/** A bank that can be paid with online; its status is "A" while it answers. */
export interface OnlineBank {
  name: string
  status: string
  img?: string | null
}

/** What the member has to pay with. */
export interface MeansOfPayment {
  /** By their codes. */
  banks: Record<string, OnlineBank>
  credit: Decimal
  credit_cards: SavedCard[]
  maybank_account: LinkedAccount | null
  tng_account: LinkedAccount | null
}

export const masked = (lastDigits: string) => `**** **** **** ${lastDigits}`

const eWallets = ['boost', 'tng', 'setel', 'grab']
const cards = ['mc', 'vs', 'card']
export const isOnlineBanking = (method?: PaymentMethod) => isBank(method) || method === 'toyyibpay'

/** What the app can start a payment with. The shop remembers some more. */
export const isStartable = (method?: PaymentMethod | null) =>
  isBank(method) ||
  [...eWallets, ...cards, 'wallet', 'bank_transfer', 'duitnow', 'toyyibpay'].includes(method ?? '') ||
  ['tng_ap', 'maybank', 'recurring'].includes(method ?? '')

/** The next payment may begin with it. */
export const isRemembered = (method: PaymentMethod) => !['wallet', 'recurring', 'mc', 'vs'].includes(method)

const percent = (amount: number, rate: number) => Number(twoDecimals((amount * rate) / 100))

export const isFree = (method?: PaymentMethod) => ['wallet', 'duitnow'].includes(method ?? '')

/** What a method costs, in ringgit. */
export function transactionFee(method: PaymentMethod | undefined, amount: number): number {
  if (!method) return 0
  if (eWallets.includes(method)) return amount < 50 ? 0.5 : percent(amount, 1)
  if (method === 'tng_ap') return amount < 50 ? 0.5 : percent(amount, 1.2)
  if (method === 'maybank') return amount < 200 ? 0.8 : 0
  if (isOnlineBanking(method)) return amount < 200 ? 1.2 : 0
  if (cards.includes(method)) return Math.max(percent(amount, 3), 1.2)
  return method === 'bank_transfer' ? 1 : 0
}

/** The fee in short, as it stands beside its name: a rate, a price or "free". */
export function feeLabel(method: PaymentMethod | undefined, amount: number): string | undefined {
  if (eWallets.includes(method ?? '')) return '1%'
  if (method === 'tng_ap') return '1.2%'
  if (cards.includes(method ?? '')) return '3%'
  if (method !== 'maybank' && !isBank(method)) return undefined
  const fee = transactionFee(method, amount)
  return fee ? `RM ${twoDecimals(fee)}` : 'free'
}

/** The keys of the sentence that explains the fee, and of the name that it begins with. */
export function feeNote(method: PaymentMethod = ''): { name?: string; text: string } | undefined {
  if (eWallets.includes(method)) return { name: `transaction_fee.${method}`, text: 'tng_boost_charge' }
  if (cards.includes(method)) return { text: 'card_charge' }
  if (isOnlineBanking(method)) return { text: 'is_fpx_charge' }
  const texts: Record<string, string> = {
    bank_transfer: 'bank_transfer_charge',
    maybank: 'm2u_charge',
    tng_ap: 'tng_ap_charge',
  }
  return texts[method] ? { text: texts[method] } : undefined
}

/** What a payment comes to, fee and all. A transfer into the wallet arrives with its fee taken out. */
export function totalOf(method: PaymentMethod | undefined, amount: number, isTopup: boolean): number {
  if (!amount) return 0
  const fee = transactionFee(method, amount)
  if (method === 'bank_transfer' && isTopup) return Math.max(plainNumber(amount - fee), 0)
  return plainNumber(amount + fee)
}

/** The wallet's balance after a top-up. */
export const balanceAfter = (balance: Decimal, method: PaymentMethod | undefined, amount: number) =>
  plainNumber(decimal(balance) + (method === 'bank_transfer' ? totalOf(method, amount, true) : amount))

/** These take no less than two ringgit. */
export const isTooLittle = (method: PaymentMethod, amount: number) =>
  ['mc', 'vs', 'bank_transfer'].includes(method) && amount < 2

/** A subscription that renews itself costs a tenth less. */
export const withRecurringDiscount = (amount: number) => Number(twoDecimals(recurringPrice(amount)))

/** What is missing to the next whole ringgit, as text; nothing where the member isn't asked to give it. */
export function roundUpDonation(total: number, method: PaymentMethod, balance: Decimal): string | undefined {
  const whole = Math.ceil(total)
  if (whole === total || ['bank_transfer', 'duitnow', 'tng_ap'].includes(method)) return undefined
  if (method === 'wallet' && decimal(balance) < whole) return undefined
  return twoDecimals(whole - total)
}

/** The ways that are offered beside the member's own accounts and cards; those that are closed come last. */
export function offeredMethods(
  isTopup: boolean,
  closed: PaymentMethod[],
  isRecurring: boolean,
): PaymentMethod[] {
  const banking = closed.includes('fpx') ? 'toyyibpay' : 'fpx'
  const all = ['duitnow', 'tng', 'boost', 'setel', 'grab', 'card', banking, 'bank_transfer']
  if (!isTopup) all.unshift('wallet')
  const isClosed = (method: PaymentMethod) => closed.includes(method)
  const methods = [...all.filter((method) => !isClosed(method)), ...all.filter(isClosed)]
  if (isRecurring) methods.splice(1, 0, 'recurring')
  return methods
}

const icons: Record<string, string> = {
  duitnow: 'bank_transfer',
  tng_ap: 'tng',
  mc: 'mastercard',
  vs: 'visa',
}

/** A method's picture; some have only a sign. */
export function methodPicture(method: PaymentMethod): string | undefined {
  if (method === 'toyyibpay' || method === 'fpx') return 'static/bank_fpx.png'
  return methodSign(method) ? undefined : `static/banks/icons/${icons[method] ?? method}.png`
}

export function methodSign(method?: PaymentMethod): string | undefined {
  if (!method) return 'fas fa-money-check-dollar'
  const signs: Record<string, string> = {
    wallet: 'fas fa-wallet',
    bank_transfer: 'fas fa-building-columns',
    recurring: 'fas fa-credit-card',
  }
  return signs[method]
}
