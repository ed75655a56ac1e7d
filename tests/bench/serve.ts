/*
 * Puts the service and a folder of built files behind one compressing server on a free local port.
 */
import { serve } from '@hono/node-server'
import { serveStatic } from '@hono/node-server/serve-static'
import { Hono } from 'hono'
import { compress } from 'hono/compress'
import type { AddressInfo } from 'node:net'
import { app as service } from '../../service/app'

/** Serves a build compressed, as a web server does. */
export async function serveBuild(root: string) {
  const app = new Hono().use(compress()).route('/', service)
  app.use('/*', serveStatic({ root }))
  const server = serve({ fetch: app.fetch, port: 0 })
  // Port 0 lets the system choose, so address() can tell the port once the server listens.
  await new Promise((resolve) => server.once('listening', resolve))
  return { url: `http://localhost:${(server.address() as AddressInfo).port}/`, close: () => server.close() }
}
