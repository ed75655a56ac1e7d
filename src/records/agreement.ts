import { isForShipment, type Claim } from './claim'
import { decimal, twoDecimals } from './money'

/** What an agreement's table about the client tells, in its order. */
export type ClientRow =
  | 'name'
  | 'ic_no'
  | 'customer_type'
  | 'company_name'
  | 'company_registration_no'
  | 'phone'
  | 'bank_name'
  | 'bank_account_name'
  | 'bank_account'
  | 'shipment_no'
  | 'track_no'
  | 'courier'
  | 'shipping_fee'
  | 'refund_amount'

export const isCompany = ({ category, data }: Claim) => category === 'company' && Boolean(data)

export const partyName = (claim: Claim) =>
  (claim.category === 'company' ? claim.data?.company_name : claim.data?.name) ?? ''

/** The shipment that the claim is about, or that the parcel was packed into. */
function shipmentOf(claim: Claim) {
  const { relatable } = claim
  if (isForShipment(claim))
    return { order_no: relatable?.order_no, courier: relatable?.courier, fee: relatable?.total_price }
  const { packaged_at, shipment } = relatable ?? {}
  return packaged_at && shipment ? { ...shipment, fee: shipment.price } : undefined
}

/** The client's rows with their values; who is a company or a person is told by the words. */
export function clientRows(claim: Claim): [ClientRow, string][] {
  const { data, method, plan, refund_amount, relatable } = claim
  const shipment = shipmentOf(claim)
  const isToBank = method === 'bank_account' && plan !== 'free_resend'
  const number = shipment?.order_no || relatable?.track_no || '-'
  const rows: [isShown: unknown, ClientRow, unknown][] = [
    [true, 'name', data?.name],
    [true, 'ic_no', data?.ic_no],
    [true, 'customer_type', ''],
    [claim.category === 'company', 'company_name', data?.company_name],
    [claim.category === 'company', 'company_registration_no', data?.company_registration_no],
    [true, 'phone', data?.phone],
    [isToBank, 'bank_name', claim.bank_name || '-'],
    [isToBank, 'bank_account_name', claim.bank_account_name || '-'],
    [isToBank, 'bank_account', claim.bank_account || '-'],
    [true, shipment ? 'shipment_no' : 'track_no', number],
    [shipment, 'courier', shipment?.courier?.name || '-'],
    [shipment, 'shipping_fee', `RM ${shipment?.fee || '-'}`],
    [
      plan !== 'free_resend_sea_shipping' && refund_amount,
      'refund_amount',
      `RM ${twoDecimals(decimal(refund_amount))}`,
    ],
  ]
  return rows.filter(([isShown]) => isShown).map(([, row, value]) => [row, String(value ?? '')])
}

export type Compensation = 'free_resend' | 'vouchers' | 'money'

export function compensationOf({ plan, method }: Claim): Compensation {
  if (plan === 'free_resend_sea_shipping') return 'free_resend'
  return method === 'discount' ? 'vouchers' : 'money'
}

/** As the agreement's passages write it; nothing for a claim without one. */
export const amountOf = ({ refund_amount }: Claim) =>
  refund_amount ? `MYR ${twoDecimals(refund_amount)}` : undefined
