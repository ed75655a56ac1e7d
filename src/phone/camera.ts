import type { CameraPlugin, CameraResultType, CameraSource } from '@capacitor/camera'
import { phonePlugin } from './bridge'

const Camera = phonePlugin<CameraPlugin>('Camera')

/** One photo as the bare Base64 text of a JPEG, fitted into the given size. */
export async function takePhoto(
  from: 'camera' | 'gallery',
  size = { width: 800, height: 800 },
): Promise<string | undefined> {
  const photo = await Camera.getPhoto({
    source: (from === 'camera' ? 'CAMERA' : 'PHOTOS') as CameraSource,
    resultType: 'base64' as CameraResultType,
    quality: 50,
    correctOrientation: true,
    ...size,
  })
  return photo.base64String
}

/** Asks once; the phone remembers the answer. Fails where there is no camera to ask for. */
export const askForCamera = () => Camera.requestPermissions({ permissions: ['camera'] })
