/*
 * Makes up the parcels that a member starts with. `makeParcels` registers each one, adds the
 * warehouse's data if its stage has been there, and lets its kind write over both last.
 * `joinShipments` needs the finished list, as it turns the mark of travelling parcels into real
 * shipments. The draws share one sequence of dice made from the count, so a draw that is added or
 * moved changes those after it.
 */
import { twoDecimals } from '../../src/records/money'
import type { Parcel } from '../../src/records/parcel'
import { freeStorageDays, maxStorageDays } from '../../src/records/parcel-storage'
import { isDemo } from '../demo'
import type { KnownMember } from '../state'
import { daysAgo } from './days'
import { type Dice, dice } from './dice'
import { goods, type Goods } from './goods'
import { travelsSensitive } from './items'
import {
  gone,
  inSeveralPackages,
  inTheWarehouse,
  type Kind,
  ofSummer2025,
  onTheWay,
  stored,
  unclaimed,
} from './kinds'
import { courierOfNumber, newTrackNo, numbered } from './numbers'
import { warehousePhotos } from './pictures'
import { joinShipments } from './travel'

/**
 * The demo member has three thousand parcels, ten a day. A member whose phone number ends in 8 starts with
 * one of each kind, on two pages. All others start with none.
 */
export function seedParcels(member: KnownMember): Parcel[] {
  // At ten a day the oldest of 3000 parcels is at most 299 days old. At 0.8 a day, 40 parcels
  // reach back 48 days at most, so `stageAfter` never gets to its limit of 90 for them.
  if (isDemo(member)) return joinShipments(makeParcels(member.id, 3000, 10))
  return member.phone?.endsWith('8') ? joinShipments(makeParcels(member.id, 40, 0.8)) : []
}

/**
 * Repeats set the shares: of eight parcels five are in the warehouse, two on the way and one is
 * gone.
 */
const mixture = [
  inTheWarehouse,
  onTheWay,
  inTheWarehouse,
  inTheWarehouse,
  onTheWay,
  inTheWarehouse,
  inTheWarehouse,
  gone,
]

/**
 * Age overrules the mixture: after 90 days everything is gone, and after 45 nothing is on the way
 * any more. Number 601 at ten a day is 60 days old; 601 % 8 gives 1, on the way, so it is put in
 * the warehouse instead.
 */
function stageAfter(days: number, nth: number): Kind[] {
  if (days > 90) return gone
  const stage = mixture[nth % mixture.length]!
  return stage === onTheWay && days > 45 ? inTheWarehouse : stage
}

/** Roughly from the newest to the oldest; each stage takes its kinds in turn. */
function makeParcels(member_id: string, count: number, aDay: number): Parcel[] {
  const chances = dice(count)
  const turns = new Map<Kind[], number>()
  const parcels: Parcel[] = []
  // The length of the list ends the loop and gives the ids, because one round can add three
  // parcels; `nth` counts rounds and sets the age.
  for (let nth = 0; parcels.length < count; nth++) {
    const days = Math.floor(nth / aDay)
    const stage = parcels.length < count - ofSummer2025.length ? stageAfter(days, nth) : ofSummer2025
    // Each stage counts its own turns, so its kinds come round evenly however the stages mix. The
    // array itself is the key, so `stageAfter` has to return the same arrays, not copies.
    const turn = turns.get(stage) ?? 0
    turns.set(stage, turn + 1)
    const kind = stage[turn % stage.length]!

    const bought = chances.pick(goods)
    const parcel: Parcel = { id: 1001 + parcels.length, member_id, ...registered(bought, days, chances) }
    const stay = chances.whole(0, 9)
    // A stored parcel's stay lasts until today, while one that is gone had its stay before it
    // left. With 60 days and a stay of 4, the first has been there for 64 days; the second stayed
    // 4 days and left 60 days ago.
    if (stage === inTheWarehouse) Object.assign(parcel, arrived(bought, days + stay, 0, chances))
    if (stage === gone || stage === ofSummer2025) Object.assign(parcel, arrived(bought, stay, days, chances))
    parcels.push(Object.assign(parcel, kind(parcel, days)))
    if (kind === inSeveralPackages) parcels.push(...addSubParcels(parcel))
  }
  return parcels
}

const remarks = [
  null,
  null,
  null,
  '送给妈妈的生日礼物，请勿压',
  'For the living room. Open together with the other two boxes.',
]

function registered(
  { item_id, image, name, price, website }: Goods,
  days: number,
  chances: Dice,
): Omit<Parcel, 'id'> {
  const track_no = newTrackNo(chances)
  const quantity = chances.pick([1, 1, 1, 2, 4])
  return {
    ...numbered(track_no),
    status: 'waiting',
    courier_id: courierOfNumber(track_no),
    item_id,
    is_sensitive: travelsSensitive(item_id) ? 1 : 0,
    price: twoDecimals(price * quantity),
    quantity,
    remark: chances.pick(remarks),
    added_at: daysAgo(days),
    products: chances.whole(0, 2) ? [{ image, name, price, quantity, website }] : [],
  }
}

function arrived(
  { weight, size }: Goods,
  duration: number,
  leftDaysAgo: number,
  chances: Dice,
): Partial<Parcel> {
  const [size_length, size_width, size_height] = size
  const volume = size_length * size_width * size_height
  // The greater of real and volumetric weight sets the prices. A box of 60 × 50 × 40 counts as 20
  // kg even if it weighs 5, so by plane it costs 6 + 20 × 18 = 366.00.
  const charged = Math.max(weight, volume / 6000)
  const shelf = `${chances.pick(['A', 'B', 'C', 'D'])}${chances.whole(1, 24)}-${chances.whole(1, 9)}`
  const photo = chances.pick(warehousePhotos)
  return {
    ...stored(duration, leftDaysAgo),
    status: duration > maxStorageDays ? 'expired' : 'received',
    added_at: daysAgo(leftDaysAgo + duration + 4),
    location: duration ? shelf : 'X',
    expired_parcel: duration > freeStorageDays ? { paid_at: daysAgo(1) } : null,
    weight,
    weight_in_kg: weight,
    size_length,
    size_width,
    size_height,
    volumetric: twoDecimals(volume / 6000),
    cubic_meter: (volume / 1_000_000).toFixed(4),
    stock: 1,
    stock_unit: 'pcs',
    plane_direct_delivery_price: twoDecimals(6 + charged * 18),
    ship_direct_delivery_price: twoDecimals(4 + charged * 5),
    parcel_image: photo,
    parcel_image_thumb: photo,
  }
}

/** Two more packages under the same number; the member hasn't claimed the last one yet. */
function addSubParcels(main: Parcel): Parcel[] {
  // The ids follow the main parcel's, which was just added last, so they are free. The copies are
  // made before `childs` is set, so they don't carry a list of sub-parcels themselves.
  const subParcels = [1, 2].map((nth) => ({
    ...main,
    id: main.id + nth,
    ...numbered(`${main.track_no}-${nth}`),
    parent: main,
    ...(nth === 2 && unclaimed),
  }))
  return (main.childs = subParcels)
}
