/*
 * Checks the small rules by which community posts are shown: moderation state, popularity, author,
 * income, pictures, prices, badges and avatars. Most cases feed a value in another form, such as
 * text for a number, or leave it out, since the fields are optional and may come either way.
 */
import { expect, test } from 'vitest'
import { avatarOf } from './comment'
import {
  earnings,
  isByAuthor,
  isHot,
  isRejected,
  marketplaceOf,
  picturesOf,
  priceBefore,
  typeBadge,
} from './post'

// The status counts as number or text, and a hidden post no longer asks for mending.
test.each([
  [{ status: -1 }, true],
  [{ status: '-1', is_hide: 0 as const }, true],
  [{ status: -1, is_hide: true }, false],
  [{ status: 1 }, false],
  [{}, false],
])('a post with %o asks to be mended: %o', (post, rejected) =>
  expect(isRejected({ id: 1, ...post })).toBe(rejected),
)

test('a post is hot from 5000 views on', () => {
  expect(isHot({ id: 1, total_view: 4999 })).toBe(false)
  expect(isHot({ id: 1, total_view: 5000 })).toBe(true)
})

test('the author is known by the number, however it is written', () => {
  expect(isByAuthor({ id: 1, member_id: '0123' }, { member_id: 123 })).toBe(true)
  expect(isByAuthor({ id: 1, member_id: 123 }, { member_id: 124 })).toBe(false)
  // Two missing authors must not pass for the same one.
  expect(isByAuthor({ id: 1 }, {})).toBe(false)
})

// '0.00' is a truthy text, so it has to be compared as a number. '1,250.00' converts to NaN, which
// isn't 0, and is shown as it stands.
test.each([
  [undefined, undefined],
  [0, undefined],
  ['0.00', undefined],
  ['12.50', 'MYR 12.50'],
  ['1,250.00', 'MYR 1,250.00'],
])('an income of %o is shown as %o', (total_income, shown) =>
  expect(earnings({ id: 1, total_income })).toBe(shown),
)

// A single picture keeps its `.thumb.` address; from two on each becomes full size, and an empty
// entry gets the drawn square.
test.each([
  [undefined, ['static/no_image.png']],
  [null, ['static/no_image.png']],
  [['a.thumb.jpg'], ['a.thumb.jpg']],
  [
    ['a.thumb.jpg', '', 'c.jpg'],
    ['a.jpg', 'static/empty-square.png', 'c.jpg'],
  ],
])('of the pictures %o are shown %o', (images, shown) => expect(picturesOf({ id: 1, images })).toEqual(shown))

test('a price is struck through only when it was another one', () => {
  // 12.5 and '12.50' are the same price once converted.
  expect(priceBefore({ id: 1, price: 12.5, price_original: '12.50' })).toBeUndefined()
  expect(priceBefore({ id: 1, price: 12.5 })).toBeUndefined()
  expect(priceBefore({ id: 1, price: 12.5, price_original: 15 })).toBe(15)
})

test('badges stay away where nothing is known', () => {
  expect(typeBadge({ id: 1, type: 'article' })).toBeUndefined()
  expect(typeBadge({ id: 1, type: 'article' }, 'feed')).toBe('community.tab.article')
  // 0 is a known marketplace, unlike a missing value.
  expect(marketplaceOf({ id: 1, is_tmall: 0 })).toBe('community.new.link.taobao')
  expect(marketplaceOf({ id: 1 })).toBeUndefined()
})

test('who has no picture gets a drawn one', () => {
  expect(avatarOf({ avatar: 'me.jpg', gender: 'F' })).toBe('me.jpg')
  expect(avatarOf({ avatar: '', gender: 'F' })).toBe('static/avatar_girl.png')
  expect(avatarOf({}, { unknown: 'static/avatar_girl.png' })).toBe('static/avatar_girl.png')
  // The given fallback serves only when the gender is unknown.
  expect(avatarOf({ gender: 'M' }, { unknown: 'static/avatar_girl.png' })).toBe('static/avatar_boy.png')
})
