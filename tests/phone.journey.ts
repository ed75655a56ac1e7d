import { expect, test } from 'vitest'
import { answer, newPhone, signIn } from './member'
import { openOnPhone } from './phone/open-phone'

const site = 'https://www.lumora.example'
/**
 * Not a picture that could be drawn: the words are repeated until 400 bytes are full.
 */
const picture = {
  name: 'order.png',
  mimeType: 'image/png',
  buffer: Buffer.alloc(400, 'tracking number'),
}

test.each(['ios', 'android'] as const)(
  'on %s a member signs in, registers a parcel with a picture, and reads a refusal',
  async (platform) => {
    const page = await openOnPhone(platform)
    await page.getByRole('button', { name: 'Terms of Service' }).click()
    // The link has to open in the phone's browser, exactly once, and not inside the app.
    await expect.poll(() => page.evaluate(() => window.native.inBrowser)).toEqual([`${site}/terms`])

    await signIn(page, newPhone())
    await page.evaluate(() => (location.hash = '#/parcels/add'))
    await page.locator('input[type=file]').first().setInputFiles(picture)
    await answer(page, 'Confirm')
    // The field was never typed into, so the digits have to come from the confirmed picture. The
    // next line replaces them with a number whose courier is known.
    await expect.poll(() => page.getByLabel('Tracking No').inputValue()).toMatch(/\d{8}/)
    await page.getByLabel('Tracking No').fill('SF9876543210987')
    await page.getByRole('button', { name: 'Add Parcel', exact: true }).click()
    await page.getByText('Please fill in all the field').waitFor()
    await answer(page, 'Ok')

    await page.getByRole('button', { name: 'Select Item Category' }).click()
    await page.getByRole('dialog').getByRole('button', { name: 'Clothes' }).click()
    await page.getByLabel('Price (CNY)').fill('250')
    await page.getByRole('button', { name: 'SF Express' }).waitFor()
    await page.getByRole('button', { name: 'Add Parcel', exact: true }).click()
    await page.getByText('was successfully created').waitFor()
    expect(await page.evaluate(() => window.native.dropped)).toEqual([])
  },
)

test.each(['ios', 'android'] as const)(
  'on %s a link opens the closed app, and wins over its start',
  async (platform) => {
    const page = await openOnPhone(platform, `${site}/reset-password/abc`)
    await page.waitForURL(/#\/forget-password/)
    // Long after the splash would have gone on by itself.
    await page.waitForTimeout(1500)
    expect(page.url()).toMatch(/#\/forget-password/)

    const link = `${site}/force-login/abc`
    // While the app is running, a link arrives as an event and not as the address it starts with.
    // This one has to be handed on to the browser.
    await page.evaluate((url) => window.native.tell('App', 'appUrlOpen', { url }), link)
    await expect.poll(() => page.evaluate(() => window.native.inBrowser)).toEqual([link])
  },
)

test('a photo that the web view can’t draw comes as the JPEG that the phone sends along, or not without a word', async () => {
  const page = await openOnPhone('android')
  await signIn(page, newPhone())
  await page.evaluate(() => (location.hash = '#/profile/identification'))
  const choose = async (hasThumbnail: boolean) => {
    // The function runs in the page and sees nothing of the test's scope, so the flag is passed in
    // as an argument.
    await page.evaluate((hasThumbnail) => {
      const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 360 })
      // Cuts off the data URL's prefix, because the thumbnail is given as bare base64.
      const thumbnail = hasThumbnail ? canvas.toDataURL('image/jpeg').split(',')[1] : undefined
      // Only the first twelve bytes of a HEIC file, so it can't be drawn on any engine.
      const webPath = `data:image/heic;base64,${btoa('\0\0\0\x18ftypheic')}`
      window.native.photo = { webPath, thumbnail }
    }, hasThumbnail)
    await page.getByRole('button', { name: 'Gallery' }).click()
  }
  await page.locator('button.add').click()
  // Without a thumbnail there is nothing to fall back on, and the member has to be told.
  await choose(false)
  await page.getByText('Please reupload').waitFor()
  await answer(page, 'Ok')
  await choose(true)
  const photo = page.locator('.tiles img')
  // The canvas was 480 wide, so this width shows that the thumbnail took the place of the photo.
  await expect.poll(() => photo.evaluate((image: HTMLImageElement) => image.naturalWidth)).toBe(480)
})

test('a picture without a ground, of dark words, can be read once it is a JPEG', async () => {
  const page = await openOnPhone('android')
  await signIn(page, newPhone())
  await page.evaluate(() => (location.hash = '#/profile/identification'))
  await page.evaluate(() => {
    const canvas = Object.assign(document.createElement('canvas'), { width: 480, height: 360 })
    // Nothing is painted behind the words, so the ground is transparent. JPEG knows no
    // transparency, and a ground turned black would swallow the dark text.
    canvas.getContext('2d')!.fillText('Receipt 4711', 200, 180)
    window.native.photo = { webPath: canvas.toDataURL('image/png') }
  })
  await page.locator('button.add').click()
  await page.getByRole('button', { name: 'Gallery' }).click()
  const ground = await page.locator('.tiles img').evaluate(async (image: HTMLImageElement) => {
    // Drawing an image that is not decoded yet could leave the canvas empty.
    await image.decode()
    const context = document.createElement('canvas').getContext('2d')!
    context.drawImage(image, 0, 0)
    // The pixel at 5, 5 is far from the words at 200, 180, so it shows the ground alone: opaque
    // white is expected.
    return [...context.getImageData(5, 5, 1, 1).data]
  })
  expect(ground).toEqual([255, 255, 255, 255])
})
