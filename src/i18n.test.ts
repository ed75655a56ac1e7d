/*
 * Compares the English and Chinese tables with each other, then checks how `t` finds and fills a
 * text and how the starting language is chosen. Each test begins in English, as the language is
 * shared by the whole module.
 */
import { beforeEach, expect, test } from 'vitest'
import { exists, locale, startTranslations, t, useLanguage } from './i18n'
import en from './locale/en.json'
import zh from './locale/zh.json'

beforeEach(() => useLanguage('en'))

/**
 * Both lists must match exactly: a key added to one table alone fails the test, and so does a
 * listed key that has since been given its other text.
 */
const onlyEnglish = [
  'mercato_mall.procurio',
  'my_cards.bank_accounts.bank_empty',
  'shipments.shipments_details.pending',
  'shipments.shipments_details.pending_sub',
  'shipments.shipments_details.shipping_cost_details.all_freight_fuel_cost',
  'special_notice.parcel_lost.title',
  'special_notice.parcel_lost.desc',
  'mercato_order_details.charge_weight',
]
const onlyChinese = [
  'add_local_shipment.tnc5',
  'job_application.detail',
  'login.wallet_topup.button',
  'login.wallet_topup.payment_method.title',
  'login.wallet_topup.subtotal',
  'login.wallet_topup.tax',
  'login.wallet_topup.title',
  'login.wallet_topup.total',
  'shipments.shipments_details.shipping_cost_details_sub',
  'shop.procurio',
  'tickets.loading',
]
/** The Chinese text leaves the name out on purpose. */
const otherPlaceholders = ['auth.failed_type.account_connected']

/**
 * Flattens a table into pairs of full key and text: `{ common: { like: 'x' } }` gives
 * `['common.like', 'x']`.
 */
function texts(table: object, before = ''): [string, unknown][] {
  return Object.entries(table).flatMap(([name, value]) =>
    typeof value === 'object' ? texts(value, `${before}${name}.`) : [[`${before}${name}`, value]],
  )
}

test('both tables hold the same keys, texts and placeholders, but for the known differences', () => {
  const [english, chinese] = [new Map(texts(en)), new Map(texts(zh))]
  expect([...english.keys()].filter((key) => !chinese.has(key)).sort()).toEqual([...onlyEnglish].sort())
  expect([...chinese.keys()].filter((key) => !english.has(key)).sort()).toEqual([...onlyChinese].sort())
  expect([...english.values(), ...chinese.values()].filter((text) => typeof text !== 'string')).toEqual([])

  // Sorted, since the two languages may name the same placeholders in a different order.
  const placeholders = (text: unknown) =>
    String(text)
      .match(/%\{\w+\}/g)
      ?.sort()
      .join() ?? ''
  const different = [...english].filter(
    ([key, text]) => chinese.has(key) && placeholders(text) !== placeholders(chinese.get(key)),
  )
  expect(different.map(([key]) => key).filter((key) => !otherPlaceholders.includes(key))).toEqual([])
})

test('a text comes from the current language, else from the English table, else it is the key', async () => {
  // English doesn't fall back to Chinese, and `common` is a group of texts rather than a text, so
  // each key comes back as it is.
  expect([t('tickets.loading'), t('swal.text.123'), t('common')]).toEqual([
    'tickets.loading',
    'swal.text.123',
    'common',
  ])
  await useLanguage('zh')
  expect([t('common.like'), t('mercato_mall.procurio')]).toEqual(['赞', en.mercato_mall.procurio])
  // `exists` asks the current table only, even where `t` would find an English text.
  expect([exists('common.like'), exists('mercato_mall.procurio')]).toEqual([true, false])
  expect(t('add_local_shipment.tnc5')).toBe('')
})

test('placeholders are filled with what is given; every other sign is plain', () => {
  expect(t('swal.text.deleted', { name: t('common.parcel') })).toBe('Parcel was successfully deleted.')
  // Without values the placeholder stays; with values that lack its name it is left blank.
  expect(t('swal.text.deleted')).toBe('%{name} was successfully deleted.')
  expect(t('swal.text.deleted', { other: 1 })).toBe(' was successfully deleted.')
  expect(t('community.reply_to')).toBe('Reply to @')
})

// A stored language wins over the phone's. Any kind of Chinese on the phone starts in `zh`, Malay
// in English.
test.each([
  [null, 'zh-TW', 'zh'],
  [null, 'ms-MY', 'en'],
  ['', 'zh-CN', 'zh'],
  ['en', 'zh-CN', 'en'],
])('stored %o on a phone in %s starts in %s', async (stored, phone, language) => {
  localStorage.clear()
  if (stored !== null) localStorage.setItem('defaultLanguage', stored)
  // `navigator.language` can't simply be assigned, and `configurable` lets the next row define it
  // again.
  Object.defineProperty(navigator, 'language', { value: phone, configurable: true })
  await startTranslations()
  expect(locale.value).toBe(language)
})

test('a member whose language the app lacks changes nothing', async () => {
  await useLanguage('zh')
  await useLanguage('ms')
  expect([locale.value, localStorage.getItem('defaultLanguage')]).toEqual(['zh', 'zh'])
})
