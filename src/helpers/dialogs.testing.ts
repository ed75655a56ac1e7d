import { dialogBoxes } from './dialogs'

/** The texts of the dialog on top; nothing while none is open. */
export function shownDialog() {
  const box = dialogBoxes.at(-1)
  return box && [box.title, box.body, box.okText, ...(box.cancelText ? [box.cancelText] : [])]
}

/** Presses a button of the dialog on top, and waits for what comes of it. */
export async function press(button: 'ok' | 'cancel') {
  const box = dialogBoxes.pop()!
  if (button === 'ok') box.okAction?.()
  else box.cancelAction?.()
  await new Promise((resolve) => setTimeout(resolve))
}
