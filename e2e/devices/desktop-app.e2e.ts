/*
 * Runs the panel inside a simulated desktop or phone shell and checks what passes between the two:
 * notifications, calls, links, receipts, settings, windows and updates. A test acts on the page or
 * through the shell object, then reads the outcome from the toasts or from shell.state(). The
 * commands listed under failing are refused by the shell until change() replaces the list. State
 * crosses over asynchronously, so most reads of it are polled.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setStoreVersionCommand } from '@/server/areas/app-updates'
import { bookOnlineCommand } from '@/server/areas/customer-commands'
import { appDevices } from '@/server/records/app-devices'
import { CUSTOMERS, SAMPLE, VISITS } from '@/server/seed/sample'
import { TOMORROW, visit } from '../calendar/locators'
import { seriousFindings } from '../support/accessibility'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { openOnDesktop, openOnPhone } from '../support/shells'

const panel = setUpPanel()

async function choose(page: Page, label: string, option: string) {
  await page.getByRole('combobox', { name: label }).click()
  await page.getByRole('option', { name: option }).click()
}

test('an online booking reaches the open calendar, rings and is counted; a cut stream repeats nothing', async () => {
  const { page, shell } = await openOnDesktop(panel, `/calendar/?date=${TOMORROW}`)
  const notifications = async () => (await shell.state()).notifications
  await expect.poll(async () => (await shell.state()).badge).toBeGreaterThan(0)
  // toMatchObject compares the length of an array too, so exactly one device may be registered.
  await expect.poll(() => panel.store.list(appDevices)).toMatchObject([{ deviceModel: 'Windows 11' }])
  await visit(page, VISITS.tomorrow).waitFor()
  // Read once the calendar has loaded. The starting count comes from the seeded data, so the
  // booking is checked as one more than this and not as a fixed number.
  const { badge } = await shell.state()

  // Made on the server, so the open page learns of the booking only by being told.
  const first = await panel.control.run(bookOnlineCommand, {})
  await visit(page, first).waitFor()
  await expect.poll(shell.state).toMatchObject({ badge: badge + 1, notifications: [{ chime: true }] })

  await shell.setNetworkCut(true)
  // Booked while the page is offline. The links compared below must be exactly two and in this
  // order: the second booking is caught up on after the cut, and the first is not announced again.
  const second = await panel.control.run(bookOnlineCommand, { customerId: CUSTOMERS.regular.id })
  await shell.setNetworkCut(false)
  await expect
    .poll(async () => (await notifications()).map(({ url }) => url))
    .toEqual([first, second].map(({ orderId }) => `/orders/${orderId}/?business=${SAMPLE.businessA.id}`))
  // A second request shows that the stream was really cut and opened anew.
  expect((await panel.control.requests('GET /app/live')).length).toBeGreaterThan(1)

  await shell.clickNotification(0)
  await expect.poll(() => addressOf(page)).toContain(first.orderId)

  // The reload then finds no session, and the badge must not keep a count for a user who is signed
  // out.
  await panel.control.endSessions(SAMPLE.owner.phone)
  await page.reload()
  await expect.poll(async () => (await shell.state()).badge).toBe(0)
})

test('a call names the customer, a withheld one nobody, and only links into the panel are followed', async () => {
  const { page, shell } = await openOnDesktop(panel, '/home')
  // Browsers read a backslash in a web address as a slash, so this path would lead to another host
  // if it were followed.
  await shell.openLink('vorla-kesh://open/\\other.example')
  await shell.call('')
  const card = page.getByRole('dialog')
  await card.getByText('این شماره در مشتری‌ها نیست. با ثبت نوبت، مشتری هم ساخته می‌شود.').waitFor()
  // Compares the whole address, origin included, and only after the card has shown, which gives
  // the link time to act.
  expect(page.url()).toBe(`${panel.origin}/home`)

  // A lookup that fails must not be told as a number nobody knows. The fault covers one request,
  // so the same call made again finds the name.
  await panel.control.fault({ method: 'GET', path: '/customers/workspaces/:id/search', do: 'status', status: 500 })
  await shell.call('+98 912 111 0001')
  await card.getByText('معلوم نشد این شماره از کیست.').waitFor()

  await shell.call('+98 912 111 0001')
  await card.getByRole('heading', { name: CUSTOMERS.regular.fullName }).waitFor()
  await card.getByRole('link', { name: 'آخرین نوبت' }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await card.getByRole('link', { name: 'پروندهٔ مشتری' }).click()
  await expect.poll(() => addressOf(page)).toContain(`/customers/${CUSTOMERS.regular.id}`)
  await card.waitFor({ state: 'detached' })

  await shell.openLink('vorla-kesh://open/settings/app')
  // This button belongs to the settings page, so the next call comes only after the link has been
  // followed.
  await button(page, 'نمایش کارت تماس').waitFor()
  await shell.call('+98 935 555 0199')
  await card.getByRole('link', { name: 'ثبت نوبت' }).click()
  // A bare + in a query is read as a space, so the number travels encoded: + as %2B and each space
  // as %20.
  await expect.poll(() => addressOf(page)).toBe('/appointments/new/?phone=%2B98%20935%20555%200199')
})

test('the test receipt fits either paper, and what the shell refuses is not shown as done', async () => {
  const { page, shell } = await openOnDesktop(panel, '/settings/app')
  const print = button(page, 'چاپ رسید آزمایشی')
  const receipt = async () => (await shell.state()).receipt
  // Without a printer there is nothing to print on. A network printer whose address is still empty
  // disables the button again further down.
  expect(await print.isDisabled()).toBe(true)
  await choose(page, 'چاپگر رسید', 'Receipt printer')
  await print.click()
  // At one bit per dot, a row of 576 takes 72 bytes and 266 rows take 19,152, just under the
  // 19,180 expected.
  await expect.poll(receipt).toMatchObject({ bytes: 19_180, width: 576, height: 266 })

  await choose(page, 'چاپگر رسید', 'چاپگر شبکه (IP)')
  await expect.poll(() => print.isDisabled()).toBe(true)
  // Typed with spaces around it and with Persian and Latin digits mixed. The shell must get it
  // trimmed and in Latin digits, and the field shows it that way after a reload.
  await page.getByLabel('نشانی چاپگر').fill(' ۱۹۲.168.1.50 ')
  await page.getByRole('radio', { name: 'کاغذ ۵۸ میلی‌متری' }).click()
  // Printing waits until the paper shows as chosen, or the receipt could still be drawn at the
  // wider size.
  await page.getByRole('radio', { name: 'کاغذ ۵۸ میلی‌متری', checked: true }).waitFor()
  await print.click()
  await expect.poll(receipt).toMatchObject({ printer: 'tcp://192.168.1.50', width: 384 })

  await page.reload()
  expect(await page.getByLabel('نشانی چاپگر').inputValue()).toBe('192.168.1.50')
  await page.getByRole('radio', { name: 'دستگاه کالر آیدی' }).click()
  // Offered in Persian digits, but stored as the number 2400.
  await choose(page, 'سرعت درگاه', '۲۴۰۰')
  await expect.poll(async () => (await shell.state()).settings.callerId).toMatchObject({ baudRate: 2400 })
  // A list that is still closing would otherwise be part of the accessibility check.
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
  expect(await seriousFindings(page)).toEqual([])

  await shell.change({ isPrinterOn: false, failing: ['set_settings'] })
  await print.click()
  await expect.poll(() => toastsOf(page)).toEqual(['چاپ نشد. روشن بودن و وصل بودن چاپگر را بررسی کنید.'])
  const sound = page.getByRole('switch', { name: 'صدای نوبت تازه' })
  await sound.click()
  await expect.poll(() => toastsOf(page)).toContain('تنظیم ذخیره نشد. دوباره امتحان کنید.')
  // The shell refused to store the change, so the switch has to show the setting that is still in
  // force.
  expect(await sound.isChecked()).toBe(true)
})

test('autostart, the test call and the update go through the shell, and a refusal of each is told', async () => {
  const failing = ['set_autostart', 'callerid_test', 'check_update']
  // The refusals are part of the preset, so the first use of each command already fails. change()
  // lifts them later without opening the page again.
  const { page, shell } = await openOnDesktop(panel, '/settings/app', { preset: { failing } })
  const autostart = page.getByRole('switch', { name: 'باز شدن با روشن شدن کامپیوتر' })
  const [testCall, check] = [button(page, 'نمایش کارت تماس'), button(page, 'بررسی نسخهٔ تازه')]
  // Joins the toasts into one text, so a message is found by its opening words whichever toast
  // holds it and whatever older ones are still shown.
  const told = (start: string) => expect.poll(async () => (await toastsOf(page)).join('\n')).toContain(start)

  await autostart.click()
  await told('اجرای خودکار تغییر نکرد.')
  expect(await autostart.isChecked()).toBe(false)
  await check.click()
  await told('به‌روزرسانی بررسی نشد.')
  await testCall.click()
  await told('کارت تماس نشان داده نشد.')

  await shell.change({ failing: [] })
  await autostart.click()
  await expect.poll(() => autostart.isChecked()).toBe(true)
  await testCall.click()
  await page.getByRole('dialog', { name: 'تماس از ۰۹۱۲۰۰۰۰۰۰۰' }).waitFor()
  // The card is closed first, so that it does not stand in the way of the next button.
  await page.keyboard.press('Escape')
  await check.click()
  await told('آخرین نسخه نصب است')

  await shell.change({ update: '1.5.0' })
  await check.click()
  await page.locator('main').getByText('۱.۵.۰').waitFor()
  // Looking for an update must leave the autostart setting as it was.
  await expect.poll(() => autostart.isChecked()).toBe(true)
})

test("a paid order prints its receipt, or tells the shell's reason", async () => {
  const { page, shell } = await openOnDesktop(panel, '/settings/app')
  await choose(page, 'چاپگر رسید', 'Receipt printer')
  await shell.openLink(`vorla-kesh://open/orders/${VISITS.longHistory.orderId}/`)
  await button(page, 'چاپ رسید').click()
  await expect.poll(() => toastsOf(page)).toEqual(['رسید چاپ شد'])
  // The test receipt was 266 high, so a height above 400 cannot be that one printed again.
  expect((await shell.state()).receipt?.height).toBeGreaterThan(400)

  await shell.change({ isPrinterOn: false })
  await button(page, 'چاپ رسید').click()
  // Here the shell's own reason reaches the user, where the test receipt in the settings gives
  // general advice.
  await expect.poll(() => toastsOf(page)).toContain('چاپگر پاسخ نمی‌دهد.')
})

test('the second display opens in a window of its own, fills a monitor and closes from either window', async () => {
  const { page } = await openOnDesktop(panel, '/settings/app')
  // The wait starts before the click and is awaited after it, so the new window cannot be missed.
  const opened = page.context().waitForEvent('page')
  await button(page, 'باز کردن صفحهٔ دوم').click()
  const display = await opened
  await display.setViewportSize({ width: 1920, height: 1080 })
  const visits = display.getByRole('region', { name: 'نوبت‌های امروز' })
  await visits.getByText('در حال انجام').first().waitFor()
  expect(await visits.getByText('نوبت بعدی').count()).toBe(1)
  // Leaves 160 of the 1920 pixels beside the visits. Polled, because the layout follows the resize
  // with a delay.
  await expect.poll(async () => (await visits.boundingBox())?.width).toBe(1760)
  // boundingBox gives null for an element that is not visible. The width checked just before shows
  // that there is a box, so the zeros do not decide the result.
  const { y = 0, height = 0 } = (await visits.boundingBox()) ?? {}
  expect(y + height).toBeLessThanOrEqual(1080)
  // As a string the expression is not type-checked here. The second window must not listen for
  // calls, which are left to the main one.
  expect(await display.evaluate("__shell.isHeard('caller-id')")).toBe(false)
  expect(await seriousFindings(display)).toEqual([])

  // The window may be gone before the key is up again.
  await Promise.all([display.waitForEvent('close'), display.keyboard.press('Escape').catch(() => {})])

  const [again] = await Promise.all([page.context().waitForEvent('page'), button(page, 'باز کردن صفحهٔ دوم').click()])
  // What a narrow window cuts off is the end of the rows, not their times.
  await again.setViewportSize({ width: 600, height: 900 })
  const timeEdge = () =>
    again
      .locator('li > span')
      .first()
      .evaluate((time) => time.getBoundingClientRect().right)
  await expect.poll(timeEdge).toBeLessThan(600)

  // The customers of one business must not read the names of the other's.
  for (const { name } of [SAMPLE.businessB, SAMPLE.businessA]) {
    await button(page, 'تغییر مجموعه').click()
    await page.getByRole('menuitem', { name }).click()
    await again.getByRole('heading', { level: 1, name }).waitFor()
  }
  await Promise.all([again.waitForEvent('close'), button(page, 'بستن صفحهٔ دوم').click()])
})

test("home offers the desktop app's update, and says when it did not start", async () => {
  const preset = { update: '1.5.0', failing: ['install_update'] }
  const { page, shell } = await openOnDesktop(panel, '/home', { preset })
  const row = page.getByRole('button', { name: 'نسخهٔ ۱.۵.۰ آماده است. ورلا بسته و دوباره باز می‌شود.' })
  await row.click()
  await expect.poll(() => toastsOf(page)).toContain('به‌روزرسانی شروع نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.')
  await shell.change({ failing: [] })
  // Installing restarts the app and loads the page anew, so the load event is awaited from before
  // the click. The row is clicked a second time, which needs it to have outlived the refusal.
  await Promise.all([page.waitForEvent('load'), row.click()])
  expect((await shell.state()).versionName).toBe('1.5.0')
})

test("home offers the phone app's update in its store", async () => {
  // Set on the server before the app opens, so that home can offer the newer version from the
  // start.
  await panel.control.run(setStoreVersionCommand, { latest: 3 })
  const { page, shell } = await openOnPhone(panel, '/home', { preset: { channel: 'myket' } })
  await button(page, 'بعداً').click()
  await page.getByRole('button', { name: 'نسخهٔ ۱.۰.۲ در مایکت آماده است.' }).click()
  // The phone's shell does not install the update itself. It is handed an address in the store's
  // own scheme, to be opened outside the app.
  await expect.poll(async () => (await shell.state()).openedOutside).toMatch(/^myket:/)
})
