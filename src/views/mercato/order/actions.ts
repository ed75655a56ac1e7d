import { accepted } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { useAction } from '@/helpers/action'
import { copy } from '@/helpers/clipboard'
import { errorDialog } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { open, place, replace } from '@/navigation'
import { recipientName } from '@/records/address'
import type { ShopOrder } from '@/records/order'
import type { Shipment } from '@/records/shipment'

export type OrderActions = ReturnType<typeof useOrderActions>

/** What a member can do with the order on show. `tab` is where they come back to. */
export function useOrderActions(current: () => ShopOrder, tab: () => string) {
  const { act, busy } = useAction()
  const keepTab = () => localStorage.setItem('order_tab', tab())

  /** The order, with its shipments. */
  function pay() {
    const { invoice, shipments } = current()
    const ids = (shipments ?? []).flatMap((shipment) => shipment.invoice?.id ?? [])
    if (invoice) void open('wallet-topup', { params: { invoice_id: invoice.id, ids } })
  }

  function payShipment({ invoice }: Shipment) {
    if (!invoice) return pay()
    keepTab()
    void open('wallet-topup', { params: { invoice_id: invoice.id } })
  }

  function leaveFor(screen: 'parcels-detail' | 'shipments-detail', { id }: { id: number }) {
    keepTab()
    void open(screen, { params: { id } })
  }

  async function cancel() {
    const { id } = current()
    const call = path`shops/orders/${String(place.params.order_no)}/cancel`
    const answer = await act(() => accepted($http.post<{ success?: boolean }>(call, { id })))
    if (!answer) return
    const text = t('swal.text.cancelled', { name: t('common.shop_order') })
    errorDialog(t('swal.title.completed'), text, t('common.confirm'), () => void replace('mercato-order'))
  }
  const cancelOrder = () =>
    errorDialog(
      t('swal.title.are_you_sure'),
      t('dialog.message.remind_cancel_shipment'),
      t('common.confirm'),
      () => void cancel(),
      t('common.cancel'),
    )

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

const block = (title: string, lines: [label: string, value?: string | null][]) =>
  [t(title), '='.repeat(36), ...lines.map(([label, value]) => `${t(label)}: ${value ?? ''}`)].join('\n')

function addressText({ shipping_address, shipping_full_address }: ShopOrder) {
  return block('shipments.shipments_details.delivery_details', [
    ['shipments.recipient', recipientName(shipping_address ?? {})],
    ['shipments.address', shipping_full_address],
    ['shipments.phone', shipping_address?.phone],
  ])
}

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
