/*
 * Mounts the form fields in a simulated page and drives them as a member would, by typing,
 * pasting, choosing and leaving a field. Each test then compares what the field shows with the
 * value it hands to its host, since the two may differ for a while. Where a value has to come back
 * to the field, a small host component or an update handler closes that loop. Tests that depend on
 * the focus or the cursor attach the field to the document.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { defineComponent, nextTick } from 'vue'
import CodeBoxes from './CodeBoxes.vue'
import DateField from './DateField.vue'
import PhoneField from './PhoneField.vue'
import SelectField from './SelectField.vue'
import TextField from './TextField.vue'

// Vitest hoists this call above the imports, so whatever the fields import from there is the
// mocked module already.
vi.mock('@/routes')
// Removes attached fields again; otherwise the focus and the searches through the whole document
// could meet those of an earlier test.
enableAutoUnmount(afterEach)

test('a code is taken digit by digit, pasted whole, and corrected', async () => {
  const code = mount(CodeBoxes, { attachTo: document.body })
  const boxes = code.findAll('input')
  // Gives -1 when no box has the focus, which makes the loop below fail on a missing box.
  const focused = () => boxes.findIndex(({ element }) => element === document.activeElement)
  expect(focused()).toBe(0)
  // The box is looked up anew for each digit, so this only works if the component moves the focus
  // on by itself. Three digits leave it on the last box, with nothing reported yet.
  for (const digit of '123') await boxes[focused()]!.setValue(digit)
  expect([focused(), code.emitted('complete')]).toEqual([3, undefined])

  // The fourth box is still empty, so the key leads back to the third.
  await boxes[3]!.trigger('keydown', { key: 'Backspace' })
  expect(focused()).toBe(2)
  // The letter leaves no trace: the first code reported below is 1245, with the 4 in this box.
  await boxes[2]!.setValue('x')
  await boxes[2]!.setValue('4')
  await boxes[3]!.setValue('5')
  // The phone's keyboard may put the new digit beside the old one.
  await boxes[0]!.setValue('19')
  // A paste into the second box still fills from the first one, without the space. The codes
  // reported in turn are 1245, then 9245 once the 9 has replaced the 1, then 8041.
  await boxes[1]!.setValue('80 41')
  expect(code.emitted('complete')).toEqual([['1245'], ['9245'], ['8041']])
  const shown = () => boxes.map(({ element }) => element.value).join('')
  expect(shown()).toBe('8041')

  code.vm.clear()
  // After clearing, a digit put into the last box lands in the first, and the focus goes to the
  // second.
  await boxes[3]!.setValue('7')
  expect([shown(), boxes[0]!.element.value, focused()]).toEqual(['7', '7', 1])
})

test('a day that another month lacks is cleared, and no day is offered before the month', async () => {
  const date = mount(DateField, {
    props: {
      label: 'Birthday',
      modelValue: { year: 2024, month: 1, day: 31 },
      'onUpdate:modelValue': (modelValue) => date.setProps({ modelValue }),
    },
  })
  const [year, month, day] = date.findAll('select')
  // One option is subtracted for the empty choice.
  const days = () => day!.findAll('option').length - 1
  await month!.setValue('2')
  // February 2024 has 29 days, so the 31st is given up as `null` instead of being moved to the
  // 29th.
  expect([date.props('modelValue'), days()]).toEqual([{ year: 2024, month: 2, day: null }, 29])
  await year!.setValue('')
  expect(days()).toBe(0)
  expect(year!.findAll('option').at(-1)!.text()).toBe('1900')
})

test('a searched list may keep a text that it lacks', async () => {
  const host = mount(
    defineComponent({
      components: { SelectField },
      data: () => ({ school: null as string | null, options: [{ value: 'UM', text: 'UM' }] }),
      template: '<SelectField v-model="school" label="University" :options searchable own />',
    }),
    { global: { stubs: { transition: false } } },
  )
  await host.get('button').trigger('click')
  await nextTick()
  // The host isn't attached to the document, so the open list is found here only because it is
  // rendered outside the host's own element.
  const search = document.querySelector<HTMLInputElement>('.search-field input')!
  search.value = 'Night school'
  search.dispatchEvent(new Event('input'))
  await nextTick()
  const add = [...document.querySelectorAll('button')].find(({ textContent }) =>
    textContent?.includes('Add Night school...'),
  )!
  add.click()
  // The list is ready for the next search, and the choice stays.
  await vi.waitFor(() => expect(search.value).toBe(''))
  expect([host.vm.school, host.get('button').text()]).toEqual(['Night school', 'Night school'])
})

test('what a form doesn’t take goes out of sight under the cursor, but not within a word that is being composed', async () => {
  const host = mount(
    {
      components: { TextField },
      data: () => ({ held: 'Tan' }),
      template: `<TextField :modelValue="held" label="Name" @update:modelValue="held = $event.replace(/[^a-z ]/gi, '')" />`,
    },
    { attachTo: document.body },
  )
  const field = host.get('input').element
  field.focus()
  // Sets text and cursor before the event, as a browser does, and returns what is shown, where the
  // cursor stands and what the host holds. The ticks let the host's update reach the field first.
  async function type(text: string, cursor = text.length, isComposing = false) {
    field.value = text
    field.setSelectionRange(cursor, cursor)
    field.dispatchEvent(new InputEvent('input', { isComposing }))
    await nextTick()
    await nextTick()
    return [field.value, field.selectionStart, host.vm.held]
  }
  // One refused character stood before the cursor, so it moves from 2 to 1 and stays behind the T.
  expect(await type('T王an', 2)).toEqual(['Tan', 1, 'Tan'])
  expect(await type('Tx王an', 3)).toEqual(['Txan', 2, 'Txan'])
  expect(await type('王')).toEqual(['', 0, ''])
  // The host holds an empty text before and after this, so no changed value reaches the field; it
  // has to be cleared all the same.
  expect(await type('王')).toEqual(['', 0, ''])

  // While a word is being composed the field keeps the apostrophe although the host holds only the
  // O. The end of the composition brings both together.
  expect(await type("O'", 2, true)).toEqual(["O'", 2, 'O'])
  expect(await type("O'B", 3, true)).toEqual(["O'B", 3, 'OB'])
  await host.get('input').trigger('compositionend')
  expect([field.value, host.vm.held]).toEqual(['OB', 'OB'])
  // The form changes by itself while a word is half typed.
  await type("O'B", 3, true)
  await host.setData({ held: 'Mei' })
  expect(field.value).toBe('Mei')
})

// The longest matching code wins: 1242 is taken although 1 is on offer too. 44 isn't among the
// codes, so that number keeps its plus and all its digits, and the code stays 86.
test.each([
  ['\u202D+65 9123-4567\u202C', 65, '91234567'],
  ['(+60) 012-345 6789', 60, '0123456789'],
  ['012-345 6789', 86, '0123456789'],
  ['＋１ ２４２ 555 0100', 1242, '5550100'],
  ['+44 7911 123456', 86, '+447911123456'],
  // Two numbers stay as they are: a courier can read them, but not their digits in a row.
  ['012-345 6789 / 03-7788 9900', 86, '012-345 6789 / 03-7788 9900'],
])('of the phone number %s the digits stay once the field is left', async (text, code, phone) => {
  const host = mount({
    components: { PhoneField },
    data: () => ({ phone: '12-34 5', code: 86, codes: ['1', '60', '65', '86', '1242'] }),
    template: '<PhoneField v-model="phone" v-model:code="code" label="Phone" :codes />',
  })
  const field = host.get('input')
  // A saved one that nobody has changed stays as it is.
  await field.trigger('focus')
  await field.trigger('blur')
  expect(host.vm.phone).toBe('12-34 5')
  field.element.value = text
  // Typing passes the text on untouched; only the `change` event splits off the code and strips
  // the rest.
  await field.trigger('input')
  expect(host.vm.phone).toBe(text)
  await field.trigger('change')
  expect([host.vm.code, host.vm.phone, field.element.value]).toEqual([code, phone, phone])
})
