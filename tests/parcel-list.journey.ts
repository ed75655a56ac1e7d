/*
 * Tests the parcel list while it loads page after page, with the demo member's records.
 * openParcels brings each test to a list whose first card is there, and the small locators below
 * it are shared by the tests. Some tests read the API with the app's own token to learn what to
 * expect, or make chosen pages fail, and then compare that with what is shown and what was
 * requested.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answer, openApp, signInAsDemo } from './member'

/** The demo member's parcels, which nothing here changes. */
async function openParcels(): Promise<Page> {
  const page = await openApp()
  await signInAsDemo(page)
  await page.evaluate(() => (location.hash = '#/parcels'))
  await card(page).first().waitFor()
  return page
}

const card = (page: Page) => page.locator('[data-parcel]')
const selection = (page: Page) => page.getByRole('region', { name: 'Selected' })

async function search(page: Page, number: string) {
  await page.getByRole('button', { name: 'Search' }).click()
  await page.getByPlaceholder('Search...').fill(number)
}

test('a member ticks parcels far down, looks into one, and comes back to the same place', async () => {
  const page = await openParcels()
  // The function runs again and again until it returns true, so it keeps scrolling to an end that
  // moves down as pages arrive, until the third page has been loaded.
  await page.waitForFunction(() => {
    scrollTo(0, document.documentElement.scrollHeight)
    return performance.getEntriesByType('resource').some(({ name }) => name.includes('parcels?page=3'))
  })
  // Cards come and go: each is known by its number.
  const boxes = page.locator('[data-parcel] input:enabled')
  // Two boxes are needed, since the next line takes the last two.
  await expect.poll(() => boxes.count()).toBeGreaterThan(1)
  const [first, second] = await boxes.evaluateAll((all) => all.slice(-2).map((box) => box.ariaLabel))
  await page.getByLabel(first!, { exact: true }).check()
  await page.getByLabel(second!, { exact: true }).check()
  const totals = await selection(page).innerText()

  // The numbers of its sub-parcels begin with its own.
  const opened = card(page).filter({ has: page.getByLabel(second!, { exact: true }) })
  const goods = opened.getByText(/Normal|Sensitive/)
  // Hovering scrolls the card into view first. Otherwise the click could do so after the position
  // was measured, and the comparison on return would be off.
  await goods.hover()
  const { y } = (await opened.boundingBox())!
  await goods.click()
  await page.waitForURL(/#\/parcels\/\d+$/)

  await page.goBack()
  // A precision of -1 allows a difference of less than 5 pixels: for 412, a position of 409 passes
  // and 420 does not.
  await expect.poll(async () => (await opened.boundingBox())?.y).toBeCloseTo(y, -1)
  await expect.poll(() => selection(page).innerText()).toBe(totals)
  expect(await opened.getByRole('checkbox').isChecked()).toBe(true)
})

test('far down the list, the form still opens at its top', async () => {
  const page = await openParcels()
  await page.evaluate(() => scrollTo(0, 3000))
  await page.getByRole('button', { name: 'New Parcel' }).click()
  await page.getByLabel('Tracking No').waitFor()
  await expect.poll(() => page.evaluate(() => scrollY)).toBe(0)
})

test('a next page that fails is asked for when the member scrolls, and not again and again', async () => {
  const page = await openParcels()
  let asked = 0
  // Counts and fails the later pages only; the first one is loaded already.
  await page.route(/parcels\?page=[2-9]/, (route) => (asked++, route.fulfill({ status: 500, json: {} })))
  const scrollDown = async () => {
    const before = asked
    await page.evaluate(() => scrollTo(0, 0))
    // Sooner it would be the same movement.
    await page.waitForTimeout(200)
    await page.evaluate(() => scrollTo(0, document.documentElement.scrollHeight))
    // Each scroll has to cause at least one new request, also after an earlier one failed.
    await expect.poll(() => asked).toBeGreaterThan(before)
    await page.getByRole('button', { name: 'Try again' }).waitFor()
  }
  await scrollDown()
  await scrollDown()
  // Half a second without any scrolling: a list that retried by itself would drive the count up
  // here.
  await page.waitForTimeout(500)
  // Two scrolls need two requests. The limit leaves room for a few more, but not for a loop.
  expect(asked).toBeLessThan(7)
})

test('a search that finds nothing offers to add the number', async () => {
  const page = await openParcels()
  await search(page, 'SF0000000000000')
  await page.getByText("Can't found the relevant tracking number").waitFor()
  await page.getByRole('button', { name: 'Confirm' }).click()
  await page.waitForURL(/#\/parcels\/add/)
  expect(await page.getByLabel('Tracking No').inputValue()).toBe('SF0000000000000')
})

test('packages under one number are ticked together, and one left behind is asked about', async () => {
  const page = await openParcels()
  // Searches the first five pages for a number with several packages, so the test depends on no
  // particular record. If there is none, it fails at the search below.
  const list = await page.evaluate(async () => {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    const answers = [1, 2, 3, 4, 5].map((number) => fetch(`api/parcels?page=${number}`, { headers }))
    return Promise.all((await Promise.all(answers)).map((answer) => answer.json()))
  })
  type Row = { track_no: string; childs?: { member_id?: string }[] }
  const main = list.flatMap(({ parcels }) => parcels as Row[]).find(({ childs }) => childs?.length)!

  await search(page, main.track_no)
  // One card for the main parcel and one for each package under it: two packages make three cards.
  await expect.poll(() => card(page).count(), { timeout: 5000 }).toBe(1 + main.childs!.length)
  await page.getByRole('checkbox', { name: `#${main.track_no}`, exact: true }).check()
  // Only packages with a member id are ticked along with the main one. With two packages, one of
  // them without an id, the selection reads "2 Pcs".
  const own = main.childs!.filter((child) => child.member_id).length
  await expect.poll(() => selection(page).innerText()).toContain(`${1 + own} Pcs`)

  // Leaves one package out of the ticked group, which is what the question after "Submit Shipment"
  // is about.
  await page.getByRole('checkbox', { name: `#${main.track_no}-1` }).uncheck()
  await page.getByRole('button', { name: 'Submit Shipment' }).click()
  await page.getByText(`Parcel #${main.track_no} still has`).waitFor()
  await page.getByRole('button', { name: 'Continue' }).click()
  await page.waitForURL(/#\/parcels\/submit-parcel\?parcels=\d+/)
})

test('"Select All" over thirty pages gets over two that fail, and asks for no other twice', async () => {
  const page = await openParcels()
  await page.evaluate(async () => {
    const headers = { Authorization: `Bearer ${localStorage.getItem('token')}` }
    // Orders the answers in advance: pages 11 and 23 fail once each, so a second request succeeds,
    // and page 31 declares the end of the list.
    const troubles = [
      { path: 'parcels?page=11', status: 500, times: 1 },
      // Late, so that the first dialog has faded away before the second comes.
      { path: 'parcels?page=23', status: 500, times: 1, delay: 1000 },
      { path: 'parcels?page=31', body: { end: true } },
    ]
    for (const trouble of troubles)
      await fetch('api/-/trouble', { method: 'POST', headers, body: JSON.stringify(trouble) })
  })
  const asked: number[] = []
  // Listens only from here on, so pages that were loaded before are not counted.
  page.on('request', (request) => {
    const number = /parcels\?page=(\d+)/.exec(request.url())?.[1]
    if (number) asked.push(Number(number))
  })
  await page.locator('[data-parcel] input:enabled').first().check()
  await page.getByLabel('Select All').click()
  for (const failed of [11, 23]) {
    // The failed page has to be the last one requested: loading stops there until the member
    // answers.
    await expect.poll(() => asked.at(-1), { timeout: 20_000 }).toBe(failed)
    await page.getByText('System error, please try again').waitFor()
    await answer(page, 'Try again')
  }
  await expect.poll(() => selection(page).innerText()).toMatch(/\d{3} Pcs/)
  expect(await page.getByLabel('Select All').isChecked()).toBe(true)
  // Each failed page may be asked for twice, and no other. If pages 2 to 31 are requested, that is
  // 30 different numbers and 32 requests.
  expect(asked).toHaveLength(new Set(asked).size + 2)
  expect(Math.max(...asked)).toBe(31)
})
