/*
 * Drives the survey settings, the report and the platform's own survey in a browser, and compares
 * what the page shows with the bodies it sent. Business B serves for the tests that need to start
 * without a published survey, and surveys are added there through the API. Failures are set up
 * just before the step they should hit, and a reload or a later read then tells what was really
 * stored. Since the log also holds saves that failed, the tests can tell a value that was sent
 * from one that was kept.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE, SURVEYS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const SETTINGS = '/tools/surveys/settings'
/**
 * Spread into a fault, it limits that fault to saves, so reading the settings still works; its
 * path also forms the key for the request log.
 */
const SAVE = { method: 'PUT', path: '/workspace/:id/survey-settings' } as const
const IN_B = { ...PHONE, workspaceId: SAMPLE.businessB.id }

const sending = (page: Page) => page.getByRole('switch', { name: 'نظرسنجی بعد از نوبت' })
/**
 * Limited to main, so that buttons of the same name in the surrounding navigation or in a dialog
 * outside it do not match.
 */
const row = (page: Page, name: string) => page.locator('main').getByRole('button', { name })
/**
 * Gives the bodies in the order they were sent, refused ones included; at(-1) is therefore the
 * last attempt, not the last success.
 */
const saves = async () => (await panel.control.requests(`PUT ${SAVE.path}`)).map(({ body }) => body)

/**
 * Creates a survey and then publishes it by the id that came back. This bypasses the browser, so a
 * page that is already open has to be reloaded to learn of it.
 */
async function publishInB(title: string) {
  const api = await panel.api()
  const surveys = `/workspace/${SAMPLE.businessB.id}/surveys` as const
  const { id } = await api<{ id: string }>(`POST ${surveys}`, { title, templateKey: 'quick' })
  await api(`POST ${surveys}/${id}/publish`)
}

test('sending needs a published survey, and a time that could not be saved jumps back', async () => {
  const page = await panel.open(SETTINGS, IN_B)
  await page.getByText('اول یک نظرسنجی منتشر کنید تا این کلید روشن شود.').waitFor()
  expect(await sending(page).isDisabled()).toBe(true)
  expect(await seriousFindings(page)).toEqual([])

  await publishInB('نظر کوتاه')
  await page.reload()
  // With just one published survey there is nothing to ask: the switch picks it by itself, as the
  // row below shows.
  await sending(page).click()
  await row(page, 'کدام نظرسنجی').getByText('نظر کوتاه').waitFor()
  await expect.poll(() => toastsOf(page)).toEqual(['ذخیره شد'])

  await panel.control.fault({ ...SAVE, do: 'status', status: 500 })
  await row(page, 'زمان ارسال').click()
  await page.getByRole('radio', { name: '۴ ساعت بعد' }).click()
  await page.locator('[data-sonner-toast][data-type=error]').waitFor()
  // The choice has to return to two hours by itself; checked: true makes this wait for the state
  // and not merely for the radio.
  await page.getByRole('radio', { name: '۲ ساعت بعد', checked: true }).waitFor()
  // Four hours travel as minutes in a string: 4 × 60 = '240'. It was sent, though the server
  // answered 500.
  expect((await saves()).at(-1)).toEqual({ afterVisit: { delay: '240' } })
  // The reload shows that the server holds two hours as well, so the jump back was more than a
  // change on screen.
  await page.reload()
  await row(page, 'زمان ارسال').getByText('۲ ساعت بعد').waitFor()
})

test('among two surveys the switch asks which, and shows a save whose answer was lost', async () => {
  await publishInB('اولی')
  await publishInB('دومی')
  const page = await panel.open(SETTINGS, IN_B)
  await sending(page).click()
  await page.getByRole('radio', { name: 'اولی' }).waitFor()
  // Leaving the question unanswered must neither turn the switch on nor send a save, hence false
  // and an empty list.
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect([await sending(page).isChecked(), await saves()]).toEqual([false, []])

  await sending(page).click()
  await page.getByRole('radio', { name: 'اولی' }).click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await sending(page).isChecked()).toBe(true)

  // The save is carried out and only its answer is lost, so the page has to end up showing the
  // switch as off, not jump back to on.
  await panel.control.fault({ ...SAVE, do: 'cut-after' })
  await sending(page).click()
  await page.getByText('خاموش است؛ بعد از نوبت چیزی از مشتری پرسیده نمی‌شود.').waitFor()
})

test('an SMS is promised only while the chosen survey goes out', async () => {
  const page = await panel.open(SETTINGS)
  await page.getByText('دو ساعت بعد از بستن نوبت، پیامک نظرسنجی به مشتری می‌رسد.').waitFor()
  const api = await panel.api()
  const path = `/workspace/${SAMPLE.businessA.id}/surveys` as const
  // Active is not enough: this survey is not the chosen one, so its builder must still say that it
  // is not sent after a visit.
  await api(`PATCH ${path}/${SURVEYS.paused.id}`, { status: 'active' })
  await page.goto(`/tools/surveys/builder?id=${SURVEYS.paused.id}`)
  await page.getByText('بعد از نوبت فرستاده نمی‌شود').waitFor()

  // From here on the names mislead: SURVEYS.active is paused and SURVEYS.paused is the active one.
  // The chosen survey is now the paused one, so nothing goes out.
  await api(`PATCH ${path}/${SURVEYS.active.id}`, { status: 'paused' })
  await page.goto(SETTINGS)
  await page.getByText('چیزی فرستاده نمی‌شود؛ نظرسنجی انتخاب‌شده فعال نیست.').waitFor()
  // The sending switch starts out on, so the first press turns it off and the second on again.
  // Turning it on chooses afresh, and lands on the survey that is active now.
  for (const isOn of [false, true]) {
    await sending(page).click()
    await expect.poll(() => sending(page).isChecked()).toBe(isOn)
  }
  await row(page, 'کدام نظرسنجی').getByText(SURVEYS.paused.name).waitFor()
})

