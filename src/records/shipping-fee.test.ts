/*
 * Checks the fee form's arithmetic and the way volume and sizes replace each other while a parcel
 * is being typed.
 */
import { expect, test } from 'vitest'
import { feeTotals, measured, newFeeParcel, savingOf, withoutOldSizes, type FeeParcel } from './shipping-fee'

const parcel = (fields: Partial<FeeParcel>): FeeParcel => ({ ...newFeeParcel(), ...fields })

// Weight and volume are per piece: 2 × 3 + 1.5 × 1 = 7.5. A typed volume of 0 drops the whole row,
// its weight included, whereas an empty volume does not.
test.each<[string, Partial<FeeParcel>[], { weight: number; volume: number }]>([
  ['two kinds', [{ weight: '2', quantity: '3' }, { weight: '1.5' }], { weight: 7.5, volume: 0 }],
  ['a volume', [{ volume: 0.06, quantity: '2' }], { weight: 0, volume: 0.12 }],
  ['sums without binary noise', [{ weight: '0.1', quantity: 3 }], { weight: 0.3, volume: 0 }],
  ['no pieces', [{ weight: '2', quantity: '0' }, { weight: '1' }], { weight: 1, volume: 0 }],
  ['an emptied quantity', [{ weight: '2', quantity: '' }], { weight: 0, volume: 0 }],
  ['a volume of nothing', [{ weight: '2', volume: '0' }], { weight: 0, volume: 0 }],
])('%s', (_, parcels, totals) => expect(feeTotals(parcels.map(parcel))).toEqual(totals))

test('the volume follows the sizes, and a typed one takes them away', () => {
  const sizes = { length: '50', width: '40', height: '30' }
  // 50 × 40 × 30 cubic centimetres, divided by 1,000,000, are 0.06 cubic metres.
  const whole = parcel({ ...sizes, ...measured(parcel(sizes)) })
  expect(whole.volume).toBe(0.06)
  expect(withoutOldSizes(whole)).toMatchObject(sizes)
  expect(withoutOldSizes({ ...whole, volume: '0.1' })).toMatchObject({ length: '', width: '', height: '' })

  // isMeasured is still true from the earlier sizes, which is how a lost size differs from sizes
  // that were never complete.
  const broken = { ...whole, width: '' }
  const without = { ...broken, ...measured(broken) }
  expect(without.volume).toBe('')
  expect(withoutOldSizes(without)).toMatchObject({ length: '', height: '' })
  // Sizes that are still being typed stay.
  expect(withoutOldSizes(parcel({ length: '50' }))).toMatchObject({ length: '50' })
})

test('the saving of the paid edition has two decimals', () => {
  // (45.00 - 39.60) / 45.00 is 0.12, hence 12 per cent.
  expect(savingOf({ price: '45.00', pro_member_price: '39.60' })).toBe('12.00')
})
