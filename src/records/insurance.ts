import { decimal, plainNumber, twoDecimals, type Decimal } from './money'

export type InsuranceKind = 'fragile' | 'missing'

/** One insured parcel; a list that insures nothing holds one empty row. */
export interface InsuranceRow {
  id: number | null
  /** The premium's rate, and the least that is paid in ringgit. */
  percentage: number
  min: number | null
  /** The insured value in ringgit. */
  price: Decimal
}

/** A parcel that can be insured. */
export interface Insurable {
  id: number
  price?: Decimal
}

export const emptyRow = (): InsuranceRow => ({ id: null, percentage: 0, min: null, price: null })

const rates = { fragile: { percentage: 10, min: 10 }, missing: { percentage: 2, min: 2 } }

export const rowFor = (kind: InsuranceKind, { id, price }: Insurable): InsuranceRow => ({
  id,
  ...rates[kind],
  price: decimal(price) < 1 ? '1.00' : price!,
})

/** What the member wants insured. */
export interface Insurances {
  fragile: InsuranceRow[]
  missing: InsuranceRow[]
  /** The amount for all parcels together. */
  allItems: number | null
}

export const insuredAmounts = [100, 200, 300, 600, 1000, 1500, 2000, 3000, 4000]

/** Half a ringgit counts as a whole one. */
export function premiumOf({ id, percentage, min, price }: InsuranceRow) {
  const value = decimal(price)
  if (!id || !percentage || !min || value < 1) return 0
  return Math.max(Math.round(plainNumber((value * percentage) / 100)), min)
}

const allItemsPremium = (amount: number | null) =>
  amount && amount >= 1 ? Math.max(plainNumber(amount * 0.02), 2) : 0

const sumOf = (rows: InsuranceRow[]) => rows.reduce((sum, row) => sum + premiumOf(row), 0)

/** In ringgit. */
export function premiumsOf({ fragile, missing, allItems }: Insurances) {
  const totals = { fragile: sumOf(fragile), missing: sumOf(missing) + allItemsPremium(allItems) }
  return { ...totals, all: totals.fragile + totals.missing }
}

/** Of one kind, a parcel is insured once. */
export const insurableFor = <Parcel extends Insurable>(
  row: InsuranceRow,
  rows: InsuranceRow[],
  parcels: Parcel[],
) => parcels.filter(({ id }) => id === row.id || !rows.some((other) => other.id === id))

export const mostInsured = 999999.99

/** A typed value once its field is left. */
export const settledValue = (price: Decimal) => twoDecimals(Math.max(decimal(price), 1))

/** The last row is emptied, never removed. */
export const withoutRow = (rows: InsuranceRow[], row: InsuranceRow) =>
  rows.length > 1 ? rows.filter((other) => other !== row) : [emptyRow()]

export const copyOf = ({ fragile, missing, allItems }: Insurances): Insurances => ({
  fragile: fragile.map((row) => ({ ...row })),
  missing: missing.map((row) => ({ ...row })),
  allItems,
})
