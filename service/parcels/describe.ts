/*
 * Turns a stored parcel into the answer for the app, adding names for its courier, category and
 * photo template. The stored parcel itself isn't changed.
 */
import type { Context } from 'hono'
import type { Parcel } from '../../src/records/parcel'
import { say } from '../state'
import { courierName } from './couriers'
import { itemName } from './items'
import { photoTemplates } from './services'

/** A parcel as the app gets it: its names in the member's language, its relatives in short. */
export function describe(c: Context, { parent, childs = [], ...parcel }: Parcel): Parcel {
  const template = photoTemplates.find(({ id }) => id === parcel.parcel_photo?.template_id)
  return {
    ...parcel,
    ...courierName(c, parcel.courier_id),
    ...itemName(c, parcel.item_id),
    parcel_photo: template ? { ...parcel.parcel_photo!, name: say(c, ...template.name) } : null,
    childs: childs?.map(brief),
    parent_id: parent?.id ?? null,
    parent: parent ? { ...brief(parent), childs: parent.childs?.map(brief) } : null,
  }
}

/**
 * Carries neither `parent` nor `childs`: parent and child can point at each other, and such a
 * circle can't be turned into JSON.
 */
const brief = ({ id, track_no, member_id, weight_in_kg, cubic_meter }: Parcel): Parcel => ({
  id,
  track_no,
  member_id,
  weight_in_kg,
  cubic_meter,
})
