/*
 * Drives the panel on a simulated phone whose network is cut, spoiled and restored, and compares
 * what the app shows meanwhile with what the server's store holds afterwards. The usual path is to
 * wait for the first sync, write something without a network or under an arranged fault, let the
 * line return, wait until the connection chip is gone, and then read the store. That order
 * matters: the pages have nothing to draw from before the sync, and the store is settled only once
 * the chip has gone. The expected counts also need a store that holds no bookings from an earlier
 * test.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { appointments } from '@/server/records/appointments'
import { customers } from '@/server/records/customers'
import { CUSTOMERS, SAMPLE, SERVICES, TEAM, VISITS } from '@/server/seed/sample'
import { showWeek, TOMORROW } from '../calendar/locators'
import { seriousFindings } from '../support/accessibility'
import { button, signIn } from '../support/controls'
import { addressOf, setUpPanel, toastsOf, type Visit } from '../support/panel'
import { openOnPhone } from '../support/shells'
import { book, chip, switchTo, typeNewcomer, whenSynced } from './offline-steps'

/**
 * Two tests sign in again halfway, after an ended session and after a sign-out, so the code must
 * be known beforehand.
 */
const panel = setUpPanel({ signInCode: SAMPLE.signInCode })
/**
 * The tests find her in the store by this number, because her id is given by the server. They
 * expect exactly one such customer after a sync, and none after the sign-out.
 */
const NEWCOMER = { phone: '09125550000', firstName: 'نیکا', lastName: 'رستمی' }
/**
 * Has no visits at the start, so the length of her list is the number of bookings that a test has
 * made.
 */
const regular = CUSTOMERS.withoutVisits

const visitOf = (page: Page, name: string) => page.locator('[data-visit]', { hasText: name })
/**
 * Reads the server's store and not the page. The id may be undefined because callers pass on what
 * a search for the customer gave, and that may have found nobody.
 */
const storedVisitsOf = (customerId?: string) => panel.store.list(appointments, { customerId: customerId ?? '' })

/** A phone that has shown nothing but the tools page, and has synced. */
async function syncedPhone(visit: Visit = {}) {
  // Whatever a test later finds without a network must have come with the sync, and not from an
  // earlier look at the same page.
  const phone = await openOnPhone(panel, '/tools', visit)
  await whenSynced(phone.shell)
  return phone
}

/**
 * Takes an existing customer by name, so the booking is the only write that waits. With a newcomer
 * the customer is a write of its own.
 */
async function findRegular(page: Page) {
  await page.getByLabel('نام یا شمارهٔ موبایل').fill(regular.phone)
  await page.getByRole('option', { name: regular.fullName }).click()
}

/**
 * Gives the step the shape that book expects of its chooser: a function of the page alone.
 */
const typeNika = (page: Page) => typeNewcomer(page, NEWCOMER)

/**
 * The tests do not clear these faults and still wait for the chip to go, so each fault has to be
 * spent by the write that it meets.
 */
const fails = (path: string, how: 'broken-body' | 'cut-before') =>
  panel.control.fault({ method: 'POST', path, do: how })

/** The first is stored, but badly answered; the second meets no network, and waits. */
async function bookInTwoTries(page: Page, correct?: () => Promise<void>) {
  await fails('/appointments', 'broken-body')
  // Not awaited yet: book ends at the calendar page, which the failed first press does not reach.
  // It stays pending while the form is pressed again, and is awaited last.
  const booked = book(page, findRegular)
  // The second fault may be set only after the first answer has been handled, or it could meet the
  // first press.
  await page.getByRole('alert').getByText('نوبت ثبت نشد').waitFor()
  // Runs between the two tries, so the second press carries other data than the server has already
  // stored.
  await correct?.()
  await fails('/appointments', 'cut-before')
  await button(page, 'ثبت نوبت').click()
  await booked
}

