/*
 * Plays the salon's first day with two browsers on one panel: the owner's phone and the
 * colleague's computer at the desk. The owner opens the salon, a customer books online, and the
 * colleague serves a walk-in until money has to be taken, which the owner does on her own screen
 * before the colleague can close the visit. With those records in place, the colleague's session
 * walks through the app's pages, and each page visited must either work or name the owner. The
 * walk builds its addresses from the store, so it has to come after the visits.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { automations } from '@/server/records/automations'
import { invoices } from '@/server/records/invoices'
import { newsItems } from '@/server/records/news'
import { orders } from '@/server/records/orders'
import { platformInvoices } from '@/server/records/platform-invoices'
import { documentTitleOf } from '@/shell/frame/routes/page-title'
import { preparedPages } from '@/tooling/build/prepared-pages'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { moveTo } from '../support/history'
import { setUpPanel } from '../support/panel'
import {
  acceptReceipt,
  addExtraService,
  bookWalkIn,
  closeVisit,
  closingBegins,
  issueInvoice,
  openProfile,
  receive,
  saharBooksOnline,
  stepOn,
  takePayment,
} from './day-steps'
import { comeBackAt, expectText, follow, goToTab, openTool } from './moves'
import { openSalon, signInFirstTime } from './opening-steps'
import { CASH, CLOCK, COLLEAGUE, MINA, OFFER, PANEL_OPTIONS, SAHAR, type Seat } from './salon'
import { answered } from './writes'

const panel = setUpPanel(PANEL_OPTIONS)
const WHOLE_DAY_MS = 600_000

/**
 * Joins without adding a slash: `below('/orders/deposit', '', '/reject')` gives `/orders/deposit`
 * and `/orders/deposit/reject`, while a base that ends in a slash takes bare names.
 */
const below = (base: string, ...pages: string[]) => pages.map((page) => base + page)

/** Each of these must name whose page it is. */
const OWNERS_PAGES = [
  '/assistant/knowledge',
  '/customers/credit/new',
  '/payments/invoices/pay',
  '/setup/business-type',
  '/settings/workspace-users/new',
  ...below('/orders/deposit', '', '/reject'),
  ...below('/settings/automations', '', '/templates'),
  ...below('/settings/booking-rules', '', '/note'),
  ...below('/settings/customer-credits', '', '/templates'),
  ...below('/settings/deposit', '', '/amount', '/note'),
  ...below('/settings/payment-methods', '', '/new', '/edit'),
  ...below('/settings/workspace-online', '', '/brand', '/theme'),
]

/**
 * Left out of the walk, which waits for the title that belongs to the address it opened; a page
 * that leads elsewhere never settles on it. Entries must match the keys of `preparedPages` to the
 * letter.
 */
const ONLY_SEND_ON = [
  ...below('/', '', 'login', 'onboarding', 'support-login', 'payment/return', 'appointments/placeholder/edit'),
  ...below('/settings/', 'desktop', 'booking-approval', 'deposit/setup', 'workspace-online/hero'),
  // Staff land in the reviews.
  '/tools/surveys',
  ...below(
    '/tools/surveys/',
    'builder',
    'followup',
    'map-links',
    'owner',
    'preview',
    'question',
    'reply',
    'report',
    'settings',
  ),
]

/**
 * Left out too. `addressesIn` knows no record for these, and would put the order's id in place of
 * `_`.
 */
const WITHOUT_RECORD_HERE = [
  '/assistant/_',
  '/support/_',
  '/shop/checkout',
  '/settings/customer-credits/rule',
  '/working-hours/blocks/placeholder/edit',
  ...below('/payment_receipt/', 'success', 'failed'),
]

/** Every page's address, on Sahar's visit and what belongs to it. */
function addressesIn(workspaceId: string) {
  const { store } = panel
  const own = { workspaceId }
  // Read once, when the walk begins. It takes the first order as Sahar's, who booked before the
  // walk-in came, and fails at once if there is none.
  const { id: orderId, customerId, appointmentId, items } = store.list(orders, own)[0]!
  const invoiceId = store.list(invoices, own)[0]?.id
  const ids: Record<string, string | null | undefined> = {
    '/customers/_': customerId,
    '/payments/invoices/_': invoiceId,
    '/settings/automations/_/runs': store.list(automations, own)[0]?.id,
    '/settings/payments/_': store.list(platformInvoices, own)[0]?.id,
  }
  const queries: Record<string, string> = {
    '/appointments/item': `?order=${orderId}`,
    '/appointments/reschedule': `?id=${appointmentId}`,
    '/customers/edit': `?id=${customerId}`,
    '/news/item': `?id=${store.list(newsItems)[0]?.id}`,
    '/orders/deposit': `?id=${orderId}`,
    '/orders/deposit/reject': `?id=${orderId}`,
    '/payments/invoices/pay': `?id=${invoiceId}`,
    '/settings/services/edit': `?id=${items[0]?.serviceId}`,
    '/settings/working-hours/day': '?d=0',
  }
  // `/customers/_` becomes `/customers/` and the customer's id; `/orders/deposit` gets `?id=` and
  // the order's. A page with `_` that is not in `ids` falls back to the order's id, so a new page
  // about another record needs an entry.
  return (path: string) => path.replace('/_', `/${ids[path] ?? orderId}`) + (queries[path] ?? '')
}

