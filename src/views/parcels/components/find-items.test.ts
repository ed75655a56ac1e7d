/*
 * Checks which items a search finds, whatever its case, order and spare spaces.
 */
import { expect, test } from 'vitest'
import type { Language } from '@/i18n'
import { findItems } from './find-items'

const items = [
  { id: 1, name: 'Phone Accessories', name_en: '', keywords: 'case 充电器 手机壳' },
  { id: 2, name: 'Pet phones', name_en: '' },
  { id: 3, name: '机械手表', name_en: '', keywords: null },
]

// English words must all occur in one item, so "case phones" finds none. Chinese characters count
// singly: "手机" also finds 机械手表, where they stand apart.
test.each<[Language, string, number[]]>([
  ['en', '', [1, 2, 3]],
  ['en', 'PHONE case', [1]],
  ['en', ' phone  ', [1, 2]],
  ['en', 'case phones', []],
  ['zh', '手机', [1, 3]],
  ['zh', '壳 手 ', [1]],
  ['zh', '手鞋', []],
])('in "%s" the search "%s" finds %o', (language, search, found) =>
  expect(findItems(items, search, language).map(({ id }) => id)).toEqual(found),
)
