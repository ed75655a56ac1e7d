/*
 * Holds the handling services and the extras that can be added to a shipment, and gives them out
 * in two forms: as offers to choose from, and as lines that the shipment is charged for. Both
 * forms come from the same tables, so a price is taken from here and not from the request, except
 * for a donation. Texts are stored in two languages and settled per request through `say`.
 */
import type { Context } from 'hono'
import type { AddonChoice } from '../../src/records/addon'
import type { HandlingService } from '../../src/records/parcel-catalogue'
import { photoOf } from '../parcels/pictures'
import { say } from '../state'
import type { DeliveryCourier } from './couriers'

type Texts = [english: string, chinese: string]
/**
 * A service as stored, with both languages where the record sent out has one text.
 */
type Service = Omit<HandlingService, 'name' | 'description'> & { name: Texts; description: Texts }

/**
 * The price appears twice: bare for charging, and inside `service_fee` for reading. '20.00' with '
 * / 0.1 M3' becomes 'MYR 20.00 / 0.1 M3', so the unit must bring its own leading space.
 */
const service = (
  id: number,
  [drawing, hue]: [string, number],
  price: string,
  unit: string,
  name: Texts,
  description: Texts,
): Service => ({
  id,
  image: photoOf(drawing, hue),
  price,
  service_fee: `MYR ${price}${unit}`,
  name,
  description,
})

/** What the warehouse can do with a shipment. */
const services: Service[] = [
  service(
    1,
    ['special-notice/fragile', 15],
    '0.50',
    '',
    ['Fragile Sticker', '易碎贴纸'],
    ['A red label on every box that asks for care.', '每箱贴上红色标签，提醒轻拿轻放。'],
  ),
  service(
    3,
    ['service-wood-frame', 35],
    '20.00',
    ' / 0.1 M3',
    ['Wooden Frame Protection', '木架包装'],
    [
      'A frame of wood around your boxes, for glass, furniture and screens.',
      '箱外加钉木架，适合玻璃、家具和屏幕。',
    ],
  ),
  service(
    5,
    ['other-services/repacking-cost', 190],
    '3.00',
    ' / box',
    ['Bubble Wrap', '气泡膜包装'],
    ['Two more layers of bubble wrap.', '加裹两层气泡膜。'],
  ),
  service(
    22,
    ['parcel-box', 95],
    '8.00',
    '',
    ['One Large Box', '合并大箱'],
    [
      'All parcels in a single strong box. Only some couriers take it.',
      '全部包裹合并为一个加固大箱，仅部分快递支持。',
    ],
  ),
]

/**
 * An extra as stored. `price` and `isOffered` are for use on this side and are not part of what
 * `extrasOffered` sends.
 */
type Choice = Omit<AddonChoice, 'name' | 'description'> & {
  name: Texts
  description: Texts
  price: string
  /**
   * Decides by the courier's row, so a condition can combine country and freight, as night
   * delivery does.
   */
  isOffered: (courier: DeliveryCourier) => boolean
}

const always = () => true
/**
 * Land freight meets neither this condition nor the next one, so a land courier has just the
 * extras without a condition.
 */
const byAir = ({ freight }: DeliveryCourier) => freight === 'air'
const bySea = ({ freight }: DeliveryCourier) => freight === 'sea'

/**
 * `data` is the short name that `extrasWith` uses as its key, and it also forms the tooltip key:
 * 'is_poker' gives 'other_service.is_poker'. It has to be unique, or one extra would overwrite
 * another there.
 */
const choice = (
  id: number,
  data: string,
  price: string,
  name: Texts,
  description: Texts,
  isOffered: Choice['isOffered'] = always,
): Choice => ({ id, data, image: '', tooltips: `other_service.${data}`, price, name, description, isOffered })

/** What can be had beyond the freight, by the courier that offers it. */
const choices: Choice[] = [
  choice(26, 'is_greeting', '1.00', ['Greeting Card', '祝福卡'], ['RM 1.00', 'RM 1.00']),
  choice(
    27,
    'is_sms_delivery',
    '0.20',
    ['Delivery SMS Alert', '派送短信提醒'],
    ['RM 0.20 / sms', 'RM 0.20 / 条'],
  ),
  choice(37, 'is_shipment_video', '3.00', ['Packing Video', '打包视频'], ['RM 3.00', 'RM 3.00']),
  choice(18, 'is_cover_tax', '2.00', ['Tax Cover', '包税服务'], ['RM 2.00 / kg', 'RM 2.00 / kg'], byAir),
  choice(
    39,
    'is_night_delivery',
    '30.00',
    ['Night Delivery', '夜间派送'],
    ['RM 30.00', 'RM 30.00'],
    ({ country, freight }) => country === 'Malaysia' && freight !== 'land',
  ),
  choice(
    25,
    'is_accelerate_parcel',
    '30.00',
    ['Accelerated Delivery', '加急派送'],
    ['Min RM 30.00', 'RM 30.00 起'],
    bySea,
  ),
  choice(35, 'is_manpower', '30.00', ['Manpower', '人力搬运'], ['RM 30.00 / 1 M3', 'RM 30.00 / 1 M3'], bySea),
  choice(19, 'is_red_packet', '0.00', ['Red Packet', '红包封'], ['Free', '免费'], byAir),
  choice(20, 'is_poker', '0.00', ['Poker Cards', '扑克牌'], ['Free', '免费']),
  choice(34, 'is_donate', '0.00', ['Donation', '捐款'], ['', '']),
]

/**
 * Each service is copied before its texts are replaced, so the shared table keeps both languages
 * for the next request.
 */
export const servicesOffered = (c: Context): HandlingService[] =>
  services.map((one) => ({ ...one, name: say(c, ...one.name), description: say(c, ...one.description) }))

/**
 * Lists all extras whatever the courier; `extrasWith` tells which of them a given courier has. The
 * price reaches the reader through the description.
 */
export const extrasOffered = (c: Context): AddonChoice[] =>
  choices.map(({ id, data, image, tooltips, name, description }) => ({
    id,
    name: say(c, ...name),
    description: say(c, ...description),
    data,
    image,
    tooltips,
  }))

/** Each extra by its short name, and whether this courier offers it. */
export const extrasWith = (courier?: DeliveryCourier) =>
  Object.fromEntries(choices.map(({ data, isOffered }) => [data, Boolean(courier && isOffered(courier))]))

/** What was chosen, as the shipment is charged for it. */
export const chargedServices = (c: Context, ids: number[]) =>
  services
    .filter(({ id }) => ids.includes(id))
    .map(({ id, name, price, image, description }) => ({
      service_id: id,
      name: say(c, ...name),
      price,
      unit: 1,
      service_img: image,
      service_desc: say(c, ...description),
    }))

/**
 * Goes through the table and not through `ids`, so an unknown id adds nothing and a repeated one
 * is charged once. Extra 34 is the donation, whose amount the member chooses: with '15.00' that
 * replaces the '0.00' of the table.
 */
export const chargedExtras = (c: Context, ids: number[], donation: string) =>
  choices
    .filter(({ id }) => ids.includes(id))
    .map(({ id, name, price }) => ({
      addon_id: id,
      name: say(c, ...name),
      price: id === 34 ? donation : price,
    }))
