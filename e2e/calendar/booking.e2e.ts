/*
 * Drives a browser through booking a visit and through the calendar's day and week, by touch,
 * keyboard and mouse. The tests open their pages through the shared `panel`, act, and then poll
 * titles, toasts or the address until the app has caught up. `fillForm` is the common middle of
 * the two booking tests: it takes over once a slot has opened the form and ends with the save,
 * after which `newVisit` finds the result on the calendar.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, SAMPLE, SERVICES, VISITS } from '@/server/seed/sample'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { orderPanel, shownDays, showWeek, slot, TOMORROW, visit, whenLoaded } from './locators'

const panel = setUpPanel()
/**
 * `newVisit` recognises the booked visit by this customer's name alone. With another visit of
 * theirs on show, the locator would match two elements and Playwright would refuse to read an
 * attribute from it.
 */
const customer = CUSTOMERS.withoutVisits

const newVisit = (page: Page) => page.locator('[data-visit]', { hasText: customer.fullName })
const focused = (page: Page) => page.locator(':focus')

async function press(page: Page, ...keys: string[]) {
  for (const key of keys) await page.keyboard.press(key)
}

/**
 * Looks at the focused element before each press, so a target that already has the focus costs no
 * key. The limit turns an element that Tab cannot reach into a clear error instead of an endless
 * loop.
 */
async function tabTo(page: Page, selector: string) {
  for (let presses = 0; presses < 80; presses++) {
    if (await page.evaluate((selector) => document.activeElement?.matches(selector), selector)) return
    await page.keyboard.press('Tab')
  }
  throw new Error(`The Tab key does not reach ${selector}`)
}

/** By keyboard, which a phone's test may use too. */
async function fillForm(page: Page) {
  // A disabled control takes no focus, so `tabTo` would walk past it if it started before the
  // services can be chosen.
  await page.locator('[data-service-select]:enabled').waitFor()
  await tabTo(page, '[data-service-select]')
  await press(page, 'Enter')
  await page.getByRole('option', { name: SERVICES.haircut.name }).press('Enter')
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
  await button(page, 'ادامه').press('Enter')
  await page.getByLabel('نام یا شمارهٔ موبایل').pressSequentially(customer.phone)
  // Enter goes to whatever is focused and would find nothing to pick before the search has brought
  // up the customer.
  await page.getByRole('option', { name: customer.fullName }).waitFor()
  await press(page, 'Enter')
  // Picking the customer is expected to move the focus to the continue button by itself. The next
  // Enter names no target, so it has to wait for that.
  await expect.poll(() => focused(page).innerText()).toBe('ادامه')
  await press(page, 'Enter')
  await button(page, 'ثبت نوبت').press('Enter')
}

test('a slot after closing warns and opens the form; the calendar then shows the visit where it was left', async () => {
  const page = await panel.open('/tools', PHONE)
  await page.getByRole('link', { name: 'تقویم', exact: true }).tap()
  await page.getByRole('button', { name: /^سه‌شنبه ۱۹ آبان/ }).tap()
  await slot(page, TOMORROW, '20:15').tap()
  await expect.poll(() => toastsOf(page)).toEqual(['این زمان خارج از ساعات کاری مجموعه است'])
  // The warning does not block: the form still opens with the day and time of the slot, where
  // `%3A` is the encoded colon of 20:15.
  expect(addressOf(page)).toBe(`/appointments/new?date=${TOMORROW}&time=20%3A15`)

  await fillForm(page)
  expect(await newVisit(page).getAttribute('title')).toContain('۲۰:۱۵ تا ۲۱:۰۰')
  // The box is measured from the top of the viewport, so this checks how far the calendar is
  // scrolled and not merely that the visit exists.
  expect((await newVisit(page).boundingBox())!.y).toBeLessThan(780)
  // One step back reaches the page before the calendar, so the finished form may leave no entry of
  // its own in the history.
  await page.goBack()
  await expect.poll(() => addressOf(page)).toBe('/tools')
})

