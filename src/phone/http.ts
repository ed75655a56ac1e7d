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

const isWithBody = ({ method, data }: HttpRequest) => !['get', 'head'].includes(method) && data !== undefined

async function sendFromPage(request: HttpRequest, signal: AbortSignal): Promise<HttpAnswer> {
  const hasBody = isWithBody(request)
  const answer = await fetch(request.url, {
    method: request.method.toUpperCase(),
    headers: hasBody ? { ...request.headers, 'Content-Type': 'application/json' } : request.headers,
    body: hasBody ? JSON.stringify(request.data) : undefined,
    signal: AbortSignal.any([signal, AbortSignal.timeout(TIME_OUT)]),
  })
  return { status: answer.status, body: await answer.text() }
}

/** A call that the phone lost on the way to its plugin never ends by itself. The slowest upload takes less than this. */
const CALL_LOST = 10 * 60_000

function sendNative(request: HttpRequest, signal: AbortSignal): Promise<HttpAnswer> {
  const hasBody = isWithBody(request)
  const call = {
    url: request.url,
    method: request.method.toUpperCase(),
    headers: hasBody ? { ...request.headers, 'Content-Type': 'application/json' } : request.headers,
    // The bridge copies plain data alone, and some phones send no GET with a body.
    data: hasBody ? (JSON.parse(JSON.stringify(request.data)) as unknown) : undefined,
    responseType: 'text' as const,
    connectTimeout: TIME_OUT,
    readTimeout: TIME_OUT,
  }
  return new Promise((resolve, reject) => {
    const lost = setTimeout(() => reject(new Error('no answer from the phone')), CALL_LOST)
    signal.addEventListener('abort', () => reject(new Error('aborted')))
    CapacitorHttp.request(call)
      .then(({ status, headers, data }) => resolve({ status, body: bodyOf(headers, data) }), reject)
      .finally(() => clearTimeout(lost))
  })
}

/** The answer as the service sent it: the plugin reads JSON by itself, whatever it was asked for. */
export function bodyOf(headers: Record<string, string> | undefined, data: unknown): string {
  if (data === undefined || data === '') return ''
  if (typeof data !== 'string') return JSON.stringify(data)
  const type = Object.entries(headers ?? {}).find(([name]) => name.toLowerCase() === 'content-type')?.[1]
  if (!type?.toLowerCase().includes('application/json')) return data
  // iOS hands over the text itself, Android what stood between its quotes, or else all that it couldn't read.
  if (Capacitor.getPlatform() === 'ios') return JSON.stringify(data)
  return isJson(`"${data}"`) ? `"${data}"` : data
}

function isJson(text: string): boolean {
  try {
    JSON.parse(text)
    return true
  } catch {
    return false
  }
}
