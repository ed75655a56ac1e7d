/*
 * Checks which addresses `openOutside` refuses and that others reach the launcher unchanged. The
 * bridge is replaced, so one spy stands for every plugin's `openUrl`.
 */
import { expect, test, vi } from 'vitest'
import { openOutside } from './outside'

/**
 * Hoisted because `vi.mock` moves above the imports, and its factory needs the spy.
 */
const openUrl = vi.hoisted(() => vi.fn(async () => ({ completed: true })))
vi.mock('./bridge', () => ({ isPhone: false, phonePlugin: () => ({ openUrl }) }))

test('addresses that run code stay closed, however they are written', async () => {
  for (const url of [
    'javascript:alert(1)',
    ' JavaScript:alert(1)',
    'java\nscript:alert(1)',
    'data:text/html,x',
  ])
    await expect(openOutside(url)).rejects.toThrow()
  expect(openUrl).not.toHaveBeenCalled()
  await openOutside('market://details?id=app')
  expect(openUrl).toHaveBeenCalledExactlyOnceWith({ url: 'market://details?id=app' })
})
