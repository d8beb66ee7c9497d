/*
 * Plays a second week in which two devices get in each other's way, and then checks the books. The
 * first week is sent as requests, and its known holdings are the base on which the final sums
 * build. The owner's computer loses the answers of the writes it makes through `desk.write`, while
 * the colleague's phone goes offline, acts on an outdated sheet and waits on a slow line. The
 * steps share one store and one clock and depend on each other: the clash of bookings makes the
 * visits that are served later, and their order is also the order of the records compared at the
 * end.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { bookOnlineCommand, sendReceiptCommand } from '@/server/areas/customer-commands'
import { appointments } from '@/server/records/appointments'
import { templateOf } from '@/server/records/automation-templates'
import { customers } from '@/server/records/customers'
import { members, personOf } from '@/server/records/members'
import { orders, totalPriceOf } from '@/server/records/orders'
import { services } from '@/server/records/services'
import { hurryScript } from '../assistant/onboarding-chat'
import { choose } from '../booking/controls'
import { slot, whenLoaded } from '../calendar/locators'
import { chip, whenSynced } from '../devices/offline-steps'
import { DESKTOP } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { setUpPanel, toastsOf } from '../support/panel'
import { openOnDesktop, openOnPhone } from '../support/shells'
import { pickDay } from '../working-hours/controls'
import { closingBegins, issueInvoice, openProfile, receive, stepOn } from './day-steps'
import { payAndClose, sendFirstWeek } from './first-week-by-requests'
import { FIRST_WEEKS_HOLDINGS, holdingsOf } from './holdings'
import { comeBackAt, expectText, follow, goToTab, openTool, section, textsOf, toastSays } from './moves'
import {
  CARD,
  CLOCK,
  COLLEAGUE,
  LEILA,
  MINA,
  OFFER,
  OWNER,
  PANEL_OPTIONS,
  type Person,
  SAHAR,
  type Seat,
} from './salon'
import { answered, answersLost } from './writes'

const panel = setUpPanel(PANEL_OPTIONS)
const WHOLE_WEEK_MS = 600_000
/**
 * The days of `CLOCK.nextSaturday`, of `CLOCK.nextSunday` and of the Monday after, in the Persian
 * calendar.
 */
const [SATURDAY, SUNDAY, MONDAY] = ['1405-08-23', '1405-08-24', '1405-08-25']
/**
 * More than a remark: `serveSahar` finds the visit by this text, so no other visit may carry it.
 */
const NOTE = 'موی بلند، سشوار سرد'

const salesAre = (page: Page, amount: string) =>
  expectText(page.locator('[data-slot=today-figures]'), `${amount} فروش امروز`)

/** The owner's computer at the reception, and a colleague's phone. */
interface Salon {
  workspaceId: string
  desk: Seat
  /**
   * The shell is kept beside the page because it is what switches the phone's network off and on.
   */
  phone: Seat & Pick<Awaited<ReturnType<typeof openOnPhone>>, 'shell'>
}

