/*
 * Checks the free-text note on the booking rules: editing and leaving it, reading it without the
 * right to change it, and saving again after an answer was lost. The page is driven through the
 * two locators below, while faults on the shared rules endpoint make loads and saves fail on
 * demand. What was really sent is read back from the recorded PUT bodies, which include attempts
 * that failed.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { watchHistory } from '../support/history'
import { setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const PAGE = '/settings/booking-rules/note'
const RULES = '/workspace/:id/booking-rules'

const fieldOf = (page: Page) => page.getByRole('textbox', { name: 'توضیح شما' })
const saveOf = (page: Page) => page.getByRole('button', { name: 'ذخیرهٔ تغییرات' })
/**
 * Bodies come back in the order they were sent, so a test can compare the whole sequence of saves.
 */
const writes = async () => (await panel.control.requests(`PUT ${RULES}`)).map(({ body }) => body)

test('a changed note is guarded, survives a failed save, and leaves without a question once saved', async () => {
  const page = await panel.open('/settings/booking-rules', PHONE)
  await page.getByRole('link', { name: 'توضیح شما' }).click()
  const history = await watchHistory(page)
  // Spaces around the unchanged note do not count as a change, so saving stays disabled.
  await fieldOf(page).fill(` ${await fieldOf(page).inputValue()} `)
  expect(await saveOf(page).isDisabled()).toBe(true)

  await fieldOf(page).fill(' بیعانه لازم است ')
  // The counter takes the text as typed: 15 characters and the two outer spaces make 17. The body
  // checked at the end holds the trimmed 15.
  await page.getByText('۱۷ از ۳۰۰').waitFor()
  await page.getByText('لغو، بیعانه و نیامدن را در خود قوانین تنظیم کنید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await panel.control.fault({ method: 'PUT', path: RULES, do: 'status', status: 500 })
  await saveOf(page).click()
  await expect.poll(() => toastsOf(page)).toEqual(['توضیح شما ذخیره نشد. دوباره امتحان کنید.'])
  await history.back()
  await page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟').waitFor()
  // The first step back raised the question; the second dismisses it and leaves the draft as
  // typed, outer spaces included.
  await history.back()
  expect(await fieldOf(page).inputValue()).toBe(' بیعانه لازم است ')

  await fieldOf(page).fill('   ')
  await saveOf(page).press('Enter')
  await page.getByText('ننوشته‌اید').waitFor()
  // The first entry is the save answered with 500. A note of nothing but spaces is sent as null,
  // not as an empty string.
  expect(await writes()).toEqual([{ policyNote: 'بیعانه لازم است' }, { policyNote: null }])
})

test('staff read the note after a failed load has been tried again and cannot change it; customers see it too', async () => {
  const page = await panel.newTab({ ...PHONE, as: SAMPLE.staff })
  await panel.control.fault({ method: 'GET', path: RULES, do: 'status', status: 500 })
  await page.goto(PAGE)
  await page.getByText('توضیح شما دریافت نشد.').waitFor()
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  expect(await fieldOf(page).inputValue()).toContain('ده دقیقه زودتر')
  expect(await fieldOf(page).isDisabled()).toBe(true)
  await page.getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.').waitFor()
  expect(await saveOf(page).count()).toBe(0)

  await page.goto('/w/mahoor')
  await page.getByText(/ده دقیقه زودتر/).waitFor()
})

test('after a save whose answer was lost, the earlier note can be saved again', async () => {
  const page = await panel.open(PAGE)
  const earlier = await fieldOf(page).inputValue()
  // The fault stays in force until cleared, so a repeated attempt would lose its answer as well.
  const cut = await panel.control.fault({ method: 'PUT', path: RULES, do: 'cut-after', times: 'always' })
  await fieldOf(page).fill('جای پارک نداریم.')
  await saveOf(page).click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await cut.clear()
  await fieldOf(page).fill(earlier)
  await saveOf(page).click()
  // Exact matching matters here: the wording for a missing note contains this one as a substring
  // and would match too.
  await page.getByText('نوشته‌اید', { exact: true }).waitFor()
  // The last write is compared because the number of attempts made during the cut is not fixed by
  // this test.
  expect((await writes()).at(-1)).toEqual({ policyNote: earlier })
})
