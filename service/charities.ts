/*
 * Shows where donations made with shipments go: the member's own donations, a monthly ranking of
 * donors, and the charity events with their pictures and receipts. Events are generated at load
 * from a few repeating lines. Nothing stores which event a shipment paid for; eventFor works it
 * out from the payment date whenever donated runs. Both the shipment list and a charity's
 * my_contribution build on donated, so they agree with each other.
 */
import { type Context, Hono } from 'hono'
import type { Charity, DonatedShipment, Donor } from '../src/records/charity'
import { decimal } from '../src/records/money'
import type { Shipment } from '../src/records/shipment'
import { webSite } from './feeds'
import { picture, portrait } from './picture'
import { writers } from './posts/seed'
import { pageOf } from './rewards/pages'
import { shipmentsOf } from './shipments/store'
import { say, type SignedIn, signedIn } from './state'

type Text = [english: string, chinese: string]
type Line = [name: Text, venue: string, pictures: number, receipts: number]

const lines: Line[] = [
  [['Breakfast for the night shelter', '收容所早餐日'], 'Rumah Harapan, 12 Jalan Pudu, Kuala Lumpur', 4, 2],
  [['School bags for Sentul', '给冼都孩子的书包'], 'SK Sentul & Community Hall, Kuala Lumpur', 1, 1],
  [['A new roof for the cat home', '猫咪之家换新屋顶'], 'Lot 7 #2, Jalan Kenari, Puchong', 0, 0],
  [['Groceries after the flood', '水灾物资援助'], 'Dewan Serbaguna Taman Sri Muda, Shah Alam', 3, 1],
  [['Reading glasses for the elderly', '长者老花眼镜'], 'Pusat Jagaan Seri Emas, Ipoh', 2, 3],
]

/**
 * Month and day are set in one call, because changing the month alone on the 31st could spill
 * over: 31 March less one month would be 31 February, which Date turns into early March. The
 * result is the 14th of that month as YYYY-MM-DD.
 */
const day = (months: number) => {
  const date = new Date()
  date.setMonth(date.getMonth() - months, 14)
  return date.toLocaleDateString('sv')
}

/** One every two months, the latest first. */
const events = Array.from({ length: 14 }, (_, nth) => {
  // The five lines repeat, so event 5 has the name and venue of event 0 again, but its own id,
  // date and number of users.
  const [name, venue, pictures, receipts] = lines[nth % lines.length]!
  const users = 820 + ((nth * 137) % 900)
  return {
    id: 114 - nth,
    nth,
    name,
    venue,
    pictures,
    receipts,
    users,
    evented_at: `${day(nth * 2 + 1)} 10:00:00`,
  }
})

const DONATION = 34
const donationOf = ({ addons }: Shipment) =>
  decimal(addons?.find(({ addon_id }) => addon_id === DONATION)?.price)

/** The event that the money of a shipment went to: the first one after it was paid. */
const eventFor = ({ paid_at }: Shipment) =>
  paid_at ? events.findLast(({ evented_at }) => evented_at > paid_at) : undefined

/**
 * The filter uses the amount itself as its test, so shipments with a donation of 0 drop out.
 */
const donated = (memberId: string): DonatedShipment[] =>
  shipmentsOf(memberId)
    .all.filter(donationOf)
    .map((shipment) => {
      const { id, status, order_no, courier } = shipment
      // The events run from the latest to the oldest, so findLast gives the earliest one after the
      // payment. Dates are compared as text, which works as long as paid_at is written year first
      // like evented_at. An unpaid shipment, or one paid after the newest event, has none and gets
      // null below.
      const event = eventFor(shipment)
      return {
        ...{ id, status, order_no, courier },
        donation: donationOf(shipment).toFixed(2),
        charity_shipment: event ? { charity_id: event.id } : null,
      }
    })

export const donationCalls = new Hono<SignedIn>()
// Hono runs handlers in the order they were added, so these stand above the routes that read
// c.var.member.
donationCalls.use('/shipments/donation', signedIn)
donationCalls.use('/shipments/donation-ranking', signedIn)
donationCalls.use('/charities/*', signedIn)

