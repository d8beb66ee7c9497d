/*
 * Takes plans proposed by the assistant through approval, progress, undo, change, dismissal,
 * expiry and partial failure. A test asks for a plan, waits for it in the dock, and approves it or
 * turns it away; the result is read from the page, the server's store and the recorded requests.
 * Faults and assistant switches are set before the step they are to affect, because they act on
 * what the server does next. The locator helpers are lazy, so they look at the page afresh when
 * used.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SENTENCES } from '@/server/assistant/sentences'
import { setAssistantCommand } from '@/server/assistant/switches'
import { MINUTE } from '@/server/platform/clock'
import { openingRangesOf } from '@/server/records/working-hours'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'
import { shiftedDate } from '../support/profile'
import { ask, composerOf, send } from './chat'

const panel = setUpPanel()
const PHONE = { width: 390, theme: 'dark' } as const
const APPROVE = '/workspace/:id/agent/plans/:plan/approve'
const EVENTS = '/workspace/:id/agent/plans/:plan/events'
/**
 * Weekdays count from Saturday as 0, which makes Thursday 5; the date is a Thursday in the Persian
 * calendar.
 */
const THURSDAY = { weekday: 5, date: '1405-08-21' }
const MONEY_HINT = 'برای انجام، اعتباردهی را جداگانه تأیید کنید.'
const LONG = { timeout: 20_000 }

const waitingDock = (page: Page) => page.getByRole('region', { name: 'پیشنهاد راهنما، منتظر تأیید شما' })
const cardOf = (page: Page, status: string) => page.locator(`[data-slot=plan-card][data-status=${status}]`)
const approveButton = (page: Page) => page.locator('[data-slot=approval-bar] button').first()
/**
 * Both conditions must hold for one element, so this waits until the control itself has the focus,
 * not something inside it.
 */
const focused = (control: Locator) => control.and(control.page().locator(':focus')).waitFor()
const approvals = () => panel.control.requests(`POST ${APPROVE}`)
const thursdayHours = () => openingRangesOf(panel.store, SAMPLE.businessA.id, THURSDAY.weekday)

test('a plan waits in the dock, changes the open calendar, is followed up once, and is undone', async () => {
  const hours = thursdayHours()
  const page = await panel.open(`/calendar?date=${THURSDAY.date}`)
  // The heights of the closed blocks serve as a fingerprint of the calendar: one more block, or a
  // taller one, gives a different list.
  const closedTime = () =>
    page.locator('.fc-event-unavailable').evaluateAll((all) => all.map((one) => one.clientHeight))
  await button(page, 'از راهنما بپرس').click()
  await ask(page, SENTENCES.closeThursdays)
  await waitingDock(page).waitFor()
  await page.getByText('پیشنهاد پایین صفحه منتظر تأیید شماست.').waitFor()
  expect(await composerOf(page).isVisible()).toBe(false)
  expect(await seriousFindings(page)).toEqual([])
  const closedBefore = await closedTime()

  // One event passes and the rest wait, which keeps the progress bar on screen until the fault is
  // cleared.
  const work = await panel.control.fault({ path: EVENTS, do: 'hold-stream', afterEvents: 1 })
  await approveButton(page).click()
  await page.getByRole('progressbar', { name: 'پیشرفت کار' }).waitFor()
  await work.clear()
  await page.getByText(/^از این به بعد کسی برای/).waitFor(LONG)
  await focused(composerOf(page))
  await button(page, 'کار درست انجام شد').waitFor()
  expect(thursdayHours()).toEqual([])
  await expect.poll(closedTime).not.toEqual(closedBefore)

  await button(page, 'برگرداندن ساعت کاری').click()
  await focused(page.getByRole('heading', { name: 'تغییرها برگردانده شد.' }))
  expect(thursdayHours()).toEqual(hours)
  await expect.poll(closedTime).toEqual(closedBefore)
  // Counted after both the approval and the undo: together they cause one follow-up turn, not one
  // each.
  expect(await panel.control.requests('POST /workspace/:id/agent/sessions/:session/continue')).toHaveLength(1)
})

test('credit is given only after its own tick, and a lost answer is not told as a failure', async () => {
  const page = await panel.open('/assistant', PHONE)
  await ask(page, SENTENCES.giveCredit)
  const confirmation = page.getByRole('checkbox', { name: /^تأیید جداگانه/ })
  // Playwright would wait for a button that is announced as disabled.
  await approveButton(page).click({ force: true })
  await focused(confirmation)
  await page.getByText(MONEY_HINT).waitFor()
  // The forced click moved the focus to the tick box, and no approval reached the server.
  expect(await approvals()).toEqual([])
  expect(await seriousFindings(page)).toEqual([])

  await confirmation.check()
  await panel.control.fault({ method: 'POST', path: APPROVE, do: 'cut-before' })
  await approveButton(page).click()
  await waitingDock(page).getByText('انجام نشد. کمی بعد دوباره امتحان کنید.').waitFor()
  // This time the cut comes after the server has acted, so the credit is given although the page
  // gets no answer; the card must still reach succeeded.
  await panel.control.fault({ method: 'POST', path: APPROVE, do: 'cut-after' })
  await approveButton(page).click()
  await cardOf(page, 'succeeded').getByRole('link', { name: 'پروندهٔ مشتری' }).click(LONG)
  await page.getByRole('main').getByText('۲۰۰٬۰۰۰').first().waitFor()
  // Approval was pressed again after the first cut; had the 200,000 been given twice, the file
  // would show 400,000.
  expect(await page.getByText('۴۰۰٬۰۰۰').count()).toBe(0)
})

