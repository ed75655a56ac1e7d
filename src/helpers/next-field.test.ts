/*
 * Mounts a form with all kinds of fields, sends Enter to one at a time, and looks at where the
 * focus went and whether the browser's own action was left to happen. The key bubbles from the
 * field to the form, where `toNextField` listens.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { toNextField } from './next-field'

test('Enter leads from field to field and then closes the keyboard; what else it does stays', () => {
  const screen = mount(
    {
      methods: { toNextField, close: (event: Event) => (event.target as HTMLElement).blur() },
      template: `<form @keydown.enter="toNextField">
        <input id="number" readonly /><button id="choice" type="button" /><input id="name" />
        <input id="gender" type="radio" /><input type="checkbox" /><input disabled /><input id="phone" />
        <input id="file" type="file" /><textarea id="address" /><input id="age" @keydown.enter="close" /><input id="last" />
      </form>`,
    },
    { attachTo: document.body },
  )
  /** Where the key leads to, and whether the form would be sent. */
  const enter = (id: string, key = {}) => {
    const field = screen.get<HTMLElement>(`#${id}`).element
    field.focus()
    const press = { key: 'Enter', keyCode: 13, bubbles: true, cancelable: true, ...key }
    // `dispatchEvent` gives false once `preventDefault` was called, so true means that the key
    // keeps its usual effect.
    const isSent = field.dispatchEvent(new KeyboardEvent('keydown', press))
    return [document.activeElement!.id, isSent]
  }
  // From "name" the radio, the checkbox and the disabled field are passed over. "age" blurs itself
  // before the form hears of the key, so "last" must not get the focus; an empty id is the body's.
  expect(['number', 'name', 'gender', 'phone', 'age', 'last'].map((id) => enter(id))).toEqual([
    ['name', false],
    ['phone', false],
    ['phone', false],
    ['address', false],
    // Its key says "Done".
    ['', false],
    ['', false],
  ])
  for (const id of ['choice', 'file', 'address']) expect(enter(id)).toEqual([id, true])
  // It accepts a Chinese word; on Android, any half-typed word is left for the next field.
  expect(enter('name', { keyCode: 229 })).toEqual(['name', true])
  // `keyCode` is still 13 here, and that alone decides.
  expect(enter('name', { isComposing: true })).toEqual(['phone', false])
  screen.unmount()
})
