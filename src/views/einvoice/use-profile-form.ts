/*
 * Fills, sends and follows up the form for a billing profile. The choices load at once and may
 * bring an address that fills part of the form; save then posts a copy of all fields. Refusals go
 * under their fields or into a dialog, and a success leads back only when the profile was meant
 * for an address. The member's record is read anew after saving, since addresses take their
 * profiles from it.
 */
import { carriedOut, holding, orLook, orRenew } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { useAction } from '@/helpers/action'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { useForm } from '@/helpers/form'
import { useLoading } from '@/helpers/loading'
import { getMemberData } from '@/helpers/member'
import { showRefusal } from '@/helpers/refusal'
import { naming } from '@/helpers/sheets'
import { useWayTo } from '@/helpers/way-to'
import { t, textOr } from '@/i18n'
import { goBack, goBackTwice, place, screensBehind } from '@/navigation'
import { fromAddress, newProfile, type OfferedAddress } from '@/records/billing-profile'

/** What the form offers to choose from: codes with their names. */
interface Offered {
  /**
   * Either kind may be missing, so a lookup by buyer type can give undefined.
   */
  id_types: Partial<Record<'individual' | 'business', string[]>>
  phone_codes?: string[] | null
  states: Record<string, string>
  countries: Record<string, string>
  billing_address?: OfferedAddress | null
}

export type ProfileFormState = ReturnType<typeof useProfileForm>

/** A new billing profile, perhaps for a saved address. */
export function useProfileForm() {
  // Read once, when the form opens. An absent or empty value becomes null, which later means that
  // there is no address to go back to.
  const address_id = place.query.address_id ? String(place.query.address_id) : null
  const { form, errors, sending, send } = useForm(() => newProfile(address_id), { isLasting: true })

  const offered = useLoading(async () => {
    const answer = await holding($http.get<Offered>('account/einvoice'), 'id_types', 'countries')
    // Copies into the existing form, which keeps the object that the screen is bound to. The phone
    // codes are made strings first, and a missing list counts as empty.
    if (answer.billing_address)
      Object.assign(form, fromAddress(answer.billing_address, (answer.phone_codes ?? []).map(String)))
    return answer
  })
  void offered.load()

  function tellRefusal(failure: ReadFailure) {
    // Messages for single fields are shown there; what follows is for refusals of the whole.
    if (failure.fields) return showRefusal(failure)
    const { code, body } = failure
    // A text for this very code goes first: "invalid_phone" looks for einvoice.invalid_phone, and
    // only without one does the general text serve.
    const text = textOr(`einvoice.${code}`, refusalText(code, body))
    errorDialog(t('dialog.title.error'), text, t('common.confirm'))
  }

  // Apart from the form's own sending: this one covers the reading of the member's record after a
  // success.
  const { act } = useAction()
  const toProfiles = useWayTo('einvoice-buyer-list')
  /** An address offers the profiles that the member's record tells. */
  const renewMember = () => void getMemberData().catch(() => {})
  /** The line may have come back only now. */
  function look() {
    // Started but not waited for, so the way to the list does not depend on its answer.
    renewMember()
    toProfiles()
  }

  async function save() {
    // Taken before the request, so that the message speaks of the name that was sent.
    const named = naming(form.name)
    const isSaved = await send(
      () => orLook(orRenew(carriedOut($http.post('account/einvoice', { ...form })), renewMember), look),
      tellRefusal,
    )
    if (!isSaved) return
    const text = t('dialog.message.update', { type: t('einvoice.buyer') })
    errorDialog(t('dialog.title.success'), named(text), t('common.confirm'), async () => {
      // The record comes first, so that the address's screen finds the new profile in it. If that
      // fails, or there is no address, the member stays here.
      if (!(await act(getMemberData)) || !address_id) return
      // The address's own form is done with too.
      if (screensBehind()[0] === 'edit-address') goBackTwice()
      else goBack()
    })
  }

  return { form, errors, sending, save, offered }
}
