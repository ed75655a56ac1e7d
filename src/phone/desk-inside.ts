/*
 * Plays the in-app browser and the photo album in a desk's page. Both note in the shared `phone`
 * object what they were asked to do, and `phone.inside` holds the address in view, or nothing
 * while none is. Opening, going on and closing tell the listeners `loadStart`, `loadStop` and
 * `exit`, in the order a page lives through them.
 */
import { WebPlugin } from '@capacitor/core'
import { t } from '@/i18n'
import { phone } from './stand-in'

const style = {
  frame: 'position:fixed;inset:0;z-index:2000;display:flex;flex-direction:column;background:#fff',
  close: 'align-self:flex-end;min-width:44px;min-height:44px;border:0;background:none;font-size:1.5rem',
  page: 'flex:1;border:0',
}

/** The browser inside the app: a frame over it. */
export class InsideBrowser extends WebPlugin {
  /**
   * Frame and page are set together by `open` and cleared together by `close`; the other methods
   * take a missing frame as "nothing is open".
   */
  private frame: HTMLElement | undefined
  private page: HTMLIFrameElement | undefined
  private address = ''

  constructor() {
    super()
    // The window hears messages from every frame, so only those whose source is the page now open
    // get through.
    addEventListener('message', ({ source, data }) => {
      if (this.page && source === this.page.contentWindow) this.says(data)
    })
  }

  async open({ url, bare }: { url: string; bare?: boolean }) {
    await this.close()
    const page = Object.assign(document.createElement('iframe'), { title: 'inside' })
    page.style.cssText = style.page
    // A page that was replaced meanwhile may still finish loading; the comparison keeps it from
    // reporting the newer page's address.
    page.onload = () => this.page === page && this.stopped()
    this.page = page
    this.frame = document.createElement('div')
    this.frame.style.cssText = style.frame
    if (!bare) this.frame.append(this.closeButton())
    this.frame.append(page)
    phone.page.ran = []
    // Comes after the frame is set and before the page gets its address, so `loadStart` is told
    // ahead of `loadStop`.
    this.started(url)
    page.src = url
    document.body.append(this.frame)
  }
  private closeButton() {
    const button = Object.assign(document.createElement('button'), { textContent: '×', type: 'button' })
    button.setAttribute('aria-label', t('common.close'))
    button.style.cssText = style.close
    button.onclick = () => void this.close()
    return button
  }
  async close() {
    if (!this.frame) return
    this.frame.remove()
    // Cleared before `exit` is told: a listener that calls `close` again finds no frame and causes
    // no second `exit`.
    this.frame = this.page = undefined
    phone.inside = ''
    this.notifyListeners('exit', {})
  }
  async hide() {
    if (this.frame) this.frame.style.display = 'none'
    phone.inside = ''
  }
  async show() {
    if (!this.frame) return
    this.frame.style.display = 'flex'
    phone.inside = this.address
  }
  /** The local service's page does what it's told; others only get it noted. */
  async run({ script }: { script: string }) {
    phone.page.ran.push(script)
    this.page?.contentWindow?.postMessage({ run: script }, '*')
  }
  async runFile({ address }: { address: string }) {
    phone.page.ran.push(address)
  }

  // What the member and the page do.

  goes(address: string) {
    // Only the events are played; the iframe keeps the page it has.
    if (!this.frame) return
    this.started(address)
    this.stopped()
  }
  says(data: unknown) {
    if (this.frame) this.notifyListeners('message', { data })
  }
  private started(address: string) {
    this.address = address
    // A hidden page may move on: its address is kept for `show`, but `phone.inside` stays empty.
    if (this.frame?.style.display !== 'none') phone.inside = address
    this.notifyListeners('loadStart', { url: address })
  }
  private stopped() {
    this.notifyListeners('loadStop', { url: this.address })
  }
}

/** The photo album. */
export class Media extends WebPlugin {
  async getAlbums() {
    return { albums: [] }
  }
  async createAlbum() {}
  async savePhoto({ path }: { path: string }) {
    // An empty album is still an album and takes the photo; only a missing one refuses.
    if (!phone.album) throw new Error('no leave to write')
    phone.album.push(path)
    return {}
  }
}
