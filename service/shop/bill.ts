/*
 * Finds the order behind an invoice number and wraps it as a `Payable`, which can say what is
 * owed, describe itself and settle. The goods' remainder and the list of payable shipments are
 * worked out once, when the bill is built, and all parts of it share them. A number that no
 * order's invoice has gives undefined.
 */
import { decimal, plainNumber } from '../../src/records/money'
import { isPayable } from '../../src/records/shipment-rules'
import { now } from '../parcels/days'
import type { Payable } from '../payments/bills'
import { pay } from '../shipments/charges'
import { describeOrder, payOrder } from './orders'
import { shopOf } from './store'

/** An order's invoice, as the pay page pays it: what is due for its shipments is paid along with it. */
export function shopOrderBill(memberId: string, id: number): Payable | undefined {
  const order = shopOf(memberId).orders.find(({ invoice }) => invoice?.id === id)
  if (!order) return undefined
  // A cancelled order owes nothing for its goods, but its payable shipments still count. With a
  // price of 120.50 and 20.50 paid, 100 is due.
  const goods = order.cancelled_at ? 0 : plainNumber(decimal(order.total_price) - decimal(order.total_pay))
  const shipments = order.shipments.filter(isPayable)
  const dueFor = ({ total_price, total_pay }: (typeof shipments)[number]) =>
    plainNumber(decimal(total_price) - decimal(total_pay))
  // The goods' part is held at 0 or more, so an overpaid order does not lower the shipping: -10
  // for goods and 30 for shipments make 30 owed, not 20.
  return {
    owed: plainNumber(shipments.reduce((sum, shipment) => sum + dueFor(shipment), Math.max(goods, 0))),
    tell: () => ({
      invoice: {
        id,
        for: 'order',
        invoiceable_type: 'App\\Models\\ShopOrder',
        invoiceable: { ...describeOrder(order), shipments: undefined },
      },
      order_shipments: shipments.length ? shipments : null,
      is_shop_order: 1,
    }),
    line: {
      record_type: 'order',
      record: { id: order.id, order_no: order.order_no },
      record_id: order.id,
    },
    // Follows the same split as `owed`: goods only when something is due, then each shipment with
    // its own remainder.
    settle() {
      if (goods > 0) payOrder(order, goods)
      for (const shipment of shipments) pay(shipment, dueFor(shipment), now())
    },
  }
}
