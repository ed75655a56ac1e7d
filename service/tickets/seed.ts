/*
 * Fills a demo member's ticket list with up to forty conversations about records the member
 * already has. `seedTickets` takes its subjects from `subjectsOf` and its texts from `topicsOf`,
 * and enters each ticket through `tickets.add`, which also marks the record. The newest ticket
 * gets the long exchange of `writeLong` in place of a short one. All times count back from the
 * moment of seeding.
 */
import type { SubjectType } from '../../src/records/ticket'
import { isDemo } from '../demo'
import { warehousePhotos } from '../parcels/pictures'
import { parcelsOf } from '../parcels/store'
import { shipmentsOf } from '../shipments/store'
import { shopOf } from '../shop/store'
import type { KnownMember } from '../state'
import type { Conversation, Subject } from './conversation'
import type { Tickets } from './store'
import { topicsOf } from './topics'

const hour = 3_600_000
const day = 24 * hour

/** Those in the middle of the lists: the first ones are for trying things out. */
export function subjectsOf({ id }: KnownMember): Record<SubjectType, Subject[]> {
  // The filter comes before the slice, so 40 to 70 are places among the parcels that have an owner
  // and no ticket yet; a shorter list gives fewer subjects or none.
  const parcels = parcelsOf(id).all.filter(({ member_id, ticket }) => member_id && !ticket)
  const shipments = shipmentsOf(id).all.filter(({ warehouse_id }) => warehouse_id !== 5)
  return {
    parcel: parcels.slice(40, 70).map(({ id, track_no }) => ({ type: 'parcel', id, order_no: track_no })),
    shipment: shipments
      .slice(12, 40)
      .map(({ id, order_no }) => ({ type: 'shipment', id, order_no: order_no! })),
    order: shopOf(id)
      .orders.slice(3, 15)
      .map(({ id, order_no }) => ({ type: 'order', id, order_no })),
  }
}

const kinds: SubjectType[] = ['shipment', 'parcel', 'shipment', 'parcel', 'order']

/** The first ones, one in each state; older ones are closed. */
const states =
  'answered opened customer_replied on_hold reply unclosed force_stop cancelled select_one'.split(' ')

/** Three pages of enquiries about every kind of record. */
export function seedTickets(member: KnownMember, tickets: Tickets) {
  if (!isDemo(member)) return
  // Read once, before the loop: `tickets.add` puts a `ticket` on the parcel's record, so a later
  // reading would leave it out and shift the slice.
  const subjects = subjectsOf(member)
  // Counts down because `tickets.add` puts each ticket in front: number 0, the newest, ends up
  // first.
  for (let nth = 39; nth >= 0; nth--) {
    const type = kinds[nth % kinds.length]!
    // With no subjects of this type the index is NaN and the subject undefined, so this number is
    // skipped.
    const subject = subjects[type][Math.floor(nth / 2) % subjects[type].length]
    if (!subject) continue
    const topics = topicsOf(type).filter(({ code }) => code < 13)
    // For number 4, an order, (4 * 5 + 1) % 6 is 3: the fourth topic, titled `ticket.order.4`.
    const { code, question, answer } = topics[(nth * 5 + 1) % topics.length]!
    const ticket = tickets.add('tickets', subject, `ticket.${type}.${code}`, states[nth] ?? 'closed')
    // The gaps grow with age: number 1 is 0.3 days old, number 10 is 30 and number 39 about 456,
    // each plus an hour.
    const at = Date.now() - nth * nth * 0.3 * day - hour
    ticket.add('member', question, { at })
    if (nth === 0) writeLong(ticket)
    else if (ticket.status === 'opened') ticket.isWaiting = true
    else ticket.add('staff', answer, { at: at + hour / 2 })
    if (ticket.status === 'customer_replied') {
      ticket.add('member', ['Thank you. Until when?', '谢谢，最晚到什么时候？'], { at: at + hour * 0.8 })
      // Without this, `catchUp` would answer at the first look, as the message is long past its
      // answer time.
      ticket.isWaiting = true
    }
    if (ticket.status === 'closed' && nth % 7) ticket.rating = 3 + (nth % 3)
    // `add` marked the record while the rating was still null, so it is marked again.
    tickets.mark(ticket)
  }
}

const rooms: [string, string][] = [
  ['sofa', '沙发'],
  ['dining table', '餐桌'],
  ['bookcase', '书柜'],
  ['floor lamp', '落地灯'],
  ['wardrobe', '衣柜'],
  ['desk', '书桌'],
  ['mirror', '镜子'],
  ['rug', '地毯'],
  ['bed frame', '床架'],
]

/** A whole flat's furniture, piece by piece: a hundred messages with pictures, links and markup. */
function writeLong(ticket: Conversation) {
  const start = Date.now() - 20 * day
  // The opening question is only an hour old, and `add` never goes back in time: kept, it would
  // push all hundred messages after it, a second apart.
  ticket.messages = []
  for (let nth = 0; nth < 100; nth++) {
    const [english, chinese] = rooms[Math.floor(nth / 4) % rooms.length]!
    // Nine pieces of four messages make a round of 36, so the hundred messages reach package 3 of
    // 3.
    const round = Math.floor(nth / 36) + 1
    const lines: [by: 'member' | 'staff', english: string, chinese: string, hasPhoto?: boolean][] = [
      [
        'member',
        `Has the ${english} arrived? It is package ${round} of 3.`,
        `${chinese}到了吗？是 3 件中的第 ${round} 件。`,
      ],
      [
        'staff',
        `Yes, this morning. Here is the ${english} on our scale:`,
        `到了，今天上午签收。这是${chinese}过磅的照片：`,
        true,
      ],
      [
        'member',
        `It looks good!<br>Please pack the ${english} well.`,
        `看起来不错！<br>请把${chinese}包好。`,
      ],
      [
        'staff',
        `Of course. For the ${english} I suggest a <b>wooden frame</b>: <a href="https://www.lumora.example/articles/parcel/wooden-frame">what it costs</a>.`,
        `没问题。${chinese}建议加<b>木架</b>：<a href="https://www.lumora.example/articles/parcel/wooden-frame">查看费用</a>。`,
      ],
    ]
    const [by, ...texts] = lines[nth % 4]!
    // The last one, 99 * 4.7 hours after the start, is about 15 hours old and by staff, which
    // suits the status `answered`.
    ticket.add(by, [texts[0], texts[1]], {
      images: texts[2] ? [warehousePhotos[nth % 8]!] : [],
      at: start + nth * 4.7 * hour,
    })
  }
}
