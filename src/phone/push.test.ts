/*
 * Checks that events still reach the app's handlers when one push service rejects each call and
 * the other never answers. The played plugins take the bridge's place before push.ts is loaded,
 * and the test then tells them events as a phone would.
 */
import { expect, test, vi } from 'vitest'

const plugins = vi.hoisted(() => {
  type Listener = (event: unknown) => void
  /** It hears nothing until it has been set up, and then fails or never answers, as told. */
  const play = (outcome: () => Promise<unknown>) => {
    const listeners = new Map<string, Listener>()
    return {
      init: outcome,
      // The listener is kept before the outcome is made, so a registration that rejects or hangs
      // can still be told events.
      addListener: (event: string, run: Listener) => (listeners.set(event, run), outcome()),
      tell: (event: string, data: unknown) => listeners.get(event)?.(data),
    }
  }
  return {
    AliyunPush: play(() => Promise.reject(new Error('not on this phone'))),
    FirebaseMessaging: play(() => new Promise(() => {})),
  } as Record<string, ReturnType<typeof play>>
})
// Plugins not played here come back undefined, which matters only once push.ts calls one.
vi.mock('./bridge', () => ({ isPhone: false, phonePlugin: (name: string) => plugins[name] }))

const { onMessage, onNotificationTapped } = await import('./push')

test('a push service that can’t be set up keeps no other from being heard', async () => {
  const heard: unknown[] = []
  onNotificationTapped((payload) => heard.push(['tapped', payload]))
  onMessage((payload) => heard.push(['came', payload]))
  plugins.FirebaseMessaging!.tell('notificationActionPerformed', { notification: { data: { url: 'a' } } })
  plugins.FirebaseMessaging!.tell('notificationReceived', { notification: { data: { url: 'b' } } })
  plugins.AliyunPush!.tell('push', { eventType: 'openNotification', extras: { url: 'c' } })
  expect(heard).toEqual([
    ['tapped', { url: 'a' }],
    ['came', { url: 'b' }],
    ['tapped', { url: 'c' }],
  ])
})
