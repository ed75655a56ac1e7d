import { serve } from '@hono/node-server'
import { app, signInHint } from './app'

// Only this machine is answered: nothing here is meant for others on its network.
serve({ fetch: app.fetch, port: Number(process.env.PORT ?? 8787), hostname: 'localhost' }, ({ port }) =>
  console.log(`The service answers at http://localhost:${port}/api\n${signInHint}`),
)
