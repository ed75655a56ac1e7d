const toTypeIn =
  'input:not(:disabled):not([type=checkbox]):not([type=radio]):not([type=file]), textarea:not(:disabled)'

/**
 * For the Enter key of a form's fields, which would send the form: it leads on to the next one, and closes the keyboard
 * after the last. On a button it presses, and in a text of several lines it begins a new one.
 */
export function toNextField(event: KeyboardEvent) {
  const { target, currentTarget, keyCode } = event
  // With 229 it only accepts a word, such as a Chinese one. `isComposing` is true with any half-typed word on Android.
  if (!(target instanceof HTMLInputElement) || target.type === 'file' || keyCode === 229) return
  event.preventDefault()
  // A field whose key says "Done" has closed the keyboard by itself.
  if (target !== document.activeElement) return
  const next = [...(currentTarget as HTMLElement).querySelectorAll<HTMLElement>(toTypeIn)].find(
    (field) => target.compareDocumentPosition(field) & Node.DOCUMENT_POSITION_FOLLOWING,
  )
  if (next) next.focus()
  else target.blur()
}
