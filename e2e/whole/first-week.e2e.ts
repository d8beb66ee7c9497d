/*
 * Lives through a salon's first week in the browser, twice, by the same steps. `liveTheWeek` opens
 * the salon, plays Saturday and Sunday, and moves the clock to the next Saturday; the seat's
 * `write` decides how each press is treated. The first run compares what the pages show with sums
 * worked out by hand. The second loses the answers and repeats the presses, then compares the
 * store with the expected holdings. The steps depend on each other's balances and on the page they
 * end on, so their order matters.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerSurveyCommand } from '@/server/areas/survey-commands'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'
import {
  acceptReceipt,
  addExtraService,
  answerReview,
  bookWalkIn,
  closeVisit,
  closingBegins,
  giveVoucher,
  issueInvoice,
  openProfile,
  receive,
  saharBooksOnline,
  spendVoucher,
  stepOn,
  takePayment,
  visitOnHome,
  waitingOnHome,
} from './day-steps'
import { FIRST_WEEKS_HOLDINGS, holdingsOf } from './holdings'
import { comeBackAt, expectText, follow, goToTab, openTool, section, textsOf } from './moves'
import { openSalon } from './opening-steps'
import { CARD, CASH, CLOCK, MINA, OFFER, PANEL_OPTIONS, SAHAR, SALON, type Seat } from './salon'
import { answered, answersLost } from './writes'

const panel = setUpPanel(PANEL_OPTIONS)
/**
 * Ten minutes, in place of the 90 seconds that the configuration gives a test.
 */
const WHOLE_WEEK_MS = 600_000

const walletShows = (page: Page, balance: string) =>
  section(page, 'کیف پول پیامک و اشتراک').getByText(balance).waitFor()
const salesShow = (page: Page, amount: string) =>
  expectText(page.locator('[data-slot=today-figures]'), `${amount} فروش امروز`)

// The wallet begins with 100,000, and a part of a message costs 150.
async function saturday(owner: Seat, workspaceId: string) {
  const { page } = owner
  await saharBooksOnline(panel, workspaceId)
  await comeBackAt(owner, CLOCK.afterOnlineBooking)
  // The whole list is compared, so this also proves that nothing else is waiting.
  await expect.poll(textsOf(waitingOnHome(page))).toEqual(['۱۱:۰۰ فردا سحر امینی رسید بیعانه رسیده · ۱۰۰٬۰۰۰ تومان'])

  await acceptReceipt(owner)
  await goToTab(page, '/home')
  // The request for the deposit has two parts, the confirmation one.
  await walletShows(page, '۹۹٬۵۵۰')
  await waitingOnHome(page).waitFor({ state: 'detached' })

  await bookWalkIn(owner)
  // One more confirmation, of one part: 99,550 − 150.
  await walletShows(page, '۹۹٬۴۰۰')
  // The sale counts from the booking on, before anything has been paid.
  await salesShow(page, '۴۰۰ هزار')
  await receive(owner, MINA)
  await closingBegins(page, '۴')
  await stepOn(page, 'items')
  // Used in place of `stepOn`, because for this visit, which had no deposit, arriving at the
  // payment step writes the invoice.
  await issueInvoice(owner)
  await takePayment(owner, CASH, 400_000)
  await closingBegins(page, '۴')
  // The payment has led back to the first step, so the steps are walked again. The invoice exists
  // by now, and a plain `stepOn` is enough.
  await stepOn(page, 'items', 'payment', 'close')
  await closeVisit(owner)

  // Given on Saturday so that Sunday's closing has a credit to spend.
  await giveVoucher(owner, SAHAR, 150_000)
}

async function sunday(owner: Seat, workspaceId: string) {
  const { page } = owner
  await comeBackAt(owner, CLOCK.sundayNoon)
  // Mina was asked for her review, and last night Sahar was reminded.
  await walletShows(page, '۹۹٬۱۰۰')
  // Sahar's haircut alone: Saturday's 400,000 is not carried into the new day.
  await salesShow(page, '۶۰۰ هزار')

  await visitOnHome(page, SAHAR).click()
  await follow(page, 'ثبت پرداخت')
  // Five steps where Mina had four, since this closing has a credit step as well.
  await closingBegins(page, '۵')
  await stepOn(page, 'items')
  await addExtraService(owner, OFFER.threading)
  await closingBegins(page, '۵')
  // Adding the service has started the closing over, so the items step is passed a second time.
  await stepOn(page, 'items', 'credit')
  await spendVoucher(owner)
  await stepOn(page, 'payment')
  // 600,000 + 300,000, less the voucher's 150,000 and the deposit's 100,000.
  await expectText(page.locator('main'), 'باقی‌مانده ۶۵۰٬۰۰۰')
  await takePayment(owner, CASH, 250_000)
  await closingBegins(page, '۵')
  await stepOn(page, 'items', 'credit', 'payment')
  await expectText(page.locator('main'), 'باقی‌مانده ۴۰۰٬۰۰۰')
  await takePayment(owner, CARD, 400_000)
  await closingBegins(page, '۵')
  await stepOn(page, 'items', 'credit', 'payment', 'close')
  await closeVisit(owner)
  await goToTab(page, '/home')
  // The day's sales are the prices of its services, before any credit.
  await salesShow(page, '۹۰۰ هزار')

  await comeBackAt(owner, CLOCK.sundayAfternoon)
  // One more message of one part, 99,100 − 150: the survey after Sahar's visit.
  await walletShows(page, '۹۸٬۹۵۰')
  await panel.control.run(answerSurveyCommand, { score: 5, comment: 'با حوصله و سر وقت.' }, workspaceId)
  await answerReview(owner, 'ممنون سحر جان، منتظرتان هستیم.')
}

