/*
 * Exercises the gallery's date and time fields by keyboard, mouse and touch. From 768 px up the
 * grid of days opens in a popover; on a phone it fills a sheet, or becomes a step of the sheet
 * that is already open. The helpers find the field, the surface around the grid and the name of
 * the focused element, so the tests can follow the focus back to where it came from. The expected
 * dates build on a chosen day of Tuesday 25 Azar 1404.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpGallery } from '../support/gallery'

const gallery = setUpGallery()

const field = (page: Page, label: string) =>
  page.locator('[data-slot=field]', { has: page.getByText(label, { exact: true }) }).locator('button')
const popover = (page: Page) => page.locator('[data-slot=popover-content]')
const sheet = (page: Page) => page.locator('[data-slot=drawer-content], [data-slot=dialog-content]')
const focusedName = (page: Page) =>
  page.evaluate(() => document.activeElement?.ariaLabel ?? document.activeElement?.textContent)

test('from 768 px the keyboard walks a popover right to left, picks a day and returns to the field', async () => {
  const page = await gallery.open('dates', { width: 768 })
  await field(page, 'روز نوبت').press('Enter')
  await expect.poll(() => focusedName(page)).toMatch(/۲۵.*آذر.*انتخاب شده$/)
  expect(await seriousFindings(page)).toEqual([])

  // Wednesday, Thursday, over the closed Friday to Saturday, then a week on into the next month.
  for (const key of ['ArrowLeft', 'ArrowLeft', 'ArrowLeft', 'ArrowDown']) await page.keyboard.press(key)
  // Three presses lead from Tuesday 25 to Saturday 29 Azar; a week on would be day 36 of a month
  // of 30, hence 6 Dey.
  await popover(page).getByRole('grid', { name: 'دی ۱۴۰۴' }).waitFor()
  await page.keyboard.press('Enter')
  await popover(page).waitFor({ state: 'detached' })
  await expect.poll(() => focusedName(page)).toBe('روز نوبت شنبه ۶ دی')
})

test.each([390, 1280])('at %i px the dropdowns reach a far birthday, and picking it again clears it', async (width) => {
  const page = await gallery.open('dates', { width })
  const surface = page.getByRole('dialog', { name: 'انتخاب تاریخ' })
  await page.getByText('تاریخ تولد').click()
  await surface.getByRole('combobox', { name: 'سال را انتخاب کنید' }).click()
  await page.getByRole('option', { name: '۱۳۷۰' }).click()
  await surface.getByRole('combobox', { name: 'ماه را انتخاب کنید' }).click()
  await page.getByRole('option', { name: 'اسفند' }).click()
  // 1370 is a leap year, so Esfand has a 30th day. The pattern allows for an ending on the
  // numeral.
  await surface.getByRole('button', { name: /۳۰\S* اسفند ۱۳۷۰/ }).click()
  await surface.waitFor({ state: 'detached' })
  expect(await field(page, 'تاریخ تولد').innerText()).toBe('جمعه ۳۰ اسفند')

  await field(page, 'تاریخ تولد').click()
  await surface.getByRole('button', { name: /انتخاب شده$/ }).click()
  await surface.waitFor({ state: 'detached' })
  expect(await field(page, 'تاریخ تولد').innerText()).toBe('انتخاب تاریخ')
})

test.each([390, 1280])('at %i px in a sheet Escape closes the list, the grid, the sheet', async (width) => {
  const page = await gallery.open('dates', { width })
  await page.getByRole('button', { name: 'تغییر زمان نوبت' }).press('Enter')
  await field(page, 'روز تازه').press('Space')
  const grid = page.getByRole('dialog').getByRole('grid')
  await grid.waitFor()
  // At 390 px the grid takes over the sheet and no popover exists; at 1280 px it opens in one
  // beside the sheet's own content.
  expect(await popover(page).count()).toBe(width < 768 ? 0 : 1)

  const months = page.getByRole('dialog').getByRole('combobox', { name: 'ماه را انتخاب کنید' })
  await months.press('Enter')
  // Escape must reach the list, so the test waits until an option holds the focus; a key sent
  // sooner could close something else.
  await page.locator('[role=option]:focus').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
  expect(await grid.isVisible()).toBe(true)

  await page.keyboard.press('Escape')
  await grid.waitFor({ state: 'detached' })
  // Closing a layer hands the focus back to what opened it, first the field in the sheet, then the
  // button on the page.
  await expect.poll(() => focusedName(page)).toBe('روز تازه سه‌شنبه ۲۵ آذر')
  await page.keyboard.press('Escape')
  await sheet(page).waitFor({ state: 'detached' })
  await expect.poll(() => focusedName(page)).toBe('تغییر زمان نوبت')
})

test('on a phone the grid is a step of the open sheet, which back or a pick leaves with the form intact', async () => {
  const page = await gallery.open('dates', PHONE)
  const step = sheet(page).getByRole('heading', { name: 'انتخاب تاریخ' })
  await page.getByRole('button', { name: 'تغییر زمان نوبت' }).tap()
  await page.getByLabel('یادداشت').fill('رنگ ریشه')

  await field(page, 'روز تازه').tap()
  await sheet(page).getByRole('grid').waitFor()
  expect(await sheet(page).count()).toBe(1)
  expect(await seriousFindings(page)).toEqual([])
  // Back is pressed only once the step has its own history entry; sooner, goBack would leave an
  // earlier entry and not just the step.
  await page.waitForFunction(() => history.state?.type === 'nested-drawer')
  await page.goBack()
  await step.waitFor({ state: 'detached' })

  await field(page, 'روز تازه').tap()
  await step.waitFor()
  await sheet(page)
    .getByRole('button', { name: /۲۷\S* آذر/ })
    .tap()
  await step.waitFor({ state: 'detached' })
  expect(await field(page, 'روز تازه').innerText()).toBe('پنج‌شنبه ۲۷ آذر')
  expect(await page.getByLabel('یادداشت').inputValue()).toBe('رنگ ریشه')
})

test('the grid is fetched at the first opening, and a failed fetch leaves the page standing', async () => {
  const page = await gallery.open('dates', PHONE)
  // The route is blocked after the page has loaded, which has an effect only because the
  // calendar's code is fetched by the first opening.
  await page.route('**/persian-calendar*', (route) => route.abort())
  await field(page, 'روز نوبت').tap()
  await sheet(page).getByText('تقویم بارگذاری نشد').waitFor()

  await page.unrouteAll()
  const grid = sheet(page).getByRole('grid', { name: 'آذر ۱۴۰۴' })
  // timeOrigin belongs to the document, so a larger value later on proves a reload.
  const firstDocument = await page.evaluate(() => performance.timeOrigin)
  await sheet(page).getByRole('button', { name: 'دوباره امتحان کنید' }).tap()
  // Chromium up to 150 remembers a failed import, and the page loads afresh: the field is then opened once more.
  await expect
    .poll(async () => {
      // While a reload is under way evaluate can fail; the old origin is then assumed and polling
      // goes on.
      const isNewDocument =
        (await page.evaluate(() => performance.timeOrigin).catch(() => firstDocument)) > firstDocument
      return (await grid.count()) > 0 || isNewDocument
    })
    .toBe(true)
  if ((await grid.count()) === 0) await field(page, 'روز نوبت').tap()
  await grid.waitFor()
})

