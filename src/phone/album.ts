import type { MediaPlugin } from '@capacitor-community/media'
import { phonePlugin } from './bridge'
import { $appName, $platform } from './device'

const Media = phonePlugin<MediaPlugin>('Media')

/** Only iOS saves a picture without an album to put it in. */
async function ownAlbum() {
  if ($platform === 'ios') return undefined
  const find = async () => (await Media.getAlbums()).albums.find(({ name }) => name === $appName.value)
  const known = await find()
  if (known) return known.identifier
  await Media.createAlbum({ name: $appName.value })
  return (await find())?.identifier
}

/** Puts a picture, given as a data address, into the phone's photo album. The phone asks for leave by itself. */
export async function saveToAlbum(picture: string): Promise<void> {
  await Media.savePhoto({ path: picture, albumIdentifier: await ownAlbum() })
}
