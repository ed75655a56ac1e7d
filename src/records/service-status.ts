import dayjs from 'dayjs'
import type { ParcelPhoto, ParcelVacuumService, ParcelWood, ServiceState } from './parcel-services'

/** Red waits for the member's payment, orange for the warehouse; green is done. */
export type StatusTone = 'red' | 'orange' | 'green'
export const stateTones = {
  done: 'green',
  in_progress: 'orange',
  unpaid: 'red',
} satisfies Record<ServiceState, StatusTone>

const tones = {
  photos: { pending: 'red', paid: 'orange', complete: 'green' },
  woods: { processing: 'orange', unpaid: 'red', paid: 'green', refund: undefined },
  vacuum: { pending: 'orange', unpaid: 'red', paid: 'green' },
} as const

/** The dot on a service's tile; none where nothing is left to tell. */
export const checkingDot = (photo: ParcelPhoto): StatusTone | undefined => tones.photos[photo.status!]
export const woodDot = (wood: ParcelWood): StatusTone | undefined => tones.woods[wood.status!]
export const vacuumDot = (vacuum: ParcelVacuumService): StatusTone | undefined => tones.vacuum[vacuum.status!]

/** The drawing of a checking service goes by its name, in either language. */
function checkingKind({ name = '' }: ParcelPhoto) {
  const known = name.toLowerCase()
  if (known === 'normal photo check' || known === '普通验货') return 'normal-photo'
  return known === 'advance photo check' || known === '高级验货' ? 'advance-photo' : 'video-check'
}

const drawing = (name?: string) => (name ? `static/status/${name}.png` : undefined)
const unpaid = (language: string) => `unpaid_${language === 'zh' ? 'zh' : 'en'}`

export function checkingPicture(photo: ParcelPhoto, language: string) {
  if (photo.status === 'pending') return drawing(unpaid(language))
  const suffix = { paid: 'pending', complete: 'completed' }[photo.status!]
  return drawing(suffix ? `${checkingKind(photo)}-${suffix}` : photo.status)
}

export function woodPicture({ status }: ParcelWood, language: string) {
  if (status === 'unpaid') return drawing(unpaid(language))
  if (status === 'paid') return drawing('wooden-service-completed')
  return drawing(status === 'processing' ? 'wooden-service-pending' : status)
}

export function vacuumPicture({ status }: ParcelVacuumService, language: string) {
  if (status === 'unpaid') return drawing(unpaid(language))
  return drawing(`vacuum-service-${status === 'pending' ? 'pending' : 'completed'}`)
}

/** "05-03-2025 4:7 PM", as the services have always told their times. */
export const serviceTime = (date: string) => dayjs(date).format('DD-MM-YYYY h:m A')
