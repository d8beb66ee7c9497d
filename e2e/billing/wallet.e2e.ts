/*
 * Drives wallet top-ups in a browser: one left at the gateway and replaced by another, two that
 * cannot simply go through, and one made after a change of business. Server state is arranged
 * through panel.control, the page is then used as a person would use it, and the balance, address
 * and toasts are compared. The expected balances build on business B's starting 6,000, so a charge
 * that is lost, doubled or misplaced shows up as a wrong sum.
 */
import { expect, test } from 'vitest'
import { setPlatformMethodCommand } from '@/server/areas/platform-invoices'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { atGateway, payBy, switchTo } from './locators'

const panel = setUpPanel()

test('a top-up that was left at the gateway is cancelled by the next, which is paid', async () => {
  const page = await panel.open('/tools', { ...PHONE, workspaceId: SAMPLE.businessB.id })
  await page.getByRole('region', { name: 'کیف پول پیامک و اشتراک' }).getByText('۶٬۰۰۰').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('link', { name: 'شارژ', exact: true }).click()
  await button(page, 'شارژ کیف پول').click()
  await page.getByRole('link', { name: 'مبلغ دیگر' }).click()

  const amount = page.getByLabel('مبلغ', { exact: true })
  // The lower limit is pinned from both sides: 99,999 leaves the pay button disabled, while
  // 100,000 gives one that can be clicked and repeats the sum in its label.
  await amount.fill('99999')
  expect(await button(page, 'پرداخت').isDisabled()).toBe(true)
  await amount.fill('100000')
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'پرداخت ۱۰۰٬۰۰۰ تومان').click()
  await page.waitForURL(/\/gateway\//)

  await page.goBack()
  await amount.fill('250000')
  await button(page, 'پرداخت ۲۵۰٬۰۰۰ تومان').click()
  await atGateway(page, 'pay')
  // 6,000 + 250,000 = 256,000. Had the abandoned 100,000 been credited too, this would read
  // 356,000.
  await page.getByText('۲۵۶٬۰۰۰').waitFor()
  expect(addressOf(page)).toBe('/settings/wallet')
  expect(await seriousFindings(page)).toEqual([])

  await page.getByRole('link', { name: 'تاریخچهٔ پرداخت' }).click()
  await page.getByRole('link', { name: /۱۰۰٬۰۰۰.*لغوشده/ }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'پرداخت شد').click()
  // count() answers at once with whatever is rendered, so it is polled until the list settles.
  await expect.poll(() => page.getByRole('main').getByRole('listitem').count()).toBe(2)
})

test('a top-up whose gateway is down, or that has none, opens its invoice and is not called done', async () => {
  await panel.control.run(setPlatformMethodCommand, { state: 'unreachable' })
  const page = await panel.open('/settings/wallet', PHONE)
  await button(page, 'شارژ کیف پول').click()
  await button(page, '۵۰۰٬۰۰۰ تومان').click()
  await expect.poll(() => toastsOf(page)).toEqual([expect.stringContaining('درگاه')])
  await page.getByText('منتظر پرداخت').waitFor()
  await payBy(page, /دیجی‌پی/)
  await atGateway(page, 'pay')
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])

  await page.goto('/settings/wallet')
  await button(page, 'شارژ کیف پول').click()
  // Both methods go off after the page has loaded and the button for charging was clicked, so the
  // page meets a change it had no chance to read beforehand.
  for (const method of ['zarinpal', 'digipay'] as const)
    await panel.control.run(setPlatformMethodCommand, { method, state: 'off' })
  await button(page, '۵۰۰٬۰۰۰ تومان').click()
  await page.getByText('منتظر پرداخت').waitFor()
  // The final dot demands something after the slash, so the bare list of payments would not pass.
  expect(addressOf(page)).toMatch(/^\/settings\/payments\/./)
  expect(await toastsOf(page)).not.toContain('کیف پول پیامک شارژ شد')
})

test('a late wallet stays out of the other business, whose top-up charges its own', async () => {
  const page = await panel.newTab()
  const path = `/wallets/workspace/${SAMPLE.businessA.id}` as const
  const held = await panel.control.fault({ method: 'GET', path, do: 'hold', after: true })
  await page.goto('/settings/wallet')
  // Business A's read must have reached the server before the switch, or there would be no late
  // answer to hold back.
  await expect.poll(() => panel.control.requests(`GET ${path}`)).toHaveLength(1)
  await switchTo(page, SAMPLE.businessB)
  await page.getByText('۶٬۰۰۰').waitFor()
  // Listening starts together with the release; a response that came before the wait was set up
  // would be missed.
  await Promise.all([page.waitForResponse((response) => response.url().includes(path)), held.clear()])

  await button(page, 'شارژ کیف پول').click()
  await button(page, '۱۰۰٬۰۰۰ تومان').click()
  await atGateway(page, 'pay')
  // 6,000 + 100,000 = 106,000: the charge landed on B's own balance, not on the late one of A.
  await page.getByText('۱۰۶٬۰۰۰').waitFor()
})
