/*
 * Submits the form for a shared post again and again on one mounted screen, so that what an
 * earlier answer left behind can be checked after the next one. A second test submits while a
 * photo is still being read. Posts are spied on and answered one at a time.
 */
import { mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import PhotoSources from '@/components/PhotoSources.vue'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { takePhoto } from '@/phone/camera'
import ShareForm from './ShareForm.vue'

vi.mock('@/routes')
vi.mock('@/phone/camera')

const names = { fb_name: 'Mei Ling', ig_name: null, xhs_name: null, google_name: null }
/**
 * A refusal carries its body as JSON text, with a list of messages for each field.
 */
const refusal = (fields: object) => ({ status: 422, error: JSON.stringify({ errors: fields }) })

test('a known name is locked, all names are sent, and the message under the photos stays', async () => {
  const post = vi.spyOn($http, 'post')
  const form = mount(ShareForm, { props: { member_detail: names } })
  await form.find('[aria-label=Facebook]').trigger('click')
  const field = form.find<HTMLInputElement>('input')
  // The name the service knows is filled in and can't be edited.
  expect([field.element.value, field.element.disabled]).toEqual(['Mei Ling', true])

  post.mockRejectedValueOnce(refusal({ images: ['Two photos, please.'] }))
  await form.find('form').trigger('submit')
  await vi.waitFor(() => expect(form.text()).toContain('Two photos, please.'))
  // The chosen platform goes as type, but the names of all four platforms are sent, the unknown
  // ones as null.
  expect(post).toHaveBeenCalledWith('referrals/programme', { type: 'fb', ...names, images: [] })

  // This refusal names only the type, so it says nothing new about the photos and their message
  // has to remain.
  post.mockRejectedValueOnce(refusal({ type: ['Another platform.'] }))
  await form.find('form').trigger('submit')
  await vi.waitFor(() => expect(form.text()).toContain('Another platform.'))
  expect(form.text()).toContain('Two photos, please.')

  // An answer that arrives well can still say no: it is told in a dialog, and the form doesn't
  // report itself as sent.
  post.mockResolvedValueOnce({ success: false, message: 'referral_reach_limit' })
  await form.find('form').trigger('submit')
  await vi.waitFor(() => expect(shownDialog()?.[1]).toContain('Your referral limit'))
  await press('ok')
  expect(form.emitted('sent')).toBeUndefined()

  post.mockResolvedValueOnce({ success: true })
  await form.find('form').trigger('submit')
  await vi.waitFor(() => expect(shownDialog()?.[0]).toBe('Success'))
  await press('ok')
  expect(form.emitted('sent')).toHaveLength(1)
})

test('a photo that is still being read goes along', async () => {
  const post = vi.spyOn($http, 'post').mockResolvedValue({ success: true })
  const form = mount(ShareForm)
  let read: (photo: string) => void = () => {}
  // Keeps the photo unread until the test calls read, so the submit falls in between.
  vi.mocked(takePhoto).mockReturnValueOnce(new Promise((resolve) => (read = resolve)))
  await form.find('[aria-label=Upload]').trigger('click')
  form.findComponent(PhotoSources).vm.$emit('choose', 'gallery')
  // Drops the calls counted so far, so the checks below see only this submit.
  post.mockClear()
  await form.find('form').trigger('submit')
  // The submit waits for the photo instead of leaving it out.
  expect(post).not.toHaveBeenCalled()
  read('abc')
  await vi.waitFor(() => expect(post).toHaveBeenCalled())
  expect(post.mock.calls[0]![1]).toMatchObject({ images: [{ extension: 'jpeg', base64: 'abc' }] })
})
