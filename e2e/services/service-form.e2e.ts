/*
 * Creates and edits services through the form and checks the toast, the card in the list and the
 * requests sent. `describeBraids` fills in a valid new service with the help of `pick`, and
 * `leaveDuringSave` brings two tests to the same point: saved, but with the next page still
 * loading. Held or failing requests are set up before the click or visit that triggers them.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CATEGORIES, SAMPLE, SERVICES } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { cardOf } from './locators'

const panel = setUpPanel()
/**
 * `as const` keeps the method as the literal 'POST' when the object is spread into a fault, where
 * it would otherwise widen to string.
 */
const CREATE = { method: 'POST', path: '/workspace/:id/services' } as const
const braids = { name: 'بافت مو' }

async function pick(page: Page, row: RegExp, choice: string) {
  await button(page, row).click()
  await page.getByRole('radio', { name: choice, exact: true }).click()
  // The next click waits for this, as an open dialog would still cover the form.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
}

async function describeBraids(page: Page) {
  await page.getByLabel('نام خدمت').fill(braids.name)
  await pick(page, /^دسته/, CATEGORIES.hair.name)
  // Persian digits on purpose: the field has to accept them as a number.
  await page.getByLabel('قیمت', { exact: true }).fill('۳۰۰۰۰۰')
}

test('a new service is checked, and goes to the only member by itself', async () => {
  const page = await panel.open('/settings/services', { ...PHONE, workspaceId: SAMPLE.businessB.id })
  await button(page, 'افزودن خدمت').click()
  await button(page, 'ثبت خدمت').click()
  // A function, so that each poll reads the messages again.
  const alerts = () => page.locator('form [role=alert]').allInnerTexts()
  await expect.poll(alerts).toEqual(['نام خدمت باید حداقل ۲ کاراکتر باشد', 'دسته را انتخاب کنید.'])
  // After a refused save, focus goes to the first field at fault.
  expect(await page.getByLabel('نام خدمت').evaluate((input) => input.matches(':focus'))).toBe(true)
  // One more than the limit of 100,000,000.
  await page.getByLabel('قیمت', { exact: true }).fill('100000001')
  await expect.poll(alerts).toContain('قیمت نباید بیشتر از ۱۰۰ میلیون تومان باشد')
  expect(await seriousFindings(page)).toEqual([])

  await describeBraids(page)
  await button(page, 'ثبت خدمت').click()
  await expect.poll(() => toastsOf(page)).toEqual(['خدمت ثبت شد'])
  await cardOf(page, braids).getByText('۱ همکار').waitFor()
  // With a single member there is nobody to choose, so the toast offers no such button.
  expect(await button(page, 'انتخاب همکاران').count()).toBe(0)
})

test('a retry after a lost answer makes no second service, and the toast leads to its members', async () => {
  const page = await panel.open('/settings/services/new')
  await describeBraids(page)
  // The service is created but the answer cannot be read, so the form reports an error although
  // the server has finished.
  await panel.control.fault({ ...CREATE, do: 'broken-body' })
  await button(page, 'ثبت خدمت').click()
  await page.locator('form [role=alert]').waitFor()
  await button(page, 'ثبت خدمت').click()

  // `first()` lets the wait pass even with two cards, which would otherwise stop it with an error
  // of its own. The count below then decides.
  await cardOf(page, braids).first().waitFor()
  expect(await cardOf(page, braids).count()).toBe(1)
  await page.locator('[data-sonner-toast]').getByRole('button', { name: 'انتخاب همکاران' }).click()
  await page.getByRole('dialog', { name: 'همکاران این خدمت' }).waitFor()
})

