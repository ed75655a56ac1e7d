/*
 * Lists a member's appointments with customer service, tells which times are taken, and books new
 * ones. The appointments are kept per member, the newest first, with the topic as a number that is
 * put into words when they are listed. The call for time slots and the booking both ask takenOn,
 * so a time shown as taken is also refused.
 */
import { Hono } from 'hono'
import { appointmentTopics, type Appointment, slotsOf } from '../src/records/appointment'
import { isDemo } from './demo'
import { pageOf } from './rewards/pages'
import { dayFromNow, perMember, refuse, refuseFields, say, sent, type SignedIn, signedIn } from './state'

/**
 * Here content is the number of a topic, counted from 1, so one stored appointment can be told in
 * either language.
 */
type Known = Omit<Appointment, 'content'> & { content: number }

/**
 * The order counts: topic number 2 is the second row, 'Parcel Related'. Moving a row would rename
 * appointments that are already kept.
 */
const topics: [string, string][] = [
  ['Shipment Related', '运单相关'],
  ['Parcel Related', '包裹相关'],
  ['Order Related', '订单相关'],
  ['Other', '其他'],
]

/** The next day on which somebody works, so many days from now. */
function workday(days: number): string {
  const day = dayFromNow(days)
  // Day 0 is Sunday. If two days from now is a Sunday, the day after it is taken.
  return new Date(day).getDay() === 0 ? workday(days + 1) : day
}

/**
 * One appointment lies ahead and thirteen lie behind, 33 days apart.
 */
const appointmentsOf = perMember((member): Known[] =>
  isDemo(member)
    ? Array.from({ length: 14 }, (_, nth) => {
        // The first is 'assigned'. After it, numbers 1, 4, 7, 10 and 13 have failed and the others
        // are completed.
        const status = nth === 0 ? 'assigned' : ['completed', 'failed', 'completed'][nth % 3]!
        return {
          status,
          appointment_at: `${nth === 0 ? workday(2) : dayFromNow(-nth * 33)} ${nth % 2 ? '10:30' : '15:00'}:00`,
          type: nth % 3 ? 'phone' : 'whatsapp',
          content: (nth % 4) + 1,
          admin_name: status === 'failed' ? null : ['Yvonne', 'Hafiz'][nth % 2],
          reason: status === 'failed' ? 'We could not reach you.' : null,
        }
      })
    : [],
)

/** What other members have booked: two calls each day. */
const othersOn = (day: string) => [`${day} 10:00:00`, `${day} 14:30:00`]
/**
 * The member's own bookings count too, so the same time cannot be booked twice. A failed one gives
 * its time free again.
 */
const takenOn = (memberId: string, day: string) => [
  ...othersOn(day),
  ...appointmentsOf(memberId)
    .filter(({ appointment_at, status }) => appointment_at.startsWith(day) && status !== 'failed')
    .map(({ appointment_at }) => appointment_at),
]

export const appointmentCalls = new Hono<SignedIn>()
appointmentCalls.use(signedIn)

appointmentCalls.get('/', (c) => {
  const { rows, ...ends } = pageOf(appointmentsOf(c.var.member.id), c.req.query('page'))
  return c.json({
    appointments: rows.map((one) => ({ ...one, content: say(c, ...topics[one.content - 1]!) })),
    ...ends,
  })
})

// These are the times that are taken, not the ones that can still be booked.
appointmentCalls.get('/time-slot', (c) =>
  c.json({
    slots: takenOn(c.var.member.id, c.req.query('date') ?? '').map((appointment_at) => ({ appointment_at })),
  }),
)

appointmentCalls.post('/', async (c) => {
  const { contact_method, date, time, content } = await sent<Record<string, string>>(c)
  // Picking the four fields by name keeps whatever else was sent out of the errors. An empty text
  // counts as missing.
  const missing = Object.entries({ contact_method, date, time, content }).filter(([, value]) => !value)
  const text = say(c, 'This field is required.', '此栏必填。')
  if (missing.length) return refuseFields(c, Object.fromEntries(missing.map(([field]) => [field, [text]])))
  const taken = takenOn(c.var.member.id, date!)
  // The time comes as '10:00' and is stored with seconds, so ':00' is needed for the comparison.
  // 10:00 and 14:30 are refused on each day because of othersOn.
  if (taken.includes(`${date} ${time}:00`)) return refuse(c, 'appointment_booked')
  // Asked after the taken times, so a booked slot is told as booked even when it is over. A time
  // that is no slot of that day ends here too.
  if (!slotsOf(date!).some(({ value, disabled }) => value === time && !disabled))
    return refuse(c, 'appointment_ended')
  // A pending appointment blocks its time from now on, since takenOn leaves out failed ones alone.
  // A topic number above the last is lowered to the last.
  appointmentsOf(c.var.member.id).unshift({
    status: 'pending',
    appointment_at: `${date} ${time}:00`,
    type: contact_method!,
    content: Math.min(Number(content), appointmentTopics.length),
  })
  return c.json({ success: true })
})
