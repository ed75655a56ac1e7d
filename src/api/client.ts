import { $platform, $version } from '@/phone/device'
import { abortRequest, isHttpReady, send, type HttpAnswer } from '@/phone/http'
import { session } from '@/session'
import { settings } from '@/settings'
import type { ApiFailure } from './failure'
import { share } from './under-way'

export type Method = 'get' | 'post' | 'put' | 'patch' | 'delete' | 'head' | 'options'

export interface ApiRequest {
  /** Relative to the API's address, without a leading "/". */
  url: string
  method: Method
  data?: object
}

interface ChangeOptions {
  /** For what only asks, and for what counts in its order: it is sent even while the same is on its way. */
  isRepeatable?: boolean
}

/** What the service's answers hold is told by who asks. */
type Answer<T> = Promise<T>

let sent: number[] = []
let endSession = () => {}

/** Tells the client what opens the login screen once the service no longer accepts the session. */
export function onSessionEnded(run: () => void) {
  endSession = run
}

function headers(token: string | null): Record<string, string> {
  return {
    Accept: 'application/json',
    Authorization: `Bearer ${token}`,
    Language: localStorage.getItem('defaultLanguage') || 'en',
    'App-Version': $version.value,
    'App-Platform': $platform,
  }
}

async function request<T>({ url, method, data }: ApiRequest): Answer<T> {
  const token = session.token
  const call = { url: `${settings.apiUrl}/${url}`, method, headers: headers(token), data }
  if (!isHttpReady()) await new Promise((resolve) => setTimeout(resolve, 1000))

  const { id, answer } = send(call)
  sent.push(id)
  let received: HttpAnswer
  try {
    received = await answer
  } catch (cause) {
    throw { status: 0, error: String(cause) } satisfies ApiFailure
  } finally {
    sent = sent.filter((other) => other !== id)
  }

  const { status, body } = received
  const failure: ApiFailure = { status, error: body }
  if (status >= 200 && status < 300) {
    try {
      // Some calls are done without a word.
      return JSON.parse(body || '{}') as T
    } catch {
      throw failure
    }
  }
  if (status === 401 && isUnauthenticated(body)) {
    failure.isSignedOut = true
    // A late refusal of an earlier session must not end the one that runs now.
    if (session.token === token) {
      localStorage.clear()
      endSession()
    }
  }
  throw failure
}

function isUnauthenticated(body: string): boolean {
  try {
    return JSON.parse(body).message === 'Unauthenticated.'
  } catch {
    return false
  }
}

/** What changes something isn't sent a second time before its answer, whatever screen asks. */
const change = <T>(call: ApiRequest, { isRepeatable }: ChangeOptions = {}): Answer<T> =>
  isRepeatable
    ? request<T>(call)
    : share(`${call.url} ${call.method} ${JSON.stringify(call.data)}`, () => request<T>(call))

/** The only way to the service's API. Rejects with an `ApiFailure`; nothing is sent twice by itself. */
export const $http = {
  request,
  get: <T = unknown>(url: string, data: object = {}) => request<T>({ url, method: 'get', data }),
  delete: <T = unknown>(url: string, data: object = {}) => change<T>({ url, method: 'delete', data }),
  head: <T = unknown>(url: string, data: object = {}) => request<T>({ url, method: 'head', data }),
  options: <T = unknown>(url: string, data: object = {}) => request<T>({ url, method: 'options', data }),
  post: <T = unknown>(url: string, data?: object, options?: ChangeOptions) =>
    change<T>({ url, method: 'post', data }, options),
  put: <T = unknown>(url: string, data?: object) => change<T>({ url, method: 'put', data }),
  patch: <T = unknown>(url: string, data?: object) => change<T>({ url, method: 'patch', data }),
  /** Aborts every request that is still running, whichever screen sent it. */
  cancelRequests() {
    sent.forEach(abortRequest)
    sent = []
  },
}
