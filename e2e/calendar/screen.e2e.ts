/*
 * Covers the calendar as a whole: its opening position, touch gestures, filters, roles, and what
 * it shows while data is late, failing or out of date. Faults set through `panel.control` hold or
 * break chosen requests, so a test can look at the state in between and then clear the fault to
 * see the recovery. Changes meant to come from elsewhere go through the API, a command or the
 * store, not through the page under test.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { bookOnlineCommand } from '@/server/areas/customer-commands'
import { customers } from '@/server/records/customers'
import { CUSTOMERS, PINNED_TODAY, SAMPLE, SERVICES, TEAM, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'
import { swipe } from '../support/touch'
import { shownDays, showWeek, TOMORROW, visit, whenLoaded } from './locators'

const panel = setUpPanel()
/**
 * `always` keeps the failure up until it is cleared, so a repeated request cannot slip through.
 * `as const` keeps the literal types when the object is spread into a fault.
 */
const FAILING = { method: 'GET', do: 'status', status: 500, times: 'always' } as const

const retry = (page: Page) => page.getByRole('alert').getByRole('button', { name: 'دوباره امتحان کنید' })

/** Pixels between the lowest bar and the line of 08:00. */
const gapAboveMorning = (page: Page) =>
  page.evaluate(() => {
    // The week has a row of day heads below the header and the day view has none, so the lowest
    // bar differs between them.
    const bar = document.querySelector('.paper-heads') ?? document.querySelector('[data-slot=calendar-header]')
    // Minutes are counted from midnight: 8 × 60 = 480.
    const morning = document.querySelector('[data-minute="480"]')
    // Rounded to the nearest multiple of 4, so a gap from 14 to just under 18 pixels counts as 16
    // and fractions of a pixel do not matter.
    return Math.round((morning!.getBoundingClientRect().top - bar!.getBoundingClientRect().bottom) / 4) * 4
  })

test('a phone opens at the morning, turns the day by a swipe and reloads by a pull', async () => {
  // The device is set to New York, yet the time mark has to read 11:2x, so the calendar must not
  // take its time from the device's zone.
  const page = await panel.open('/calendar', { ...PHONE, theme: 'dark', timezone: 'America/New_York' })
  await visit(page, VISITS.running).waitFor()
  await expect.poll(() => gapAboveMorning(page)).toBe(16)
  expect(await page.locator('.fc-now-pill').innerText()).toMatch(/۱۱:۲/)
  expect(await seriousFindings(page)).toEqual([])

  // A move of 40 px is too short to turn the day and the next one of 70 px is enough. If both
  // counted, the calendar would end up a day beyond TOMORROW.
  await swipe(page, { x: 100, y: 200 }, { x: 140, y: 200 })
  await swipe(page, { x: 100, y: 200 }, { x: 170, y: 210 })
  await visit(page, VISITS.tomorrow).waitFor()
  await expect.poll(() => shownDays(page)).toEqual([TOMORROW])

  const booked = await panel.control.run(bookOnlineCommand, {})
  // Each poll scrolls up again before it reads the position, so a scroll by the page itself in
  // between cannot leave the pull starting lower down.
  await expect.poll(() => page.evaluate('scrollTo(0, 0); scrollY')).toBe(0)
  await swipe(page, { x: 150, y: 200 }, { x: 150, y: 500 })
  await visit(page, booked).waitFor()
})

test('back from an order the day shows as last seen, marked as busy, until the server has answered', async () => {
  const page = await panel.open('/calendar', PHONE)
  await page
    .getByRole('button', { name: /نوبت منتظر تأیید/ })
    .first()
    .waitFor()
  await visit(page, VISITS.laterToday).tap()
  await page.locator('.paper').waitFor({ state: 'detached' })
  const cancellation = { workspaceId: SAMPLE.businessA.id, status: 'cancelled', cancelReason: 'by_business' }
  // Cancelled behind the page's back while the calendar is closed, so its remembered day is out of
  // date on return.
  await (await panel.api())(`PATCH /appointments/${VISITS.laterToday.appointmentId}/status`, cancellation)
  const slow = await panel.control.fault({ method: 'GET', path: '/appointments', do: 'hold', times: 'always' })
  await page.goBack()
  // With the answer held, the cancelled visit must still be there, inside an area marked as busy.
  // Once the answer is let through, it has to go.
  await page
    .locator('[aria-busy=true]')
    .filter({ has: visit(page, VISITS.laterToday) })
    .waitFor()
  await slow.clear()
  await whenLoaded(page)
  expect(await visit(page, VISITS.laterToday).count()).toBe(0)
})

