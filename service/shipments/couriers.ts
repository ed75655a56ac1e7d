/*
 * Holds the fixed table of delivery couriers with their price, freight and country. Other code
 * picks from it by country or looks up a row by id, and the row then supplies the rate and
 * tracking prefix for packing.
 */
import type { Courier, Freight } from '../../src/records/courier'

/** Who brings shipments to the door, from which country's addresses, and for how many ringgit a kilogram. */
export interface DeliveryCourier extends Courier {
  country: 'Malaysia' | 'Singapore'
  freight: Freight
  /**
   * With 1 the courier also takes sensitive goods; a submission that needs this is refused for a
   * courier with 0.
   */
  is_sensitive: 0 | 1
  /**
   * Multiplied by the charged weight, not the measured one: 1.5 kg at 18 costs 27.00.
   */
  perKg: number
  /** Begins its tracking numbers. */
  prefix: string
}

const row = (
  id: number,
  name: string,
  logo: string,
  freight: Freight,
  is_sensitive: 0 | 1,
  perKg: number,
  prefix: string,
  country: DeliveryCourier['country'] = 'Malaysia',
): DeliveryCourier => ({ id, name, logo: `${logo}.png`, freight, is_sensitive, perKg, prefix, country })

/**
 * A company has one row for each freight or country it serves, so names repeat and the id alone
 * tells rows apart.
 */
export const deliveryCouriers: DeliveryCourier[] = [
  row(76, 'Pos Laju', 'poslaju', 'air', 0, 19.5, 'PL'),
  row(77, 'J&T Express', 'jnt', 'air', 0, 18, 'JMY'),
  row(91, 'Ninja Van', 'ninjavan', 'air', 1, 24, 'NV'),
  row(92, 'City-Link', 'citylink', 'air', 1, 23, 'CL'),
  row(10, 'J&T Express', 'jnt', 'sea', 0, 5.5, 'JMY'),
  row(11, 'GDEX', 'gdex', 'sea', 0, 5.2, 'GD'),
  row(119, 'ABX Express', 'abx', 'sea', 1, 7, 'ABX'),
  row(105, 'SkyNet Economy', 'skynet', 'sea', 0, 3.8, 'SN'),
  row(126, 'Lumora Collection Point', 'lumora', 'sea', 0, 4.5, 'LCP'),
  row(110, 'Best Express', 'best', 'land', 0, 6.8, 'BE'),
  row(52, 'SingPost', 'singpost', 'air', 0, 21, 'SP', 'Singapore'),
  row(53, 'Qxpress', 'qxpress', 'air', 1, 25, 'QX', 'Singapore'),
  row(108, 'Ninja Van', 'ninjavan', 'sea', 0, 7.5, 'NVS', 'Singapore'),
]

/**
 * Accepts '77' as well as 77; an undefined id becomes NaN, which equals no id, so nothing is
 * found.
 */
export const findCourier = (id: unknown) => deliveryCouriers.find((courier) => courier.id === Number(id))
