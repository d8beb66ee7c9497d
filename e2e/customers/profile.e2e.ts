/*
 * Checks a customer's profile in a browser: its figures, its visits, the online booking switch and
 * the deletion. Most steps set a fault on one request, act, and then look at both the message and
 * what the rest of the page still shows. A fault given without a repeat count is used up by one
 * request, so the same action taken again goes through.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const { regular, withoutVisits } = CUSTOMERS
const PROFILE = `/customers/${regular.id}`

const visitsOn = (page: Page) => page.locator('[data-slot=order-card]')

test('staff page through the visits, and figures that failed come back without touching the rest', async () => {
  // Set before the page opens, since the figures are requested while it loads.
  await panel.control.fault({ path: '/workspace/:id/reports/customers', do: 'status', status: 500 })
  const page = await panel.open(PROFILE, { ...PHONE, as: SAMPLE.staff })
  await page.getByText('آمار مشتری باز نشد. دوباره امتحان کنید.').waitFor()
  await expect.poll(() => visitsOn(page).count()).toBe(10)
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await page.locator('[data-slot=stat-tile]', { hasText: 'آخرین نوبت' }).getByText('امروز', { exact: true }).waitFor()

  expect(await page.getByRole('link', { name: `تماس با ${regular.fullName}` }).getAttribute('href')).toBe(
    `tel:${regular.phone}`,
  )
  // Staff are shown neither a switch nor the SMS entry. count() does not wait, so this must come
  // after the page has filled, or 0 would prove nothing.
  expect(
    await page
      .getByRole('switch')
      .or(page.getByText('پیامک', { exact: true }))
      .count(),
  ).toBe(0)
  expect(await seriousFindings(page)).toEqual([])

  const next = page.getByRole('button', { name: 'بعدی' })
  await panel.control.fault({ path: '/orders', do: 'status', status: 500 })
  await next.click()
  // The retry has to repeat the step to page 2, not reload the page already shown.
  await page.getByRole('alert').getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await page.getByText('۲ از ۲').waitFor()
  expect(await visitsOn(page).count()).toBeLessThan(10)
  expect(await next.isDisabled()).toBe(true)
})

test('the online booking switch returns when the server fails, and holds when it does not', async () => {
  const path = '/workspace/:id/customers/:customer/online-booking-block'
  const page = await panel.open(PROFILE, { ...PHONE, theme: 'dark' })
  const allowed = page.getByRole('switch', { name: 'نوبت آنلاین' })
  const slow = await panel.control.fault({ path, do: 'hold' })
  // Both faults meet the same PUT: it is held until clear() and then answered with 500.
  await panel.control.fault({ path, do: 'status', status: 500 })
  // The second click lands while the first change is still being saved. It must neither undo that
  // change nor send another PUT.
  await allowed.dblclick()
  // Shown while the answer is still held, so the page does not wait for the server before it
  // changes.
  await page.getByText('مشتری به‌جای نوبت آنلاین، شمارهٔ مجموعه را می‌بیند.').waitFor()
  await slow.clear()
  await expect.poll(() => toastsOf(page)).toEqual(['تغییر نوبت آنلاین ذخیره نشد. دوباره امتحان کنید.'])
  expect(await allowed.isChecked()).toBe(true)
  expect(await panel.control.requests(`PUT ${path}`)).toHaveLength(1)

  // Keeps a fresh read of the customer from arriving. The new position must then come from the
  // save itself, and the switch must not stay locked until the read ends.
  await panel.control.fault({ method: 'GET', path: '/customers/workspaces/:id/:customer', do: 'hold' })
  await allowed.click()
  await expect.poll(() => toastsOf(page)).toContain('تنظیم نوبت آنلاین ذخیره شد')
  await expect.poll(() => allowed.isEnabled()).toBe(true)
  expect(await allowed.isChecked()).toBe(false)
  // The reload needs this GET answered again, and the position it shows then comes from the
  // server.
  await panel.control.clearFaults()
  await page.reload()
  expect(await allowed.isChecked()).toBe(false)
})

test('a delete whose answer was lost is done', async () => {
  const page = await panel.open(`/customers/${withoutVisits.id}`, PHONE)
  await page.getByRole('button', { name: 'بیشتر', exact: true }).click()
  await page.getByRole('menuitem', { name: 'حذف مشتری' }).click()
  const confirm = page.getByRole('dialog').getByRole('button', { name: 'حذف مشتری' })
  // The server carries out the delete but its answer cannot be read. The count of 29, one less
  // than the seeded 30, shows that the page takes the customer as deleted.
  await panel.control.fault({ method: 'DELETE', path: '/customers/workspaces/:id/:customer', do: 'broken-body' })
  await confirm.click()
  await page.getByRole('heading', { name: '۲۹ مشتری' }).waitFor()
})

test('a failed delete keeps the question open; after a delete, going back does not bring the customer back', async () => {
  const page = await panel.open('/customers', PHONE)
  const history = await watchHistory(page)
  await page.getByRole('link', { name: withoutVisits.fullName }).click()
  await page.getByRole('button', { name: 'بیشتر', exact: true }).click()
  await page.getByRole('menuitem', { name: 'حذف مشتری' }).click()

  const confirm = page.getByRole('dialog').getByRole('button', { name: 'حذف مشتری' })
  // Fails the first DELETE only. The same confirm button is clicked twice, which works only if the
  // dialog stayed open.
  await panel.control.fault({
    method: 'DELETE',
    path: '/customers/workspaces/:id/:customer',
    do: 'status',
    status: 500,
  })
  await confirm.click()
  await expect.poll(() => toastsOf(page)).toContain('مشتری حذف نشد. دوباره امتحان کنید.')
  await confirm.click()
  await page.getByRole('heading', { name: '۲۹ مشتری' }).waitFor()
  expect(await toastsOf(page)).toContain('مشتری حذف شد')

  // The profile is still an entry in the history, so this lands on its address, where the page
  // must report a failure and not show the customer from memory.
  await history.back()
  await page.getByText('اطلاعات مشتری باز نشد.').waitFor()
  expect(addressOf(page)).toBe(`/customers/${withoutVisits.id}`)
})