test('a day’s work in flight mode outlives restarts, and reaches the server under its own ids', async () => {
  const { page, shell } = await syncedPhone()
  await shell.setFlightMode(true)
  await page.goto('/home')
  // Comparing the whole list also proves that there is just one chip. It has no number yet, since
  // nothing waits.
  await expect.poll(() => chip(page).allInnerTexts()).toEqual(['آفلاین'])
  await page.locator('a[href^="/orders/"]').first().waitFor()

  await book(page, typeNika)
  await page.goto(`/calendar/?date=${TOMORROW}`)
  // The page was loaded anew without a network, so this visit can only come from what the phone
  // has kept.
  expect(await visitOf(page, NEWCOMER.firstName).getAttribute('title')).toContain('در انتظار همگام‌سازی')
  expect(await page.getByRole('alert').allInnerTexts()).toEqual([])
  // The visit is still under its temporary id here, and the calendar must be able to open it by
  // that id too.
  await page.goto(`/calendar/?appointmentId=${await visitOf(page, NEWCOMER.firstName).getAttribute('data-visit')}`)
  await page.getByText('این نوبت در انتظار همگام‌سازی است').waitFor()
  await button(page, 'نمای فهرست').click()
  const card = page.getByRole('listitem').filter({ hasText: NEWCOMER.firstName })
  await button(card, /^تأیید/).click()
  await expect.poll(() => toastsOf(page)).toEqual(['نوبت تأیید شد'])
  // Three writes wait: the new customer, her booking and its confirmation.
  await expect.poll(() => chip(page).innerText()).toBe('آفلاین · ۳')

  await page.goto(`/calendar/?date=${TOMORROW}`)
  await card.waitFor()
  // After another start the visit is still confirmed: the button would be back if only the booking
  // had been kept.
  expect(await button(card, /^تأیید/).count()).toBe(0)
  await chip(page).click()
  await page.getByRole('dialog', { name: 'اینترنت وصل نیست' }).waitFor()

  await shell.setFlightMode(false)
  // The store is read once below, without polling, so this wait is what makes the reading valid.
  await chip(page).waitFor({ state: 'detached' })
  const stored = panel.store.list(customers, { phone: NEWCOMER.phone })
  expect(stored).toHaveLength(1)
  const visits = storedVisitsOf(stored[0]?.id)
  // The time is the 20:15 of the address that book opens. The list of one also fails on a second
  // copy of the visit.
  expect(visits).toMatchObject([{ status: 'booked', startTime: `${TOMORROW}T20:15:00` }])

  // The open calendar has exchanged the temporary visit for the real one.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // The page has not been loaded again since the line came back, yet the card must lead to the
  // order that the server has made.
  await card.getByRole('button').first().click()
  await expect.poll(() => page.url()).toContain(visits[0]?.orderId)
})

test('a visit that was opened with a network takes two steps without one, and the server gets both', async () => {
  const { page, shell } = await syncedPhone()
  const { orderId } = VISITS.request
  await page.goto(`/orders/${orderId}/`)
  const keptOrders = () => shell.sql(`SELECT 1 FROM responses WHERE key LIKE '/orders/${orderId}?%'`)
  // The page can show the order before the answer is written to the phone's table. Cutting the
  // network earlier could leave nothing for the reload.
  await expect.poll(keptOrders).toHaveLength(1)
  await shell.setFlightMode(true)
  await page.reload()
  await button(page.locator('[data-slot=detail-footer]'), /^تأیید/).click()
  await expect.poll(() => toastsOf(page)).toEqual(['نوبت تأیید شد'])
  // A note does not wait in the outbox, but the phone keeps it for the next look at the order.
  const note = page.getByLabel('یادداشت', { exact: true })
  await note.fill('حساسیت به رنگ')
  await note.blur()
  await button(page, 'ذخیره نشد · دوباره امتحان کنید').waitFor()

  // Must be in place before the reload that raises the question. It answers one dialog and is then
  // gone.
  page.once('dialog', (question) => question.accept())
  await page.reload()
  await expect.poll(() => note.inputValue()).toBe('حساسیت به رنگ')
  await page.locator('[data-slot=profile-header]').getByText('تأییدشده').waitFor()
  await page.getByRole('button', { name: 'بیشتر', exact: true }).first().click()
  await page.getByRole('menuitem', { name: 'لغو نوبت' }).click()
  await button(page.getByRole('dialog'), 'لغو نوبت').click()
  // The confirmation and the cancellation make two. The unsaved note is not counted.
  await button(page, 'آفلاین · ۲').waitFor()

  await shell.setFlightMode(false)
  await chip(page).waitFor({ state: 'detached' })
  // The last step decides the state, so the confirmation must not arrive after the cancellation.
  expect(panel.store.list(appointments, { orderId })).toMatchObject([{ status: 'cancelled' }])
})

