/*
 * Drives the settings pages for automatic messages and customer credit rules in a browser, and
 * compares what they show with what the store holds. The tests open a page through the shared
 * `panel`, act on it by role and visible text, and read back toasts, row states, the address and
 * the stored automation. Failures are staged with `panel.control.fault` ahead of the click that
 * should meet them, so the order of those lines matters. The request log tells a change that was
 * sent from one that was answered.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setSmsWallet } from '@/server/areas/sms-wallet'
import type { TemplateKey } from '@/server/records/automation-templates'
import { automationOf } from '@/server/records/automations'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const MESSAGES = '/settings/automations'
const RULES = '/settings/customer-credits'
const LIST = '/workspaces/:workspace/automations'
const ONE = `${LIST}/:id`
const NOT_SAVED = 'تغییر ذخیره نشد. اتصال اینترنت را بررسی کنید و دوباره امتحان کنید.'
const ROLE_TEXT = 'این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.'

/**
 * Reads the store directly and does not wait. Call it after a toast, a row or the request log has
 * shown that the write is through.
 */
const stored = (key: TemplateKey) => automationOf(panel.store, SAMPLE.businessA.id, key)
/**
 * `hasText` matches a part of the row's text, so one title can find many rows; the history test
 * counts its runs this way.
 */
const rowOf = (page: Page, title: string) => page.locator('main [data-slot=list-row]').filter({ hasText: title })
const stateOf = (page: Page, title: string) => rowOf(page, title).locator('[data-slot=status-dot]').innerText()
const press = (page: Page, name: string) => page.getByRole('button', { name }).click()
const bubbleOf = (page: Page) => page.locator('[data-slot=sms-bubble]').innerText()
/**
 * A held request is already in the log but has no status yet, so the filter counts answers, not
 * sendings.
 */
const answeredChanges = async () => (await panel.control.requests(`PATCH ${ONE}`)).filter(({ status }) => status).length

test('on and off quickly ends off, also when on is stored last; the undo switches on; a failed switch returns', async () => {
  const page = await panel.open(MESSAGES, PHONE)
  await rowOf(page, 'دعوت دوباره').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await press(page, 'دعوت دوباره')
  const control = page.getByRole('switch')

  // The hold keeps the first change (on) open while the second click (off) is made.
  const late = await panel.control.fault({ method: 'PATCH', path: ONE, do: 'hold' })
  await control.click()
  // Read once, without polling: the row must say on while the server still owes its answer.
  expect(await stateOf(page, 'دعوت دوباره')).toBe('روشن')
  await expect.poll(() => panel.control.requests(`PATCH ${ONE}`)).toHaveLength(1)
  await control.click()
  await expect.poll(() => toastsOf(page)).toEqual(['دعوت دوباره خاموش شد'])
  // Released after off was announced, the held on is stored last. Two clicks make two requests, so
  // the third answer is a further change sent by the page, and it leaves the store at off.
  await late.clear()
  await expect.poll(answeredChanges).toBe(3)
  expect(stored('customer_invitation_sms')?.isEnabled).toBe(false)
  // The row and the toast must look as before: the further change may not announce itself a second
  // time.
  expect([await stateOf(page, 'دعوت دوباره'), await toastsOf(page)]).toEqual(['خاموش', ['دعوت دوباره خاموش شد']])

  await press(page, 'برگرداندن')
  await expect.poll(() => toastsOf(page)).toEqual(['دعوت دوباره روشن شد'])
  expect(stored('customer_invitation_sms')?.isEnabled).toBe(true)

  await panel.control.fault({ method: 'PATCH', path: ONE, do: 'status', status: 500 })
  await control.click()
  await expect.poll(() => toastsOf(page)).toEqual([NOT_SAVED])
  // The row and the open dialog's switch are checked together, since both have to go back to on
  // after the refusal.
  expect([await stateOf(page, 'دعوت دوباره'), await control.isChecked()]).toEqual(['روشن', true])
  expect(await seriousFindings(page)).toEqual([])
})

test('an empty wallet offers the top-up; staff get the role text instead, and can change nothing', async () => {
  // Emptied before the page is opened, so the first load already finds a balance of zero.
  await panel.control.run(setSmsWallet, { balance: 0 })
  const page = await panel.open(MESSAGES, DESKTOP)
  await page.getByText('کیف پول پیامک خالی است').waitFor()
  expect(await page.getByRole('link', { name: 'شارژ' }).getAttribute('href')).toMatch(/^\/settings\/wallet\/?$/)

  const staff = await panel.open(MESSAGES, { ...PHONE, as: SAMPLE.staff })
  await staff.getByRole('alert').getByText(ROLE_TEXT).waitFor()
  expect(await staff.getByRole('button', { name: 'افزودن پیامک خودکار' }).isDisabled()).toBe(true)
  await press(staff, 'یادآوری نوبت')
  await staff.getByRole('dialog').getByText(ROLE_TEXT).waitFor()
  expect(await staff.getByRole('switch').isDisabled()).toBe(true)
  expect(await staff.getByRole('button', { name: 'برداشتن از فهرست' }).isDisabled()).toBe(true)
  // The wallet is still empty here, so a count of zero means that staff are not shown the notice,
  // not that there was no reason for it.
  expect(await staff.getByText('کیف پول پیامک خالی است').count()).toBe(0)

  await staff.getByRole('dialog').getByRole('link', { name: 'تاریخچهٔ ارسال' }).click()
  await rowOf(staff, 'نوبت لغو شده بود').first().waitFor()
  // One step back from the history has to give the plain list address again.
  await staff.goBack()
  await expect.poll(() => addressOf(staff)).toBe(MESSAGES)
})

