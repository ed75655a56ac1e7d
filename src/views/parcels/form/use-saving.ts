/*
 * Saves the form as a new parcel or as a change to an edited one. A success is told in a dialog
 * and, once that is confirmed, the saved parcel goes to `goOn`; a refusal goes to `refused`, which
 * picks the message. `edited` is a function that is asked at each save, as the parcel can arrive
 * after the set-up.
 */
import { accepted, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { path } from '@/api/path'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import type { useForm } from '@/helpers/form'
import { showRefusal } from '@/helpers/refusal'
import { naming } from '@/helpers/sheets'
import { useHere, useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import type { ParcelFields } from '@/records/parcel-fields'
import { showWholeList } from '../list/place'
import { refusedLabels } from './rules'

interface SaveAnswer {
  success?: boolean
  parcel?: Parcel
}

/** Sends the form, tells the member how it went, and then goes on with the saved parcel. */
export function useSaving(
  { form, send }: Pick<ReturnType<typeof useForm<ParcelFields>>, 'form' | 'send'>,
  edited: () => Parcel | undefined,
  goOn: (saved?: Parcel) => void,
) {
  const latest = useLatest()
  const { isHere } = useHere()
  const look = () => (isHere() ? showWholeList() : open('parcels'))
  // Resolves when the member confirms, so that save can wait for it before it moves on.
  const tell = (title: string, body: string, okText = t('common.ok')) =>
    new Promise<void>((read) => errorDialog(t(title), body, okText, read))

  const request = (parcel?: Parcel) =>
    parcel ? $http.put<SaveAnswer>(path`parcels/${parcel.id}`, form) : $http.post<SaveAnswer>('parcels', form)

  async function save() {
    const parcel = edited()
    const named = naming(form.track_no)
    const call = () => accepted(request(parcel))
    // A change can be sent twice, a new parcel can't.
    const answer = await send(() => (parcel ? call() : orLook(call(), look)), refused)
    // Without an answer neither the success dialog nor `goOn` follows.
    if (!answer) return
    const text = t(`swal.text.${parcel ? 'updated' : 'created'}`, { name: t('common.parcel') })
    await latest(tell('swal.title.success', named(text)))
    goOn(answer.parcel)
  }

  // A failure without fields tells its reason, fields with labels are listed together in one
  // dialog, and others go to showRefusal. If no refused field has a label, a refused
  // `freight_destination` of a sea parcel opens no dialog here.
  function refused(failure: ReadFailure) {
    if (!failure.fields) return tellReason(failure, t(edited() ? 'common.confirm' : 'common.ok'))
    const labels = refusedLabels(failure.fields).map((key) => t(key))
    const text = t('swal.text.complete_form', { form: labels.join(', ') })
    if (labels.length > 0) return tell('swal.title.oops', text)
    const isOutlined = 'freight_destination' in failure.fields && form.force_parcel_freight === 'sea'
    if (!isOutlined) return showRefusal(failure)
  }
  return save
}