/** As the first week has ended. New are 250,000 in Mina's wallet, and the cashback for every visit from now on. */
async function beginWeek(): Promise<Salon> {
  const workspaceId = await sendFirstWeek(panel)
  // Checked before anything is added, so that a wrong sum at the end can't stem from the first
  // week.
  expect(holdingsOf(panel.store, workspaceId)).toEqual(FIRST_WEEKS_HOLDINGS)
  const api = await panel.api(OWNER)
  const [mina] = panel.store.list(customers, { workspaceId, phone: MINA.phone })
  await api(`POST /workspace/${workspaceId}/customers/${mina?.id}/credits`, { kind: 'wallet', amount: 250_000 })
  const { id: automationTemplateId, title: name } = templateOf('credit_cashback')
  const { automation } = await api(`POST /workspaces/${workspaceId}/automations`, { automationTemplateId, name })
  // Creating the automation is not taken to start it; a request of its own switches it on. That
  // has to come before the visits are closed, or they would bring no cashback.
  await api(`PATCH /workspaces/${workspaceId}/automations/${automation.id}`, { isEnabled: true })
  const { firstName, lastName } = COLLEAGUE
  // Gives the colleague her name without a trip through the sign-in form. `salesByMember` adds up
  // by full name and would not find her otherwise.
  await (await panel.api(COLLEAGUE))('PUT /v2/auth/me', { firstName, lastName })

  const [desk, phone] = await Promise.all([
    openOnDesktop(panel, '/calendar', { ...DESKTOP, as: OWNER, mainPagesAhead: true }),
    openOnPhone(panel, '/calendar', { as: COLLEAGUE, mainPagesAhead: true }),
  ])
  await Promise.all([hurryScript(desk.page), hurryScript(phone.page)])
  // The phone must have synced before the first step, which cuts its network at once and then
  // books from what it has stored.
  await Promise.all([whenLoaded(desk.page), whenLoaded(phone.page), whenSynced(phone.shell)])
  // The two seats differ in `write`: the computer has to press again after lost answers, the phone
  // gets its answers.
  return {
    workspaceId,
    desk: { panel, page: desk.page, write: answersLost(desk.page, panel.control) },
    phone: { panel, page: phone.page, shell: phone.shell, write: answered },
  }
}

const visitOf = (page: Page, { fullName }: Person) => page.locator('[data-visit]', { hasText: fullName })

/** From the calendar, for a blow-dry, which is the colleague's work alone. */
async function bookAtEleven(page: Page, customer: Person, note = '') {
  // Works the same with and without a network: the last wait is for the visit to show in the
  // calendar, not for an answer of the server.
  await slot(page, SATURDAY, '11:00').click()
  await choose(page, 'خدمت', OFFER.blowDry)
  await button(page, 'ادامه').click()
  await page.getByLabel('نام یا شمارهٔ موبایل').fill(customer.phone)
  await page.getByRole('option', { name: customer.fullName }).click()
  await button(page, 'ادامه').click()
  await page.getByLabel('یادداشت نوبت').fill(note)
  await button(page, 'ثبت نوبت').click()
  await visitOf(page, customer).waitFor()
}

/** The phone has no network, and learns only later that the hour is taken. What was typed is booked for the next day. */
async function bookTheSameHour({ desk, phone }: Salon) {
  await phone.shell.setFlightMode(true)
  // Both can book at once without a race, since the phone can't reach the server. The computer's
  // booking for Mina is the one stored, and Sahar's is turned down when the network returns.
  await Promise.all([bookAtEleven(phone.page, SAHAR, NOTE), bookAtEleven(desk.page, MINA)])
  await phone.shell.setFlightMode(false)

  await button(phone.page, '۱ مورد نیاز به بررسی').click()
  await button(phone.page, 'انتخاب وقت دیگر').click()
  await phone.page.getByRole('dialog').waitFor({ state: 'detached' })
  // Only the day is changed. The form has kept the hour, the service, the customer and the note,
  // so the two steps after it are passed without typing, and `serveSahar` later expects 11:00 on
  // the 24th with the same note.
  await pickDay(phone.page, 'تاریخ نوبت', '۲۴')
  await button(phone.page, 'ادامه').click()
  await button(phone.page, 'ادامه').click()
  await button(phone.page, 'ثبت نوبت').click()
  await chip(phone.page).waitFor({ state: 'detached' })
}

