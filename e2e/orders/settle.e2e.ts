/*
 * Drives the settle page in a browser, where visits that were left open are closed or marked as
 * no-shows. The screen and the server are checked apart: rows and toasts are read from the page,
 * closes from the panel's request log. The two differ for a while, because a close takes its row
 * away at once but is held back as long as it can be undone. The no-show tests go through the
 * sheet that askNoShow opens, whose choices depend on the deposit and on who is signed in.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { orders } from '@/server/records/orders'
import { SAMPLE, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { signOut } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
/**
 * The tests share these visits, and four of them use leftWithDeposit, so each relies on finding
 * its visits still unsettled at the start.
 */
const { leftBooked, leftRunning, leftPaid, leftWithDeposit } = VISITS
const CLOSE = '/orders/:id/quick-complete'
const REFUND = '/workspace/:id/deposits/:deposit/refund'

type Visit = { orderId: string }
const rows = (page: Page) => page.locator('[data-slot=settle-row]')
const rowOf = (page: Page, { orderId }: Visit) => rows(page).filter({ has: page.locator(`[href*="${orderId}"]`) })
const closeButton = (page: Page, visit: Visit) => rowOf(page, visit).getByRole('button', { name: 'بستن نوبت' })
/**
 * The order id is the last segment but one: '/orders/abc/quick-complete' splits into '', 'orders',
 * 'abc' and 'quick-complete', and at(-2) gives 'abc'. The ids keep the order of the log.
 */
const closed = async () => (await panel.control.requests(`POST ${CLOSE}`)).map(({ path }) => path.split('/').at(-2))

async function askNoShow(page: Page) {
  await rowOf(page, leftWithDeposit).getByRole('button', { name: 'کارهای دیگر' }).click()
  await page.getByRole('menuitem', { name: 'مشتری نیامد' }).click()
  // A locator is looked up anew at each use, so this returns without waiting for the sheet, and
  // the callers wait for its content.
  return page.getByRole('dialog')
}

test('a close can be taken back; the next close, a hidden tab and leaving each send it at once', async () => {
  const page = await panel.open('/settle', PHONE)
  await closeButton(page, leftBooked).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  const count = await rows(page).count()

  await closeButton(page, leftBooked).click()
  await expect.poll(() => toastsOf(page)).toEqual(['نوبت بسته شد'])
  expect(await rowOf(page, leftBooked).count()).toBe(0)
  await page.getByRole('button', { name: 'برگرداندن' }).click()
  await expect.poll(() => rows(page).count()).toBe(count)

  await closeButton(page, leftRunning).click()
  // Closing leftPaid sends the waiting close of leftRunning and starts an undo time of its own, so
  // the log holds one id. leftBooked is not in it, because that close was taken back before it was
  // sent.
  await closeButton(page, leftPaid).click()
  await expect.poll(closed).toEqual([leftRunning.orderId])

  // Only the close of a hidden page is a keep-alive request; the end of the undo time sends a plain one.
  const isSentToOutlive = await page.evaluate(async () => {
    const send = window.fetch
    const sent = new Promise((resolve) => {
      window.fetch = (address, init) => {
        if (String(address).includes('quick-complete')) resolve(init?.keepalive)
        return send(address, init)
      }
    })
    // The own property hides the getter that document inherits, and configurable lets it be
    // deleted again. Listeners run inside dispatchEvent, so the value has to be 'hidden' just for
    // that call.
    Object.defineProperty(document, 'visibilityState', { value: 'hidden', configurable: true })
    document.dispatchEvent(new Event('visibilitychange'))
    Reflect.deleteProperty(document, 'visibilityState')
    return sent
  })
  expect(isSentToOutlive).toBe(true)
  await expect.poll(closed).toEqual([leftRunning.orderId, leftPaid.orderId])

  await closeButton(page, leftWithDeposit).click()
  await rowOf(page, leftBooked).getByRole('link').first().click()
  await page.locator('[data-slot=profile-header]').waitFor()
  await expect.poll(closed, { timeout: 5000 }).toEqual([leftRunning.orderId, leftPaid.orderId, leftWithDeposit.orderId])
})

