/*
 * Checks the warnings that the booking and reschedule forms give about a chosen time: the
 * colleague is away, the business is closed, or another visit overlaps. Such a doubt only warns
 * and never blocks, whereas a time that could not be checked gets an alert with a retry. Leave,
 * closures and rival visits are created through the api while a page is open or before it loads,
 * and the helper doubts then reads the footer. The figures fit together: leave and closure run
 * from 12:00 to 14:00, and the rival visit starts at 19:00.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { workingHours } from '@/server/records/working-hours'
import { CUSTOMERS, PINNED_TODAY, SAMPLE, SERVICES, TEAM } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'
import { choose } from './controls'

const panel = setUpPanel()
const { sara } = TEAM
const LATER = '1405-08-20'
const ofSara = {
  workspaceId: SAMPLE.businessA.id,
  services: [{ serviceId: SERVICES.haircut.id, staffId: sara.memberId }],
}
const AWAY = `این زمان با ساعت کاری ${sara.fullName} نمی‌خواند.`
const CLOSED = 'مجموعه در این زمان تعطیل است.'
/**
 * Holds only for a visit of this customer at 19:00, so the tests have to book exactly that one
 * before they expect it.
 */
const TAKEN = `این زمان با نوبت ${CUSTOMERS.regular.fullName} (۱۹:۰۰) هم‌پوشانی دارد.`

/**
 * Returns all warnings at once. Comparing with a list of one therefore also proves that no second
 * doubt is shown, and an empty list that there is none.
 */
const doubts = (page: Page) => page.locator('[data-slot=sticky-footer] [data-variant=warning]').allInnerTexts()

/**
 * A single day's leave from 12:00 to 14:00, which covers the 12:30 and 13:00 that the tests choose
 * but not 19:00.
 */
async function giveSaraLeave(date: string) {
  const leave = { workspaceId: ofSara.workspaceId, period: 'once', date, startTime: '12:00', endTime: '14:00' }
  await (await panel.api())(`POST /working-hours/user/${sara.memberId}`, leave)
}

/**
 * Goes straight to the server, past the form and its warnings. The answer is returned because the
 * last test needs the new visit's id.
 */
async function bookSaraAtSeven({ id: customerId }: { id: string }) {
  const span = { startTime: `${LATER}T19:00`, endTime: `${LATER}T19:45` }
  return (await panel.api())('POST /appointments', { ...ofSara, ...span, customerId })
}

/**
 * The colleague is picked by hand, since leave and rival visits are hers. With another colleague
 * the same time could be free.
 */
async function chooseSara(page: Page) {
  await choose(page, 'خدمت', SERVICES.haircut.name)
  await button(page, 'تغییر').click()
  await choose(page, 'همکار', sara.fullName)
}

test('the form says what speaks against its time, also what came up meanwhile, and books all the same', async () => {
  const page = await panel.open('/appointments/new?time=12:30', PHONE)
  await giveSaraLeave(PINNED_TODAY)
  await page.reload()
  await chooseSara(page)
  await expect.poll(() => doubts(page)).toEqual([AWAY])
  expect(await seriousFindings(page)).toEqual([])
  // At 22:00 the business itself is closed, and this is the only thing said. The doubt about the
  // colleague's hours is not added to it.
  await choose(page, 'ساعت شروع', '۲۲:۰۰')
  await expect.poll(() => doubts(page)).toEqual([CLOSED])
  await choose(page, 'ساعت شروع', '۱۹:۰۰')
  await expect.poll(() => doubts(page)).toEqual([])

  await page.goto(`/appointments/new?date=${LATER}&time=19:00&customerId=${CUSTOMERS.withoutVisits.id}`)
  await chooseSara(page)
  await button(page, 'ادامه').click()
  await page.getByText(CUSTOMERS.withoutVisits.fullName).waitFor()
  // Booked after the time was chosen and the first step left, so the review can only know of it by
  // looking again.
  await bookSaraAtSeven(CUSTOMERS.regular)
  await button(page, 'ادامه').click()
  await expect.poll(() => doubts(page)).toEqual([TAKEN])
  expect(await seriousFindings(page)).toEqual([])

  // It was booked, and must not be named as what is in its own way.
  await panel.control.fault({ method: 'POST', path: '/appointments', do: 'broken-body' })
  // Empties the record of requests, so that the poll below finds only reads made after the lost
  // answer.
  await panel.control.clearRequests()
  await button(page, 'ثبت نوبت').click()
  await page.getByRole('alert').waitFor()
  // The warning was on the page before, so checking it at once would prove nothing. After this new
  // read the page's own visit, also at 19:00, could appear as a second overlap.
  await expect.poll(() => panel.control.requests('GET /appointments')).not.toEqual([])
  expect(await doubts(page)).toEqual([TAKEN])
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
})

