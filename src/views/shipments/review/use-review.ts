import { reactive, ref } from 'vue'
import { accepted, holding } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { readReviewPhoto } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { useLatest } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack, replace } from '@/navigation'
import type { Shipment } from '@/records/shipment'

export type ReviewPhoto = Awaited<ReturnType<typeof readReviewPhoto>>

const mostPhotos = 3

/** A shipment's review: to be written once, or to be read. */
export function useReview(id: string, rating?: unknown) {
  const latest = useLatest()
  const shipment = ref<Shipment>()
  const { form, errors, sending, send } = useForm(() => ({
    images: [] as ReviewPhoto[],
    reviews: '',
    rating_f: (Number(rating) || '') as number | '',
  }))
  /** Bought things that the review doesn't show. */
  const hidden = reactive(new Set<number>())

  async function load() {
    try {
      const answer = await latest(
        holding($http.get<{ shipment: Shipment }>(path`shipments/${id}`), 'shipment'),
      )
      shipment.value = answer.shipment
      const { review } = answer.shipment
      if (review) Object.assign(form, { reviews: review.review ?? '', rating_f: review.rating ?? '' })
    } catch {
      await replace('shipments')
    }
  }
  void load()

  const refusePhotos = () => errorDialog(t('swal.title.oops'), t('review.image_maxFiles'), t('common.ok'))

  async function addPhotos(files: File[]) {
    if (form.images.length + files.length > mostPhotos) return refusePhotos()
    form.images.push(...(await Promise.all(files.map(readReviewPhoto))))
  }

  async function submit() {
    if (form.images.length === 0 || form.images.length > mostPhotos) return refusePhotos()
    const body = { ...form, goods: [...hidden].join() }
    const answer = await send(
      () =>
        accepted($http.post<{ success?: boolean }>(path`shipments/${shipment.value!.id}/reviews/new`, body)),
      (failure) => {
        // Whoever may not review it has nothing left to do here.
        if (!failure.fields) tellReason(failure, t('common.ok'), () => goBack())
        else if (!failure.fields.reviews && !failure.fields.rating_f) tellReason(failure)
      },
    )
    if (!answer) return
    const text = t('swal.text.submitted', { name: t('review.title') })
    errorDialog(t('swal.title.success'), text, t('common.ok'), () => goBack())
  }

  return { shipment, form, errors, sending, hidden, addPhotos, submit }
}
