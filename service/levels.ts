/*
 * Reports how far a member is within a level, and what the member has paid for. The level route
 * turns a percentage into points with the levels table. The history route pages through
 * paidShipments but draws its graph from the whole list, so the sums are the same on every page.
 */
import { Hono } from 'hono'
import { decimal, twoDecimals } from '../src/records/money'
import type { Shipment } from '../src/records/shipment'
import { localShipmentsOf } from './local-shipments/store'
import { aboutMember } from './members'
import { pageOf } from './rewards/pages'
import { shipmentsOf } from './shipments/store'
import { type SignedIn, signedIn } from './state'

/** What each level asks for until the next one, and how many coins it brings for one. */
const levels = [
  { needed: 500, times: '1.00' },
  { needed: 1000, times: '1.20' },
  { needed: 2500, times: '1.50' },
  { needed: 5000, times: '1.80' },
  { needed: 5000, times: '2.00' },
]

/** What the member has paid for, the latest first. */
export const paidShipments = (memberId: string): Shipment[] =>
  [...shipmentsOf(memberId).all, ...localShipmentsOf(memberId)]
    .filter(({ paid_at }) => paid_at)
    .sort((one, other) => other.paid_at!.localeCompare(one.paid_at!))

/** This month and the five before it: "2026-01", … */
function latestMonths() {
  // Months below zero roll back into the year before: in February 2026 the first one asked for is
  // -4, which is '2025-09'. Day 1 is used because a 31st would spill over into the next month. The
  // 'sv' locale writes dates as year-month-day, so seven characters give the month.
  const today = new Date()
  return Array.from({ length: 6 }, (_, index) =>
    new Date(today.getFullYear(), today.getMonth() - 5 + index, 1).toLocaleDateString('sv').slice(0, 7),
  )
}

export const levelCalls = new Hono<SignedIn>()

levelCalls.get('/account/member-level', signedIn, (c) => {
  const { id, level_id = 1 } = c.var.member
  // Levels count from 1 and the table from 0, so level_id must lie between 1 and 5.
  const { needed, times } = levels[level_id - 1]!
  const { experience } = aboutMember(id)
  // Here experience is a percentage of what the level needs: 45 at level 2 gives 450 points, with
  // 550 to go.
  const level_point = Math.round((needed * experience) / 100)
  return c.json({
    level_point,
    experience,
    next_level_point: needed - level_point,
    expected_spend: needed,
    point_times: times,
  })
})

levelCalls.get('/account/purchase-history', signedIn, (c) => {
  const all = paidShipments(c.var.member.id)
  const { rows, end, halfEnd } = pageOf(all, c.req.query('page'))
  // Payments are matched by the start of their date text, such as '2026-01'. A month without
  // payments stays in the graph with a total of zero.
  const graph = latestMonths().map((month) => ({
    month: Number(month.slice(5)),
    total_pay: twoDecimals(
      all
        .filter(({ paid_at }) => paid_at!.startsWith(month))
        .reduce((sum, { total_pay }) => sum + decimal(total_pay), 0),
    ),
  }))
  // The half-year total adds up the rounded figures of the graph, so it agrees with the months
  // shown.
  return c.json({
    graph,
    half_year_total_pay: twoDecimals(graph.reduce((sum, { total_pay }) => sum + Number(total_pay), 0)),
    purchase_history: rows.map(
      ({ id, order_no, status, courier, warehouse_id, paid_at, currency_code, total_pay }) => ({
        id,
        order_no,
        status,
        courier: { ...courier, warehouse_id },
        paid_at,
        currency_code,
        total_pay,
      }),
    ),
    end,
    halfEnd,
  })
})
