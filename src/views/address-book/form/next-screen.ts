import { goBack, place, replace, returnTo } from '@/navigation'
import type { AddressFields } from '@/records/address-form'

/** How the form was opened: by the book, or by a screen that lacks an address. */
export interface AddressOpening {
  /** The address to edit. */
  address_id?: string | number
  is_submit_parcel?: boolean
  /** The parcels that are being submitted. */
  query_parcels?: string
  /** The shipment that gets another address. */
  query_shipment?: { id: number } | null
  is_local_shipment?: boolean
  /** Which address of the local shipment it is. */
  address_type?: string
  /** What else was filled in for it. */
  begun_booking?: object
}

/** Leads a saved address to where it was needed. The way home from there doesn't lead through the filled-in form. */
export function openNext(
  opening: AddressOpening,
  form: Partial<Pick<AddressFields, 'need_einvoice' | 'einvoice_buyer_id'>>,
  address_id: number | undefined,
) {
  const { is_submit_parcel, query_parcels, query_shipment, is_local_shipment, address_type, begun_booking } =
    opening
  if (is_submit_parcel && query_parcels)
    return returnTo('submit-parcel', { query: { parcels: query_parcels } })
  if (query_shipment) {
    const { id } = query_shipment
    const query = { shipment: JSON.stringify(query_shipment) }
    return returnTo('edit-address-and-courier', { params: { id }, query })
  }
  if (is_local_shipment)
    return replace('add-local-shipment', { params: { selected_address_type: address_type, begun_booking } })
  if (form.need_einvoice && form.einvoice_buyer_id === '0')
    return replace('einvoice-buyer-new', { query: { address_id } })
  if (place.query.is_einvoice) return goBack()
  return returnTo('address-book')
}
