import { reactive, ref } from 'vue'
import type { HandlingService } from '@/records/parcel-catalogue'
import type { ParcelFields } from '@/records/parcel-fields'
import { vacuumPacking, woodenFrame, type Choosable } from './services'

/** The services on offer. Their chooser ticks them in place; the form follows once the member saves the choice. */
export function useServices(form: ParcelFields) {
  const services = ref<Choosable<HandlingService>[]>([])
  const wood = reactive(woodenFrame())
  const vacuum = reactive(vacuumPacking())

  function offerServices(offered: HandlingService[]) {
    // The list may have gaps.
    services.value = offered
      .filter(Boolean)
      .map((service) => ({ ...service, selected: form.services.includes(service.id) }))
    wood.selected = Boolean(form.parcel_wood)
    vacuum.selected = Boolean(form.parcel_vacuum_service)
  }

  function chooseServices(chosen: HandlingService[]) {
    form.services = chosen.map(({ id }) => id)
    form.parcel_wood = wood.selected
    form.parcel_vacuum_service = vacuum.selected
  }
  return { services, wood, vacuum, offerServices, chooseServices }
}
