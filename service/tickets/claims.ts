/*
 * Fills the demo member's account with example claims, and describes any claim in the form its
 * agreement prints. For seeding, each entry of kinds is matched with a shipment or parcel, added
 * to the tickets, given an agreement if it has one, and then supplied with dated messages.
 * Describing is separate from that: it joins a conversation with the record it is about and the
 * shipment that carried it.
 */
import type { Agreement, Claim } from '../../src/records/claim'
import { isDemo } from '../demo'
import { warehousePhotos } from '../parcels/pictures'
import type { KnownMember } from '../state'
import type { Conversation, Subject } from './conversation'
import { subjectsOf } from './seed'
import type { Tickets } from './store'

/**
 * In milliseconds, as message times are; fractions of it give hours.
 */
const day = 24 * 3_600_000

/** A few strokes of a pen. */
const signature = (strokes: string) =>
  `data:image/svg+xml,${encodeURIComponent(`<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 200 80"><path d="${strokes}" fill="none" stroke="#123" stroke-width="3" stroke-linecap="round"/></svg>`)}`
/**
 * Ready data URLs that can be used as image sources. The SVG is percent-encoded because the raw
 * "#" of its stroke colour would otherwise start a fragment and cut the picture off.
 */
const company = signature('M15 55c20-45 30-45 28-5s25-40 35-25-5 35 20 15 25-20 40-5 20 5 45-15')
const member = signature('M20 50c10-40 35-45 30 0s30-50 35-15 30-5 45 5 30-20 50-5')

/**
 * The given fields come last and win over the defaults, so an empty object yields an agreement
 * that still waits for the member's signature. Claim 31 gets a reference that ends in -31, after
 * the current year.
 */
const newAgreement = (id: number, fields: Partial<Agreement> = {}): Agreement => ({
  ref_no: `CA-${new Date().getFullYear()}-${id}`,
  status: 'awaiting_signature',
  user_signature: null,
  admin_signature: company,
  admin_data: { name: 'yvonne teoh', designation: 'customer service manager' },
  compensation_evidence: null,
  ...fields,
})

const signed: Partial<Agreement> = { status: 'signed', user_signature: member }
/**
 * Built on the signed state, so a paid agreement keeps the member's signature as well.
 */
const paid: Partial<Agreement> = { ...signed, compensation_evidence: { file: 'transfer.pdf' } }

interface Kind {
  /**
   * Names the list of subjects that the claim is taken from.
   */
  on: 'shipment' | 'parcel'
  title: string
  status: string
  claim?: Partial<Claim>
  /**
   * Even an empty object creates an agreement; leaving the field out means that the claim has
   * none.
   */
  agreement?: Partial<Agreement>
}

/**
 * Spread first in the claims below, so that one of them can replace the plan. The const assertion
 * keeps the literal types that Claim may ask for.
 */
const money = { method: 'bank_account', plan: 'compensation_lumora_terms' } as const

/** The oldest first: claims in every state, on shipments and on parcels, of a person and of a company. */
const kinds: Kind[] = [
  {
    on: 'shipment',
    title: 'bad_condition',
    status: 'closed',
    claim: { cancelled_at: '2026-01-05 10:00:00' },
  },
  {
    on: 'parcel',
    title: 'wooden_rack',
    status: 'closed',
    claim: { ...money, refund_amount: '88.00' },
    agreement: paid,
  },
  {
    on: 'shipment',
    title: 'parcels_missing',
    status: 'compensated',
    claim: { method: 'wallet', plan: 'compensation_lost_insurance', refund_amount: '240.00' },
    agreement: paid,
  },
  {
    on: 'shipment',
    title: 'parcel_damaged',
    status: 'signed',
    claim: { ...money, bank_name: '', refund_amount: '130.50' },
    agreement: signed,
  },
  {
    on: 'parcel',
    title: 'parcel_partially_damaged',
    status: 'signed',
    claim: { method: 'wallet', plan: 'compensation_fragile_insurance', refund_amount: '75.00' },
    agreement: signed,
  },
  {
    on: 'shipment',
    title: 'receive_on_time',
    status: 'signed',
    claim: {
      method: 'discount',
      plan: 'compensation_lumora_pro_terms',
      refund_amount: '25.00',
      discounts: '5 × RM 5.00',
    },
    agreement: signed,
  },
  {
    on: 'shipment',
    title: 'nonrecipient',
    status: 'signed',
    claim: { method: null, plan: 'free_resend_sea_shipping' },
    agreement: signed,
  },
  { on: 'parcel', title: 'parcel_mouse_bite', status: 'on_hold' },
  { on: 'shipment', title: 'parcel_missing', status: 'preparing' },
  { on: 'parcel', title: 'parcel_partially_missing', status: 'opened' },
  { on: 'shipment', title: 'parcel_partially_missing', status: 'customer_replied' },
  { on: 'parcel', title: 'parcel_damaged', status: 'answered' },
  {
    on: 'parcel',
    title: 'parcel_missing',
    status: 'awaiting_signature',
    claim: {
      ...money,
      plan: 'compensation_partial_goods_price',
      category: 'company',
      bank_name: 'CIMB Bank',
      bank_account_name: 'Tan Trading Sdn Bhd',
      bank_account: '8600 1234 56',
      refund_amount: '320.00',
    },
    agreement: {},
  },
  {
    on: 'shipment',
    title: 'parcel_wet_by_rain',
    status: 'awaiting_signature',
    claim: {
      ...money,
      bank_name: 'Maybank',
      bank_account_name: 'Tan Mei Ling',
      bank_account: '1140 2233 4455',
      refund_amount: '186.40',
    },
    agreement: {},
  },
]

