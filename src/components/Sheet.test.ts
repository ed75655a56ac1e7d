/*
 * Tests how stacked sheets behave with the back button, the focus, the page's scrolling and those
 * waiting for a hiding. One screen holds three sheets, the last of them locked, and a button that
 * can take the focus. Sheets are opened by id through showSheet, and their state is read from the
 * classes in the page.
 */
import { enableAutoUnmount, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { onBack } from '@/helpers/back'
import { hideSheet, showSheet } from '@/helpers/sheets'
import Sheet from './Sheet.vue'

const ids = ['lower', 'upper', 'locked']
const Screen = defineComponent({
  render: () => [
    h('button', { id: 'opener' }),
    ...ids.map((id) => h(Sheet, { id, title: id, locked: id === 'locked', cross: true })),
  ],
})

/**
 * A timer runs after the promises already queued, so Vue has rendered by then.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve))
const openSheets = () => ids.filter((id) => document.getElementById(id)?.classList.contains('show'))
const isPageHeld = () => document.body.classList.contains('has-sheet')

async function show(...wanted: string[]) {
  for (const id of wanted) {
    // One after the other, so that the last one named lies on top.
    showSheet(id)
    await settled()
  }
}
async function back() {
  onBack()
  await settled()
}

let screen: ReturnType<typeof mount>
beforeEach(() => {
  screen = mount(Screen, { attachTo: document.body, global: { stubs: { transition: false } } })
})
enableAutoUnmount(afterEach)

test('back closes the top sheet alone, and a locked one not at all', async () => {
  await show('lower', 'upper', 'locked')
  await back()
  expect(openSheets()).toEqual(['lower', 'upper', 'locked'])

  // Its cross still closes the locked sheet. The back after it then takes upper, and lower
  // remains.
  document.querySelector<HTMLElement>('#locked [aria-label="Close"]')!.click()
  await back()
  expect(openSheets()).toEqual(['lower'])
  expect(isPageHeld()).toBe(true)

  await back()
  expect(openSheets()).toEqual([])
  expect(isPageHeld()).toBe(false)
})

test('a sheet left open goes with its screen, and the page scrolls again', async () => {
  await show('lower', 'upper')
  // Not awaited, so that the screen goes while the hiding is under way.
  const isHidden = hideSheet('upper')
  screen.unmount()
  expect(document.querySelector('.action-sheet')).toBeNull()
  expect(isPageHeld()).toBe(false)
  // Whoever waits for a sheet before going on does go on.
  await isHidden
})

test('the focus moves into a sheet and back to what opened it, but leaves no other sheet', async () => {
  const focused = () => document.activeElement?.closest('[id]')?.id
  document.getElementById('opener')!.focus()
  await show('lower')
  expect(focused()).toBe('lower')
  await hideSheet('lower')
  expect(focused()).toBe('opener')

  await show('lower', 'upper')
  // Lower closes beneath upper, so the focus must not jump to the opener.
  await hideSheet('lower')
  expect(focused()).toBe('upper')
})

test('whoever asked is told of each hiding, also when another control opened the sheet', async () => {
  const onHide = vi.fn()
  // The second opening passes no onHide, yet this one is called for both hidings.
  showSheet('lower', { onHide })
  await hideSheet('lower')
  await show('lower')
  await back()
  expect(onHide).toHaveBeenCalledTimes(2)
})
