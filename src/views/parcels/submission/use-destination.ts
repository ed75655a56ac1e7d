/*
 * Keeps the chosen address with its member and copies the address's fields into the shared form.
 * An address with a delivery mode or time leads on to the e-invoice question; one with neither
 * calls for the delivery chooser, and the question is left to whoever calls `askAboutEInvoice`
 * later.
 */
import { nextTick, ref, shallowRef } from 'vue'
import { errorDialog } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { open } from '@/navigation'
import type { AddressItem } from '@/records/address'
import type { Member } from '@/records/member'
import { fieldsOfAddress, type SubmissionForm } from '@/records/submission'

/** When and how the courier is to come. */
export interface DeliveryWishes {
  delivery_mode: string | null
  delivery_time: string | null
}

/** Where the shipment goes. An address without wishes for its delivery asks for them. */
export function useDestination(form: SubmissionForm, askDelivery: () => void) {
  const address = shallowRef<AddressItem>()
  const member = shallowRef<Member>()
  const is_einvoice_notified = ref(false)

  async function selectAddress(chosen: AddressItem, itsMember?: Member) {
    address.value = chosen
    member.value = itsMember
    is_einvoice_notified.value = Boolean(chosen.is_einvoice_notified)
    Object.assign(form, fieldsOfAddress(chosen))
    // Either wish is enough to skip the chooser here; `submit` in `usePasses` asks again if one of
    // the two is missing.
    if (chosen.delivery_mode || chosen.delivery_time) return void askAboutEInvoice()
    await nextTick()
    askDelivery()
  }

  /** Asks once for each address; true when it did. */
  function askAboutEInvoice(wishes?: DeliveryWishes) {
    const chosen = address.value
    if (!chosen || chosen.einvoice_buyer_id || is_einvoice_notified.value) return false
    errorDialog(
      t('swal.title.system_reminder'),
      t('einvoice.need_einvoice'),
      t('common.no'),
      () => (is_einvoice_notified.value = true),
      t('common.yes'),
      () =>
        void open('edit-address', {
          params: { address_id: chosen.id },
          query: { is_einvoice: '1', ...chosenOnes(wishes) },
        }),
    )
    return true
  }

  return { address, member, selectAddress, askAboutEInvoice }
}

/**
 * Drops null and empty wishes, so { delivery_mode: 'leave_at_door', delivery_time: null } adds
 * only the mode to the query.
 */
const chosenOnes = (wishes: object = {}) =>
  Object.fromEntries(Object.entries(wishes).filter(([, value]) => value)) as Record<string, string>
