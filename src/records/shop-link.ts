/** The shopping platforms, as the shop names them. */
export const platforms = ['taobao', 'tmall', 'PDD', '1688', 'douyin'] as const
export type Platform = (typeof platforms)[number]

export const platformPicture = (source: string) =>
  `static/${/^(pdd|pinduoduo)$/.test(source) ? 'PDD' : source}.png`

/** A platform as the shop looks its products up by it. */
export const productSource = (source?: string | null) => (source === 'PDD' ? 'pinduoduo' : source || 'taobao')

export interface ShopLink {
  source?: Platform
  source_id?: string
}

/** The link in a text that a shopping app has shared. */
function linkIn(text: string): string | undefined {
  const start = text.includes('https') ? 'https://' : 'http://'
  return text.split(/\s/).flatMap((run) => (run.includes(start) ? run.slice(run.indexOf(start)) : []))[0]
}

/** Whatever else a parameter holds never becomes part of a path. */
const plainId = (id?: string | null) => (id && /^[\w-]+$/.test(id) ? id : undefined)

interface Kind {
  host: RegExp
  path?: RegExp
  source: (link: URL) => Platform
  id?: (link: URL) => string | null | undefined
}

const parameter = (name: string) => (link: URL) => link.searchParams.get(name)

/** Tested in this order. */
const kinds: Kind[] = [
  {
    // The international site sells Tmall's goods.
    host: /^(?!.*\bintl\.)(.+\.)?taobao\.com$/,
    path: /\/(item|detail)(\/\d+)?\.html?$/,
    source: () => 'taobao',
    id: ({ search, pathname }) => /[?&]id=(\d+)/.exec(search)?.[1] ?? /item\/(\d+)\.htm/.exec(pathname)?.[1],
  },
  { host: /(^|\.)tmall\.(com|hk)$|(^|\.)intl\.taobao\.com$/, source: () => 'tmall', id: parameter('id') },
  {
    host: /(^|\.)(yangkeduo|pinduoduo)\.com$/,
    source: () => 'PDD',
    id: parameter('goods_id'),
  },
  {
    host: /(^|\.)(douyin|iesdouyin|jinritemai)\.com$/,
    source: () => 'douyin',
    id: parameter('id'),
  },
  {
    host: /(^|\.)1688\.com$/,
    source: () => '1688',
    id: (link) => link.searchParams.get('offerId') ?? /\/(\d+)\.html/.exec(link.pathname)?.[1],
  },
  {
    host: /(^|\.)tb\.cn$/,
    source: ({ searchParams }) => (searchParams.get('sm') ? 'tmall' : 'taobao'),
  },
]

/**
 * What the link in a text leads to. Nothing when the text is words; an empty answer for a link that only the service
 * can read.
 */
export function readShopLink(text: string): ShopLink | undefined {
  const found = linkIn(text)
  if (!found) return undefined
  if (!URL.canParse(found)) return {}
  const link = new URL(found)
  const kind = kinds.find(({ host, path = /^/ }) => host.test(link.hostname) && path.test(link.pathname))
  return kind ? { source: kind.source(link), source_id: plainId(kind.id?.(link)) } : {}
}
