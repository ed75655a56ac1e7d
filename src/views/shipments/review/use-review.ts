/*
 * Loads a shipment and holds the form for its review; a review that exists already is copied into
 * the form to be read. Photos are read in the background, and submit waits for them before it
 * checks their number and posts. The member may have left by the time an answer comes, so going
 * back runs through whileHere.
 */
import { reactive, ref } from 'vue'
import { accepted, holding, orLook } from '@/api/answer'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { errorDialog, tellReason } from '@/helpers/dialogs'
import { invalidFile, readReviewPhoto } from '@/helpers/files'
import { useForm } from '@/helpers/form'
import { useLoading } from '@/helpers/loading'
import { keepCurrent } from '@/helpers/on-show'
import { showRefusal } from '@/helpers/refusal'
import { naming } from '@/helpers/sheets'
import { forThisMember, useHere } from '@/helpers/while-here'
import { t } from '@/i18n'
import { goBack, open } from '@/navigation'
import type { Shipment } from '@/records/shipment'
import { reviewOf } from './under-way'

export type ReviewPhoto = Awaited<ReturnType<typeof readReviewPhoto>>

const mostPhotos = 3

/** A shipment's review: to be written once, or to be read. */
export function useReview(id: string, rating?: unknown) {
  const { isHere, whileHere } = useHere()
  // The rating from outside can be anything: "4" becomes 4, while undefined, "0" or a word becomes
  // an empty choice.
  const { form, errors, sending, send } = useForm(
    () => ({
      images: [] as ReviewPhoto[],
      reviews: '',
      rating_f: (Number(rating) || '') as number | '',
    }),
    { isLasting: true, once: reviewOf(id) },
  )
  /** Bought things that the review doesn't show. */
  const hidden = reactive(new Set<number>())

  const {
    data: shipment,
    failed,
    load,
    renew,
  } = useLoading(async () => {
    const { shipment } = await holding($http.get<{ shipment: Shipment }>(path`shipments/${id}`), 'shipment')
    const { review } = shipment
    // Runs on each load, also on a renewal. Without a review the form is left alone, so a draft
    // survives.
    if (review) Object.assign(form, { reviews: review.review ?? '', rating_f: review.rating ?? '' })
    return shipment
  })
  void load()
  keepCurrent(renew)

  const refusePhotos = () => errorDialog(t('swal.title.oops'), t('review.image_maxFiles'), t('common.ok'))

  /** How many photos are still being read. */
  const reading = ref(0)
  let areRead = Promise.resolve()

  function addPhotos(files: File[]) {
    // Photos still being read count too: with one read, one being read and two new ones it would
    // be 4, so the whole new batch is refused.
    if (form.images.length + reading.value + files.length > mostPhotos) return refusePhotos()
    reading.value += files.length
    // One unreadable file drops its whole batch. The failure is handled here, so it doesn't stop
    // submit from waiting for the other batches.
    const read = Promise.all(files.map(readReviewPhoto))
      .then(
        (photos) => void form.images.push(...photos),
        () => invalidFile(),
      )
      .finally(() => (reading.value -= files.length))
    // Chained and not replaced, so that submit waits for earlier batches as well as the last.
    areRead = areRead.then(() => read)
  }

  async function submit() {
    const named = naming(`#${id}`)
    await forThisMember(areRead)
    if (form.images.length === 0 || form.images.length > mostPhotos) return refusePhotos()
    // The hidden goods go out as one text: 3 and 8 become "3,8", none becomes an empty text.
    const body = { ...form, goods: [...hidden].join() }
    const request = () => accepted($http.post<{ success?: boolean }>(path`shipments/${id}/reviews/new`, body))
    const look = () => (isHere() ? load() : open('new-review', { params: { id } }))
    const answer = await send(
      () => orLook(request(), look),
      (failure) => {
        // Errors in fields can be corrected, so the member stays on the form.
        if (failure.fields) return showRefusal(failure)
        // Whoever may not review it has nothing left to do here.
        tellReason(failure, t('common.ok'), whileHere(goBack))
      },
    )
    if (!answer) return
    const text = t('swal.text.submitted', { name: t('review.title') })
    errorDialog(t('swal.title.success'), named(text), t('common.ok'), whileHere(goBack))
  }

  return { shipment, failed, load, form, errors, sending, reading, hidden, addPhotos, submit }
}
