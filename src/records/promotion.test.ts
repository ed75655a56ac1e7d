/*
 * Checks which promotion a member is invited to and how the warehouse address is written out.
 * Members are given with just the fields that decide, and a list of closed promotions stands in
 * for the stored marks.
 */
import { expect, test } from 'vitest'
import type { Member } from './member'
import { promotionFor, type Promotion } from './promotion'
import { warehouseFields, warehouseText } from './warehouse'

/**
 * Any truthy `is_student` will do, even -1, as long as the student record exists and hasn't
 * expired; an empty record is enough.
 */
const student: Member = { is_student: -1, member_student: {} }
const subscriber: Member = { pro_subscription: {} }

// The paid edition comes first. The student's invitation follows once that was closed, or at once
// for a subscriber.
test.each<[string, Member, Promotion[], Promotion | undefined]>([
  ['a new member', {}, [], 'lumora_pro'],
  ['who closed the paid edition', {}, ['lumora_pro'], undefined],
  ['a subscriber', subscriber, [], undefined],
  ['a student who closed the paid edition', student, ['lumora_pro'], 'hiring_intern'],
  ['a student who subscribes', { ...student, ...subscriber }, [], 'hiring_intern'],
  ['a student who closed both', student, ['lumora_pro', 'hiring_intern'], undefined],
  ['a student of the past', { is_student: 1, member_student: { expired: 1 } }, ['lumora_pro'], undefined],
])('%s is invited to: %#', (_, member, closed, expected) => {
  expect(promotionFor(member, (one) => closed.includes(one))).toBe(expected)
})

test('the warehouse address carries the member’s number', () => {
  const warehouse = {
    receiver_name: 'Lumora',
    phone: '138',
    province: '广东省',
    city: '东莞市',
    address_1: '升路 88 号',
    postal_code: '523900',
  }
  // The two forms place the member's number differently in the address line, so each is compared
  // in full.
  expect(warehouseFields(warehouse, 'LU1').map(({ text }) => text)).toEqual([
    'Lumora#LU1',
    '广东省东莞市',
    '升路 88 号 LU1 导航:Zentrava',
    '523900',
    '138',
  ])
  expect(warehouseText(warehouse, 'LU1')).toBe(
    '收货人: Lumora#LU1\n手机: 138\n地区: 广东省东莞市\n地址: 升路 88 号Zentrava#LU1\n邮编: 523900\n',
  )
  // Without a province the region is the city alone, with no "null" in front.
  expect(warehouseFields({ province: null, city: '东莞市' })[1]!.text).toBe('东莞市')
})
