import { t } from '@/i18n'
import { errorDialog } from './dialogs'
import { openBrowser, readAddress, webSite } from './links'

const words = (text: string) => text.split(/\s+/)

/** Everything that HTML from the service may hold; all else goes. */
const allowed = {
  ALLOWED_TAGS: words(`h1 h2 h3 h4 h5 h6 p div section article header footer hr br center span
    b strong i em u s del ins mark small big sub sup ul ol li dl dt dd blockquote pre code details summary
    table caption colgroup col thead tbody tfoot tr th td figure figcaption img a button`),
  ALLOWED_ATTR: words(`class id title href src alt width height align colspan rowspan start
    data-get-angpao data-ajax-modal`),
  ALLOW_DATA_ATTR: false,
  // A link may lead to another app. Script addresses go all the same.
  ALLOW_UNKNOWN_PROTOCOLS: true,
}

const ownHosts = ['localhost', '127.0.0.1', location.hostname].filter(Boolean)

/**
 * An address that means the web site without naming it: a relative one, or one of the places that the app itself runs
 * at. The service's editor writes both.
 */
function ownAddress(written: string | null): URL | undefined {
  const address = readAddress(written ?? '', 'https://localhost')
  return address && (address.protocol === 'file:' || ownHosts.includes(address.hostname))
    ? address
    : undefined
}

/** Makes an article from the service safe to show, and fit for the app. */
export async function cleanArticle(html: string): Promise<string> {
  const { default: purify } = await import('dompurify')
  const template = document.createElement('template')
  template.innerHTML = purify.sanitize(html, allowed)
  const article = template.content
  // Screens have a finder of their own for remote areas.
  article.querySelectorAll('table.table-remote-area').forEach((table) => table.classList.add('d-none'))
  // Not every editor gives its buttons a look.
  article.querySelectorAll('button:not(.btn)').forEach((button) => button.classList.add('btn', 'btn-primary'))
  article.querySelectorAll('a[data-get-angpao]').forEach((link) => {
    link.removeAttribute('href')
    link.setAttribute('role', 'button')
  })
  for (const picture of article.querySelectorAll('img')) {
    const address = ownAddress(picture.getAttribute('src'))
    if (address?.pathname.startsWith('/assets/')) picture.src = webSite + address.pathname + address.search
  }
  return template.innerHTML
}

export type ArticleSheet = 'angpao' | 'subscription' | 'survey'
type OpenModal = (link: string | undefined, kind: ArticleSheet) => void

/** What a tap in an article does, in place of what a web page would do. */
export function tapArticle(event: MouseEvent, openModal: OpenModal) {
  const target = event.target as Element
  const button = target.closest<HTMLElement>('.service-html button')
  const link = target.closest('.service-html a')
  if (button || link) event.preventDefault()
  if (button) pressButton(button, openModal)
  if (link) followLink(link, openModal)
}

function pressButton(button: HTMLElement, openModal: OpenModal) {
  const link = button.getAttribute('data-ajax-modal')?.slice(1)
  if (link === undefined) {
    const webOnly = ['查看', t('common.share_video'), t('help_center.view_remote_area')]
    if (location.host !== '' && !webOnly.includes(button.textContent.trim())) return
    errorDialog(t('swal.title.only_web'), t('swal.text.only_web'), t('common.ok'))
  } else if (/^member\/subscriptions\/\d+$/.test(link)) openModal(link, 'subscription')
  else if (/^member\/survey\/\d+$/.test(link)) openModal(link, 'survey')
}

function followLink(link: Element, openModal: OpenModal) {
  const href = link.getAttribute('href')
  if (link.hasAttribute('data-get-angpao')) openModal(undefined, 'angpao')
  else if (href?.startsWith('#'))
    document.getElementById(href.slice(1))?.scrollIntoView({ behavior: 'smooth' })
  else if (href) {
    const own = ownAddress(href)
    void openBrowser(own ? webSite + own.pathname : href)
  }
}

const escapeHtml = (value: unknown) => String(value).replace(/[&<>"']/g, (sign) => `&#${sign.charCodeAt(0)};`)

/** One of the app's texts that hold markup, for `ServiceHtml`: what is put into it stays plain. */
export const richText = (key: string, values: Record<string, unknown> = {}) =>
  t(key, Object.fromEntries(Object.entries(values).map(([name, value]) => [name, escapeHtml(value)])))
