/*
 * Tests the post editor along with the description field, which helps with hashtags, and the sheet
 * that adds a linked item. The HTTP client and the navigation are mocked, so each test sets the
 * answers itself and reads the calls that were made. The mocks and the dialogs are shared, which
 * is why they are reset before each test.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { $http } from '@/api/client'
import { dialogBoxes } from '@/helpers/dialogs'
import { press, shownDialog } from '@/helpers/dialogs.testing'
import { returnTo } from '@/navigation'
import UploadItemModal from '../modal/UploadItemModal.vue'
import DescriptionField from './DescriptionField.vue'
import { useEditor } from './use-editor'

// Vitest hoists this call above the imports, so the editor and the components already load with
// the mocked client.
vi.mock('@/api/client', () => ({ $http: { get: vi.fn(), post: vi.fn(), put: vi.fn() } }))
vi.mock('@/navigation', () => ({
  open: vi.fn(),
  returnTo: vi.fn(),
  router: { currentRoute: { value: {} } },
}))

beforeEach(() => {
  dialogBoxes.length = 0
  // A reset also drops once-only answers that an earlier test left unused.
  for (const method of ['get', 'post', 'put'] as const) vi.mocked($http[method]).mockReset()
})
afterEach(() => vi.useRealTimers())

/**
 * The composable runs in the setup of a component that renders nothing. Where pictures resolves to
 * false, submit makes no request; the default lets it through.
 */
async function openEditor(id?: number, pictures = async () => true) {
  let editor!: ReturnType<typeof useEditor>
  mount({ setup: () => ((editor = useEditor(id, pictures)), () => null) })
  await flushPromises()
  return editor
}

test('a new post is sent whole, and leads to the own ones', async () => {
  vi.mocked($http.post).mockResolvedValue({ success: true })
  const { form, submit } = await openEditor()
  form.title = 'Lamps'
  form.images.push({ extension: 'jpeg', base64: 'data:1' })
  await submit()
  expect(vi.mocked($http.post).mock.calls).toEqual([
    [
      'posts',
      {
        cover_image: { extension: null, base64: null },
        images: [{ extension: 'jpeg', base64: 'data:1' }],
        ...{ title: 'Lamps', description: null, type: 'share', link_items: [] },
      },
    ],
  ])
  expect(shownDialog()?.[1]).toBe('Create post successfully')
  await press('ok')
  expect(returnTo).toHaveBeenCalledWith('my_community')
})

// The first row differs from the stored post only by blanks at the ends, which are trimmed before
// comparing, so it counts as arrived. The second has the same title but another description, so it
// doesn't.
test.each([
  ['Lamps ', 'New #Lamp ', 'Create post successfully'],
  ['Lamps', 'Old #Lamp', 'Nothing has arrived yet'],
])('after a lost answer the newest post is looked at: "%s", "%s"', async (title, description, text) => {
  vi.mocked($http.post).mockRejectedValue({ status: 502, error: '' })
  // The editor first asks for the member's newest post and then for the text of post 5; the second
  // answer serves any path but the first.
  vi.mocked($http.get).mockImplementation((async (path: string) =>
    path === 'author?limit=1'
      ? { posts: [{ id: 5, title: 'Lamps' }] }
      : { post: { description_orig: 'New #Lamp' } }) as never)
  const { form, submit } = await openEditor()
  Object.assign(form, { title, description })
  await submit()
  // This confirms the dialog shown after the lost answer. The text checked below belongs to the
  // one that follows.
  await press('ok')
  await flushPromises()
  expect(shownDialog()?.[1]).toContain(text)
})

