/*
 * Checks the application to join: typing and sending it, and reading it once it was sent. Each
 * test opens the screen through `openScreen`, which waits for the loaded application, and then
 * works on the fields directly, since the cursor and the keyboard matter here. The screen is
 * attached to the document for that.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import JoinUs from './join_us.vue'

vi.mock('@/routes')

let service: ReturnType<typeof playService>
beforeEach(async () => {
  // Loading and sending share this path. `data: null` means that nobody has applied yet, so the
  // form opens empty.
  service = playService({ 'settings/join-us': { data: null } })
  await openPath('/profile/join-us')
})
enableAutoUnmount(afterEach)

async function openScreen() {
  const screen = mount(JoinUs, { attachTo: document.body })
  await flushPromises()
  const submit = async () => {
    await screen.get('form').trigger('submit')
    await flushPromises()
  }
  return { screen, submit }
}

test('a name is capitalised under the cursor; a refused gender is told until one is chosen', async () => {
  const { screen, submit } = await openScreen()
  const field = screen.get('input').element
  field.value = 'mei  tan'
  // The cursor stands between the two spaces. Writing a new value into a field moves the cursor to
  // its end, so the screen has to put it back to 4; both spaces are kept as well.
  field.setSelectionRange(4, 4)
  await screen.get('input').trigger('input')
  expect([field.value, field.selectionStart]).toEqual(['Mei  Tan', 4])

  service.answers['settings/join-us'] = refusing(422, { errors: { gender: ['Choose one.', 'More'] } })
  await submit()
  expect(screen.text()).toContain('Choose one.')
  // Choosing a gender takes the message away at once, without sending again.
  await screen.get('[value=F]').setValue()
  expect(screen.text()).not.toContain('Choose one.')
  service.answers['settings/join-us'] = {}
  await submit()
  const empty = { phone: '', email: '', company_name: '', address: '' }
  expect(service.sent.at(-1)).toEqual(['settings/join-us', { name: 'Mei  Tan', gender: 'F', ...empty }])
  expect(shownDialog()).toEqual(['Completed', 'Submitted', 'Confirm'])
  await press('ok')
  await vi.waitFor(() => expect(place.name).toBe('profile'))
})

test('a word that the keyboard is still completing is left alone until it is done', async () => {
  const { screen } = await openScreen()
  const field = screen.get('input')
  field.element.value = 'mei'
  // While a word is being composed, a changed value would disturb the keyboard, so the capital
  // comes only with `compositionend`.
  field.element.dispatchEvent(new InputEvent('input', { isComposing: true }))
  expect(field.element.value).toBe('mei')
  await field.trigger('compositionend')
  expect(field.element.value).toBe('Mei')
})

test('who has applied reads what was sent', async () => {
  service.answers['settings/join-us'] = { data: { name: 'mei TAN', gender: 'F', phone: '6012' } }
  const { screen } = await openScreen()
  // A loaded name is put into capitals too, and 'TAN' is lowered after its first letter.
  expect(screen.get('input').element.value).toBe('Mei Tan')
  expect(screen.findAll('input:not(:disabled)')).toEqual([])
  expect(screen.find('.save').exists()).toBe(false)
})
