/*
 * Drives the survey builder, its question pages, preview and report through a real browser against
 * the local server. Each test opens the panel from the freshly reset seed, acts as a person would,
 * and checks the screen, the address, the server's log of requests or the store. Faults set on the
 * server stand for failed and lost answers. The last two tests fill in the same survey, once by
 * touch and once by keyboard, and share one check of the answers.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { SurveyRecord } from '@/features/surveys/model/survey'
import type { SurveyQuestion } from '@/features/surveys/model/survey-definition'
import { reviews } from '@/server/records/reviews'
import { surveys } from '@/server/records/surveys'
import { SAMPLE, SURVEYS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const LIST = '/tools/surveys'
/**
 * The route with its parameter names, as faults and the request log take it, not an address to
 * open.
 */
const SURVEY = '/workspace/:workspaceId/surveys/:id'
const ACTIVE_BUILDER = `${LIST}/builder?id=${SURVEYS.active.id}`

/**
 * Kept to the dialog because the page behind can have a button of the same name, such as the one
 * that makes a survey. Unlike `button`, it also accepts a part of the name.
 */
const sheetButton = (page: Page, name: string | RegExp) => page.getByRole('dialog').getByRole('button', { name })
const nameField = (page: Page) => page.getByLabel('عنوان نظرسنجی')
const questionRows = (page: Page) => page.locator('[data-slot=survey-question-row]')
/**
 * Polls, as a toast comes some time after the press that causes it.
 */
const toastShows = (page: Page, text: string) => expect.poll(() => toastsOf(page)).toContain(text)
const sheetIsGone = (page: Page) => page.getByRole('dialog').waitFor({ state: 'detached' })

