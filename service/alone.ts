import { serve } from '@hono/node-server'
import { app, signInHint } from './app'

serve({ fetch: app.fetch, port: Number(process.env.PORT ?? 8787) }, ({ port }) =>
  console.log(`The service answers at http://localhost:${port}/api\n${signInHint}`),
)
