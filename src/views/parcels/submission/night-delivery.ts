/*
 * Tells the member that night delivery will be cancelled, and takes it off the form only on
 * confirmation, right before the caller's follow-up runs.
 */
import { errorDialog } from '@/helpers/dialogs'
import { t } from '@/i18n'
import { extra, type SubmissionForm } from '@/records/submission'

/** Whoever collects the shipment needs no courier at night. */
export function dropNightDelivery(form: SubmissionForm, then = () => {}) {
  errorDialog(
    t('swal.title.system_reminder'),
    t('swal.text.night_delivery_cancel'),
    t('common.confirm'),
    () => {
      form.other_services = form.other_services.filter((id) => id !== extra.nightDelivery)
      then()
    },
  )
}
