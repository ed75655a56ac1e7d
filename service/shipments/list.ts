/*
 * Filters a member's shipments by status, freight and search text, cuts out one page and adds the
 * amount still owed. The filters narrow the rows alone; the amount covers the whole list.
 */
import { decimal, twoDecimals } from '../../src/records/money'
import type { Shipment } from '../../src/records/shipment'
import { isPayable } from '../../src/records/shipment-rules'
import { pageOf } from '../rewards/pages'

/**
 * Names that stand for more than one exact status. Any other `status` is compared with the
 * shipment's own.
 */
const filters: Record<string, (shipment: Shipment) => boolean> = {
  unpaid: isPayable,
  dispatched: ({ status }) => ['dispatched', 'transit', 'in_transit'].includes(status!),
}

interface Wanted {
  page?: string
  status?: string
  search?: string
  freight?: string
}

/** One page of the list. A row is the whole record but for its parcels and its warehouse. */
export function listShipments(all: Shipment[], { page, status, search = '', freight }: Wanted) {
  const fits = status ? (filters[status] ?? ((shipment) => shipment.status === status)) : () => true
  const wanted = search.trim().toLowerCase()
  // A blank search passes every row, as any text includes an empty one. Missing fields are
  // searched as empty text.
  const found = all.filter(
    (shipment) =>
      fits(shipment) &&
      (!freight || shipment.courier?.freight === freight) &&
      [shipment.order_no, shipment.package_ids, shipment.shipping_address?.name, shipment.id].some((text) =>
        String(text ?? '')
          .toLowerCase()
          .includes(wanted),
      ),
  )
  const { rows, ...ends } = pageOf(found, page, 15)
  // Starts from `all` and not from `found`, so the sum stays the same while the reader filters or
  // turns pages. A price of 50.00 with 10.00 paid adds 40.
  const owed = all
    .filter(isPayable)
    .reduce((sum, { total_price, total_pay }) => sum + decimal(total_price) - decimal(total_pay), 0)
  return {
    shipments: rows.map((row) => ({ ...row, goods: undefined })),
    ...ends,
    total_unpaid: twoDecimals(owed),
  }
}
