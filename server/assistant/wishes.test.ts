/*
 * Holds whole conversations with the assistant on one test platform and checks its replies, its
 * proposed plans and the records left behind. A test opens a chat, either on the sample business
 * or on a workspace made for it, then asks Persian sentences in turn and runs some of the plans
 * that come back. The order of asks inside a test matters, because later sentences correct or add
 * to what earlier ones proposed. The last table needs no chat and calls the readers of amounts,
 * hours and weekdays directly.
 */
import { expect, test } from 'vitest'
import { VORLI_DEFAULT_PAGE_CHIPS, VORLI_PAGE_CHIPS } from '@/features/assistant/model/built-in-chips'
import { VORLI_SETUP_STARTER, vorliSetupStepMessage } from '@/features/assistant/vorli-copy'
import { hasKickoffReply } from '@/features/onboarding/kickoff'
import { booksClient } from '../books/testing'
import { MINUTE } from '../platform/clock'
import { onlinePageOf } from '../records/online-pages'
import { staffServices } from '../records/services'
import { SAMPLE, VISITS } from '../seed/sample'
import { testPlatform } from '../testing'
import { DOUBT_LEAD } from './doubt'
import { SENTENCES } from './sentences'
import { setAssistantCommand } from './switches'
import { chatOf } from './testing'
import { amountIn, readHours, weekdaysIn } from './words'

const platform = testPlatform()

const NEWCOMER = { phone: SAMPLE.phoneWithoutAccount }

/**
 * A suggestion is either a bare string or an object with a text, so both forms are reduced to the
 * sentence that would be sent.
 */
const CHIPS = [VORLI_DEFAULT_PAGE_CHIPS, ...Object.values(VORLI_PAGE_CHIPS)]
  .flatMap(({ suggestions }) => suggestions)
  .map((chip) => (typeof chip === 'string' ? chip : chip.text))

type Told = { summaryFa: string; details: { valueFa: string }[] }

/**
 * Each call posts another workspace under the same phone. The status is handed back as a function,
 * so a test reads it afresh after every change instead of holding an old answer.
 */
async function newBusiness() {
  const { data } = await platform
    .as(NEWCOMER)
    .post('/workspace/workspaces', { name: 'سالن نرگس', businessType: 'salon' })
  const { id } = data.workspace
  const status = async () => (await platform.as(NEWCOMER).get(`/workspace/${id}/setup-status`)).data
  return { id, status, chat: await chatOf(platform, NEWCOMER, id) }
}

// The table holds functions, not chats: it is built while the tests are being collected, and the
// workspace must not be created before the test runs.
test.each([
  ['a whole salon', () => chatOf(platform)],
  ['an empty business', async () => (await newBusiness()).chat],
])('in %s every chip, and all that an answer suggests, is understood', { timeout: 60_000 }, async (_which, open) => {
  const chat = await open()
  const { unknown, citation: _citation, ...known } = SENTENCES
  // The fallback wording is taken from the chat itself, so rewording that sentence does not break
  // the comparisons in the loop.
  const { text: notUnderstood } = await chat.ask(unknown)
  const sentences = new Set<string>([...CHIPS, ...Object.values(known)])
  // A Set that grows while it is iterated also visits the additions, and ignores repeats. The loop
  // therefore follows suggestions of suggestions, and ends once no answer brings a new sentence.
  for (const sentence of sentences) {
    const { text, events, parts } = await chat.ask(sentence)
    // The lookahead scans the whole text, line breaks included because of the s flag, and the dot
    // after it demands at least one character. An empty reply fails as well as one with a hole in
    // it.
    expect.soft(text, sentence).toMatch(/^(?!.*(undefined|null|NaN))./s)
    expect.soft(text, sentence).not.toBe(notUnderstood)
    expect.soft(text, sentence).not.toContain(DOUBT_LEAD)
    for (const item of events.find(({ event }) => event === 'suggestions')?.data.items ?? []) sentences.add(item.text)
    // The label of a choice is itself a sentence that can be sent, so it has to be understood like
    // a chip.
    for (const part of parts.filter(({ type }) => type === 'choices'))
      for (const { labelFa } of part.options) sentences.add(labelFa)
  }
})

