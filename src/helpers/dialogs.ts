import { shallowReactive } from 'vue'
import { readFailure } from '@/api/failure'
import { t } from '@/i18n'

export interface DialogBox {
  number: number
  title: string
  body: string
  okText: string
  okAction?: () => void
  cancelText?: string
  cancelAction?: () => void
}

/** The boxes on screen, the newest on top. The app's frame shows them. */
export const dialogBoxes = shallowReactive<DialogBox[]>([])

let lastNumber = 0

/** The app's alert; with a cancel text its confirm dialog. Texts are shown as they are, never as markup. */
export function errorDialog(
  title: string,
  body: string,
  okText: string,
  okAction?: () => void,
  cancelText?: string,
  cancelAction?: () => void,
) {
  dialogBoxes.push({ number: ++lastNumber, title, body, okText, okAction, cancelText, cancelAction })
}

/** The text for a refusal's code; a failure without one has a text of its own. */
export const refusalText = (code?: string) => t(`swal.text.${code ?? 'system_error'}`)

/** For a failure that says nothing the member could act on. */
export const systemErrorDialog = () => errorDialog(t('swal.title.oops'), refusalText(), t('common.ok'))

/** Tells the member why the service refused, whatever the answer looked like. */
export function refusalDialog(cause: unknown, okText = t('common.confirm')) {
  errorDialog(t('swal.title.oops'), refusalText(readFailure(cause).code), okText)
}
