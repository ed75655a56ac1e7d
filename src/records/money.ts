/** An amount or a measure as the service sends it: a number or its text, such as "12.50". */
export type Decimal = number | string | null

/** The number to reckon and compare with; 0 when there is none. */
export const decimal = (value?: Decimal) => Number(value) || 0

/** As amounts are shown: "12.50". */
export const twoDecimals = (amount: Decimal) => decimal(amount).toFixed(2)

/** The number that a reckoning means: 1.2 × 3 is 3.6, not 3.5999999999999996. */
export const plainNumber = (result: number) => Number(result.toPrecision(12))

/** "MYR 12.50", the amount as the service sent it. */
export const inCurrency = (currency: string | undefined, amount?: Decimal) =>
  [currency, amount || '0.00'].filter(Boolean).join(' ')

/** Rounded to three decimals first, and that figure half up to two: 657.8947 becomes 657.895, then 657.90. */
export const roundedTwice = (amount: number) => Math.floor((Math.round(amount * 1000) + 5) / 10) / 100

/** An amount with every digit that counts, and at least two after the point: "0.002", "12.50". */
export function exactAmount(amount?: Decimal) {
  const [whole, digits = ''] = String(amount ?? 0).split('.')
  return `${whole}.${digits.replace(/0+$/, '').padEnd(2, '0')}`
}
