import { open, returnTo } from '@/navigation'
import type { Parcel } from '@/records/parcel'

/**
 * The form that saved a parcel is still filled in: whoever came back to it would register the parcel twice. So every
 * way of closing a sheet above it leads on to the parcel.
 */
export function useWayOn(parcel: () => Parcel | null | undefined, isOnForm: () => boolean) {
  let left: Promise<void> | undefined

  return {
    closed() {
      const id = parcel()?.id
      left = id && isOnForm() ? returnTo('parcels-detail', { params: { id } }) : undefined
    },
    /** The payment lies on top of the parcel, not of its form. */
    async pay(invoice_id: number) {
      await left
      await open('wallet-topup', { params: { invoice_id } })
    },
  }
}
