import { Capacitor, CapacitorHttp } from '@capacitor/core'
import { isPhone } from './bridge'

export interface HttpRequest {
  url: string
  method: string
  headers: Record<string, string>
  data?: unknown
}

export interface HttpAnswer {
  status: number
  body: string
}

/** A line that stays silent longer than this counts as lost. */
const TIME_OUT = 60_000

let lastId = 0
const running = new Map<number, AbortController>()

/** False for the moments in which the phone has not loaded its HTTP plugin yet. */
export const isHttpReady = () => !isPhone || Capacitor.isPluginAvailable('CapacitorHttp')

/** Sends one request; `id` aborts it. `answer` rejects only when no answer comes. */
export function send(request: HttpRequest): { id: number; answer: Promise<HttpAnswer> } {
  const id = ++lastId
  const abort = new AbortController()
  running.set(id, abort)
  const answer = (isPhone ? sendNative(request, abort.signal) : sendFromPage(request, abort.signal)).finally(
    () => running.delete(id),
  )
  return { id, answer }
}

export function abortRequest(id: number) {
  running.get(id)?.abort()
}

async function sendFromPage(request: HttpRequest, signal: AbortSignal): Promise<HttpAnswer> {
  const hasBody = !['get', 'head'].includes(request.method) && request.data !== undefined
  const answer = await fetch(request.url, {
    method: request.method.toUpperCase(),
    headers: hasBody ? { ...request.headers, 'Content-Type': 'application/json' } : request.headers,
    body: hasBody ? JSON.stringify(request.data) : undefined,
    signal: AbortSignal.any([signal, AbortSignal.timeout(TIME_OUT)]),
  })
  return { status: answer.status, body: await answer.text() }
}

function sendNative(request: HttpRequest, signal: AbortSignal): Promise<HttpAnswer> {
  return new Promise((resolve, reject) => {
    signal.addEventListener('abort', () => reject(new Error('aborted')))
    CapacitorHttp.request({
      url: request.url,
      method: request.method.toUpperCase(),
      headers: { ...request.headers, 'Content-Type': 'application/json' },
      data: request.data,
      responseType: 'text',
      connectTimeout: TIME_OUT,
      readTimeout: TIME_OUT,
    }).then(({ status, data }) => {
      // The plugin reads JSON answers by itself, whatever it was asked for.
      resolve({ status, body: typeof data === 'string' ? data : JSON.stringify(data) })
    }, reject)
  })
}
