/*
 * Takes a claim's agreement from download to signature, then checks the signature pad by itself.
 * The mouse plays the finger, and the second test reads the canvas back as pixels to compare the
 * drawing before and after the phone is turned. Both tests open an app of their own, sign in as
 * the demo member and go to the after-sales screen by its hash.
 */
import { expect, test } from 'vitest'
import { answer, openApp, signInAsDemo } from './member'

test('a claim is found, its agreement asked for as a document, read, and signed with a finger', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/after-sales'))
  // A locator is looked up anew at each use, so this means whichever claims still have a Sign
  // button at that moment.
  const waiting = page
    .getByRole('article')
    .filter({ has: page.getByRole('button', { name: 'Sign', exact: true }) })
  await waiting.getByRole('button', { name: 'Download' }).first().click()
  await page.getByRole('dialog').getByRole('button', { name: 'Chinese' }).click()
  await answer(page, 'Ok')

  await waiting.getByRole('button', { name: 'Sign', exact: true }).last().click()
  await page.getByRole('heading', { name: 'COMPENSATION AGREEMENT' }).waitFor()
  await page.getByRole('button', { name: 'Submit' }).click()
  await answer(page, 'Ok')
  // It still covers the pad while it fades away.
  await page.getByRole('alertdialog').waitFor({ state: 'detached' })

  const pad = page.getByRole('img', { name: 'Customer Signature' })
  await pad.scrollIntoViewIfNeeded()
  const { x, y } = (await pad.boundingBox())!
  await page.mouse.move(x + 40, y + 40)
  await page.mouse.down()
  await page.mouse.move(x + 160, y + 90, { steps: 10 })
  await page.mouse.up()
  await page.getByRole('button', { name: 'Submit' }).click()
  await page.getByText('Signature submitted successfully').waitFor()
  await answer(page, 'Ok')
  const signature = page.getByRole('img', { name: 'Signature', exact: true }).first()
  // The signature shown in the claim is the drawn picture itself, held in the address as PNG data.
  expect(await signature.getAttribute('src')).toMatch(/^data:image\/png;base64,/)
  await pad.waitFor({ state: 'detached' })
})

test('a signature stays whole however the phone is turned, and what is added lands under the finger', async () => {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/after-sales'))
  const turn = (isUpright: boolean) =>
    page.setViewportSize(isUpright ? { width: 390, height: 844 } : { width: 844, height: 390 })
  await turn(false)
  await page.getByRole('button', { name: 'Sign', exact: true }).first().click()
  const pad = page.getByRole('img', { name: 'Customer Signature' })

  async function draw(from: [number, number], to: [number, number]) {
    await pad.scrollIntoViewIfNeeded()
    // The box is measured for each stroke, because turning the phone and scrolling both move the
    // pad. Offsets are thus counted from its upper left corner.
    const { x, y } = (await pad.boundingBox())!
    await page.mouse.move(x + from[0], y + from[1])
    await page.mouse.down()
    await page.mouse.move(x + to[0], y + to[1], { steps: 10 })
    await page.mouse.up()
  }
  /** The edges of what can be seen of it. */
  const seen = () =>
    pad.evaluate((canvas: HTMLCanvasElement) => {
      const { data } = canvas.getContext('2d')!.getImageData(0, 0, canvas.width, canvas.height)
      // Four bytes make a pixel, and the first of them, red, is enough to tell ink from paper. A
      // transparent pixel has red 0 and would pass for ink, so this needs a pad painted in a light
      // colour.
      const dark = [...data.keys()].filter((index) => index % 4 === 0 && data[index]! < 128)
      // On a canvas 800 wide, index 6420 is pixel 1605, which lies 5 across and 2 down.
      const across = dark.map((index) => (index / 4) % canvas.width)
      const down = dark.map((index) => Math.floor(index / 4 / canvas.width))
      const [left, right] = [Math.min(...across), Math.max(...across)]
      const [top, bottom] = [Math.min(...down), Math.max(...down)]
      return { left, right, top, bottom, shape: (right - left) / (bottom - top) }
    })

  // An upright stroke 70 high and a level one 290 long give a shape of about 4.1. The level one
  // ends at 590, far beyond the 390 of an upright screen, so the drawing has to shrink there to
  // stay whole.
  await draw([300, 40], [300, 110])
  await draw([300, 75], [590, 75])
  const signed = await seen()
  await turn(true)
  // With 0 digits, toBeCloseTo allows a difference below 0.5, which leaves room for the thickness
  // of the line as it is scaled.
  expect((await seen()).shape).toBeCloseTo(signed.shape, 0)
  await turn(false)
  const turnedBack = await seen()
  for (const edge of ['left', 'right', 'top', 'bottom'] as const)
    expect(Math.abs(turnedBack[edge] - signed[edge])).toBeLessThan(3)

  await turn(true)
  // This stroke is meant to be the leftmost and lowest ink, so that the edges seen are its own.
  // Comparing them with 20 and 130 also takes one canvas pixel for one CSS pixel.
  await draw([20, 130], [60, 130])
  const added = await seen()
  expect(Math.abs(added.left - 20)).toBeLessThan(4)
  expect(Math.abs(added.bottom - 130)).toBeLessThan(4)
  await turn(false)
  expect((await seen()).shape).toBeCloseTo(added.shape, 0)
})
