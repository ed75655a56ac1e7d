import { defineConfig } from 'vitest/config'

/** Journeys of a member through the built app, in a real browser. */
export default defineConfig({
  test: {
    include: ['tests/**/*.journey.ts'],
    globalSetup: ['tests/server.ts'],
    testTimeout: 60_000,
    hookTimeout: 60_000,
    maxWorkers: 4,
    // A busy machine is no fault of the app's.
    retry: 2,
    expect: { poll: { timeout: 20_000 } },
  },
})
