/*
 * Checks that a page with no stored subscription fetches one, both on an ordinary page and in a
 * full-screen flow, and that a failure can be retried from a banner.
 */
import { expect, test } from 'vitest'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()

const WORKSPACE = '/workspace/workspaces/:id'
const reads = () => panel.control.requests(`GET ${WORKSPACE}`)

/** A tab whose stored subscription was never refreshed. */
async function staleTab() {
  const page = await panel.newTab(PHONE)
  // Runs before the page's own scripts on each load of this tab, so a reload would start without a
  // subscription as well.
  await page.addInitScript(() => localStorage.removeItem('subscription-storage'))
  return page
}

test('a refresh that fails raises the banner, and its retry brings the subscription', async () => {
  const page = await staleTab()
  const failing = await panel.control.fault({ path: WORKSPACE, do: 'cut-before', times: 'always' })
  await page.goto('/tools')
  const banner = page.getByRole('alert').filter({ hasText: 'اطلاعات دریافت نشد' })
  await banner.waitFor()
  // The banner is the only notice; a toast would report the same failure twice.
  expect(await toastsOf(page)).toEqual([])
  expect(await seriousFindings(page)).toEqual([])

  await failing.clear()
  await banner.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await expect
    .poll(() => page.evaluate(() => JSON.parse(localStorage.getItem('subscription-storage') ?? '{}').state), {
      timeout: 15_000,
    })
    .toMatchObject({ subscription: { isActive: true }, lastUpdated: expect.any(Number) })
  expect(await banner.count()).toBe(0)
})

test('a full-screen flow refreshes too', async () => {
  await (await staleTab()).goto('/appointments/new')
  await expect.poll(reads).toHaveLength(1)
})
