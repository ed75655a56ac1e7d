import type { AddressInfo } from 'node:net'
import { preview } from 'vite'
import type { TestProject } from 'vitest/node'

declare module 'vitest' {
  export interface ProvidedContext {
    appUrl: string
  }
}

/** The built app with its local service, for all journeys. */
export async function setup(project: TestProject) {
  const server = await preview({ preview: { port: 0 }, logLevel: 'error' })
  const { port } = server.httpServer.address() as AddressInfo
  project.provide('appUrl', `http://localhost:${port}/`)
  return () => server.close()
}
