import type { CameraPlugin } from '@capacitor/camera'
import { invalidFile } from '@/helpers/files'
import { phonePlugin } from './bridge'

const Camera = phonePlugin<CameraPlugin>('Camera')

interface Size {
  width: number
  height: number
}

/**
 * One photo as the bare Base64 text of a JPEG, fitted into the given size. Fails when the member takes none; one that
 * can't be used is told, and nothing comes of it.
 */
export async function takePhoto(from: 'camera' | 'gallery', size: Size = { width: 800, height: 800 }) {
  const wanted = { quality: 90, targetWidth: size.width, targetHeight: size.height, correctOrientation: true }
  const photo =
    from === 'camera'
      ? await Camera.takePhoto(wanted)
      : (await Camera.chooseFromGallery({ ...wanted, limit: 1 })).results[0]
  if (!photo?.webPath) return undefined
  // A web view may not know the album's HEIC. The phone sends a JPEG along, a smaller one.
  return asJpeg(photo.webPath, size)
    .catch(() => asJpeg(`data:image/jpeg;base64,${photo.thumbnail}`, size))
    .catch(() => invalidFile())
}

/** The album hands its pictures over as they are: some are larger, or of another kind. */
async function asJpeg(address: string, { width, height }: Size) {
  const picture = new Image()
  picture.src = address
  await picture.decode()
  const { naturalWidth, naturalHeight } = picture
  const scale = Math.min(1, width / naturalWidth, height / naturalHeight)
  const canvas = document.createElement('canvas')
  canvas.width = Math.round(naturalWidth * scale)
  canvas.height = Math.round(naturalHeight * scale)
  const context = canvas.getContext('2d')!
  // A JPEG makes black of what a picture leaves open, and dark words can't be read.
  context.fillStyle = '#fff'
  context.fillRect(0, 0, canvas.width, canvas.height)
  context.drawImage(picture, 0, 0, canvas.width, canvas.height)
  return canvas.toDataURL('image/jpeg', 0.5).split(',')[1]
}

/** Asks once; the phone remembers the answer. Fails where there is no camera to ask for. */
export const askForCamera = () => Camera.requestPermissions({ permissions: ['camera'] })
