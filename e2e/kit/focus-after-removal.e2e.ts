/*
 * Deletes entries by keyboard in the panel and checks that the focus lands on something near the
 * gap. The deletions themselves are pressed with Enter, so no pointer moves the focus on the way.
 * The focus is polled, since it may move only after the removal.
 */
import { expect, test } from 'vitest'
import { SAMPLE, SERVICES } from '@/server/seed/sample'
import { cardOf } from '../services/locators'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'

const panel = setUpPanel()

test('after a deletion by keyboard the focus is on the neighbour, not at the top of the page', async () => {
  const page = await panel.open('/settings/services')
  await button(page, `کارهای بیشتر برای خدمت ${SERVICES.faceMassage.name}`).press('Enter')
  await page.getByRole('menuitem', { name: 'حذف خدمت' }).press('Enter')
  await button(page, 'حذف خدمت').press('Enter')
  await cardOf(page, SERVICES.faceMassage).waitFor({ state: 'detached' })
  await expect.poll(() => page.locator('main li :focus').count()).toBe(1)
})

test('after one without a question too, on the page and in a sheet', async () => {
  const page = await panel.open('/settings/working-hours/day?d=5')
  await button(page, 'حذف').first().press('Enter')
  // Counting focused elements within a region accepts whichever neighbour got the focus, and fails
  // if it fell back to the body.
  await expect.poll(() => page.locator('main [role=combobox]:focus').count()).toBe(1)

  await page.goto(`/settings/workspace-users/member?id=${SAMPLE.staff.memberId}`)
  await button(page, /^پنج‌شنبه/).click()
  await page.getByRole('radio', { name: 'ساعت دیگر' }).click()
  await button(page, 'حذف بازهٔ ۱').press('Enter')
  await expect.poll(() => page.getByRole('dialog').locator('button:focus').count()).toBe(1)
})

test('a double press of Enter removes one leave, and the next one only has the focus', async () => {
  const { memberId } = SAMPLE.staff
  const api = await panel.api()
  const leave = { workspaceId: SAMPLE.businessA.id, period: 'once', startTime: '00:00', endTime: '23:59' }
  // Two leaves are made before the page opens: the second is there to take the focus, and a
  // repeated Enter could delete it.
  for (const date of ['1405-08-23', '1405-08-25']) await api(`POST /working-hours/user/${memberId}`, { ...leave, date })
  const page = await panel.open(`/settings/workspace-users/member?id=${memberId}`)
  await button(page, /^برداشتن مرخصی/)
    .first()
    .press('Enter')
  // There is no wait before this press: it goes to whatever has the focus at that moment. The
  // single DELETE counted below shows that it removed nothing more.
  await page.keyboard.press('Enter')
  await expect.poll(() => page.locator('[aria-label^="برداشتن مرخصی"]:focus').count()).toBe(1)
  expect(await panel.control.requests('DELETE /working-hours/:id')).toHaveLength(1)
})
