/*
 * Mounts the floating button with its switches and checks which entries its menu offers, what a
 * choice emits and what closes it. The entries are looked up anew for each check, since the menu
 * comes and goes with the toggle.
 */
import { mount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import Fab from './index.vue'

test('the menu offers what is switched on, and only its button closes it', async () => {
  const fab = mount(Fab, {
    props: {
      is_action: true,
      is_support: true,
      submit_enquiry: true,
      direct_delivery: true,
      add_parcel: true,
    },
  })
  const entries = () => fab.findAll('[role=menuitem]')
  const toggle = fab.get('[aria-haspopup]')
  // The toggle's icon tells the state: a headset while closed, a cross while open.
  expect(toggle.find('.fa-headset').exists()).toBe(true)
  await toggle.trigger('click')
  expect(toggle.find('.fa-xmark').exists()).toBe(true)
  expect(entries().map((entry) => entry.text())).toEqual([
    'Add New Parcel',
    'Direct Delivery',
    'Contact Customer Service',
  ])
  await entries()[2]!.trigger('click')
  // One emission without arguments gives `[[]]`; a second one would give `[[], []]`.
  expect(fab.emitted('buttonSubmitEnquiry')).toEqual([[]])
  // A choice leaves the menu open; the toggle has to be pressed again.
  expect(entries()).toHaveLength(3)
  await toggle.trigger('click')
  expect(entries()).toHaveLength(0)
})

test('without a mode nothing is shown', () => {
  // `*` matches any element, so not even an empty wrapper may be left when neither mode is
  // switched on.
  expect(
    mount(Fab, { props: { add_parcel: true, text: 'New' } })
      .find('*')
      .exists(),
  ).toBe(false)
})
