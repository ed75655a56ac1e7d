import { shallowRef } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { errorDialog } from '@/helpers/dialogs'
import { useHere, useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import type { Item } from '@/records/parcel-catalogue'
import type { ParcelFields } from '@/records/parcel-fields'
import { importOrders } from '../import-orders'
import { itemByName } from './rules'

/** A line of an order that was imported from the marketplace. */
export interface OrderLine {
  name: string
  image?: string | null
  attributes?: string | null
  price: number
  quantity: number
}

/** The imported order that the form was opened with: its goods, and its numbers one after the other. */
export function useOrder(form: ParcelFields, query: Record<string, unknown> = {}) {
  const latest = useLatest()
  const { whileHere } = useHere()
  const line = shallowRef<OrderLine>()
  const trackNos = query.track_nos ? String(query.track_nos).split(',') : []

  async function load(items: Item[]) {
    const order_id = String(query.order_id ?? '')
    Object.assign(form, { track_no: String(query.track_no ?? ''), order_id })
    try {
      const { data } = await latest($http.get<{ data: OrderLine }>(path`taobao/${order_id}`))
      line.value = data
      Object.assign(form, { price: data.price, quantity: data.quantity })
      form.item_id = itemByName(items, data.name)?.id ?? form.item_id
    } catch {
      // The member fills in by hand what the order would have told.
    }
  }

  /** One order can come in several parcels: each saved one leads to the next. */
  function goOn() {
    if (trackNos.length <= 1) return importOrders()
    errorDialog(
      t('swal.title.system_reminder'),
      t('swal.text.extra_parcel_found'),
      t('common.confirm'),
      nextNumber,
      t('common.cancel'),
      whileHere(importOrders),
    )
  }

  function nextNumber() {
    trackNos.shift()
    form.track_no = trackNos[0]!
    scrollTo({ top: 0 })
  }
  return { line, isImporting: Boolean(query.setAutoOpenTaobao), load, goOn }
}
