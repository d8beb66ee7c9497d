/*
 * Checks the page that lists who is waiting for a free slot: its grouping by day, its links, its
 * recovery from a failed load and its empty state. The first test works on the sample's entries
 * and then switches business; the second replaces the answer in the browser and makes the
 * automations read fail.
 */
import { expect, test } from 'vitest'
import { CUSTOMERS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const PAGE = '/settings/booking-rules/waitlist'

test('the list shows who waits by day, and is gone after a switch of business', async () => {
  // The browser runs far from the business's time zone, so headings such as tomorrow and yesterday
  // would shift if they followed the device's clock.
  const page = await panel.newTab({ timezone: 'America/Los_Angeles' })
  await panel.control.fault({
    method: 'GET',
    path: '/workspace/:id/waitlist',
    do: 'status',
    status: 400,
    message: 'فهرست در دسترس نیست.',
  })
  await page.goto(PAGE)
  await page.getByText('فهرست در دسترس نیست.').waitFor()
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()

  const headings = page.locator('[data-slot=list-group]').getByRole('heading')
  await expect.poll(() => headings.allInnerTexts()).toEqual(['فردا', 'چهارشنبه ۲۰ آبان', 'دیروز', 'پیامک‌ها'])
  const first = page.getByRole('link', { name: `${CUSTOMERS.regular.fullName} ۱۶:۰۰ تا ۱۹:۰۰ منتظر` })
  expect(await first.getAttribute('href')).toContain(`/customers/${CUSTOMERS.regular.id}`)
  expect(await page.getByRole('link', { name: 'ثبت در فهرست انتظار' }).innerText()).toContain('روشن')
  expect(await seriousFindings(page)).toEqual([])

  await page.getByRole('button', { name: 'تغییر مجموعه' }).click()
  await page.getByText(SAMPLE.businessB.name).click()
  const toPage = page.getByRole('link', { name: 'دیدن صفحهٔ اختصاصی' })
  expect(await toPage.getAttribute('href')).toContain('/settings/workspace-online')
  // The link of the new business was awaited just before, so zero headings means the old list has
  // gone and not that the page is still loading.
  expect(await headings.count()).toBe(0)
})

test('an empty list offers the public page in a new tab, and unreadable automations are left out quietly', async () => {
  const page = await panel.newTab(PHONE)
  await panel.control.fault({ method: 'GET', path: '/workspaces/:id/automations', do: 'status', status: 500 })
  // The answer succeeds but carries no list at all, and the page must treat that as nobody
  // waiting.
  await page.route('**/api/workspace/*/waitlist', (route) => route.fulfill({ json: { success: true, data: {} } }))
  await page.goto(PAGE)
  const toPage = page.locator('main a[target=_blank][rel~=noreferrer]')
  expect(await toPage.getAttribute('href')).toBe(`${panel.origin}/w/mahoor`)
  expect(await page.getByText('پیامک‌ها').count()).toBe(0)
  // The failed automations read costs the page its messages section and nothing more; no toast
  // reports it.
  expect(await toastsOf(page)).toEqual([])
})