test('the open profile of a customer who was added offline follows her to the server’s id', async () => {
  const { page, shell } = await syncedPhone()
  await shell.setFlightMode(true)
  await book(page, typeNika)
  await page.goto('/customers')
  await page.getByText(`${NEWCOMER.firstName} ${NEWCOMER.lastName}`).click()
  await page.locator('[data-slot=profile-header]').waitFor()

  await shell.setFlightMode(false)
  await chip(page).waitFor({ state: 'detached' })
  const [stored] = panel.store.list(customers, { phone: NEWCOMER.phone })
  // The profile was opened under a temporary id, and the address has to change by itself, without
  // a new visit to the page.
  await expect.poll(() => addressOf(page)).toContain(`/customers/${stored?.id}`)
  // Her visit has to hang on the new id as well, and its link must carry the order's id from the
  // server.
  await page
    .locator(`a[href^="/orders/${storedVisitsOf(stored?.id)[0]?.orderId}"]`)
    .first()
    .waitFor()
})

test('a booking whose answer was lost is made once', async () => {
  const { page } = await syncedPhone()
  // The server carries out the request, but the answer is cut off. This lasts until it is cleared,
  // so retries fare no better.
  const lost = await panel.control.fault({ method: 'POST', path: '/appointments', do: 'cut-after', times: 'always' })
  await book(page, findRegular)
  await expect.poll(() => chip(page).innerText()).toContain('۱')
  // Already stored, though the chip still counts it as waiting. The phone cannot tell this from a
  // booking that never arrived.
  expect(storedVisitsOf(regular.id)).toHaveLength(1)

  // The press meets a sync that has failed to send the booking, and is still reading the changes.
  await expect.poll(() => chip(page).innerText()).not.toContain('…')
  const reads = () => panel.control.requests('GET /app/sync/changes')
  // The number of reads so far. One more than this shows that the sync started below has got as
  // far as reading the changes.
  const { length } = await reads()
  const slow = await panel.control.fault({ method: 'GET', path: '/app/sync/changes', do: 'hold' })
  // The network was never off, so the event is sent by hand to start a sync.
  await page.evaluate("dispatchEvent(new Event('online'))")
  await expect.poll(async () => (await reads()).length).toBeGreaterThan(length)
  // Cleared only now, when the running sync has already failed to send the booking. What sends it
  // must therefore be the press below.
  await lost.clear()
  await chip(page).click()
  await button(page, 'دوباره امتحان کنید').click()
  // Released after the press, so that the press surely fell within the running sync. The chip goes
  // only if the booking was then sent after all.
  await slow.clear()
  await chip(page).waitFor({ state: 'detached' })
  // The server got the booking more than once, and must have known it again.
  expect(storedVisitsOf(regular.id)).toHaveLength(1)
})

