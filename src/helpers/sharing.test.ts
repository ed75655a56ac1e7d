/*
 * Checks what is handed to the phone's share function for an empty link, a link alone and a link
 * with a text.
 */
import { expect, test, vi } from 'vitest'
import { share } from '@/phone/outside'
import { socialSharing } from './sharing'

vi.mock('@/phone/outside')

test('a link is shared, with a text before it; without one nothing opens', () => {
  // Every call rejects; left uncaught, that would fail the run.
  vi.mocked(share).mockRejectedValue(new Error('cancelled'))
  socialSharing('')
  socialSharing('https://lumora.example/a')
  socialSharing('https://lumora.example/a', 'Look')
  const dialogTitle = 'You can also share to'
  expect(vi.mocked(share).mock.calls).toEqual([
    [{ dialogTitle, url: 'https://lumora.example/a' }],
    [{ dialogTitle, url: 'https://lumora.example/a', text: 'Look\n\n' }],
  ])
})
