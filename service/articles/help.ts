/*
 * Holds the help articles as pairs of English and Chinese text and renders them in the language of
 * the request. The pairs gather in helpArticles while the module loads, and after that the list is
 * just read. findHelp hands back a stored article with both languages still in it, which
 * describeHelp can turn into an answer; searchHelp does the lookup and the rendering in one go.
 * Much of what describeHelp returns is worked out from an article's place in the list.
 */
import type { Context } from 'hono'
import type { Article } from '../../src/records/article'
import type { HelpCategory } from '../../src/records/help'
import { picture } from '../picture'
import { say } from '../state'
import { webSite } from '../web-site'

/**
 * English comes first: these pairs are spread into say(c, english, chinese), so a swapped pair
 * would show readers the wrong language.
 */
type Texts = [english: string, chinese: string]

const categories: { handle: string; icon: string; name: Texts }[] = [
  { handle: 'user-guide', icon: 'fas fa-book-open', name: ['New User Guide', '新手指南'] },
  { handle: 'parcel', icon: 'fas fa-box', name: ['Parcel Guide', '包裹指南'] },
  { handle: 'shipping', icon: 'fas fa-truck-fast', name: ['Shipping', '运输'] },
  { handle: 'payment', icon: 'fas fa-wallet', name: ['Payment', '付款'] },
  { handle: 'membership', icon: 'fas fa-crown', name: ['Membership', '会员'] },
  { handle: 'features', icon: 'fas fa-wand-magic-sparkles', name: ['Website Features', '网站功能'] },
]

export const helpCategories = (c: Context): HelpCategory[] =>
  categories.map(({ name, ...category }) => ({ ...category, name: say(c, ...name) }))

interface HelpArticle {
  category: string
  handle: string
  title: Texts
  summary: Texts
  /** Paragraphs of its own. */
  body?: Texts[]
}

/**
 * Both languages lead to the same page. The path is category/handle, as in describeHelp's url, so
 * a renamed handle has to be renamed here too.
 */
const link = (path: string, english: string, chinese: string): Texts => [
  `<a href="${webSite}/articles/${path}">${english}</a>`,
  `<a href="${webSite}/articles/${path}">${chinese}</a>`,
]

/**
 * Whatever follows the summary becomes body. Without paragraphs that is an empty array, which
 * describeHelp takes as the sign to close with a link to the beginner guide.
 */
const about = (
  category: string,
  handle: string,
  title: Texts,
  summary: Texts,
  ...body: Texts[]
): HelpArticle => ({
  category,
  handle,
  title,
  summary,
  body,
})

const inParagraph = ([english, chinese]: Texts): Texts => [`<p>${english}</p>`, `<p>${chinese}</p>`]
/**
 * Evaluated at load, so it has to stand below link and inParagraph and above helpArticles, which
 * uses it; a const read before its line has run throws.
 */
const airLink = inParagraph(link('shipping/air-freight-charges', 'Air freight charges', '空运费用'))
const remoteLink = inParagraph(
  link('shipping/remote-area', 'Is my address in a remote area?', '我的地址属于偏远地区吗？'),
)

/**
 * The rows are built once and shared, so weights and prices can't differ between the languages;
 * the headings alone are translated. Cells go into the HTML as written.
 */
const chargesTable = (rows: [string, string][]): Texts => {
  const body = rows.map(([weight, price]) => `<tr><td>${weight}</td><td>${price}</td></tr>`).join('')
  return [
    `<table class="table"><tr><th>Weight</th><th>Price</th></tr>${body}</table>`,
    `<table class="table"><tr><th>重量</th><th>价格</th></tr>${body}</table>`,
  ]
}

/**
 * Order matters here. An article inserted ahead of 'storage', index 5, would turn its id from 705
 * into 706 and change its views and date as well. Even one added at the end of this literal shifts
 * the membership articles, which are pushed behind it.
 */
