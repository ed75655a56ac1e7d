import { computed, ref, shallowRef, watch, type Ref } from 'vue'
import type HereMap from '@/components/HereMap/index.vue'
import { errorDialog } from '@/helpers/dialogs'
import { useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { dropPlaces, loadPlaces } from '@/phone/places'
import { currentPosition, isPositionOff } from '@/phone/position'
import { phoneCode } from '@/records/address'
import { countryFields, noAddress, type AddressFields } from '@/records/address-form'
import { movedFields, pinFields, placeFields, type Pin, type Place } from '@/records/address-place'
import { store } from '@/store'

const oops = (text: string, read?: () => void) =>
  errorDialog(t('dialog.title.oops'), t(text), t('common.ok'), read)

/** The three ways to an address without typing it: where the phone is, a place's name, a pin on the map. */
export function useFinding(form: AddressFields, isEdit: boolean, hasMap: Ref<boolean>) {
  const latest = useLatest()
  const map = shallowRef<InstanceType<typeof HereMap> | null>(null)
  const current_location = ref<string | null>(null)
  /** The phone didn't tell where it is. */
  const isRefused = ref(false)

  /** The member has begun to tell the address, so the phone's position fills in nothing by itself. */
  let isBegun = isEdit
  const begin = () => (isBegun = true)
  const isUntouched = () => !isBegun && !form.address_1 && !form.address_2 && !form.postal_code && !form.city

  function resetForm() {
    // A number that is typed already keeps its code.
    Object.assign(form, noAddress, form.phone ? {} : { phone_code: phoneCode(form.country) })
  }

  async function getCurrentLocation() {
    isRefused.value = false
    try {
      current_location.value = await latest(currentPosition())
    } catch (cause) {
      isRefused.value = true
      if (isPositionOff(cause)) oops('dialog.message.open_gps_services')
    }
  }

  /** The map is there: a new address begins where the phone is. */
  watch(map, (map) => map && isUntouched() && map.useCurrentLocation(isUntouched))

  function useCurrentLocation() {
    begin()
    resetForm()
    map.value?.useCurrentLocation()
  }

  function markerBackToPrevious() {
    if (!current_location.value)
      return oops(
        'dialog.message.current_location_no_gps',
        () => isRefused.value && void getCurrentLocation(),
      )
    begin()
    resetForm()
    map.value?.back()
  }

  function getMarkerCoordinate({ emit, ...pin }: Pin & { emit: boolean }) {
    const { country, ...found } = emit && pin.address ? pinFields(pin) : movedFields(form)
    const { lat, lng } = pin.position
    Object.assign(form, found, countryFields(form, country), { gps: `${lat},${lng}`, place_id: null })
  }

  function getGoogleData(place: Place) {
    begin()
    map.value?.forget()
    const { country, ...found } = placeFields(place) ?? {}
    if (found.place_id) return Object.assign(form, found, countryFields(form, country))
    resetForm()
    errorDialog(t('swal.title.oops'), t('dialog.message.invalid_address'), t('common.confirm'))
  }

  if (store.countryCode === 'MY') loadPlaces(() => store.setGoogleApiLoaded(true))
  else {
    dropPlaces()
    store.setGoogleApiLoaded(false)
  }
  watch(hasMap, (has) => has && !current_location.value && void getCurrentLocation(), { immediate: true })

  return {
    map,
    current_location,
    isRefused,
    /** Where the map begins: without the phone's position at the address itself. */
    mapStart: computed(() => current_location.value ?? (isRefused.value ? form.gps : null)),
    begin,
    resetForm,
    getCurrentLocation,
    useCurrentLocation,
    markerBackToPrevious,
    getMarkerCoordinate,
    getGoogleData,
  }
}
