/*
 * Gives an extra packaging its picture and its name, with a general one for keys that have none.
 */
import { t, textOr } from '@/i18n'

const pictures: Record<string, string> = {
  wooden_frame_protection: 'static/service-wood-frame.png',
  parcel_enforcement: 'static/service-protection.png',
}

export const packagingPicture = (key: string) => pictures[key] ?? 'static/parcel_service.png'
export const packagingName = (key: string) =>
  textOr(`mercato_order.packages.${key}`, t('shipments.extra_services'))