// Grey is measured against the whole day: with one member shown, the part before 14:00 is 14 / 24,
// or 58.3%, where the salon's own 09:00 would give 37.5%.
test('the filters hide visits but never requests, grey the one member shown, and outlast a reload', async () => {
  const page = await panel.open(`/calendar/?date=${TOMORROW}`, DESKTOP)
  await visit(page, VISITS.tomorrow).waitFor()
  await page.getByRole('button', { name: /^همکار/ }).click()
  expect(await seriousFindings(page)).toEqual([])
  const boxes = page.getByRole('dialog').getByRole('checkbox')
  // Every box is clicked once before one member is chosen by name, which leaves the filter at one,
  // as its button says after the reload.
  for (const box of await boxes.all()) await box.click()
  await page.getByRole('dialog').getByText(TEAM.mahsa.fullName).click()
  await button(page, 'تمام').click()
  // The open drawer is recorded in the history state. Its closing has to be finished before
  // `goto`, or two navigations would run into each other.
  await page.waitForFunction(() => !history.state.drawerId)

  await page.goto(`/calendar/?date=${TOMORROW}`)
  // The request stays visible under the member filter, while the booked visit of the same day is
  // hidden.
  await visit(page, VISITS.request).waitFor()
  await button(page, 'همکار (۱)').waitFor()
  expect(await visit(page, VISITS.tomorrow).count()).toBe(0)
  // She begins at 14:00, the salon at 09:00.
  await expect.poll(() => page.locator('.fc-event-unavailable').first().getAttribute('style')).toContain('height: 58.3')

  await button(page, 'وضعیت نوبت (۳)').click()
  await page.getByRole('dialog').getByText('تأییدشده').click()
  await button(page, 'تمام').click()
  await button(page, 'نمای فهرست').click()
  await expect.poll(() => page.locator('main').getByRole('listitem').count()).toBe(1)
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('button', { name: /^جمعه ۲۲ آبان/ }).click()
  await page.getByText('برای این روز نوبتی ثبت نشده').waitFor()
  expect(await button(page, 'ثبت نوبت').count()).toBe(1)
})

test('a day whose only visit was cancelled is an empty day', async () => {
  const api = await panel.api()
  const workspaceId = SAMPLE.businessA.id
  const span = { startTime: '1405-08-22T10:00', endTime: '1405-08-22T10:45' }
  const services = [{ serviceId: SERVICES.haircut.id }]
  // Booked and then cancelled, the visit still has a record on that day, and the list must
  // nevertheless call the day empty.
  const { id } = await api('POST /appointments', { workspaceId, customerId: CUSTOMERS.regular.id, services, ...span })
  await api(`PATCH /appointments/${id}/status`, { workspaceId, status: 'cancelled' })
  const page = await panel.open('/calendar/?date=1405-08-22', PHONE)
  await button(page, 'نمای فهرست').click()
  await page.getByText('برای این روز نوبتی ثبت نشده').waitFor()
})

test('an admin is offered to close hours, which are her own, only if she performs a service', async () => {
  const page = await panel.open('/calendar', { ...DESKTOP, as: SAMPLE.admin })
  await whenLoaded(page)
  await page.getByRole('link', { name: 'قوانین نوبت‌دهی' }).waitFor()
  // Checked after the neighbouring link has appeared, so the button is absent from a finished page
  // and not merely late.
  expect(await button(page, 'بستن ساعت').count()).toBe(0)

  const own = { serviceId: SERVICES.threading.id, userId: TEAM.niloufar.memberId }
  await (await panel.api())(`POST /staff-services/${SAMPLE.businessA.id}`, own)
  // The service was assigned outside the page, which has to load again to learn of it.
  await page.reload()
  await button(page, 'بستن ساعت').waitFor()
})