test('a time that could not be looked up is not passed off as free', async () => {
  const page = await panel.newTab(PHONE)
  // Kept as literals so that it can be spread into the second fault below, where only the kind of
  // failure is replaced.
  const fault = { method: 'GET', path: '/appointments', do: 'status', status: 500, times: 'always' } as const
  const broken = await panel.control.fault(fault)
  await page.goto(`/appointments/new?date=${LATER}&time=19:00`)
  const unknown = page.getByRole('alert').filter({ hasText: 'معلوم نیست این زمان خالی است یا نه.' })
  await unknown.waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await broken.clear()
  await button(unknown, 'دوباره امتحان کنید').click()
  await unknown.waitFor({ state: 'detached' })
  // Without a connection the earlier answer no longer counts as certain, and the alert comes back
  // although nothing in the form has changed.
  await page.context().setOffline(true)
  await unknown.waitFor()
  await page.context().setOffline(false)

  const cut = await panel.control.fault({ ...fault, do: 'cut-before' })
  await page.reload()
  await unknown.waitFor()
  await cut.clear()
  // The browser itself was never offline this time, so the event is sent by hand. It alone must
  // make the page ask again, without a click on the retry.
  await page.evaluate("dispatchEvent(new Event('online'))")
  await unknown.waitFor({ state: 'detached' })
})

test('opening hours that were never set close nothing, but a day off does', async () => {
  const { workspaceId } = ofSara
  const page = await panel.newTab(PHONE)
  const opening = panel.store.list(workingHours, { workspaceId, entityId: workspaceId, format: 'allow' })
  // Takes away every opening hour of the business. If missing hours were read as closed, 19:00
  // below would warn as well.
  for (const { id } of opening) panel.store.remove(workingHours, id)
  // A block for the whole business on one day. It covers 12:30 and ends before 19:00, hence one
  // warning and then none.
  const closure = { entityType: 'workspace', entityId: workspaceId, format: 'block', period: 'once', date: LATER }
  const times = { startTime: '12:00', endTime: '14:00' }
  await (await panel.api())('POST /working-hours', { workspaceId, ...closure, ...times })
  await page.goto(`/appointments/new?date=${LATER}&time=12:30`)
  await expect.poll(() => doubts(page)).toEqual([CLOSED])
  await choose(page, 'ساعت شروع', '۱۹:۰۰')
  await expect.poll(() => doubts(page)).toEqual([])
})

test('a doubt that comes late moves no button, and enlarged covers no field', async () => {
  const desk = await panel.newTab(DESKTOP)
  // Held back so that the form is complete and can be measured while the closing doubt is still
  // unknown.
  const late = await panel.control.fault({ method: 'GET', path: '/working-hours/team', do: 'hold' })
  await desk.goto(`/appointments/new?date=${LATER}&time=22:00`)
  await choose(desk, 'خدمت', SERVICES.haircut.name)
  const place = await button(desk, 'ادامه').boundingBox()
  await late.clear()
  await expect.poll(() => doubts(desk)).toEqual([CLOSED])
  // Position and size must be the same as before the warning came in, or a click aimed at the
  // button could miss it.
  expect(await button(desk, 'ادامه').boundingBox()).toEqual(place)

  const phone = await panel.open(`/appointments/new?date=${LATER}&time=22:00`, PHONE)
  await expect.poll(() => doubts(phone)).toEqual([CLOSED])
  // Doubles the root font size, as a reader with enlarged text would have it. The footer then has
  // to give up its fixed place and scroll along, so that it does not lie over the fields.
  await phone.evaluate("document.documentElement.style.fontSize = '200%'")
  const footer = phone.locator('[data-slot=sticky-footer]')
  await expect.poll(() => footer.evaluate((element) => getComputedStyle(element).position)).toBe('static')
})

test("a move into a colleague's leave is told of too, and into a visit that was booked while the page was away", async () => {
  await panel.open('/tools', PHONE)
  await giveSaraLeave(LATER)
  // This is the visit to be moved, so at 19:00 it stands in its own place. Choosing that time
  // below must give no warning about itself.
  const visit = await bookSaraAtSeven(CUSTOMERS.withoutVisits)
  const page = await panel.open(`/appointments/reschedule?id=${visit.id}`, PHONE)
  await page.getByRole('radio', { name: '۱۳:۰۰' }).click()
  await expect.poll(() => doubts(page)).toEqual([AWAY])

  await page.getByRole('radio', { name: '۱۹:۰۰' }).click()
  await expect.poll(() => doubts(page)).toEqual([])
  // A second visit for the same colleague at the same time. The page learns of it only on coming
  // back, and must then name the other customer's visit.
  await bookSaraAtSeven(CUSTOMERS.regular)
  await comeBack(page)
  await expect.poll(() => doubts(page)).toEqual([TAKEN])
})