/** The colleague is about to let the deposit go while the owner accepts its receipt. Then the visit is called off. */
async function decideOnLeila({ workspaceId, desk, phone }: Salon) {
  const inboxOf = ({ page }: Seat) => page.locator('main a[href^="/appointments/pending"]')
  // Her number is renamed because `phone` is already the colleague's seat.
  const { phone: number, firstName, lastName } = LEILA
  const serviceId = panel.store.list(services, { workspaceId, name: OFFER.haircut })[0]?.id
  const wish = { phone: number, firstName, lastName, serviceId, startTime: `${MONDAY}T11:00:00` }
  // Leila has no browser here: her booking, and later her receipt, are run as commands on the
  // server.
  const { orderId } = await panel.control.run(bookOnlineCommand, wish, workspaceId)
  // The computer hears of it by itself, the phone when it is looked at again.
  await inboxOf(desk).waitFor()
  await comeBack(phone.page)
  await inboxOf(phone).click()
  await phone.page.locator('main').getByText(LEILA.fullName).click()
  await button(phone.page, 'تأیید بدون بیعانه').click()
  // A locator is looked up anew at each use, so this one also serves for the dialog of the
  // cancellation further down.
  const sheet = phone.page.getByRole('dialog')
  await sheet.waitFor()

  // Sent while the sheet is open on the phone, which therefore still offers to confirm without a
  // deposit.
  await panel.control.run(sendReceiptCommand, { orderId }, workspaceId)
  await inboxOf(desk).click()
  await button(desk.page, 'بررسی رسید بیعانه').click()
  await desk.page.getByRole('checkbox', { name: 'این مبلغ را دیدم' }).click()
  // Pressed twice, as the first answer is lost. The second press must end in the same accepted
  // deposit.
  await desk.write({
    sends: ['POST /workspace/:id/deposits/:deposit/verify'],
    press: () => button(desk.page, 'تأیید رسید و نوبت').click(),
  })
  await desk.page.getByText('بیعانه رسید و نوبت قطعی است.').waitFor()

  await button(sheet, 'تأیید بدون بیعانه').click()
  // The outdated choice meets a visit that is already confirmed. The colleague is told just that,
  // and the deposit stays received instead of being waived.
  expect(await phone.page.locator('[data-sonner-toast] [data-title]').first().innerText()).toBe('نوبت تأیید شد')
  await sheet.waitFor({ state: 'detached' })
  await phone.page.getByText('بیعانه رسید و نوبت قطعی است.').waitFor()

  await button(phone.page, 'بیشتر').click()
  await phone.page.getByRole('menuitem', { name: 'لغو نوبت' }).click()
  await button(sheet, 'لغو نوبت').click()
  await sheet.waitFor({ state: 'detached' })
  await phone.page.getByText('لغو شد', { exact: true }).waitFor()
  expect(await button(phone.page, 'ثبت برگرداندن').count(), 'money is the owner’s to give back').toBe(0)

  // The cancellation was made on the phone, so the computer has to look again before it offers the
  // refund.
  await comeBack(desk.page)
  await button(desk.page, 'ثبت برگرداندن').click()
  // Pressed twice as well, yet the sums at the end hold a single refund of 100,000.
  await desk.write({
    sends: ['POST /workspace/:id/deposits/:deposit/refund'],
    press: () => button(desk.page.getByRole('dialog'), 'ثبت برگرداندن').click(),
  })
  await desk.page.locator('[data-slot=list-row]', { hasText: 'برگردانده شد' }).waitFor()
}

