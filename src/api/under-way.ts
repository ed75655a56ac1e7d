import { shallowReactive } from 'vue'
import { session } from '@/session'
import type { ApiFailure } from './failure'

interface Sent {
  answer: Promise<unknown>
  askers: number
}

/** All that is on its way, by a name or by what was sent, and by the session. */
const underWay = shallowReactive(new Map<string, Sent>())
const ofSession = (name: string) => `${session.token} ${name}`

export const isUnderWay = (name: string) => underWay.has(ofSession(name))

/** For what has more than one step: it isn't begun while the last one is on its way. */
export function mustBeFree(name: string) {
  if (isUnderWay(name)) throw { status: 409, error: '', isUnderWay: true } satisfies ApiFailure
}

/** All that is on its way to a record: to its address, below it, or by a name such as "insurance of parcel 12". */
function sentTo(address: string, record?: string) {
  const isToIt = (key: string) =>
    key.startsWith(ofSession(`${address} `)) ||
    key.startsWith(ofSession(`${address}/`)) ||
    (record && key.startsWith(ofSession('')) && key.endsWith(` of ${record}`))
  return [...underWay].filter(([key]) => isToIt(key)).map(([, { answer }]) => answer.catch(() => {}))
}

export const isChanging = (address: string) => sentTo(address).length > 0

/** For a form: waits for the end of it. Until then the service still tells what was there before. */
export async function settled(address: string, record?: string) {
  for (let sent; (sent = sentTo(address, record)).length > 0;) await Promise.all(sent)
}

/** Forgotten with the request's end, whatever follows it. */
function begin(key: string, request: () => Promise<unknown>) {
  const answer = request().finally(() => underWay.delete(key))
  const sent = { answer, askers: 0 }
  underWay.set(key, sent)
  return sent
}

/**
 * Sends nothing while the same is on its way. There is one answer, and whoever asked last gets it: those before have
 * left the screen that asked.
 */
export async function share<T>(name: string, request: () => Promise<T>): Promise<T> {
  const key = ofSession(name)
  const sent = underWay.get(key) ?? begin(key, request)
  const mine = ++sent.askers
  await sent.answer.catch(() => {})
  if (mine < sent.askers) throw { status: 409, error: '', isTakenOver: true } satisfies ApiFailure
  return sent.answer as Promise<T>
}

/**
 * For what may be on its way only once though no two requests for it are the same, such as money: whoever left a slow
 * line and begins anew is told to wait.
 */
export async function alone<T>(name: string, request: () => Promise<T>): Promise<T> {
  mustBeFree(name)
  return begin(ofSession(name), request).answer as Promise<T>
}
