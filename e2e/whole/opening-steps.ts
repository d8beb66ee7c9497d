// What the owner does on the first morning, until the salon can take bookings, deposits and reviews.

import { expect } from 'vitest'
import { workspaces } from '@/server/records/workspaces'
import { SAMPLE } from '@/server/seed/sample'
import { answerName, enterPanel, hurryScript, PATIENT, pickHours, pickServices } from '../assistant/onboarding-chat'
import { atGateway } from '../billing/locators'
import { button } from '../support/controls'
import { follow, mainNavigation, openTool } from './moves'
import { COLLEAGUE, OFFER, OWNER, type Person, SALON, type Seat } from './salon'

/**
 * Fits a person's first sign-in alone, since it waits for the two name fields after the code. The
 * owner and her colleague both come through here, with the one sample code that the panel is set
 * up to accept.
 */
export async function signInFirstTime({ page, write }: Seat, { phone, firstName, lastName }: Person) {
  await page.goto('/')
  await page.getByLabel('شمارهٔ موبایل').fill(phone)
  await button(page, 'دریافت کد').click()
  await page.getByLabel('کد ۶ رقمی').fill(SAMPLE.signInCode)
  await page.locator('[autocomplete=given-name]').fill(firstName)
  await page.locator('[autocomplete=family-name]').fill(lastName)
  // No `again` is given, so a seat whose `write` loses answers presses the same button a second
  // time and must still get in.
  await write({ sends: ['PUT /v2/auth/me'], press: () => button(page, 'شروع').click() })
}

async function talkThroughOnboarding({ page, write }: Seat) {
  // Approves whichever plan the chat has just proposed: the hours, then the services, then the
  // activation. With `again: null` nothing is pressed after a lost answer, so the chat has to move
  // on by itself.
  const approve = (label: string) =>
    write({
      sends: ['POST /workspace/:id/agent/plans/:plan/approve'],
      press: () => button(page, label).click(PATIENT),
      again: null,
    })

  await answerName(page, SALON.name)
  await write({
    sends: ['POST /workspace/workspaces'],
    press: () => button(page, 'سالن مو و زیبایی').click(PATIENT),
    // Here a loss is met by another button than the one first pressed: the chat offers to try
    // again, and the business must still be made.
    again: () => button(page, 'دوباره امتحان کنید').click(),
  })
  await pickHours(page)
  await approve('ثبت کن')
  await pickServices(page, Object.values(OFFER))
  await approve('ثبت کن')
  await approve('فعال کن')
  await enterPanel(page)
  await page.locator('[data-layout=dashboard]').waitFor()
  // Counted once, without polling: as soon as the dashboard's layout is there the navigation must
  // be there too, not a moment later.
  expect(await mainNavigation(page).count(), 'the first sight of the panel is whole').toBe(1)
  await page.getByRole('heading', { name: `صبح‌بخیر ${OWNER.firstName}` }).waitFor()
}

async function addColleague({ page, write }: Seat) {
  await openTool(page, '/settings/workspace-users')
  await follow(page, 'افزودن همکار')
  await page.getByLabel('شمارهٔ موبایل همکار').fill(COLLEAGUE.phone)
  await write({ sends: ['POST /workspace/workspaces/:id/users'], press: () => button(page, 'افزودن همکار').click() })
  // The new colleague is looked up by her number, since the list has no name to show for her yet.
  await page.getByRole('link', { name: COLLEAGUE.phone }).waitFor()
}

/** She has no name until her first sign-in. */
async function handOverBlowDries({ page, write }: Seat) {
  await openTool(page, '/settings/services')
  await button(page, `کارهای بیشتر برای خدمت ${OFFER.blowDry}`).click()
  await page.getByRole('menuitem', { name: 'انتخاب همکاران' }).click()
  const sheet = page.getByRole('dialog')
  // The buttons are toggles. The first click adds the nameless colleague, so `addColleague` must
  // have run; the second finds the owner still pressed and takes her off. That leaves blow-dries
  // to the colleague alone, on which the second week's bookings rely.
  await sheet.getByRole('button', { name: 'بدون نام' }).click()
  await sheet.getByRole('button', { name: OWNER.fullName, pressed: true }).click()
  await write({ sends: ['POST /staff-services/:id'], press: () => button(page, 'ذخیرهٔ همکاران').click() })
  await sheet.waitFor({ state: 'detached' })
}

