/*
 * Turns a pay order into the blocks its detail screen shows, each with labelled lines and a text
 * to copy. The first and the last block are there for every order; those between depend on the
 * order's fields. The inner `block` does the shared work of translating labels, filling gaps and
 * building the copied text.
 */
import { t, textOr } from '@/i18n'
import { orderNumber, type PayOrder } from '@/records/daifu'
import type { Decimal } from '@/records/money'
import { dayTime } from './day-time'
import { typeName } from './type-name'

export interface Block {
  key: string
  icon: string
  title: string
  lines: { label: string; value: string; isPlain?: boolean }[]
  /** What its copy button takes. */
  copied: string
}

/**
 * A tuple, so the order counts: the name is a key under `alipay_transaction`, not the label
 * itself.
 */
type Line = [name: string, value: string | number | null | undefined, isPlain?: true]

/** What is told about an application, part by part. */
export function blocksOf(order: PayOrder): Block[] {
  const text = (name: string) => t(`alipay_transaction.${name}`)
  // A missing amount gives an empty string, which `block` then shows as “-”; the currency never
  // stands alone.
  const ringgit = (amount?: Decimal) => (amount ? `MYR ${amount}` : '')

  function block(
    key: string,
    icon: string,
    title: string,
    lines: Line[],
    copied?: (string | null | undefined)[],
  ): Block {
    const shown = lines.map(([name, value, isPlain]) => ({
      label: text(name),
      value: String(value || '-'),
      isPlain,
    }))
    // Used when no `copied` list is given. A given list is copied without labels, and a null in it
    // leaves an empty line, so the phone stays on the second line even without an e-mail.
    const asShown = shown.map(({ label, value }) => `${label}: ${value}`)
    return {
      key,
      icon,
      title,
      lines: shown,
      copied: (copied ?? asShown).map((line) => line ?? '').join('\n'),
    }
  }

  const { type, reason_process, alipay_email, alipay_phone, member_account_name, paid_at } = order
  const name = typeName(type)
  // A condition that fails leaves a falsy value in the list, which the filter at the end removes.
  return [
    block('alipay', 'fas fa-file-lines', `${name} ${orderNumber(order.id)}`, [
      ['type', name],
      ['track_no', order.track_no],
      ['time', dayTime(order.created_at)],
    ]),
    reason_process &&
      block('reasonProcess', 'fas fa-circle-exclamation', text('fail_reason'), [
        ['fail_reason', textOr(`alipay_transaction.${reason_process}`, text('other'))],
        ['remark', order.remark],
        ['time', dayTime(order.processed_at)],
      ]),
    type === 'pay' &&
      block(
        'daifu',
        'fas fa-hand-holding-dollar',
        text('daifu_detail'),
        [
          ['alipay_email', alipay_email, true],
          ['alipay_phone', alipay_phone],
        ],
        [alipay_email, alipay_phone],
      ),
    member_account_name &&
      block(
        'payment',
        'fas fa-building-columns',
        text('payment_detail'),
        [
          ['member_account_name', member_account_name],
          ['paid_at', dayTime(paid_at)],
        ],
        [member_account_name, paid_at],
      ),
    block('transaction', 'fas fa-coins', text('price_detail'), [
      ['total_cny', order.total_cny],
      ['transaction_fee', ringgit(order.transaction_fee)],
      ['total_credit', ringgit(order.total_credit)],
      ['total_myr', ringgit(order.total_myr)],
    ]),
  ].filter((one): one is Block => Boolean(one))
}
