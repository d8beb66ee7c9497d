import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, SAMPLE } from '@/server/seed/sample'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const LIST = '/customers/workspaces/:id'
const RATE_LIMITED = 'درخواست‌ها زیاد شد. کمی بعد دوباره امتحان کنید.'

async function openFilledForm() {
  const page = await panel.open('/customers/new', PHONE)
  await page.getByLabel('نام', { exact: true }).fill('مینا')
  await page.getByLabel('نام خانوادگی').fill('کاویانی')
  await page.getByLabel('شمارهٔ موبایل').fill('09125550000')
  return page
}

const save = (page: Page) => page.getByRole('button', { name: 'ثبت مشتری' }).click()

test('reads that meet a dead token together share one refresh, and nobody notices', async () => {
  const page = await panel.newTab(PHONE)
  await panel.control.expireAccessTokens()
  await page.goto(`/customers/${CUSTOMERS.regular.id}`)
  await page.getByRole('heading', { name: CUSTOMERS.regular.fullName }).first().waitFor()
  await page.waitForLoadState('networkidle')

  const requests = await panel.control.requests()
  expect(requests.filter(({ status }) => status === 401).length).toBeGreaterThanOrEqual(3)
  expect(requests.filter(({ path }) => path === '/v2/auth/token/refresh')).toHaveLength(1)
  expect(await page.getByRole('button', { name: 'دوباره امتحان کنید' }).count()).toBe(0)
  expect(await toastsOf(page)).toEqual([])
})

test('a save in a session that was ended elsewhere says so once and opens the sign-in page', async () => {
  const page = await openFilledForm()
  await panel.control.endSessions(SAMPLE.owner.phone)
  await save(page)
  await expect.poll(() => toastsOf(page)).toEqual(['ورودتان تمام شد؛ دوباره وارد شوید.'])
  await page.getByRole('button', { name: 'دریافت کد' }).waitFor()
  expect(addressOf(page)).toBe('/login')
  expect(await page.evaluate(() => [localStorage.token, sessionStorage.redirect_url])).toEqual([
    undefined,
    '/customers/new',
  ])
})

test.each([
  [{ status: 400, code: 'VALIDATION_ERROR' }, 'اطلاعات فرم کامل نیست. خانه‌ها را بررسی کنید.'],
  [{ status: 400, code: 'BAD_INPUT', message: 'Bad input' }, 'مشکلی پیش آمد. دوباره امتحان کنید.'],
  [{ status: 429, code: 'RATE_LIMITED' }, RATE_LIMITED],
])('%o is one toast on two saves and none on a list', async (refusal, text) => {
  const page = await openFilledForm()
  await panel.control.fault({ path: LIST, times: 'always', do: 'status', ...refusal })
  await save(page)
  await expect.poll(() => toastsOf(page)).toEqual([text])
  await page.getByLabel('شمارهٔ موبایل').press('Enter')
  await expect.poll(() => panel.control.requests(`POST ${LIST}`)).toHaveLength(2)
  await page.getByRole('button', { name: 'ثبت مشتری', disabled: false }).waitFor()
  expect(await toastsOf(page)).toEqual([text])

  const list = await panel.open('/customers', PHONE)
  await list.getByRole('button', { name: 'دوباره امتحان کنید' }).waitFor()
  expect(await toastsOf(list)).toEqual([])
})
