/*
 * Decodes built page addresses back into their HTML, and follows how a page closes with the effect
 * scope that opened it. `openInside` is mocked, so no page really opens.
 */
import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { openInside } from '@/phone/inside'
import { pageAddress, useInsidePage } from './inside-page'

vi.mock('@/phone/inside')

test.each(['<p>Pay</p>', '<p>付款 – Café 💳</p>'])('%s reaches its page whole', (html) => {
  const [, data] = pageAddress(html).split('data:text/html;base64,')
  const bytes = Uint8Array.from(atob(data!), (letter) => letter.charCodeAt(0))
  expect(new TextDecoder().decode(bytes)).toBe(html)
  // Without a mark, letters beyond the plain ones would be read as another writing.
  expect(bytes[0] === 0xef).toBe(html.includes('付'))
})

test('a page closes with its screen, also one that was still opening then', async () => {
  const closed = vi.fn()
  const scope = effectScope()
  const page = scope.run(useInsidePage)!
  vi.mocked(openInside).mockResolvedValue(closed)
  await page.open('https://pay.example/1')
  expect(closed).not.toHaveBeenCalled()
  // Not awaited, so the scope ends while `openInside` is pending; `open` then closes the page
  // itself, which is the second call of `closed`.
  const opening = page.open('https://pay.example/2')
  scope.stop()
  await opening
  expect(closed).toHaveBeenCalledTimes(2)
  // Once the scope is over, `open` returns before it asks for a page.
  await page.open('https://pay.example/3')
  expect(openInside).toHaveBeenCalledTimes(2)
})
