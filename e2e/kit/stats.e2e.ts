/*
 * Checks in the gallery that a linked figure and its explanation react separately to a tap, and
 * that a chart is laid out for a right-to-left reader.
 */
import { expect, test } from 'vitest'
import { DESKTOP, PHONE } from '../support/browser'
import { setUpGallery } from '../support/gallery'

const gallery = setUpGallery()

test("a linked figure's explanation opens without following the link", async () => {
  const page = await gallery.open('stats', PHONE)
  await page.getByRole('button', { name: 'دربارهٔ فروش' }).tap()
  const sheet = page.getByRole('dialog', { name: 'فروش' })
  await sheet.waitFor()
  await page.keyboard.press('Escape')
  await sheet.waitFor({ state: 'detached' })
  // The address is read after the sheet has closed, so a link followed by the opening tap would
  // show here.
  expect(page.url()).not.toContain('report=')

  await page.getByRole('link', { name: 'فروش' }).getByText('۱۸٫۴').tap()
  await page.waitForURL(/report=sales/)
})

test('a chart runs from right to left and explains a bar in Persian', async () => {
  const page = await gallery.open('charts', DESKTOP)
  const chart = page.locator('[data-slot=chart-container]')
  const boxOf = async (text: string) => (await chart.locator('svg').getByText(text, { exact: true }).boundingBox())!
  // Positions in the drawing prove the direction: the zero of the value axis lies furthest right,
  // then the first month, then the last.
  const [zero, first, last] = [await boxOf('۰'), await boxOf('مرداد'), await boxOf('آذر')]
  expect(zero.x).toBeGreaterThan(first.x)
  expect(first.x).toBeGreaterThan(last.x)

  // 60 px above its label the pointer is over the last month's column, which brings up the
  // tooltip.
  await page.mouse.move(last.x + last.width / 2, last.y - 60, { steps: 3 })
  await expect.poll(() => chart.locator('[data-slot=chart-tooltip-panel]').textContent()).toMatch(/^آذر.*نوبت.ها۱۶۳/)
})
