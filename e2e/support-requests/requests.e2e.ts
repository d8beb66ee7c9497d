/*
 * Covers support requests from the first message to the rating: pictures, lost answers, unread
 * marks, closing and reopening by a new request. The pages are used as a customer would, while
 * `panel.control.run` plays the support team and `panel.store` shows what was really filed. Much
 * of it turns on the `cut-after` fault, where the server does the work but its answer never
 * arrives, so pressing again must not file anything twice. Each test counts on fresh records, as
 * several file the same text.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { answerTicketCommand, resolveTicketCommand } from '@/server/areas/support-team'
import { tickets } from '@/server/records/support-tickets'
import { SAMPLE, TICKETS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { attachmentsOf, largePhotos, pdfFile, transparentPng } from './pictures'

const panel = setUpPanel()
/**
 * `as const` keeps the literal type, so the paths built from it below keep their shape as well.
 */
const API = `/workspaces/${SAMPLE.businessA.id}/support-tickets` as const
const TEXT = 'تقویم از صبح باز نشده است'

const chooser = (page: Page) => page.locator('input[type=file]')
/**
 * Limited to `main`, so that a link of the same name in the navigation is not taken for a row.
 */
const row = (page: Page, title: string) => page.locator('main').getByRole('link', { name: title })
const unreadDots = (page: Page) => page.getByRole('img', { name: 'پاسخ تازه' })
/**
 * Needs at least one ticket in the store, and takes the last in the list for the newest.
 */
const lastFiled = () => panel.store.list(tickets).at(-1)!

test('a request arrives once, with its photos upright, small and on white, and back skips the form', {
  timeout: 120_000,
}, async () => {
  const page = await panel.open('/support', PHONE)
  await row(page, TICKETS.answered.name).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('link', { name: 'درخواست تازه' }).tap()
  // Four characters with the spaces but two without: the padding must not make the text long
  // enough.
  await page.getByLabel('توضیح').fill(' نه ')
  expect(await button(page, 'ثبت درخواست').isDisabled()).toBe(true)
  await page.getByLabel('توضیح').fill(TEXT)

  const { photo, turned } = await largePhotos(page)
  // A mixed choice is not refused as a whole: the photo is attached, and the PDF only brings up
  // the notice.
  await chooser(page).setInputFiles([pdfFile(), photo])
  await button(page, 'حذف عکس').waitFor({ timeout: 40_000 })
  await page.getByText('فقط عکس می‌شود فرستاد (JPG، PNG یا WebP).').waitFor()
  // One photo is already there, so of these three only two fit. The form then holds `photo`,
  // `turned`, `photo`, and the button for adding more disappears.
  await chooser(page).setInputFiles([turned, photo, photo])
  await button(page, 'افزودن عکس').waitFor({ state: 'detached', timeout: 60_000 })
  expect(await button(page, 'حذف عکس').count()).toBe(3)
  expect(await seriousFindings(page)).toEqual([])

  // The hold keeps the first request open, so the second click of the double click falls while it
  // is under way.
  const slow = await panel.control.fault({ method: 'POST', path: API, do: 'hold' })
  await button(page, 'ثبت درخواست').dblclick()
  await button(page, 'در حال ثبت…').waitFor()
  await slow.clear()
  await page.getByRole('heading', { name: TEXT }).waitFor()
  expect(await panel.control.requests(`POST ${API}`)).toHaveLength(1)
  expect(addressOf(page)).toBe(`/support/${lastFiled().id}`)
  // Comparing with three times `true` checks the number of attachments together with their size.
  expect(lastFiled().messages[0]?.attachments.map(({ bytes }) => bytes <= 430_000)).toEqual([true, true, true])

  await chooser(page).setInputFiles(await transparentPng(page))
  await page.getByLabel('پاسخ', { exact: true }).fill('این هم یکی دیگر')
  await button(page, 'حذف عکس').waitFor()
  await button(page, 'ارسال').tap()
  await expect.poll(() => page.getByAltText('عکس پیوست').count()).toBe(4)
  // The order is that of sending: three photos from the request, then the picture of the reply.
  // The third is skipped, being the same file as the first.
  const [lying, upright, , transparent] = await attachmentsOf(page)
  expect(lying?.width).toBeLessThan(1600)
  // The turned photo must have the sides of the lying one swapped, with the red edge on top and
  // the blue one below. Ignoring the Exif orientation would leave it lying.
  expect(upright).toEqual({ width: lying?.height, height: lying?.width, top: 'f00', bottom: '00f' })
  // Nothing was drawn on this picture, so white at both edges means the transparent parts were
  // filled with white and did not turn black.
  expect(transparent).toEqual({ width: 300, height: 150, top: 'fff', bottom: 'fff' })
  expect(await page.getByLabel('پاسخ', { exact: true }).inputValue()).toBe('')
  expect(await button(page, 'حذف عکس').count()).toBe(0)

  // One step back reaches the list, so the form has left no entry of its own behind the new
  // request.
  await page.goBack()
  await row(page, TEXT).waitFor()
  expect(addressOf(page)).toBe('/support')
})

