import type { Context } from 'hono'
import type { Claim } from '../../src/records/claim'
import type { SubjectType } from '../../src/records/ticket'
import { say, type KnownMember } from '../state'

/** A text of the service's own has both languages. */
export type Text = string | [english: string, chinese: string]

export interface Message {
  id: number
  /** Nobody, for what the service itself tells. */
  by: 'member' | 'staff' | null
  content: Text
  images: string[]
  time: string
}

export interface Subject {
  type: SubjectType
  id: number
  order_no: string
}

export const staff = { id: 31, name: 'Yvonne' }

const told = (time: number) => new Date(time + 8 * 3_600_000).toISOString().slice(0, 19).replace('T', ' ')
const read = (time: string) => Date.parse(`${time.replace(' ', 'T')}+08:00`)

let lastMessage = 970_000
const pageLength = 20
/** Somebody has read the member's message and answered. */
const answerTime = 20_000

const answers: [string, string][] = [
  [
    'Thank you, I am looking into it and will tell you as soon as I know more.',
    '谢谢，我正在查询，有消息会马上告诉你。',
  ],
  ['I have asked the warehouse. They will check it today.', '我已联系仓库，他们今天会核查。'],
  [
    'All done on our side. Is there anything else I can do for you?',
    '我们这边已处理好，还有什么可以帮你的吗？',
  ],
]

/** What a member and customer service write each other about a record; a claim is one too. */
export class Conversation {
  messages: Message[] = []
  rating: number | null = null
  admin_id: number | null = null

  constructor(
    readonly id: number,
    readonly type: 'tickets' | 'after-sales',
    readonly subject: Subject,
    /** "ticket.parcel.1", or a claim's reason. */
    readonly title: string,
    public status = 'opened',
    /** What a claim is about besides. */
    /** What a claim is about besides, and its agreement. */
    readonly claim: Partial<Claim> = {},
  ) {}

  /** No two messages have the same time: the app asks for those before or after one. */
  add(
    by: Message['by'],
    content: Text,
    { images = [], at = Date.now() }: { images?: string[]; at?: number } = {},
  ) {
    const last = this.messages.at(-1)
    const time = told(Math.max(at, last ? read(last.time) + 1000 : 0))
    this.messages.push({ id: ++lastMessage, by, content, images, time })
    if (by === 'staff') this.admin_id = staff.id
  }

  get isClosed() {
    return ['closed', 'compensated', 'signed', 'force_stop', 'cancelled'].includes(this.status)
  }

  /** Customer service answers when a while has passed, whoever looks then. */
  catchUp() {
    const last = this.messages.at(-1)
    if (this.isClosed || last?.by !== 'member' || !['opened', 'customer_replied'].includes(this.status))
      return
    const due = read(last.time) + answerTime
    if (this.isWaiting || Date.now() < due) return
    const nth = this.messages.filter(({ by }) => by === 'staff').length
    this.add('staff', answers[nth % answers.length]!, { at: due })
    this.status = 'answered'
  }

  /** Nobody has taken it: it shows how that looks. */
  isWaiting = false

  latestReplyByStaff = () => this.messages.at(-1)?.by === 'staff'

  /** The newest page, the one before a time, or what came after one. */
  page({ min_time, max_time }: { min_time?: string; max_time?: string }) {
    const wanted = this.messages.filter(
      ({ time }) => (!min_time || time < min_time) && (!max_time || time > max_time),
    )
    return max_time ? wanted : wanted.slice(-pageLength)
  }

  /** A row of a list. */
  row(c: Context) {
    const { id, subject, title, status, rating, admin_id, messages } = this
    return {
      id,
      type: subject.type,
      order_no: subject.order_no,
      title,
      status,
      rating,
      admin_id,
      latest_reply_by_admin: this.latestReplyByStaff(),
      time: messages.at(-1)!.time.slice(0, 16),
      content: plain(c, messages[0]!.content),
    }
  }
}

export const plain = (c: Context, content: Text) =>
  inLanguage(c, content)
    .replace(/<br>/g, '\n')
    .replace(/<[^>]*>/g, '')
const inLanguage = (c: Context, content: Text) => (typeof content === 'string' ? content : say(c, ...content))

/** A message as the app gets it. */
export const chat = (
  c: Context,
  { id, by, content, images, time }: Message,
  { id: user_id, full_name }: KnownMember,
) => ({
  id,
  content: inLanguage(c, content),
  images,
  user_id: by === 'member' ? user_id : null,
  user_name: by === 'member' ? full_name : null,
  admin_name: by === 'member' ? null : by === 'staff' ? staff.name : 'Lumora',
  admin_avatar: by !== 'member',
  admin_img: null,
  time,
})

/** What a member typed, as HTML. */
export const asHtml = (text: string) =>
  text
    .replace(/[&<>"]/g, (sign) => ({ '&': '&amp;', '<': '&lt;', '>': '&gt;', '"': '&quot;' })[sign]!)
    .replace(/\n/g, '<br>')
