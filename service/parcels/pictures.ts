import { readFileSync } from 'node:fs'
import { picture } from '../picture'

/** One of the app's own drawings on a soft ground, as the service would host a photo of it. */
export function photoOf(drawing: string, hue: number, margin = 22): string {
  const file = new URL(`../../public/static/${drawing}.svg`, import.meta.url)
  const size = 120 - 2 * margin
  const inside = readFileSync(file, 'utf8').replace(
    /width="\d+" height="\d+"/,
    `x="${margin}" y="${margin}" width="${size}" height="${size}"`,
  )
  const svg = `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 120 120" width="480" height="480"><path fill="hsl(${hue} 70% 94%)" d="M0 0h120v120H0z"/>${inside}</svg>`
  return `data:image/svg+xml,${encodeURIComponent(svg.replace(/\n\s*/g, ''))}`
}

const film = readFileSync(new URL('check.webm', import.meta.url))
export const checkVideo = `data:video/webm;base64,${film.toString('base64')}`

export const warehousePhotos = [0, 31, 2, 33, 4, 30, 3, 1].map((number) => picture(number, '', 480, 360))