donationCalls.get('/shipments/donation', (c) => {
  const { page, status } = c.req.query()
  const totals = { total_donation: 48_210.5, monthly_donation: 1240 }
  if (status === 'home') return c.json({ shipments: [], end: false, ...totals })
  const { rows, ...ends } = pageOf(donated(c.var.member.id), page)
  return c.json({ shipments: rows, ...ends, ...totals })
})

/** Three donors, five, none yet: whoever gives most stands first. */
donationCalls.get('/shipments/donation-ranking', (c) => {
  // The amounts fall by 9.5 from 52, so the list is already in order, and self with 60 can go in
  // front without sorting. The third donor has no member number and the fourth has level 0.
  const all = Object.entries(writers).map(
    ([number, { full_name = '', avatar, level_id, gender }], nth): Donor => ({
      avatar: avatar || `static/avatar_${gender === 'F' ? 'girl' : 'boy'}.png`,
      level: nth === 3 ? 0 : level_id,
      name: full_name,
      member_id: nth === 2 ? null : `LU${number}`,
      amount: 52 - nth * 9.5,
    }),
  )
  const { full_name = '', level_id, id } = c.var.member
  const self: Donor = { avatar: portrait(3), level: level_id, name: full_name, member_id: id, amount: 60 }
  const months: [number, Donor[]][] = [
    [0, []],
    [1, [self, ...all.slice(0, 4)]],
    [2, all.slice(0, 3)],
    [3, all],
  ]
  // The keys are months such as '2025-03'. Since day lands on the 14th, the four steps back give
  // four different months, the current one with no donors.
  const rankings = Object.fromEntries(months.map(([ago, donors]) => [day(ago).slice(0, 7), donors]))
  return c.json({ success: true, rankings })
})

const describe = (
  c: Context,
  { id, name, venue, users, nth, evented_at, pictures }: (typeof events)[number],
) => {
  // Each event has four picture numbers to itself: event 5 uses 20 to 23 and event 6 starts at 24.
  // A line with more than four pictures would run into the next event's.
  const images = Array.from({ length: pictures }, (_, index) => nth * 4 + index)
  return {
    ...{ id, venue, evented_at },
    name: say(c, ...name),
    total_amount: (users * 2).toFixed(2),
    total_participant: 140 + ((nth * 53) % 200),
    event_images: {
      thumb: images.map((number) => picture(number, '', 280, 280)),
      ori: images.map((number) => picture(number, '', 800, 800)),
    },
  } satisfies Charity
}

donationCalls.get('/charities', signedIn, (c) => {
  const { rows, ...ends } = pageOf(events, c.req.query('page'))
  return c.json({ charities: rows.map((event) => describe(c, event)), ...ends })
})

donationCalls.get('/charities/:id{\\d+}', (c) => {
  const event = events.find(({ id }) => id === Number(c.req.param('id')))
  if (!event) return c.json({ message: 'Not found.' }, 404)
  // Adds up the member's shipments that were matched to this event; without one the sum stays at 0
  // and shows as 0.00.
  const given = donated(c.var.member.id)
    .filter(({ charity_shipment }) => charity_shipment?.charity_id === event.id)
    .reduce((sum, { donation }) => sum + decimal(donation), 0)
  // Members and Lumora each give one per user, which is why describe doubles the users: 820 users
  // make 820.00 twice and a total of 1640.00.
  const amount = event.users.toFixed(2)
  const charity: Charity = {
    ...describe(c, event),
    url: `${webSite}/donation/${event.id}`,
    ...{ user_amount: amount, lumora_amount: amount, my_contribution: given.toFixed(2) },
    description_en: `<p>Thank you, all ${describe(c, event).total_participant} of you. <b>Every ringgit</b> was spent on the spot; the receipts are below.</p>`,
    description_zh: '<p>谢谢大家。<b>每一令吉</b>都用在现场，收据如下。</p>',
    description_ms: '<p>Terima kasih. <b>Setiap ringgit</b> dibelanjakan di tempat acara.</p>',
    receipt_images: event.receipts
      ? { ori: Array.from({ length: event.receipts }, (_, index) => picture(50 + index, 'RM', 600, 800)) }
      : null,
  }
  return c.json({ charity })
})
