/*
 * Checks that an answer about one business cannot show up after the user has switched to another.
 * `switchWhileHeld` holds the answer, switches, and returns a function that lets it through. Each
 * test first waits for the page of business B, then calls that function, and then looks for traces
 * of business A. The order matters: before the late answer has arrived, finding no trace would
 * prove nothing.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE, SERVICES } from '@/server/seed/sample'
import { cardOf } from '../services/locators'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const { businessA, businessB } = SAMPLE

/** Holds an answer about business A, switches to B while it is on its way, and gives the function that lets it in. */
async function switchWhileHeld(page: Page, method: 'GET' | 'POST', path: `/${string}`, ask: () => Promise<unknown>) {
  const held = await panel.control.fault({ method, path, do: 'hold', after: true })
  await ask()
  // The request must have been sent before the switch, or there would be no late answer to test.
  await expect.poll(() => panel.control.requests(`${method} ${path}`)).toHaveLength(1)
  await button(page, 'تغییر مجموعه').click()
  await page.getByText(businessB.name).click()

  return async () => {
    // Listening starts before the hold is lifted, as the answer could otherwise pass unnoticed.
    const answer = page.waitForResponse((response) => response.url().includes(path))
    await held.clear()
    await (await answer).finished()
    // Two frames give the page time to draw whatever the late answer might change.
    await page.evaluate(() => new Promise((drawn) => requestAnimationFrame(() => requestAnimationFrame(drawn))))
  }
}

test("a late list of members does not replace the other business's", async () => {
  const page = await panel.newTab()
  // A blank tab is used because loading the page is itself the request to be held, so the fault
  // has to come first.
  const letIn = await switchWhileHeld(page, 'GET', `/workspace/workspaces/${businessA.id}/users`, () =>
    page.goto('/settings/workspace-users'),
  )
  await page.getByText('شما (مالک)').waitFor()
  await letIn()
  expect(await page.getByRole('main').getByRole('listitem').count()).toBe(1)
  await page.getByText('شما (مالک)').click()
  await page.getByRole('heading', { name: `${SAMPLE.owner.fullName} (شما)` }).waitFor()
})

test('a record’s page gives way to the list above it, and its late answer is dropped', async () => {
  const page = await panel.newTab()
  const { id } = SERVICES.haircut
  const letIn = await switchWhileHeld(page, 'GET', `/workspace/${businessA.id}/services/${id}`, () =>
    page.goto(`/settings/services/edit?id=${id}`),
  )
  await cardOf(page, SERVICES.lashLift).waitFor()
  expect(addressOf(page)).toBe('/settings/services')
  await letIn()
  expect(await page.getByLabel('نام خدمت').count()).toBe(0)
})

test("a service whose creation is answered late stays out of the other business's list", async () => {
  const page = await panel.open('/settings/services')
  await button(page, 'افزودن خدمت').click()
  await page.getByLabel('نام خدمت').fill('بافت مو')
  await button(page, /^دسته/).click()
  await page.getByRole('radio').first().click()
  const letIn = await switchWhileHeld(page, 'POST', `/workspace/${businessA.id}/services`, () =>
    button(page, 'ثبت خدمت').click(),
  )
  // Unlike the edit page above, the empty-handed creation form stays open after the switch.
  await button(page, 'ثبت خدمت').waitFor()
  await letIn()
  await expect.poll(() => toastsOf(page)).toContain('خدمت ثبت شد')
  // The success is still reported, but the next step, choosing members, is not offered for a
  // service of the other business.
  expect(await button(page, 'انتخاب همکاران').count()).toBe(0)

  // Going by links keeps the page's cache, where a wrongly added service would be.
  for (const address of ['/tools', '/settings/services'])
    await page.locator(`a[href="${address}"]:visible`).first().click()
  await cardOf(page, SERVICES.lashLift).waitFor()
  expect(await page.locator('[data-slot=service-card]').count()).toBe(2)
})
