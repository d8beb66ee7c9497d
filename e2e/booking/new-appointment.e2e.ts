/*
 * Drives the new-appointment form through its steps of service and time, customer, and review,
 * then checks both the page and what arrived on the server. The tests share one panel: its control
 * plants faults and lists recorded requests, its store shows which records were really kept, and
 * its api changes data behind the page's back. A fault has to be planted before the click or page
 * load whose request it should hit. The helpers wait for the next step's heading or for the alert
 * in the footer, so that no later line acts on a step that is still changing.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { appointments } from '@/server/records/appointments'
import { customers } from '@/server/records/customers'
import { CREDITS, CUSTOMERS, SAMPLE, SERVICES } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { choose, goBack } from './controls'

const panel = setUpPanel()
const FORM = '/appointments/new'
const CREATE_CUSTOMER = 'POST /customers/workspaces/:id'
const CREDIT_OPTIONS = 'POST /workspace/:id/customer-credits/options'

/**
 * Counts attempts, also those whose answer was broken on the way. Two entries here can therefore
 * belong to a single stored visit, which is what visitsAt tells apart.
 */
const bookings = () => panel.control.requests('POST /appointments')
/**
 * Reads the store and not the page. The start must match to the second, as a local time without a
 * zone, such as 1405-08-19T23:00:00.
 */
const visitsAt = (startTime: string) => panel.store.list(appointments, { workspaceId: SAMPLE.businessA.id, startTime })
const heading = (page: Page, name: string) => page.getByRole('heading', { level: 2, name })

/**
 * The same button leads from step to step, so a click alone does not tell where the form is.
 * Waiting for the heading of the next step keeps the caller from filling fields of the one before.
 */
async function goOn(page: Page, to: string) {
  await button(page, 'ادامه').click()
  await heading(page, to).waitFor()
}

/**
 * The one path serves as the fault's target and as the name under which requests are counted. The
 * count must reach exactly one, so no such request may have been recorded earlier in the test. The
 * alert is awaited last: only then has the page noticed the failure and can take the next click as
 * a retry.
 */
async function bookAndLoseAnswer(page: Page, path: `/${string}`) {
  await panel.control.fault({ method: 'POST', path, do: 'broken-body' })
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => panel.control.requests(`POST ${path}`)).toHaveLength(1)
  await page.locator('[data-slot=sticky-footer]').getByRole('alert').waitFor()
}

/** A haircut for a new customer, up to the review. */
async function typeNewcomer(page: Page, phone: string) {
  await choose(page, 'خدمت', SERVICES.haircut.name)
  await goOn(page, 'مشتری')
  await page.getByLabel('نام یا شمارهٔ موبایل').fill('یلدا کیانفر')
  await page.getByRole('option', { name: 'مشتری جدید' }).click()
  await page.getByLabel('شمارهٔ موبایل').fill(phone)
  await goOn(page, 'بازبینی و ثبت')
}

