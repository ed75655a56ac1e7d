import { decimal, twoDecimals } from '../../src/records/money'
import type { Parcel } from '../../src/records/parcel'
import { insurancePremium } from '../../src/records/parcel-services'
import type { ParcelFields } from '../../src/records/parcel-fields'
import { findImported } from '../taobao/store'
import { goods } from './goods'
import { numbered, plainTrackNo } from './numbers'
import { checking, vacuumPacking, woodenFrame } from './ordered-services'

/** What was bought with a marketplace order: the same for the same number. */
export function orderLine(orderId: string) {
  const { name, image, attributes, price, website } = goods[Number(orderId.slice(-4)) % goods.length]!
  return { name, image, attributes, price, website, quantity: 1 + (Number(orderId.slice(-1)) % 3) }
}

/** The first thing in an imported order; others are made up. */
function boughtWith({ member_id }: Parcel, orderId: string) {
  const item = member_id ? findImported(String(member_id), orderId)?.data.items?.[0] : undefined
  return item ? { ...item, quantity: item.quantity ?? 1 } : orderLine(orderId)
}

/** Writes an accepted form into its parcel. Services that the parcel has already stay as they are. */
export function register(parcel: Parcel, form: Partial<ParcelFields>) {
  const { id, services, parcel_photo, parcel_wood, parcel_vacuum_service, received_at } = parcel
  const templateId = Number(form.parcel_photo)
  Object.assign(parcel, {
    ...numbered(plainTrackNo(form.track_no)),
    courier_id: Number(form.courier_id),
    item_id: Number(form.item_id),
    is_sensitive: Number(form.is_sensitive) ? 1 : 0,
    price: twoDecimals(decimal(form.price)),
    quantity: Number(form.quantity),
    remark: form.remark || null,
    freight: form.force_parcel_freight || parcel.freight,
    services: (form.services ?? []).map(
      (service_id) => services?.find((service) => service.service_id === service_id) ?? { service_id },
    ),
    parcel_photo:
      templateId === parcel_photo?.template_id ? parcel_photo : templateId ? checking(id, templateId) : null,
    // A parcel that lies in the warehouse gets its frame at once.
    parcel_wood: form.parcel_wood
      ? (parcel_wood ?? woodenFrame(id, received_at ? 'unpaid' : 'processing'))
      : null,
    parcel_vacuum_service: form.parcel_vacuum_service ? (parcel_vacuum_service ?? vacuumPacking(id)) : null,
    return_shipping_insurance: decimal(form.return_shipping_insurance) ? insurancePremium(form) : null,
  } satisfies Partial<Parcel>)
  if (form.order_id && !form.is_not_add_taobao_order)
    parcel.products = [boughtWith(parcel, String(form.order_id))]
}
