import type { Flag } from './member'

/** What an enquiry or a claim can be about. */
export type SubjectType = 'parcel' | 'shipment' | 'order'

/** The parcel, shipment or shop order that an enquiry or a claim is about. */
export interface Subject {
  id: number
  track_no?: string | null
  order_no?: string | null
  /** The enquiry about it. */
  ticket?: { id: number; rating?: number | null } | null
  /** The claim about it. */
  compensation?: { id: number } | null
  created_at?: string | null
  delivered_at?: string | null
  warehouse?: object | null
}

/** An enquiry as lists show it. */
export interface Ticket {
  id: number
  type?: SubjectType | null
  order_no?: string | null
  /** Its topic: "ticket.parcel.1". */
  title?: string | null
  content?: string | null
  status?: string
  /** Ready to be shown. */
  time?: string
  /** The member's stars, 1 to 5. */
  rating?: number | null
  /** Who took it at customer service. */
  admin_id?: number | null
  latest_reply_by_admin?: Flag | null
}

/** The topics of an enquiry, code to text, in the member's language. */
export type Topics = Record<string, string>

const topicPictures: Record<SubjectType, Record<string, string>> = {
  shipment: {
    1: 'shipping-fee',
    2: 'channel-changing',
    3: 'address-changing',
    4: 'packing-time',
    5: 'discounts',
    6: 'delivery-problems',
    7: 'service-info',
    8: 'complains',
    9: 'reviews',
    10: 'service-info',
    12: 'cod-pick-up',
    13: 'sharing',
  },
  parcel: {
    1: 'track-parcel',
    2: 'couriers',
    3: 'n-s',
    4: 'cod-pick-up',
    5: 'complains',
    6: 'others',
    7: 'parcel-info',
    8: 'fragile-items',
  },
  order: {
    1: 'shipping-fee-details',
    2: 'estimate-receive-date',
    3: 'address-changing',
    4: 'complains',
    5: 'others',
    6: 'order-detail',
  },
}

/** The picture of a topic that the member chooses from; some have none. */
export function topicPicture(type: SubjectType, code: string | number): string | undefined {
  const name = topicPictures[type][code]
  return name && `static/enquiry/${type}/${name}.png`
}

const listedPictures: Record<SubjectType, string[]> = {
  parcel:
    'track-parcel couriers n-s cod-pickup complains others parcel-info fragile-items service-info'.split(' '),
  shipment: `shipping-fee-details channel-changing address-changing packing-time discount delivery-problems
    service-info complains reviews service-info service-info pick-up`.split(/\s+/),
  order: 'shipping-fee-details estimate-receive-date address-info complains others order-detail'.split(' '),
}

/** The picture beside an enquiry in a list, by its `title`; nothing for a topic that the app doesn't know. */
export function listedPicture(title?: string | null): string | undefined {
  const [, type, code] = /^ticket\.(parcel|shipment|order)\.(\d+)$/.exec(title ?? '') ?? []
  const name = listedPictures[type as SubjectType]?.[Number(code) - 1]
  return name && `static/icons/${type}/${name}-darkblue.png`
}

/** How a kind of record is marked. */
export const subjectLooks: Record<SubjectType, { icon: string; chip: string }> = {
  parcel: { icon: 'fas fa-box', chip: 'chip-lightblue' },
  shipment: { icon: 'fas fa-truck-fast', chip: 'chip-green' },
  order: { icon: 'fas fa-clipboard-check', chip: 'chip-orange' },
}

export interface StateChip {
  chip: string
  icon: string
  /** A text's key. */
  text?: string
}

const done: StateChip = { chip: 'chip-green', icon: 'fas fa-circle-check' }
const stateChips: Record<string, StateChip> = {
  opened: { chip: 'chip-orange', icon: 'fas fa-clock', text: 'tickets.statuses.waiting_reply' },
  customer_replied: {
    chip: 'chip-blue',
    icon: 'fas fa-comment-dots',
    text: 'tickets.statuses.waiting_reply',
  },
  answered: { chip: 'chip-green', icon: 'fas fa-headset', text: 'tickets.statuses.replied' },
  closed: { ...done, text: 'tickets.statuses.closed' },
  on_hold: { chip: 'chip-red', icon: 'fas fa-spinner' },
  force_stop: { chip: 'chip-red', icon: 'fas fa-circle-stop' },
  reply: done,
  select_one: done,
  cancelled: done,
  unclosed: done,
}

/** What a list says about an enquiry's state. */
export const ticketChip = (status?: string | null): StateChip | undefined => stateChips[status ?? '']

/** Whether the member may rate it, or see how they did. */
export const isRateable = ({ rating, status, admin_id, latest_reply_by_admin }: Ticket) =>
  Boolean(rating || status === 'closed' || (admin_id && latest_reply_by_admin))

/** What customer service and a member have written about a record. */
export interface Conversation {
  /** A key of the texts "tickets.types". */
  title?: string
  subtitle?: string | number | null
  /** What it is about; an order by its number. */
  type?: string | null
  id?: number | null
  order_no?: string | null
  status?: string
  rating?: number | null
  ticket_admin_id?: number | null
  latest_reply_admin?: unknown
  compensation?: { id: number; status?: string } | null
  chats: ChatMessage[]
  /** The times of the oldest and the newest message that are held. */
  min_time?: string
  max_time?: string
}

export interface ChatMessage {
  id: number
  /** HTML, or a step of a claim's agreement: "agreement_generated", "signed". */
  content?: string | null
  images?: string[] | null
  /** Set when the member wrote it. */
  user_id?: number | string | null
  user_name?: string | null
  admin_name?: string | null
  admin_avatar?: boolean
  admin_img?: string | null
  time: string
}

/** Messages that several answers bring are there once. */
export function withoutRepeats(messages: ChatMessage[]): ChatMessage[] {
  return [...new Map(messages.map((message) => [message.id, message])).values()]
}

/** The steps of a claim's agreement come as messages of one word. */
export const agreementStep = (content?: string | null) =>
  ['agreement_generated', 'signed'].find((word) => word === content)
