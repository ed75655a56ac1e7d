import { fileURLToPath } from 'node:url'
import { getRequestListener } from '@hono/node-server'
import { type Plugin, type PreviewServer, runnerImport, type ViteDevServer } from 'vite'

type Service = typeof import('./app')

const serviceFile = fileURLToPath(new URL('./app.ts', import.meta.url))

/** Answers /api on the app's own port, for the dev server and for the built app. */
export function localService(): Plugin {
  return {
    name: 'local-service',
    // Loaded by the dev server, so that a changed file counts at once while the others keep their state.
    configureServer: (server) => answer(server, () => server.ssrLoadModule(serviceFile) as Promise<Service>),
    configurePreviewServer(server) {
      const service = runnerImport<Service>(serviceFile)
      answer(server, async () => (await service).module)
    },
  }
}

function answer(server: ViteDevServer | PreviewServer, load: () => Promise<Service>) {
  const { logger } = server.config
  const tellFault = (fault: unknown) => logger.error(`The local service cannot run.\n${fault}`)
  const listener = getRequestListener(async (request) => (await load()).app.fetch(request), {
    errorHandler: tellFault,
  })
  server.middlewares.use((request, response, next) =>
    /^\/api(\/|$)/.test(request.url ?? '') ? void listener(request, response) : next(),
  )
  const { printUrls } = server
  server.printUrls = () => {
    printUrls()
    load().then(({ signInHint }) => logger.info(signInHint), tellFault)
  }
}
