/*
 * Tests the gallery's tabs, accordions and carousel by keyboard, pointer and touch in a
 * right-to-left page. Each test opens the same section afresh and reads the outcome from ARIA
 * attributes, `data-state` or positions on the screen.
 */
import { expect, test } from 'vitest'
import { PHONE } from '../support/browser'
import { setUpGallery } from '../support/gallery'
import { swipe } from '../support/touch'

const gallery = setUpGallery()

test('the left arrow leads to the next tab and wraps; a manual list waits for Enter', async () => {
  const page = await gallery.open('tabs')
  const selectedIn = (name: string) => page.getByRole('tablist', { name }).locator('[data-state=active]').innerText()

  await page.getByRole('tab', { name: 'آینده' }).press('ArrowLeft')
  await page.getByRole('tabpanel', { name: 'گذشته' }).waitFor()
  // The old panel's text must leave the page, not just be joined by the new panel.
  await page.getByText('دو نوبت در پیش است.').waitFor({ state: 'detached' })
  await page.keyboard.press('ArrowLeft')
  // Together with the first press this makes three steps to the left, which lead round the list
  // and back to the tab it started from.
  await page.keyboard.press('ArrowLeft')
  await expect.poll(() => selectedIn('مراجعه‌ها')).toBe('آینده')

  await page.getByRole('tab', { name: 'روز' }).press('ArrowLeft')
  // In the manual list the arrow moves only the focus. The chosen tab stays as it was until Enter
  // is pressed.
  await page.locator(':focus', { hasText: 'فهرست' }).waitFor()
  await page.getByRole('tab', { name: 'ماه' }).dispatchEvent('click')
  expect(await selectedIn('نمای تقویم')).toBe('روز')
  await page.keyboard.press('Enter')
  await expect.poll(() => selectedIn('نمای تقویم')).toBe('فهرست')
})

test('what is chosen shows when the system brings its own colours', async () => {
  const page = await gallery.open('tabs')
  await page.emulateMedia({ forcedColors: 'active' })
  const groundOf = (selector: string) =>
    page
      .locator(selector)
      .first()
      .evaluate((element) => getComputedStyle(element).backgroundColor)
  // Forced colours replace the page's own backgrounds, so the chosen item must still differ from
  // the ground of the body.
  await expect.poll(() => groundOf('[aria-selected=true]')).not.toBe(await groundOf('body'))
})

test('an accordion opens several items, or keeps exactly one open', async () => {
  const page = await gallery.open('tabs')
  const openIn = (index: number) =>
    page.locator('[data-slot=accordion]').nth(index).locator('button[data-state=open]').allInnerTexts()

  await page.getByRole('button', { name: 'گردش کیف پول' }).press('Enter')
  await page.getByText('سه تراکنش در آذر').waitFor()
  // One item was open already, and opening another leaves it so.
  expect(await openIn(0)).toHaveLength(2)

  const refund = page.getByRole('button', { name: 'بیعانه کی برمی‌گردد؟' })
  await refund.click()
  await page.getByText('تا ۲۴ ساعت پیش از نوبت.').waitFor({ state: 'hidden' })
  // The first click moved the open state to this item; a second click on it must not close it,
  // since one has to stay open.
  await refund.click()
  expect(await openIn(1)).toEqual(['بیعانه کی برمی‌گردد؟'])
})

test('the carousel runs from right to left, by finger and by key', async () => {
  const page = await gallery.open('tabs', PHONE)
  const carousel = page.getByRole('region', { name: 'نکته‌ها' })
  const previous = carousel.getByRole('button', { name: 'اسلاید قبلی' })
  await carousel.scrollIntoViewIfNeeded()
  const box = (await carousel.boundingBox())!
  const firstSlideX = async () => (await carousel.getByRole('group').first().boundingBox())!.x
  const restingX = await firstSlideX()
  expect(await previous.getAttribute('aria-disabled')).toBe('true')

  // The finger moves 240 px to the right, which in this direction leads onward. The slide has to
  // end more than 250 px away, so it must have snapped further than it was dragged.
  await swipe(page, { x: 60, y: box.y + 40 }, { x: 300, y: box.y + 40 })
  await expect.poll(() => previous.getAttribute('aria-disabled')).toBe('false')
  await expect.poll(firstSlideX).toBeGreaterThan(restingX + 250)

  for (let press = 0; press < 3; press++) await previous.press('ArrowRight')
  // Back at the start to within half a pixel, and the button for the previous slide is disabled
  // again.
  await expect.poll(firstSlideX).toBeCloseTo(restingX, 0)
  expect(await previous.getAttribute('aria-disabled')).toBe('true')
})
