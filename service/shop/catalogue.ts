/*
 * Computes products from their numbers instead of storing them. The remainder of `source_id` gives
 * a place, the place gives a kind of goods and a make, and price, seller, pictures and variants
 * follow from these. `brief` does this first step, and the functions for options, variants, price
 * tiers and descriptions build on its result, which `describeProduct` gathers for the product
 * page. Nothing is random, so the same offer gives the same product each time, and carts need to
 * keep only the offer and the variant's key.
 */
import { twoDecimals } from '../../src/records/money'
import type { InspectionRule, OptionGroup, PriceTier, ShopProduct, Variant } from '../../src/records/product'
import type { Platform } from '../../src/records/shop-link'
import { goodsPhoto, kinds, type Words } from './goods'

/** 0 for English, 1 for Chinese. */
export type Language = 0 | 1

/** A product of a platform: each offers the same kinds of goods, in many makes. */
export interface Offer {
  source: Platform
  source_id: string
}

export const exchangeRate = 1.55
export const inspectionRules: InspectionRule[] = [
  [50, 0],
  [200, 5],
  [1000, 10],
  [9999, 15],
]

/** How many products each platform has; every number that it gives to one leaves its place as the remainder. */
export const productCount = 1200
/**
 * Each base has to be a multiple of `productCount`, or the remainder would no longer be the place:
 * 684,000,000,000 is 1200 times 570,000,000. The count must also not exceed 10,000, the room that
 * `productId` leaves each platform.
 */
const firstIds: Record<Platform, number> = {
  taobao: 684_000_000_000,
  tmall: 708_000_000_000,
  '1688': 612_000_000_000,
  PDD: 552_000_000_000,
  douyin: 360_000_000_000,
}
/**
 * Integer-like keys are listed first in JavaScript, so the order is 1688, taobao, tmall, PDD,
 * douyin. Sellers and product ids are computed from these positions, so a new platform can shift
 * them.
 */
const sources = Object.keys(firstIds) as Platform[]

/**
 * The reverse of `placeOf` for places below `productCount`: place 12 on taobao becomes
 * `684000000012`.
 */
export const offerAt = (source: Platform, place: number): Offer => ({
  source,
  source_id: String(firstIds[source] + place),
})

/** Any number is a product, so that a link from a real platform shows something too. */
const placeOf = ({ source_id }: Offer) => Number(source_id) % productCount

/**
 * The rate is yuan per ringgit, so it divides: 100 yuan are 64.52 ringgit.
 */
export const toRinggit = (yuan: number) => Number((yuan / exchangeRate).toFixed(2))

const makes: Words[] = [
  ['', ''],
  ['New this season: ', '当季新款 '],
  ['Bestseller: ', '热销 '],
  ['Gift idea: ', '送礼佳选 '],
  ['Students’ favourite: ', '学生党推荐 '],
  ['Direct from the maker: ', '源头工厂 '],
]
const stores: Words[] = [
  ['Nuandong Store', '暖冬旗舰店'],
  ['Xingye Living', '星野生活馆'],
  ['Qinghe Trading', '清禾商贸'],
  ['Little Harbour', '小港口杂货铺'],
  ['Yunduo Select', '云朵优选'],
]

/** What lists tell about a product. */
export function brief(offer: Offer, language: Language) {
  const place = placeOf(offer)
  const kind = kinds[place % kinds.length]!
  // The kind changes with each place and the make after a full round of kinds. With ten kinds,
  // place 23 would be kind 3 in make 2.
  const make = Math.floor(place / kinds.length)
  // Six price levels, from 0.85 to 1.15 of the kind's price: at 100, make 2 costs 97.
  const price = Number((kind.price * (0.85 + (make % 6) * 0.06)).toFixed(1))
  // Place 4 on taobao gives (12 + 1) % 5 = 3, hence `seller_id` 8113. The tens hold the platform,
  // so a store of the same name on two platforms has two ids; this works while there are at most
  // ten stores.
  const seller = (place * 3 + sources.indexOf(offer.source)) % stores.length
  return {
    ...offer,
    kind,
    make,
    price,
    name: makes[make % makes.length]![language] + kind.name[language],
    image: goodsPhoto(kind.category, 25 + (make % 6) * 47 + kinds.indexOf(kind) * 31),
    shop_name: stores[seller]![language],
    seller_id: 8100 + sources.indexOf(offer.source) * 10 + seller,
    /** The wholesale platform sells by the lot. */
    min_order: offer.source === '1688' ? 2 : null,
    is_blocked: kind.category === 'Food',
  }
}
export type Brief = ReturnType<typeof brief>

