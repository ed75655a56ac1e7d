/*
 * Puts boxes into the shared `dialogBoxes` list with `errorDialog`, mounts the component on the
 * newest one and checks when a button's action runs compared with when its box leaves the list. OK
 * acts while the box is still listed, Cancel only after it has gone. The list is not emptied
 * between tests, so `show` takes the last entry, and the first test relies on starting with an
 * empty list.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, expect, test, vi } from 'vitest'
import { nextTick } from 'vue'
import { dialogBoxes, errorDialog } from '@/helpers/dialogs'
import DialogBox from './DialogBox.vue'

enableAutoUnmount(afterEach)

async function show(...texts: Parameters<typeof errorDialog>) {
  errorDialog(...texts)
  // Vue Test Utils swaps transitions for a stub by default; `false` keeps Vue's own, so a closing
  // box goes through its real leave.
  const shown = mount(DialogBox, {
    props: { box: dialogBoxes.at(-1)! },
    global: { stubs: { transition: false } },
  })
  await nextTick()
  return shown
}

test('OK acts at once, and once for a double press; Cancel acts when the box is gone', async () => {
  const [okAction, cancelAction] = [vi.fn(), vi.fn()]
  const asked = await show('Sure?', '<b>All</b> of it', 'Yes', okAction, 'No', cancelAction)
  expect(asked.findAll('button').map((button) => button.text())).toEqual(['No', 'Yes'])
  // The tags come back as plain characters, which shows that the body is put in as text and not as
  // HTML.
  expect(asked.get('p').text()).toBe('<b>All</b> of it')
  const [no, yes] = asked.findAll('button')
  // The first click is not awaited, so the second lands before Vue has drawn anything new.
  // Disabling the button in the next render would come too late to stop it.
  void yes!.trigger('click')
  await yes!.trigger('click')
  await no!.trigger('click')
  expect(okAction).toHaveBeenCalledOnce()
  expect(dialogBoxes).toHaveLength(1)
  await vi.waitFor(() => expect(dialogBoxes).toEqual([]))

  const cancelled = await show('Sure?', '', 'Yes', okAction, 'No', cancelAction)
  // `get` takes the first match, and the order checked above puts "No" first.
  await cancelled.get('button').trigger('click')
  expect(cancelAction).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(cancelAction).toHaveBeenCalledOnce())
  // The 1 is the OK from the first half of this test; cancelling must not add to it.
  expect([dialogBoxes, okAction.mock.calls.length]).toEqual([[], 1])
})

test('an alert has one button, and without a title no title line', async () => {
  const alert = await show('', 'Done.', 'Ok', undefined, '')
  expect(alert.findAll('button').map((button) => button.text())).toEqual(['Ok'])
  expect(alert.find('h2').exists()).toBe(false)
})

test('a box that was taken away while it closes takes no other one along', async () => {
  const question = await show('Logout?', '', 'Yes', undefined, 'No')
  await question.get('button:last-child').trigger('click')
  // The session ends, and what comes next is told over the login screen.
  dialogBoxes.length = 0
  // This box now holds the place the closing one had, so a late removal that went by position
  // would take it instead.
  errorDialog('', 'Later.', 'Ok')
  // Real time has to pass, because no event tells that a removal did not happen.
  await new Promise((resolve) => setTimeout(resolve, 400))
  expect(dialogBoxes.map(({ body }) => body)).toEqual(['Later.'])
})