test('the onboarding takes a new business to bookable, with a colleague, free of charge', async () => {
  const { id, status, chat } = await newBusiness()
  // Two conditions at once: the next turn fails, so the first kickoff leaves no reply, and no
  // requests are left, so everything up to the bookable page has to work without any.
  await platform.control.run(setAssistantCommand, { requestsLeft: 0, nextTurn: 'error' }, id)
  await chat.kickOff()
  expect(hasKickoffReply(await chat.messages())).toBe(false)
  expect((await chat.kickOff()).parts).toMatchObject([{ type: 'questions' }])
  expect(await chat.messages()).toHaveLength(7)
  const { onboarding } = await status()
  // A kickoff may be repeated after a failure but not after a success. The refusal carries the
  // session id, which leads back to the conversation that already exists.
  expect((await chat.client.post(`${chat.agent}/onboarding/kickoff`)).error).toMatchObject({
    code: 'AGENT_KICKOFF_DONE',
    details: { sessionId: onboarding.sessionId },
  })

  // Runs the plan of a reply and returns the reply that follows it, so that calls can be nested,
  // each taking up the plan of the one before.
  const runAndGoOn = async ({ plan }: { plan: Parameters<typeof chat.run>[0] }) => chat.goOn((await chat.run(plan)).id)
  await runAndGoOn(await chat.ask('شنبه تا چهارشنبه از ۹ صبح تا ۶ عصر'))
  const offer = { services: ['کوتاهی مو', 'کراتین'], staff: [NEWCOMER.phone, '۰۹۱۲۵۵۵۰۰۰۱'] }
  // Read from the inside out: the filled form gives a plan, running it leads to a reply with a
  // further plan, and running that one leads to the closing reply.
  const last = await runAndGoOn(await runAndGoOn(await chat.fill(offer)))

  expect(last.parts).toMatchObject([
    { type: 'page_preview', url: `${platform.origin}/w/${onlinePageOf(platform.store, id)?.slug}` },
    { type: 'cta', buttons: [{ href: '/home', variant: 'primary' }] },
  ])
  expect(await status()).toMatchObject({ isBookable: true, onboarding: { mode: 'done' } })
  // Two services for two people, the owner's own phone being one of them: 2 × 2 = 4 rows.
  expect(platform.store.list(staffServices, { workspaceId: id })).toHaveLength(4)

  // The new page has no city yet, and takes a written address all the same.
  await platform.control.run(setAssistantCommand, { requestsLeft: 2 }, id)
  await chat.ask(SENTENCES.location)
  // Unlike a pin on the map, a typed address comes back as a plan, and is stored only after that
  // plan has run.
  await chat.run((await chat.ask('خیابان گلستان، پلاک ۸')).plan)
  expect(onlinePageOf(platform.store, id)?.address).toBe('خیابان گلستان، پلاک ۸')
})

test.each([
  [VORLI_SETUP_STARTER, 'days'],
  [vorliSetupStepMessage('ساعت کاری'), 'days'],
  [vorliSetupStepMessage('خدمات'), 'services'],
])('"%s" asks about the %s', async (sentence, questionId) => {
  const { chat } = await newBusiness()
  expect((await chat.ask(sentence)).parts[0].questions[0].id).toBe(questionId)
})

test('a price list typed into the onboarding keeps its prices, and no link or remark leads astray', async () => {
  const { chat } = await newBusiness()
  await chat.kickOff()
  // A customer question is a detour from the setup, and openingOf strips link buttons from a
  // detour, which leaves no parts.
  expect((await chat.ask('چند مشتری دارم؟')).parts).toEqual([])
  await chat.goOn((await chat.run((await chat.ask('ساعت کاری را ۹ تا ۶ کن')).plan)).id)
  expect((await chat.ask('نه، ولش کن')).plan).toBeUndefined()
  // An empty object matches whatever stands in its place, so here the duration, the first detail,
  // is left open and only the price is compared. The amount without a unit, 300,000, is read as
  // toman.
  expect((await chat.ask('کوتاهی مو 300,000، رنگ مو هم ۲ میلیون')).plan.steps.slice(0, 2)).toMatchObject([
    { summaryFa: 'خدمت «کوتاهی مو»', details: [{}, { valueFa: '۳۰۰٬۰۰۰ تومان' }] },
    { summaryFa: 'خدمت «رنگ مو»', details: [{}, { valueFa: '۲٬۰۰۰٬۰۰۰ تومان' }] },
  ])
  expect((await chat.ask('کراتینه سه ساعت ۲ میلیون و میکاپ یک ساعت و نیم')).plan.steps.slice(0, 2)).toMatchObject([
    { summaryFa: 'خدمت «کراتینه»', details: [{ valueFa: '۳ ساعت' }, { valueFa: '۲٬۰۰۰٬۰۰۰ تومان' }] },
    { summaryFa: 'خدمت «میکاپ»', details: [{ valueFa: '۱ ساعت و ۳۰ دقیقه' }, {}] },
  ])
  // A length inside a name stays part of the name; otherwise these two sessions would lose what
  // tells them apart.
  expect((await chat.ask('جلسهٔ یک‌ساعته، جلسهٔ دوساعته')).plan.steps.slice(0, 2)).toMatchObject([
    { summaryFa: 'خدمت «جلسهٔ یک‌ساعته»' },
    { summaryFa: 'خدمت «جلسهٔ دوساعته»' },
  ])
  // The first service is plainly readable in each message, so the doubt can only come from the
  // second part. Dropping or misreading that part silently would fail here.
  for (const halfRead of [
    'رنگ مو ۲ میلیون و پانصد هزار',
    'رنگ مو ۲ میلیون مانیکور ۲۵۰ هزار',
    'رنگ مو ۳ میلیون ریال',
    'مش دو میلیون',
    'مشاوره رایگان',
    'مش با قیمت توافقی',
    'ماساژ ۹۰ دقیقه‌ای ۸۰۰ هزار و ماساژ ۶۰ دقیقه‌ای ۶۰۰ هزار',
  ])
    expect.soft((await chat.ask(`کوتاهی مو ۳۰۰ هزار، ${halfRead}`)).text, halfRead).toContain(DOUBT_LEAD)
  await chat.ask('کوتاهی مو 300,000، رنگ مو هم ۲ میلیون')
  // A bare 800 is not guessed to mean thousands: the reply asks for the amount in toman. With the
  // word for thousand added, the same sentence gives 800,000.
  const { text } = await chat.ask('قیمت «کوتاهی مو» را ۸۰۰ کن. قیمت «رنگ مو» را ۳ میلیون تومان کن.')
  expect(text).toContain('به تومان بنویسید')
  const corrected = await chat.ask('قیمت «کوتاهی مو» را ۸۰۰ هزار کن. قیمت «رنگ مو» را ۳ میلیون تومان کن.')
  expect(corrected.plan.steps.slice(0, 2)).toMatchObject([
    { details: [{}, { valueFa: '۸۰۰٬۰۰۰ تومان' }] },
    { details: [{}, { valueFa: '۳٬۰۰۰٬۰۰۰ تومان' }] },
  ])
  const again = await chat.ask('قیمت رنگ مو را ۲٫۵ میلیون کن')
  expect(again.plan.steps[1]).toMatchObject({ details: [{}, { valueFa: '۲٬۵۰۰٬۰۰۰ تومان' }] })
})