test('a booking and a customer that the server has failed, and then the network, are stored once', async () => {
  const { page } = await syncedPhone()
  await bookInTwoTries(page)
  await chip(page).waitFor({ state: 'detached' })
  expect(storedVisitsOf(regular.id)).toHaveLength(1)

  await page.goto('/customers/new')
  await page.getByLabel('نام', { exact: true }).fill(NEWCOMER.firstName)
  await page.getByLabel('نام خانوادگی').fill(NEWCOMER.lastName)
  await page.getByLabel('شمارهٔ موبایل').fill(NEWCOMER.phone)
  const save = page.locator('[type=submit]')
  await fails('/customers/workspaces/:id', 'broken-body')
  await save.click()
  // The toast shows that the first answer was handled, so the next fault is left for the second
  // press.
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await fails('/customers/workspaces/:id', 'cut-before')
  await save.click()
  // Without a network the form still closes, because the customer now waits on the phone.
  await expect.poll(() => addressOf(page)).toBe('/customers')
  await chip(page).waitFor({ state: 'detached' })
  expect(panel.store.list(customers, { phone: NEWCOMER.phone })).toHaveLength(1)
})

test('a correction is not lost without a word when the first try was stored and the line then went', async () => {
  const { page } = await syncedPhone()
  // The note is filled in after the server has stored the booking without it, so the two tries
  // differ.
  await bookInTwoTries(page, () => page.getByRole('textbox', { name: 'یادداشت' }).fill('به رنگ حساسیت دارد'))
  await expect.poll(() => chip(page).innerText()).toBe('۱ مورد نیاز به بررسی')
  await chip(page).click()
  await page.getByText('تغییری که بعد از آن دادید ثبت نشد').waitFor()
  await button(page, 'دیدن نوبت').click()
  // The visit of the first try is the one that exists, and the button must lead there.
  const [visit] = storedVisitsOf(regular.id)
  await expect.poll(() => addressOf(page)).toContain(visit?.orderId)
})

test('a booking whose time was taken meanwhile is made anew from all that was typed, and once', async () => {
  const { page, shell } = await syncedPhone()
  await shell.setFlightMode(true)
  await book(page, findRegular)
  const api = await panel.api()
  const workspaceId = SAMPLE.businessA.id
  // Books the haircut with each member of the team from 20:00 to 20:45, so nobody is free at
  // 20:15. The call goes straight to the server, and the phone in flight mode hears nothing of it.
  await api('POST /appointments', {
    workspaceId,
    customerId: CUSTOMERS.regular.id,
    startTime: `${TOMORROW}T20:00:00`,
    endTime: `${TOMORROW}T20:45:00`,
    services: Object.values(TEAM).map(({ memberId }) => ({ serviceId: SERVICES.haircut.id, staffId: memberId })),
  })

  await shell.setFlightMode(false)
  await button(page, '۱ مورد نیاز به بررسی').click()
  await page.getByText('این وقت با نوبت دیگری (۲۰:۰۰–۲۰:۴۵) تداخل دارد.').waitFor()
  await page.getByRole('dialog').getByText(regular.fullName).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  expect(storedVisitsOf(regular.id)).toEqual([])

  await button(page, 'انتخاب وقت دیگر').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await page.locator('form').getByText(SERVICES.haircut.name).first().waitFor()
  // Frees the time again, so that the same 20:15 can be booked. The visit made above is taken as
  // the last in this customer's list.
  await api(`PATCH /appointments/${storedVisitsOf(CUSTOMERS.regular.id).at(-1)?.id}/status`, {
    workspaceId,
    status: 'cancelled',
  })
  // Nothing is filled in again from here on: service, time and customer must all come from the
  // refused booking.
  await button(page, 'ادامه').click()
  await page.locator('form').getByText(regular.fullName).waitFor()
  await button(page, 'ادامه').click()
  await button(page, 'ثبت نوبت').click()
  await chip(page).waitFor({ state: 'detached' })
  // Just one visit: the refused booking must not be sent beside its replacement.
  expect(storedVisitsOf(regular.id)).toMatchObject([{ startTime: `${TOMORROW}T20:15:00` }])
})

