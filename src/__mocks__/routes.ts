import { vi } from 'vitest'

/** The screen table with empty screens, for tests about where the app goes. */
const actual = await vi.importActual<typeof import('../routes')>('../routes')
export const screens = actual.screens.map((row) => ({ ...row, screen: async () => ({ default: {} }) }))