test('two services over midnight for a typed customer are booked once, although each first answer is lost', async () => {
  // The haircut takes 45 minutes and the pedicure 60, so a start at 23:00 gives 23:45 and then
  // 00:45 on the next day. The date has to roll over both in the form and in the stored end.
  const page = await panel.open(`${FORM}?date=1405-08-19&time=23:00`, PHONE)
  // Going on without a service must be refused with a message. The check for field errors further
  // down then shows that choosing services clears it, and that the added row does not start out
  // with an error.
  await button(page, 'ادامه').click()
  await page.getByText('خدمت را انتخاب کنید.').waitFor()
  await choose(page, 'خدمت', SERVICES.haircut.name)
  await button(page, 'افزودن خدمت دیگر').click()
  // The row just added holds the last select, which is the one that choose takes. The haircut in
  // the first row stays as it is.
  await choose(page, 'خدمت', SERVICES.pedicure.name)
  await page.getByText('تا چهارشنبه ۲۰ آبان، ۰۰:۴۵').waitFor()
  expect(await page.locator('[data-slot=field-error]').count()).toBe(0)
  expect(await seriousFindings(page)).toEqual([])
  await goOn(page, 'مشتری')

  await page.getByLabel('نام یا شمارهٔ موبایل').fill('یلدا کیانفر')
  await page.getByText('مشتری‌ای با این مشخصات پیدا نشد.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('option', { name: 'مشتری جدید' }).click()
  await button(page, 'ادامه').click()
  await page.getByText('برای مشتری تازه، شمارهٔ موبایل، نام و نام خانوادگی را بنویسید.').waitFor()
  // Typed in Persian digits, yet expected in Latin digits in the request below, where the one
  // typed name has also been split into first and last name.
  await page.getByLabel('شمارهٔ موبایل').fill('۰۹۳۵۱۲۳۴۵۶۷')
  // Its second half lands on the button that books.
  await button(page, 'ادامه').dblclick({ delay: 100 })
  await page.getByText('۲۳:۴۵ تا ۰۰:۴۵').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  // The customer is created only when the booking is sent, as its first request. Had the second
  // half of the double click booked, it would show here.
  expect(await panel.control.requests(CREATE_CUSTOMER)).toEqual([])

  // Three clicks follow. The first loses the answer about the customer, so no booking is sent. The
  // second repeats the customer, then loses the answer about the booking. The third repeats only
  // the booking. That makes two requests of each kind.
  await bookAndLoseAnswer(page, '/customers/workspaces/:id')
  await bookAndLoseAnswer(page, '/appointments')
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')

  expect(await bookings()).toHaveLength(2)
  const [first, ...repeats] = await panel.control.requests(CREATE_CUSTOMER)
  expect(first?.body).toMatchObject({ phone: '09351234567', firstName: 'یلدا', lastName: 'کیانفر' })
  // Matching an array also compares its length: there is exactly one repeat, and it carries the
  // first request's key, by which a server can recognise it.
  expect(repeats).toMatchObject([{ idempotencyKey: first?.idempotencyKey }])
  // One stored visit for two booking requests, with its end on the following day.
  expect(visitsAt('1405-08-19T23:00:00')).toMatchObject([{ endTime: '1405-08-20T00:45:00' }])
})

test('a number that is corrected after a lost answer leaves no customer with the wrong one', async () => {
  const page = await panel.open(FORM, PHONE)
  await typeNewcomer(page, '09351234567')
  // The server may have kept the first number although the page never heard so. Correcting the
  // number must therefore replace that customer instead of adding a second one.
  await bookAndLoseAnswer(page, '/customers/workspaces/:id')
  await goBack(page)
  await page.getByLabel('شمارهٔ موبایل').fill('09351234568')
  await goOn(page, 'بازبینی و ثبت')
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  // Looked up by surname, which both attempts share, so a leftover with the wrong number would
  // appear as a second entry.
  expect(panel.store.list(customers, { lastName: 'کیانفر' })).toMatchObject([{ phone: '09351234568' }])
})

test('a number typed for a new customer that a known one holds names her', async () => {
  const page = await panel.open(FORM, PHONE)
  await typeNewcomer(page, CUSTOMERS.regular.phone)
  await button(page, 'ثبت نوبت').click()
  // The clash is told in an alert that names the customer who holds the number, and no toast may
  // repeat it.
  await page.getByRole('alert').getByText(`این شماره برای مشتری ${CUSTOMERS.regular.fullName} ثبت شده است`).waitFor()
  expect(await toastsOf(page)).toEqual([])
})

test('a booking whose service a colleague has removed meanwhile says so, and goes on with another', async () => {
  const page = await panel.open(`${FORM}?customerId=${CUSTOMERS.regular.id}`, PHONE)
  // Only waits for the customer's name and never picks her. She comes from the address at first,
  // and on the second call this proves that she outlived the way back to the services.
  const goToReview = async () => {
    await goOn(page, 'مشتری')
    await page.getByText(CUSTOMERS.regular.fullName).waitFor()
    await goOn(page, 'بازبینی و ثبت')
  }
  await choose(page, 'خدمت', SERVICES.manicure.name)
  await goToReview()
  // Removed only once the review is open, so the page still holds the service and learns of the
  // loss from the answer to its booking. The api is itself awaited first, hence the two awaits.
  await (await panel.api())(`DELETE /workspace/${SAMPLE.businessA.id}/services/${SERVICES.manicure.id}`)
  await button(page, 'ثبت نوبت').click()
  await page.getByRole('alert').getByText('خدمت، همکار یا مشتری آن').waitFor()

  await goBack(page)
  await heading(page, 'مشتری').waitFor()
  await goBack(page)
  // The select is back at its placeholder: the removed service has been dropped and cannot be sent
  // a second time.
  await page.getByRole('combobox', { name: 'خدمت', exact: true }).getByText('انتخاب خدمت').waitFor()
  await choose(page, 'خدمت', SERVICES.haircut.name)
  await goToReview()
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
})

test('the keyboard alone books, and Enter skips neither the answer of a search nor the review', async () => {
  const page = await panel.open(FORM, DESKTOP)
  const press = async (...keys: string[]) => {
    for (const key of keys) await page.keyboard.press(key)
  }
  const focused = () => page.locator(':focus')
  // The only focus set by script. From here on each step relies on where the form itself puts the
  // focus, so the polls on the focused element are part of what is tested.
  await page.locator('[data-service-select]:enabled').focus()
  await press('Enter')
  await page.getByRole('option', { name: SERVICES.keratin.name }).press('Enter')
  await expect.poll(() => focused().getAttribute('role')).toBe('combobox')
  // Priced in person: the editor is open already, and stays so while the price is typed.
  await press('Tab')
  await page.keyboard.type('2500000')
  await press('Enter')
  await expect.poll(() => focused().innerText()).toBe('مشتری')

  // Holds the search's answer until it is cleared, so that Enter is surely pressed while nothing
  // has been found yet.
  const slow = await panel.control.fault({ method: 'GET', path: '/customers/workspaces/:id', do: 'hold' })
  await press('Tab')
  await page.keyboard.type(CUSTOMERS.withoutVisits.phone)
  await press('Enter')
  await page.getByRole('status', { name: 'در حال جست‌وجو' }).waitFor()
  await slow.clear()
  await page.getByRole('option', { name: CUSTOMERS.withoutVisits.fullName }).waitFor()
  // The same key now takes the customer found. The earlier Enter must neither have chosen anything
  // nor have moved the form on.
  await press('Enter')
  await expect.poll(() => focused().innerText()).toBe('ادامه')
  await press('Enter')
  await expect.poll(() => focused().innerText()).toBe('بازبینی و ثبت')
  // Focus rests on the title of the review and not on the button that books, so an Enter too many
  // books nothing. Two Tabs lead from there to the button.
  expect(await bookings()).toEqual([])

  await press('Tab', 'Tab', 'Enter')
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  // The address gave neither date nor time, so this start is the form's own proposal. The typed
  // price arrives as a number.
  expect(await bookings()).toMatchObject([
    {
      body: {
        customerId: CUSTOMERS.withoutVisits.id,
        startTime: '1405-08-18T11:30:00',
        services: [{ serviceId: SERVICES.keratin.id, price: 2_500_000 }],
      },
    },
  ])
})

test('a credit is dropped with its customer, brings its missing service along, and is held by one booking', async () => {
  const { regular, withoutVisits } = CUSTOMERS
  const page = await panel.open(`/customers/${regular.id}`, PHONE)
  const total = () => page.locator('dl > div').last().innerText()
  // Searches by the last word of the full name and then picks by the whole name, so a shared
  // surname does not lead to the wrong customer.
  async function changeCustomer({ fullName }: typeof regular) {
    await button(page, 'تغییر مشتری').click()
    const surname = fullName.split(' ').at(-1)!
    await page.getByLabel('نام یا شمارهٔ موبایل').fill(surname)
    await page.getByRole('option', { name: fullName }).click()
  }

  await page.locator(`a[href*="${FORM}"]`).first().click()
  await choose(page, 'خدمت', SERVICES.haircut.name)
  await goOn(page, 'مشتری')
  await page.getByText(regular.fullName).waitFor()
  await goOn(page, 'بازبینی و ثبت')
  await button(page, 'پرداخت از کیف اعتبار').click()
  // The haircut costs 650,000, as the sums below show, so 300,000 of it is paid from the credit
  // here.
  await expect.poll(total).toMatch(/قابل پرداخت\s+۳۵۰٬۰۰۰/)

  await goBack(page)
  await changeCustomer(withoutVisits)
  // Coming back to the first customer must not revive the credit chosen before. The total of
  // 1,050,000 below is haircut and blow-dry at full price, and only choosing the free blow-dry
  // again takes off its 400,000 and leaves 650,000.
  await changeCustomer(regular)
  await goOn(page, 'بازبینی و ثبت')
  await button(page, `افزودن ${SERVICES.blowDry.name}`).click()
  await expect.poll(total).toMatch(/جمع کل\s+۱٬۰۵۰٬۰۰۰/)
  await page.getByRole('button', { name: /براشینگ.*رایگان/ }).click()
  await expect.poll(total).toMatch(/قابل پرداخت\s+۶۵۰٬۰۰۰/)
  expect(await seriousFindings(page)).toEqual([])

  // The booking now holds the credit. A look at the step before must not turn the next try into another booking.
  await bookAndLoseAnswer(page, '/appointments')
  // Forgets the requests so far, so that the checks below see only what the second try sends.
  await panel.control.clearRequests()
  await goBack(page)
  await goOn(page, 'بازبینی و ثبت')
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toContain(`/customers/${regular.id}`)
  // Reading the credit options again would be asking for a credit that the stored booking already
  // holds. The retry must send the same credit without that.
  expect(await panel.control.requests(CREDIT_OPTIONS)).toEqual([])
  expect(await bookings()).toMatchObject([{ body: { creditId: CREDITS.freeService.id } }])
  // Filtered by customer, as others may have visits at that time. The single visit lasts 75
  // minutes: 45 for the haircut and 30 for the blow-dry.
  expect(visitsAt('1405-08-18T11:30:00').filter(({ customerId }) => customerId === regular.id)).toMatchObject([
    { endTime: '1405-08-18T12:45:00' },
  ])
  // Going back in the browser must not reopen the form of a booking that is already done.
  await page.goBack()
  expect(page.url()).not.toContain(FORM)
})

test('services that could not be read are not called missing, and leaving a begun booking asks first', async () => {
  // The tab is opened empty, so that the fault is in place before the form first asks for its
  // services. It strikes once, which lets the retry through without clearing it.
  const page = await panel.newTab(PHONE)
  await panel.control.fault({ method: 'GET', path: '/workspace/:id/services', do: 'status', status: 500 })
  await page.goto(`${FORM}?phone=09351234567`)
  await button(page, 'دوباره امتحان کنید').click()
  await choose(page, 'خدمت', SERVICES.haircut.name)
  await goOn(page, 'مشتری')
  expect(await page.getByLabel('شمارهٔ موبایل').inputValue()).toBe('09351234567')

  await goBack(page)
  await heading(page, 'خدمت و زمان').waitFor()
  // The first step back only changes the step. This one would leave the form, and so brings up the
  // question.
  await goBack(page)
  await button(page, 'خروج بدون ذخیره').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
})

test('what a staff member books is on her day, or she is told that her calendar leaves its colleague out', async () => {
  const page = await panel.open('/calendar', { ...PHONE, as: SAMPLE.staff })
  async function book(service: string, time: string) {
    await page.goto(`${FORM}?date=1405-08-18&time=${time}`)
    await choose(page, 'خدمت', service)
    await goOn(page, 'مشتری')
    await page.getByLabel('نام یا شمارهٔ موبایل').fill(CUSTOMERS.withoutVisits.phone)
    await page.getByRole('option', { name: CUSTOMERS.withoutVisits.fullName }).click()
    await goOn(page, 'بازبینی و ثبت')
    await button(page, 'ثبت نوبت').click()
    await expect.poll(() => addressOf(page)).toBe('/calendar')
  }

  // The visit appears on the calendar itself, so no toast is needed. The second service goes to a
  // colleague whom the calendar's filter leaves out, and only then does a toast explain why the
  // visit is not to be seen.
  await book(SERVICES.haircut.name, '14:00')
  await page.getByRole('button', { name: CUSTOMERS.withoutVisits.fullName }).waitFor()
  expect(await toastsOf(page)).toEqual([])
  await book(SERVICES.rootColour.name, '18:00')
  await expect.poll(() => toastsOf(page)).toEqual(['نوبت ثبت شد. همکار آن در فیلتر تقویم انتخاب نشده است.'])
})
