/*
 * Builds the demo wallet by playing a history through the wallet's own begin, settle and move.
 * Each spending is preceded by a payment of the same sum; then the receipts come in, and the
 * balances of all lines are shifted to agree with the member's record. Open payments and
 * withdrawals are added at the end. For other members the wallet is returned untouched.
 */
import { twoDecimals } from '../../src/records/money'
import type { StatementLine } from '../../src/records/statement'
import { isDemo } from '../demo'
import { documentFor } from '../invoices/documents'
import { daysAgo } from '../parcels/days'
import { warehousePhotos } from '../parcels/pictures'
import { parcelsOf } from '../parcels/store'
import { shipmentsOf } from '../shipments/store'
import type { Wallet } from './wallet'

type Entry = Partial<StatementLine> & Pick<StatementLine, 'record_type'>

/** The demo member's wallet has seen everything; it ends with the balance that her record tells. */
export function seedWallet(wallet: Wallet): Wallet {
  const { member } = wallet
  if (!isDemo(member)) return wallet
  // Must be read before the replay, which changes the credit.
  const balance = wallet.credit

  for (const [days, spent, method] of spendings(member.id)) {
    // She tops up what she is about to spend.
    const at = daysAgo(days)
    // MB2U0227 is a bank's code and goes along as fpx_bank_code. The match is case-sensitive, so
    // the method 'maybank' is not caught.
    const bank = method.startsWith('MB') ? { fpx_bank_code: method } : {}
    const payment = wallet.begin(method, { amount: Number(spent.out), ...bank }, at)
    if (method === 'bank_transfer') payment.attachment = warehousePhotos[2]
    wallet.settle(payment, true, at)
    if (spent.record_type === 'parcel_photo')
      payment.service = parcelsOf(member.id).all.find(
        ({ parcel_photo }) => parcel_photo?.id === spent.record_id,
      )?.parcel_photo as never
    // Comes after settle, so the money is there before it is spent; both bear the same time.
    wallet.move(spent, at)
  }
  for (const [days, received] of receipts(member.id)) wallet.move(received, daysAgo(days))
  const surplus = wallet.credit - balance
  // With a surplus of 86.50, a line that said 100.00 now says 13.50. All lines move by the same
  // sum, so the steps between them stay right.
  for (const line of wallet.lines) line.balance = twoDecimals(Number(line.balance) - surplus)
  member.credit = balance

  // This payment and the fpx one below are begun but not settled here.
  const transfer = wallet.begin('bank_transfer', { amount: 150 }, daysAgo(0))
  Object.assign(transfer, { bank_name: 'Maybank', attachment: warehousePhotos[5] })
  wallet.begin('fpx', { amount: 60, fpx_bank_code: 'PBB0233' }, daysAgo(1))
  const bank = { name: 'Maybank', account_name: 'TAN MEI LING', account_number: '114012345678' }
  // Set directly, without a move in the wallet. Each has the bank both as an object and spread
  // into its own fields.
  wallet.withdrawals = [
    { amount: '40.00', status: 0, bank, ...bank, created_at: daysAgo(1) },
    { amount: '200.00', status: 1, bank, ...bank, created_at: daysAgo(34) },
    { amount: '50.00', status: -1, bank, ...bank, created_at: daysAgo(61) },
  ]
  return wallet
}

/** How long ago, what for, and how the money came; the oldest first. */
function spendings(memberId: string): [days: number, spent: Entry, method: string][] {
  // The demo data must hold a completed photo, a paid wood service, a paid vacuum service and an
  // expired parcel: a missing one makes the seeding throw.
  const parcels = parcelsOf(memberId).all
  const shipments = shipmentsOf(memberId).all.filter(({ paid_at }) => paid_at)
  const photo = parcels.find(({ parcel_photo }) => parcel_photo?.status === 'complete')!.parcel_photo!
  const wood = parcels.find(({ parcel_wood }) => parcel_wood?.status === 'paid')!.parcel_wood!
  const vacuum = parcels.find(({ parcel_vacuum_service: one }) => one?.status === 'paid')!
  const stored = parcels.find(({ expired_parcel }) => expired_parcel)!
  // nth counts from 0 among the paid shipments in store order. The list below asks for 1 to 9, so
  // at least ten must be paid.
  const shipment = (nth: number): Entry => {
    const { id, order_no, total_price, warehouse_id } = shipments[nth]!
    const einvoice = documentFor(memberId, 'shipment', id)
    return {
      record_type: 'shipment',
      record: { id, order_no, warehouse_id },
      out: twoDecimals(Number(total_price)),
      ...(einvoice && { einvoice_id: einvoice.id, einvoice }),
    }
  }
  // seedWallet finds the parcel's photo again by this record_id.
  const service = (record_type: string, id: number, out: unknown): Entry => ({
    record_type,
    record: { id },
    record_id: id,
    out: twoDecimals(Number(out)),
  })
  const plan = { pro_subscription: { type: 'yearly' as const } }
  // Keep the days falling, from 170 down to 1: seedWallet plays the entries in this order.
  return [
    [170, { record_type: 'pro_subscription', record: plan, out: '99.00' }, 'card'],
    [141, shipment(9), 'boost'],
    [118, { record_type: 'order', record: { order_no: 'VC20418' }, out: '64.90' }, 'MB2U0227'],
    [96, shipment(8), 'setel'],
    [74, { record_type: 'refund', out: '52.00' }, 'duitnow'],
    [58, service('parcel_wood', wood.id, wood.total_price), 'grab'],
    [47, shipment(7), 'tng'],
    [35, { record_type: 'refund', out: '202.00' }, 'bank_transfer'],
    [27, shipment(6), 'MB2U0227'],
    [24, service('parcel_vacuum_service', vacuum.parcel_vacuum_service!.id, 6), 'tng'],
    [21, shipment(5), 'tng_ap'],
    [
      18,
      {
        record_type: 'subscription',
        record: { subscription: { name_locale: 'Storage Plus' } },
        out: '12.00',
      },
      'mc',
    ],
    [15, shipment(4), 'bank_transfer'],
    [
      11,
      {
        record_type: 'expired_parcel',
        record: { parcel: { id: stored.id, track_no: stored.track_no } },
        out: '7.00',
      },
      'boost',
    ],
    [8, shipment(3), 'maybank'],
    [5, service('parcel_photo', photo.id, photo.total_price), 'tng'],
    [3, shipment(2), 'duitnow'],
    [1, shipment(1), 'tng'],
  ]
}

/** What came back. */
function receipts(memberId: string): [days: number, received: Entry][] {
  // The first paid shipment, the one that spendings leaves out.
  const { id, order_no, warehouse_id } = shipmentsOf(memberId).all.find(({ paid_at }) => paid_at)!
  return [
    [1, { record_type: 'refund', in: '52.00' }],
    [1, { record_type: 'parcel_wood', record: { id: 400_001 }, record_id: 400_001, in: '20.00' }],
    [0, { record_type: 'shipment', record: { id, order_no, warehouse_id }, in: '4.50' }],
    [0, { record_type: 'reason', reason_locale: 'Referral reward 推荐奖励', in: '10.00' }],
  ]
}
