import type { Decimal } from './money'
import type { Parcel } from './parcel'
import { isInsured, type ParcelPhoto } from './parcel-services'

/** What the member fills in and, as it stands, what is sent: the service counts on every field. */
export interface ParcelFields {
  track_no: string
  courier_id: number | '' | null
  item_id: number | '' | null
  /** 0 or 1, as a text once the member chose it. */
  is_sensitive: number | string
  price: Decimal
  quantity: Decimal
  services: number[]
  /** The chosen checking service; null once it was taken back. */
  parcel_photo: number | '' | null
  parcel_photo_detail: ParcelPhoto | '' | null
  force_parcel_freight: 'sea' | 'air' | '' | null
  freight_destination: 'sea' | 'sea_em' | 'sea_sg' | '' | null
  parcel_wood: boolean | ''
  parcel_vacuum_service: boolean | ''
  remark: string | null
  is_not_add_taobao_order: boolean | 0
  /** The premium while the insurance is ticked. */
  return_shipping_insurance: Decimal
  /** Only of an imported order. */
  order_id?: string
}

export const emptyFields = (): ParcelFields => ({
  track_no: '',
  courier_id: '',
  item_id: '',
  is_sensitive: 0,
  price: '',
  quantity: 1,
  services: [],
  parcel_photo: '',
  parcel_photo_detail: '',
  force_parcel_freight: '',
  freight_destination: '',
  parcel_wood: '',
  parcel_vacuum_service: '',
  remark: '',
  is_not_add_taobao_order: 0,
  return_shipping_insurance: null,
})

/** An empty field goes back as it came; even one that the service left out is sent. */
const asItCame = <Value>(value: Value | undefined) => (value === undefined ? '' : value)

export const fieldsOf = (parcel: Parcel): ParcelFields => ({
  ...emptyFields(),
  track_no: parcel.track_no,
  courier_id: asItCame(parcel.courier_id),
  item_id: asItCame(parcel.item_id),
  is_sensitive: parcel.is_sensitive ? 1 : 0,
  price: asItCame(parcel.price),
  quantity: asItCame(parcel.quantity),
  services: (parcel.services ?? []).map(({ service_id }) => service_id),
  parcel_photo: parcel.parcel_photo?.template_id ?? null,
  parcel_photo_detail: parcel.parcel_photo ?? null,
  parcel_wood: Boolean(parcel.parcel_wood) || '',
  parcel_vacuum_service: Boolean(parcel.parcel_vacuum_service) || '',
  remark: asItCame(parcel.remark),
  return_shipping_insurance: isInsured(parcel) ? parcel.return_shipping_insurance! : null,
})
