/*
 * Keeps the state of one address form and carries out what the member does with it.
 * `startAddressForm` builds it during a component's setup and provides it to the components below,
 * which share the same `form` through `useAddressForm`; the area lists and the map finding write
 * into that `form` too. A saved address is loaded right away and `isReady` waits for it, while a
 * new one is ready from the start. After saving or deleting, a dialog tells so and its button
 * leads on.
 */
import { computed, inject, provide, reactive, ref, watch, type InjectionKey } from 'vue'
import { accepted, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { settled } from '@/api/under-way'
import { useAction } from '@/helpers/action'
import { errorDialog } from '@/helpers/dialogs'
import { useForm } from '@/helpers/form'
import { useLoading } from '@/helpers/loading'
import { naming } from '@/helpers/sheets'
import { useHere } from '@/helpers/while-here'
import { lazyTrans, t } from '@/i18n'
import { goBack, open, place, returnTo } from '@/navigation'
import { isOnMap, phoneCode, type Address, type Country } from '@/records/address'
import { allowedName, newAddress, noAddress, savedFields } from '@/records/address-form'
import type { Flag } from '@/records/member'
import { store } from '@/store'
import { openNext, type AddressOpening } from './next-screen'
import { useAreas } from './use-areas'
import { useFinding } from './use-finding'

interface SavedAnswer {
  success?: boolean
  address_id?: number
}

/** All that the address form knows and does. */
function createAddressForm(opening: AddressOpening) {
  // An id that is missing or empty makes the form one for a new address; '12' becomes 12.
  const address_id = opening.address_id ? Number(opening.address_id) : null
  const isEdit = address_id !== null
  const { form, errors, sending, send } = useForm(newAddress, { isLasting: true })
  const { whileHere } = useHere()
  const areas = useAreas(form)

  /** Typed or pinned, and kept as it is. */
  const oldAddress = ref(false)
  const isReady = ref(!isEdit)
  const hasMap = computed(
    () => isReady.value && !oldAddress.value && isOnMap(form.country) && store.countryCode === 'MY',
  )
  // Comes after `hasMap`, which it watches from the start: for a new address on the map the phone
  // is asked for its position during setup.
  const finding = useFinding(form, isEdit, hasMap)

  for (const field of ['name', 'company'] as const)
    watch(
      () => form[field],
      (text) => (form[field] = allowedName(form.country, text)),
      { flush: 'sync' },
    )

  const record = useLoading(async () => {
    const url = path`addresses/${address_id!}`
    await settled(url)
    const answer = await holding($http.get<{ address?: Address; default_billing?: Flag }>(url), 'address')
    const address = answer.address!
    Object.assign(form, savedFields(address, answer.default_billing ?? false))
    const { delivery_mode, delivery_time } = place.query
    // The screen that sent the member here may know what was still missing.
    form.delivery_mode ??= delivery_mode ? String(delivery_mode) : null
    form.delivery_time ??= delivery_time ? String(delivery_time) : null
    // Awaited within the load, so the restored areas are part of what `savedContents` holds. A
    // list that fails makes the whole load fail.
    if (address.country === 'China') await areas.restore(address.province_code)
    return address
  })

  /** All but the billing profile, as a text to compare. */
  const contents = () => JSON.stringify({ ...form, need_einvoice: null, einvoice_buyer_id: null })
  let savedContents = ''

  async function getAddressData() {
    await record.load()
    // Taken after the query's wishes are in, so those don't count as the member's changes.
    savedContents = contents()
    oldAddress.value = !record.data.value?.place_id
    isReady.value = !record.failed.value
    if (!record.failed.value) return
    errorDialog(
      t('dialog.title.oops'),
      t('dialog.message.something_went_wrong'),
      t('common.confirm'),
      whileHere(() => returnTo('address-book')),
      lazyTrans('重试', 'Try again'),
      () => void getAddressData(),
    )
  }
  if (isEdit) void getAddressData()

  function selectCountry(country: Country) {
    finding.begin()
    // What a chosen place has locked comes free with a tap on its own country, too.
    if (country === form.country && !form.place_id) return
    finding.map.value?.forget()
    // Keeps the phone code if a number is typed; another country below replaces it, as in 60 to 86
    // for China.
    if (country === form.country) return finding.resetForm()
    Object.assign(form, noAddress, { country, phone_code: phoneCode(country) })
    if (country === 'China') areas.loadProvinces()
  }

  async function submit() {
    const named = naming(form.name)
    const { area, ...others } = form
    // Until the new billing profile is there, the address keeps the one that it had.
    if (others.einvoice_buyer_id === '0')
      others.einvoice_buyer_id = record.data.value?.einvoice_buyer_id ?? '0'
    // An area is sent only for China and only once chosen; else the key is left out rather than
    // sent as null.
    const body = form.country === 'China' && area ? { ...others, area } : others
    // A lost answer to a new address leaves open whether it exists, and its id is unknown, so that
    // way out gets an empty form and can't lead to a new billing profile.
    const answer = await send(() =>
      isEdit
        ? accepted<SavedAnswer>($http.put(path`addresses/${address_id}`, body))
        : // It stands where addresses are chosen, if it was saved.
          orLook(accepted<SavedAnswer>($http.post('addresses', body)), () =>
            openNext(opening, {}, undefined),
          ),
    )
    if (!answer) return
    const text = t(`dialog.message.${isEdit ? 'update' : 'create'}_address`)
    // `form` still holds '0' here even if the body carried the old profile, so `openNext` can go
    // on to the new one. A new address gets its id from the answer.
    errorDialog(
      t('dialog.title.success'),
      named(text),
      t('common.ok'),
      whileHere(() => openNext(opening, form, address_id ?? answer.address_id)),
    )
  }

  const { busy: deleting, act } = useAction({ isLasting: true })

  const deleteAddress = () =>
    errorDialog(
      t('dialog.title.confirm'),
      t('dialog.message.delete'),
      t('common.confirm'),
      () => void remove(),
      t('common.cancel'),
    )

  async function remove() {
    const named = naming(form.name)
    const request = () => accepted($http.delete<SavedAnswer>(path`addresses/${address_id!}`))
    const answer = await act(() => orLook(request(), () => returnTo('address-book')))
    if (answer)
      errorDialog(
        t('dialog.title.delete_success'),
        named(t('dialog.message.delete_address')),
        t('common.ok'),
        whileHere(goBack),
      )
  }

  /** A new billing profile is made at once for a saved address, and after saving for a new or a changed one. */
  function selectBuyer(buyer: number | '0') {
    form.einvoice_buyer_id = buyer
    // The comparison leaves out the billing fields, so choosing a buyer alone is no change; a
    // changed name is, and then the new profile has to wait for `submit`.
    if (buyer === '0' && isEdit && contents() === savedContents)
      void open('einvoice-buyer-new', { query: { address_id } })
  }

  return {
    isEdit,
    form,
    errors,
    busy: computed(() => sending.value || deleting.value),
    isReady,
    loading: record.loading,
    hasMap,
    areas,
    finding: reactive(finding),
    getAddressData,
    selectCountry,
    selectBuyer,
    submit,
    deleteAddress,
  }
}

const key: InjectionKey<ReturnType<typeof createAddressForm>> = Symbol('address form')

/**
 * Call it in setup. It also returns the form, since a component can't inject what it provides
 * itself.
 */
export function startAddressForm(opening: AddressOpening) {
  const addressForm = createAddressForm(opening)
  provide(key, addressForm)
  return addressForm
}

/** For the form's parts. */
export const useAddressForm = () => inject(key)!
