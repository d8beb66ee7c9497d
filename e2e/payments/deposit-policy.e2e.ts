/*
 * Tests the page where a business sets its deposit policy: the setup wizard, the switch, the
 * amount, the deadline and the note, and what each role may change. Actions go through the page,
 * while results are often read from the server's record with storedOf, because after a lost answer
 * the two can differ. Faults on the policy and payment method requests produce those lost answers
 * and the refusals. Two businesses are used, so that values carried from one to the other would
 * show.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { depositSettingsOf } from '@/server/records/deposit-settings'
import { members } from '@/server/records/members'
import { paymentMethodsOf } from '@/server/records/payment-methods'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
/**
 * Enabled buttons within main, leaving out those in the chip row. A count of zero means that the
 * page itself offers nothing to press.
 */
const OWN_BUTTONS = 'main button:enabled:not([data-slot=page-chip-row] *)'
const PAGE = '/settings/deposit'
const POLICY = '/workspace/:id/deposit-settings'
const { businessA, businessB } = SAMPLE

/**
 * The name matches as a part of the button's name, and the whole page is searched. follow looks
 * inside main, so a link of the same name elsewhere on the page is not taken.
 */
const press = (page: Page, name: string) => page.getByRole('button', { name }).click()
const follow = (page: Page, name: string) => page.locator('main').getByRole('link', { name }).click()
const switchOf = (page: Page) => page.getByRole('switch', { name: 'دریافت بیعانه' })
/**
 * Reads the store at each call, so a test sees what is saved at that moment.
 */
const storedOf = ({ id }: { id: string }) => depositSettingsOf(panel.store, id)

/**
 * Returns after the click without waiting for the new business to load; the callers wait for
 * something that belongs to it.
 */
async function switchBusiness(page: Page, { name }: { name: string }) {
  await press(page, 'تغییر مجموعه')
  await page.getByText(name).click()
}