async function expectEveryPageWorksOrSaysWhy(page: Page, workspaceId: string) {
  const pages = preparedPages()
  const addressOf = addressesIn(workspaceId)
  for (const path of pages.keys()) {
    if (ONLY_SEND_ON.includes(path) || WITHOUT_RECORD_HERE.includes(path)) continue
    // Forgets the requests of the page before, so that a failed one is blamed on the page that
    // sent it.
    await panel.control.clearRequests()
    await moveTo(page, addressOf(path))
    // The title is awaited first. Otherwise the text of the page before, still on screen, could
    // pass for this one's.
    await expect.poll(() => page.title(), { message: path }).toBe(documentTitleOf(path, (one) => pages.has(one)))

    const isOwners = OWNERS_PAGES.includes(path)
    // Taken anew at each poll, until skeletons have gone and text has come. An owner's page may
    // show its refusal as an error, but even there any status other than 200 counts against it:
    // the page must not ask for what the colleague is denied.
    const shown = async () => ({
      text: (await page.locator('main').allInnerTexts()).join(' '),
      waiting: await page.locator('[data-slot$=skeleton]:visible').count(),
      failures: isOwners
        ? []
        : await page.locator('[data-slot=error-state], [data-sonner-toast][data-type=error]').allInnerTexts(),
      unanswered: (await panel.control.requests())
        .filter(({ status }) => status !== 200)
        .map(({ path, status }) => `${path} ${status}`),
    })
    const text = expect.stringMatching(isOwners ? /مالک/ : /\S/)
    await expect.poll(shown, { message: path }).toEqual({ text, waiting: 0, failures: [], unanswered: [] })
  }
}

/**
 * Nobody is signed in yet, and the answers of writes arrive. Both seats share the panel, so what
 * one stores the other can see.
 */
async function seatAt(device: typeof PHONE): Promise<Seat> {
  return { panel, page: await panel.newTab({ ...device, as: null, mainPagesAhead: true }), write: answered }
}

test(
  'at the reception desk a colleague does the day’s work, and is told where it is the owner’s',
  async () => {
    const owner = await seatAt(PHONE)
    const workspaceId = await openSalon(owner)
    await saharBooksOnline(panel, workspaceId)
    await comeBackAt(owner, CLOCK.afterOnlineBooking)

    const desk = await seatAt(DESKTOP)
    const { page } = desk
    await signInFirstTime(desk, COLLEAGUE)
    // The receipt is the owner's to judge, so home asks her alone.
    await page.goto('/appointments/pending')
    await page.locator('main').getByText('سحر امینی').click()
    await page.getByText('رسید بیعانه را مالک مجموعه بررسی می‌کند.').first().waitFor()
    await acceptReceipt(owner)

    await bookWalkIn(desk)
    await receive(desk, MINA)
    await closingBegins(page, '۴')
    await stepOn(page, 'items')
    // Adds 300,000 to the blow-dry's 400,000, hence the 700,000 that the owner takes below and the
    // 700 thousand on the home page.
    await addExtraService(desk, OFFER.threading)
    await closingBegins(page, '۴')
    await stepOn(page, 'items')
    await issueInvoice(desk)
    await follow(page, 'ثبت پرداخت')
    await page.getByText('ثبت پرداخت حضوری با مالک است').waitFor()

    await openTool(owner.page, '/payments')
    await follow(owner.page, MINA.fullName)
    await takePayment(owner, CASH, 700_000)
    await owner.page.getByText('پرداخت کامل', { exact: true }).waitFor()

    // Leaves the refusal and begins the closing afresh, now that the owner has recorded the
    // payment and the payment step can be passed.
    await page.goBack()
    await closingBegins(page, '۴')
    await stepOn(page, 'items', 'payment', 'close')
    await closeVisit(desk)
    await goToTab(page, '/home')
    await expectText(page.locator('[data-slot=today-figures]'), '۷۰۰ هزار فروش امروز')

    await openProfile(page, SAHAR)
    // What she may not do is not offered at all, unlike the payment above, where she is told whose
    // it is.
    expect(await page.getByRole('link', { name: 'صدور اعتبار' }).count()).toBe(0)
    await expectEveryPageWorksOrSaysWhy(page, workspaceId)

    // Whoever is at the desk may pay for the messages.
    await openTool(page, '/settings/wallet')
    await button(page, 'شارژ کیف پول').click()
    await button(page, '۱۰۰٬۰۰۰ تومان').click()
    // Reaching the gateway is enough. Nothing is paid, so the wallet stays as it was.
    await page.waitForURL('**/gateway/**')
  },
  WHOLE_DAY_MS,
)
