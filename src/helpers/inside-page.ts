import { onScopeDispose } from 'vue'
import { openInside, type PageEvents } from '@/phone/inside'
import { beginHere } from './unfinished'

/** The address of a page that the service sends as its HTML. */
export function pageAddress(html: string): string {
  // Such a page has no other way to tell how it is written than this mark; plain letters need none.
  const isPlain = [...html].every((letter) => letter < '\x80')
  const bytes = new TextEncoder().encode(isPlain ? html : `\uFEFF${html}`)
  return `data:text/html;base64,${btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(''))}`
}

/** A page of somebody else's over this screen. It closes with the screen, which hears no more of it then. */
export function useInsidePage(events?: PageEvents) {
  let isOver = false
  let closePage: (() => void) | undefined

  function close() {
    closePage?.()
    closePage = undefined
  }
  const heard = events && {
    loadStart: (address: string) => isOver || events.loadStart(address),
    loadStop: (address: string) => isOver || events.loadStop(address),
    message: (data: unknown) => isOver || events.message(data),
    exit: () => isOver || events.exit(),
  }
  onScopeDispose(() => {
    isOver = true
    close()
  }, true)

  async function open(address: string) {
    if (isOver) return
    beginHere()
    const closeOpened = await openInside(address, heard)
    if (isOver) closeOpened()
    else closePage = closeOpened
  }
  return { open, openHtml: (html: string) => open(pageAddress(html)), close }
}
