/*
 * Tests the profile form in a real browser at phone size: what counts as a change, how a bad
 * e-mail is refused, and what stays in the fields when the server fails. Each test opens the page
 * anew and uses `panel.control` to make requests fail or to read those that arrived.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const ME = '/v2/auth/me'

function formOf(page: Page) {
  return {
    firstName: page.getByLabel('نام (اختیاری)'),
    email: page.getByLabel('ایمیل (اختیاری)'),
    save: page.getByRole('button', { name: 'ذخیرهٔ تغییرات' }),
    // `dispatchEvent` returns false once a listener has cancelled the event, so true here means
    // that the page would ask.
    asksBeforeLeaving: () => page.evaluate(() => !dispatchEvent(new Event('beforeunload', { cancelable: true }))),
  }
}

test('a bad e-mail is focused with its text; after a save nothing is left to save or to ask about', async () => {
  const page = await panel.open('/profile/edit', PHONE)
  const { firstName, email, save, asksBeforeLeaving } = formOf(page)
  await firstName.fill(` ${SAMPLE.owner.firstName} `)
  // The stored name with spaces around it is no change, so there is nothing to save.
  expect(await save.isDisabled()).toBe(true)

  await firstName.fill('')
  await email.fill('maryam@')
  await save.click()
  await page.getByText('ایمیل را کامل بنویسید؛ مثلاً').waitFor()
  expect(await email.evaluate((input) => input === document.activeElement)).toBe(true)
  expect(await asksBeforeLeaving()).toBe(true)
  expect(await seriousFindings(page)).toEqual([])

  await email.fill('new@example.com')
  await save.click()
  await expect.poll(() => toastsOf(page)).toEqual(['تغییرات ذخیره شد'])
  // One request in the whole test shows that the bad address was never sent. The emptied name goes
  // out as null, not as an empty string.
  expect((await panel.control.requests(`PUT ${ME}`)).map(({ body }) => body)).toEqual([
    { firstName: null, email: 'new@example.com' },
  ])
  expect(await save.isDisabled()).toBe(true)
  expect(await asksBeforeLeaving()).toBe(false)
})

test('what was typed survives a refused save, and a failed read after a good one', async () => {
  const page = await panel.open('/profile/edit', PHONE)
  const { firstName, save } = formOf(page)
  await firstName.fill('مینا')
  await panel.control.fault({ method: 'PUT', path: ME, do: 'status', status: 500 })
  await save.click()
  await expect.poll(() => toastsOf(page)).not.toEqual([])
  expect(await firstName.inputValue()).toBe('مینا')

  // Now the save succeeds and only reading the profile fails, which must not put the old name back
  // into the field.
  await panel.control.fault({ method: 'GET', path: ME, do: 'status', status: 500 })
  await firstName.press('Enter')
  await expect.poll(() => toastsOf(page)).toContain('تغییرات ذخیره شد')
  expect(await firstName.inputValue()).toBe('مینا')
})