test('a customer whom the server has refused leaves the list, and is mended from all that was typed', async () => {
  const { page, shell } = await syncedPhone()
  await shell.setFlightMode(true)
  await page.goto('/customers/new')
  await page.getByLabel('نام', { exact: true }).fill(NEWCOMER.firstName)
  await page.getByLabel('نام خانوادگی').fill(NEWCOMER.lastName)
  await page.getByLabel('شمارهٔ موبایل').fill(NEWCOMER.phone)
  await page.getByLabel('یادداشت').fill('دوست سارا')
  await page.locator('[type=submit]').click()
  // A locator is looked up anew at each use, so this one serves for the row before the refusal,
  // its absence, and its return.
  const row = page.getByRole('link', { name: NEWCOMER.lastName })
  await row.waitFor()

  const refusal = await panel.control.fault({
    method: 'POST',
    path: '/customers/workspaces/:id',
    do: 'status',
    status: 422,
    message: 'این نام پذیرفته نشد.',
  })
  await shell.setFlightMode(false)
  await button(page, '۱ مورد نیاز به بررسی').click()
  await page.getByRole('dialog').getByText('این نام پذیرفته نشد.').waitFor()
  expect(await row.count()).toBe(0)
  // Has to come before the second save, which would otherwise be refused in the same way.
  await refusal.clear()
  await button(page, 'اصلاح').click()
  await expect.poll(() => page.getByLabel('یادداشت').inputValue()).toBe('دوست سارا')
  await page.locator('[type=submit]').click()
  await row.waitFor()
  await chip(page).waitFor({ state: 'detached' })
  expect(panel.store.list(customers, { phone: NEWCOMER.phone })).toMatchObject([{ notes: 'دوست سارا' }])
})

test('a waiting booking is sent to its own business while another one is open', async () => {
  const { page } = await syncedPhone()
  // Only bookings are cut and the rest of the network works, so the app can still switch to the
  // other business.
  await panel.control.fault({ method: 'POST', path: '/appointments', do: 'cut-before', times: 'always' })
  await book(page, findRegular)
  await page.goto('/tools')
  await chip(page).waitFor()
  await switchTo(page, SAMPLE.businessB)
  await chip(page).click()
  await page.getByRole('dialog').getByText(SAMPLE.businessA.name).waitFor()

  await panel.control.clearFaults()
  await button(page, 'دوباره امتحان کنید').click()
  await chip(page).waitFor({ state: 'detached' })
  // Sent while the second business was open, yet stored under the first, where it was made.
  expect(storedVisitsOf(regular.id)).toMatchObject([{ workspaceId: SAMPLE.businessA.id }])
})

test('a confirmation that was refused is undone on the open page, with the way to the visit at hand', async () => {
  const { page, shell } = await syncedPhone()
  const { appointmentId, orderId } = VISITS.request
  await page.goto(`/orders/${orderId}/`)
  const status = page.locator('[data-slot=profile-header]')
  const confirm = button(page.locator('[data-slot=detail-footer]'), /^تأیید/)
  await confirm.waitFor()
  await shell.setFlightMode(true)
  await confirm.click()
  // The page shows the confirmation at once, before the server has heard of it.
  await status.getByText('تأییدشده').waitFor()
  const api = await panel.api()
  // Cancelled on the server meanwhile, so the waiting confirmation will be refused.
  await api(`PATCH /appointments/${appointmentId}/status`, { workspaceId: SAMPLE.businessA.id, status: 'cancelled' })

  await shell.setFlightMode(false)
  await status.getByText('لغو شد').waitFor()
  await button(page, '۱ مورد نیاز به بررسی').click()
  await button(page, 'دیدن نوبت').waitFor()
  // A refused change stays on the phone until the person drops it, and only then does the chip go.
  await button(page, 'حذف این تغییر').click()
  await chip(page).waitFor({ state: 'detached' })
})