test('whatever a message says of services is in the proposal, or the reply names it', async () => {
  const { chat } = await newBusiness()
  // The last step of the plan is cut off, which leaves one row per service: its summary, then the
  // values of its details. Without a plan the result is undefined.
  const offerAfter = async (text: string) => {
    const { plan } = await chat.ask(text)
    return plan?.steps
      .slice(0, -1)
      .map(({ summaryFa, details }: Told) => [summaryFa, ...details.map((one) => one.valueFa)])
  }
  const haircut = ['خدمت «کوتاهی مو»', '۳۰ دقیقه', '۳۰۰٬۰۰۰ تومان']
  const colour = (duration: string, price: string) => ['خدمت «رنگ مو»', duration, `${price} تومان`]
  const both = 'خدمت کوتاهی مو با قیمت ۳۰۰ هزار و مدت ۳۰ دقیقه، رنگ مو ۲ میلیون را اضافه کن'
  expect(await offerAfter(both)).toEqual([haircut, colour('۲ ساعت', '۲٬۰۰۰٬۰۰۰')])
  // Only the duration is mentioned, so the price of the colouring and the whole haircut must carry
  // over from the earlier proposal.
  expect(await offerAfter('مدت رنگ مو ۳ ساعت')).toEqual([haircut, colour('۳ ساعت', '۲٬۰۰۰٬۰۰۰')])
  expect(await offerAfter('قیمت «رنگ مو» را ۳ میلیون کن و مدتش را ۲ ساعت')).toBeUndefined()
  const { text, plan } = await chat.ask('میکاپ ۱ میلیون')
  expect(text).toContain('«کوتاهی مو» و «رنگ مو» در آن نیست')
  await chat.run(plan)
  expect((await chat.ask('میکاپ ۲ میلیون، براشینگ ۴۰۰ هزار')).text).toContain('«میکاپ» از قبل')
})

test('hours for one day correct the proposed week, and leave its other days as they were proposed', async () => {
  const { chat } = await newBusiness()
  await chat.kickOff()
  const weekAfter = async (text: string) =>
    (await chat.ask(text)).plan.steps.map(({ summaryFa, details }: Told) => `${summaryFa}: ${details[0]?.valueFa}`)

  const morning = 'پنج‌شنبه‌ها: ۰۹:۰۰ تا ۱۳:۰۰'
  await chat.ask('شنبه تا پنج‌شنبه ۹ تا ۱۳ و ۱۶ تا ۲۱')
  // The new Thursday hours split the proposed week in two: Thursday gets 9 to 13, while Saturday
  // to Wednesday keep both ranges. Each later line builds on the result of the one before.
  expect(await weekAfter('پنج‌شنبه فقط ۹ تا ۱۳')).toEqual([morning, 'شنبه تا چهارشنبه: ۰۹:۰۰ تا ۱۳:۰۰، ۱۶:۰۰ تا ۲۱:۰۰'])
  expect(await weekAfter('جمعه هم ۱۰ تا ۱۲')).toHaveLength(3)
  expect((await weekAfter('جمعه‌ها را تعطیل کن'))[0]).toBe('جمعه‌ها: تعطیل')
  // Hours without a day apply to the days that are open, so Friday stays closed.
  expect(await weekAfter('۱۰ تا ۲۰')).toEqual(['شنبه تا پنج‌شنبه: ۱۰:۰۰ تا ۲۰:۰۰', 'جمعه‌ها: تعطیل'])
})