test('a post that is changed keeps its pictures, its type and its items; one that failed to load has no form', async () => {
  // The once-only refusal is used up by the load on mounting; the lasting answer set below serves
  // the explicit load.
  vi.mocked($http.get).mockRejectedValueOnce({ status: 0, error: '' })
  // The form takes link_items over as they are, so the item must come back whole, colour included.
  const item = { id: 5, title: 'Cup', colour: 'blue' }
  vi.mocked($http.get).mockResolvedValue({
    post: {
      ...{ cover_img: 'c.jpg', images: ['a.jpg'], title: 'T', description_orig: 'x #y', type: 'article' },
      link_items: [item],
    },
  })
  const { loaded, failed, load, submit } = await openEditor(12)
  expect([loaded.value, failed.value]).toEqual([undefined, true])
  await load()
  vi.mocked($http.put).mockResolvedValue({ success: true })
  await submit()
  expect(vi.mocked($http.put).mock.calls).toEqual([
    [
      'posts/12',
      {
        cover_image: { extension: null, base64: 'c.jpg' },
        images: [{ base64: 'a.jpg' }],
        ...{ title: 'T', description: 'x #y', type: 'article', link_items: [item] },
      },
    ],
  ])
})

test('a hashtag that is begun finds the known ones after a pause, and a tap completes it', async () => {
  vi.useFakeTimers()
  vi.mocked($http.get).mockResolvedValue({ keywords: [{ keyword: 'iphone 15', total: 9 }], found: false })
  const field = mount(DescriptionField, {
    props: {
      modelValue: null as string | null,
      'onUpdate:modelValue': (modelValue: string | null) => field.setProps({ modelValue }),
    },
  })
  const area = field.find('textarea')
  await area.setValue('New #ip')
  // Only 1000 of the 1500 milliseconds pass before the tag changes. The pause starts again, so
  // 'ip' is never asked for and 'iph' is.
  await vi.advanceTimersByTimeAsync(1000)
  await area.setValue('New #iph')
  await vi.advanceTimersByTimeAsync(1500)
  expect(vi.mocked($http.get).mock.calls).toEqual([['posts/keywords?search=iph']])
  // As found is false, the typed tag itself comes first, as a new keyword, and the known one
  // follows with its total.
  expect(field.findAll('.keywords button').map((row) => row.text())).toEqual([
    '#iph Add new keyword',
    '#iphone 15 9',
  ])
  await field.findAll('.keywords button')[1]!.trigger('click')
  // 'iphone 15' becomes '#Iphone15 ': the inner blank goes, the first letter is raised, and the
  // blank at the end finishes the tag, which closes the list.
  expect([field.props('modelValue'), field.find('.keywords').exists()]).toEqual(['New #Iphone15 ', false])

  await area.setValue(`#${'x'.repeat(31)}`)
  // The textarea is checked apart from the model, because the browser's field could keep the 31st
  // character after the model was cut to 30.
  expect([field.props('modelValue'), area.element.value]).toEqual(Array(2).fill(`#${'x'.repeat(30)}`))
  expect(field.text()).toContain('Up to 30 characters can be added')
})

test('the item sheet answers for the link that stands in it, and for none when it is opened anew', async () => {
  vi.useFakeTimers()
  const sheet = mount(UploadItemModal, { global: { stubs: { teleport: true, transition: false } } })
  const type = (link: string) => sheet.find('input').setValue(link)
  const open = async () => {
    ;(sheet.vm as unknown as { show(): void }).show()
    await flushPromises()
  }
  const answers: ((answer: object) => void)[] = []
  vi.mocked($http.post).mockImplementation(() => new Promise((resolve) => answers.push(resolve)))
  await open()
  await type('first')
  await vi.advanceTimersByTimeAsync(1500)
  await type('second')
  // The sheet is opened anew while 'first' is unanswered and the pause after 'second' is still
  // running. The late answer must be ignored, and 'second' must never be sent.
  await open()
  await vi.advanceTimersByTimeAsync(1500)
  answers[0]!({ item: { title: 'First' } })
  await flushPromises()
  expect(vi.mocked($http.post).mock.calls).toEqual([['posts/taobao-item', { link: 'first' }]])
  expect([sheet.text(), sheet.find('.btn-primary').attributes()]).toEqual([
    expect.not.stringContaining('First'),
    expect.objectContaining({ disabled: '' }),
  ])
  await type('third')
  await vi.advanceTimersByTimeAsync(1500)
  // This is the second request made, and it belongs to 'third', since 'second' never went out.
  answers[1]!({ item: { title: 'Third' } })
  await flushPromises()
  expect(sheet.text()).toContain('Third')
})
