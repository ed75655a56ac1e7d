/*
 * Holds one booking from the choice of addresses to the sent request. Choosing an address writes
 * its ids into the shared form; the courier and price composables watch that same form, one
 * filling in courier_id and the other fetching the price. Submitting sends the form with the last
 * price, then empties everything and shows a dialog that leads to the new shipment. A draft can be
 * handed in at the start and read back through begun.
 */
import { computed, shallowRef } from 'vue'
import { accepted, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import type { ReadFailure } from '@/api/failure'
import { errorDialog, refusalText } from '@/helpers/dialogs'
import { useForm } from '@/helpers/form'
import { showRefusal } from '@/helpers/refusal'
import { naming } from '@/helpers/sheets'
import { useWayTo } from '@/helpers/way-to'
import { useHere } from '@/helpers/while-here'
import { t, textOr } from '@/i18n'
import { open, place, replace } from '@/navigation'
import type { AddressItem } from '@/records/address'
import { newBooking, noAddresses, type BegunBooking, type Side } from './booking'
import { useCouriers } from './use-couriers'
import { usePrice } from './use-price'

export type BookingState = ReturnType<typeof useBooking>

/** A courier's drive from one of the member's addresses to another, while it is being booked. */
export function useBooking(begun?: BegunBooking) {
  const { whileHere } = useHere()
  const toList = useWayTo('local-shipment', { query: { tab: 'list' } })
  const { form, errors, sending, send, reset } = useForm(newBooking, {
    isLasting: true,
    once: 'local shipment',
  })
  // Laid over the form before the watchers below exist, so restoring a draft does not set them off
  // by itself.
  Object.assign(form, begun?.form)
  const picking_address = shallowRef(begun?.picking_address)
  const dropoff_address = shallowRef(begun?.dropoff_address)

  function selectAddress(address: AddressItem, side?: Side) {
    // An address without a zone or postal code writes null, so nothing of the previously chosen
    // address stays behind in the form.
    const { id, zone_id = null, postal_code = null } = address
    // Any other side, a missing one included, counts as the recipient's.
    if (side === 'from') {
      picking_address.value = address
      Object.assign(form, { pickup_address_id: id, pickup_zone_id: zone_id, pickup_postal_code: postal_code })
    } else {
      dropoff_address.value = address
      Object.assign(form, {
        dropoff_address_id: id,
        dropoff_zone_id: zone_id,
        dropoff_postal_code: postal_code,
      })
    }
  }

  // Empties the two refs and the form's six address fields together, as they must always describe
  // the same addresses. useCouriers calls it too, when the area is not served.
  function clearAddresses() {
    picking_address.value = dropoff_address.value = undefined
    Object.assign(form, noAddresses)
  }

  const couriers = useCouriers(form, clearAddresses)
  const price = usePrice(form)
  // The watcher in useCouriers runs on changes only, so a restored draft has to ask here. The
  // draft's courier gives way to the first one found.
  if (begun) void couriers.getCouriers()

  async function submit() {
    // The name is read now, because clearAddresses empties dropoff_address before the success
    // dialog is built.
    const named = naming(dropoff_address.value?.name)
    // Needs a loaded price: the answer is undefined while a new one is awaited.
    const body = { ...form, price: price.answer.value!.price }
    const request = () => accepted($http.post<{ success?: boolean; id?: number }>('local-shipments', body))
    const answer = await send(
      () => orLook(request(), toList),
      (failure) => {
        // The price that was sent no longer holds, so a new one is requested while the dialog
        // tells of the refusal.
        if (failure.code === 'price_different') price.getPrice()
        return tellRefusal(failure)
      },
    )
    if (!answer) return
    // Whoever comes back from the new shipment must not send it twice.
    clearAddresses()
    reset()
    errorDialog(
      t('dialog.title.success'),
      named(t('dialog.message.shipment_success')),
      t('common.ok'),
      whileHere(() => showShipment(answer.id)),
    )
  }

  /** Behind a form that stands alone lies the page with one already. */
  const showShipment = (id?: number) =>
    (place.name === 'add-local-shipment' ? replace : open)('local-shipment-detail', { params: { id } })

  // Spreading the form reads each of its fields, so begun follows every edit and hands out a copy
  // instead of the live form.
  return {
    begun: computed((): BegunBooking => ({
      form: { ...form },
      picking_address: picking_address.value,
      dropoff_address: dropoff_address.value,
    })),
    form,
    errors,
    sending,
    picking_address,
    dropoff_address,
    selectAddress,
    couriers,
    price,
    submit,
  }
}

function tellRefusal(failure: ReadFailure) {
  // Refusals tied to fields go to showRefusal; the rest get a dialog whose text is looked up by
  // the failure's code.
  if (failure.fields) return showRefusal(failure)
  const text = textOr(`dialog.message.${failure.code}`, refusalText(failure.code, failure.body), failure.body)
  errorDialog(t('dialog.title.oops'), text, t('common.ok'))
}
