import type { Addon, ChargedService } from './shipment'

interface AddonInfo {
  img: string
  /** The key of its explanation. */
  desc?: string
  /** What it costs in general, as opposed to what was charged. */
  price?: string
}

const other = (name: string): AddonInfo => ({ img: `static/other-services/${name}.png` })

/** What the app knows about a shipment's other charges. */
const addon_info: Record<number, AddonInfo> = {
  1: { ...other('collection-fee'), desc: 'addon.1.content' },
  2: other('product-charges'),
  3: { ...other('warehousing-cost'), desc: 'addon.3.content' },
  4: other('courier-changing-cost'),
  5: other('repacking-cost'),
  6: other('update-shipment-info-cost'),
  8: other('pickup-collection-fee'),
  9: other('custom-duty-charges'),
  10: other('parcel-handling-charges'),
  11: other('logistics-collection-charges'),
  12: other('remote-area-shipping-fee'),
  13: other('air-freight-fuel-cost'),
  14: other('speed-delivery-cost'),
  15: other('late-payment-penalty'),
  16: other('redelivery-charges'),
  17: other('sensitive-goods-inspection-charge'),
  18: { img: 'static/other-service-tax.png', desc: 'other_service.is_cover_tax', price: 'RM 2.00 / kg' },
  20: other('air-freight-oversize-charge'),
  21: { img: 'static/special-notice/parcel-insurance.png' },
  22: other('parcel-storage-penalty-fee'),
  23: other('sea-shipment-custom-inspection-charge'),
  24: { ...other('accelerated-processing-cost'), desc: 'other_service.is_speed_shipment', price: 'RM 0.50' },
  25: {
    img: 'static/other-service-accelerate.png',
    desc: 'other_service.is_accelerate_parcel',
    price: 'Min RM 30.00',
  },
  26: { img: 'static/other-service-blessing.png', desc: 'other_service.is_greeting', price: 'RM 1.00' },
  27: { img: 'static/other-service-sms.png', desc: 'other_service.is_sms_delivery', price: 'RM 0.20 / sms' },
  29: other('parcel-assigned-service-charges'),
  31: other('sea-shipment-custom-inspection-charge'),
  32: other('parcel-pickup-fee'),
  33: other('direct-delivery-fee'),
  34: { img: 'static/charity.png' },
  35: { img: 'static/other-service-manpower.png', price: 'RM 30.00 / 1 M3' },
  36: { ...other('cash-on-delivery-fee'), desc: 'other_service.is_cod' },
  37: {
    img: 'static/other-service-shipment-video.png',
    desc: 'other_service.is_shipment_video',
    price: 'RM 3.00',
  },
  38: { img: 'static/special-notice/fragile-insurance.png' },
  39: {
    img: 'static/other-service-night-delivery.png',
    desc: 'other_service.is_night_delivery',
    price: 'RM 30.00',
  },
  40: other('return-shipping-insurance'),
}

export const addonInfo = ({ addon_id }: Addon): AddonInfo | undefined => addon_info[addon_id]

/** Whether there is more to say than the line does. */
export const isExplained = (addon: Addon) => Boolean(addonInfo(addon)?.desc || addonInfo(addon)?.price)

/** Two services have pictures of the app's own. */
export const serviceImage = ({ service_id, service_img }: ChargedService) =>
  ({ 19: 'static/angpao-icon.png', 20: 'static/poker-icon.png' })[service_id ?? 0] ?? service_img

/** Wooden frames cost by their size. */
export const isPricedBySize = ({ name }: { name: string }) =>
  ['木架包装', 'wooden frame protection'].includes(name.toLowerCase())

/** What can be had with a shipment beyond its freight. */
export interface AddonChoice {
  id: number
  name: string
  description?: string | null
  /** What the service calls it where it tells which ones a courier offers. */
  data: string
  image?: string | null
  /** The key of a text. */
  tooltips?: string | null
}

const drawings: Record<string, string> = {
  is_greeting: 'blessing',
  is_sms_delivery: 'sms',
  is_cover_tax: 'tax',
  is_manpower: 'manpower',
  is_shipment_video: 'shipment-video',
  is_accelerate_parcel: 'accelerate',
  is_night_delivery: 'night-delivery',
}

export function choicePicture({ image, data }: AddonChoice) {
  if (image) return image
  return drawings[data] ? `static/other-service-${drawings[data]}.png` : 'static/app_logo.png'
}
