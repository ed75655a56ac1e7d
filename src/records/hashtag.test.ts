/*
 * Checks how hashtags are found, cut and completed in a text, in Latin and in Chinese writing.
 */
import { expect, test } from 'vitest'
import { cutTags, hashtagsIn, typedTag, withKeyword } from './hashtag'

// An empty text means that a "#" was just typed, undefined that no tag is open; a caller has to
// tell them apart.
test.each([
  ['', undefined],
  ['A lamp', undefined],
  ['A lamp #', ''],
  ['A lamp #lam', 'lam'],
  ['A lamp #lamp ', undefined],
  ['A lamp #lamp,', undefined],
  ['A lamp #lamp\n', undefined],
  ['台灯 #台灯，', undefined],
  ['#lamp and more', undefined],
  ['a#b#c', 'c'],
])('in %j the tag %j is being typed', (text, tag) => expect(typedTag(text)).toBe(tag))

/**
 * One letter over the limit of 30, so slice(1) gives the expected length.
 */
const long = 'x'.repeat(31)
test.each([
  [`A #${long}`, `A #${long.slice(1)}`],
  [`#${long}\nstays, #b`, `#${long.slice(1)}\nstays, #b`],
  [`#${long}，后面`, `#${long.slice(1)}，后面`],
  [`${long} no tag`, `${long} no tag`],
])('%j is cut to %j', (text, cut) => expect(cutTags(text)).toBe(cut))

// The hyphen goes before capitals are set, so "3d-print" is one run that starts with a digit and
// stays small.
test.each([
  ['New #iph', 'iphone 15', 'New #Iphone15 '],
  ['#a, then #', '台灯note', '#a, then #台灯Note '],
  ['Line\n#3', '3d-print', 'Line\n#3dprint '],
  ['#x', 'y'.repeat(40), `#Y${'y'.repeat(29)} `],
])('%j with %j is %j', (text, keyword, result) => expect(withKeyword(text, keyword)).toBe(result))

test('all tags of a text', () =>
  expect(hashtagsIn('#one #two，#三 # and one more#four')).toEqual(['one', 'two', '三', 'four']))