test('the keyboard alone leads from the navigation to a free slot of tomorrow and back to the new visit', async () => {
  const page = await panel.open('/tools', DESKTOP)
  await page.locator('nav a[href="/calendar"]').waitFor()
  await tabTo(page, 'nav a[href="/calendar"]')
  await press(page, 'Enter')
  await whenLoaded(page)
  await tabTo(page, '.paper-slot')
  // The page runs from right to left, so ArrowLeft leads to the next day. Down, down and up make
  // one slot further in all, which has to end at 19:15.
  await press(page, ...Array(11).fill('PageDown'), 'ArrowLeft', 'ArrowDown', 'ArrowDown', 'ArrowUp')
  await expect.poll(() => shownDays(page)).toEqual([TOMORROW])
  expect(await focused(page).getAttribute('aria-label')).toBe('ثبت نوبت، ساعت ۱۹:۱۵')
  expect((await focused(page).boundingBox())!.y).toBeLessThan(780)
  // One slot with tabindex 0 makes the whole grid a single stop for Tab; the arrow and page keys
  // do the moving inside it.
  expect(await page.locator('.paper-slot[tabindex="0"]').count()).toBe(1)
  await press(page, 'Enter')

  await fillForm(page)
  // `tabTo` needs a plain CSS selector, which cannot search by text, so the new visit's id is read
  // first.
  await tabTo(page, `[data-visit="${await newVisit(page).getAttribute('data-visit')}"]`)
  await press(page, 'Enter')
  await orderPanel(page).getByText(customer.fullName).first().waitFor()
})

test('closed hours warn in the day, not in the week, and leave both once they are opened again', async () => {
  const { memberId } = SAMPLE.owner
  const hours = {
    workspaceId: SAMPLE.businessA.id,
    period: 'once',
    date: TOMORROW,
    startTime: '08:00',
    endTime: '08:45',
  }
  // Recorded before the page opens, so the closed hours are part of its first load.
  await (await panel.api())(`POST /working-hours/user/${memberId}`, hours)
  const page = await panel.open(`/calendar/?date=${TOMORROW}`, DESKTOP)
  const block = page.locator('.fc-event-block')
  // Playwright clicks the centre of an element unless told otherwise. The block from 08:00 to
  // 08:45 lies over the 08:15 slot, so the click lands 3 px from the slot's left edge to reach the
  // slot and not the block.
  const freeStrip = { position: { x: 3, y: 10 } }

  await showWeek(page)
  await block.waitFor()
  await slot(page, TOMORROW, '08:15').click(freeStrip)
  await page.locator('[data-service-select]').waitFor()
  // An empty list would satisfy a poll at once, so the toasts are read a single time, after the
  // form has appeared.
  expect(await toastsOf(page)).toEqual([])
  await page.goBack()

  await button(page, 'سه‌شنبه ۱۹').click()
  await expect.poll(() => shownDays(page)).toEqual([TOMORROW])
  await slot(page, TOMORROW, '08:15').click(freeStrip)
  await expect.poll(() => toastsOf(page)).toEqual(['این ساعت بسته است.'])
  await page.locator('[data-service-select]').waitFor()
  await page.goBack()

  await block.click()
  await button(page, 'باز کردن ساعت').click()
  // The button that asks and the button that confirms carry the same label; waiting for the
  // question keeps the second click from hitting the first button again.
  await page.getByText('این ساعت باز شود؟').waitFor()
  await button(page, 'باز کردن ساعت').click()
  await expect.poll(() => toastsOf(page)).toContain('ساعت باز شد')
  await block.waitFor({ state: 'detached' })
  await showWeek(page)
  // A count of zero means little while the week is still loading, so a known visit has to be there
  // first.
  await visit(page, VISITS.running).waitFor()
  await expect.poll(() => block.count()).toBe(0)
})

test('a move shows in the week at once, and so does taking it back', async () => {
  const page = await panel.open('/calendar', DESKTOP)
  const title = () => visit(page, VISITS.tomorrow).getAttribute('title')
  await showWeek(page)
  await visit(page, VISITS.tomorrow).click()
  await orderPanel(page).getByRole('button', { name: 'بیشتر' }).click()
  await page.getByRole('menuitem', { name: 'تغییر زمان' }).click()
  await page.getByRole('radio', { name: '۱۸:۳۰' }).click()
  await button(page, /^جابه‌جا کن به/).click()
  await expect.poll(title).toContain('۱۸:۳۰ تا')
  await button(page, 'برگرداندن').click()
  await expect.poll(title).toContain('۱۵:۰۰ تا')
})
