/*
 * Checks what a user notices between two pages: a page that breaks, the words for a screen reader,
 * and the sign that a tap was heard. Each test opens the tools page, changes how answers or
 * scripts arrive where it needs to, and then follows a link inside the app.
 */
import { expect, test } from 'vitest'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'

const panel = setUpPanel()

test('a page that fails to draw leaves the navigation standing, and back leads on', async () => {
  const page = await panel.open('/tools', PHONE)
  // The answer counts as a success but carries null where a service belongs, so the failure comes
  // from drawing, not from the request. The header lets a page of another origin read it.
  await page.route('**/services', (route) =>
    route.fulfill({
      json: { success: true, data: { services: [null] } },
      headers: { 'Access-Control-Allow-Origin': '*' },
    }),
  )
  await page.locator('main a[href="/settings/services"]').click()
  await page.getByRole('alert').getByText('مشکلی پیش آمد').waitFor()
  await button(page, 'بازگشت').waitFor()
  await page.goBack()
  await page.locator('main a[href="/settings/working-hours"]').click()
  await page.getByRole('heading', { name: 'روزهای هفته' }).waitFor()
})

test('a change of page is told to a screen reader, a fresh document is not', async () => {
  const page = await panel.open('/tools', PHONE)
  const told = page.locator('[data-slot=page-announcer]')
  await page.getByRole('link', { name: 'مشتری‌ها', exact: true }).click()
  await expect.poll(() => told.textContent()).toBe('مشتری‌ها - Vorla Kesh')
  // A reload is already announced by the browser with the title, so the panel's own announcer has
  // to stay empty.
  await page.reload()
  await page.getByRole('searchbox').waitFor()
  expect(await told.textContent()).toBe('')
})

test('a tap on a slow line shows that it was heard, until the page is there', async () => {
  const page = await panel.open('/tools', PHONE)
  const progress = page.locator('[data-slot=page-progress]')
  // Lets scripts that are still on their way finish, so that the route holds only what the tap
  // asks for.
  await page.waitForLoadState('networkidle')
  let letCodeIn = () => {}
  // One promise holds back each script requested from now on, until letCodeIn resolves it.
  const allowed = new Promise<void>((resolve) => {
    letCodeIn = resolve
  })
  await page.route('**/*.js', async (route) => {
    await allowed
    await route.continue()
  })
  await page.locator('main a[href="/settings/working-hours"]').click()
  await progress.waitFor()
  letCodeIn()
  await page.getByRole('heading', { name: 'روزهای هفته' }).waitFor()
  expect(await progress.count()).toBe(0)
})