const helpArticles: HelpArticle[] = [
  about(
    'user-guide',
    'beginner-guide',
    ['Your first shipment, step by step', '第一次集运全攻略'],
    ['From the warehouse address to your door.', '从仓库地址到送货上门。'],
    [
      '<h2>1. Copy the warehouse address</h2><p>Give it to the seller as your delivery address, with your member number behind the name.</p>',
      '<h2>1. 复制仓库地址</h2><p>购物时填写为收货地址，并在姓名后加上会员编号。</p>',
    ],
    [
      '<h2>2. Add the tracking number</h2><p>As soon as the seller has sent the parcel.</p>',
      '<h2>2. 添加快递单号</h2><p>卖家发货后即可添加。</p>',
    ],
    [
      '<h2>3. Submit the shipment</h2><p>Tick the parcels that have arrived, and choose how they travel.</p>',
      '<h2>3. 提交运单</h2><p>勾选已到仓的包裹，并选择运输方式。</p>',
    ],
    airLink,
  ),
  about(
    'user-guide',
    'referral-guide',
    ['Bring friends, earn together', '推荐好友，一起赚'],
    ['How your referral link works.', '推荐链接如何使用。'],
  ),
  about(
    'user-guide',
    'services-and-agreement',
    ['Terms of Service', '服务条款'],
    ['What you and we agree on.', '你与我们之间的约定。'],
    [
      '<p>Parcels are kept free of charge for 30 days. Claims are made within 7 working days after the delivery.</p>',
      '<p>包裹可免费存放 30 天。理赔须在签收后 7 个工作日内提出。</p>',
    ],
  ),
  about(
    'user-guide',
    'privacy-policy',
    ['Privacy Policy', '隐私政策'],
    ['What we know of you, and why.', '我们保存哪些资料，以及原因。'],
  ),
  about(
    'parcel',
    'normal-and-sensitive-goods',
    ['Normal and sensitive goods', '普货与敏感货'],
    ['Batteries, liquids, food and brands travel differently.', '电池、液体、食品和品牌货的运输方式不同。'],
    [
      '<ul><li>Normal: clothes, shoes, furniture</li><li>Sensitive: batteries, liquids, cosmetics, food</li></ul>',
      '<ul><li>普货：衣服、鞋子、家具</li><li>敏感货：电池、液体、化妆品、食品</li></ul>',
    ],
  ),
  about(
    'parcel',
    'storage',
    ['Storage in the warehouse', '仓库存放'],
    ['Free of charge for 30 days.', '免费存放 30 天。'],
  ),
  about(
    'parcel',
    'wooden-frame',
    ['What a wooden frame costs', '木架费用'],
    ['For everything that must not break.', '适合所有怕摔的物品。'],
    chargesTable([
      ['0.1 m³', 'RM 18'],
      ['0.3 m³', 'RM 42'],
      ['0.5 m³', 'RM 65'],
    ]),
  ),
  about(
    'shipping',
    'air-freight-charges',
    ['Air freight charges', '空运费用'],
    ['5 to 7 days, charged by the kilogram.', '5 至 7 天，按公斤计费。'],
    chargesTable([
      ['1 kg', 'RM 19.50'],
      ['5 kg', 'RM 82.00'],
      ['10 kg', 'RM 155.00'],
    ]),
    remoteLink,
  ),
  about(
    'shipping',
    'sea-freight-charges',
    ['Sea freight charges', '海运费用'],
    ['14 to 21 days, the best choice for furniture.', '14 至 21 天，最适合家具。'],
    chargesTable([
      ['10 kg', 'RM 45.00'],
      ['30 kg', 'RM 118.00'],
      ['100 kg', 'RM 360.00'],
    ]),
    remoteLink,
  ),
  about(
    'shipping',
    'remote-area',
    ['Remote areas', '偏远地区'],
    ['Some postal codes cost a little more.', '部分邮编需额外收费。'],
    [
      '<p>Couriers charge a surcharge for places that are far from their depots. Type your postal code to see whether yours is one.</p><table class="table-remote-area"><tr><td>98000</td><td>Miri</td></tr></table>',
      '<p>快递对距离网点较远的地区收取附加费。输入邮编即可查询。</p><table class="table-remote-area"><tr><td>98000</td><td>Miri</td></tr></table>',
    ],
    [
      '<p>More about it from the <a href="https://www.example.org/post">postal service</a>.</p>',
      '<p>更多信息请查看<a href="https://www.example.org/post">邮政网站</a>。</p>',
    ],
  ),
  about(
    'payment',
    'payment-methods',
    ['Ways to pay', '付款方式'],
    ['Cards, online banking, e-wallets and your wallet.', '银行卡、网上银行、电子钱包和账户余额。'],
  ),
  about(
    'payment',
    'refunds',
    ['How refunds work', '退款说明'],
    ['Back to your wallet within three working days.', '三个工作日内退回钱包。'],
  ),
  about(
    'features',
    'one-click-import',
    ['Import your orders with one tap', '一键导入订单'],
    ['No more typing of tracking numbers.', '不必再手动输入单号。'],
    [
      '<p><button type="button" class="btn btn-primary">Try it on the web site</button></p>',
      '<p><button type="button" class="btn btn-primary">查看</button></p>',
    ],
  ),
]

/**
 * Each row is spread into about after the category, so the order has to stay handle, title,
 * summary. None of them has paragraphs.
 */