test('deposits are set up in three steps, and cannot be switched on again once the card is hidden', async () => {
  const page = await panel.open(PAGE, { ...PHONE, workspaceId: businessB.id })
  await page.getByText('بیعانه بگیرید تا نوبت‌ها نسوزند').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await follow(page, 'راه‌اندازی بیعانه')
  // Typed with spaces as on a bank card and without a holder's name. The first press of the button
  // is refused for the missing name; the spaces are gone from the stored value.
  await page.getByLabel('شمارهٔ شبا').fill('IR82 0540 1026 8002 0817 9090 02')
  await press(page, 'ادامه')
  await page.getByText('نام صاحب حساب و شمارهٔ کارت یا شبا را بنویسید.').waitFor()

  // The card is stored but its answer lost; the corrected name must go onto that card, not onto a second one.
  const path = '/workspace/:id/payment-methods'
  const cut = await panel.control.fault({ method: 'POST', path, do: 'cut-after', times: 'always' })
  await page.getByLabel('نام صاحب حساب').fill('مریم')
  await press(page, 'ادامه')
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await cut.clear()
  await page.getByLabel('نام صاحب حساب').fill('مریم رضایی')
  await press(page, 'ادامه')
  // Waits for the heading with the focus on it, so the step must also move the focus there when it
  // opens.
  await page.locator('h2:focus', { hasText: 'مبلغ بیعانه' }).waitFor()
  // The empty configuration belongs to a method that the business has besides the new card. A
  // second card from the retry would make a third entry and fail the comparison.
  expect(paymentMethodsOf(panel.store, businessB.id).map(({ configuration }) => configuration)).toEqual([
    {},
    { holderName: 'مریم رضایی', sheba: 'IR820540102680020817909002' },
  ])
  expect(await seriousFindings(page)).toEqual([])

  // The last step's button takes this one's place: a double tap must not switch on rules that nobody has seen.
  await page.getByRole('button', { name: 'ادامه' }).dblclick({ delay: 60 })
  await press(page, 'تغییر قوانین')
  expect(storedOf(businessB).enabled).toBe(false)
  expect(await seriousFindings(page)).toEqual([])
  await press(page, 'روشن کردن بیعانه')
  await expect.poll(() => toastsOf(page)).toContain('بیعانه روشن شد')

  await follow(page, 'ویرایش کارت')
  // Hiding the card from customers leaves it usable for payments recorded by the business, but no
  // card is left for deposits.
  await page.getByRole('switch', { name: 'نمایش به مشتری برای بیعانه' }).click()
  await press(page, 'ذخیرهٔ تغییرات')
  await page.getByText('فقط برای ثبت پرداخت در مجموعه').waitFor()
  await page.goBack()
  await page.getByText('کارت بیعانه ندارید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  // Without a card the switch still works in one direction: it turns deposits off, and is then
  // disabled with the reason beside it.
  await switchOf(page).click()
  await page.getByText('برای روشن کردن بیعانه: یک «کارت به کارت»').waitFor()
  expect([await switchOf(page).isDisabled(), storedOf(businessB).enabled]).toEqual([true, false])
})

test('a refused change is not shown as made, and one whose answer was lost is not undone by the next', async () => {
  const page = await panel.open(PAGE, { ...PHONE, as: SAMPLE.admin })
  await panel.control.fault({ method: 'PUT', path: POLICY, do: 'status', status: 500 })
  await switchOf(page).click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  // The switch is back on after the refusal, since nothing was saved.
  expect(await switchOf(page).isChecked()).toBe(true)

  // Here the server saves the change and the answer is lost. The page must go on showing "off",
  // and the deadline saved next must not send the old "on" along; the stored enabled: false at the
  // end proves both.
  const cut = await panel.control.fault({ method: 'PUT', path: POLICY, do: 'cut-after', times: 'always' })
  await switchOf(page).click()
  await expect.poll(() => switchOf(page).isChecked()).toBe(false)
  await cut.clear()
  await press(page, 'مهلت واریز')
  await page.getByRole('radio', { name: '۳۰ دقیقه' }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await follow(page, 'مبلغ بیعانه')
  await page.getByLabel('چند درصد').fill('')
  // A Latin 1 followed by Persian digits reads as 101, just above the highest percentage allowed.
  // It is typed key by key, so the field handles the mixed digits as they come.
  await page.getByLabel('چند درصد').pressSequentially('1۰۱')
  await press(page, 'ذخیرهٔ تغییرات')
  await page.getByText('درصد را بین ۱ تا ۱۰۰ بنویسید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  // No amount is typed after the change to a fixed sum; the form's own proposal is saved, which
  // the record below shows to be 100,000.
  await page.getByRole('radio', { name: 'مبلغ ثابت' }).click()
  await press(page, 'ذخیرهٔ تغییرات')
  await follow(page, 'یادداشت برای مشتری')
  await page.getByRole('textbox').fill(' با کارت خودتان ')
  expect(await seriousFindings(page)).toEqual([])
  await press(page, 'ذخیرهٔ تغییرات')
  // The switch is back once the note's form has closed, so the store is read after the save. The
  // note is stored without the spaces around it.
  await switchOf(page).waitFor()
  expect(storedOf(businessA)).toMatchObject({
    enabled: false,
    paymentWindowMinutes: 30,
    amountType: 'fixed',
    amountValue: 100_000,
    noteForCustomer: 'با کارت خودتان',
  })
})

test("one business's policy is never offered for saving into another", async () => {
  const page = await panel.open(PAGE)
  await switchOf(page).waitFor()
  const path = `/workspace/${businessB.id}/deposit-settings`
  // The path names business B, so the reads of business A go on working and its policy is on the
  // screen when the switch is made.
  const broken = await panel.control.fault({ method: 'GET', path, do: 'status', status: 500, times: 'always' })
  await switchBusiness(page, businessB)
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).waitFor()
  // The other policy must be gone while this one cannot be read; a switch left standing would save
  // the values of A into B.
  expect(await switchOf(page).count()).toBe(0)
  await broken.clear()
  await press(page, 'دوباره امتحان کنید')

  // With deposits off in both, the wizard stays open through a switch.
  await (await panel.api())(`PUT /workspace/${businessA.id}/deposit-settings`, {
    ...storedOf(businessA),
    enabled: false,
  })
  await follow(page, 'راه‌اندازی بیعانه')
  await page.getByLabel('شمارهٔ کارت').waitFor()
  await switchBusiness(page, businessA)
  await page.getByText('6037 9912 3456 7893').waitFor()
  await press(page, 'ادامه')
  await page.getByLabel('چند درصد').waitFor()
  await switchBusiness(page, businessB)
  // A shows its stored card at this step. B has none, so its field must be empty and not filled
  // with the number of A.
  expect(await page.getByLabel('شمارهٔ کارت').inputValue()).toBe('')
})

test('staff see the policy and why they cannot change it', async () => {
  // Opened at the wizard's address, which staff cannot use: they find the switch there, disabled,
  // with the reason.
  const page = await panel.open(`${PAGE}/setup`, { ...PHONE, as: SAMPLE.staff })
  const reason = page.getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.')
  await reason.waitFor()
  expect(await switchOf(page).isDisabled()).toBe(true)
  expect(await page.locator(OWN_BUTTONS).count()).toBe(0)
  await follow(page, 'مبلغ بیعانه')
  expect(await page.getByLabel('چند درصد').isDisabled()).toBe(true)
  expect([await reason.count(), await page.locator('[type=submit]').count()]).toEqual([1, 0])
})

test('an admin who loses her role meanwhile can only look after the first refusal', async () => {
  const page = await panel.open(PAGE, { ...PHONE, as: SAMPLE.admin })
  await press(page, 'مهلت واریز')
  // Changes the role in the store behind the page's back while the dialog is open. The page still
  // takes her for an admin until the server refuses her choice.
  panel.store.put(members, { ...panel.store.linked(members, SAMPLE.admin.memberId), role: 'staff' })
  await page.getByRole('radio', { name: '۳۰ دقیقه' }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await page.locator('main').getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.').waitFor()
  expect([await switchOf(page).isDisabled(), await page.locator(OWN_BUTTONS).count()]).toEqual([true, 0])
})
