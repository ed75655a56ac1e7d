/*
 * Fills in and sends job applications through the mounted form, then checks the request, the
 * dialogs and the place the member ends up at. openForm gives the tests a member's hands: choosing
 * from a sheet, attaching a file and submitting. The service is played, but time and file reading
 * are real, so several steps wait for the screen instead of a fixed number of ticks. The last test
 * mounts the history on its own.
 */
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { playService, refusing } from '@/api/service.testing'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { openPath, place } from '@/navigation'
import { store } from '@/store'
import Form from './form.vue'
import History from './history.vue'

vi.mock('@/routes')

/**
 * What the service already knows of the member. The form starts with it and sends it back
 * unchanged.
 */
const known = { full_name: 'Mei', contact_number: '6012', email: 'm@e', age: 32, gender: 'F' }
let service: ReturnType<typeof playService>
beforeEach(async () => {
  dialogBoxes.length = 0
  store.$reset()
  service = playService({
    'job-applications/get-job-applciation-modal-data': { ...known, courses: ['Law', { label: 'Design' }] },
    'job-applications/submit': { success: true },
  })
  // Opened first so that going back from the form has somewhere to lead; two of the outcomes below
  // end there.
  await openPath('/job-application')
  await openPath('/job-application-form')
})
enableAutoUnmount(afterEach)

async function openForm() {
  const screen = mount(Form, { attachTo: document.body })
  await flushPromises()
  const choose = async (label: string, option: string) => {
    await screen.get(`.choice[aria-label^="${label}"]`).trigger('click')
    // Searched for in the whole document, as the sheet need not sit inside the form's own element.
    const rows = [...document.querySelectorAll<HTMLElement>('.action-sheet.show li button')]
    rows.find((row) => row.textContent.includes(option))!.click()
    await flushPromises()
    await new Promise((resolve) => setTimeout(resolve, 310))
  }
  // The name the picker holds. Setting its value clears it, as resumeUpload does after taking a
  // file; without that, the second cv.final.pdf below would be dropped here unnoticed.
  let held: string | undefined
  /** As a browser does it, which says nothing while the picker still holds a file of that name. */
  const attach = async (file: File) => {
    const picker = screen.get<HTMLInputElement>('[type=file]')
    if (held === file.name) return
    held = file.name
    Object.defineProperty(picker.element, 'files', { value: [file], configurable: true })
    Object.defineProperty(picker.element, 'value', { set: () => (held = undefined), configurable: true })
    await picker.trigger('change')
  }
  const submit = async () => {
    await screen.get('form').trigger('submit')
    // Sending waits for the résumé to be read, which takes real time, so flushing promises alone
    // might look too early.
    await vi.waitFor(() => expect(screen.find('.sending').exists()).toBe(false))
  }
  return { screen, choose, attach, submit }
}
const pdf = (name: string, content: string) => new File([content], name, { type: 'application/pdf' })

test('an application is sent whole, once its newest résumé has been read', async () => {
  const { screen, choose, attach, submit } = await openForm()
  await choose('Highest Education', 'Secondary')
  await choose('Education Background', 'Account Stream')
  // The same level chosen again is no change, so the stream picked under it stays.
  await choose('Highest Education', 'Secondary')
  expect(screen.get('[aria-label^="Education Background"]').text()).toBe('Account Stream')
  // A different level empties the background, which has to be chosen anew. The course is offered
  // as an object and is sent as that object, not as its label.
  await choose('Highest Education', 'Degree')
  await choose('Education Background', 'Design')
  await choose('Position Applied', 'HR')
  // Three files follow each other without waiting for their contents. Only the reading begun last
  // may fill in the résumé, so neither 'old' nor 'misspelt' can end up in the request.
  await attach(pdf('old.pdf', 'old'))
  await attach(pdf('cv.final.pdf', 'misspelt'))
  await attach(pdf('cv.final.pdf', 'new'))
  // Turned away before the résumé is touched: the request below still carries cv.final.
  await attach(new File(['x'], 'me.png', { type: 'image/png' }))
  expect(shownDialog()).toEqual(['Error', 'Please reupload', 'Ok'])
  await submit()

  // The name is split at its last dot, so cv.final.pdf becomes cv.final and pdf. The size is 3
  // because the content is the three bytes of 'new'.
  const resume = { full_name: 'cv.final', extension: 'pdf', size: 3 }
  expect(service.sent).toEqual([
    [
      'job-applications/submit',
      {
        ...known,
        marital_status: null,
        address: '',
        job_type: null,
        highest_education_status: 'degree',
        education_background: { label: 'Design' },
        position_applied: 'hr',
        availability: null,
        expected_salary: null,
        working_experience: '',
        resume: { ...resume, base64: `data:application/pdf;base64,${btoa('new')}` },
      },
    ],
  ])
  expect(store.job_application_status).toBe('submitted')
  expect(shownDialog()![1]).toBe('Job Application was successfully submitted.')
  await vi.waitFor(() => expect(place.name).toBe('job-application'))
})