// The second round is dark as well as wide, so the accessibility checks measure the colours of
// both themes.
test.each([
  ['phone', PHONE],
  ['desk', { ...DESKTOP, theme: 'dark' } as const],
])('on the %s a first survey is made from a template, given a question and published', async (_, device) => {
  const page = await panel.open(LIST, { ...device, workspaceId: SAMPLE.businessB.id })
  await page.getByText('بعد از هر نوبت نظر مشتری را بپرسید').waitFor()
  await button(page, 'شروع').click()
  // A checked template means that the choices have arrived; checked earlier, the sheet would still
  // be incomplete.
  await page.getByRole('radio', { checked: true }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await sheetButton(page, 'ساخت نظرسنجی').click()
  // The name that the template gave is kept to find the survey's row in the list after going back.
  const name = await nameField(page).inputValue()
  const builder = addressOf(page)

  await page.goBack()
  const row = page.getByRole('link', { name })
  await row.getByText('پیش‌نویس').waitFor()
  // Going back from the new survey must not bring back the dialog that made it.
  expect(await page.getByRole('dialog').count()).toBe(0)
  expect(await seriousFindings(page)).toEqual([])
  await row.click()

  await button(page, 'افزودن سؤال').click()
  await sheetButton(page, /^جدول امتیاز/).click()
  await page.getByLabel('متن ردیف ۱').fill('نظافت')
  await page.getByLabel('متن ردیف ۲').fill('آرامش')
  // Pressed with both rows filled but no question text, so that the error is about the text alone.
  await button(page, 'افزودن سؤال').click()
  await page.getByRole('alert').getByText('متن سؤال را بنویسید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByLabel('متن سؤال').fill('سالن چطور بود؟')
  await button(page, 'افزودن سؤال').click()
  await toastShows(page, 'سؤال اضافه شد')
  await questionRows(page).last().getByText('سالن چطور بود؟').waitFor()
  // Adding the question leads back to the same builder address, not to a copy of it.
  expect(addressOf(page)).toBe(builder)

  // Forgets the requests made so far, so that the two empty lists below speak for the refused
  // publish alone.
  await panel.control.clearRequests()
  // A lone space has to count as no name.
  await nameField(page).fill(' ')
  await button(page, 'انتشار نظرسنجی').click()
  await page.getByRole('alert').getByText('نام نظرسنجی را بنویسید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  expect(await panel.control.requests(`PUT ${SURVEY}/draft`)).toEqual([])
  expect(await panel.control.requests(`POST ${SURVEY}/publish`)).toEqual([])

  await nameField(page).fill('نظر شما')
  // The publish takes effect but its answer is lost. The panel must find out and still report
  // success.
  await panel.control.fault({ path: `${SURVEY}/publish`, do: 'cut-after' })
  await button(page, 'انتشار نظرسنجی').click()
  await toastShows(page, 'نظرسنجی منتشر شد')
  await page.getByRole('link', { name: 'نظر شما' }).getByText('فعال').waitFor()
  expect(addressOf(page)).toBe(LIST)

  await page.getByRole('link', { name: 'تنظیمات نظرسنجی' }).click()
  await page.getByRole('switch', { name: 'نظرسنجی بعد از نوبت' }).click()
  // Once switched on, the survey after a visit is the one just published, without anybody choosing
  // it.
  await page.getByRole('button', { name: 'کدام نظرسنجی' }).getByText('نظر شما').waitFor()
})

test('unsaved edits outlast archiving and its undo, hold the report back, and are saved for the preview', async () => {
  const page = await panel.open(ACTIVE_BUILDER, PHONE)
  await page.getByRole('button', { name: /^متن امتیاز کلی/ }).click()
  // The preview below fills in the business's name and drops the customer's together with the
  // space before it, so the text ends in "راضی بودید؟".
  await page.getByLabel('متن سؤال').fill('از {workspace} راضی بودید {first_name}؟')
  await sheetButton(page, 'ذخیرهٔ امتیاز کلی').click()
  await sheetIsGone(page)

  await button(page, 'بیشتر').click()
  await sheetButton(page, 'بایگانی نظرسنجی').click()
  await button(page, 'خروج از بایگانی').waitFor()
  await button(page, 'برگرداندن').click()
  // The undo must bring back the survey as it was, still taking answers.
  await page.getByRole('switch', { name: 'دریافت پاسخ', checked: true }).waitFor()

  await page.getByRole('link', { name: 'گزارش نظرسنجی' }).click()
  // With edits unsaved, the way to the report asks first. Cancelling stays in the builder with the
  // edits kept.
  await sheetButton(page, 'انصراف').click()
  await sheetIsGone(page)
  // The preview asks nothing: it saves the draft on the way, which is why the save button is
  // disabled after the return.
  await page.getByRole('link', { name: 'پیش‌نمایش' }).click()
  await page.getByRole('heading', { name: `از ${SAMPLE.businessA.name} راضی بودید؟` }).waitFor()

  await page.goBack()
  await page.getByText('تغییرهای این نظرسنجی هنوز منتشر نشده است.').waitFor()
  expect(await button(page, 'ذخیرهٔ پیش‌نویس').isDisabled()).toBe(true)
})

test('a question moves by keyboard, stays when its deletion fails, and once deleted is out of the history', async () => {
  const page = await panel.open(LIST, DESKTOP)
  await page.getByRole('link', { name: SURVEYS.active.name }).click()
  // The locator is looked up anew at each use, so after the move it would mean another question.
  // The title is therefore read before.
  const moveUp = questionRows(page)
    .nth(1)
    .getByRole('button', { name: /^بالا بردن/ })
  // The label is "بالا بردن " followed by the question's title; without that prefix, the title is
  // left.
  const title = (await moveUp.getAttribute('aria-label'))?.replace('بالا بردن ', '') ?? ''
  const count = await questionRows(page).count()
  await moveUp.press('Enter')
  // The question is now first and cannot go higher, so the focus passes to its button for moving
  // down instead of getting lost.
  expect(await page.locator(':focus').getAttribute('aria-label')).toBe(`پایین بردن ${title}`)

  await questionRows(page).first().getByText(title).click()
  expect(await page.getByLabel('متن سؤال').inputValue()).toBe(title)
  expect(await button(page, 'ذخیرهٔ سؤال').isDisabled()).toBe(true)

  // The fault is spent on the first deletion, so the same presses succeed the second time.
  await panel.control.fault({ method: 'PUT', path: `${SURVEY}/draft`, do: 'status', status: 500 })
  await button(page, 'حذف سؤال').click()
  await sheetButton(page, 'حذف سؤال').click()
  await sheetIsGone(page)
  await page.locator('[data-sonner-toast][data-type=error]').waitFor()
  expect(addressOf(page)).toContain('/question')

  await button(page, 'حذف سؤال').click()
  await sheetButton(page, 'حذف سؤال').click()
  await toastShows(page, 'سؤال حذف شد')
  await expect.poll(() => questionRows(page).count()).toBe(count - 1)
  // One step back reaches the list: neither the deleted question's page nor a second builder entry
  // may lie in between.
  await page.goBack()
  await expect.poll(() => addressOf(page)).toBe(LIST)
})

test('without templates a blank survey is still made, and a failed try keeps the dialog and its choice', async () => {
  const page = await panel.open(LIST, PHONE)
  // Both faults must be in place before the dialog opens and asks for the templates.
  await panel.control.fault({ path: '/workspace/:workspaceId/survey-templates', do: 'status', status: 500 })
  await panel.control.fault({ method: 'POST', path: '/workspace/:workspaceId/surveys', do: 'status', status: 500 })
  await button(page, 'ساخت نظرسنجی').click()
  await page.getByText('نمونه‌ها دریافت نشد؛ از نظرسنجی خالی شروع کنید.').waitFor()
  // The locator fails on more than one match, so this also shows that the blank survey is the sole
  // choice.
  await page.getByRole('radio').click()
  await sheetButton(page, 'ساخت نظرسنجی').click()
  await page.locator('[data-sonner-toast][data-type=error]').waitFor()
  // Pressed again without choosing again, which works only if the dialog and its choice outlived
  // the failure.
  await sheetButton(page, 'ساخت نظرسنجی').click()
  expect(await nameField(page).inputValue()).toBe('نظرسنجی تازه')
})

test('a survey that is edited on two devices in turn loses nothing', async () => {
  const builder = `${LIST}/builder?id=${SURVEYS.draft.id}`
  // Each `open` has a browser profile of its own, so the two pages share nothing but the server.
  const [desk, phone] = [await panel.open(builder, DESKTOP), await panel.open(builder, PHONE)]
  await Promise.all([desk, phone].map((page) => nameField(page).waitFor()))
  const count = await questionRows(phone).count()

  // Left unsaved on purpose: the question from the phone must join this edit and not replace it.
  await nameField(desk).fill('از میز')
  await button(phone, 'افزودن سؤال').click()
  await sheetButton(phone, /^متن/).click()
  await phone.getByLabel('متن سؤال').fill('از گوشی')
  await button(phone, 'افزودن سؤال').click()
  await toastShows(phone, 'سؤال اضافه شد')

  // Looking at the tab again makes it read the survey anew, as if a minute had passed.
  await comeBack(desk)
  await questionRows(desk).getByText('از گوشی').waitFor()
  await button(desk, 'ذخیرهٔ پیش‌نویس').click()
  await toastShows(desk, 'پیش‌نویس ذخیره شد')

  await comeBack(phone)
  await expect.poll(() => nameField(phone).inputValue()).toBe('از میز')
  // Exactly one more in the store: the question was neither lost nor saved twice by the desk's
  // draft.
  expect(panel.store.linked(surveys, SURVEYS.draft.id).draft.questions).toHaveLength(count + 1)
})

// The ids are functions because this table is built before `beforeAll` has started the server,
// when `panel.store` cannot be read yet.
test.each([
  ['builder', () => SURVEYS.active.id, LIST],
  ['report', () => SURVEYS.active.id, LIST],
  ['reply', () => panel.store.list(reviews)[0]?.id, LIST],
])('a change of business leads from the page "%s" to one that is there too', async (name, idOf, expected) => {
  const page = await panel.open(`${LIST}/${name}?id=${idOf()}`)
  // Waits for the page's own content, so that the change of business does not overtake its
  // loading.
  await page.locator('main').getByRole('button').first().waitFor()
  await button(page, 'تغییر مجموعه').click()
  await page.getByText(SAMPLE.businessB.name).click()
  await expect.poll(() => addressOf(page)).toBe(expected)
})

test('a survey that was made or switched off without an answer is shown as the server has it', async () => {
  const page = await panel.open(LIST, DESKTOP)
  const rows = page.locator('main a[href*="/builder"]')
  await rows.first().waitFor()
  const count = await rows.count()
  // The survey is made but the answer never arrives, so the new row can only come from reading the
  // list again.
  await panel.control.fault({ method: 'POST', path: '/workspace/:workspaceId/surveys', do: 'cut-after' })
  await button(page, 'ساخت نظرسنجی').click()
  await sheetButton(page, 'ساخت نظرسنجی').click()
  await expect.poll(() => rows.count()).toBe(count + 1)
  // Without an answer the dialog stays open, and it has to be closed before the list can be used.
  await sheetButton(page, 'انصراف').click()
  await sheetIsGone(page)

  const active = page.locator(`main a[href="${ACTIVE_BUILDER}"]`)
  await active.click()
  await panel.control.fault({ method: 'PATCH', path: SURVEY, do: 'cut-after' })
  await page.getByRole('switch', { name: 'دریافت پاسخ' }).click()
  await page.getByRole('switch', { name: 'دریافت پاسخ', checked: false }).waitFor()
  await page.goBack()
  // The list must agree with the server too, not just the switch that was pressed.
  await active.getByText('متوقف').waitFor()
})

test('a report that was read before a publish then names the new question', async () => {
  const page = await panel.open(ACTIVE_BUILDER, DESKTOP)
  const report = page.getByRole('link', { name: 'گزارش نظرسنجی' })
  await report.click()
  // Makes sure the panel has really read the old report; otherwise the later visit would prove
  // nothing about renewing it.
  await page.getByText('از ۶۰ نظر').waitFor()
  await page.goBack()
  await button(page, 'افزودن سؤال').click()
  await sheetButton(page, /^تاریخ/).click()
  await page.getByLabel('متن سؤال').fill('نوبت بعد کی باشد؟')
  await button(page, 'افزودن سؤال').click()
  await button(page, 'انتشار تغییرها').click()
  await page.getByRole('link', { name: SURVEYS.active.name }).click()
  await report.click()
  await page.getByText('نوبت بعد کی باشد؟').waitFor()
})

test('an admin who opens the builder lands on the reviews', async () => {
  const page = await panel.open(ACTIVE_BUILDER, { ...PHONE, as: SAMPLE.admin })
  await expect.poll(() => addressOf(page)).toBe(`${LIST}/reviews`)
  // The log is cleared before the first load, so an empty list means that the admin was sent on
  // before the survey was asked for.
  expect(await panel.control.requests(`GET ${SURVEY}`)).toEqual([])
})

/**
 * The ids count from zero: the prefix "r_" with two labels gives "r_0" and "r_1".
 */
const labelled = (prefix: string, ...labels: string[]) => labels.map((label, at) => ({ id: prefix + at, label }))

/**
 * The order matters to both tests below: the keyboard walks through it with Tab, and the shared
 * check expects the answers in it. The first question depends on the overall score, which the
 * definition holds apart from this list: a score of 2 shows it, a score of 4 hides it.
 */
const EVERY_KIND: SurveyQuestion[] = [
  { id: 'q_why', type: 'text', title: 'چه چیزی بهتر شود؟', visibleIf: { q: 'q_overall', op: 'lte', value: 3 } },
  { id: 'q_rating', type: 'rating', title: 'برخورد', allowNa: true },
  { id: 'q_matrix', type: 'rating_matrix', title: 'سالن', rows: labelled('r_', 'نظافت', 'آرامش') },
  { id: 'q_nps', type: 'nps', title: 'معرفی', labels: { low: 'هرگز', high: 'حتماً' } },
  { id: 'q_single', type: 'single', title: 'آشنایی', choices: labelled('c_', 'دوستان', 'تابلو'), allowOther: true },
  { id: 'q_multi', type: 'multi', title: 'خدمات', choices: labelled('c_', 'مو', 'ناخن', 'پوست', 'ابرو') },
  { id: 'q_dropdown', type: 'dropdown', title: 'محله', choices: labelled('c_', 'ونک', 'پونک') },
  { id: 'q_boolean', type: 'boolean', title: 'سر وقت' },
  { id: 'q_number', type: 'number', title: 'انتظار', min: 0, max: 60, unit: 'دقیقه' },
  { id: 'q_date', type: 'date', title: 'نوبت بعد' },
]

/**
 * Made through the API, since building ten questions on screen would test the builder again. It
 * belongs to business A, the one that a visit opens by default.
 */
async function openPreviewOfEveryKind(device: typeof PHONE) {
  const definition = { overall: { enabled: true, title: 'رضایت' }, questions: EVERY_KIND }
  const api = await panel.api()
  const path = `POST /workspace/${SAMPLE.businessA.id}/surveys` as const
  const { id } = await api<SurveyRecord>(path, { title: 'همه‌جور', definition })
  return panel.open(`${LIST}/preview?id=${id}`, device)
}

const scale = (page: Page, name: string) => page.getByRole('radiogroup', { name })

async function expectEveryKindAnswered(page: Page) {
  // Single choices are marked as checked and multiple ones as pressed. The texts come in page
  // order: overall score, rating, two matrix rows, recommendation, single choice, multiple choice,
  // yes or no.
  const chosen = await page.locator('main :is([aria-checked=true], [aria-pressed=true])').allInnerTexts()
  expect(chosen).toEqual(['۴', 'نظری ندارم', '۲', '۱', '۱۰', 'سایر', 'ناخن', 'خیر'])
  expect(await page.getByRole('textbox', { name: 'سایر' }).inputValue()).toBe('همسایه')
  expect(await page.getByRole('combobox', { name: 'محله' }).innerText()).toBe('پونک')
  // Both ways of typing end here: "۱۲٫۵" by touch and "12.5" by keyboard.
  expect(await page.getByRole('textbox', { name: 'انتظار' }).inputValue()).toBe('۱۲.۵')
  // Checks the Persian year alone, because the two tests pick their day differently.
  await page.getByRole('button', { name: /^نوبت بعد.*۱۴۰۵$/ }).waitFor()
  // The final score of 4 is above the limit of 3, so the dependent question must be gone.
  expect(await page.getByText('چه چیزی بهتر شود؟').count()).toBe(0)
  expect(await seriousFindings(page)).toEqual([])
}

test('every kind of question is answered by touch, and a dependent one comes and goes', async () => {
  const page = await openPreviewOfEveryKind(PHONE)
  const mark = (name: string, value: string) => scale(page, name).getByRole('radio', { name: value }).tap()

  await mark('رضایت', '۲ از ۵')
  await page.getByRole('textbox', { name: 'چه چیزی بهتر شود؟' }).fill('دیر شد')
  // The text just filled in has six characters, its space included.
  await page.getByText('۶ از ۵۰۰').waitFor()
  await mark('رضایت', '۴ از ۵')
  await mark('برخورد', 'نظری ندارم')
  await mark('نظافت', '۲ از ۵')
  await mark('آرامش', '۱ از ۵')
  await mark('معرفی', '۱۰ از ۱۰، حتماً')
  await mark('آشنایی', 'سایر')
  // Goes to whatever has the focus, so choosing "سایر" must have moved it into the field beside
  // it.
  await page.keyboard.insertText('همسایه')
  await button(page, 'ناخن').tap()
  await page.getByRole('combobox', { name: 'محله' }).tap()
  await page.getByRole('option', { name: 'پونک' }).tap()
  await mark('سر وقت', 'خیر')
  await page.getByRole('textbox', { name: 'انتظار' }).fill('۱۲٫۵')
  await page.getByRole('button', { name: /^نوبت بعد/ }).tap()
  await page.getByRole('gridcell').getByText('۲۰', { exact: true }).tap()
  await sheetIsGone(page)
  await expectEveryKindAnswered(page)
})

test('every kind of question is answered by keyboard, where the left arrow leads on', async () => {
  const page = await openPreviewOfEveryKind(DESKTOP)
  async function keys(...names: string[]) {
    for (const name of names) await page.keyboard.press(name)
  }

  // Chooses a score of 1, which is low enough to bring up the dependent question.
  await scale(page, 'رضایت').getByRole('radio').first().press('Space')
  await page.getByText('چه چیزی بهتر شود؟').waitFor()
  // Three steps from 1 to 4. This hides the dependent question again, so the next Tab goes
  // straight to the rating.
  await keys('ArrowLeft', 'ArrowLeft', 'ArrowLeft')
  // The right arrow leads backwards and wraps from the first mark to the last, which is "نظری
  // ندارم".
  await keys('Tab', 'ArrowRight')
  // The first matrix row goes one step on to 2; the second takes its first mark, 1.
  await keys('Tab', 'ArrowLeft', 'Tab', 'Space')
  // Wraps backwards again, to 10.
  await keys('Tab', 'ArrowRight')
  // Up from the first choice wraps to the last, "سایر", whose field then takes the focus.
  await keys('Tab', 'ArrowUp')
  await page.locator('input:focus').waitFor()
  await page.keyboard.insertText('همسایه')
  // Here each choice is a Tab stop of its own: two Tabs reach "ناخن", and three more pass the
  // remaining two and land on the dropdown.
  await keys('Tab', 'Tab', 'Space', 'Tab', 'Tab', 'Tab', 'Enter')
  // Keys sent before the opened list has the focus would miss it; the later waits on the focus are
  // there for the same reason.
  await page.locator('[role=option]:focus').waitFor()
  await keys('End', 'Enter')
  await page.locator('[role=combobox]:focus').waitFor()
  // One step on from "yes" chooses "خیر", and the next Tab enters the number field.
  await keys('Tab', 'ArrowLeft', 'Tab')
  await page.keyboard.type('12.5')
  await keys('Tab', 'Enter')
  await page.locator('[role=gridcell] :focus').waitFor()
  // Takes the day that the calendar focuses when it opens.
  await keys('Enter')
  await sheetIsGone(page)
  await expectEveryKindAnswered(page)
})
