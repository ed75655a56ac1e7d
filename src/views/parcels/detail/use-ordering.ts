/*
 * Orders extra services for a parcel that is already registered. The returned functions merely
 * open a question; confirming it starts `order` or `addInsurance`, and both send through `send`,
 * which deals with refusals and lost answers. The parcel comes in as a function because it is
 * replaced by each load. Since a member may leave while an answer is under way, the code checks
 * before it touches the screen and otherwise tells the result in a dialog.
 */
import { accepted, orLook, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { alone } from '@/api/under-way'
import { useAction } from '@/helpers/action'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { insure } from '@/helpers/parcel-insurance'
import { naming, untilNextSheet } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import type { ParcelPhotoTemplate } from '@/records/parcel-catalogue'
import { insurancePremium } from '@/records/parcel-services'
import { vacuumPacking, woodenFrame } from '../form/services'

/**
 * The names are also the keys of the request: the ordered one carries an id.
 */
type Field = 'parcel_photo' | 'parcel_wood' | 'parcel_vacuum_service'

/** What is ordered for a registered parcel: one thing at a time, each after a question. */
export function useOrdering(parcel: () => Parcel, load: () => Promise<void>) {
  const { busy, act } = useAction({ isLasting: true })
  const { isHere, whileHere } = useHere()
  // After a lost answer the parcel is loaded in place, or its screen is opened if the member has
  // gone elsewhere.
  const look = () => (isHere() ? load() : open('parcels-detail', { params: { id: parcel().id } }))
  /** An order whose answer was lost may stand all the same. */
  const send = <T>(request: () => Promise<T>) =>
    act(
      () => orLook(orRenew(request(), load), look),
      (refused) => tellReason(refused, t('common.ok')),
    )

  const tell = (title: string, text: string, read?: () => void) =>
    errorDialog(t(title), text, t('common.ok'), read)

  async function order(field: Field, id: number, ordered?: () => void) {
    // All three keys are sent each time. A frame goes out as `parcel_wood: 1` with the other two
    // null.
    const none = { parcel_photo: null, parcel_wood: null, parcel_vacuum_service: null }
    const call = path`parcels/${parcel().id}/add-service`
    const request = () => accepted($http.post<{ success: boolean }>(call, { ...none, [field]: id }))
    // This and the track number are taken before waiting: by the time of the answer another sheet
    // may be open or the parcel exchanged.
    const isSameSheet = untilNextSheet()
    const named = naming(parcel().track_no)
    // The key names service and parcel, so a frame and a photo check for one parcel don't count as
    // the same request.
    const answer = await send(() => alone(`${field} of parcel ${parcel().id}`, request))
    // The reason for a refusal has been told inside `send`.
    if (!answer) return
    // Whoever writes an enquiry by now goes on with it.
    if (isHere() && isSameSheet()) ordered?.()
    else tell('swal.title.success', named(t('swal.text.updated', { name: t('common.parcel') })))
    // Not awaited: what `ordered` opens is there while the load still runs.
    if (isHere()) void load()
  }

  const ask = (title: string, text: string, confirmed: () => void) =>
    errorDialog(
      title,
      t(`dialog.message.${text}`),
      t('profile.phone_verify.confirm'),
      confirmed,
      t('common.cancel'),
    )

  // Unlike `order`, this tells its success even on the same screen, and loads once that message
  // has been read, provided the member is still there.
  async function addInsurance() {
    const named = naming(parcel().track_no)
    if (!(await send(() => insure(parcel(), true)))) return
    const text = named(t('dialog.message.add_return_shipping_insurance'))
    tell('dialog.title.success', text, whileHere(load))
  }

  return {
    busy,
    /** Paid before it's done: `ordered` offers that at once. */
    orderChecking({ id, name, price }: ParcelPhotoTemplate, ordered: () => void) {
      const title = t('dialog.title.parcel_services', { service: name, price: String(price) })
      ask(title, 'add_parcel_checking_service', () => void order('parcel_photo', id, ordered))
    },
    // There is no template to choose from, as with a photo check, so the id is fixed.
    orderFrame: () =>
      ask(woodenFrame().name, 'add_parcel_wooden_service', () => void order('parcel_wood', 1)),
    orderVacuum: () =>
      ask(vacuumPacking().name, 'add_parcel_vacuum_service', () => void order('parcel_vacuum_service', 1)),
    orderInsurance() {
      // Worked out when the question opens and shown both in its text and on its button; a parcel
      // worth 125 gives "Agree MYR 12.50".
      const value = insurancePremium(parcel())
      errorDialog(
        t('parcel.return_shipping_insurance.add_insurance'),
        t('parcel.return_shipping_insurance.description', { value }),
        `${t('common.agree')} MYR ${value}`,
        () => void addInsurance(),
        t('common.cancel'),
      )
    },
  }
}

export type Ordering = ReturnType<typeof useOrdering>
