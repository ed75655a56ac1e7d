/*
 * Checks a parcel form in two stages. `fieldErrors` judges each field by itself and gathers all
 * messages, while the refusals look at the form together with the stored parcels and give a single
 * code. The refusals expect a form that has passed the first stage; both registering and changing
 * finish with `formRefusal`.
 */
import type { Context } from 'hono'
import { decimal } from '../../src/records/money'
import { editRefusal, isToBeClaimed, type Parcel } from '../../src/records/parcel'
import { looksLikeOrderNumber } from '../../src/records/parcel-number'
import { isInsurable } from '../../src/records/parcel-services'
import type { ParcelFields } from '../../src/records/parcel-fields'
import { say } from '../state'
import { couriers } from './couriers'
import { plainTrackNo } from './numbers'
import { categories } from './items'
import { isService, photoTemplates } from './services'

type Form = Partial<ParcelFields>

/**
 * Form values may come as text, so '3' and 3 both match id 3. A missing value becomes NaN and
 * matches nothing.
 */
const isOneOf = (list: { id: number }[], id: unknown) => list.some((one) => one.id === Number(id))

/**
 * The row order is the order in which errors are reported. Each field has one row; with a second,
 * the later message would replace the earlier one when the errors become an object.
 */
const rules: [
  field: keyof ParcelFields,
  isRight: (form: Form) => boolean,
  english: string,
  chinese: string,
][] = [
  [
    'track_no',
    (form) => /^[A-Z\d-]{6,30}$/.test(plainTrackNo(form.track_no)),
    'Enter the tracking number of the courier in China.',
    '请输入中国快递单号。',
  ],
  ['courier_id', (form) => isOneOf(couriers, form.courier_id), 'Choose a courier.', '请选择快递公司。'],
  ['item_id', (form) => isOneOf(categories, form.item_id), 'Choose a category.', '请选择商品类别。'],
  [
    'is_sensitive',
    (form) => ['0', '1'].includes(String(form.is_sensitive)),
    'Choose a type.',
    '请选择商品类型。',
  ],
  ['price', (form) => Number(form.price) > 0, 'Enter what the goods cost.', '请输入商品价格。'],
  [
    'quantity',
    (form) => Number.isInteger(Number(form.quantity)) && Number(form.quantity) > 0,
    'Enter the number of pieces.',
    '请输入商品数量。',
  ],
  [
    'services',
    (form) => (form.services ?? []).every(isService),
    'This service is no longer offered.',
    '此服务已停止提供。',
  ],
  [
    'parcel_photo',
    (form) => !form.parcel_photo || isOneOf(photoTemplates, form.parcel_photo),
    'This service is no longer offered.',
    '此服务已停止提供。',
  ],
  ['remark', (form) => (form.remark ?? '').length <= 255, 'Use at most 255 characters.', '最多 255 个字符。'],
]

/**
 * The destination matters for sea freight alone: with `air`, or with no freight chosen, its rule
 * passes, so a member who chose nothing gets one error instead of two.
 */
const freightRules: typeof rules = [
  [
    'force_parcel_freight',
    (form) => ['sea', 'air'].includes(form.force_parcel_freight ?? ''),
    'Choose sea or air freight.',
    '请选择海运或空运。',
  ],
  [
    'freight_destination',
    (form) =>
      form.force_parcel_freight !== 'sea' ||
      ['sea', 'sea_em', 'sea_sg'].includes(form.freight_destination ?? ''),
    'Choose a destination.',
    '请选择目的地。',
  ],
]

/** What is wrong, field by field, in the form's order; undefined when nothing is. */
export function fieldErrors(c: Context, form: Form, asksFreight: boolean) {
  const wrong = [...rules, ...(asksFreight ? freightRules : [])].filter(([, isRight]) => !isRight(form))
  return wrong.length
    ? Object.fromEntries(wrong.map(([field, , ...texts]) => [field, [say(c, ...texts)]]))
    : undefined
}

/** Why the service can't take the form, as a code of `swal.text`. */
function formRefusal({ track_no, item_id, return_shipping_insurance }: Form) {
  // The field rule can't catch this: a marketplace order number of 19 digits fits its 6 to 30
  // characters.
  if (looksLikeOrderNumber(plainTrackNo(track_no))) return 'cannot_add_invalid_track_no'
  if (decimal(return_shipping_insurance) && !isInsurable({ item_id }))
    return 'not_support_return_shipping_insurance'
}

/** `known` is the parcel that has the number already. */
export const registerRefusal = (form: Form, known?: Parcel) =>
  known && !isToBeClaimed(known) ? 'parcel_exists' : formRefusal(form)

/**
 * The first reason that applies is the one reported, so the order of the lines decides what the
 * member reads. Limits set by the parcel's state come before those of the form.
 */
export function changeRefusal(parcel: Parcel, form: Form, known?: Parcel): string | undefined {
  const { parcel_photo: photo } = parcel
  // Compares the objects themselves: a parcel that keeps its own number finds itself, which is no
  // clash.
  if (known && known !== parcel) return 'parcel_exists'
  if (parcel.shipment_id) return 'parcel_in_shipment_cannot_change'
  if (parcel.shop_order_id) return 'parcel_shop_order_cannot_change'
  if (parcel.received_at && parcel.courier_id !== Number(form.courier_id)) return 'cannot_edit_courier'
  // A paid photo order must keep its template: with template 2 paid, '2' passes, while 3 or an
  // empty choice is refused. An unpaid one may still be changed or dropped here.
  if (photo?.is_paid && photo.template_id !== Number(form.parcel_photo)) return 'already_pay'
  if (parcel.parcel_wood && !form.parcel_wood) return 'parcel_wood_cannot_delete'
  if (parcel.parcel_vacuum_service && !form.parcel_vacuum_service) return 'contact_cs_to_cancel'
  return editRefusal(parcel) ?? formRefusal(form)
}
