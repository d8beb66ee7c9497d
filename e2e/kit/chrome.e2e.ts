/*
 * Checks the measured layout of the gallery's bars, buttons and texts in a browser. The tests
 * compare computed styles, boxes and hit points at phone width, and one of them at desktop width
 * too. Opacity is polled, because it may settle only after the scroll, while boxes are read once.
 */
import type { Locator } from 'playwright-core'
import { expect, test } from 'vitest'
import { DESKTOP, PHONE } from '../support/browser'
import { setUpGallery } from '../support/gallery'

const gallery = setUpGallery()

const styleOf = (element: Locator, name: string) =>
  element.evaluate((node, property) => getComputedStyle(node).getPropertyValue(property), name)

test("the bar stays on top and takes over the title once the page's own has gone under it", async () => {
  const page = await gallery.open('chrome', PHONE)
  await page.setViewportSize({ width: PHONE.width, height: 500 })
  const bar = page.locator('[data-slot=app-header][data-variant=child]')
  const title = bar.getByRole('heading')
  await expect.poll(() => styleOf(title, 'opacity')).toBe('0')

  // Scrolls until the bottom of the page's own header lies 40 px below the top edge, where the bar
  // covers it.
  await page
    .locator('[data-slot=profile-header]')
    .evaluate((head) => scrollBy(0, head.getBoundingClientRect().bottom - 40))
  await expect.poll(() => styleOf(title, 'opacity')).toBe('1')
  expect((await bar.boundingBox())?.y).toBe(0)
})

test('the main button of a footer stands on top on a phone and keeps its place in the row on a desk', async () => {
  const buttonsAt = async (device: { width: number }) => {
    const footer = (await gallery.open('chrome', device)).locator('[data-slot=sticky-footer]')
    const boxOf = async (variant: string) => (await footer.locator(`[data-variant=${variant}]`).boundingBox())!
    return { main: await boxOf('default'), other: await boxOf('neutral') }
  }
  const phone = await buttonsAt(PHONE)
  expect(phone.main.y).toBeLessThan(phone.other.y)

  const desk = await buttonsAt(DESKTOP)
  expect(desk.main.y).toBe(desk.other.y)
  expect(desk.main.x).toBeLessThan(desk.other.x)
})

test('a small header button answers touches over 44 px', async () => {
  const page = await gallery.open('chrome', PHONE)
  const hits = await page.getByRole('button', { name: 'بازگشت' }).evaluate((button) => {
    // An area of 44 px reaches 22 px to each side of the centre: 21 px must hit on both sides, 24
    // px must miss. The comparison is with the button itself, so a hit on a child element would
    // count as a miss.
    const { x, y, width, height } = button.getBoundingClientRect()
    return [-21, 21, 24].map((offset) => document.elementFromPoint(x + width / 2 + offset, y + height / 2) === button)
  })
  expect(hits).toEqual([true, true, false])
})

test('a very long word breaks inside alerts and empty states instead of widening the page', async () => {
  const page = await gallery.open('states', PHONE)
  await page.locator('[data-slot=alert-description], [data-slot=empty-title]').evaluateAll((texts) => {
    // Eighty letters without a space offer no natural break, so the page keeps its width only if
    // the styles break inside words.
    for (const text of texts) text.append('W'.repeat(80))
  })
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(PHONE.width)
})
