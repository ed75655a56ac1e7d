import { decimal, plainNumber, twoDecimals } from '../../src/records/money'
import { transactionFee } from '../../src/records/payment'
import type { ParcelPhoto } from '../../src/records/parcel-services'
import type { StatementLine } from '../../src/records/statement'
import type { Withdrawal } from '../../src/records/withdrawal'
import { now } from '../parcels/days'
import { type KnownMember, perMember } from '../state'
import { findBill, type Payable } from './bills'
import { seedWallet } from './seed'

/** The service's own name for a method of the app. */
const types: Record<string, string> = {
  bank_transfer: 'bank',
  boost: 'boost_biz',
  setel: 'setelpay',
  card: 'senangpay',
  mc: 'credit',
  vs: 'credit',
}

export interface Payment {
  id: number
  member: KnownMember
  type: string
  amount: number
  fee: number
  donation: number
  /** What it pays once the money is there; a top-up pays nothing. */
  invoices: number[]
  state: 'pending' | 'paid' | 'refused'
  created_at: string
  bank_code?: string
  bank_name?: string
  attachment?: string
  service?: ParcelPhoto
}

/** The fields of a payment as the app sends them. */
export interface PayForm {
  amount: number
  donation_amount?: string
  /** For a shop order with its shipments, several joined by commas. */
  invoice_id?: number | string
  ids?: number[]
  fpx_bank_code?: string
}

let lastPayment = 940_000

type Entry = Pick<StatementLine, 'record_type'> & Partial<StatementLine>

export class Wallet {
  /** The latest first, all of them. */
  payments: Payment[] = []
  lines: StatementLine[] = []
  withdrawals: Withdrawal[] = []

  constructor(readonly member: KnownMember) {}

  get credit() {
    return this.member.credit ?? 0
  }

  /** A movement: `in` or `out` tells how much. */
  move(entry: Entry, at = now()) {
    const balance = plainNumber(this.credit + decimal(entry.in) - decimal(entry.out))
    this.member.credit = balance
    this.lines.unshift({ ...entry, balance: twoDecimals(balance), updated_at: at })
  }

  begin(method: string, form: Partial<PayForm>, at = now()): Payment {
    const amount = decimal(form.amount)
    const payment: Payment = {
      id: ++lastPayment,
      member: this.member,
      type: form.fpx_bank_code ? 'fpx' : (types[method] ?? method),
      amount,
      fee: transactionFee(form.fpx_bank_code ?? method, amount),
      donation: decimal(form.donation_amount),
      invoices: String(form.invoice_id ?? '')
        .split(',')
        .map(Number)
        .filter(Boolean),
      state: 'pending',
      created_at: at,
      bank_code: form.fpx_bank_code,
    }
    this.payments.unshift(payment)
    return payment
  }

  /** Somebody's answer comes once: whatever is pressed later changes nothing. */
  settle(payment: Payment, isPaid: boolean, at = now()) {
    if (payment.state !== 'pending') return
    payment.state = isPaid ? 'paid' : 'refused'
    if (!isPaid) return
    const { id, type, amount, fee, invoices, donation } = payment
    // A transfer into the wallet has its fee taken out of what was sent, all others have it on top.
    const sent = type === 'bank' && invoices.length === 0 ? amount : plainNumber(amount + fee)
    const record = { id, type, transaction_fee: twoDecimals(fee) }
    this.move({ record_type: 'payment', record, in: twoDecimals(sent) }, at)
    if (fee) this.move({ record_type: 'payment', record, out: twoDecimals(fee) }, at)
    for (const invoice of invoices) {
      const bill = findBill(this.member.id, invoice)
      if (bill?.owed) this.spend(bill, type === 'recurring' ? amount : bill.owed)
    }
    this.donate(donation)
  }

  spend({ line, settle, pickup_fee = 0 }: Payable, price: number) {
    settle()
    this.move({ ...line, out: twoDecimals(price + pickup_fee) })
  }

  donate(amount: number) {
    if (amount) this.move({ record_type: 'reason', reason_locale: 'Donation 捐款', out: twoDecimals(amount) })
  }
}

export const walletOf = perMember((member) => seedWallet(new Wallet(member)))

/** A message may lead to a receipt before the wallet has been looked at. */
export const findPayment = (memberId: string, id: unknown) =>
  walletOf(memberId).payments.find((payment) => payment.id === Number(id))
