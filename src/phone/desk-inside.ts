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
  private frame: HTMLElement | undefined

  async open({ url }: { url: string }) {
    await this.close()
    const button = Object.assign(document.createElement('button'), { textContent: '×', type: 'button' })
    button.setAttribute('aria-label', t('common.close'))
    button.style.cssText = style.close
    button.onclick = () => void this.close()
    const page = Object.assign(document.createElement('iframe'), { src: url, title: 'inside' })
    page.style.cssText = style.page
    this.frame = document.createElement('div')
    this.frame.style.cssText = style.frame
    this.frame.append(button, page)
    document.body.append(this.frame)
    phone.inside = url
  }
  async close() {
    this.frame?.remove()
    this.frame = undefined
    phone.inside = ''
  }
}

/** The photo album. */
export class Media extends WebPlugin {
  async getAlbums() {
    return { albums: [] }
  }
  async createAlbum() {}
  async savePhoto({ path }: { path: string }) {
    if (!phone.album) throw new Error('no leave to write')
    phone.album.push(path)
    return {}
  }
}