test('a time between the quarter hours stays until another is chosen', async () => {
  const page = await gallery.open('dates')
  const time = field(page, 'ساعت ورود')
  await time.click()
  // 24 hours of four quarters make 96, so 09:10 stays in the field without being added to the
  // list. The last entry is 95 times 15 minutes, 23:45.
  await expect.poll(() => page.getByRole('option').count()).toBe(96)
  await page.keyboard.press('Escape')
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
  expect(await time.innerText()).toBe('۰۹:۱۰')

  await time.click()
  await page.getByRole('option').last().click()
  await expect.poll(() => time.innerText()).toBe('۲۳:۴۵')
})

test('on a phone the times open, and open again, with the chosen one in the middle and no arrows', async () => {
  const page = await gallery.open('dates', PHONE)
  const time = field(page, 'ساعت ورود')
  // Distance in px between the middles of the chosen option and of the list, or null while no
  // option is chosen, which cannot satisfy the poll below.
  const offCentre = () =>
    page.getByRole('listbox').evaluate((list) => {
      const middleOf = ({ top, bottom }: DOMRect) => (top + bottom) / 2
      const chosen = list.querySelector('[data-selected]')
      return chosen && Math.abs(middleOf(chosen.getBoundingClientRect()) - middleOf(list.getBoundingClientRect()))
    })
  await time.tap()
  // Each round picks, closes and opens again, so the second pick is made from the list that the
  // first round reopened.
  for (const name of ['۱۴:۰۰', '۱۴:۱۵']) {
    await page.getByRole('option', { name }).tap()
    await page.getByRole('listbox').waitFor({ state: 'hidden' })
    await time.tap()
    await expect.poll(offCentre).toBeLessThan(4)
    expect(await page.locator('[data-slot^=select-scroll]:visible').count()).toBe(0)
  }
})
