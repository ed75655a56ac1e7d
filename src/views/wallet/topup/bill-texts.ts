import dayjs from 'dayjs'
import ordinalDays from 'dayjs/plugin/advancedFormat'
import { lazyTrans, t, textOr } from '@/i18n'
import { chargeDays, isEInvoice, isShopOrder, type Bill, type BilledParcel } from '@/records/bill'
import { twoDecimals, type Decimal } from '@/records/money'
import type { PlanType } from '@/records/pro-subscription'

dayjs.extend(ordinalDays)

export const kindText = ({ for: kind }: Bill['invoice']) => textOr(`wallet_topup.invoice_type.${kind}`, '')

/** What is billed with a parcel or a subscription; a plan is told by its type alone. */
export const billedParcel = ({ parcel }: Bill): BilledParcel | undefined =>
  parcel && typeof parcel === 'object' ? parcel : undefined
export const billedPlan = ({ invoice, parcel }: Bill): PlanType | undefined =>
  invoice.for === 'pro_subscription' ? (parcel as PlanType) : undefined

/** The line under the page's title. */
export function subtitleOf(bill: Bill): string {
  const { track_no, name_locale } = billedParcel(bill) ?? {}
  if (track_no) return `#${track_no}`
  if (name_locale) return name_locale
  const { invoice, shipment } = bill
  if (shipment) return `${kindText(invoice)} #${shipment.id}`
  if (isShopOrder(invoice)) return `${t('mercato_order.order')} #${invoice.invoiceable?.order_no}`
  return isEInvoice(invoice) ? `${t('mercato_order.order')} #${invoice.invoiceable?.id}` : ''
}

/** What is being paid, for whoever hears of it on another screen. */
export const paidText = (bill: Bill | undefined, amount: Decimal) =>
  bill ? subtitleOf(bill) || kindText(bill.invoice) : `${t('wallet.topup')} MYR ${twoDecimals(amount)}`

/** When a plan that renews itself is charged from now on. */
export function recurringText(plan: PlanType, today = new Date()): string {
  const days = chargeDays(plan, today).map(({ day, month }) => {
    const date = dayjs(new Date(2000, month - 1, day))
    return {
      date: lazyTrans(String(day), date.format('Do')),
      month: lazyTrans(plan === 'yearly' ? date.format('MM') : String(month), date.format('MMMM')),
    }
  })
  const [first, second] = days
  if (!second) return t(`wallet_topup.recurring.${plan}_des`, first!)
  return t('wallet_topup.recurring.half_yearly_des', {
    first_date: first!.date,
    first_month: first!.month,
    second_date: second.date,
    second_month: second.month,
  })
}
