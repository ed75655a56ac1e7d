/*
 * Checks how a shop and its item id are read from a link, whether it stands alone or inside shared
 * text. Three outcomes are told apart: text without a link gives undefined, a link to no known
 * shop gives an empty object, and a shop's link gives its source, with an id where one can be
 * read.
 */
import { expect, test } from 'vitest'
import { readShopLink } from './shop-link'

// The host decides on the shop, so a shop's name in another site's query counts for nothing. An id
// that is not in the expected form, such as one with path steps in it, is left out while the
// source stays.
test.each([
  ['Taobao', 'https://item.taobao.com/item.htm?spm=a21.1&id=680012345678&skuId=5', 'taobao', '680012345678'],
  ['Taobao, phone', 'https://h5.m.taobao.com/awp/core/detail.htm?id=680012345678', 'taobao', '680012345678'],
  ['Taobao, in the path', 'http://world.taobao.com/item/680012345678.htm', 'taobao', '680012345678'],
  ['Taobao, an id that is no number', 'https://item.taobao.com/item.htm?id=x1', 'taobao', undefined],
  ['Tmall', 'https://detail.tmall.com/item.htm?id=710098765432&rn=1', 'tmall', '710098765432'],
  ['Taobao international', 'https://m.intl.taobao.com/detail/detail.html?id=71009', 'tmall', '71009'],
  ['Pinduoduo', 'https://mobile.yangkeduo.com/goods.html?goods_id=5550123', 'PDD', '5550123'],
  ['Pinduoduo, its newer ids', 'https://mobile.yangkeduo.com/goods2.html?goods_id=Y9_2-x', 'PDD', 'Y9_2-x'],
  [
    'an id that leads elsewhere',
    'https://mobile.yangkeduo.com/goods.html?goods_id=../../member',
    'PDD',
    undefined,
  ],
  ['Douyin', 'https://haohuo.jinritemai.com/ecommerce/trade/detail/index.html?id=3650', 'douyin', '3650'],
  ['Douyin, short', 'https://v.douyin.com/iRNBho6/', 'douyin', undefined],
  ['1688', 'https://m.1688.com/offer/1.html?offerId=6123', '1688', '6123'],
  ['1688, in the path', 'https://detail.1688.com/offer/612345.html?spm=a', '1688', '612345'],
  ['Taobao, short', 'https://m.tb.cn/h.5xAbCd?tk=Zx1', 'taobao', undefined],
  ['Tmall, short', 'https://e.tb.cn/h.5xAbCd?sm=1f', 'tmall', undefined],
  ['any other site', 'https://www.example.com/item.htm?id=1&from=item.taobao.com', undefined, undefined],
  ['no address at all', 'https://', undefined, undefined],
])('a link is read: %s', (_, link, source, source_id) => {
  // toEqual treats an undefined source_id like an absent one, so these rows do not tell the two
  // apart.
  expect(readShopLink(link)).toEqual(source ? { source, source_id } : {})
})

test('the link is found in what a shopping app shares', () => {
  const text = '【淘宝】包邮 https://item.taobao.com/item.htm?id=6800 「加厚卫衣」点击链接直接打开'
  expect(readShopLink(text)).toEqual({ source: 'taobao', source_id: '6800' })
  // Here the link follows the Chinese words without a space.
  expect(readShopLink('看看这个https://detail.tmall.com/item.htm?id=71 吧')).toMatchObject({
    source_id: '71',
  })
})

// Neither the word "https" nor a bare host with an id is enough.
test.each(['hoodie', 'https wool', '', 'item.taobao.com id=5'])('words are no link: "%s"', (text) => {
  expect(readShopLink(text)).toBeUndefined()
})