async function publishPage({ page, write }: Seat) {
  await openTool(page, '/settings/workspace-online')
  await follow(page, /^لینک نوبت‌دهی/)
  await page.getByRole('textbox', { name: 'لینک نوبت‌دهی' }).fill(SALON.slug)
  // The link is checked while it is typed, and saving waits for the verdict that it is free.
  await page.getByText('این آدرس آزاد است').waitFor()
  await write({
    sends: ['POST /workspace/workspaces/:id/online'],
    // One write takes two clicks: the form's button opens a dialog whose button has the same
    // label. Each is looked up within its own container, so that neither is mistaken for the
    // other.
    async press() {
      await button(page.locator('form'), 'ذخیرهٔ لینک').click()
      await button(page.getByRole('dialog'), 'ذخیرهٔ لینک').click()
    },
    again: null,
  })
  await page.getByRole('link', { name: `/w/${SALON.slug}` }).waitFor()

  await follow(page, 'ظاهر صفحه')
  await button(page, 'ترکیب تازه').click()
  // The new look is stored as a draft by itself. Publishing waits for that, or it could go out
  // ahead of the change it should carry.
  await page.locator('[data-slot=save-status-bar]').getByText('ذخیره شد').waitFor()
  await write({
    sends: ['POST /workspace/workspaces/:id/online/theme/publish'],
    press: () => button(page, 'انتشار').click(),
    again: null,
  })
  await page.getByText('روی صفحه: ترکیب دلخواه').waitFor()
}

/** 100,000 for every online booking, which is what the form proposes. */
async function askForDeposits({ page, write }: Seat) {
  await openTool(page, '/settings/deposit')
  await follow(page, 'راه‌اندازی بیعانه')
  await page.getByLabel('شمارهٔ کارت').fill(SALON.card)
  await page.getByLabel('نام صاحب حساب').fill(OWNER.fullName)
  await write({ sends: ['POST /workspace/:id/payment-methods'], press: () => button(page, 'ادامه').click() })
  await page.getByRole('heading', { name: 'مبلغ بیعانه' }).waitFor()
  // Pressed without typing an amount, which accepts the proposed one.
  await button(page, 'ادامه').click()
  await write({ sends: ['PUT /workspace/:id/deposit-settings'], press: () => button(page, 'روشن کردن بیعانه').click() })
  await page.getByRole('switch', { name: 'دریافت بیعانه', checked: true }).waitFor()
}

async function switchOnReminders({ page, write }: Seat) {
  await openTool(page, '/settings/automations')
  await button(page, 'افزودن پیامک خودکار').click()
  await button(page, /^یادآوری نوبت شب قبل/).click()
  await write({
    sends: ['POST /workspaces/:id/automations'],
    press: () => button(page, 'افزودن و روشن کردن').click(),
    again: null,
  })
  await button(page, /^یادآوری نوبت .*روشن$/).waitFor()
}

/** From the automatic messages, which warn of the empty wallet. */
async function topUpWallet({ page, write }: Seat) {
  // Opens no page of its own, so it has to follow `switchOnReminders` directly, while the
  // automatic messages are still on screen.
  await page.getByText('کیف پول پیامک خالی است').waitFor()
  await follow(page, 'شارژ')
  await button(page, 'شارژ کیف پول').click()
  const payments = 'POST /workspace/:id/platform-invoices/:invoice/payments'
  // One press sends three writes in a row. Where answers get lost, the first press loses the
  // charge's, the second the payment's, the third the start's, and a fourth goes through: four
  // presses, yet the balance below must show a single 100,000.
  await write({
    sends: ['POST /wallets/:id/charge', payments, `${payments}/:payment/start`],
    press: () => button(page, '۱۰۰٬۰۰۰ تومان').click(),
  })
  await atGateway(page, 'pay')
  await button(page, 'به‌روزرسانی موجودی').waitFor()
  await page.getByText('۱۰۰٬۰۰۰').waitFor()
}

async function askForReviews({ page, write }: Seat) {
  await openTool(page, '/tools/surveys')
  await button(page, 'شروع').click()
  await page.getByRole('radio', { name: 'نظر کوتاه', checked: true }).waitFor()
  await write({
    sends: ['POST /workspace/:id/surveys'],
    press: () => button(page.getByRole('dialog'), 'ساخت نظرسنجی').click(),
  })
  await write({
    sends: ['POST /workspace/:id/surveys/:survey/publish'],
    press: () => button(page, 'انتشار نظرسنجی').click(),
    again: null,
  })
  await page.getByRole('link', { name: 'نظر کوتاه فعال' }).waitFor()
  await follow(page, 'تنظیمات نظرسنجی')
  const sending = { name: 'نظرسنجی بعد از نوبت' }
  await write({
    sends: ['PUT /workspace/:id/survey-settings'],
    // A second click on a switch would turn it off again, so nothing is pressed after a lost
    // answer.
    press: () => page.getByRole('switch', sending).click(),
    again: null,
  })
  await button(page, 'کدام نظرسنجی نظر کوتاه').waitFor()
}

/** Gives the new business's id. */
export async function openSalon(owner: Seat): Promise<string> {
  await hurryScript(owner.page)
  await signInFirstTime(owner, OWNER)
  await talkThroughOnboarding(owner)
  // The order from here on matters: blow-dries can't be handed over before the colleague exists,
  // and the wallet is topped up from the page where the reminders were switched on.
  await addColleague(owner)
  await handOverBlowDries(owner)
  await publishPage(owner)
  await askForDeposits(owner)
  await switchOnReminders(owner)
  await topUpWallet(owner)
  await askForReviews(owner)

  // Read from the store, as no step before gives the id back. It takes the first business of that
  // name, so a panel should open this salon once.
  return owner.panel.store.list(workspaces, { name: SALON.name })[0]!.id
}
