/*
 * Plays the part of the platforms' search: it offers popular goods, searches by words and resolves
 * links. Products aren't stored; each is worked out from a platform and a place number, so the
 * same request leads to the same goods.
 */
import { type Platform, readShopLink } from '../../src/records/shop-link'
import { pageOf } from '../rewards/pages'
import { brief, type Language, offerAt, productCount, productLink } from './catalogue'
import { kinds, type Words } from './goods'

const popularPage = 12
const popularPages = 4
const popularSources: Platform[] = ['taobao', 'tmall', '1688', 'PDD']

/**
 * Each pair matches at least one entry of `kinds` in either language; keep that true when the
 * goods change.
 */
export const samples: Words[] = [
  ['Hooded sweatshirt', '连帽卫衣'],
  ['Earphones', '蓝牙耳机'],
  ['Backpack', '双肩包'],
  ['Phone case', '手机壳'],
  ['Yoga mat', '瑜伽垫'],
  ['Storage', '收纳盒'],
  ['Planner', '手账本'],
]

/**
 * Pages count from 1: page 2 covers places 12 to 23. Page 4 sets `halfEnd`, and `end` follows from
 * page 5, which still brings items.
 */
export function popular(page: number, language: Language) {
  const start = (page - 1) * popularPage
  const places = Array.from({ length: popularPage }, (_, nth) => start + nth)
  return {
    popular_items: places.map((place) => {
      // Platforms take turns, so place 13 comes from tmall.
      const offer = offerAt(popularSources[place % popularSources.length]!, place)
      const { source, source_id, image, name, price } = brief(offer, language)
      return { id: place + 1, source, source_id, image, name, cny_price: price.toFixed(2) }
    }),
    end: page > popularPages,
    halfEnd: page >= popularPages,
  }
}

const pageLength = 40

/** A platform lists what fits the words, then what it thinks is near enough. */
export function search(words: string, source: Platform, page: number, sort: string, language: Language) {
  // A final 's' is cut so that plurals match: 'shoes' looks for 'shoe'.
  const wanted = words
    .toLowerCase()
    .split(/\s+/)
    .filter(Boolean)
    .map((word) => word.replace(/s$/, ''))
  // One fitting word is enough, in either language or in the category: 'phone case' also brings up
  // earphones.
  const isMeant = ({ name, category }: (typeof kinds)[number]) =>
    wanted.some((word) => [...name, category].join(' ').toLowerCase().includes(word))
  const meant = kinds.map(isMeant)
  if (!meant.includes(true)) return { items: [], half: pageLength / 2, end: true, halfEnd: true }

  const all = Array.from({ length: productCount }, (_, place) => place)
  const fits = (place: number) => meant[place % kinds.length]
  // Nothing is left out; places that don't fit merely come after those that do.
  const found = [...all.filter(fits), ...all.filter((place) => !fits(place))].map((place) =>
    brief(offerAt(source, place), language),
  )
  // A leading underscore asks for the reverse: 'bid2' puts the cheapest first, '_bid2' the
  // dearest. Sorting covers the whole list, so goods that don't fit can move to the front.
  const by = sort.replace('_', '')
  if (by === 'bid2') found.sort((one, other) => one.price - other.price)
  else if (by === 'sale' || by === 'credit') found.sort((one, other) => (one.make % 11) - (other.make % 11))
  if (sort.startsWith('_')) found.reverse()

  const { rows, ...ends } = pageOf(found, String(page), pageLength)
  return {
    items: rows.map((one) => ({
      num_iid: one.source_id,
      title: one.name,
      pic_url: one.image,
      price: one.price.toFixed(2),
      detail_url: productLink(one),
    })),
    half: pageLength / 2,
    ...ends,
  }
}

/** Follows a link that the phone can't read by itself. */
export function resolve(text: string) {
  const link = readShopLink(text)
  if (!link?.source) return { message: 'invalid' }
  // Adding up the character codes ties a text to one place, so the same link leads to the same
  // product each time.
  const place = [...text].reduce((sum, letter) => sum + letter.charCodeAt(0), 0) % productCount
  return link.source_id ? link : offerAt(link.source, place)
}