/** The colleague serves and closes. The money is the owner's, who takes it at the desk at the same time. */
async function serveMina({ desk, phone }: Salon) {
  const remainingIs = (text: string) => expectText(desk.page.locator('main'), text)
  const paidInFull = () => desk.page.getByText('پرداخت کامل', { exact: true }).waitFor()
  // Shared by two payments. Through `desk.write` it is pressed three times, as each of its two
  // writes loses an answer before the last press goes through, and still one payment may result.
  // `record.press` alone is a single press with nothing lost.
  const record: Parameters<Seat['write']>[0] = {
    sends: ['POST /workspace/:id/payments', 'POST /workspace/:id/payments/:payment/start'],
    press: () => button(desk.page, 'ثبت پرداخت').click(),
  }
  await goToTab(phone.page, '/home')
  await receive(phone, MINA)
  await closingBegins(phone.page, '۵')
  // Passes the credit by without spending it, so the invoice begins at the full 400,000 for the
  // blow-dry.
  await stepOn(phone.page, 'items', 'credit')
  await issueInvoice(phone)
  await openTool(desk.page, '/payments')
  await follow(desk.page, MINA.fullName)
  await follow(desk.page, 'ثبت پرداخت')
  await remainingIs('باقی‌مانده: ۴۰۰٬۰۰۰')

  // The colleague adds a service over a slow line, and the owner takes the sum of before, which seems to be all.
  const slow = await panel.control.fault({ method: 'POST', path: '/orders/:id/items', do: 'hold' })
  await button(phone.page, 'قدم قبل').click()
  await button(phone.page, 'قدم قبل').click()
  await follow(phone.page, 'افزودن خدمت')
  await button(phone.page, OFFER.threading).click()
  await button(phone.page, 'افزودن خدمت').click()
  await desk.write(record)
  await paidInFull()
  // Proves that the order of events was the intended one: the money was taken while the added
  // service was still on its way.
  expect(await toastsOf(phone.page)).not.toContain('خدمت اضافه شد')
  await slow.clear()
  await toastSays(phone.page, 'خدمت اضافه شد')
  await comeBack(desk.page)
  // The invoice has grown to 700,000 and 400,000 are paid, so what seemed paid in full is open
  // again.
  await remainingIs('باقی‌مانده ۳۰۰٬۰۰۰')

  // While the rest is made ready for the card, the colleague spends the credit: the card must not be charged for it.
  await follow(desk.page, 'ثبت پرداخت')
  await desk.page.getByRole('radio', { name: CARD }).click()
  await desk.page.getByLabel('شمارهٔ پیگیری').fill('445566')
  await closingBegins(phone.page, '۵')
  await stepOn(phone.page, 'items', 'credit')
  await button(phone.page, 'پرداخت از کیف اعتبار').click()
  // Mina's 250,000 are now set aside for this invoice, while the computer still shows 300,000 to
  // pay.
  await phone.page.getByText('نگه‌داشته', { exact: true }).waitFor()
  await stepOn(phone.page, 'payment')
  // Pressed without `desk.write`, because no payment may come of it: the sum on screen is
  // outdated. The form must answer with the new rest, 300,000 − 250,000 = 50,000, and keep the
  // tracking number already typed.
  await record.press()
  await remainingIs('باقی‌مانده: ۵۰٬۰۰۰')
  expect(await desk.page.getByLabel('شمارهٔ پیگیری').inputValue()).toBe('445566')
  await desk.write(record)
  await paidInFull()

  await comeBack(phone.page)
  await stepOn(phone.page, 'close')
  // The phone's answers arrive elsewhere; this one is lost on purpose. Closing is what brings the
  // cashback, and closing again must not bring it twice.
  const loseAnswer = answersLost(phone.page, panel.control)
  await loseAnswer({
    sends: ['PATCH /orders/:id/close'],
    press: () => button(phone.page, 'بستن نوبت').click(),
  })
  await phone.page.getByRole('link', { name: 'ثبت نوبت دوباره' }).waitFor()
  await goToTab(phone.page, '/home')
  // Sales count the prices of the services, 400,000 + 300,000, and are not lowered by the credit
  // spent.
  await salesAre(phone.page, '۷۰۰ هزار')
}

/** Sahar's blow-dry goes by without a mishap. */
async function serveSahar({ workspaceId, desk }: Salon) {
  const hers = panel.store.list(appointments, { workspaceId, notes: NOTE })
  // The list must hold exactly one visit, so the booking made offline was neither lost nor stored
  // twice, and it sits on the new day.
  expect(hers).toMatchObject([{ startTime: `${SUNDAY}T11:00:00` }])
  // Moved before the payment, so that the sale falls on Sunday. The figure below is then 400
  // thousand and leaves out Saturday's 700.
  await panel.control.setClock(CLOCK.nextSunday)
  await payAndClose(panel, workspaceId, hers[0]?.orderId ?? '', [[CARD, 400_000]])
  await comeBackAt(desk, CLOCK.nextSunday)
  await salesAre(desk.page, '۴۰۰ هزار')
}

