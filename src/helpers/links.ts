import { nextTick } from 'vue'
import { $http } from '@/api/client'
import { path } from '@/api/path'
import { hasScreen, openPath, place } from '@/navigation'
import { openOutside } from '@/phone/outside'
import { refused } from '@/phone/refused'
import { settings } from '@/settings'
import { store } from '@/store'
import { closeLiveChat } from './live-chat'
import { closeSheets, openSheets } from './sheets'

/** The service's web site. */
export const webSite = new URL(settings.webUrl).origin
const siteDomain = new URL(webSite).hostname.replace(/^www\./, '')

/** The text as an absolute address, if it is one. */
export function readAddress(text: string, base?: string): URL | undefined {
  try {
    return new URL(text, base)
  } catch {
    return undefined
  }
}

const isOn = (domain: string, { hostname }: URL) => hostname === domain || hostname.endsWith(`.${domain}`)

/** The app's screen for a path of the web site, or false. */
export function checkLink(path: string): string | false {
  const [, section = '', name, detail, ...more] = path.split('/')
  let screen = ''
  if (path === '/member/pro-subscription') screen = '/profile/lumora-pro'
  else if (
    ['articles', 'notices', 'video'].includes(section) &&
    name !== 'remote-area.json' &&
    !more.length
  ) {
    const parts = [section === 'articles' ? 'help-center' : section, name, detail]
    screen = parts.map((part) => part && `/${part}`).join('')
  }
  return screen !== '' && hasScreen(screen) && screen
}

/**
 * Whatever asks for a screen from outside gets it on top of everything. Sheets close only once it's there: those of the
 * screen that is left have gone with it by then, and don't lead on by themselves, as a receipt does.
 */
export async function openOnTop(open: () => Promise<unknown>) {
  const sheets = openSheets()
  if (store.isOpenCrisp) closeLiveChat()
  await open()
  await nextTick()
  closeSheets(sheets)
}

/** Opens a path of the app; the splash opens it once the member is in. */
export async function openFromOutside(path: string) {
  if (place.name === 'splash') localStorage.setItem('routePath', path)
  else await openOnTop(() => openPath(path))
}

/** A tracking sheet gives its close button this id. So could an article, with a link that would press itself. */
function closeTrackingSheet() {
  const button = document.getElementById('closeTrackingModal')
  if (!button?.closest('.service-html')) button?.click()
}

/** Opens any link: our own pages as screens of the app where there is one, all others outside. */
export async function openBrowser(link: string): Promise<void> {
  closeTrackingSheet()
  const address = readAddress(link)
  if (!address || refused.test(address.protocol)) return
  const screen = isOn(settings.shortLinkDomain, address) ? await behindShortLink(address) : ownScreen(address)
  if (screen) await openFromOutside(screen)
  else await openOutside(address.href).catch(() => {})
}

function ownScreen(address: URL): string | false {
  if (!isOn(siteDomain, address)) return false
  if (address.href.startsWith(`${webSite}/member/pro-subscription`)) return '/profile/lumora-pro'
  return checkLink(address.pathname)
}

async function behindShortLink(address: URL): Promise<string | false> {
  try {
    const code = decodeURIComponent(address.pathname.split('/')[1]!)
    const { url } = await $http.get<{ url: string }>(path`links/${code}` + address.search)
    const screen = checkLink(new URL(url).pathname)
    // The short link counts its visits.
    if (screen) fetch(address, { mode: 'no-cors' }).catch(() => {})
    return screen
  } catch {
    return false
  }
}
