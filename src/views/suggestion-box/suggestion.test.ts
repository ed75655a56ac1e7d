/*
 * Takes one form through changes of its two selects and reads the body that a submit posts after
 * them. The post is refused each time, so the fields keep what they hold and each step builds on
 * the one before.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import SelectField from '@/components/form/SelectField.vue'
import UploadTypeModal from '@/components/Modal/UploadTypeModal.vue'
import SuggestionBox from './index.vue'

vi.mock('@/routes')

test('another title empties the rest, another subtitle the text alone; a refusal leaves all as it was', async () => {
  const screen = mount(SuggestionBox)
  const choose = async (field: number, value: string | null) => {
    // Fields go by their order on the screen: 0 is the title, 1 the subtitle.
    screen.findAllComponents(SelectField)[field]!.vm.$emit('update:modelValue', value)
    await flushPromises()
  }
  const post = vi
    .spyOn($http, 'post')
    .mockRejectedValue({ status: 422, error: '{"errors":{"content":["?"]}}' })
  const sent = async () => {
    await screen.find('form').trigger('submit')
    await flushPromises()
    return post.mock.lastCall![1]
  }
  await choose(0, 'software issues')
  await choose(1, 'parcel page')
  await screen.find('input:not([type=file])').setValue('Too small')
  screen.findComponent(UploadTypeModal).vm.$emit('uploadAttachment', { extension: 'jpeg', base64: 'AA' })
  await choose(1, 'home page')
  const photo = { extension: 'jpeg', base64: 'AA' }
  expect(await sent()).toMatchObject({ subtitle: 'home page', content: null, image: photo })
  // A title of null leaves subtitle and photo alone; the real title that follows empties both.
  await choose(0, null)
  expect(await sent()).toMatchObject({ title: null, subtitle: 'home page', image: photo })
  await choose(0, 'customer service')
  expect(await sent()).toMatchObject({ subtitle: null, image: { extension: null, base64: null } })
})
