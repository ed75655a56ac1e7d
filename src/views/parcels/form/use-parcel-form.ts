/*
 * Ties the parcel form together: it works out the mode, loads the catalogue and the parcel to
 * edit, keeps the insurance in step with price and category, and decides where a save leads. The
 * parts share one `form`, which they watch and write to directly. startParcelForm builds and
 * provides the whole, and the sections get the same object through useParcelForm.
 */
import { computed, inject, provide, reactive, shallowRef, watch, type InjectionKey } from 'vue'
import { holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { settled } from '@/api/under-way'
import { useForm } from '@/helpers/form'
import { useLoading } from '@/helpers/loading'
import { returnTo } from '@/navigation'
import type { Parcel } from '@/records/parcel'
import { emptyFields, fieldsOf } from '@/records/parcel-fields'
import { isInsured } from '@/records/parcel-services'
import { showWholeList } from '../list/place'
import { formMode, insuranceAfterChange, nextStep, type FormOpening } from './rules'
import { fullCatalogue, type Catalogue } from './services'
import { useClaimPicture } from './use-claim-picture'
import { useGoodsType } from './use-goods-type'
import { useOrder } from './use-order'
import { useSaving } from './use-saving'
import { useServices } from './use-services'
import { useTrackNo } from './use-track-no'

/** All that the parcel form knows and does. */
function createParcelForm(opening: FormOpening) {
  const mode = formMode(opening)
  const isEdit = mode === 'edit'
  const { form, errors, sending, send } = useForm(emptyFields, { isLasting: true })
  const { isReading, findCourier, paste, readPicture } = useTrackNo(form, isEdit)
  const suggestedType = useGoodsType(form)
  const { offerServices, ...choosers } = useServices(form)
  const claimPicture = useClaimPicture(mode === 'claim' ? opening.trackNo : undefined)
  const order = reactive(useOrder(form, mode === 'marketplace' ? opening.query : undefined))

  async function getParcel(id: string | number) {
    // A service or an insurance may have just been ordered, too.
    await settled(path`parcels/${id}`, `parcel ${id}`)
    return holding($http.get<Parcel>(path`parcels/${id}/edit`), 'id', 'track_no')
  }

  // Both requests start at once, and if one fails neither result is used, so an edit doesn't begin
  // without its parcel.
  const first = useLoading(async () => {
    const [answer, parcel] = await Promise.all([
      holding($http.get<Partial<Catalogue>>('parcels/create'), 'couriers', 'items'),
      isEdit ? getParcel(opening.id!) : undefined,
    ])
    return { catalogue: fullCatalogue(answer), parcel }
  })
  /** Its sections show only once it is there. */
  const catalogue = computed(() => first.data.value!.catalogue)
  const parcel = computed(() => first.data.value?.parcel)

  async function load() {
    await first.load()
    if (!first.data.value) return
    const { catalogue, parcel } = first.data.value
    if (parcel) Object.assign(form, fieldsOf(parcel))
    // Has to follow the parcel's fields, since the ticks are set from what the form holds.
    offerServices(catalogue.services)
    if (mode !== 'marketplace') return
    void order.load(catalogue.items)
    // order.load sets the track number before its first await, so the courier is looked up for the
    // imported number.
    void findCourier()
  }

  watch(
    () => [form.price, form.item_id],
    () => (form.return_shipping_insurance = insuranceAfterChange(form, isInsured(parcel.value))),
  )

  // The parcel is passed as a function because it hasn't loaded yet when this runs.
  const save = useSaving({ form, send }, () => parcel.value, goOn)

  /** Saved, with a service that waits for its payment. */
  const unpaid = shallowRef<{ parcel: Parcel; type: 'photos' | 'woods' }>()

  function goOn(saved?: Parcel) {
    // An import goes on with the order first, even if the saved parcel has a service to pay for.
    if (order.isImporting) return order.goOn()
    // "detail" comes only from the edit mode, which has a loaded parcel, and a payment step only
    // from a saved parcel's own fields. The two `!` below rely on that.
    const step = nextStep(mode, saved)
    if (step === 'list') showWholeList()
    else if (step === 'detail') void returnTo('parcels-detail', { params: { id: parcel.value!.id } })
    else unpaid.value = { parcel: saved!, type: step }
  }

  // useTrackNo is already watching, so a number set here is cleaned like a typed one.
  form.track_no = opening.reserveTrackNo ?? opening.trackNo ?? ''
  void load()

  return {
    mode,
    form,
    errors,
    sending,
    isReading,
    paste,
    readPicture,
    suggestedType,
    order,
    isReady: computed(() => Boolean(first.data.value)),
    failed: first.failed,
    catalogue,
    parcel,
    claimPicture,
    unpaid,
    load,
    save,
    ...choosers,
  }
}

const key: InjectionKey<ReturnType<typeof createParcelForm>> = Symbol('parcel form')

/**
 * Has to run in a component's setup, because of provide. That component uses the return value, as
 * inject finds just what an ancestor provided.
 */
export function startParcelForm(opening: FormOpening) {
  const parcelForm = createParcelForm(opening)
  provide(key, parcelForm)
  return parcelForm
}

/** For the form's sections. */
export const useParcelForm = () => inject(key)!