/** What each member has served since the first week. */
function salesByMember(workspaceId: string) {
  const sales: Record<string, number> = {}
  // Cancelled visits are not asked for, so Leila's haircut adds nothing.
  const served = panel.store.list(orders, { workspaceId, orderStatus: 'completed' })
  for (const { createdAt, items } of served) {
    // Keeps out the first week by the time an order was made, not by the time of its visit.
    if (createdAt < Date.parse(CLOCK.nextSaturday)) continue
    // Goes by line, since one visit can have two people at work: Mina's blow-dry counts for the
    // colleague and her threading for the owner.
    for (const item of items) {
      const { fullName } = personOf(panel.store, panel.store.linked(members, item.staffId ?? ''))
      sales[fullName] = (sales[fullName] ?? 0) + totalPriceOf(item)
    }
  }
  return sales
}

test(
  'in a second week, two colleagues on two devices and a bad line leave the sums that a pencil gives',
  async () => {
    // The steps can't be swapped freely: the lists below are compared in order, the first week's
    // entries first and then those of this week as they arose.
    const salon = await beginWeek()
    await bookTheSameHour(salon)
    await decideOnLeila(salon)
    await serveMina(salon)
    await serveSahar(salon)

    //                     price     credit     invoice    cash       card
    // Mina, blow-dry      400,000
    //       threading     300,000   250,000    450,000    400,000     50,000
    // Sahar, blow-dry     400,000              400,000               400,000
    // Leila, haircut      cancelled: her deposit of 100,000 came, and went back
    const { workspaceId, desk } = salon
    const { page } = desk
    expect(salesByMember(workspaceId)).toEqual({
      [COLLEAGUE.fullName]: 400_000 + 400_000,
      [OWNER.fullName]: 300_000,
    })
    const before = FIRST_WEEKS_HOLDINGS
    const cashback = 'کش‌بک'
    expect(holdingsOf(panel.store, workspaceId)).toEqual({
      ...before,
      customers: [...before.customers, LEILA.phone],
      visits: [...before.visits, 'completed', 'completed', 'cancelled'],
      orderLines: [...before.orderLines, [OFFER.blowDry, OFFER.threading], [OFFER.blowDry], [OFFER.haircut]],
      deposits: [...before.deposits, 'refunded'],
      credits: [...before.credits, 'used', 'active', 'active'],
      invoices: [...before.invoices, 600_000, 450_000, 400_000],
      payments: [...before.payments, 'REFUNDED 100000', 'SUCCESS 400000', 'SUCCESS 50000', 'SUCCESS 400000'],
      messages: [
        ...before.messages,
        ...['تأیید نوبت', 'تأیید نوبت', 'درخواست بیعانه', 'تأیید نوبت', 'لغو نوبت', cashback, 'یادآوری نوبت', cashback],
      ],
      // A part costs 150. The request for the deposit and the two about cashback have two parts, the other five have one.
      balance: before.balance - (3 * 2 + 5) * 150,
    })

    // Leila booked online and is new, but the report puts her among the cancelled alone: two
    // visits, none of them online, and no new customer.
    await follow(page, /^گزارش$/)
    await expect
      .poll(textsOf(page.locator('[data-slot=stat-tile]')))
      .toEqual(
        [/^نوبت‌ها ۲ /, /^نوبت آنلاین ۰٪ ۰ نوبت/, /^مشتری تازه ۰ /, /^لغوشده ۱ /, /^یادآورهای فرستاده‌شده ۱ /].map(
          (tile) => expect.stringMatching(tile),
        ),
      )
    // The wallet's 250,000 are spent. 5 % of 450,000 are 22,500, and cashback comes in whole thousands.
    await openProfile(page, MINA)
    await expectText(section(page, 'اعتبار مشتری'), 'کیف اعتبار ۲۲٬۰۰۰ تومان')

    await openTool(page, '/payments')
    const invoices = textsOf(page.locator('main').getByRole('listitem'))
    // The newest come first and the first week's follow, hence the cut after three. Leila's
    // invoice stays in the list as void.
    await expect
      .poll(async () => (await invoices()).slice(0, 3))
      .toEqual([
        'سحر امینی پرداخت شد · ۲۴ آبان ۴۰۰٬۰۰۰ تومان',
        'مینا راد پرداخت شد · ۲۳ آبان ۴۵۰٬۰۰۰ تومان',
        expect.stringMatching(/^لیلا کاظمی .*باطل/),
      ])
  },
  WHOLE_WEEK_MS,
)
