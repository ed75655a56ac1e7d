/*
 * Plays a sign-in, a sign-out and a second sign-in through the live chat, and reads what lands in
 * the queue on `window.$crisp`. Its steps share the module's speaker and the store's flag, so
 * their order matters.
 */
import { expect, test, vi } from 'vitest'
import { store } from '@/store'
import { endLiveChat, startLiveChat } from './live-chat'

const commands = () => [...(window.$crisp as unknown as [string, string, unknown[]?][])]
const names = () => commands().flatMap(([, name, values]) => (name === 'user:nickname' ? values : []))

test('the chat is brought once and speaks for whoever is signed in, however late it is ready', () => {
  // Nothing reaches the document, so no script loads and the queue stays the plain array that
  // `commands` spreads.
  const bring = vi.spyOn(document.head, 'append').mockImplementation(() => {})
  store.setMember({ id: 'LU1', full_name: 'Mei', phone: '60125550100' })
  startLiveChat()
  startLiveChat()
  expect(commands()).toEqual([])
  // The first introduction waits for this call, which reads the member from the store only then.
  window.CRISP_READY_TRIGGER!()
  startLiveChat()
  expect(names()).toEqual(['[LU1] Mei'])
  expect(commands()[1]).toEqual(['set', 'user:phone', ['+60125550100']])

  endLiveChat()
  store.setMember({ id: 'LU2', full_name: 'Adam', crisp_token: 'second' })
  startLiveChat()
  expect(names()).toEqual(['[LU1] Mei', '[LU2] Adam'])
  expect(window.CRISP_TOKEN_ID).toBe('second')
  expect(bring).toHaveBeenCalledTimes(1)
})
