/*
 * Runs the wait for pictures inside effect scopes made by hand, where stopping a scope stands for
 * leaving the screen, and counts the dialogs that follow.
 */
import { expect, test } from 'vitest'
import { effectScope } from 'vue'
import { useAwaitedPictures } from './awaited-pictures'
import { dialogBoxes } from './dialogs'

test('whoever leaves before a picture is there hears that nothing was sent; nobody else hears of it', async () => {
  const scope = effectScope()
  let resolve!: (isThere: boolean) => void
  const coming = new Promise<boolean>((done) => (resolve = done))
  const ready = scope.run(() => useAwaitedPictures(() => coming))!
  const sending = ready()
  scope.stop()
  expect([await sending, dialogBoxes.length]).toEqual([false, 1])

  const another = effectScope()
  const isThere = another.run(() => useAwaitedPictures(async () => true))!
  expect(await isThere()).toBe(true)
  another.stop()
  // The first wait was already settled with false when its scope stopped, so a picture that comes
  // late changes nothing and adds no second box.
  resolve(true)
  expect(dialogBoxes).toHaveLength(1)
})