test('a day whose hours fail says so in view, also when its visits arrive later', async () => {
  // An empty tab, so that both faults are in place before the calendar sends its first request.
  const page = await panel.newTab({ ...PHONE, as: SAMPLE.staff })
  const broken = await panel.control.fault({ ...FAILING, path: '/working-hours' })
  const slow = await panel.control.fault({ method: 'GET', path: '/appointments', do: 'hold', times: 'always' })
  await page.goto('/calendar')
  await retry(page).waitFor()
  await slow.clear()
  await visit(page, VISITS.laterToday).waitFor()
  // The arrival of the visits may move the page, and the message must not end up above the top
  // edge of the screen.
  expect((await retry(page).boundingBox())!.y).toBeGreaterThan(0)
  expect(await page.getByRole('link', { name: 'قوانین نوبت‌دهی' }).count()).toBe(0)

  await broken.clear()
  await retry(page).click()
  await page.locator('.fc-event-unavailable').first().waitFor({ state: 'attached' })
  expect(await retry(page).count()).toBe(0)
})

test('a Latin name too long for its place is cut at its end', async () => {
  const stranger = {
    ...panel.store.linked(customers, CUSTOMERS.regular.id),
    firstName: 'Maximiliana',
    lastName: 'X'.repeat(50),
  }
  panel.store.put(customers, stranger)
  const page = await panel.open('/calendar', PHONE)
  const name = page.getByText('Maximiliana', { exact: false }).filter({ visible: true }).last()
  const showsItsFirstLetter = () =>
    name.evaluate((element) => {
      // A range around the first character has a box of its own, which clipping does not change.
      // In a page that runs from right to left, a Latin name cut at the wrong end would have this
      // box outside the element; one pixel is allowed for rounding.
      const letter = document.createRange()
      letter.setStart(element.firstChild!, 0)
      letter.setEnd(element.firstChild!, 1)
      const [first, place] = [letter, element].map((one) => one.getBoundingClientRect())
      return first!.left >= place!.left - 1 && first!.right <= place!.right + 1
    })
  expect(await showsItsFirstLetter()).toBe(true)
  await page.goto('/payments')
  expect(await showsItsFirstLetter()).toBe(true)
})

test('a week that is awaited or cannot be read never looks free', async () => {
  const page = await panel.open('/calendar', DESKTOP)
  await showWeek(page)
  await visit(page, VISITS.tomorrow).waitFor()
  await expect.poll(() => gapAboveMorning(page)).toBe(16)
  expect(await seriousFindings(page)).toEqual([])

  // The query limits the fault to the week that begins on the 9th, so the current week, from the
  // 16th to the 22nd, is left alone.
  const lastWeek = { method: 'GET', path: '/appointments', query: { startDate: '1405-08-09' } }
  const slow = await panel.control.fault({ ...lastWeek, do: 'hold' })
  await button(page, 'هفتهٔ قبل').click()
  // While the answer is held, a placeholder must stand in for the grid, since empty columns would
  // look like free time.
  await page.locator('[data-slot=calendar-skeleton]').waitFor()
  await slow.clear()
  await page.locator('[data-day="1405-08-11"] [data-visit]').first().waitFor()
  expect(await page.locator('[data-slot=calendar-skeleton]').count()).toBe(0)
  await button(page, 'امروز').click()

  // Reaches the same week in two ways, by the button from the current week and by an address that
  // loads the page afresh, each with a fault of its own.
  for (const turn of [() => button(page, 'هفتهٔ بعد').click(), () => page.goto('/calendar/?date=1405-08-23')]) {
    const broken = await panel.control.fault({ ...FAILING, path: '/appointments', query: { startDate: '1405-08-23' } })
    await turn()
    await retry(page).waitFor()
    // After a failure there are no day columns at all, so nobody can take an unread week for a
    // free one.
    await expect.poll(() => shownDays(page)).toEqual([])
    await broken.clear()
    await retry(page).click()
    await whenLoaded(page)
    expect((await shownDays(page))[0]).toBe('1405-08-23')
  }
  await button(page, 'امروز').click()
  await expect.poll(() => shownDays(page)).toContain(PINNED_TODAY)
})
