/*
 * Serves a fixed list of videos as articles, searched and paged, singly by handle, or the first
 * three for the dashboard. All three ways go through `describe`, which derives id, pictures, views
 * and date from the line's place in the whole list, so a video looks the same wherever it appears.
 * Texts are put into the caller's language on each request.
 */
import { type Context, Hono } from 'hono'
import type { VideoArticle } from '../src/records/article'
import { webSite } from './feeds'
import { picture } from './picture'
import { pageOf } from './rewards/pages'
import { say, signedIn } from './state'

type Text = [english: string, chinese: string]
type Line = [handle: string, platforms: string, title: Text, summary: Text]

/** On YouTube ("y"), on Bilibili ("b"), on both, or on none yet. The newest first. */
const lines: Line[] = [
  [
    'first-shipment',
    'yb',
    ['Your first shipment in three minutes', '三分钟学会第一次集运'],
    ['From the warehouse address to your door.', '从仓库地址到送货上门。'],
  ],
  [
    'inside-the-warehouse',
    'yb',
    ['A day inside the warehouse', '仓库的一天'],
    ['See how your parcels are weighed, packed and sent.', '看看包裹如何称重、打包和寄出。'],
  ],
  [
    'wooden-frame',
    'y',
    ['When a wooden frame pays off', '什么时候该加木架'],
    ['Three parcels, dropped from one metre: with and without.', '三个包裹从一米高摔下，有无木架对比。'],
  ],
  [
    'sensitive-goods',
    'b',
    ['What counts as sensitive goods', '哪些算敏感货'],
    ['Batteries, liquids, magnets, and what to do about them.', '电池、液体、磁铁，分别怎么寄。'],
  ],
  [
    'coming-soon',
    '',
    ['Coming soon: the new sorting line', '即将上线：全新分拣线'],
    ['A look at what is being built.', '抢先看正在搭建的新设备。'],
  ],
  ...Array.from({ length: 18 }, (_, nth): Line => {
    // Counts down, as the list runs from the newest: part 18 comes first and part 1 last.
    const number = 18 - nth
    return [
      `questions-${number}`,
      nth % 3 ? 'yb' : 'y',
      [`Members ask, we answer: part ${number}`, `会员提问，我们回答：第 ${number} 期`],
      ['Five questions about shipping, answered in five minutes.', '五分钟回答五个集运问题。'],
    ]
  }),
]

/**
 * Nine days lie between neighbours, counted back from now, so the dates move along with the clock.
 */
const day = (nth: number) => new Date(Date.now() - nth * 9 * 86_400_000).toISOString().slice(0, 10)

function describe(c: Context, [handle, platforms, title, summary]: Line): VideoArticle {
  // Looked up in `lines` rather than taken from the caller, whose list may be filtered. Handles
  // must be unique: a second one would get the first one's id and date.
  const nth = lines.findIndex(([other]) => other === handle)
  // Newer videos have higher ids: with 23 lines the first gets 423 and the last 401.
  return {
    ...{ id: 400 + lines.length - nth, category_handle: 'video', handle },
    title: say(c, ...title),
    meta_description: say(c, ...summary),
    img: picture(nth * 5 + 21, '', 640, 400),
    image_url: platforms ? picture(nth * 5 + 21) : null,
    url: `${webSite}/video/${handle}`,
    total_view: 3100 - nth * 87,
    published_at: `${day(nth)} 10:00:00`,
    content: `<p>${say(c, ...summary)}</p><p>${say(
      c,
      'Is something still unclear? <a href="/articles/user-guide/beginner-guide">Read the guide for beginners</a>.',
      '还有疑问？<a href="/articles/user-guide/beginner-guide">看看新手指南</a>。',
    )}</p>`,
    youtube_video: platforms.includes('y') ? `https://www.youtube.com/watch?v=${handle}` : null,
    bilibili_video: platforms.includes('b') ? `https://www.bilibili.com/video/${handle}` : null,
  }
}

/** What the service explains in moving pictures. */
export const videoCalls = new Hono()
// Has to stand before the routes, since Hono runs handlers in the order they were added.
videoCalls.use(signedIn)

videoCalls.get('/', (c) => {
  const { page, search = '' } = c.req.query()
  // Described before filtering, so the search looks at titles in the caller's language only. An
  // empty search matches every title.
  const found = lines
    .map((line) => describe(c, line))
    .filter(({ title }) => title.toLowerCase().includes(search.trim().toLowerCase()))
  const { rows, ...ends } = pageOf(found, page, 8)
  return c.json({ articles: rows, ...ends })
})

videoCalls.get('/:handle', (c) => {
  const line = lines.find(([handle]) => handle === c.req.param('handle'))
  return line ? c.json(describe(c, line)) : c.json({ message: 'Not found.' }, 404)
})

/** For the dashboard. */
export const latestVideos = (c: Context) => lines.slice(0, 3).map((line) => describe(c, line))