test('a refused or lost request keeps its text and picture, and leaving with them asks first', async () => {
  const page = await panel.open('/support/new?source=error_page&ref=a1-b2&route=/calendar')
  await page.getByText('جزئیات خطا همراه درخواست فرستاده می‌شود.').waitFor()
  // Nothing was clicked before, so the text arrives only if the form has put the focus in its
  // field by itself.
  await page.keyboard.insertText(TEXT)
  await chooser(page).setInputFiles(await transparentPng(page))
  await button(page, 'حذف عکس').waitFor()

  await panel.control.fault({ method: 'POST', path: API, do: 'cut-after' })
  await button(page, 'ثبت درخواست').click()
  await page.locator('[data-slot=alert][data-variant=destructive]').waitFor()
  // The request is filed although the page reports a failure. `ref` from the address ends up as
  // `sentryEventId`, and `route` inside the same `context`.
  expect(lastFiled()).toMatchObject({ source: 'error_page', context: { route: '/calendar', sentryEventId: 'a1-b2' } })

  // The second press finds the request that the first one has filed.
  await button(page, 'ثبت درخواست').click()
  await page.getByRole('heading', { name: TEXT }).waitFor()
  expect(panel.store.list(tickets, { title: TEXT })).toHaveLength(1)

  const api = await panel.api()
  // With the request filed above these four make five, which is the day's limit, so the next one
  // is refused.
  for (let more = 0; more < 4; more++) await api(`POST ${API}`, { body: 'یکی دیگر' })
  await page.goto('/support/new')
  await page.getByLabel('توضیح').fill(TEXT)
  await chooser(page).setInputFiles(await transparentPng(page))
  await button(page, 'حذف عکس').waitFor()
  await button(page, 'ثبت درخواست').click()
  await page.getByText('امروز ۵ درخواست ثبت کرده‌اید.').waitFor()
  expect([await page.getByLabel('توضیح').inputValue(), await button(page, 'حذف عکس').count()]).toEqual([TEXT, 1])
  // The refusal is told in the form alone, not a second time as a toast.
  expect(await toastsOf(page)).toEqual([])

  await page.getByRole('link', { name: 'تقویم' }).click()
  await button(page, 'خروج بدون ذخیره').waitFor()
})

test('what is corrected after a lost request becomes its next message, and only one', async () => {
  const page = await panel.open('/support/new')
  const failure = page.locator('[data-slot=alert][data-variant=destructive]')
  const replies = () => panel.control.requests(`POST ${API}/:id/messages`)
  await panel.control.fault({ method: 'POST', path: API, do: 'cut-after' })
  // Both answers get lost: that of the new request, and that of the message which carries the
  // correction.
  await panel.control.fault({ method: 'POST', path: `${API}/:id/messages`, do: 'cut-after' })
  await page.getByLabel('توضیح').fill(TEXT)
  await button(page, 'ثبت درخواست').click()
  await failure.waitFor()
  await page.getByLabel('توضیح').fill(`${TEXT}!`)
  await button(page, 'ثبت درخواست').click()
  // The alert of the first press may still be standing, so waiting for it alone could end too
  // early. The counted request shows that the second press has been sent.
  await expect.poll(replies).toHaveLength(1)
  await failure.waitFor()
  // The third press finds both the request and its correction on the server. It opens the thread
  // without sending the message again, so the count below stays at one.
  await button(page, 'ثبت درخواست').click()
  await page.getByRole('heading', { name: TEXT }).waitFor()
  await page.getByText(`${TEXT}!`, { exact: true }).waitFor()
  expect(await replies()).toHaveLength(1)
})

