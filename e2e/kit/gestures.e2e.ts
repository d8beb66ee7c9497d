/*
 * Plays finger, mouse and keyboard on the gallery's week strip and its list that refreshes when
 * pulled. Swipes run to their end, while dragFinger leaves the finger down, so that the state in
 * mid-pull can be checked. Results are read from the pressed day's name and from measured
 * positions.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PHONE } from '../support/browser'
import { setUpGallery } from '../support/gallery'
import { dragFinger, swipe } from '../support/touch'

const gallery = setUpGallery()

const weekStrip = (page: Page) => page.getByRole('group', { name: 'روزهای هفته' })
const picked = (page: Page, name: string) => weekStrip(page).getByRole('button', { name, pressed: true })

test('a finger swipes right for the next week and left for the previous, and a tap picks a day', async () => {
  const page = await gallery.open('gestures', PHONE)
  const y = (await weekStrip(page).boundingBox())!.y + 40

  await swipe(page, { x: 80, y }, { x: 300, y })
  await picked(page, 'شنبه ۲۹ آذر').waitFor()
  // Saturday opens the week at the right edge: 390 px less a margin of 16 and one of seven columns
  // in 358 px puts its left side at about 322.9. The 0 allows a difference of under half a pixel.
  expect((await picked(page, 'شنبه ۲۹ آذر').boundingBox())!.x).toBeCloseTo(390 - 16 - 358 / 7, 0)

  await swipe(page, { x: 300, y }, { x: 80, y })
  await picked(page, 'شنبه ۲۲ آذر').waitFor()
  await weekStrip(page).getByRole('button', { name: 'جمعه' }).tap()
  await picked(page, 'جمعه ۲۸ آذر').waitFor()
})

test('a mouse drags the strip too, and the keyboard meets only the shown week', async () => {
  const page = await gallery.open('gestures')
  const { x, y } = (await weekStrip(page).boundingBox())!
  await page.mouse.move(x + 100, y + 40)
  await page.mouse.down()
  await page.mouse.move(x + 600, y + 40, { steps: 5 })
  await page.mouse.up()
  await picked(page, 'شنبه ۲۹ آذر').waitFor()
  expect(await picked(page, 'شنبه ۲۹ آذر').locator('[aria-hidden]').first().innerText()).toBe('شنبه')

  // The first Tab lands on Saturday 29, the second on Sunday 30. If days of a hidden week took the
  // focus too, Enter could pick another date.
  await page.getByRole('link', { name: 'gestures' }).press('Tab')
  await page.keyboard.press('Tab')
  await page.keyboard.press('Enter')
  await picked(page, '۳۰ آذر').waitFor()
})

test('pulling a list refreshes it, and a fixed bar inside stays where it is', async () => {
  const page = await gallery.open('gestures', PHONE)
  await page.clock.install({ time: new Date('2025-12-16T08:00:00Z') })
  // With the clock paused, the page's timers run only through runFor, so the refresh can be caught
  // half done: still held after 1000 ms, finished by 1500.
  await page.clock.pauseAt(new Date('2025-12-16T09:00:00Z'))
  // The text is matched in part, so the locator still finds the bar once a count stands in front.
  const bar = page.getByText('بار تازه شد')
  const firstRow = page.getByText('نگار احمدی')
  const barBox = await bar.boundingBox()
  const { y } = (await firstRow.boundingBox())!

  const finger = await dragFinger(page, { x: 200, y: y + 10 }, { x: 200, y: y + 210 })
  await page.getByText('رها کنید تا به‌روزرسانی شود').waitFor()
  // The finger has moved 200 px but the row only 80, and there it stays until the refresh is over.
  expect((await firstRow.boundingBox())!.y).toBe(y + 80)
  expect(await bar.boundingBox()).toEqual(barBox)

  await finger.lift()
  await page.getByText('در حال به‌روزرسانی…').waitFor()
  expect(await bar.boundingBox()).toEqual(barBox)
  await page.clock.runFor(1000)
  expect((await firstRow.boundingBox())!.y).toBe(y + 80)
  await page.clock.runFor(500)
  await page.getByText('۱ بار تازه شد').waitFor()
  await expect.poll(async () => (await firstRow.boundingBox())!.y).toBe(y)
})
