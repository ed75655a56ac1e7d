/*
 * Checks the order of the notice labels and the number on a label's badge.
 */
import { expect, test } from 'vitest'
import { newNotices, noticeLabels } from './article'

test('labels stand in the order of the service, or in the known one where the phone lost it', () => {
  const labels = { zebra: 'Zebra', news: 'News', all: 'All', holiday: 'Holiday' }
  const keys = (isUnordered: boolean) => noticeLabels(labels, isUnordered).map(({ key }) => key)
  expect(keys(false)).toEqual(['zebra', 'news', 'all', 'holiday'])
  // A label outside the known list, such as "zebra", goes last.
  expect(keys(true)).toEqual(['all', 'holiday', 'news', 'zebra'])
  expect(noticeLabels(undefined, false)).toEqual([])
})

// A zero under the key counts as found, so the text isn't tried; 12 is capped at 9.
test.each([
  [{ news: 3 }, 3],
  [{ News: 12 }, 9],
  [{ news: 0, News: 5 }, 0],
  [{}, 0],
])('with the counts %o the badge of "News" shows %i', (counts: Record<string, number>, shown) =>
  expect(newNotices(counts, { key: 'news', text: 'News' })).toBe(shown),
)
