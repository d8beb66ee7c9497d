/*
 * Checks that a change made on the online-page screens reaches screens visited earlier, namely
 * home and the list of services. The tests move by links and history, so the client keeps its
 * state between screens and has to refresh or correct its copies itself. `openTool` is the shared
 * way from a screen to the tools and on to one of them.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE, SERVICES } from '@/server/seed/sample'
import { button } from '../support/controls'
import { setUpPanel, toastsOf } from '../support/panel'

// Each test begins on the other screen, so that it has an old copy, and never loads the document again.
const panel = setUpPanel()
const RECORD = '/workspace/workspaces/:id/online'

/**
 * Names match by substring and several links may fit, so the first is taken; Playwright refuses a
 * click on an ambiguous locator.
 */
const inMain = (page: Page, name: string) => page.locator('main').getByRole('link', { name }).first()
const goHome = (page: Page) => page.getByRole('link', { name: 'خانه', exact: true }).click()
const today = (page: Page) => page.getByRole('region', { name: 'امروز در مجموعهٔ شما' })

async function openTool(page: Page, name: string) {
  await page.getByRole('link', { name: 'ابزارها', exact: true }).first().click()
  await inMain(page, name).click()
}

test('home shows a new link, and asks for the page again once it is switched off, though both answers were lost', async () => {
  const page = await panel.open('/')
  await today(page).getByRole('link', { name: '/w/mahoor' }).waitFor()
  // The fault stays for the whole test and so hits both the new link and the switch. The server
  // has made the change although the page never gets the answer.
  await panel.control.fault({ method: 'POST', path: RECORD, do: 'cut-after', times: 'always' })

  await openTool(page, 'صفحهٔ اختصاصی')
  await inMain(page, 'لینک نوبت‌دهی').click()
  await page.getByRole('textbox', { name: 'لینک نوبت‌دهی' }).fill('new-link')
  await page.getByText('این آدرس آزاد است').waitFor()
  await button(page, 'ذخیرهٔ لینک').click()
  await button(page.getByRole('dialog'), 'ذخیرهٔ لینک').click()
  await inMain(page, '/w/new-link').waitFor()
  await goHome(page)
  await today(page).getByRole('link', { name: '/w/new-link' }).waitFor()

  await page.goBack()
  await page.getByRole('switch').click()
  await expect.poll(() => toastsOf(page)).toEqual(['نمایش صفحه خاموش شد.'])
  await goHome(page)
  // The heading shows that the region has its new content; counting links earlier could pass on a
  // region that was still empty.
  await today(page).getByRole('heading', { name: 'صفحهٔ اختصاصی', exact: true }).waitFor()
  expect(await today(page).getByRole('link', { name: '/w/' }).count()).toBe(0)
})

test('enrolling completes its step of the setup, and home has the link', async () => {
  const page = await panel.open('/', { workspaceId: SAMPLE.businessB.id })
  await page.locator('[data-slot=setup-progress-card]').waitFor()
  await openTool(page, 'صفحهٔ اختصاصی')
  await button(page, 'فعال‌سازی صفحهٔ اختصاصی').click()
  await page.getByRole('switch').waitFor()
  await goHome(page)
  // The slug is not known to the test, so any link with `/w/` in its name will do.
  await today(page).getByRole('link', { name: '/w/' }).waitFor()
})

test('the services wear the featured marks that were published', async () => {
  const page = await panel.open('/settings/services')
  const marks = page.locator('main').getByText('محبوب', { exact: true })
  await expect.poll(() => marks.count()).toBe(2)

  await openTool(page, 'صفحهٔ اختصاصی')
  await inMain(page, 'ظاهر صفحه').click()
  await page.getByRole('checkbox', { name: SERVICES.blowDry.name }).click()
  await button(page, 'انتشار').click()
  await expect.poll(() => toastsOf(page)).toContain('منتشر شد')
  // Services, tools, online page, appearance: three steps forward, so three back in one jump
  // return to the list without loading the document.
  await page.evaluate('history.go(-3)')
  await page.waitForURL(/settings\/services/)
  // The two marks from before and the one just published.
  await expect.poll(() => marks.count()).toBe(3)
})