const optionGroups = ({ kind, make }: Brief, language: Language) =>
  Object.fromEntries(
    kind.groups.map(({ name, options, isShown }, group): [string, OptionGroup] => {
      // Groups are numbered 10, 20 and so on, and options from 1. `variantsOf` and `variantWords`
      // count the same way, so the three must change together.
      const option_type = String((group + 1) * 10)
      const offered = options.map((option, index) => ({
        id: `${option_type}-${index + 1}`,
        option_type,
        option_id: index + 1,
        name: option[language],
        img: isShown ? goodsPhoto(kind.category, 25 + (make % 6) * 47 + index * 83) : null,
      }))
      return [option_type, { name: name[language], options: offered }]
    }),
  )

/** Every combination of the options; some are sold out, and the later ones cost a little more. */
export function variantsOf({ kind, price, make }: Brief): Record<string, Variant> {
  if (kind.groups.length === 0) return {}
  // Starts from one empty combination and extends it group by group, so the last group varies
  // fastest: three and two options give [1,1], [1,2], [2,1] and so on, six in all. Stock depends
  // on this order through `nth`.
  const combinations = kind.groups.reduce<number[][]>(
    (all, { options }) => all.flatMap((one) => options.map((_, index) => [...one, index + 1])),
    [[]],
  )
  return Object.fromEntries(
    combinations.map((options, nth) => {
      // The pairs become the variant's key: options 1 and 3 give `10:1;20:3`. Cart lines keep this
      // text as `sku`, so a change of format would orphan them.
      const ids = Object.fromEntries(options.map((option, group) => [String((group + 1) * 10), option]))
      const properties = Object.entries(ids)
        .map((pair) => pair.join(':'))
        .join(';')
      // Only the last group raises the price, by about 3% a step but at least 1 yuan. At 97 yuan
      // its third option costs 97 + 2 × 3 = 103.
      const yuan = price + (options.at(-1)! - 1) * Math.max(Math.round(price * 0.03), 1)
      // The last of the first options is sold out altogether.
      const isSoldOut =
        combinations.length > 1 &&
        (nth % 7 === 5 || (make % 2 === 0 && options[0] === kind.groups[0]!.options.length))
      // Stock runs from 20 to 99, for example 20 + 39 = 59 for `nth` 3. Zero means sold out, which
      // befalls every seventh combination from the sixth on, but never a product's only variant.
      return [
        properties,
        {
          properties,
          ids,
          quantity: isSoldOut ? 0 : 20 + ((nth * 13) % 80),
          origin_price: twoDecimals(yuan),
          myr_price: twoDecimals(toRinggit(yuan)),
        },
      ]
    }),
  )
}

function tiers({ source, price }: Brief): PriceTier[] {
  if (source !== '1688') return []
  // A product at 100 yuan costs 100 from 2 pieces, 92 from 10 and 85 from 50. The first step
  // equals the `min_order` that `brief` sets.
  const steps: [from: number, share: number][] = [
    [2, 1],
    [10, 0.92],
    [50, 0.85],
  ]
  return steps.map(([startQuantity, share]) => {
    const yuan = Number((price * share).toFixed(2))
    return { startQuantity, price: yuan, myr_price: toRinggit(yuan) }
  })
}

