import { decimal, twoDecimals, type Decimal } from '../../src/records/money'

/** Who drives inside a country, and for how many ringgit: for the first kilogram, and for each further one. */
export interface LocalCourier {
  id: number
  name: string
  logo: string
  country: 'Malaysia' | 'Singapore'
  first: number
  further: number
  /** The heaviest parcel that they take, in kilograms. */
  limit: number
  /** Begins their tracking numbers. */
  prefix: string
}

export const localCouriers: LocalCourier[] = [
  {
    id: 14,
    name: 'Pos Laju',
    logo: 'couriers/poslaju.png',
    country: 'Malaysia',
    first: 7.5,
    further: 2,
    limit: 30,
    prefix: 'EP',
  },
  {
    id: 21,
    name: 'City-Link',
    logo: 'couriers/citylink.png',
    country: 'Malaysia',
    first: 7.9,
    further: 1.4,
    limit: 70,
    prefix: 'CL',
  },
  {
    id: 33,
    name: 'J&T Express',
    logo: 'couriers/jnt.png',
    country: 'Malaysia',
    first: 6.4,
    further: 1.8,
    limit: 50,
    prefix: 'JMY',
  },
  {
    id: 52,
    name: 'SingPost',
    logo: 'couriers/singpost.png',
    country: 'Singapore',
    first: 11,
    further: 2.5,
    limit: 30,
    prefix: 'SP',
  },
]

const [SABAH, SARAWAK, SINGAPORE, CHINA] = [63, 64, 65, 66]
const isEast = (zone: number) => zone === SABAH || zone === SARAWAK

/** Nothing where nobody may drive; an empty list where nobody does. */
export function couriersBetween(from: number, to: number): LocalCourier[] | undefined {
  if (from === CHINA || to === CHINA || (from === SINGAPORE) !== (to === SINGAPORE)) return undefined
  if (isEast(from) && isEast(to) && from !== to) return []
  return localCouriers.filter(({ country }) => (country === 'Singapore') === (from === SINGAPORE))
}

export interface Measures {
  weight?: Decimal
  length?: Decimal
  width?: Decimal
  height?: Decimal
}

export const volumetricOf = ({ length, width, height }: Measures) =>
  (decimal(length) * decimal(width) * decimal(height)) / 6000

/** Each kilogram begun counts, of the weight or of the room that it takes. */
export function priceOf({ first, further }: LocalCourier, measures: Measures, isOverSea: boolean): string {
  const charged = Math.max(Math.ceil(Math.max(decimal(measures.weight), volumetricOf(measures))), 1)
  return twoDecimals(first + (charged - 1) * further + (isOverSea ? charged * 6 : 0))
}

export const isOverSea = (from: number, to: number) => isEast(from) !== isEast(to)