test("the team's answer is unread until it is opened, and a request closed meanwhile is rated", async () => {
  const page = await panel.open('/tools', PHONE)
  await button(page, 'پشتیبانی').tap()
  await page.getByRole('img', { name: '۲ درخواست باز' }).tap()
  await unreadDots(page).waitFor()
  expect(await row(page, TICKETS.answered.name).innerText()).toContain('منتظر پاسخ شما')

  // Only the picture fails. The thread still opens, and opening it is what removes the unread dot.
  await panel.control.fault({ path: `${API}/:id/attachments/:image`, do: 'status', status: 500 })
  await row(page, TICKETS.answered.name).tap()
  await page.getByText('عکس باز نشد').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.goBack()
  await row(page, TICKETS.answered.name).waitFor()
  await expect.poll(() => unreadDots(page).count()).toBe(0)

  await panel.control.run(answerTicketCommand, { text: 'پیدایش کردیم.' })
  await row(page, TICKETS.answered.name).tap()
  await page.getByText('پیدایش کردیم.', { exact: true }).waitFor()
  // The picture that failed on the first visit is loaded again on this one.
  await page.getByAltText('عکس پیوست').waitFor()

  const reply = page.getByLabel('پاسخ', { exact: true })
  await reply.fill('ممنون از شما')
  await panel.control.fault({ path: `${API}/:id/messages`, do: 'status', status: 500 })
  await button(page, 'ارسال').tap()
  await page.locator('[data-slot=field-error]').waitFor()
  // A failed reply must keep its text, because the next press sends it as it stands.
  expect(await reply.inputValue()).toBe('ممنون از شما')

  // The request is closed while the page still shows the reply form, so the press below is the
  // first to learn of it.
  await panel.control.run(resolveTicketCommand, {})
  // Not by `tap`: two within half a second are a double tap, which the panel takes for one.
  await button(page, 'ارسال').click()
  await page.getByText('این درخواست بسته شده است.').waitFor()
  // The first rating fails and must not lock the choice: the other answer can still be given, and
  // is the one stored.
  await panel.control.fault({ path: `${API}/:id/rating`, do: 'status', status: 500 })
  await button(page, 'نه').tap()
  await page.locator('[data-slot=field-error]').waitFor()
  await button(page, 'بله').tap()
  await page.getByText('ممنون از نظرتان.').waitFor()
  expect(panel.store.linked(tickets, TICKETS.answered.id).rating).toBe('up')
})

test('an attachment with a script in it is a picture and nothing more, also in a tab of its own', async () => {
  const page = await panel.newTab()
  // If the script ran, it would leave `data-ran` on the root element of its document, which the
  // last check looks for.
  const body = `<svg xmlns="http://www.w3.org/2000/svg" width="60" height="40">
    <rect width="60" height="40" fill="red"/>
    <script>document.documentElement.setAttribute('data-ran', localStorage.length)</script></svg>`
  // Set before the page is opened, so that the thread's own picture request already gets this SVG.
  await page.route('**/attachments/*', (route) => route.fulfill({ contentType: 'image/svg+xml', body }))
  await page.goto(`/support/${TICKETS.answered.id}`)

  // The wait for the new tab starts before the click, which could otherwise open it unnoticed.
  const opened = page.waitForEvent('popup')
  await page.getByAltText('عکس پیوست').click()
  const tab = await opened
  const size = () => tab.locator('img').evaluate((image: HTMLImageElement) => image.naturalWidth)
  // A width of 60 proves that the SVG was loaded and drawn. Only after that does a missing mark
  // mean that its script did not run.
  await expect.poll(size).toBe(60)
  expect(await tab.locator('[data-ran]').count()).toBe(0)
})