test('an added message that could not be switched on says so; removing it can be undone', async () => {
  const page = await panel.open(MESSAGES, PHONE)
  await press(page, 'افزودن پیامک خودکار')
  await press(page, 'یادآوری همان روز')
  await page.getByText('تومان در ماه').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  // Adding and switching on are separate requests. The fault hits the PATCH alone, so the message
  // is added but stays off.
  await panel.control.fault({ method: 'PATCH', path: ONE, do: 'cut-before' })
  await press(page, 'افزودن و روشن کردن')
  await expect.poll(() => toastsOf(page)).toEqual(['یادآوری همان روز اضافه شد، ولی هنوز خاموش است.'])
  await expect.poll(() => addressOf(page)).toBe(MESSAGES)
  expect(await stateOf(page, 'یادآوری همان روز')).toBe('خاموش')

  await press(page, 'یادآوری همان روز')
  await press(page, 'برداشتن از فهرست')
  // `count()` does not wait, so the dialog has to be gone before the row is counted.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await rowOf(page, 'یادآوری همان روز').count()).toBe(0)
  await press(page, 'برگرداندن')
  expect(await stateOf(page, 'یادآوری همان روز')).toBe('خاموش')
})

test('a new percentage shows in the row and the text, also at the next visit; the history pages and explains', async () => {
  const page = await panel.open(RULES, PHONE)
  await rowOf(page, 'کش‌بک').click()
  // The sample text starts at 5 percent and 30,000. With 10 percent it must read 60,000 further
  // down, so the amount has to be worked out anew along with the percentage.
  expect(await bubbleOf(page)).toContain('۵٪، ۳۰٬۰۰۰')

  // The sheet closes by itself after a choice, also when saving fails. Waiting for that keeps the
  // next press from landing on a page that is still covered.
  async function pick(percent: string) {
    await press(page, 'درصد اعتبار')
    await page.getByRole('radio', { name: percent }).click()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  }
  await panel.control.fault({ method: 'PATCH', path: ONE, do: 'cut-before' })
  await pick('۱۵٪')
  expect(await toastsOf(page)).toEqual([NOT_SAVED])
  await pick('۱۰٪')
  expect(await rowOf(page, 'درصد اعتبار').innerText()).toContain('۱۰٪')
  await expect.poll(() => bubbleOf(page)).toContain('۱۰٪، ۶۰٬۰۰۰')
  expect(await seriousFindings(page)).toEqual([])

  await page.getByRole('link', { name: 'تاریخچه' }).click()
  await page.getByRole('heading', { name: 'تاریخچهٔ اعتباردهی' }).waitFor()
  const runs = rowOf(page, 'کش‌بک')
  // The history holds 58 runs in pages of 25: 25 at first, then 50, then 58 with the last 8.
  await expect.poll(() => runs.count()).toBe(25)
  expect(await runs.first().innerText()).toMatch(/دیروز ۲۲:۱۵\s+نرفت\s+ساعت سکوت/)
  expect(await seriousFindings(page)).toEqual([])

  // A failed page must keep the 25 runs and the button, so that the next press fetches the same
  // page again and gives 50.
  await panel.control.fault({ method: 'GET', path: `${ONE}/runs`, do: 'status', status: 500 })
  await press(page, 'پیامک‌های بیشتر')
  await page.getByText('پیامک‌های بیشتر دریافت نشد.').waitFor()
  for (const count of [50, 58]) {
    await press(page, 'پیامک‌های بیشتر')
    await expect.poll(() => runs.count()).toBe(count)
  }
  // With 58 runs shown nothing is left to fetch, so the button has to go.
  expect(await page.getByRole('button', { name: 'پیامک‌های بیشتر' }).count()).toBe(0)

  await page.goBack()
  expect(await bubbleOf(page)).toContain('۱۰٪')
})

test('a rule is added with its settings although the answer is lost, and comes back as it was after a removal', async () => {
  const page = await panel.open(RULES, DESKTOP)
  await page.getByText('اعتبار فعال').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await press(page, 'افزودن اعتباردهی')
  await press(page, 'کارت مهر')
  await page.getByRole('radio', { name: '۱۰ مراجعه' }).click()
  await page.getByRole('combobox', { name: 'مبلغ اعتبار' }).click()
  await page.getByRole('option', { name: '۲۵ هزار تومان' }).click()
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
  expect(await seriousFindings(page)).toEqual([])
  // The server stores the rule but its answer is lost. The page must still return to the list
  // instead of leaving the owner with a form to send twice.
  await panel.control.fault({ method: 'POST', path: LIST, do: 'cut-after' })
  await press(page, 'افزودن و روشن کردن')
  await expect.poll(() => addressOf(page)).toBe(RULES)
  // The amount and the 10 visits were picked above; the 90 days were not touched and come from the
  // form's own default.
  const added = { isEnabled: true, config: { amount: 25_000, expiresInDays: 90, n: 10 } }
  expect(stored('credit_stamp_card')).toMatchObject(added)

  await page.getByRole('link', { name: 'کارت مهر' }).click()
  await press(page, 'برداشتن از فهرست')
  await rowOf(page, 'کش‌بک').waitFor()
  await press(page, 'برگرداندن')
  expect(await stateOf(page, 'کارت مهر')).toBe('روشن')
  // Compares the state and the settings with those from before the removal, so an undo that
  // brought back defaults would fail.
  expect(stored('credit_stamp_card')).toMatchObject(added)
})