test('a second tap right after the first opens no other sheet', async () => {
  const { screen } = await openForm()
  await screen.get('[aria-label^="Gender"]').trigger('click')
  await screen.get('[aria-label^="Job Type"]').trigger('click')
  // The second tap was on another field, yet the sheet on show is still the one for Gender.
  expect(document.querySelector('.action-sheet.show')!.textContent).toMatch(/Gender.*Male.*Female/s)
  // A press and a click on the sheet's outermost element, coming this soon, must not close it
  // either.
  document.querySelector('.action-sheet.show')!.dispatchEvent(new MouseEvent('mousedown'))
  document.querySelector('.action-sheet.show')!.dispatchEvent(new MouseEvent('click'))
  expect(document.querySelector('.action-sheet.show')).not.toBe(null)
})

test('what is refused is told beside its field, until the next refusal', async () => {
  // Builds a refusal with one message for each field: 'email' becomes { email: ['No email'] }.
  const refusal = (...fields: string[]) =>
    refusing(422, { errors: Object.fromEntries(fields.map((field) => [field, [`No ${field}`]])) })
  service.answers['job-applications/submit'] = refusal('email', 'resume')
  const { screen, submit } = await openForm()
  await submit()
  const refused = () => screen.findAll('.is-refused.form-field').map((field) => field.text())
  expect(refused()).toEqual(['Email *No email', expect.stringContaining('( No resume )')])
  service.answers['job-applications/submit'] = refusal('email')
  await submit()
  // The new refusal replaces the old one as a whole, so the message about the résumé is gone
  // although no new file was attached.
  expect(refused()).toEqual(['Email *No email'])
})

// Three ways to fail. A 400 with success false ends the matter and leads back; no answer at all
// leaves it open whether the application arrived, so the history is offered; a normal answer with
// success false keeps the member on the form.
test.each([
  [refusing(400, { success: false }), 'Please try again later', 'job-application'],
  [refusing(0), expect.stringContaining('may have gone through'), 'job-application-history'],
  [{ success: false }, 'System error, please try again', 'job-application-form'],
])('an application answered with %o', async (answer, text, name) => {
  service.answers['job-applications/submit'] = answer
  const { submit } = await openForm()
  await submit()
  expect(shownDialog()![1]).toEqual(text)
  await press('ok')
  await vi.waitFor(() => expect(place.name).toBe(name))
})

test('the history tells how far each application has come', async () => {
  const sent = { position_applied: 'hr', job_type: 'part_time', created_at: '2024-03-05 09:05:07' }
  const statuses = ['reviewing', 'interview_successful', 'position_unavailable', 'position_full']
  service.answers['job-applications/get-job-application-history-data'] = {
    history_job_applications: statuses.map((status) => ({ ...sent, status })),
  }
  const screen = mount(History)
  await flushPromises()
  expect(screen.get('article').text()).toMatch(/^HR.*Job Type: Part Time.*Apply Date: 2024-03-05 09:5:7$/s)
  // A badge's first class gives its colour. The rows stand in the order of the statuses above.
  expect(screen.findAll('header span').map((badge) => [badge.classes()[0], badge.text()])).toEqual([
    ['chip-lightblue', 'Reviewing'],
    ['chip-green', 'Interview Successful'],
    ['chip-red', 'Position Unavailable'],
    ['chip-gray', 'Application failed - Position is full'],
  ])
})
