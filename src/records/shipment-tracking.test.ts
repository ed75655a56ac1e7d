/*
 * Covers how tracking steps are worded and read for flights, which label the estimated days get,
 * who may confirm a receipt, and the prepared messages to customer service.
 */
import { expect, test } from 'vitest'
import { flightOf, mayConfirmReceipt, periodTexts, problemMessage, stepContent } from './shipment-tracking'

/**
 * A whole step as it arrives: the fixed phrase, then the airline and the flight, parted by a
 * slash.
 */
const departure = 'Estimate Flight Depature 预计航班起飞 - UPS Airline/5X071 Cargo 货运机载送'

// Only the first Chinese character gets a break before it. A step with the logo of a courier that
// writes Chinese alone stays unchanged, and a departure is cut at " - ".
test.each([
  ['Delivered 签收签收', undefined, 'Delivered <br>签收签收'],
  ['Delivered', undefined, 'Delivered'],
  ['已签收', 'yunda.png', '已签收'],
  [departure, undefined, 'Estimate Flight Depature 预计航班起飞'],
])('%s of %s reads %s', (content, logo, expected) => expect(stepContent(content, logo)).toBe(expected))

test('a cargo departure tells of its flight', () => {
  expect(flightOf(departure)).toEqual({
    airline: ' UPS Airline',
    flight: '5X071 Cargo 货运机载送',
    agent: '406',
  })
  // An unlisted airline still yields a flight, only without an agent. The space before the airline
  // is kept in the result and trimmed just for the lookup.
  expect(flightOf(departure.replace('UPS', 'Moon'))?.agent).toBeUndefined()
  expect(flightOf('Estimate Flight Depature 预计航班起飞 - UPS Airline')).toBeUndefined()
})

// The last case has both is_collection and a collection point, and the former wins.
test('the estimated days are those of a delivery, a pickup or a stay', () => {
  const label = (result: object, courier_id?: number) => periodTexts(result, { id: 1, courier_id }).label
  expect([
    label({}),
    label({}, 126),
    label({ pickup_location: {} }),
    label({ is_collection: true }, 126),
  ]).toEqual(['estimated_delivered_date', 'estimated_pickup_date', 'estimated_pickup_date', 'pickup_title'])
})

test('only a package of a dispatched shipment can be confirmed, once', () => {
  const shipment = { id: 1, status: 'dispatched' as const, packages: [{ id: 2, track_no: 'A' }] }
  expect(mayConfirmReceipt(shipment, 'A', {})).toBe(true)
  expect(mayConfirmReceipt(shipment, 'B', {})).toBe(false)
  expect(mayConfirmReceipt(shipment, 'A', { is_self_update: true })).toBe(false)
  expect(mayConfirmReceipt({ ...shipment, delivered_at: '2026-01-01' }, 'A', {})).toBe(false)
})

test('messages to customer service name the shipment', () => {
  expect(problemMessage('urgent', 'LS7', false)).toContain('Tracking ID: LS7\nFeedback: Urgent Delivery')
  expect(problemMessage('complaint', 'LS7', true)).toMatch(/单号: LS7\n问题: {2}$/)
})