/** Saves a new service and leaves for the tools; the save answers while the code of that page is still on its way. */
async function leaveDuringSave() {
  const page = await panel.newTab()
  // The promise runs its function at once, so the real `resolve` is in place before anyone can
  // call this. The empty function only gives the variable a value until then.
  let deliverTools = () => {}
  const toolsCode = new Promise<void>((resolve) => {
    deliverTools = resolve
  })
  // Holds back the code of the tools page until `deliverTools` is called. The route must exist
  // before the first visit, or the file could be loaded ahead of time.
  await page.route('**/assets/tools-*.js', (route) => toolsCode.then(() => route.continue()))
  await page.goto('/settings/services')
  await button(page, 'افزودن خدمت').click()
  await describeBraids(page)
  const held = await panel.control.fault({ ...CREATE, do: 'hold' })
  await button(page, 'ثبت خدمت').click()
  await button(page, 'در حال ذخیره…').waitFor()
  // The fields are locked during the save, so what is shown cannot drift from what was sent.
  expect(await page.getByLabel('نام خدمت').isDisabled()).toBe(true)

  await page.locator('a[href^="/tools"]').first().click()
  // The address changes at once, while the form stays on screen because the code of the new page
  // is missing.
  await expect.poll(() => addressOf(page)).toMatch(/^\/tools/)
  await held.clear()
  await expect.poll(() => toastsOf(page)).toEqual(['خدمت ثبت شد'])
  expect(await page.getByLabel('نام خدمت').isVisible()).toBe(true)
  return { page, deliverTools }
}

test('somebody who leaves during a slow save stays where she went', async () => {
  const { page, deliverTools } = await leaveDuringSave()
  deliverTools()
  await page.getByRole('heading', { name: 'ابزارها' }).first().waitFor()
  // The finished save must not pull her to the list of services after she has left.
  expect(addressOf(page)).toMatch(/^\/tools/)
})

test('somebody who turns back to the saved form is taken on to the list', async () => {
  // The code for the tools is never delivered here, so going back meets the form that has already
  // been saved.
  const { page } = await leaveDuringSave()
  await page.goBack()
  await cardOf(page, braids).waitFor()
})

test('an edit keeps an unusual duration on offer, guards its changes and shows on the card', async () => {
  const page = await panel.open('/settings/services', { ...PHONE, as: SAMPLE.admin })
  const history = await watchHistory(page)
  const save = button(page, 'ذخیرهٔ تغییرات')
  await cardOf(page, SERVICES.manicure).click()
  await pick(page, /^مدت/, '۱ ساعت')
  expect(await save.isEnabled()).toBe(true)
  // The service's own 50 minutes are still on offer after another choice. Returning to them leaves
  // nothing changed, so saving is disabled again.
  await pick(page, /^مدت/, '۵۰ دقیقه')
  expect(await save.isEnabled()).toBe(false)

  await page.getByRole('switch', { name: 'نوبت آنلاین' }).click()
  // Going back with an unsaved change opens a question. Escape stays on the form with the change
  // intact, ready to be saved.
  await history.back()
  await page.getByRole('dialog').waitFor()
  await page.keyboard.press('Escape')
  await save.click()
  await expect.poll(() => toastsOf(page)).toEqual(['تغییرات ذخیره شد'])
  await cardOf(page, SERVICES.manicure).getByText('بدون نوبت آنلاین').waitFor()
})

test('arrow keys move through the choices, and only Enter picks one', async () => {
  const page = await panel.open(`/settings/services/edit?id=${SERVICES.haircut.id}`)
  await button(page, /^دسته/).click()
  // The arrows start from the choice that is already checked, and two steps down lead to the skin
  // category.
  await page.getByRole('radio', { checked: true }).focus()
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await button(page, /^دسته/).innerText()).toContain(CATEGORIES.skin.name)
  // Picking changes only the form; nothing is sent until it is saved.
  expect(await panel.control.requests('PUT /workspace/:id/services/:serviceId')).toEqual([])
})

test('the edit page recovers from a failed read, and without an id leads to the list', async () => {
  // The form needs the categories too, so their failure alone makes the whole read fail.
  await panel.control.fault({ path: '/workspace/mega-categories', do: 'status', status: 500 })
  const page = await panel.open(`/settings/services/edit?id=${SERVICES.haircut.id}`)
  await page.getByText('خدمت بارگذاری نشد.').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  expect(await page.getByLabel('نام خدمت').inputValue()).toBe(SERVICES.haircut.name)

  await page.goto('/settings/services/edit')
  await page.getByText('این خدمت پیدا نشد.').waitFor()
  // Without an id there is nothing to read again, so the same button leads to the list instead.
  await button(page, 'دوباره امتحان کنید').click()
  await cardOf(page, SERVICES.haircut).waitFor()
})
