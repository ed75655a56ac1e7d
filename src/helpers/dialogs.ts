import { shallowReactive } from 'vue'
import { isRefusal, readFailure, type ApiFailure, type ReadFailure } from '@/api/failure'
import { exists, lazyTrans, t } from '@/i18n'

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

/** Takes away what no longer holds before the member has answered it. */
export const withdrawDialogs = (body: string) =>
  dialogBoxes
    .filter((box) => box.body === body)
    .forEach((box) => void dialogBoxes.splice(dialogBoxes.indexOf(box), 1))

/** The text for a refusal's code among those of a group; one that is missing or unknown is the system's error. */
export const codeText = (texts: string, code?: string, values: Record<string, unknown> = {}) =>
  t(code && exists(`${texts}.${code}`) ? `${texts}.${code}` : 'swal.text.system_error', values)

export const refusalText = (code?: string, values?: Record<string, unknown>) =>
  codeText('swal.text', code, values)

/** For a failure that says nothing the member could act on. */
export const systemErrorDialog = () => errorDialog(t('swal.title.oops'), refusalText(), t('common.ok'))

const underWayDialog = () =>
  errorDialog(
    t('swal.title.system_reminder'),
    lazyTrans(
      '上一次提交还在处理中，请等结果出来后再提交。',
      'Your last one is still on its way. Please wait for its answer before you send another.',
    ),
    t('common.ok'),
  )

/** Sent once more as it is, it would be refused once more. */
const tooLargeDialog = () =>
  errorDialog(
    t('swal.title.oops'),
    lazyTrans(
      '发送的内容太大，请选择较小或较少的照片或文件。',
      'This is too large to be sent. Please choose a smaller photo or file, or fewer of them.',
    ),
    t('common.ok'),
  )

/** The way to what came of something is offered, not taken: the member may be in the middle of something else. */
export const lookDialog = (title: string, body: string, look: () => unknown) =>
  errorDialog(title, body, lazyTrans('去查看', 'Take a look'), () => void look(), t('common.close'))

/** Nobody knows whether it was done: sent once more without a look, it might be done twice. */
export const mayBeDoneDialog = (look: () => unknown) =>
  lookDialog(
    t('swal.title.system_reminder'),
    lazyTrans(
      '没有收到答复，但操作可能已经完成。再次提交前，请先查看。',
      'No answer came back, but this may have gone through. Please take a look before you try again.',
    ),
    look,
  )

/** Tells the member why a request failed, whatever the answer looked like. */
export function refusalDialog(cause: unknown, okText?: string) {
  const tell = () => tellReason(readFailure(cause), okText)
  tellFailure(cause, tell, tell)
}

export function reasonText({ fields, code, body }: ReadFailure) {
  const [message] = Object.values(fields ?? {})
  // Some messages are the keys of texts.
  return message ? t(message) : refusalText(code, body)
}

export const tellReason = (failure: ReadFailure, okText = t('common.confirm'), okAction?: () => void) =>
  errorDialog(t('swal.title.oops'), reasonText(failure), okText, okAction)

/**
 * A press always gets an answer. Reasons that the service gives, its fields' messages or its codes, are told by
 * `refused`; a lost line or a fault of the service's is told here.
 */
export function tellFailure(
  cause: unknown,
  refused: (failure: ReadFailure) => unknown = (it) => tellReason(it),
  failed = systemErrorDialog,
) {
  const failure = readFailure(cause)
  const { isSignedOut, isTakenOver, isUnderWay, look } = Object(cause) as Partial<ApiFailure>
  // The login screen has opened, or whoever asked again tells what came of it.
  if (isSignedOut || isTakenOver) return
  if (isUnderWay) underWayDialog()
  else if (look) mayBeDoneDialog(look)
  // Whatever stands before the service may say so, in words of its own.
  else if (failure.status === 413) tooLargeDialog()
  else if (isRefusal(failure)) refused(failure)
  // Credentials are refused in words alone.
  else if (failure.status === 401 && typeof failure.body.message === 'string' && failure.body.message)
    errorDialog(t('swal.title.oops'), failure.body.message, t('common.ok'))
  else failed()
}
