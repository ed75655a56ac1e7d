/*
 * Keeps the form's track number clean and looks up its courier. Pasting and reading a picture just
 * write `form.track_no`, as typing does; the watcher does the rest, so they share its cleaning,
 * its pause and its warning about order numbers. findCourier can also be called directly, which
 * skips the pause.
 */
import { ref, watch } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { errorDialog } from '@/helpers/dialogs'
import { readContent } from '@/helpers/files'
import { useLatest, useTimers } from '@/helpers/while-here'
import { t } from '@/i18n'
import { readClipboard } from '@/phone/clipboard'
import type { ParcelFields } from '@/records/parcel-fields'
import { looksLikeOrderNumber } from '@/records/parcel-number'
import { pastedTrackNo } from './rules'

/** The courier is looked for once the member has stopped typing this long. */
const PAUSE = 1500

/** The number of a parcel: pasted, read from a picture, and what follows from it. */
export function useTrackNo(form: ParcelFields, isEdit: boolean) {
  const { after } = useTimers()
  const latestCourier = useLatest()
  const latestPicture = useLatest()
  const isReading = ref(false)
  let stopWaiting = () => {}

  watch(
    () => form.track_no,
    (typed) => {
      // What is copied brings signs along that no label has, some of which nobody sees.
      const trackNo = typed.replace(/\p{Cf}/gu, '').trim()
      // Writing the cleaned number back runs the watcher again, and that second run gets past this
      // line, as there is nothing left to clean: " SF1 " becomes "SF1" and stays so.
      if (trackNo !== typed) return void (form.track_no = trackNo)
      if (isEdit || !trackNo) return
      // A further change starts the pause anew, so a number typed without long breaks leads to one
      // lookup.
      stopWaiting()
      stopWaiting = after(PAUSE, findCourier)
      if (looksLikeOrderNumber(trackNo))
        errorDialog(t('swal.title.attention'), t('swal.text.insert_invalid_track_no'), t('common.ok'))
    },
  )

  async function findCourier() {
    const trackNo = form.track_no
    if (!trackNo) return
    try {
      const answer = await latestCourier(
        $http.get<{ courier_id?: number | null }>(path`parcels/${trackNo}/auto-courier`),
      )
      // The number may have changed while the request ran; a courier found for the old one isn't
      // entered.
      if (trackNo === form.track_no) form.courier_id = answer.courier_id ?? ''
    } catch {
      // The member can choose it.
    }
  }

  async function paste() {
    const text = await readClipboard().catch(() => undefined)
    // An unreadable clipboard leaves the number alone, while an empty text clears it.
    if (text !== undefined) form.track_no = pastedTrackNo(text)
  }

  async function askForNumber(picture: File) {
    const image = await readContent(picture)
    const { similar } = await $http.post<{ similar?: string[] }>('parcels/detect-tracking-number', { image })
    return similar?.[0]
  }

  async function readPicture(picture: File) {
    isReading.value = true
    // A failure is caught before it reaches latestPicture and so ends like a picture without a
    // number: `isReading` goes back to false and the dialog tells that nothing was recognized.
    const found = await latestPicture(askForNumber(picture).catch(() => undefined))
    isReading.value = false
    if (found) form.track_no = found
    errorDialog(
      t(found ? 'swal.title.system_reminder' : 'swal.title.oops'),
      t(found ? 'swal.text.image_recognized' : 'swal.text.image_unrecognized'),
      t('common.confirm'),
    )
  }
  return { isReading, findCourier, paste, readPicture }
}
