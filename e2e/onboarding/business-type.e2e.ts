/*
 * Drives the setup step where a business picks its type, in a browser page on the sample data, and
 * checks what each role may do there. `setUpPanel` supplies the pages, an API client and
 * `control`, which makes chosen requests fail. A fault has to be in place before the action that
 * sends its request, and one set with `times: 'always'` stays until it is cleared.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()

const PAGE = '/setup/business-type'
const SETUP_STATUS = '/workspace/:id/setup-status'
const BY_OWNER = 'نوع کسب‌وکار را مالک مجموعه انتخاب می‌کند.'

const tile = (page: Page, name: string) => page.getByRole('radio', { name })
const save = (page: Page) => page.getByRole('button', { name: 'ثبت و ادامه' })
const ownWords = (page: Page) => page.getByLabel('نوع کسب‌وکار به زبان خودتان')
/**
 * Asks the API, not the page, so the check is on what was saved. `panel.api()` first resolves to a
 * request function, hence the extra await.
 */
const stored = async () => (await (await panel.api())(`GET /workspace/workspaces/${SAMPLE.businessA.id}`)).workspace

test('"other" needs words, which survive a failed save and are stored tidied', async () => {
  const page = await panel.open(PAGE, PHONE)
  await page.setViewportSize({ width: 390, height: 720 })
  expect(await tile(page, 'سالن مو و زیبایی').isChecked()).toBe(true)
  expect(await save(page).isEnabled()).toBe(true)

  await tile(page, 'سایر').click()
  await ownWords(page).and(page.locator(':focus')).waitFor()
  // Runs inside the page and asks which element lies at the middle of the field. Something on top
  // of it, or a middle outside the viewport, yields another element or null, so the result is
  // false.
  const isUncovered = (field: Element) => {
    const { x, y, width, height } = field.getBoundingClientRect()
    return document.elementFromPoint(x + width / 2, y + height / 2) === field
  }
  await expect.poll(() => ownWords(page).evaluate(isUncovered)).toBe(true)
  // Two blanks count as no words. They stay in the field, so the full text has blanks at both ends
  // and three in the middle; it is stored trimmed, with single spaces.
  await page.keyboard.type('  ')
  expect(await save(page).isEnabled()).toBe(false)
  await page.keyboard.type('تتو   و پیرسینگ ')
  expect(await seriousFindings(page)).toEqual([])

  await panel.control.fault({
    method: 'PUT',
    path: '/workspace/workspaces/:id/business-type',
    do: 'status',
    status: 500,
  })
  await save(page).click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  expect(addressOf(page)).toBe(PAGE)

  // The fault was used up by one request, so this second press gets through with the words typed
  // before.
  await save(page).press('Enter')
  await expect.poll(() => addressOf(page)).toBe('/home')
  expect(await stored()).toMatchObject({ businessType: 'other', businessTypeLabel: 'تتو و پیرسینگ' })
})

test('a save that never reached the server says so', async () => {
  const page = await panel.open(PAGE)
  await panel.control.fault({
    method: 'PUT',
    path: '/workspace/workspaces/:id/business-type',
    do: 'cut-before',
    times: 'always',
  })
  await save(page).click()
  await expect.poll(() => toastsOf(page)).toEqual([expect.stringContaining('اینترنت')])
  expect([addressOf(page), await save(page).isEnabled()]).toEqual([PAGE, true])
})

test('choices that could not be read can be asked for again, and follow a switch of business', async () => {
  const failing = await panel.control.fault({ path: SETUP_STATUS, do: 'status', status: 500, times: 'always' })
  const page = await panel.open(PAGE)
  const retry = page.getByRole('button', { name: 'دوباره امتحان کنید' })
  await retry.waitFor()
  expect(await save(page).isEnabled()).toBe(false)
  await failing.clear()
  await retry.click()
  // Left unsaved: after the switch the page must show the other business's own type, not this
  // pick.
  await tile(page, 'ماساژ و اسپا').click()

  await page.getByRole('button', { name: 'تغییر مجموعه' }).click()
  await page.getByRole('menuitem', { name: SAMPLE.businessB.name }).click()
  await expect.poll(() => tile(page, 'مژه و ابرو').isChecked()).toBe(true)
})

test('an admin sees the choices locked, staff see none and ask for none', async () => {
  const admin = await panel.open(PAGE, { as: SAMPLE.admin })
  await admin.getByText(BY_OWNER).waitFor()
  expect([await tile(admin, 'سایر').isEnabled(), await save(admin).isEnabled()]).toEqual([false, false])

  const staff = await panel.open(PAGE, { as: SAMPLE.staff })
  await staff.getByText(BY_OWNER).waitFor()
  // Staff get no radios at all, where the admin gets disabled ones.
  expect([await staff.getByRole('radio').count(), await save(staff).isEnabled()]).toEqual([0, false])
  expect(await panel.control.requests(`GET ${SETUP_STATUS}`)).toEqual([])
})