const qualities: [name: Words, value: Words][] = [
  [
    ['Origin', '产地'],
    ['Guangdong, China', '中国广东'],
  ],
  [
    ['Season', '上市时间'],
    ['Autumn 2025', '2025年秋季'],
  ],
  [
    ['Warranty', '售后'],
    ['7 days return', '7天无理由退换'],
  ],
]

/** Some sellers write, others send pictures. */
function description(about: Brief, language: Language) {
  // The result has two shapes: a list of three picture addresses here, one string of HTML below.
  if (about.source !== 'taobao' && about.source !== 'tmall')
    return [0, 120, 240].map((turn) => goodsPhoto(about.kind.category, 25 + (about.make % 6) * 47 + turn))
  const lines = {
    0: ['Made with care and checked before it leaves us.', 'Sent within 48 hours.'],
    1: ['用心制作，发货前逐件检查。', '48小时内发货。'],
  }[language]
  return `<p><b>${about.name}</b></p>${lines.map((line) => `<p>${line}</p>`).join('')}<p><img src="${about.image}" alt=""></p>`
}

/** A product as its page shows it. */
export function describeProduct(
  offer: Offer,
  language: Language,
): Omit<ShopProduct, 'is_favourite' | 'cart_quantity'> {
  const about = brief(offer, language)
  const { kind, make, price, name, image, min_order, is_blocked } = about
  const skus = variantsOf(about)
  // The first hue is the one `brief` used for `image`, so it is skipped when the gallery is put
  // together.
  const hues = [25 + (make % 6) * 47 + kinds.indexOf(kind) * 31, 190 + (make % 6) * 47, 310 + (make % 6) * 47]
  // `item.skus` carries just the first variant, or none, while `item.data.skus` holds them all by
  // key.
  return {
    id: productId(offer),
    is_blocked,
    min_order,
    exchange_rate: exchangeRate,
    check_service_rules: inspectionRules,
    mercato_link: `https://www.lumora.example/mercato/${offer.source}-${offer.source_id}`,
    product_link: productLink(offer),
    item: {
      source_id: offer.source_id,
      name,
      images: [image, ...hues.slice(1).map((hue) => goodsPhoto(kind.category, hue))],
      video: kind.name[0].startsWith('Wireless') ? 'data:video/mp4;base64,' : null,
      description: description(about, language),
      props: Object.fromEntries(qualities.map(([quality, value]) => [quality[language], value[language]])),
      properties: optionGroups(about, language),
      skus: Object.values(skus).slice(0, 1),
      data: { skus },
      price_range: tiers(about),
      cny_price: price,
      myr_price: toRinggit(price),
    },
  }
}

/** The shop's own number for it. */
export const productId = (offer: Offer) => 1_000_000 + sources.indexOf(offer.source) * 10_000 + placeOf(offer)

export function productLink({ source, source_id }: Offer) {
  const links: Record<Platform, string> = {
    taobao: 'https://item.taobao.com/item.htm?id=',
    tmall: 'https://detail.tmall.com/item.htm?id=',
    '1688': 'https://detail.1688.com/offer/',
    PDD: 'https://mobile.yangkeduo.com/goods.html?goods_id=',
    douyin: 'https://haohuo.jinritemai.com/views/product/item2?id=',
  }
  // On 1688 the number is part of the path and needs the ending; the other links take it as a
  // query parameter.
  return `${links[source]}${source_id}${source === '1688' ? '.html' : ''}`
}

/** The options of a variant in words. */
export function variantWords(about: Brief, key: string | null, language: Language): string {
  // A null or unknown key leaves no ids, so no option is found below and the text comes out empty.
  const ids = key ? (variantsOf(about)[key]?.ids ?? {}) : {}
  return about.kind.groups
    .flatMap(({ name, options }, group) => {
      // Option ids count from 1 and the array from 0: `10:2` means the second option of the first
      // group. A missing id becomes NaN and finds nothing, and `flatMap` drops the empty list.
      const option = options[Number(ids[(group + 1) * 10]) - 1]
      return option ? `${name[language]}: ${option[language]}` : []
    })
    .join('; ')
}
