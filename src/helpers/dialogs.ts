import { shallowReactive } from 'vue'
import { isRefusal, readFailure, type ReadFailure } from '@/api/failure'
import { exists, t } from '@/i18n'
import { session } from '@/session'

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

/** The text for a refusal's code among those of a group; one that is missing or unknown is the system's error. */
export const codeText = (texts: string, code?: string, values: Record<string, unknown> = {}) =>
  t(code && exists(`${texts}.${code}`) ? `${texts}.${code}` : 'swal.text.system_error', values)

export const refusalText = (code?: string, values?: Record<string, unknown>) =>
  codeText('swal.text', code, values)

/** For a failure that says nothing the member could act on. */
export const systemErrorDialog = () => errorDialog(t('swal.title.oops'), refusalText(), t('common.ok'))

/** Tells the member why the service refused, whatever the answer looked like. */
export const refusalDialog = (cause: unknown, okText?: string) => tellReason(readFailure(cause), okText)

export function tellReason(
  { fields, code }: ReadFailure,
  okText = t('common.confirm'),
  okAction?: () => void,
) {
  const [message] = Object.values(fields ?? {})
  // Some messages are the keys of texts.
  errorDialog(t('swal.title.oops'), message ? t(message) : refusalText(code), okText, okAction)
}

/**
 * A press always gets an answer. Reasons that the service gives, its fields' messages or its codes, are told by
 * `refused`; a lost line or a fault of the service's is told here.
 */
export function tellFailure(
  cause: unknown,
  refused: (failure: ReadFailure) => unknown = (it) => tellReason(it),
) {
  const failure = readFailure(cause)
  if (isRefusal(failure)) refused(failure)
  // Whoever was signed out by it sees the login screen.
  else if (failure.status !== 401 || session.token) systemErrorDialog()
}
