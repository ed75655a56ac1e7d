import type { Ref } from 'vue'
import { accepted, carriedOut, orLook, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { readFailure, type ApiFailure } from '@/api/failure'
import { path } from '@/api/path'
import { t } from '@/i18n'
import { returnTo } from '@/navigation'
import { countOf, deleteRefusal, type Parcel, type ParcelCount } from '@/records/parcel'
import { mayCancelChecking } from '@/records/parcel-services'
import { errorDialog, refusalDialog, refusalText, tellReason } from './dialogs'
import { naming } from './sheets'
import { deletionsUnderWay, fromThisScreen } from './under-way'

/** What the screen that a deletion starts from has of its own. */
export interface ParcelScreen {
  /** The ids of its ticked parcels; one that is refused or gone is taken out. */
  selected?: Ref<number[]>
  /** Takes the row out of its list, and one off the count that the parcel was in. */
  removed?: (parcel: Parcel, count: ParcelCount | undefined) => void
  /** A parcel's checking service was cancelled. */
  serviceCancelled?: () => void
  /** Asks for its parcels again: nobody knows whether one was deleted, or its service cancelled. */
  renew?: () => void
}

const untick = ({ selected }: ParcelScreen, { id }: Parcel) => {
  if (selected) selected.value = selected.value.filter((other) => other !== id)
}

const { send, isBeingDeleted } = deletionsUnderWay('parcel')
export { isBeingDeleted }

const deleted = new Set<number>()
/** Also a list that was left for the parcel's own screen doesn't show it any more. */
export const isDeleted = ({ id }: Pick<Parcel, 'id'>) => deleted.has(id)

/** Tells why a parcel can't be ticked or deleted; an unpaid checking service can be cancelled on the spot. */
export function refuseParcel(parcel: Parcel, reason: string, screen: ParcelScreen = {}) {
  const isCancellable = reason === 'check_service_processing' && mayCancelChecking(parcel)
  errorDialog(
    t('swal.title.oops'),
    refusalText(reason),
    t('common.ok'),
    () => untick(screen, parcel),
    isCancellable ? t('parcel.photos.cancel_service_short') : undefined,
    () => deleteParcelService(parcel, screen),
  )
}

/** Deletes a parcel, or says why it can't be. A screen without a list gives way to the parcels. */
export function deleteParcel(parcel: Parcel, screen: ParcelScreen = {}) {
  if (isBeingDeleted(parcel)) return
  const reason = deleteRefusal(parcel)
  if (reason) return refuseParcel(parcel, reason, screen)

  const [title, text] =
    countOf(parcel) === 'to_be_claimed'
      ? ['are_you_sure_delete', 'to_be_claimed_delete']
      : ['are_you_sure', 'make_sure_delete']
  errorDialog(
    t(`swal.title.${title}`),
    t(`swal.text.${text}`),
    t('common.confirm'),
    () => void remove(parcel, screen),
    t('common.cancel'),
  )
}

async function remove(parcel: Parcel, screen: ParcelScreen) {
  const leave = fromThisScreen(() => returnTo('parcels'))
  const named = naming(parcel.track_no)
  const request = () => carriedOut($http.post('parcels/delete-bulk-parcel', { ids: String(parcel.id) }))
  try {
    await send(parcel, () =>
      screen.removed ? orRenew(request(), screen.renew) : orLook(request(), () => returnTo('parcels')),
    )
  } catch (cause) {
    const failure = readFailure(cause)
    // It has gone before, perhaps by a request whose answer was lost.
    if (failure.code === 'some_not_exist')
      return tellReason(failure, undefined, screen.removed ? screen.renew : leave)
    return refusalDialog(cause)
  }
  deleted.add(parcel.id)
  const text = t('swal.text.deleted', { name: t('common.parcel') })
  errorDialog(t('swal.title.success'), named(text), t('common.ok'), () => {
    if (screen.removed) {
      untick(screen, parcel)
      screen.removed(parcel, countOf(parcel))
    } else {
      untickStored(parcel)
      leave()
    }
  })
}

/** The parcel list comes back with the ticks that it left here. */
function untickStored({ id }: Parcel) {
  const stored = localStorage.getItem('selected')
  if (!stored) return
  const others = stored.split(',').filter((other) => parseInt(other) !== id)
  if (others.length > 0) localStorage.setItem('selected', others.join())
  else localStorage.removeItem('selected')
}

/** Cancels a parcel's checking service, after a question; `isBeingDeleted` tells while that runs. */
export function deleteParcelService(parcel: Parcel, { serviceCancelled, renew }: ParcelScreen = {}) {
  const { parcel_photo: photo } = parcel
  if (!photo || isBeingDeleted(parcel)) return

  async function cancel() {
    const named = naming(parcel.track_no)
    try {
      await send(parcel, () =>
        orRenew(
          accepted($http.post<{ success: boolean }>(path`parcels/photos/${photo!.id}/delete`, photo!)),
          renew,
        ),
      )
      const text = t('dialog.message.cancel_success', { name: t('parcel.photos.title') })
      errorDialog(t('dialog.title.success'), named(text), t('common.ok'), serviceCancelled)
    } catch (cause) {
      if (isPaidMeanwhile(cause))
        errorDialog(t('dialog.title.oops'), t('dialog.message.paid_cannot_cancel'), t('common.ok'))
      else refusalDialog(cause)
    }
  }
  errorDialog(
    t('dialog.title.confirm'),
    t('dialog.message.confirm_delete_parcel_service'),
    t('common.yes'),
    cancel,
    t('common.no'),
  )
}

/** This refusal's code may be the whole answer. */
const isPaidMeanwhile = (cause: unknown) =>
  readFailure(cause).code === 'paid_cannot_cancel' ||
  /^"?paid_cannot_cancel"?$/.test((cause as ApiFailure).error)