test('map links are checked, kept through a failure, and sent trimmed', async () => {
  const page = await panel.open(SETTINGS)
  await page.getByRole('link', { name: 'لینک نقشه' }).click()
  const field = page.getByLabel('بلد (اختیاری)')
  // Spaces in an optional field count as empty: the body at the end holds one link and no key for
  // this field.
  await page.getByLabel('نشان (اختیاری)').fill('  ')
  await field.fill('http://example.com/p')
  await field.press('Enter')
  await page.getByText('لینک باید با https:// شروع شود.').waitFor()
  // The refused link must stop on the page, so not a single save may have been logged.
  expect([await seriousFindings(page), await saves()]).toEqual([[], []])

  await field.fill(' https://example.com/p ')
  // Enter and the button make two attempts against two cuts, so a cut save must also be repeated
  // without a press. The field is not filled again in between, which shows that its text survived.
  await panel.control.fault({ ...SAVE, do: 'cut-before', times: 2 })
  await field.press('Enter')
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await row(page, 'ذخیرهٔ لینک‌ها').click()
  await page.getByRole('link', { name: 'لینک نقشه' }).getByText('۱ لینک').waitFor()
  expect((await saves()).at(-1)).toEqual({ mapLinks: { balad: 'https://example.com/p' } })
})

test('the report loads at a second try', async () => {
  // A tab without an address, so that the fault is in place before the report is first asked for.
  const page = await panel.newTab(PHONE)
  await panel.control.fault({ path: '/workspace/:id/surveys/:survey/report', do: 'status', status: 500 })
  await page.goto(`/tools/surveys/report?id=${SURVEYS.active.id}`)
  await page.getByText('گزارش دریافت نشد').waitFor()
  await row(page, 'دوباره امتحان کنید').click()
  await page.getByText('از ۶۰ نظر').waitFor()
  expect(await seriousFindings(page)).toEqual([])
})

test("the platform's survey keeps its answers over a visit elsewhere, and ends at home", async () => {
  const page = await panel.open('/tools/surveys/owner')
  const wish = page.getByRole('textbox')
  await wish.fill('گزارش ماهانه')
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('link', { name: 'مشتری‌ها' }).click()
  // Waits until the survey has really left the screen; otherwise the wait after goBack could be
  // met by the old page.
  await page.getByText('چند سؤال کوتاه').waitFor({ state: 'detached' })
  await page.goBack()
  await page.getByText('چند سؤال کوتاه').waitFor()
  expect(await wish.inputValue()).toBe('گزارش ماهانه')

  // nth counts from zero, so this is the fourth radio on the page.
  await page.getByRole('radio').nth(3).click()
  // Stays in force however often the page repeats the request, until down.clear() lifts it.
  const down = await panel.control.fault({ path: '/me/surveys/:id/answers', do: 'cut-before', times: 'always' })
  const finish = page.locator('main').getByRole('button').last()
  await finish.click()
  await expect.poll(() => toastsOf(page)).toEqual(['نظرتان ثبت نشد. دوباره امتحان کنید.'])
  await down.clear()
  // The toast may lie over the button, and stays for as long as the pointer rests on it.
  await finish.press('Enter')
  await expect.poll(() => addressOf(page)).toMatch(/^\/home/)
  await expect.poll(() => toastsOf(page)).toEqual(['نظرتان ثبت شد'])

  await page.goto('/tools/surveys/owner')
  await page.getByText('الان نظرسنجی بازی ندارید').waitFor()
})

test("a refused finish shows the question that is missing, and a support session never sees the platform's survey", async () => {
  const page = await panel.open('/tools/surveys/owner', PHONE)
  await row(page, 'ثبت نظر').click()
  // The first question has to come to rest more than 100 pixels below the top of the view. While
  // there is no box the value is undefined, the check fails, and the poll tries again.
  await expect.poll(async () => (await page.getByRole('radio').first().boundingBox())?.y).toBeGreaterThan(100)

  await page.evaluate(() => {
    const stored = JSON.parse(localStorage['auth-storage'])
    // 3,600,000 ms is one hour, so the support session cannot run out during the test.
    stored.state.supportSession = { expiresAt: new Date(Date.now() + 3_600_000).toISOString() }
    localStorage['auth-storage'] = JSON.stringify(stored)
  })
  // Must come before the reload: opening the page as the owner may already have asked for the
  // pending survey, and that request would spoil the empty list expected below.
  await panel.control.clearRequests()
  await page.reload()
  await expect.poll(() => addressOf(page)).toMatch(/^\/home/)
  expect(await panel.control.requests('GET /me/surveys/pending')).toEqual([])
})