test('a day that is closed while other hours wait for approval joins them, with its visits', async () => {
  const chat = await chatOf(platform)
  await chat.ask('جمعه‌ها را باز کن')
  const { text, plan } = await chat.ask('پنج‌شنبه‌ها را تعطیل کن')
  expect(text).toContain('پنج‌شنبه‌ها، تعطیل')
  expect(plan).toMatchObject({
    steps: [{ summaryFa: 'پنج‌شنبه‌ها' }, { summaryFa: 'جمعه‌ها' }],
    warnings: [expect.stringContaining('نوبت که از قبل')],
  })
})

test('a text that is saved again after a lost answer is kept once', async () => {
  const path = `/workspace/${SAMPLE.businessA.id}/knowledge/documents`
  const save = async () =>
    (await platform.as(SAMPLE.owner).post(path, { title: 'پارکینگ', body: 'داریم' })).data.document.id
  expect(await save()).toBe(await save())
})

test('a note and a location are saved without approval, and the note is quoted once it is learned', async () => {
  const chat = await chatOf(platform)
  await chat.ask(SENTENCES.remember)
  await platform.control.advance(MINUTE)
  await chat.ask(SENTENCES.location)
  const point = { latitude: 35.7, longitude: 51.4 }
  // The location travels beside the text. Its presence alone makes replyTo treat the message as an
  // answer to the topic, whatever the words are.
  await chat.ask('📍', { location: { ...point, requestId: 'r1', source: 'pin' } })
  expect((await chat.ask('پارکینگ کجاست؟')).text).toContain('پشت ساختمان')
  expect(onlinePageOf(platform.store, SAMPLE.businessA.id)).toMatchObject(point)
})

test('who has come and not paid owes, also before the visit is closed', async () => {
  const chat = await chatOf(platform)
  await booksClient(platform).invoice(VISITS.running)
  expect((await chat.ask('کدام مشتری‌ها هنوز پرداخت نکرده‌اند؟')).text).toContain('۱٬۲۵۰٬۰۰۰')
})

const hoursIn = (text: string) =>
  readHours(text)
    .ranges?.map(({ startTime, endTime }) => `${startTime}-${endTime}`)
    .join(' ')

// Saturday is 0 and Friday 6, so Thursday to Saturday wraps around the week and comes back sorted
// as 0, 5, 6. A bare 200 after a million counts as thousands, digits inside quotation marks or a
// phone number are no amount, and a range may end at midnight, as 23:59, but not run past it.
test.each([
  [amountIn, 'یک میلیون و ۲۰۰', 1_200_000],
  [amountIn, '۲ میلیون و نیم', 2_500_000],
  [amountIn, '۷۰۰.۰۰۰', 700_000],
  [amountIn, '۱٫۵ میلیون', 1_500_000],
  [amountIn, 'قیمت «پکیج ۲۰۲۶» را 450,000 کن', 450_000],
  [amountIn, 'شمارهٔ ۰۹۱۲۱۱۱۰۰۰۱', undefined],
  [hoursIn, '۱۰:۳۰ صبح تا ۸ شب', '10:30-20:00'],
  [hoursIn, '۴ تا ۹ شب', '16:00-21:00'],
  [hoursIn, '۹ صبح تا ۱۰ شب', '09:00-22:00'],
  [hoursIn, '۹ و نیم تا ۱ و ۴ تا ۱۲ شب', '09:30-13:00 16:00-23:59'],
  [hoursIn, '۲۵ تا ۳۰', undefined],
  [hoursIn, '۱۰ صبح تا ۱ شب', undefined],
  [weekdaysIn, 'يكشنبه تا سه شنبه و جمعه', [1, 2, 3, 6]],
  [weekdaysIn, 'هر روز به جز دوشنبه و جمعه‌ها', [0, 1, 3, 4, 5]],
  [weekdaysIn, 'پنجشنبه تا شنبه', [0, 5, 6]],
  [weekdaysIn, 'پنج‌شنبه‌ها', [5]],
])('%# reads "%s"', (read, text, value) => expect(read(text)).toEqual(value))
