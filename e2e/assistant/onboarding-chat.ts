// A new owner's way through the onboarding, for tests that need a business made by the conversation itself.
import type { Page } from 'playwright-core'
import { button } from '../support/controls'

/** A plan, the reply after it and the next form follow one another by the server's clock. */
export const PATIENT = { timeout: 20_000 }

/** Shortens the script's typing pauses from seconds to a blink. */
export const hurryScript = (page: Page) => page.emulateMedia({ reducedMotion: 'reduce' })

export async function answerName(page: Page, name: string) {
  await page.getByPlaceholder('نام مجموعه…').fill(name, PATIENT)
  await button(page, 'ارسال پیام').click()
}

export async function nameBusiness(page: Page, name: string, type = 'سالن مو و زیبایی') {
  await answerName(page, name)
  await button(page, type).click(PATIENT)
}

const pick = (page: Page, option: string, role: 'button' | 'checkbox' = 'button') =>
  page.getByRole(role, { name: option }).click(PATIENT)

const approve = (page: Page, label: string) => button(page, label).click(PATIENT)

/** Saturday to Thursday, 10 to 20. */
export async function pickHours(page: Page) {
  await pick(page, 'شنبه تا پنج‌شنبه')
  await pick(page, '۱۰ تا ۲۰')
}

export async function setHours(page: Page) {
  await pickHours(page)
  await approve(page, 'ثبت کن')
}

/** From the usual ones of the business's type, done by the owner, at the guessed prices. */
export async function pickServices(page: Page, names: string[]) {
  for (const name of names) await pick(page, name, 'checkbox')
  await button(page, /^بعدی/).click()
  await pick(page, 'خودم', 'checkbox')
  await button(page, /^ارسال \(/).click()
}

export async function setServices(page: Page, names = ['کوتاهی مو', 'براشینگ']) {
  await pickServices(page, names)
  await approve(page, 'ثبت کن')
}

export const enrollPage = (page: Page) => approve(page, 'فعال کن')

export const enterPanel = (page: Page) => button(page, 'ورود به پنل').click(PATIENT)