const membership: [handle: string, title: Texts, summary: Texts][] = [
  [
    'tutorial-add-address',
    ['How to use the warehouse address', '如何使用仓库地址'],
    ['Copy it line by line.', '逐行复制即可。'],
  ],
  [
    'tutorial-add-parcels-app',
    ['How to add parcels in the app', '如何在应用中添加包裹'],
    ['By hand, by photo or by import.', '手动、拍照或导入。'],
  ],
  [
    'tutorial-submit-shipment-app',
    ['How to submit a shipment', '如何提交运单'],
    ['Tick, choose, done.', '勾选、选择、完成。'],
  ],
  [
    'student-promotion',
    ['Students ship for less', '学生运费优惠'],
    ['Verify once, save all year.', '验证一次，全年优惠。'],
  ],
  [
    'cashback-taobao-tmall',
    ['Cashback on what you buy', '购物返利'],
    ['Open the shop through the app.', '通过应用打开商店。'],
  ],
  [
    'membership-and-benefits',
    ['Levels and their benefits', '会员等级与权益'],
    ['The more you ship, the less you pay.', '寄得越多，省得越多。'],
  ],
  ['birthday', ['A present on your birthday', '生日礼物'], ['Tell us the day once.', '填写一次生日即可。']],
  ['coins', ['Collect coins', '收集金币'], ['And turn them into coupons.', '兑换优惠券。']],
  ['clubs', ['Join a club', '加入俱乐部'], ['Groups get discounts.', '团体享折扣。']],
  ['pause', ['Pause your account', '暂停账户'], ['Nothing gets lost.', '资料不会丢失。']],
  [
    'language',
    ['Change the language', '更改语言'],
    ['English or Chinese, whenever you like.', '随时切换中英文。'],
  ],
  [
    'notifications',
    ['Choose your notifications', '选择通知'],
    ['Only what matters to you.', '只接收重要消息。'],
  ],
]
// Has to run at load, before requests look anything up. The 12 rows land behind the 13 articles
// above, at indexes 13 to 24, so 'tutorial-add-address' gets id 713.
helpArticles.push(...membership.map((one) => about('membership', ...one)))

export function describeHelp(c: Context, { category, handle, title, summary, body = [] }: HelpArticle) {
  // Goes by the handle alone, so handles must be unique across all categories: two articles
  // sharing one would both get the index of the first, and with it the same id, picture and date.
  const nth = helpArticles.findIndex((one) => one.handle === handle)
  const isPlain = body.length === 0
  // For 'air-freight-charges', index 7, this gives id 707, no picture because 7 % 4 is 3, 8200 -
  // 1190 = 7010 views and month 7 % 9 + 1 = 8. The remainder by 9 keeps the month to one digit, as
  // the fixed 0 before it requires. The last index, 24, still has 4120 views.
  return {
    id: 700 + nth,
    category_handle: category,
    handle,
    title: say(c, ...title),
    meta_description: say(c, ...summary),
    image_url: nth % 4 === 3 ? null : picture(nth * 31, '', 640, 320),
    url: `${webSite}/articles/${category}/${handle}`,
    total_view: 8200 - nth * 170,
    published_at: `2026-0${(nth % 9) + 1}-12 10:00:00`,
    content: `<p>${say(c, ...summary)}</p>${body.map((part) => say(c, ...part)).join('')}${
      isPlain
        ? say(c, `<p>New here? Begin with ${startLink[0]}.</p>`, `<p>新用户？请先看${startLink[1]}。</p>`)
        : ''
    }`,
  } satisfies Article & { content: string }
}
/**
 * May stand below describeHelp because that reads it when called, not when defined. Calling
 * describeHelp while the module is still loading, above this line, would throw.
 */
const startLink = link('user-guide/beginner-guide', 'your first shipment', '第一次集运全攻略')

/**
 * Both parts have to match: 'storage' is found under 'parcel', but under 'shipping' the result is
 * undefined, which the caller has to handle.
 */
export const findHelp = (category: string, handle: string) =>
  helpArticles.find((one) => one.category === category && one.handle === handle)

/** Those of one category, or all, in which the words stand. */
export function searchHelp(c: Context, wanted: string, category?: string) {
  const words = wanted.trim().toLowerCase()
  // Articles are described before they are matched, so the words are compared with title and
  // summary in the reader's own language; the paragraphs are not searched. ' COINS ' is trimmed
  // and lowered to 'coins' and finds 'Collect coins'. Several words have to occur together as one
  // phrase, and blank input matches everything in the category.
  return helpArticles
    .filter((article) => !category || article.category === category)
    .map((article) => describeHelp(c, article))
    .filter(({ title, meta_description }) => `${title} ${meta_description}`.toLowerCase().includes(words))
}

/** Postal codes that cost more. */
export const remoteAreas = [
  { postal_code: '98000', city: 'Miri', province: 'Sarawak', price: '12.00' },
  { postal_code: '88000', city: 'Kota Kinabalu', province: 'Sabah', price: '8.00' },
  { postal_code: '86800', city: 'Mersing', province: 'Johor', price: '5.00' },
]
