/*
 * Moves an existing visit to another time and checks the warnings on the way, the stored result
 * and the undo. The page is reached from an order or directly by address; days and times are
 * radios whose names also tell their state. Every outcome is read from the store as well, because
 * a toast alone does not prove that the visit has moved.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { appointments } from '@/server/records/appointments'
import { VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { goBack } from './controls'

const panel = setUpPanel()

const pathOf = ({ appointmentId }: { appointmentId: string }) => `/appointments/reschedule?id=${appointmentId}`
/**
 * A plain string matches part of a name, so a time is found with or without an addition such as
 * the one for an overlap. Tests that care about the state spell it out.
 */
const chip = (page: Page, name: string) => page.getByRole('radio', { name })
const stored = () => panel.store.get(appointments, VISITS.tomorrow.appointmentId)

test('a move onto a taken time warns, survives a failed save, and can be taken back', async () => {
  const page = await panel.open(`/orders/${VISITS.tomorrow.orderId}/`, PHONE)
  await button(page, 'بیشتر').click()
  await page.getByRole('menuitem', { name: 'تغییر زمان' }).click()
  await chip(page, '۱۵:۰۰، زمان فعلی').waitFor()
  // The visit's present time is still selected, so there is nothing to save yet.
  expect(await button(page, 'جابه‌جا کن').isDisabled()).toBe(true)

  // Stays in force until cleared, so that no repeated read by the page can get through and take
  // the alert away early.
  const broken = await panel.control.fault({ method: 'GET', path: '/appointments', do: 'cut-before', times: 'always' })
  await chip(page, 'امروز').click()
  // A day that could not be read only looks free.
  const alert = page.getByRole('alert').filter({ hasText: 'معلوم نیست این زمان خالی است یا نه.' })
  await alert.waitFor()
  await broken.clear()
  await button(alert, 'دوباره امتحان کنید').click()
  await chip(page, '۱۶:۳۰، دارای هم‌پوشانی').click()
  expect(await alert.count()).toBe(0)
  await page.getByText(/^این زمان با نوبت .+ \(۱۶:۰۰\) هم‌پوشانی دارد\.$/).waitFor()
  // Marks the border within today's times: 11:00 can no longer be chosen, 11:30 still can. A time
  // that overlaps another visit, by contrast, only warns.
  expect([await chip(page, '۱۱:۰۰').isDisabled(), await chip(page, '۱۱:۳۰').isDisabled()]).toEqual([true, false])
  await page.getByRole('switch').click()
  expect(await seriousFindings(page)).toEqual([])

  // Named after the full target, so both clicks below also prove that the failed save has kept the
  // chosen day and time.
  const move = button(page, 'جابه‌جا کن به دوشنبه ۱۸ آبان (امروز)، ۱۶:۳۰')
  await panel.control.fault({ method: 'PUT', path: '/appointments/:id', do: 'status', status: 500 })
  await move.click()
  await expect.poll(() => toastsOf(page)).toContain('زمان نوبت عوض نشد. دوباره امتحان کنید.')
  await move.click()
  await expect.poll(() => toastsOf(page)).toContain('زمان نوبت عوض شد')
  await expect.poll(() => addressOf(page)).toBe(`/orders/${VISITS.tomorrow.orderId}/`)
  await page.locator('main').getByText('۱۷:۱۵').first().waitFor()
  // The length of 45 minutes goes along with the move: 16:30 to 17:15, as it was 15:00 to 15:45.
  expect(stored()).toMatchObject({ startTime: '1405-08-18T16:30:00', endTime: '1405-08-18T17:15:00' })

  await button(page, 'برگرداندن').click()
  await expect.poll(() => toastsOf(page)).toContain('زمان قبلی نوبت برگردانده شد')
  await page.locator('main').getByText('۱۵:۴۵').first().waitFor()
  expect(stored()).toMatchObject({ startTime: '1405-08-19T15:00:00', endTime: '1405-08-19T15:45:00' })
  const writes = await panel.control.requests('PUT /appointments/:id')
  // Three writes: the failed save, the repeated one and the undo. The switch set before the first
  // must hold for the undo too, so that none of them asks for a message to the customer.
  expect(writes).toMatchObject(Array(3).fill({ body: { sendNotif: false } }))
})

test('a move whose answers were lost can be finished, and taken back to where it began', async () => {
  const page = await panel.open(pathOf(VISITS.tomorrow), PHONE)
  await chip(page, '۱۷:۰۰').click()
  await panel.control.fault({ method: 'PUT', path: '/appointments/:id', do: 'broken-body', times: 2 })
  await button(page, /جابه‌جا کن/).click()
  // The move was stored although its answer was lost, so the page now shows 17:00 as the present
  // time. The button has to stay usable all the same, or the move could never be finished.
  await chip(page, '۱۷:۰۰، زمان فعلی').waitFor()
  await button(page, 'جابه‌جا کن').click()
  await expect.poll(() => toastsOf(page)).toContain('زمان نوبت عوض شد')
  await button(page, 'برگرداندن').click()
  // The undo goes back to the time before the first attempt. Taking the time last read as the old
  // one would leave the visit at 17:00.
  await expect.poll(() => stored()?.startTime).toBe('1405-08-19T15:00:00')
})

test('a finished visit cannot be moved, once a failed load has been tried again', async () => {
  const page = await panel.newTab(DESKTOP)
  await panel.control.fault({ method: 'GET', path: '/working-hours', do: 'status', status: 500 })
  await page.goto(pathOf(VISITS.leftPaid))
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('نوبتِ انجام‌شده یا لغوشده را نمی‌شود جابه‌جا کرد.').waitFor()
  // Every day and time is closed to choice, not just the button that saves.
  expect(await page.getByRole('radio', { disabled: false }).count()).toBe(0)
  await goBack(page)
  await expect.poll(() => addressOf(page)).toBe('/calendar')
})