export function seedClaims(member: KnownMember, tickets: Tickets) {
  if (!isDemo(member)) return
  const subjects = subjectsOf(member)
  kinds.forEach(({ on, title, status, claim, agreement }, nth) => {
    // The index falls as nth grows: the first kind takes place 27 of its list and the fourteenth
    // place 14, so no two share a subject. Where the list is too short, that claim is left out.
    const subject: Subject | undefined = subjects[on][27 - nth]
    if (!subject) return
    // The claim is copied because the agreement is set on it afterwards, which would otherwise
    // change the shared entry in kinds. A missing claim becomes an empty object.
    const added = tickets.add('after-sales', subject, title, status, { ...claim })
    // Only possible after the claim was added, since the reference is made from its number.
    if (agreement) added.claim.agreement = newAgreement(added.id, agreement)
    // Claims lie six days apart: with fourteen kinds the first starts 84 days ago and the last 6
    // days ago.
    write(added, Date.now() - (kinds.length - nth) * 6 * day)
  })
}

/**
 * Adds the messages that fit the claim's status, in the order of their times. The agreement must
 * be set before this runs, since its presence and status decide the last two entries.
 */
function write(claim: Conversation, at: number) {
  claim.add('member', ['Two of the boxes were soaked.', '有两箱完全湿透。'], {
    at,
    images: [warehousePhotos[claim.id % 8]!],
  })
  claim.isWaiting = true
  // An opened claim stops here with the member's message alone; claims in other states also get an
  // answer from staff.
  if (claim.status === 'opened') return
  const answer: [string, string] = [
    'I am sorry about this. The warehouse is checking it now.',
    '非常抱歉，仓库正在核查。',
  ]
  // An eighth of a day is three hours after the claim was made.
  claim.add('staff', answer, { at: at + day / 8 })
  if (claim.status === 'customer_replied')
    claim.add('member', ['Thank you. Have you found anything?', '谢谢，有结果了吗？'], { at: at + day })
  if (claim.claim.agreement) claim.add(null, 'agreement_generated', { at: at + day })
  // A day and a half puts the signing twelve hours after the agreement was drawn up.
  if (claim.claim.agreement?.status === 'signed') claim.add(null, 'signed', { at: at + day * 1.5 })
}

/** The whole claim, as its agreement prints it. */
export function describeClaim(
  tickets: Tickets,
  { id, subject, title, status, claim }: Conversation,
  member: KnownMember,
): Claim {
  const isShipment = subject.type === 'shipment'
  const record = tickets.record(subject)
  const parcel = isShipment
    ? undefined
    : (record as { packaged_at?: string; shipment_id?: number } | undefined)
  // A claim on a parcel reaches its shipment through shipment_id. A parcel without one asks for
  // number 0, and the fields below allow for a shipment that isn't found.
  const shipment = tickets.record({
    type: 'shipment',
    id: isShipment ? subject.id : (parcel?.shipment_id ?? 0),
  }) as
    { order_no?: string; total_price?: string; packaged_at?: string; courier?: { name?: string } } | undefined
  // The part that both shapes of "relatable" share: a shipment holds it directly, a parcel within
  // its own shipment field.
  const travelled = { order_no: shipment?.order_no, courier: shipment?.courier }
  // The claim's own fields are spread last, so its category replaces "personal" and its agreement
  // and amounts are included. The two company fields appear only when that category is "company".
  return {
    id,
    type: subject.type,
    order_no: subject.order_no,
    title,
    status,
    category: 'personal',
    data: {
      name: member.full_name,
      ic_no: '900101-14-5566',
      phone: member.phone,
      ...(claim.category === 'company' && {
        company_name: 'Tan Trading Sdn Bhd',
        company_registration_no: '201901004321',
      }),
    },
    relatable_type: isShipment ? 'App\\Models\\Shipment' : 'App\\Models\\Parcel',
    relatable: isShipment
      ? { ...travelled, total_price: shipment?.total_price }
      : {
          track_no: subject.order_no,
          packaged_at: shipment?.packaged_at ?? null,
          shipment: shipment ? { ...travelled, price: shipment.total_price } : null,
        },
    ...claim,
  }
}
