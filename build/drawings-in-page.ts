import { readFileSync } from 'node:fs'
import type { Plugin } from 'vite'

/**
 * Puts the drawings that the page itself shows into it. Each file of its own would keep a slow phone from the first
 * picture for a while.
 */
export function drawingsInPage(): Plugin {
  const draw = (_: string, attributes: string, file: string, size: string) =>
    readFileSync(new URL(`../public/static/${file}`, import.meta.url), 'utf8')
      .trim()
      .replace(/<svg (.*?) width="\d+" height="\d+"/, `<svg $1 ${attributes}${size}`)

  return {
    name: 'drawings-in-page',
    transformIndexHtml: {
      order: 'pre',
      handler: (html) => html.replace(/<img (.*?)src="\/static\/(\w+\.svg)" (.*?) ?\/>/g, draw),
    },
  }
}
