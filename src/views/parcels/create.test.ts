/*
 * Opens one route three times under a single mounted screen. Comparing `vm` tells a form that was
 * built anew from one that merely got other props: dropping the claimed number must replace it,
 * repeating the plain address must not.
 */
import { shallowMount } from '@vue/test-utils'
import { expect, test } from 'vitest'
import { open } from '@/navigation'
import ParcelForm from './components/ParcelForm.vue'
import CreateParcel from './create.vue'

test('asked for a new parcel while one is claimed, the form starts afresh; asked again, it stays', async () => {
  await open('create-parcel', { params: { track_no: 'SF1234567890' } })
  const screen = shallowMount(CreateParcel)
  const shownForm = () => screen.getComponent(ParcelForm)
  const claiming = shownForm()
  expect(claiming.props('trackNo')).toBe('SF1234567890')

  await open('create-parcel')
  const adding = shownForm()
  expect(adding.props('trackNo')).toBeUndefined()
  expect(adding.vm).not.toBe(claiming.vm)

  await open('create-parcel')
  expect(shownForm().vm).toBe(adding.vm)
})
