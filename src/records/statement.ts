import type { EInvoice } from './einvoice'
import { decimal, type Decimal } from './money'
import type { Parcel } from './parcel'
import { planName, type PlanType } from './pro-subscription'
import type { Shipment } from './shipment'

/** One movement of the wallet. `record_type` tells what the record is. */
export interface StatementLine {
  record_type: string
  record?: StatementRecord | null
  record_id?: number | null
  /** What came in, or else what went out. */
  in?: Decimal
  out?: Decimal
  /** The wallet's balance from then on. */
  balance: Decimal
  updated_at: string
  einvoice_id?: number | null
  einvoice?: EInvoice | null
  /** The service's own text, where no record stands behind the line. */
  reason_locale?: string | null
}

export interface StatementRecord extends Pick<Shipment, 'order_no' | 'warehouse_id'> {
  id?: number
  /** How a top-up was paid. */
  type?: string
  transaction_fee?: Decimal
  parcel?: Pick<Parcel, 'id' | 'track_no'>
  subscription?: { name_locale?: string }
  pro_subscription?: { type: PlanType }
}

/** What a line says: keys of texts and plain words in their order, then perhaps a number that leads somewhere. */
export interface Wording {
  words: (string | { plain: string })[]
  number?: string
  target?: { screen: string; params: Record<string, unknown> }
}

const isIn = (line: StatementLine) => Boolean(line.in)
const paymentTo = 'wallet.payment_to'
const plain = (text?: string | number | null) => ({ plain: String(text ?? '') })

const shipmentTarget = ({ id, warehouse_id }: StatementRecord) => ({
  screen: warehouse_id === 5 ? 'local-shipment-detail' : 'shipments-detail',
  params: { id },
})

const wordings: Record<string, (record: StatementRecord, line: StatementLine) => Wording> = {
  payment: ({ type, transaction_fee }, { out }) => {
    const isFee = Boolean(out) && decimal(out) === decimal(transaction_fee)
    return {
      words: ['wallet.topup_via', `wallet.methods.${type}`, ...(isFee ? ['wallet.transaction_fee'] : [])],
    }
  },
  shipment: (record, line) => ({
    words: [isIn(line) ? 'wallet.refund_from' : paymentTo],
    number: record.order_no,
    target: shipmentTarget(record),
  }),
  order: ({ order_no }) => ({
    words: [paymentTo],
    number: order_no,
    target: { screen: 'order-detail', params: { order_no } },
  }),
  expired_parcel: ({ parcel }) => ({
    words: [paymentTo, 'parcel.expired_parcel'],
    number: parcel?.track_no,
    target: { screen: 'parcels-detail', params: { id: parcel?.id } },
  }),
  subscription: ({ subscription }) => ({ words: [paymentTo, plain(subscription?.name_locale)] }),
  pro_subscription: ({ pro_subscription }) => ({
    words: [paymentTo, plain('Lumora Pro'), planName(pro_subscription?.type)],
  }),
  parcel_vacuum_service: ({ id }) => ({
    words: [paymentTo, 'parcels.vacuum_service.service'],
    number: String(id),
  }),
  parcel_photo: ({ id }) => ({ words: [paymentTo, 'parcel.photos.title'], number: String(id) }),
  parcel_wood: ({ id }, line) =>
    isIn(line)
      ? { words: ['wallet.refund_from', 'parcel.woods.title', plain(line.record_id)] }
      : { words: [paymentTo, 'parcel.woods.title', plain(line.record_id)], number: String(id) },
  refund: (_, line) => ({ words: [isIn(line) ? 'wallet.refund_rejected' : 'wallet.refund'] }),
  reason: (_, { reason_locale }) => ({ words: [plain(reason_locale)] }),
}

export const wordingOf = (line: StatementLine): Wording =>
  Object.hasOwn(wordings, line.record_type)
    ? wordings[line.record_type]!(line.record ?? {}, line)
    : { words: [plain('-')] }

/** Money that came in is green, money that went out red. */
export const amountOf = (line: StatementLine) =>
  isIn(line)
    ? { text: `+ MYR ${line.in}`, colour: 'color-green' }
    : { text: `- MYR ${line.out}`, colour: 'color-red' }