test('who signs out right after her last close has closed that visit too', async () => {
  const page = await panel.open('/settle', { ...DESKTOP, as: SAMPLE.staff })
  await closeButton(page, leftRunning).click()
  await signOut(page)
  // Read once, without polling: the close must have reached the store by the time the sign-out is
  // over.
  expect(panel.store.linked(orders, leftRunning.orderId).isOpen).toBe(false)
  expect(await toastsOf(page)).toEqual([])
})

test('a double click closes one visit; a refused close brings its row back and leads to the order', async () => {
  const details = { status: 'under_review' }
  await panel.control.fault({ path: CLOSE, do: 'status', status: 409, code: 'DEPOSIT_ACTIVE', details })
  const page = await panel.open('/settle', { ...DESKTOP, theme: 'dark' })
  await closeButton(page, leftWithDeposit).dblclick({ delay: 60 })

  await page.getByText('رسید بیعانهٔ این نوبت منتظر بررسی است. اول رسید را بررسی کنید.').waitFor()
  await rowOf(page, leftWithDeposit).waitFor()
  await page.getByRole('button', { name: 'دیدن نوبت' }).click()
  await expect.poll(() => addressOf(page)).toContain(`/orders/${leftWithDeposit.orderId}`)
  // Two clicks leave one entry. The refused close is in the log too, since it counts requests and
  // not successes.
  expect(await closed()).toEqual([leftWithDeposit.orderId])
})

test('a no-show waits for the deposit to be read, and the owner can give it back', async () => {
  await panel.control.fault({ path: '/orders/unclosed', do: 'cut-before', times: 'always' })
  const page = await panel.open('/settle', PHONE)
  const retry = page.getByRole('button', { name: 'دوباره امتحان کنید' })
  await retry.waitFor()
  await panel.control.clearFaults()
  await retry.click()

  // Strikes the order read that asks for the deposit. Until that read succeeds the sheet cannot
  // tell whether there is money to give back, so its submit button stays disabled.
  await panel.control.fault({ path: '/orders/:id', query: { include: 'deposit' }, do: 'status', status: 500 })
  const sheet = await askNoShow(page)
  const submit = sheet.getByRole('button', { name: 'ثبت «مشتری نیامد»' })
  await retry.waitFor()
  expect(await submit.isDisabled()).toBe(true)
  await retry.click()

  await sheet.getByText('پس دادن بیعانه').click()
  expect(await sheet.getByRole('checkbox', { name: 'پیامک برای مشتری' }).isChecked()).toBe(false)
  expect(await seriousFindings(page)).toEqual([])
  await submit.click()
  await expect.poll(() => toastsOf(page)).toContain('بیعانه برگردانده شد')
  await sheet.waitFor({ state: 'detached' })
  await expect.poll(() => rowOf(page, leftWithDeposit).count()).toBe(0)
  await page.goto(`/orders/${leftWithDeposit.orderId}/`)
  await page.getByText('بیعانه به مشتری برگردانده شد.').waitFor()
})

test('who does not manage deposits is told that it is kept, and is not offered to give it back', async () => {
  const page = await panel.open('/settle', { ...DESKTOP, as: SAMPLE.admin })
  const sheet = await askNoShow(page)
  await sheet.getByText('برگردانده نمی‌شود').waitFor()
  expect(await sheet.getByText('پس دادن بیعانه').count()).toBe(0)
  await sheet.getByRole('button', { name: 'ثبت «مشتری نیامد»' }).click()
  await sheet.waitFor({ state: 'detached' })
  await expect.poll(() => rowOf(page, leftWithDeposit).count()).toBe(0)
  // The sheet's text alone would not prove that the deposit was kept; the empty log does.
  expect(await panel.control.requests(`POST ${REFUND}`)).toEqual([])
})
