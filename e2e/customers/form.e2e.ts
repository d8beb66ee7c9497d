/*
 * Tests the form that creates and edits customers: its messages, lost or repeated requests,
 * leaving it with unsaved changes, and names that strain the layout. Most tests fill the form with
 * `fillIn`, submit it and then read the field messages, the toasts or the log of requests. Server
 * trouble is produced with `panel.control.fault`, so one form can be followed through a failure
 * and the attempt after it.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const { regular, deleted } = CUSTOMERS
/**
 * The pattern of the route and not an address: faults and the request log are matched by it, with
 * `:id` standing for the workspace.
 */
const CREATE = '/customers/workspaces/:id'

const firstNameOf = (page: Page) => page.getByLabel('نام', { exact: true })
const phoneOf = (page: Page) => page.getByLabel('شمارهٔ موبایل')
const messagesOn = (page: Page) => page.locator('[data-slot=field-error]').allInnerTexts()
const create = (page: Page) => page.getByRole('button', { name: 'ثبت مشتری' }).click()

async function fillIn(page: Page, phone: string, firstName = 'نیکا') {
  await firstNameOf(page).fill(firstName)
  await page.getByLabel('نام خانوادگی').fill('سپهری')
  // The phone is typed key by key, so the field handles each digit as it does for a person, while
  // the names are filled in at one go.
  await phoneOf(page).pressSequentially(phone)
}

test('a taken phone is explained under its field, without a toast', async () => {
  const page = await panel.open('/customers/new', PHONE)
  await create(page)
  await expect.poll(() => messagesOn(page)).toHaveLength(3)
  // Three messages and no request: the empty form is stopped in the browser before anything is
  // sent.
  expect(await panel.control.requests(`POST ${CREATE}`)).toEqual([])

  // Persian digits, and twelve of them where a mobile number has eleven. The field is expected to
  // hold `regular.phone` all the same, as checked below.
  await fillIn(page, '۰۹۱۲۱۱۱۰۰۰۱۷')
  await create(page)
  await expect
    .poll(() => messagesOn(page))
    .toEqual([`این شماره برای مشتری ${regular.fullName} ثبت شده است. دیدن مشتری`])
  expect(await page.getByRole('link', { name: 'دیدن مشتری' }).getAttribute('href')).toBe(`/customers/${regular.id}`)
  // `and` requires a single element to be both the phone field and the focused one, so the user
  // can correct the number straight away.
  expect(await phoneOf(page).and(page.locator(':focus')).inputValue()).toBe(regular.phone)
  expect(await seriousFindings(page)).toEqual([])

  await phoneOf(page).fill(deleted.phone)
  // Changing the number must clear the old message before the next save; otherwise the second
  // message could not be told from a leftover.
  await expect.poll(() => messagesOn(page)).toEqual([])
  await create(page)
  await expect.poll(() => messagesOn(page)).toEqual(['این شماره برای مشتری حذف‌شده‌ای ثبت شده است.'])
  expect(await toastsOf(page)).toEqual([])
})

test('a create whose answer was lost is repeated without a second customer, and the form goes back', async () => {
  const page = await panel.open('/customers', { ...PHONE, as: SAMPLE.staff })
  await page.getByRole('link', { name: 'افزودن مشتری' }).click()
  await fillIn(page, '09351234567')
  // The customer is stored but the answer cannot be read. Without `times` the fault strikes once,
  // so the second attempt gets a proper answer.
  await panel.control.fault({ method: 'POST', path: CREATE, do: 'broken-body' })
  await create(page)
  await expect.poll(() => toastsOf(page)).toHaveLength(1)

  await create(page)
  // The heading counts the customers: a second record from the repeated save would make it 32.
  await page.getByRole('heading', { name: '۳۱ مشتری' }).waitFor()
  await page.getByRole('link', { name: 'نیکا سپهری' }).waitFor()
  expect(await toastsOf(page)).toContain('مشتری ثبت شد')
})

test('no failed save is silent, and Enter pressed twice sends one request', async () => {
  const page = await panel.open('/customers/new', PHONE)
  await fillIn(page, '09351234567')
  const outage = await panel.control.fault({ method: 'POST', path: CREATE, do: 'cut-before', times: 'always' })
  await create(page)
  await expect.poll(() => toastsOf(page)).toEqual(['اینترنت وصل نیست. دوباره امتحان کنید.'])
  await outage.clear()

  const message = 'درخواست قبلی هنوز در حال انجام است.'
  const code = 'IDEMPOTENCY_IN_PROGRESS'
  // The server's own message for this refusal has to reach the toast word for word.
  await panel.control.fault({ method: 'POST', path: CREATE, do: 'status', status: 409, code, message })
  await phoneOf(page).press('Enter')
  await expect.poll(() => toastsOf(page)).toEqual([message])

  await panel.control.clearRequests()
  // The answer is held so that the first save is still under way when the second Enter arrives.
  // The log was emptied just before, so the single request counted below belongs to this pair.
  const slow = await panel.control.fault({ method: 'POST', path: CREATE, do: 'hold' })
  await phoneOf(page).focus()
  await Promise.all([page.keyboard.press('Enter'), page.keyboard.press('Enter')])
  await slow.clear()
  await page.getByRole('link', { name: 'نیکا سپهری' }).waitFor()
  expect(await panel.control.requests(`POST ${CREATE}`)).toHaveLength(1)
})

