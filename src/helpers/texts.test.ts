/*
 * Holds the clock at one moment, 01:00 on 8 January 2026, so that relative dates read the same on
 * every run, then reads one table of dates in English and again in Chinese.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useLanguage } from '@/i18n'
import { date, getAddressName, totalLikes } from './texts'

test.each([
  [0, ''],
  ['0', ''],
  [999, 999],
  [1000, '1.0K'],
  [1500, '1.5K'],
  [999_999, '1000.0K'],
  [1_500_000, '1.5M'],
])('%o likes are shown as %o', (count, shown) => expect(totalLikes(count)).toBe(shown))

test('a company stands before the name', () => {
  expect(getAddressName({ company: 'Lim & Sons', name: 'Mei' })).toBe('Lim & Sons ( Mei )')
  expect(getAddressName({ company: '', name: 'Mei' })).toBe('Mei')
})

beforeEach(async () => {
  await useLanguage('en')
  vi.useFakeTimers({ now: new Date('2026-01-08T01:00:00'), toFake: ['Date'] })
})
afterEach(() => vi.useRealTimers())

/**
 * Calendar days decide, not hours: 23:30 the evening before is "Yesterday" after only 90 minutes.
 * A day still to come shows today's date.
 */
const dates: [string | null, string, string][] = [
  [null, '2026-01-08', '2026-01-08'],
  ['2026-01-08 00:10:00', 'an hour ago', '1 小时前'],
  ['2026-01-08 04:00:00', 'in 3 hours', '3 小时内'],
  ['2026-01-07 23:30:00', 'Yesterday 23:30', '昨天 23:30'],
  ['2026-01-07 00:00:00', 'Yesterday 00:00', '昨天 00:00'],
  ['2026-01-03 01:00:00', '5 days ago', '5 天前'],
  ['2026-01-02 23:59:00', '01-02 23:59', '01-02 23:59'],
  ['2025-12-31 08:05:00', '2025-12-31 08:05', '2025-12-31 08:05'],
  ['2026-01-09 00:00:00', '2026-01-08', '2026-01-08'],
]

test('a date is told by the calendar day, in the language of the app', async () => {
  expect(dates.map(([value]) => date(value))).toEqual(dates.map(([, english]) => english))
  await useLanguage('zh')
  // The first Chinese date only starts loading the words.
  await vi.waitFor(() =>
    expect(dates.map(([value]) => date(value))).toEqual(dates.map(([, , chinese]) => chinese)),
  )
})
