/*
 * Exercises the payment-method settings in a browser page, and compares what the screen shows with
 * the requests recorded by the panel's server. One `panel` serves the three tests, and each opens
 * a page of its own from it. Faults are set through `panel.control` just before the click they
 * should hit, and the recorded requests are read once the screen has shown the outcome.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PAYMENT_METHODS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const LIST = '/settings/payment-methods'
const METHODS = '/workspace/:id/payment-methods'

const press = (page: Page, name: string) => page.getByRole('button', { name }).click()
/**
 * The status word keeps the rows of the list and leaves out the link that adds a method, which is
 * in `main` as well.
 */
const rowsOf = (page: Page) => page.locator('main').getByRole('link').filter({ hasText: 'فعال' })

test('a card is checked as it is typed, made once in spite of a lost answer, and listed masked', async () => {
  const page = await panel.open(LIST, { ...PHONE, workspaceId: SAMPLE.businessB.id })
  await page.getByRole('link', { name: 'افزودن روش پرداخت' }).click()
  await page.getByRole('radio', { name: 'کارت به کارت' }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('radio', { name: 'کارت به کارت' }).click()

  const card = page.getByLabel('شمارهٔ کارت')
  const mistyped = page.getByText('این شماره کارت درست نیست؛ دوباره نگاه کنید.')
  // Six Persian digits, two Arabic-Indic zeros and eight Latin digits, so one number mixes three
  // scripts. By the usual card checksum 6037990034567893 adds up to 76, no multiple of ten, while
  // the mended 6037991234567893 adds up to 80.
  await card.pressSequentially('۶۰۳۷۹۹٠٠34567893')
  await mistyped.waitFor()
  // Mended in the middle, with one key too many.
  await card.evaluate((input: HTMLInputElement) => input.setSelectionRange(9, 9))
  // Position 9 of "6037 9900 3456 7893" is right behind the two zeros. They are deleted, 1 and 2
  // take their place, and the 5 would be a seventeenth digit, which the field has to drop.
  for (const key of ['Backspace', 'Backspace', '1', '2', '5']) await card.press(key)
  expect([await card.inputValue(), await mistyped.count()]).toEqual(['6037 9912 3456 7893', 0])

  await page.getByRole('switch', { name: 'نمایش به مشتری برای بیعانه' }).click()
  await press(page, 'ثبت روش پرداخت')
  await page.getByText('نام صاحب حساب و شمارهٔ کارت یا شبا را بنویسید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  // No field is clicked first. The text lands where the focus is, so the refused submit must have
  // moved it to the holder's name.
  await page.keyboard.insertText('مریم رضایی')

  const cut = await panel.control.fault({ method: 'POST', path: METHODS, do: 'cut-after', times: 'always' })
  await press(page, 'ثبت روش پرداخت')
  // The first attempt has to be over before the fault is cleared, or it could still succeed.
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await cut.clear()
  await press(page, 'ثبت روش پرداخت')
  // The list must match exactly: a second card row would mean that the repeated submit made
  // another method.
  await expect
    .poll(() => rowsOf(page).allInnerTexts())
    .toEqual([expect.stringContaining('نقدی'), expect.stringContaining('به نام مریم رضایی · 6037 •••• •••• 7893')])
  expect(await seriousFindings(page)).toEqual([])
})

test('the connection is tested with what is stored, and only a secret that was typed anew is sent', async () => {
  const page = await panel.open(`${LIST}?edit=${PAYMENT_METHODS.instalments.id}`)
  const check = page.getByRole('button', { name: 'بررسی اتصال' })
  const password = page.getByLabel('رمز عبور')
  await check.click()
  await page.getByText('درگاه این اطلاعات را نپذیرفت.').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  // The check uses the stored values, so it is blocked while an unsaved password stands in the
  // field.
  await password.fill('x')
  expect(await check.isDisabled()).toBe(true)
  await password.fill('')
  expect(await check.isDisabled()).toBe(false)
  await password.fill('very-secret')
  await press(page, 'ذخیرهٔ تغییرات')
  await rowsOf(page).filter({ hasText: PAYMENT_METHODS.instalments.name }).click()
  await check.click()
  await page.getByText('اتصال برقرار است.').waitFor()

  const [update] = await panel.control.requests(`PATCH ${METHODS}/:id`)
  // A further key, such as a secret left untouched, would fail this comparison.
  expect(update?.body).toEqual({
    configuration: { clientId: 'mahoor-salon', username: 'mahoor', password: 'very-secret' },
  })
  expect(await password.inputValue()).toBe('')
})

test('an admin is told whose setting it is, and nothing is read', async () => {
  const page = await panel.open(`${LIST}/edit?id=${PAYMENT_METHODS.card.id}`, { as: SAMPLE.admin })
  await page.getByText('این تنظیم را فقط مالک مجموعه تغییر می‌دهد.').waitFor()
  // The message is awaited first, because an empty request list proves nothing before the screen
  // has settled.
  expect([addressOf(page), await panel.control.requests(`GET ${METHODS}`)]).toEqual([expect.stringContaining(LIST), []])
})