test('the details hand the focus back, and from them a plan is changed or put aside', async () => {
  const page = await panel.open('/assistant')
  await ask(page, SENTENCES.cancelTomorrow)
  const details = page.getByRole('dialog')
  const heading = waitingDock(page).getByRole('heading', { level: 2 })
  await focused(heading)
  await button(page, 'جزئیات').click()
  await details.getByText('متن دقیق پیامک').first().waitFor()
  expect(await seriousFindings(page)).toEqual([])
  // The details have a history entry of their own, so going back closes them and stays in the
  // assistant.
  await page.goBack()
  await focused(button(page, 'جزئیات'))

  await button(page, 'جزئیات').click()
  await button(details, 'تغییر').click()
  await details.waitFor({ state: 'detached' })
  await focused(composerOf(page))
  expect(await composerOf(page).inputValue()).toBe('این پیشنهاد را تغییر بده: ')
  await button(page, 'بازگشت به تأیید').click()
  await approveButton(page).waitFor()
  await focused(heading)

  await button(page, 'گزینه‌های بیشتر').click()
  await page.getByRole('menuitem', { name: 'کنار گذاشتن' }).click()
  await page.getByRole('heading', { name: 'کنار گذاشته شد. چیزی عوض نشد.' }).waitFor()
  expect(await approvals()).toEqual([])
  await expect.poll(() => composerOf(page).inputValue()).toBe('')
})

test('a price that is corrected while an answer streams waits in the composer', async () => {
  const page = await panel.open('/assistant')
  await ask(page, SENTENCES.addService)
  await button(page, 'تغییر').click()
  // Set before the send, since it acts on the next turn: that answer stays open, and the corrected
  // price cannot be sent meanwhile.
  await panel.control.run(setAssistantCommand, { nextTurn: 'stall' })
  await send(page, SENTENCES.today)
  await waitingDock(page)
    .getByRole('button', { name: /راهنما این را حدس زده/ })
    .click()
  await page.keyboard.type('۷۵۰ هزار')
  await page.keyboard.press('Enter')
  await expect.poll(() => composerOf(page).inputValue()).toBe('قیمت «لیفت مژه» را ۷۵۰ هزار کن.')
})

test('a plan that expires leaves the dock by itself, and can be prepared again', async () => {
  const page = await panel.open('/assistant')
  await ask(page, SENTENCES.openFridays)
  await waitingDock(page).waitFor()
  await panel.control.advance(31 * MINUTE)
  // Server and page keep separate clocks, so both move by the same 31 minutes; moving one alone
  // would leave them disagreeing about the expiry.
  await page.evaluate(shiftedDate(31 * MINUTE))
  await waitingDock(page).waitFor({ state: 'detached', ...LONG })
  await page.getByRole('heading', { name: 'این پیشنهاد دیگر معتبر نیست. چیزی عوض نشد.' }).waitFor()
  await button(page, 'آماده کردن دوباره').click()
  // The last dot asks for at least one character after the prefix, so a request without any
  // content does not pass.
  await expect.poll(() => composerOf(page).inputValue()).toMatch(/^این را دوباره آماده کن: ./)
  await ask(page, await composerOf(page).inputValue())
  await waitingDock(page).waitFor()
})

// The number is how many times the left-out line must appear: trying again completes the step, so
// 0; skipping it leaves one item out, so 1.
test.each([
  ['دوباره امتحان کنید', 0],
  ['رد کردن این مورد', 1],
])('after a failed step «%s» ends the plan with %i left out', async (way, leftOut) => {
  await panel.control.run(setAssistantCommand, { failingStep: 2 })
  const page = await panel.open('/assistant', PHONE)
  await ask(page, SENTENCES.cancelTomorrow)
  await approveButton(page).click()
  await cardOf(page, 'partially_failed').waitFor(LONG)
  expect(await seriousFindings(page)).toEqual([])
  await button(page, way).click()
  await cardOf(page, 'succeeded').waitFor({ timeout: 40_000 })
  expect(await page.getByText('۱ مورد کنار گذاشته شد.').count()).toBe(leftOut)
})