test('an edit says why a taken phone is refused', async () => {
  const page = await panel.open(`/customers/edit?id=${regular.id}`)
  await phoneOf(page).fill(CUSTOMERS.blocked.phone)
  await phoneOf(page).press('Enter')
  await expect.poll(() => toastsOf(page)).toEqual(['این شماره قبلاً ثبت شده است.'])
})

test.each([
  ['/tools?from=form', '/tools?from=form'],
  ['/\t/elsewhere.example', '/customers'],
])('with returnTo %j a saved form opens %s', async (returnTo, opened) => {
  const page = await panel.open(`/customers/new?${new URLSearchParams({ returnTo })}`)
  await fillIn(page, '09351234567')
  await create(page)
  // Compared with the origin included, so a page with the right path on another site would not
  // pass.
  await expect.poll(() => page.url()).toBe(panel.origin + opened)
})

test('an edit asks before it is left, and what is saved shows on the profile', async () => {
  const page = await panel.open(`/customers/${regular.id}`, DESKTOP)
  const save = page.getByRole('button', { name: 'ذخیرهٔ تغییرات' })
  await page.getByRole('link', { name: 'ویرایش مشتری' }).click()
  await page.getByRole('button', { name: 'تاریخ تولد ۱۴ مرداد ۱۳۷۰' }).waitFor()
  // Nothing has been changed yet, so there is nothing to save.
  expect(await save.isDisabled()).toBe(true)

  await firstNameOf(page).fill('لیلی')
  await page.getByRole('link', { name: 'ابزارها' }).click()
  await page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟').waitFor()
  // Escape means staying: the dialog closes and the edit goes on with the new first name still in
  // the field.
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await page.getByText('مشتری فعال است').click()
  // Fails one save only. The form has to keep what was typed, so that the same button can simply
  // be pressed again.
  await panel.control.fault({ method: 'PUT', path: `${CREATE}/:customer`, do: 'status', status: 500 })
  await save.click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  expect(await firstNameOf(page).inputValue()).toBe('لیلی')

  await save.click()
  await page.locator('[data-slot=profile-header]', { hasText: 'لیلی محمدی' }).getByText('غیرفعال').waitFor()
  expect(addressOf(page)).toBe(`/customers/${regular.id}`)
  expect(await toastsOf(page)).toContain('تغییرات ذخیره شد')
})

test('a long name in the hint about a taken phone does not widen the page', async () => {
  const api = await panel.api()
  // Fifty letters without a space cannot wrap by themselves, and the hint about the taken phone
  // contains this name.
  await api(`PUT /customers/workspaces/${SAMPLE.businessA.id}/${regular.id}`, { firstName: 'W'.repeat(50) })
  const page = await panel.open('/customers/new', PHONE)
  await fillIn(page, regular.phone)
  await create(page)
  const hint = page.locator('[data-slot=field-error]', { hasText: 'WWW' })
  // `scrollWidth` exceeds `clientWidth` as soon as the content sticks out, so zero means that the
  // name was broken to fit.
  expect(await hint.evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
})

test('markup in a name is plain text everywhere', async () => {
  const markup = '<img src=x onerror=alert(1)>'
  const page = await panel.open('/customers/new', DESKTOP)
  const shownIn = async (place: string) => {
    await page.locator(place).getByText(markup).first().waitFor()
    // An image with this source exists only if the name was parsed as HTML. The text is awaited
    // first, so the count is taken when the name is already on the page.
    expect(await page.locator('img[src=x]').count()).toBe(0)
  }
  await fillIn(page, '09351234567', markup)
  await create(page)
  await shownIn('[data-slot=list-row]')

  await page.getByRole('link', { name: 'افزودن مشتری' }).click()
  // The same phone again, so that the refusal names its owner and puts the markup into the field's
  // message.
  await fillIn(page, '09351234567')
  await create(page)
  await shownIn('[data-slot=field-error]')

  await page.getByRole('link', { name: 'دیدن مشتری' }).click()
  // Leaving the filled form raises the question about unsaved changes, and the destructive button
  // confirms that they may go.
  await page.getByRole('dialog').locator('[data-variant=destructive]').click()
  await shownIn('[data-slot=profile-header]')
  await page.getByRole('button', { name: 'بیشتر', exact: true }).click()
  await page.getByRole('menuitem').click()
  await shownIn('[role=dialog]')
  await page.getByRole('button', { name: 'حذف مشتری' }).click()
  // The toast after the deletion is the last place checked, as it names the customer once the
  // profile has been dealt with.
  await shownIn('[data-sonner-toast]')
})
