/*
 * Shares the steps around a payment: choosing a method on the invoice, answering at the gateway,
 * and switching the business.
 */
import type { Page } from 'playwright-core'
import { button } from '../support/controls'

export const GATEWAY = { pay: 'پرداخت', refuse: 'انصراف از پرداخت', leaveOpen: 'بازگشت پیش از پاسخ بانک' }

export async function atGateway(page: Page, choice: keyof typeof GATEWAY) {
  // Waits for the gateway's address, so call it after the step that leaves for the bank.
  await page.waitForURL(/\/gateway\//)
  await button(page, GATEWAY[choice]).click()
}

/** On an invoice's page. */
export async function payBy(page: Page, method: RegExp) {
  await page.getByRole('button', { name: /^روش پرداخت/ }).click()
  await page.getByRole('dialog').getByRole('button', { name: method }).click()
  await button(page, 'پرداخت فاکتور').click()
}

export async function switchTo(page: Page, business: { name: string }) {
  await page.getByRole('button', { name: 'تغییر مجموعه' }).click()
  await page.getByText(business.name).click()
}
