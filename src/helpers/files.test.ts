/*
 * Runs small made-up files through the readers and compares the uploads, then checks the
 * arithmetic of sizes by itself. Picture cases replace `Image` and two canvas methods, so they
 * test the chosen canvas size and not the drawn content.
 */
import { expect, test, vi } from 'vitest'
import { estimatedSize, readableSize, readReviewPhoto, readUpload, splitName } from './files'

const pdf = new File(['Hello'], 'scan.final.PDF', { type: 'application/pdf' })

test('a file is sent with its name, ending, size and content', async () => {
  const base64 = `data:application/pdf;base64,${btoa('Hello')}`
  expect(await readUpload(pdf)).toEqual({ full_name: 'scan.final', extension: 'PDF', size: 5, base64 })
  // The ending comes from the media type here, so `a.jpg` gives `jpeg`.
  expect(await readReviewPhoto(new File(['Hello'], 'a.jpg', { type: 'image/jpeg' }))).toEqual({
    file_name: 'a',
    size: 5,
    client_extension: 'jpeg',
    base64: `data:image/jpeg;base64,${btoa('Hello')}`,
  })
  expect(splitName('scan')).toEqual(['scan', ''])
})

/** Here pictures are never decoded: they get a size, and a drawing tells its own. The phone draws 16 megapixels. */
function pretendPicture(naturalWidth: number, naturalHeight: number) {
  vi.stubGlobal(
    'Image',
    class {
      naturalWidth = naturalWidth
      naturalHeight = naturalHeight
      decode = async () => {}
    },
  )
  const canvas = HTMLCanvasElement.prototype
  vi.spyOn(canvas, 'getContext').mockReturnValue({ drawImage() {} } as never)
  vi.spyOn(canvas, 'toDataURL').mockImplementation(function (this: HTMLCanvasElement, type) {
    const area = this.width * this.height
    // On `data:,` `redraw` throws, and `cropToSquare` tries again with a side of at most 4096, as
    // for 4284×5712.
    return area > 0 && area <= 4096 ** 2 ? `${type} ${this.width}×${this.height}` : 'data:,'
  })
}

test.each([
  [4000, 3000, { width: 600 }, 'image/png 600×450'],
  [1000, 999, { width: 600 }, 'image/png 600×599'],
  [600, 2000, { width: 600 }, 'data:image/png;base64,QQ=='],
  [3000, 3, { width: 600 }, 'image/png 600×1'],
  [4000, 3000, { square: true }, 'image/png 3000×3000'],
  [300, 500, { square: true }, 'image/png 300×300'],
  [4284, 5712, { square: true }, 'image/png 4096×4096'],
])('a picture of %d×%d, read with %o', async (width, height, reading, base64) => {
  pretendPicture(width, height)
  const upload = await readUpload(new File(['A'], 'a.png', { type: 'image/png' }), reading)
  expect(upload).toMatchObject({ size: 1, base64 })
  vi.unstubAllGlobals()
})

test.each([
  [0, '0 bytes'],
  [1023, '1023 bytes'],
  [1536, '1.5 KB'],
  [10 * 1024, '10 KB'],
  [3.25 * 1024 ** 2, '3.3 MB'],
])('%d is shown as %s', (bytes, text) => expect(readableSize(bytes)).toBe(text))

// The whole address counts, prefix included: 26 letters × 3 / 4 is 19.5, less 2 for `==` is 17.5,
// rounded to 18.
test('a scaled picture’s size is reckoned from its data address', () => {
  expect(estimatedSize('data:image/png;base64,QQ==')).toBe(18)
  expect(estimatedSize('data:image/png;base64,QUI=')).toBe(19)
})
