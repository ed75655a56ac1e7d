/*
 * Lists what the member can do with an international shipment, with different rows in a list and
 * on the shipment's own screen, which `is_detail` tells apart. The rows are computed from the
 * props; some open a screen or a ticket directly, others call back to the host. Without a shipment
 * the list is empty.
 */
import { computed } from 'vue'
import { directTicket, openAfterSalesModal } from '@/helpers/tickets'
import { open } from '@/navigation'
import type { Shipment } from '@/records/shipment'
import { hasPdfInvoice, isInReviewWindow, isTrackable, mayTakeCoupon } from '@/records/shipment-rules'

export interface MoreAction {
  text: string
  icon: string
  run: () => unknown
}

interface Host {
  track(): void
  showInvoice(): void
  showPhotos(): void
}

/** What can be done with an international shipment, from a list or on its own screen. */
export function useShipmentActions(
  props: { shipment?: Shipment; is_detail?: boolean; is_have_comment?: boolean },
  { track, showInvoice, showPhotos }: Host,
) {
  return computed((): MoreAction[] => {
    const { shipment, is_detail } = props
    if (!shipment) return []
    const { id, review, status } = shipment
    const visit = (name: string) => () => open(name, { params: { id } })

    // The tab is stored before the screen opens, so that it is already there on arrival.
    function viewParcels() {
      localStorage.setItem('tab', 'parcel_detail')
      return open('shipments-detail', { params: { id } })
    }

    // In a list a trackable shipment has this row only while it is "dispatched"; its own screen
    // asks for no particular status.
    const isTracked = isTrackable(shipment) && (is_detail || status === 'dispatched')
    // A list offers a review that exists. The shipment's own screen also offers the row while one
    // may still be written.
    const isReviewed = is_detail ? review || isInReviewWindow(shipment) : review
    const hasPhotos = shipment.packaged_at && shipment.packaging_attachments
    const isPacked = status === 'packaged' || status === 'packaging'
    // A row is kept if its first item is truthy, so that may be a review or a list of photos as
    // well as a boolean. For example, a "packaged" shipment in a list has no tracking row, but has
    // the photo row if there are photos.
    const rows: [isShown: unknown, text: string, icon: string, run: () => unknown][] = [
      [
        true,
        'fab.apply_after_sale',
        'fas fa-comment-dollar',
        () => openAfterSalesModal('shipment', shipment),
      ],
      [!is_detail, 'shipments.view_parcel', 'fas fa-boxes-stacked', viewParcels],
      [isTracked, 'fab.tracking_parcel', 'fas fa-truck', track],
      [hasPdfInvoice(shipment), 'fab.download_invoice', 'fas fa-file-invoice-dollar', showInvoice],
      [isReviewed, reviewText(props), 'fas fa-star', visit('new-review')],
      [!is_detail && isPacked && hasPhotos, 'shipments.view_packaging_photo', 'fas fa-images', showPhotos],
      [is_detail, 'fab.submit_enquiry', 'fas fa-circle-question', () => directTicket('shipment', shipment)],
      [is_detail && mayTakeCoupon(shipment), 'fab.apply_discount', 'fas fa-ticket', visit('applyDiscount')],
    ]
    return rows.filter(([isShown]) => isShown).map(([, text, icon, run]) => ({ text, icon, run }))
  })
}

/**
 * In a list the row appears only with an existing review, so its text is "view" there. On the
 * shipment's own screen `is_have_comment` chooses between viewing and writing.
 */
function reviewText({ is_detail, is_have_comment }: { is_detail?: boolean; is_have_comment?: boolean }) {
  if (!is_detail) return 'shipments.view_review'
  return is_have_comment ? 'fab.view_review' : 'fab.review_shipment'
}
