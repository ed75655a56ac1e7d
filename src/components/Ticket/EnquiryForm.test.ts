/*
 * Sends one enquiry three times from the same form to see when it may go out again after a lost
 * answer. The form first looks at the parcel, and what that look yields decides.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { place } from '@/navigation'
import EnquiryForm from './EnquiryForm.vue'

vi.mock('@/routes')

test('after a lost answer an enquiry can be sent anew though its record can’t be asked for, unless the line is gone', async () => {
  const service = playService({ tickets: refusing(504), 'parcels/15': refusing(500) })
  const topic = { code: '2', text: 'Which courier' }
  const form = mount(EnquiryForm, {
    props: { type: 'parcel', data: { id: 15 }, topic, hide: async () => {} },
  })
  const send = async () => {
    await form.get('textarea').setValue('Who brings it?')
    await form.get('form').trigger('submit')
    await flushPromises()
  }
  await send()
  expect(dialogBoxes.pop()?.body).toContain('this may have gone through')
  // Status 0 is a line that's gone: nothing is sent, and the count stays 1.
  service.answers['parcels/15'] = refusing(0)
  await send()
  expect([service.sent.length, dialogBoxes.pop()?.body]).toEqual([1, 'System error, please try again'])

  // Here the service does answer, though with an error, so the enquiry goes out a second time.
  service.answers['parcels/15'] = refusing(500)
  service.answers.tickets = { id: 906 }
  await send()
  expect([service.sent.length, place.params]).toEqual([2, { id: '906', type: 'tickets' }])
})
