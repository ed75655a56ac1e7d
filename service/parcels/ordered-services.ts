/*
 * Builds the records of a photo check, a wooden frame and a vacuum packing from a parcel's id, a
 * state and a number of days. The state decides which fields are filled, and earlier steps are
 * dated a day before the last one. Ids are the parcel's id plus an offset for each service. The
 * invoice offsets lie 10,000 apart, so parcel ids have to stay within such a span for invoice
 * numbers to be unique.
 */
import type { ParcelPhoto, ParcelVacuumService, ParcelWood } from '../../src/records/parcel-services'
import { daysAgo } from './days'
import { checkVideo, warehousePhotos } from './pictures'
import { photoTemplates } from './services'

// The services that a parcel has, in each of their states; `days` is how long ago the last thing happened.

export function checking(
  parcelId: number,
  templateId: number,
  status: ParcelPhoto['status'] = 'pending',
  days = 0,
): ParcelPhoto {
  // A template id that isn't in `photoTemplates` throws here, so it has to be checked before, as
  // `orderRefusal` does.
  const { price, photo_quantity, is_video } = photoTemplates.find(({ id }) => id === templateId)!
  // Every state but `pending` counts as paid. With `complete` and 3 days, it was paid four days
  // ago and completed three days ago.
  const isPaid = status !== 'pending'
  const isComplete = status === 'complete'
  return {
    id: 300_000 + parcelId,
    template_id: templateId,
    status,
    is_paid: isPaid ? 1 : 0,
    total_price: price,
    total_pay: isPaid ? price : '0.00',
    currency_code: 'MYR',
    photo_quantity,
    is_video,
    attachments: {
      photo: isComplete ? warehousePhotos.slice(0, photo_quantity) : [],
      video: isComplete && is_video ? [checkVideo] : [],
    },
    processed_at: daysAgo(isPaid ? days + 1 : days),
    paid_at: isPaid ? daysAgo(days + 1) : null,
    complete_at: isComplete ? daysAgo(days) : null,
    cancelled_at: null,
    invoice: { id: 800_000 + parcelId },
  }
}

export function woodenFrame(
  parcelId: number,
  status: ParcelWood['status'] = 'processing',
  days = 0,
): ParcelWood {
  // Price, photos and invoice come together once the frame is built, and `unpaid` is built
  // already.
  const isBuilt = status !== 'processing'
  return {
    id: 400_000 + parcelId,
    status,
    total_price: isBuilt ? '20.00' : null,
    currency_code: 'MYR',
    attachments: isBuilt ? [{ pathname: warehousePhotos[1]! }, { pathname: warehousePhotos[6]! }] : [],
    processed_at: isBuilt ? daysAgo(days + 1) : null,
    paid_at: status === 'paid' || status === 'refund' ? daysAgo(days) : null,
    invoice: isBuilt ? { id: 810_000 + parcelId } : null,
  }
}

export function vacuumPacking(
  parcelId: number,
  status: ParcelVacuumService['status'] = 'pending',
  days = 0,
): ParcelVacuumService {
  // Until this is true there is no invoice to pay; afterwards parcel 1005 has invoice 821005.
  const isDone = status !== 'pending'
  return {
    id: 500_000 + parcelId,
    status,
    size: isDone ? 'Medium' : null,
    quantity: isDone ? 2 : null,
    total_price: isDone ? '6.00' : null,
    attachment: isDone ? warehousePhotos[0]! : null,
    remark: isDone ? { size: ['60x45x40', '58x42x14'] } : null,
    invoice_id: isDone ? 820_000 + parcelId : null,
    paid_at: status === 'paid' ? daysAgo(days) : null,
  }
}
