/*
 * Drives the review inbox and the public page in a browser, and checks what the user sees against
 * the request bodies and the records in the store. The tests share one panel: it opens signed-in
 * pages, cuts chosen requests and logs what was sent. Cards are found by a piece of their comment,
 * so the sample data must keep that text in one card only. Where a request is cut, the test
 * expects either an error with the form still open or a success that the store bears out.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { reviews } from '@/server/records/reviews'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const INBOX = '/tools/surveys/reviews'
/**
 * A route pattern, not an address: faults match on it, and the request log is asked for it with
 * the method in front.
 */
const MODERATE = '/workspace/:id/reviews/:review/moderate'
/** From the comment of a review of 2 that waits for the owner. */
const POOR = 'چهل دقیقه منتظر ماندم'

const cards = (page: Page) => page.getByRole('list', { name: 'نظر مشتری‌ها' }).getByRole('listitem')
/**
 * A locator is looked up anew at each use, so the same call still finds the card after its state
 * or buttons have changed.
 */
const cardOf = (page: Page, comment: string) => cards(page).filter({ hasText: comment })

/**
 * The menu is opened inside the card, but the action is looked up on the whole page, so only one
 * menu may be open at a time.
 */
async function chooseFor(page: Page, comment: string, action: string) {
  await cardOf(page, comment).getByRole('button', { name: 'بیشتر' }).click()
  await button(page, action).click()
}

test('hiding a poor review takes a reason and a second press', async () => {
  const page = await panel.open(INBOX, PHONE)
  // The label carries the number waiting: ۲ here must agree with the two cards counted next, and
  // it drops to ۱ once one is hidden.
  await button(page, 'در انتظار انتشار ۲').click()
  await expect.poll(() => cards(page).count()).toBe(2)
  expect(await seriousFindings(page)).toEqual([])

  await chooseFor(page, POOR, 'پنهان کردن')
  const hide = button(page, 'پنهان کردن نظر')
  // No reason is chosen yet, so this press must end in the alert without a request; the count of
  // one further down covers it.
  await hide.click()
  await page.getByRole('alert').getByText('دلیل پنهان کردن را انتخاب کنید.').waitFor()
  await page.getByRole('radio', { name: 'تکراری' }).click()
  await hide.click()
  const warning = page.getByRole('status').getByText('صفحه‌ای که نظر کم ندارد، برای مشتری کمتر باورکردنی است.')
  await warning.waitFor()
  // The second half of a double tap acknowledges nothing.
  await page.mouse.down({ clickCount: 2 })
  // The mouse has not moved since the last click, so a bare down and up act where it landed, and
  // clickCount 2 marks them as the second click of a pair.
  await page.mouse.up({ clickCount: 2 })
  expect(await seriousFindings(page)).toEqual([])
  // One request in all: the press with a reason. The press without one and the double tap sent
  // nothing.
  expect(await panel.control.requests(`POST ${MODERATE}`)).toHaveLength(1)

  // Set only now, so that the first request reaches the server and brings back the warning, and
  // the acknowledged one is cut.
  await panel.control.fault({ path: MODERATE, do: 'cut-before' })
  await hide.click()
  await page.getByRole('dialog').getByRole('alert').waitFor()
  await hide.click()
  await expect.poll(() => toastsOf(page)).toEqual(['نظر پنهان شد'])
  await button(page, 'در انتظار انتشار ۱').waitFor()
  await cardOf(page, POOR).getByText('پنهان · تکراری').waitFor()
  // Only the first and last bodies are compared, which leaves open how often the cut request was
  // tried in between.
  const sent = (await panel.control.requests(`POST ${MODERATE}`)).map(({ body }) => body)
  expect([sent[0], sent.at(-1)]).toEqual([
    { action: 'hide', reason: 'duplicate' },
    { action: 'hide', reason: 'duplicate', acknowledgedWarning: true },
  ])

  // The reason and the warning of the last opening are gone.
  await chooseFor(page, POOR, 'نمایش دوباره')
  await page.getByText('نظر از پنهان بیرون می‌آید').waitFor()
  await panel.control.fault({ path: MODERATE, do: 'cut-after' })
  await button(page, 'نمایش دوباره').last().click()
  // The toast about hiding may still be on screen, hence toContain and not toEqual.
  await expect.poll(() => toastsOf(page)).toContain('نظر از پنهان درآمد')
  await button(page, 'در انتظار انتشار ۲').waitFor()
  expect((await panel.control.requests(`POST ${MODERATE}`)).at(-1)?.body).toEqual({ action: 'unhide' })
})

test('a review that a colleague has hidden meanwhile is not called published', async () => {
  const page = await panel.open(INBOX, PHONE)
  await chooseFor(page, POOR, 'منتشر کردن')
  // The answers are searched as JSON text, so it does not matter which answer holds the comment.
  const review = panel.store.list(reviews).find(({ answers }) => JSON.stringify(answers).includes(POOR))!
  // Written straight to the store after the dialog has opened, so the page still believes that the
  // review is waiting.
  panel.store.put(reviews, { ...review, publishState: 'hidden' })
  await panel.control.fault({ path: MODERATE, do: 'cut-before' })
  await button(page, 'منتشر کردن نظر').click()
  await page.getByRole('dialog').getByRole('alert').waitFor()
  // This reads the toasts once, without polling. It means something only after the alert, when the
  // attempt is over.
  expect(await toastsOf(page)).toEqual([])
})

