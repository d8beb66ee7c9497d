/*
 * Drives the services settings page through a browser: who may change it, how members are assigned
 * to a service, how one is deleted, and what a switch of business leaves behind. The tests share
 * one `panel`: `open` gives a page, and `control` makes chosen requests fail, wait or be counted.
 * A fault has to be set before the press that sends its request. Each test counts on fresh sample
 * data, since the face massage gets three members in one test and has none in a later one.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE, SERVICES, TEAM } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel } from '../support/panel'
import { cardOf } from './locators'

const panel = setUpPanel()
/**
 * Two tests spread this into a fault and add their own `do`. The `:id` stands for either business,
 * so the same pattern still fits after a switch.
 */
const LIST = { method: 'GET', path: '/workspace/:id/services' } as const

/**
 * The role matters as much as the name: 'حذف خدمت' is both an item of this menu and the confirming
 * button of the dialog that follows.
 */
async function fromMenu(page: Page, service: { name: string }, item: string) {
  await button(page, `کارهای بیشتر برای خدمت ${service.name}`).click()
  await page.getByRole('menuitem', { name: item }).click()
}

test('staff may look at the services and change nothing', async () => {
  const page = await panel.open('/settings/services', { ...PHONE, as: SAMPLE.staff })
  await cardOf(page, SERVICES.haircut).waitFor()
  // Without the assistant's suggestions, which speak of services too.
  expect(await page.getByRole('button', { name: /^(افزودن خدمت|کارهای بیشتر)/ }).count()).toBe(0)
  // Missing buttons alone would not prove the rule, so both forms are also opened by address and
  // must show the notice instead.
  for (const form of ['new', `edit?id=${SERVICES.haircut.id}`]) {
    await page.goto(`/settings/services/${form}`)
    await page.getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.').waitFor()
  }
})

test('after a partly refused choice of members a second save sends only the rest', async () => {
  const page = await panel.open('/settings/services', PHONE)
  await cardOf(page, SERVICES.haircut).getByText('محبوب').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await fromMenu(page, SERVICES.faceMassage, 'انتخاب همکاران')
  for (const { fullName } of [TEAM.sara, TEAM.shirin]) await button(page, new RegExp(fullName)).click()
  // The search comes after two members are chosen, and narrows the list to one row. Both choices
  // must outlive it, because the card shows three members at the end.
  await page.getByLabel('جست‌وجوی همکار').fill('۰۰۰۸')
  await expect.poll(() => page.getByRole('dialog').getByRole('listitem').count()).toBe(1)
  await button(page, new RegExp(TEAM.mahsa.fullName)).click()
  expect(await seriousFindings(page)).toEqual([])

  // Each chosen member is a request of its own, so failing the second of three leaves exactly one
  // unsaved.
  await panel.control.fault({ method: 'POST', path: '/staff-services/:id', nth: 2, do: 'status', status: 500 })
  await button(page, 'ذخیرهٔ همکاران').click()
  await page.getByText('۱ همکار ذخیره نشد. دوباره ذخیره را بزنید.').waitFor()

  await panel.control.clearRequests()
  // With the new list held back, the dialog must close and the page keep its scroll position
  // before any fresh data has come.
  const reload = await panel.control.fault({ ...LIST, do: 'hold' })
  await button(page, 'ذخیرهٔ همکاران').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await panel.control.requests('POST /staff-services/:id')).toHaveLength(1)
  expect(await page.evaluate(() => window.scrollY), 'the place in the list').toBeGreaterThan(0)
  await reload.clear()
  await cardOf(page, SERVICES.faceMassage).getByText('۳ همکار').waitFor()
  expect(await page.getByText('خدمت همکار ندارد').count()).toBe(0)
})

test('"?assign=" opens the members once, and back closes them', async () => {
  const page = await panel.open(`/settings/services/?assign=${SERVICES.pedicure.id}`, PHONE)
  const history = await watchHistory(page)
  await page.getByRole('button', { name: TEAM.parisa.fullName, pressed: true }).click()
  // The query is gone while the dialog is still open, so stepping back closes the dialog and does
  // not open it again.
  expect(addressOf(page)).toMatch(/^\/settings\/services\/?$/)
  await history.back()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(addressOf(page)).toMatch(/^\/settings\/services\/?$/)

  await fromMenu(page, SERVICES.pedicure, 'انتخاب همکاران')
  // Parisa was switched off above without saving, so she must be pressed again here.
  await page.getByRole('button', { name: TEAM.parisa.fullName, pressed: true }).waitFor()
})

test('the hint that was put off comes back when one more service has nobody', async () => {
  const page = await panel.open('/settings/services')
  await button(page, 'بعداً').click()
  await page.reload()
  // `count()` does not wait. Without this card on screen first, the missing button would prove
  // nothing.
  await cardOf(page, SERVICES.faceMassage).getByText('همکار ندارد').waitFor()
  expect(await button(page, 'بعداً').count()).toBe(0)

  await fromMenu(page, SERVICES.pedicure, 'انتخاب همکاران')
  // She is the pedicure's only member, so this press takes her off. With the face massage that
  // makes two services without anyone.
  await button(page, new RegExp(TEAM.parisa.fullName)).click()
  await button(page, 'ذخیرهٔ همکاران').click()
  await page.getByText('۲ خدمت همکار ندارد').waitFor()
})

test('a deletion that is refused or left unanswered says so and can be repeated, down to the empty list', async () => {
  const page = await panel.open('/settings/services', { workspaceId: SAMPLE.businessB.id })
  await panel.control.fault({
    method: 'DELETE',
    path: '/workspace/:id/services/:service',
    do: 'status',
    status: 409,
    message: 'Busy',
  })
  await fromMenu(page, SERVICES.lashLift, 'حذف خدمت')
  await button(page, 'حذف خدمت').click()
  await page.getByRole('dialog').getByRole('alert').waitFor()
  // The fault strikes one request only, so the same button now succeeds without a `clear()`.
  await button(page, 'حذف خدمت').click()
  await cardOf(page, SERVICES.lashLift).waitFor({ state: 'detached' })

  await fromMenu(page, SERVICES.browLift, 'حذف خدمت')
  // Here only the answer is lost. One press must still end in the empty list, as this was the last
  // of the two services.
  await panel.control.fault({ method: 'DELETE', path: '/workspace/:id/services/:service', do: 'cut-after' })
  await button(page, 'حذف خدمت').click()
  await page.getByText('هنوز خدمتی اینجا نیست').waitFor()
  await expect.poll(() => button(page, 'افزودن خدمت').count()).toBe(1)
})

test('the other business shows neither the services nor the filter of the first, even when its list fails', async () => {
  const page = await panel.open('/settings/services')
  await button(page, 'ناخن (۳)').click()
  await expect.poll(() => page.locator('[data-slot=service-card]').count()).toBe(3)

  // Set after the first list has loaded, so that it strikes the other business's list.
  await panel.control.fault({ ...LIST, do: 'status', status: 500 })
  await button(page, 'تغییر مجموعه').click()
  await page.getByText(SAMPLE.businessB.name).click()
  await page.getByText('خدمات بارگذاری نشد.').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await cardOf(page, SERVICES.lashLift).waitFor()
  expect(await page.locator('[data-slot=service-card]').count()).toBe(2)
})
