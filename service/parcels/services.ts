/*
 * Keeps the catalogue of handling services and photo checks, with each text in two languages, and
 * tells it in the language that `say` picks for the request. The photo checks also steer
 * `checking`, which takes price, number of photos and video from them. The pictures are read from
 * disk while the module loads, so a missing drawing stops the service at its start and not at a
 * request.
 */
import type { Context } from 'hono'
import type { HandlingService, ParcelPhotoTemplate } from '../../src/records/parcel-catalogue'
import { say } from '../state'
import { photoOf } from './pictures'

/**
 * The order counts: the pair is spread into `say` as its English and Chinese arguments.
 */
type Texts = [english: string, chinese: string]
/**
 * An offer as the app's record has it, except that name and description are still pairs, so a
 * field missing here fails the type check.
 */
type Told<Offer> = Omit<Offer, 'name' | 'description'> & { name: Texts; description: Texts }

/**
 * Registered parcels refer to these ids as `service_id`, so an id has to keep its meaning.
 */
const services: Told<HandlingService>[] = [
  {
    id: 1,
    name: ['Remove Outer Packaging', '去除外包装'],
    image: photoOf('other-services/parcel-handling-charges', 190),
    price: '1.00',
    service_fee: 'MYR 1.00',
    description: [
      'We take off boxes and fillers that only cost you volume. The goods stay in their own packaging.',
      '去除只占体积的纸箱和填充物，商品原包装会保留。',
    ],
  },
  {
    id: 2,
    name: ['Reinforced Packing', '加固包装'],
    image: photoOf('other-services/repacking-cost', 35),
    price: '3.00',
    service_fee: 'MYR 3.00',
    description: [
      'Bubble wrap and a stronger box, for ceramics, glass and everything else that breaks.',
      '加裹气泡膜并更换加厚纸箱，适合陶瓷、玻璃等易碎品。',
    ],
  },
  {
    id: 3,
    name: ['Quantity Check', '清点数量'],
    image: photoOf('other-services/custom-duty-charges', 140),
    price: '2.00',
    service_fee: 'MYR 2.00 / 20 pcs',
    description: ['We count what is inside and note it in your parcel.', '开箱清点件数，并记录在包裹内。'],
  },
  {
    id: 4,
    name: ['Priority Handling', '优先处理'],
    image: photoOf('other-services/accelerated-processing-cost', 50),
    price: '5.00',
    service_fee: 'MYR 5.00',
    description: [
      'On the shelf within two hours of its arrival, also at the weekend.',
      '到仓后两小时内上架，周末同样适用。',
    ],
  },
]

/**
 * `checking` takes the first `photo_quantity` of `warehousePhotos`, which holds eight, so a higher
 * number brings no more photos. The third check has none and gets the video instead.
 */
export const photoTemplates: (Told<ParcelPhotoTemplate> & { photo_quantity: number; is_video: number })[] = [
  {
    id: 1,
    name: ['Normal Photo Check', '普通验货'],
    image: photoOf('status/normal-photo-completed', 195, 0),
    price: '2.00',
    description: ['Three photos: the label, the goods, their colour.', '三张照片：面单、商品、颜色。'],
    photo_quantity: 3,
    is_video: 0,
  },
  {
    id: 2,
    name: ['Advance Photo Check', '高级验货'],
    image: photoOf('status/advance-photo-completed', 195, 0),
    price: '5.00',
    description: [
      'Eight photos from every side, with the size label and any flaw close up.',
      '八张多角度照片，含尺码标签及瑕疵特写。',
    ],
    photo_quantity: 8,
    is_video: 0,
  },
  {
    id: 3,
    name: ['Video Check', '视频验货'],
    image: photoOf('status/video-check-completed', 195, 0),
    price: '10.00',
    description: ['Unpacked and switched on in front of the camera.', '镜头前开箱并通电测试。'],
    photo_quantity: 0,
    is_video: 1,
  },
]

/**
 * The offer is spread first so that the told texts replace the pairs. Other fields go out as they
 * are, so photo checks keep `photo_quantity` and `is_video`.
 */
const tell = (c: Context, offers: Told<HandlingService>[]): HandlingService[] =>
  offers.map((offer) => ({
    ...offer,
    name: say(c, ...offer.name),
    description: say(c, ...offer.description),
  }))

/**
 * Compares without converting: 2 is a service, the text '2' isn't.
 */
export const isService = (id: unknown) => services.some((service) => service.id === id)

/** What can be done with a parcel, as every screen that offers it is told. */
export const offers = (c: Context) => ({
  services: tell(c, services),
  parcel_photo_templates: tell(c, photoTemplates),
  is_vacuum_packing: true,
})
