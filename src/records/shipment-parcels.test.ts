/*
 * Runs the weight and piece sums over one shipment whose gaps, such as a parcel with neither
 * weight nor stock, exercise the fallbacks.
 */
import { expect, test } from 'vitest'
import type { Parcel } from './parcel'
import { packagePieces, packingWeights, parcelPieces } from './shipment-parcels'

const parcel = (fields: Partial<Parcel>): Parcel => ({ id: 1, track_no: 'A', ...fields })
const shipment = {
  id: 1,
  calculation_unit: 'KG',
  parcels: [parcel({ weight_in_kg: '1.2', stock: 3 }), parcel({ weight_in_kg: 0.1 }), parcel({})],
  packages: [
    { id: 1, track_no: 'B', weight: '0.1', volumetric: '9', parcels: [{ quantity: 2 }, {}] },
    { id: 2, track_no: 'C', weight: '0.2', volumetric: '8' },
  ],
}

// Before packing, 1.2 × 3 + 0.1 × 1 + 0 makes 3.7. The parcels hold 3 + 1 + 1 pieces, the packages
// 2 + 1, as the second has no boxes to count.
test('weights and pieces count every piece, without binary noise', () => {
  expect(packingWeights(shipment)).toEqual({ before: '3.700 KG', after: '0.300 KG' })
  expect(packingWeights({ ...shipment, calculation_unit: 'M3' }).after).toBe('17.000 M3')
  expect(packingWeights({ ...shipment, status: 'ready' }).after).toBe('-')
  expect([parcelPieces(shipment), packagePieces(shipment)]).toEqual([5, 3])
})