async function liveTheWeek(owner: Seat) {
  const workspaceId = await openSalon(owner)
  await saturday(owner, workspaceId)
  await sunday(owner, workspaceId)
  await comeBackAt(owner, CLOCK.nextSaturday)
  return workspaceId
}

test(
  'after a first week on a phone, home, report, profile and invoices agree with sums worked out by hand',
  async () => {
    const page = await panel.newTab({ ...PHONE, as: null, mainPagesAhead: true })
    await liveTheWeek({ panel, page, write: answered })

    // The same balance as on Sunday afternoon, so the days since then have cost nothing.
    await walletShows(page, '۹۸٬۹۵۰')
    await expectText(section(page, 'کیف پول پیامک و اشتراک'), 'آزمایشی ۲۴ روز مانده')
    await page.getByText('آبان: ۲ نوبت').waitFor({ state: 'attached' })
    // This read does not wait. It comes after the figures above, because on a page still loading
    // the unwanted texts would be missing anyway.
    expect(await page.locator('main').innerText()).not.toMatch(/بسته‌نشده|منتظر تأیید|روش پرداخت اضافه کنید/)

    await follow(page, /^گزارش$/)
    await page.getByText('هفتهٔ قبل ۲ نوبت داشتید.').waitFor()
    await button(page, 'هفتهٔ قبل').click()
    await expect
      .poll(textsOf(page.locator('[data-slot=stat-tile]')))
      .toEqual(
        [/^نوبت‌ها ۲ /, /^نوبت آنلاین ۵۰٪ ۱ نوبت/, /^مشتری تازه ۲ /, /^لغوشده ۰ /, /^یادآورهای فرستاده‌شده ۱ /].map(
          (tile) => expect.stringMatching(tile),
        ),
      )
    // Each service was sold once, so their order is a tie. Both sides are sorted to keep it out of
    // the comparison.
    const popular = await textsOf(section(page, 'خدمت‌های پرطرفدار').getByRole('listitem'))()
    expect(popular.sort()).toEqual(
      Object.values(OFFER)
        .map((name) => `${name} ۱ نوبت`)
        .sort(),
    )

    await openProfile(page, SAHAR)
    await expectText(page.locator('main'), /نوبت‌ها ۱ آخرین نوبت ۶ روز پیش/)
    // 900,000 less the voucher's 150,000. The deposit is not taken off, because it is a payment
    // towards this sum.
    await expectText(
      page.locator('main a[href^="/orders/"]'),
      /بسته شد .*۱۷ آبان ۱۴۰۵ کوتاهی مو اصلاح صورت و ابرو ۷۵۰٬۰۰۰ تومان/,
    )
    await button(page, 'کارت‌های استفاده‌شده و باطل (۱)').waitFor()

    await openTool(page, '/payments')
    await expect
      .poll(textsOf(page.locator('main').getByRole('listitem')))
      .toEqual(['مینا راد پرداخت شد · ۱۶ آبان ۴۰۰٬۰۰۰ تومان', 'سحر امینی پرداخت شد · ۱۷ آبان ۷۵۰٬۰۰۰ تومان'])

    await page.goto(`/w/${SALON.slug}`)
    await page.getByRole('heading', { name: SALON.name }).waitFor()
    await expectText(page.locator('#page-services'), /کوتاهی مو.*۶۰۰٬۰۰۰/)
  },
  WHOLE_WEEK_MS,
)

test(
  'with every answer lost and every button pressed again, the server holds each thing once',
  async () => {
    const page = await panel.newTab({ ...PHONE, as: null, mainPagesAhead: true })
    // The writer is bound to the same page and control as the seat, so that it can lose the
    // answers to this page's requests.
    const workspaceId = await liveTheWeek({ panel, page, write: answersLost(page, panel.control) })

    expect(holdingsOf(panel.store, workspaceId)).toEqual(FIRST_WEEKS_HOLDINGS)
  },
  WHOLE_WEEK_MS,
)
