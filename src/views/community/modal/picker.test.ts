/*
 * Feeds files to the picker's hidden input and checks which pictures it emits, in which order, and
 * what the member is told. Reading is mocked with uneven delays and one failure, so that an order
 * by completion would differ from the order of choice.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, test, vi } from 'vitest'
import { dialogBoxes } from '@/helpers/dialogs'
import { readUpload } from '@/helpers/files'
import UploadTypeModal from './UploadTypeModal.vue'

vi.mock('@/helpers/files', async (original) => ({ ...(await original<object>()), readUpload: vi.fn() }))

const file = (name: string, type = 'image/jpeg') => new File([name], name, { type })
beforeEach(() => {
  // The list of dialogs is shared by the whole module, so it is emptied in place before each test.
  dialogBoxes.length = 0
  // The first one takes longest.
  vi.mocked(readUpload).mockImplementation(async ({ name }) => {
    await new Promise((resolve) => setTimeout(resolve, name === 'one' ? 20 : 0))
    if (name === 'broken') throw new Error('no picture')
    return { full_name: name, extension: '', size: 1, base64: `data:${name}` }
  })
})

async function choose(files: File[]) {
  const picker = mount(UploadTypeModal)
  const input = picker.find<HTMLInputElement>('#fileInput')
  // A file input does not accept a plain array as its files, so the property is redefined on the
  // element itself.
  Object.defineProperty(input.element, 'files', { value: files })
  await input.trigger('change')
  // Real time, not a faked clock: 40 ms outlast the 20 ms that "one" takes.
  await new Promise((resolve) => setTimeout(resolve, 40))
  await flushPromises()
  return (picker.emitted('uploadAttachment') ?? []).map(([image]) => image)
}
const told = () => dialogBoxes.map(({ body }) => body)

test('pictures come in the order in which they were chosen; other files are refused', async () => {
  const chosen = [
    file('one'),
    file('two', 'image/png'),
    file('three', 'image/gif'),
    file('broken'),
    file('four'),
  ]
  // The PNG comes out as "jpeg" too, and the empty extension from the reading is not passed on.
  expect(await choose(chosen)).toEqual(
    ['one', 'two', 'four'].map((name) => ({ extension: 'jpeg', base64: `data:${name}` })),
  )
  // Two files drop out, the GIF and the unreadable one, but a single message is expected.
  expect(told()).toEqual(['Please reupload'])
})

test('of more than five none is taken', async () => {
  expect(await choose(Array.from({ length: 6 }, () => file('two')))).toEqual([])
  expect(told()).toEqual(['Sorry, cannot select more than 5 images'])
})
