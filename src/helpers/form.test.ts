/*
 * Drives `useForm` with made-up refusals and looks at where their messages end up: under the
 * fields, in a dialog, or with a handler of the caller's own. Most refusals are promises rejected
 * with status 422 and the errors as JSON text. The dialog list is shared by the tests, so it is
 * emptied before each one.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { dialogBoxes } from './dialogs'
import { shownDialog } from './dialogs.testing'
import { useForm } from './form'

beforeEach(() => void (dialogBoxes.length = 0))

const refusal = (errors: object) => Promise.reject({ status: 422, error: JSON.stringify({ errors }) })

test('a message goes when its field changes, and only then', async () => {
  const { form, errors, send } = useForm(() => ({
    name: '',
    price: 1 as number | string,
    photos: [] as string[],
    image: { base64: '' },
  }))
  const refused = {
    name: ['Missing.', 'Too short.'],
    price: ['Too low.'],
    photos: ['None.'],
    'image.base64': ['Broken.'],
  }
  await send(() => refusal(refused))
  expect(errors.value).toEqual({
    name: 'Missing.',
    price: 'Too low.',
    photos: 'None.',
    'image.base64': 'Broken.',
  })

  form.price = '1'
  // The JSON differs, so the watcher runs, but 1 and "1" are loosely equal and the price message
  // stays. The photos message goes, since two arrays parsed from JSON are never equal.
  expect(Object.keys(errors.value)).toEqual(['name', 'price', 'image.base64'])
  form.name = 'Mei'
  form.image.base64 = 'abc'
  // The watcher deletes by top-level name, here `image`, so a message under `image.base64` stays.
  expect(Object.keys(errors.value)).toEqual(['price', 'image.base64'])
})

test('what no field shows is told in a dialog', async () => {
  const { send } = useForm(() => ({ name: '' }))
  // This alert plays the field that already shows its message, so only the other message reaches
  // the dialog.
  const field = document.createElement('p')
  field.setAttribute('role', 'alert')
  field.textContent = 'Missing.'
  document.body.append(field)
  await send(() => refusal({ name: ['Missing.'] }))
  await nextTick()
  expect(shownDialog()).toBeUndefined()
  await send(() => refusal({ name: ['Missing.'], phone_code: ['Only Malaysian numbers.'] }))
  await nextTick()
  expect(shownDialog()![1]).toBe('Only Malaysian numbers.')
  field.remove()
})

test('a form is sent once at a time, and again after any answer', async () => {
  const { errors, sending, send } = useForm(() => ({ name: '' }))
  const [request, refused] = [vi.fn(() => refusal({ name: ['Missing.'] })), vi.fn()]
  // Not awaited, so the second `send` meets a busy form and gives undefined without calling its
  // request.
  const first = send(request, refused)
  expect([sending.value, await send(request)]).toEqual([true, undefined])
  await first
  expect(request).toHaveBeenCalledOnce()
  expect(refused).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ status: 422 }))
  expect([sending.value, errors.value]).toEqual([false, { name: 'Missing.' }])

  expect(await send(() => Promise.resolve('sent'))).toBe('sent')
  expect(errors.value).toEqual({})
})

test('a form that begins anew can be sent at once, and the last one’s refusal doesn’t stand under its fields', async () => {
  const { form, errors, sending, send, reset } = useForm(() => ({ order_no: '' }), { isLasting: true })
  let refuse!: (cause: object) => void
  form.order_no = '1111'
  const first = send(() => new Promise((_, reject) => (refuse = reject)))
  reset()
  form.order_no = '2222'
  expect([sending.value, await send(() => Promise.resolve('sent'))]).toEqual([false, 'sent'])
  // This refusal belongs to the sending before `reset`: `resets` has moved from 0 to 1, so no
  // field gets the message, but `showRefusal` still tells it in a dialog.
  refuse({ status: 422, error: '{"errors":{"order_no":["No such order."]}}' })
  await first
  await nextTick()
  expect([errors.value, shownDialog()![1]]).toEqual([{}, 'No such order.'])
})
