/*
 * Checks the credit card on an order's page, with the order, voucher, invoice and payment made
 * through the API instead of by clicks. The first test changes the order on the server and reloads
 * the page after it, so that the card has to show what is stored. The second starts from a seeded
 * credit held on an order and frees it in the browser.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, PAYMENT_METHODS, SAMPLE, SERVICES } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const workspaceId = SAMPLE.businessA.id
/**
 * `as const` keeps the template type instead of widening it to `string`, so paths built from it
 * keep their shape for the typed `api`.
 */
const WORKSPACE = `/workspace/${workspaceId}` as const

const cardOf = (page: Page) =>
  page.locator('section', { has: page.getByRole('heading', { name: 'اعتبار مشتری' }) }).last()

test('a capped voucher follows the order under its minimum and back, and the first payment uses it', async () => {
  const api = await panel.api()
  const customerId = CUSTOMERS.withoutVisits.id
  // For the order of 600,000, 20 percent is 120,000, and the cap makes it 100,000.
  const { credit } = await api(`POST ${WORKSPACE}/customers/${customerId}/credits`, {
    kind: 'voucher',
    valueType: 'percentage',
    percentage: 20,
    maxDiscount: 100_000,
    minOrderAmount: 500_000,
  })
  const items = [{ serviceId: SERVICES.haircut.id, price: 600_000 }]
  const { data: order } = await api('POST /orders', { workspaceId, customerId, items })
  await api(`PUT ${WORKSPACE}/orders/${order.id}/credit`, { creditId: credit.id })
  const page = await panel.open(`/orders/${order.id}/`, PHONE)
  const card = cardOf(page)
  const discount = () => card.locator('[data-slot=amount]').innerText()
  // The price changes behind the page's back, so the reload is needed before the card is read.
  async function reprice(price: number) {
    await api(`PUT /orders/${order.id}/items/${order.items[0].id}`, { price })
    await page.reload()
  }
  expect(await discount()).toMatch(/−۱۰۰.۰۰۰/)

  // Under the minimum of 500,000 the voucher stays attached but takes nothing off.
  await reprice(300_000)
  await card.getByText('مبلغ سفارش کمتر از حداقلِ این اعتبار است.').waitFor()
  expect(await discount()).toMatch(/^۰/)
  expect(await seriousFindings(page)).toEqual([])

  await reprice(600_000)
  await card.getByRole('button', { name: 'جدا کردن اعتبار' }).waitFor()
  const { invoice } = await api(`POST ${WORKSPACE}/invoices`, { orderId: order.id })
  // 200,000 is less than the 500,000 still due: a part payment is enough to use the voucher up. It
  // counts from the start call, which needs the payment's id, as the payment needs the invoice's.
  const { payment } = await api(`POST ${WORKSPACE}/payments`, {
    invoiceWorkspaceId: invoice.id,
    paymentMethodId: PAYMENT_METHODS.cash.id,
    amount: 200_000,
  })
  await api(`POST ${WORKSPACE}/payments/${payment.id}/start`, {})
  await page.reload()
  await card.getByText('استفاده‌شده').waitFor()
  expect(await discount()).toMatch(/−۱۰۰.۰۰۰/)
  expect(await card.getByRole('button').count()).toBe(0)
})

test('a credit that the profile showed as held is usable there again once it is detached', async () => {
  const page = await panel.open(`/customers/${CUSTOMERS.regular.id}`, DESKTOP)
  await page.getByRole('link', { name: 'نگه‌داشته روی سفارش' }).click()
  await page.getByRole('button', { name: 'جدا کردن اعتبار' }).click()
  await expect.poll(() => toastsOf(page)).toEqual(['اعتبار به مشتری برگردانده شد'])
  await cardOf(page).waitFor({ state: 'detached' })
  await page.goBack()
  await expect.poll(() => page.getByRole('button', { name: 'ابطال اعتبار' }).count()).toBe(3)
})
