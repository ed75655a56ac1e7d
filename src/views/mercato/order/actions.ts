/*
 * Provides what can be done with an order: paying it, going to a parcel or shipment, cancelling it
 * and copying its details as text. The order and the tab come in as functions, so each action
 * reads them when it is tapped and not when the screen was set up. Ways that lead to a single
 * shipment or parcel first store the tab in `localStorage`, for the screen to open on it again.
 * Cancelling runs through a shared action, whose `busy` is handed on to the screen.
 */
import { accepted, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from '@/helpers/action'
import { copy } from '@/helpers/clipboard'
import { errorDialog } from '@/helpers/dialogs'
import { hasOpenSheet, naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open, returnTo } from '@/navigation'
import { recipientName } from '@/records/address'
import type { ShopOrder } from '@/records/order'
import type { Shipment } from '@/records/shipment'

export type OrderActions = ReturnType<typeof useOrderActions>

/** What a member can do with the order on show. `tab` is where they come back to. */
export function useOrderActions(current: () => ShopOrder, tab: () => string, renew: () => unknown) {
  const { act, busy } = useAction({ isLasting: true })
  const { isHere, whileHere } = useHere()
  const keepTab = () => localStorage.setItem('order_tab', tab())

  /** The order, with its shipments. */
  function pay() {
    // Shipments without an invoice add nothing: invoices 601 and 602 and a third shipment with
    // none give [601, 602]. Without an invoice of the order's own, nothing opens.
    const { invoice, shipments } = current()
    const ids = (shipments ?? []).flatMap((shipment) => shipment.invoice?.id ?? [])
    if (invoice) void open('wallet-topup', { params: { invoice_id: invoice.id, ids } })
  }

  // A shipment that has no invoice yet is paid by way of the order.
  function payShipment({ invoice }: Shipment) {
    if (!invoice) return pay()
    keepTab()
    void open('wallet-topup', { params: { invoice_id: invoice.id } })
  }

  function leaveFor(screen: 'parcels-detail' | 'shipments-detail', { id }: { id: number }) {
    keepTab()
    void open(screen, { params: { id } })
  }

  async function cancel({ id, order_no }: ShopOrder) {
    const named = naming(order_no)
    const call = path`shops/orders/${order_no}/cancel`
    const asked = () => accepted($http.post<{ success?: boolean }>(call, { id }))
    // The answer may come after the member has left; the order is then not loaded again.
    const answer = await act(() => orRenew(asked(), () => isHere() && renew()))
    if (!answer) return
    const text = t('swal.text.cancelled', { name: t('common.shop_order') })
    // An enquiry may be in the middle of being written.
    const goOn = whileHere(() => (hasOpenSheet() ? renew() : returnTo('mercato-order')))
    errorDialog(t('swal.title.completed'), named(text), t('common.confirm'), goOn)
  }
  function cancelOrder() {
    // Held from here on, so that what is confirmed is the order that was asked about, even if
    // another has been loaded meanwhile.
    const order = current()
    errorDialog(
      t('swal.title.are_you_sure'),
      t('dialog.message.remind_cancel_shipment'),
      t('common.confirm'),
      () => void cancel(order),
      t('common.cancel'),
    )
  }

  return {
    busy,
    pay,
    payShipment,
    leaveFor,
    cancelOrder,
    copyAddress: () => copy(addressText(current())),
    copyShipment: (shipment: Shipment) => copy(shipmentText(shipment)),
  }
}

/**
 * A translated title, a rule of 36 signs and one "label: value" per line. A missing value leaves
 * its label standing, as in "Contact: ".
 */
const block = (title: string, lines: [label: string, value?: string | null][]) =>
  [t(title), '='.repeat(36), ...lines.map(([label, value]) => `${t(label)}: ${value ?? ''}`)].join('\n')

function addressText({ shipping_address, shipping_full_address }: ShopOrder) {
  return block('shipments.shipments_details.delivery_details', [
    ['shipments.recipient', recipientName(shipping_address ?? {})],
    ['shipments.address', shipping_full_address],
    ['shipments.phone', shipping_address?.phone],
  ])
}

/**
 * Service and remark show a dash when there is nothing to say. Without a courier, its name and the
 * freight stay blank.
 */
function shipmentText({ order_no, warehouse, courier, services, remark }: Shipment) {
  const label = (key: string) => `shipments.shipments_details.${key}`
  return block(label('title'), [
    [label('shipments_no'), order_no],
    [label('warehouse'), warehouse?.name],
    [label('courier'), courier?.name],
    [label('freight'), courier && t(`shipments.sensitive.${courier.is_sensitive}`)],
    [label('service'), services?.map(({ name }) => name).join(', ') || '-'],
    [label('remark'), remark || '-'],
  ])
}
