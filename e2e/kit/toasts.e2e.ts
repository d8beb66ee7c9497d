/*
 * Measures where toasts stand in relation to what else holds the bottom of the screen: a floating
 * bar, the bottom navigation or an open sheet. The first two are read from the toast host's
 * computed `bottom`, the sheet from the boxes on the screen.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpGallery } from '../support/gallery'

const gallery = setUpGallery()

const clearanceOn = (page: Page) => page.locator('.toaster').evaluate((host) => getComputedStyle(host).bottom)

test.each([390, 900])('at %i px a toast stands above a floating bar of two buttons', async (width) => {
  const page = await gallery.open('chrome', { width })
  await button(page, 'ذخیره').click()
  const { height } = (await page.locator('[data-slot=sticky-footer]').boundingBox())!
  // The gap follows the bar's measured height: a bar 64 px high would give 76px.
  await expect.poll(() => clearanceOn(page)).toBe(`${height + 12}px`)
})

test.each([
  [900, '72px'],
  [1024, '16px'],
])('at %i px toasts stand %s above the edge: the bottom navigation ends at 1024', async (width, bottom) => {
  const page = await gallery.open('overlays', { width })
  await button(page, 'موفق').click()
  expect(await clearanceOn(page)).toBe(bottom)
})

test('on a phone a toast leaves all of an open sheet free, and keeps within the screen', async () => {
  const page = await gallery.open('overlays', PHONE)
  await button(page, 'ویرایش نوبت').click()
  await button(page, 'ثبت نوبت').click()
  // Waits for the toast to stop moving, as its box is measured next.
  await button(page, 'برگرداندن').click({ trial: true })
  const toast = (await page.locator('.cn-toast').boundingBox())!
  expect(toast.y).toBeGreaterThan(0)
  expect(toast.y + toast.height).toBeLessThan((await page.getByRole('dialog').boundingBox())!.y)
})
