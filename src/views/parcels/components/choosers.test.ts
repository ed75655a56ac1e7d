/*
 * Opens three choosers of the parcel form and checks what they hand to their parent, and when they
 * hand over nothing. The courier and checking sheets emit on a tap, while the services sheet
 * changes the given objects in place and emits only on Save. Buttons are found by their text in
 * the whole document, so each sheet has to be unmounted before the next test.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test } from 'vitest'
import { reactive } from 'vue'
import { dialogBoxes } from '@/helpers/dialogs'
import { shownDialog } from '@/helpers/dialogs.testing'
import { vacuumPacking, woodenFrame } from '../form/services'
import CheckingServiceFormModal from './checking_service_form_modal.vue'
import ParcelServiceFormModal from './parcel_service_form_modal.vue'
import SelectCourierFormModal from './select_courier_form_modal.vue'

beforeEach(() => void (dialogBoxes.length = 0))
enableAutoUnmount(afterEach)

const card = (name: string) =>
  [...document.querySelectorAll('button')].find(({ textContent }) => textContent.includes(name))!
async function tap(name: string) {
  card(name).click()
  await flushPromises()
}
const isChosen = (name: string) => card(name).getAttribute('aria-pressed') === 'true'

test('a tap on the highlighted courier only takes the highlight away; the next one chooses it again', async () => {
  const couriers = [1, 2].map((id) => ({ id, code: `C${id}`, name: `快递${id}`, name_en: `Courier ${id}` }))
  const sheet = mount(SelectCourierFormModal, { props: { couriers, is_selected: '' } })
  await sheet.setProps({ is_selected: 1 })
  // Clearing the prop does not clear the highlight: the sheet still shows courier 1, which was
  // chosen last.
  await sheet.setProps({ is_selected: '' })
  await sheet.vm.show()
  expect(isChosen('Courier 1')).toBe(true)

  await tap('Courier 1')
  // `emitted` gives undefined for an event that never happened, so taking the highlight away tells
  // the parent nothing.
  expect([isChosen('Courier 1'), sheet.emitted('buttonSelectCourier')]).toEqual([false, undefined])
  await tap('Courier 1')
  await tap('Courier 2')
  expect(sheet.emitted('buttonSelectCourier')).toEqual([[1], [2]])
})

test('services are ticked in place, handed over by Save, and fixed where the parcel has them', async () => {
  // Reactive, because the sheet ticks these very objects and has to show the change.
  const services = reactive([1, 2, 3].map((id) => ({ id, name: `Service ${id}`, selected: id === 1 })))
  const wood = reactive({ ...woodenFrame(), selected: true })
  const vacuum = reactive(vacuumPacking())
  const sheet = mount(ParcelServiceFormModal, {
    props: {
      services,
      parcel_wood_template: wood,
      parcel_wood: true,
      parcel_vacuum_service_template: vacuum,
      is_vacuum_packing: true,
    },
  })
  await sheet.vm.show()
  // Service 1 starts ticked and is unticked here; 3 and 2 are ticked in that order. Save hands
  // over 2 and 3, in the order of the list and not of the taps.
  for (const name of ['Service 1', 'Service 3', 'Service 2', vacuum.name]) await tap(name)
  await tap(wood.name)
  expect(shownDialog()?.slice(0, 2)).toEqual([
    'Error',
    'Parcel wood service is in progress, cannot do any action',
  ])
  // The refused tap leaves the wood service selected, and no tap so far has emitted anything.
  expect([wood.selected, vacuum.selected, sheet.emitted('buttonSubmitSelectedService')]).toEqual([
    true,
    true,
    undefined,
  ])
  await tap('Save')
  expect(sheet.emitted('buttonSubmitSelectedService')).toEqual([[[services[1], services[2]]]])
})

test('a checking service can be changed and removed until it is paid', async () => {
  const services = [1, 2].map((id) => ({ id, name: `Photos ${id}`, price: '2.00' }))
  const sheet = mount(CheckingServiceFormModal, { props: { services, selected_checking_service: 1 } })
  await sheet.vm.show()
  await tap('Photos 2')
  await tap('Remove')
  // Removing is told as null. The prop stays 1 throughout, as nobody here takes the new choice
  // over.
  const emitted = [[2], [null]]
  expect(sheet.emitted('buttonSubmitCheckingService')).toEqual(emitted)

  await sheet.setProps({ is_paid: 1 })
  await tap('Photos 2')
  await tap('Remove')
  // One dialog for each of the two taps after payment; the list of events has not grown.
  expect(dialogBoxes).toHaveLength(2)
  expect(sheet.emitted('buttonSubmitCheckingService')).toEqual(emitted)
})
