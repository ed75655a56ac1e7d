import { Hono } from 'hono'
import { createMiddleware } from 'hono/factory'
import type { ContentfulStatusCode } from 'hono/utils/http-status'
import { sent, tokenOf } from './state'

/**
 * What goes wrong, or differs, on a path. Without `status` and `body` the real answer comes, only later.
 * The latest trouble that fits a request counts.
 */
interface Trouble {
  /** The beginning of path and query; "*" stands for any text. */
  path: string
  method?: string
  /** Milliseconds. */
  delay?: number
  status?: number
  /** Sent as it stands, so it may be rubbish; anything but text is sent as JSON. */
  body?: unknown
  /** How often; always when left out. */
  times?: number
  /** The request is carried out all the same; only its answer goes wrong, with a 502 when nothing else is told. */
  afterwards?: boolean
}

/** By the token of whoever asked for it, so that journeys side by side leave each other alone. */
const troubles = new Map<string, Trouble[]>()

const escaped = (text: string) => text.replace(/[.+?^${}()|[\]\\]/g, '\\$&')

const fits = (trouble: Trouble, method: string, path: string) =>
  trouble.times !== 0 &&
  (!trouble.method || trouble.method.toUpperCase() === method) &&
  new RegExp(`^${escaped(trouble.path.replace(/^\//, '')).replaceAll('*', '.*')}`).test(path)

export const troubleCalls = new Hono()

/** For tests: sets one trouble for the caller; an empty body ends them all. */
troubleCalls.post('/-/trouble', async (c) => {
  const { path, ...trouble } = await sent<Trouble>(c)
  const token = tokenOf(c)
  if (path === undefined) troubles.delete(token)
  else troubles.set(token, [{ path, ...trouble }, ...(troubles.get(token) ?? [])])
  return c.json({ success: true })
})

export const makeTrouble = createMiddleware(async (c, next) => {
  const { pathname, search } = new URL(c.req.url)
  const path = decodeURI(pathname).replace(/^\/api\//, '') + search
  const trouble = troubles.get(tokenOf(c))?.find((one) => fits(one, c.req.method, path))
  if (!trouble) return next()
  if (trouble.times) trouble.times--
  if (trouble.delay) await new Promise((resolve) => setTimeout(resolve, trouble.delay))
  const { afterwards, status, body } = trouble
  if (!afterwards && status === undefined && body === undefined) return next()
  if (afterwards) await next()
  const text = typeof body === 'string' ? body : (JSON.stringify(body) ?? '')
  c.res = c.body(text, (status ?? (afterwards ? 502 : 200)) as ContentfulStatusCode, {
    'Content-Type': 'application/json',
  })
})