test('a reply is written and deleted, a follow-up noted, and each returns to the inbox', async () => {
  const page = await panel.open(INBOX)
  const summary = page.locator('[data-slot=review-summary-strip]')
  // Kept to show later that the summary changed with the reply, without tying the test to its
  // wording.
  const before = await summary.innerText()
  await cardOf(page, POOR).getByRole('button', { name: 'ثبت پاسخ' }).click()
  await page.getByLabel('متن پاسخ').fill(' ببخشید که معطل شدید. ')
  expect(await seriousFindings(page)).toEqual([])

  // Two cuts but only two presses: the reply gets through only on a third request, so a cut one
  // has to be repeated without a press.
  await panel.control.fault({ path: '/workspace/:id/reviews/:review/reply', do: 'cut-before', times: 2 })
  await button(page, 'ثبت پاسخ').click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await button(page, 'ثبت پاسخ').click()
  await cardOf(page, POOR).getByText('ببخشید که معطل شدید.').waitFor()
  await expect.poll(() => summary.innerText()).not.toBe(before)

  await cardOf(page, POOR).getByRole('button', { name: 'ویرایش پاسخ' }).click()
  await page.getByLabel('متن پاسخ').fill('متنی که ذخیره نمی‌شود')
  // Without exact, the name would also match longer ones that contain it.
  await page.getByRole('link', { name: 'مشتری‌ها', exact: true }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'انصراف' }).click()
  // The next dialog is looked up by role alone, so this one must be gone first, or the lookup
  // could hit it.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await button(page, 'حذف پاسخ').click()
  await page.getByRole('dialog').getByRole('button', { name: 'حذف پاسخ' }).click()
  await cardOf(page, POOR).getByRole('button', { name: 'ثبت پاسخ' }).waitFor()

  await chooseFor(page, POOR, 'پیگیری')
  await page.getByRole('radio', { name: 'حل شد' }).click()
  // A note of nothing but spaces counts as no note: the card must not show the word for it
  // afterwards.
  await page.getByLabel('یادداشت (اختیاری)').fill('  ')
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'ذخیرهٔ پیگیری').click()
  await cardOf(page, POOR).getByText('پیگیری: حل شد').waitFor()
  expect(await cardOf(page, POOR).innerText()).not.toContain('یادداشت')
})

test('the reviews leave the public page with their switch, and come back with it', async () => {
  const page = await panel.open('/tools/surveys/settings', PHONE)
  // The visitor has a tab of their own and no user, so the public page is seen as a stranger sees
  // it while the owner's page stays open.
  const visitor = await panel.newTab({ ...PHONE, as: null })
  const section = visitor.locator('#page-reviews')
  // Each visit loads the page afresh and waits for its heading. The counts of zero below do not
  // wait, and would also pass on a page that is still empty.
  const visit = async () => {
    await visitor.goto(`/w/${SAMPLE.slug}`)
    await visitor.getByRole('heading', { level: 1 }).waitFor()
  }
  await visit()
  await section.getByText('وقت‌شناسی').waitFor()
  expect(await seriousFindings(visitor)).toEqual([])

  const shown = page.getByRole('switch', { name: 'نظر مشتری‌ها روی صفحه' })
  await shown.click()
  // The notice has to appear before the next visit, or the visitor could load the page before the
  // switch has taken effect.
  await page.getByText('خاموش است؛ صفحه بخش نظر ندارد.').waitFor()
  await visit()
  expect([await section.count(), await visitor.locator('.facts').getByText('نظر').count()]).toEqual([0, 0])

  await shown.click()
  await page.getByText('با سه نظر منتشرشده، بخش نظرها روی صفحه دیده می‌شود.').waitFor()
  await visit()
  await section.waitFor()
})

test('back from the inbox leads staff out of it', async () => {
  const page = await panel.open(INBOX, { ...PHONE, as: SAMPLE.staff })
  await cards(page).first().waitFor()
  // tap needs a browser context with touch, which the options of PHONE have to provide.
  await button(page, 'بازگشت').tap()
  // The pattern is tied to the end of the address: /tools and /tools/ match,
  // /tools/surveys/reviews does not.
  await page.waitForURL(/\/tools\/?$/)
})

test('staff are sent to the inbox, where they page and filter by score but change nothing', async () => {
  const page = await panel.newTab({ ...PHONE, as: SAMPLE.staff })
  // Runs before the page's own scripts on each load, so it must be added before goto. The stored
  // state must not narrow the list for staff, who are offered no choice of state: all 40 cards
  // have to come.
  await page.addInitScript(() => sessionStorage.setItem('survey-reviews-filter', '{"state":"hidden"}'))
  await page.goto('/tools/surveys')
  await page.waitForURL(INBOX)
  await page.goto('/tools/surveys/settings')
  await button(page, 'نظرهای بیشتر').click()
  await expect.poll(() => cards(page).count()).toBe(40)
  expect(await button(page, 'بیشتر').count()).toBe(0)

  await button(page, 'فیلتر').click()
  await page.getByRole('radio', { name: 'امتیاز ۲' }).waitFor()
  // One group of radios means that score is the only thing staff can filter by.
  expect(await page.getByRole('radiogroup').count()).toBe(1)
  await page.getByRole('radio', { name: 'امتیاز ۲' }).click()
  await button(page, 'فیلتر · امتیاز ۲').waitFor()
  await expect.poll(() => cards(page).count()).toBe(1)
})
