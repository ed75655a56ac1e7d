/*
 * Turns an order into the lines of its two price lists, one for the goods and one for the
 * shipping. Both leave out lines that don't apply and end with the same balance line. Amounts for
 * goods are labelled CNY or MYR outright, while shipping and balances use the order's own
 * currency.
 */
import type { AmountLine } from '@/components/Invoice/AmountLines.vue'
import { t } from '@/i18n'
import { decimal, plainNumber, twoDecimals } from '@/records/money'
import {
  isChargedAtOnce,
  linesSums,
  orderFreight,
  orderSums,
  ownLine,
  servicesSum,
  type OrderLine,
  type ShopOrder,
} from '@/records/order'
import type { OrderDetail } from './use-order'

const cny = (amount: number) => `CNY ${twoDecimals(amount)}`
const myr = (amount: number) => `MYR ${twoDecimals(amount)}`

/** Still due in red, too much in yellow; nothing where all is even. */
function balanceLine(currency = 'MYR', balance = 0): AmountLine[] {
  // A balance of 100 gives a red line; -3.5 gives a yellow "MYR -3.50", with its sign kept.
  if (!balance) return []
  const label = t('shipments.shipments_details.shipping_cost_details.balance')
  const tone = balance > 0 ? 'color-red' : 'color-yellow'
  return [{ label, amount: `${currency} ${twoDecimals(balance)}`, tone }]
}

/** How an order's total is made up. */
export function orderAmounts({ order, ...detail }: OrderDetail, lines: OrderLine[]): AmountLine[] {
  const { shipping_freight, shipping_price, subtotal_price, total_price, total_pay } = order
  const sums = linesSums(lines)
  // Both sums are in MYR and serve twice: as lines of their own, and to be taken off the subtotal
  // below.
  const checking = servicesSum(detail.checking_services)
  const packaging = servicesSum(detail.packaging_services)
  const freight = orderFreight(shipping_freight)
  const [price, paid] = [decimal(total_price), decimal(total_pay)]

  // An order charged at once shows its package and shipping fee, any other its local shipping and
  // services. Local shipping is left out when it is 0, but a service that was ordered keeps its
  // line even if it costs nothing. Entries that don't apply are false or undefined until the
  // filter below.
  const ways: (AmountLine | false | undefined)[] = isChargedAtOnce(order)
    ? [
        {
          label: t('mercato_order.package'),
          amount: freight ? (freight.packing ? t(freight.packing) : ownLine) : '',
        },
        { label: t('mercato_order.shipping_fee'), amount: `MYR ${shipping_price}` },
      ]
    : [
        sums.shipping !== 0 && {
          label: t('shop.local_shipping'),
          note: '(CNY)',
          amount: cny(sums.shipping),
        },
        Boolean(detail.checking_services?.length) && {
          label: t('shop.checking_service_price'),
          note: '(MYR)',
          amount: myr(checking),
        },
        Boolean(detail.packaging_services?.length) && {
          label: t('shipments.extra_services'),
          note: '(MYR)',
          amount: myr(packaging),
        },
      ]
  // The subtotal includes the services: 100.00 less 5.00 for checking and 20.00 for packaging
  // leaves 75.00 for the goods. The total line shows what has been paid, and counts as paid only
  // when that equals the price. If more was paid than the price, the line is dropped and the
  // balance alone tells of it.
  return [
    ...ways.filter((line) => !!line),
    { label: t('mercato_order.item_price'), note: '(CNY)', amount: cny(sums.goods) },
    {
      label: t('mercato_order.total_product'),
      note: `(MYR)${order.rate ? ` (${t('shop.rate')} ${order.rate})` : ''}`,
      amount: myr(plainNumber(decimal(subtotal_price) - checking - packaging)),
    },
    { label: t('mercato_order.service_charge'), note: `(${t('shop.free')})`, amount: 'MYR 0.00' },
    ...(price >= paid
      ? [
          {
            label: t('shipments.shipments_details.shipping_cost_details.total'),
            amount: myr(paid),
            isTotal: true,
            isPaid: price === paid,
          },
        ]
      : []),
    ...balanceLine(order.currency_code, order.balance),
  ]
}

/** What the way to the member costs; nothing while there is no price, or it was charged with the goods. */
export function shippingAmounts(order: ShopOrder): AmountLine[] {
  const { freight, freightPaid } = orderSums(order)
  if (isChargedAtOnce(order) || freight === 0) return []
  const inCurrency = (amount: number) => `${order.currency_code} ${twoDecimals(amount)}`
  // With a freight of 50 and 20 of it paid, there is a fee of 50.00, a payment of 20.00 and then
  // the balance. Once both are equal, the fee line alone is marked as paid and the payment line is
  // left out.
  const isPaid = freight === freightPaid
  return [
    { label: t('mercato_order.shipping_fee'), amount: inCurrency(freight), isPaid },
    ...(isPaid
      ? []
      : [
          {
            label: t('shipments.shipments_details.shipping_cost_details.pay'),
            amount: inCurrency(freightPaid),
          },
        ]),
    ...balanceLine(order.currency_code, order.shipments_balance),
  ]
}
