import { computed, ref, shallowRef } from 'vue'
import { $http } from '@/api/client'
import { query } from '@/api/path'
import type { TransportWishes } from '@/components/Transport/use-transport'
import { useLoading } from '@/helpers/loading'
import type { Courier } from '@/records/courier'
import type { Flag } from '@/records/member'
import { extrasOf, servicesOf, type SubmissionForm, type SubmissionOptions } from '@/records/submission'

/** Who brings the shipment, and what can be had with it. */
export function useCourier(
  form: SubmissionForm,
  options: Pick<SubmissionOptions, 'services' | 'other_services'>,
) {
  const services = options.services ?? []
  const lastTapped = shallowRef<Courier>()
  /** Always the one that the request will carry. */
  const courier = computed(() => (lastTapped.value?.id === form.courier_id ? lastTapped.value : undefined))

  function chooseTransport(fields: Partial<TransportWishes>, tapped?: Courier) {
    Object.assign(form, fields)
    lastTapped.value = tapped ?? lastTapped.value
  }
  /** Address, mode and goods are no longer those that the courier takes. */
  const courierLost = () =>
    void Object.assign(form, { courier_id: null, other_services: [], insurance_value: '1.00' })

  const servicesOffered = shallowRef(servicesOf(services))
  function offerServices() {
    servicesOffered.value = servicesOf(services, form.courier_id)
    form.services = form.services.filter((id) => servicesOffered.value.some((service) => service.id === id))
  }

  const offers = useLoading(() => {
    const { shipping_address_id: address_id, courier_id } = form
    const call = `shipments/other-services.json${query({ address_id, courier_id })}`
    return $http.get<Record<string, Flag>>(call)
  })
  /** What an earlier courier offered says nothing about this one. */
  const offered = computed(() =>
    offers.loading.value || offers.failed.value ? undefined : offers.data.value,
  )
  const extras = computed(() =>
    extrasOf(form, options.other_services ?? []).map((one) => ({
      ...one,
      is_show: Boolean(offered.value?.[one.data]),
    })),
  )

  const isAsking = ref(false)
  const isLeaving = ref(false)
  /** While it is still open whether a courier goes with the shipment, nothing may be sent. */
  const isUnsettled = computed(() => isAsking.value || isLeaving.value)

  function saveCourier() {
    isLeaving.value = false
    offerServices()
    void offers.load()
  }
  /** The chooser was left without saving: the courier goes, once the service has answered. */
  async function leaveCourier() {
    const left = form.courier_id
    if (!left) return
    isLeaving.value = true
    await offers.load()
    isLeaving.value = false
    if (form.courier_id !== left) return
    if (!offers.failed.value) form.courier_id = null
    offerServices()
  }

  return {
    courier,
    chooseTransport,
    courierLost,
    saveCourier,
    leaveCourier,
    isAsking,
    isUnsettled,
    servicesOffered,
    offers,
    extras,
  }
}