test('the waiting writes are out of reach while the app is locked', async () => {
  const { page, shell } = await syncedPhone()
  await shell.setFlightMode(true)
  await book(page, findRegular)
  await chip(page).click()
  await page.getByRole('dialog').waitFor()
  // The lock is set straight in the secure store. The finger is refused so that the lock stays
  // shut after the return.
  await shell.change({ secureItems: { 'biometric-lock': '1' }, fingerprint: 'refused' })
  await shell.beAway(60_000)
  await button(page, 'باز کردن').waitFor()
  // Both are counted and not just looked at: they must be gone from the page, and not merely
  // covered.
  expect([await chip(page).count(), await page.getByRole('dialog').count()]).toEqual([0, 0])

  await shell.change({ fingerprint: 'accepted' })
  await button(page, 'باز کردن').click()
  await button(page, 'آفلاین · ۱').waitFor()
})

test('a booking outlives a start without its tokens and a session that the server has ended', async () => {
  const { page, shell } = await syncedPhone()
  await shell.setFlightMode(true)
  await book(page, findRegular)
  await panel.control.endSessions(SAMPLE.owner.phone)
  // The start cannot read its tokens, and the booking must not be thrown away for that.
  await shell.change({ failing: ['VorlaAuth.getTokens'] })
  await page.reload()
  await button(page, 'آفلاین · ۱').waitFor()
  await shell.change({ failing: [] })
  await shell.setFlightMode(false)

  // The same owner signs in, and the booking that was made before goes out under the new session.
  await signIn(page, SAMPLE.owner)
  await expect.poll(() => storedVisitsOf(regular.id).length).toBe(1)
  await chip(page).waitFor({ state: 'detached' })
})

test('a day that the phone does not know is not drawn as free, and its week shows the others', async () => {
  const { page, shell } = await syncedPhone({ width: 1280 })
  await shell.setFlightMode(true)
  const unknown = page.getByText('نوبت‌های این روز خوانده نشد.')
  await page.goto('/calendar/?date=1405-08-16')
  await unknown.waitFor()
  await showWeek(page)
  // The neighbouring day was synced, so its visits show even while the sixteenth is unknown.
  await page.locator('[data-day="1405-08-18"] [data-visit]').first().waitFor()
  expect(await page.locator('[data-day]').filter({ has: unknown }).count()).toBe(1)
  expect(await page.locator('[data-day="1405-08-16"] .paper-slot').count()).toBe(0)

  await shell.setFlightMode(false)
  await unknown.waitFor({ state: 'detached' })
  // The day did have visits, so drawing it as free would have misled.
  await page.locator('[data-day="1405-08-16"] [data-visit]').first().waitFor()
})

test('a sign-out with writes waiting leaves the colleague nothing', async () => {
  const { page, shell } = await syncedPhone()
  await shell.setFlightMode(true)
  await book(page, typeNika)
  await page.goto('/home')
  await button(page, 'حساب من').click()
  await button(page, 'خروج').click()
  await button(page, 'خروج و پاک کردن').click()
  await button(page, 'دریافت کد').waitFor()
  // The query gives null once the phone's database is gone.
  await expect.poll(() => shell.sql('SELECT 1')).toBeNull()

  await shell.setFlightMode(false)
  await signIn(page, SAMPLE.staff)
  // The colleague's own data must have arrived first, or the check below would pass on empty
  // tables.
  await whenSynced(shell)
  // Looks through the records, the kept answers and the waiting writes alike, as her number could
  // have stayed in any of them.
  const held = await shell.sql(
    'SELECT data FROM entities UNION SELECT body FROM responses UNION SELECT payload FROM outbox',
  )
  expect(JSON.stringify(held)).not.toContain(NEWCOMER.phone)
  expect(await chip(page).count()).toBe(0)
  // Her booking was dropped with the sign-out, and not sent later under the colleague's name.
  expect(panel.store.list(customers, { phone: NEWCOMER.phone })).toEqual([])
})

test('a browser only tells of the lost connection', async () => {
  const page = await panel.open('/customers')
  await page.locator('[data-layout=dashboard]').waitFor()
  await page.waitForLoadState('networkidle')
  await page.context().setOffline(true)
  await page.getByRole('status').filter({ hasText: 'آفلاین' }).waitFor()
  await page.context().setOffline(false)
  await chip(page).waitFor({ state: 'detached' })
})
