/*
 * Holds the table of couriers and derives from it the list sent to the form and the names shown on
 * a parcel. The row order is also the order of that list.
 */
import type { Context } from 'hono'
import type { ParcelCourier } from '../../src/records/parcel-catalogue'
import { say } from '../state'

/**
 * Shared with code that sets this id directly, so the table must keep a row for it.
 */
export const otherCourier = 999

/** The code names the logo; numbers beginning with one of the prefixes are the courier's. */
export const courierTable: [
  id: number,
  code: string,
  name: string,
  name_en: string,
  ...prefixes: string[],
][] = [
  [1, 'sf', '顺丰速运', 'SF Express', 'SF'],
  [2, 'yto', '圆通速递', 'YTO Express', 'YT'],
  [3, 'zto', '中通快递', 'ZTO Express', '78', 'ZTO'],
  [4, 'sto', '申通快递', 'STO Express', '77', 'STO'],
  [5, 'yunda', '韵达速递', 'Yunda Express', '43', 'YD'],
  [6, 'jt', '极兔速递', 'J&T Express', 'JT'],
  [7, 'jd', '京东物流', 'JD Logistics', 'JD'],
  [8, 'ems', '邮政特快专递', 'EMS', '11', 'EMS', 'EA'],
  [9, 'postal', '中国邮政', 'China Post', '98', 'PA'],
  [10, 'deppon', '德邦快递', 'Deppon Express', 'DPK'],
  [11, 'cainiao', '菜鸟速递', 'Cainiao Express', 'CN'],
  [12, 'danniao', '丹鸟快递', 'Danniao Express', 'DN'],
  [13, 'best', '百世快递', 'Best Express', 'BEST'],
  [14, 'anneng', '安能物流', 'Anneng Logistics', 'ANE'],
  [15, 'kuayue', '跨越速运', 'Kuayue Express', 'KY'],
  [16, 'uc', '优速快递', 'UC Express', 'UC'],
  [otherCourier, 'other', '其他快递', 'Other Courier'],
]

/**
 * The prefixes are left out here, so they don't reach the form along with the names.
 */
export const couriers: ParcelCourier[] = courierTable.map(([id, code, name, name_en]) => ({
  id,
  code,
  name,
  name_en,
}))

/**
 * Compares strictly, so '2' finds nothing while 2 gives `yto`. A missing or unknown id gives null
 * for both fields.
 */
export const courierName = (c: Context, id?: number | null) => {
  const courier = couriers.find((courier) => courier.id === id)
  return {
    courier_code: courier?.code ?? null,
    courier_name_locale: courier ? say(c, courier.name_en, courier.name) : null,
  }
}
