import { t } from '@/i18n'
import { errorDialog } from './dialogs'

/** A chosen file as it travels inside a request; every field is null while none is chosen. */
export interface FileUpload {
  /** Its name without the ending. */
  full_name: string | null
  extension: string | null
  /** In bytes. */
  size: number | null
  /** Its content as a data address. */
  base64: string | null
}

export const noFile = (): FileUpload => ({ full_name: null, extension: null, size: null, base64: null })

/** A photo with where it came from. */
export interface Photo extends FileUpload {
  type: 'camera' | 'gallery' | null
}

export const noPhoto = (): Photo => ({ type: null, ...noFile() })

/** A photo of the phone's camera or album: a JPEG's bare Base64 text. */
export interface PickedPhoto {
  extension: string
  base64: string
}

/** The address under which a picked photo can be shown. */
export const photoAddress = ({ base64 }: Pick<PickedPhoto, 'base64'>) => `data:image/jpeg;base64,${base64}`

export const isPicture = (file: File) => /^image\/(jpe?g|png)$/.test(file.type)
export const isPdf = (file: File) => file.type.endsWith('/pdf')

/** "scan.final.PNG" is "scan.final" and "PNG". */
export function splitName(fileName: string): [name: string, extension: string] {
  const dot = fileName.lastIndexOf('.')
  return dot < 0 ? [fileName, ''] : [fileName.slice(0, dot), fileName.slice(dot + 1)]
}

/** A file's content as a data address. */
export function readContent(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(reader.result as string)
    reader.onerror = () => reject(reader.error)
    reader.readAsDataURL(file)
  })
}

async function decode(file: Blob): Promise<HTMLImageElement> {
  const picture = new Image()
  picture.src = URL.createObjectURL(file)
  try {
    await picture.decode()
    return picture
  } finally {
    URL.revokeObjectURL(picture.src)
  }
}

/**
 * Draws a picture anew, in its file's own media type: in the middle of a canvas, cut off where it's larger. A photo
 * that was taken sideways comes out upright.
 */
function redraw(picture: HTMLImageElement, type: string, canvas: Size, size: Size = canvas): string {
  const element = Object.assign(document.createElement('canvas'), canvas)
  const context = element.getContext('2d')!
  context.imageSmoothingQuality = 'high'
  const left = Math.ceil((canvas.width - size.width) / 2)
  const top = Math.ceil((canvas.height - size.height) / 2)
  context.drawImage(picture, left, top, size.width, size.height)
  const address = element.toDataURL(type)
  if (address === 'data:,') throw new Error('larger than this phone can draw')
  return address
}

interface Size {
  width: number
  height: number
}

/** Nothing for a picture that is narrow enough. */
async function scaleToWidth(file: File, width: number) {
  const picture = await decode(file)
  if (picture.naturalWidth <= width) return undefined
  const height = Math.floor((width * picture.naturalHeight) / picture.naturalWidth) || 1
  return redraw(picture, file.type, { width, height })
}

/** The largest square that every phone can draw; the photos of some are larger. */
const largestSquare = 4096

async function cropToSquare(file: File) {
  const picture = await decode(file)
  const { naturalWidth, naturalHeight } = picture
  const shorter = Math.min(naturalWidth, naturalHeight)
  const crop = (side: number) => {
    const size = { width: (naturalWidth * side) / shorter, height: (naturalHeight * side) / shorter }
    return redraw(picture, file.type, { width: side, height: side }, size)
  }
  try {
    return crop(shorter)
  } catch {
    return crop(Math.min(shorter, largestSquare))
  }
}

export interface Reading {
  /** A wider picture is scaled to this width. */
  width?: number
  /** The picture is cut to a square around its middle. */
  square?: boolean
  /** Tells the size of a scaled picture in place of the file's. */
  recount?: boolean
}

/** Reads a chosen file for sending. Fails for a picture that can't be decoded. */
export async function readUpload(file: File, { width, square, recount }: Reading = {}): Promise<FileUpload> {
  const [full_name, extension] = splitName(file.name)
  const redrawn = width ? await scaleToWidth(file, width) : square ? await cropToSquare(file) : undefined
  const size = redrawn && recount ? estimatedSize(redrawn) : file.size
  return { full_name, extension, size, base64: redrawn ?? (await readContent(file)) }
}

/** A photo as a shipment's review carries it. */
export const readReviewPhoto = async (file: File) => ({
  file_name: splitName(file.name)[0],
  size: file.size,
  client_extension: file.type.split('/')[1] ?? '',
  base64: await readContent(file),
})

/** About how many bytes a data address stands for. */
export const estimatedSize = (address: string) =>
  Math.round((address.length * 3) / 4 - (address.endsWith('==') ? 2 : 1))

/** "512 bytes", "1.5 KB", "24 MB". */
export function readableSize(bytes: number) {
  const units = ['bytes', 'KB', 'MB', 'GB', 'TB']
  let size = Number(bytes) || 0
  let unit = 0
  for (; size >= 1024 && unit < units.length - 1; unit++) size /= 1024
  return `${size.toFixed(unit > 0 && size < 10 ? 1 : 0)} ${units[unit]}`
}

/** Tells that a file isn't taken; `then` empties what the form held. */
export const invalidFile = (then?: () => void) =>
  errorDialog(t('dialog.title.error'), t('dialog.message.reupload'), t('common.ok'), then)