test('a request is answered, closed while a reply is being written, and taken up again without retyping a word', async () => {
  const page = await panel.open('/support', PHONE)
  await row(page, TICKETS.answered.name).waitFor()
  await page.getByRole('link', { name: 'درخواست تازه' }).tap()
  await page.getByLabel('توضیح').waitFor()
  // The answer arrives while the form covers the list. One dot was there already, so going back
  // must show two.
  await panel.control.run(answerTicketCommand, { number: panel.store.linked(tickets, TICKETS.knownProblem.id).number })
  await page.goBack()
  await expect.poll(() => unreadDots(page).count()).toBe(2)

  await row(page, TICKETS.answered.name).tap()
  await page.getByLabel('پاسخ', { exact: true }).fill(TEXT)
  await chooser(page).setInputFiles(await transparentPng(page))
  await button(page, 'حذف عکس').waitFor()
  // Closed from the team's side while text and picture are still unsent. The page notices once
  // `comeBack` has run.
  await panel.control.run(resolveTicketCommand, {
    number: panel.store.linked(tickets, TICKETS.answered.id).number,
  })
  await comeBack(page)
  await page.getByText('پاسخی که نوشته‌اید در درخواست تازه می‌آید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'نه').tap()
  await page.getByText('ممنون از نظرتان.').waitFor()

  await page.getByRole('link', { name: 'درخواست تازه' }).tap()
  // The unsent reply becomes the text of the new request. The single empty object in the last
  // check stands for one attachment with any content, so the picture came along too.
  await expect.poll(() => page.getByLabel('توضیح').inputValue()).toBe(TEXT)
  await button(page, 'ثبت درخواست').tap()
  await page.getByRole('heading', { name: TEXT }).waitFor()
  expect(lastFiled().messages).toMatchObject([{ body: TEXT, attachments: [{}] }])
})

test('a reply whose answer was lost is sent once, also by a second press', async () => {
  const { id } = TICKETS.answered
  const page = await panel.open(`/support/${id}`)
  const reply = page.getByLabel('پاسخ', { exact: true })
  await reply.fill(TEXT)
  await panel.control.fault({ method: 'POST', path: `${API}/${id}/messages`, do: 'cut-after' })
  // Reading the thread fails as well, so the page cannot find out whether the reply arrived and
  // has to report the lost connection.
  const lineIsDown = await panel.control.fault({ method: 'GET', path: `${API}/${id}`, do: 'cut-before' })
  await button(page, 'ارسال').click()
  await page.getByText('به سرور ورلا وصل نشدیم.').waitFor()
  await lineIsDown.clear()
  // The reply is already stored. With the thread readable again this press must discover that,
  // empty the field and add no second copy.
  await button(page, 'ارسال').click()
  await expect.poll(() => reply.inputValue()).toBe('')
  expect(panel.store.linked(tickets, id).messages.filter(({ body }) => body === TEXT)).toHaveLength(1)
})

test('a thread that failed to load is tried again', async () => {
  const page = await panel.newTab()
  // Set in a blank tab before the first load. It strikes once, so trying again succeeds without a
  // `clear()`.
  await panel.control.fault({ path: `${API}/:id`, do: 'status', status: 500 })
  await page.goto(`/support/${TICKETS.knownProblem.id}`)
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('۳ نفر دیگر هم گزارش داده‌اند').waitFor()
  await page.getByText(`${SAMPLE.admin.fullName} ثبت کرده است`).waitFor()
})

test("another business's request is not found, and leads to the own list", async () => {
  // The request belongs to business A but is opened in business B, where it must look as if it did
  // not exist.
  const page = await panel.open(`/support/${TICKETS.answered.id}`, { workspaceId: SAMPLE.businessB.id })
  await page.getByText('این درخواست پیدا نشد.').waitFor()

  // Set only now, so that it strikes the list behind the link and not the page just shown.
  await panel.control.fault({ path: '/workspaces/:id/support-tickets', do: 'status', status: 500 })
  await row(page, 'درخواست‌های پشتیبانی').click()
  await page.getByText('فهرست درخواست‌ها باز نشد.').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('هنوز درخواستی ثبت نکرده‌اید').waitFor()
  expect(await page.getByRole('link', { name: 'درخواست تازه' }).count()).toBe(1)
})
