/*
 * Sends Persian sentences to the assistant's chat and checks the plan it proposes or the words it
 * answers with. The tables cover single sentences: those that must give a certain first step,
 * those that must give no plan, and questions whose day must not be mistaken. The tests after them
 * hold a longer conversation or change rows in the store first, to see that the next answer
 * follows the present state. All of them work on one shared test platform, and each case opens its
 * own chat.
 */
import { expect, test } from 'vitest'
import { appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { staffServices } from '../records/services'
import { CUSTOMERS, SAMPLE, SERVICES, VISITS } from '../seed/sample'
import { testPlatform } from '../testing'
import { SENTENCES } from './sentences'
import { chatOf } from './testing'

const platform = testPlatform()

type Told = { plan?: { steps: { summaryFa: string; details: { valueFa: string }[] }[] } }

/**
 * Joins the summary of the first step with the value of its first detail, which is the form of the
 * expected strings below. Without a plan it gives undefined, so a sentence that proposes nothing
 * fails the comparison.
 */
const firstStepOf = ({ plan }: Told) =>
  plan?.steps.map(({ summaryFa, details }) => `${summaryFa}: ${details[0]?.valueFa}`)[0]

// Small differences in wording matter here. "My visits of tomorrow" starts with the 12:00 visit,
// while "cancel tomorrow's visits for me" starts with the one at 09:00, because there "for me"
// only asks a favour. A service named without a duration gets one hour, and "two hours and a half"
// becomes 2:30.
test.each([
  ['هر روز به جز جمعه از ۹ تا ۱۸ باز کن', 'شنبه تا پنج‌شنبه: ۰۹:۰۰ تا ۱۸:۰۰'],
  ['فردا سه شنبه رو تعطیل کن', 'تعطیلی سه‌شنبه ۱۹ آبان: تمام روز'],
  ['لطفا دوشنبه ۲۵ آبان رو تعطيل كن', 'تعطیلی دوشنبه ۲۵ آبان: تمام روز'],
  ['قیمت کوتاهی مو رو از ۶۰۰ هزار به ۷۰۰هزار بکن', 'قیمت «کوتاهی مو»: ۷۰۰٬۰۰۰ تومان'],
  ['خدمت ماساژ پا رو با ۹۰ دقیقه و قیمت ۸۰۰ هزار اضافه کن', 'خدمت «ماساژ پا»: ۱ ساعت و ۳۰ دقیقه'],
  ['یه خدمت جدید به اسم ماساژ پا رو اضافه کن', 'خدمت «ماساژ پا»: ۱ ساعت'],
  ['خدمت های لایت رو اضافه کن', 'خدمت «های لایت»: ۱ ساعت'],
  ['خدمت کراتینه رو با ۲ ساعت و نیم و ۲ میلیون اضافه کن', 'خدمت «کراتینه»: ۲ ساعت و ۳۰ دقیقه'],
  ['نوبت های فردای من رو لغو کن', 'لغو نوبت «پگاه رستمی»: سه‌شنبه ۱۹ آبان ساعت ۱۲:۰۰'],
  ['نوبت های فردام رو لغو کن', 'لغو نوبت «پگاه رستمی»: سه‌شنبه ۱۹ آبان ساعت ۱۲:۰۰'],
  ['همه نوبتام رو برای فردا لغو کن', 'لغو نوبت «پگاه رستمی»: سه‌شنبه ۱۹ آبان ساعت ۱۲:۰۰'],
  ['نوبت های فردا رو برای من لغو کن', 'لغو نوبت «نسرین باقری»: سه‌شنبه ۱۹ آبان ساعت ۰۹:۰۰'],
  ['یادت باشه که نوبت های برفی را لغو کن', 'یادداشت «نوبت های برفی را لغو»: نوبت های برفی را لغو کن'],
])('"%s" proposes %s', async (sentence, proposed) => {
  expect(firstStepOf(await (await chatOf(platform)).ask(sentence))).toBe(proposed)
})

// Each sentence holds something that a plan would get wrong if it were passed over, such as an
// exception, a part of the day or another currency. Where the expected words stand in guillemets,
// the answer must quote the part that stopped it.
test.each([
  ['پنجشنبه رو تعطیل کن', 'هر هفته؟'],
  ['فردا رو برای سارا تعطیل کن', '«سارا»'],
  ['امروز و فردا رو تعطیل کن', '«امروز»'],
  ['ساعت کاری فردا رو ۱۰ تا ۱۴ کن', '«فردا»'],
  ['همه نوبت های فردا به جز لیلا محمدی رو لغو کن', '«جز»'],
  ['یکی از نوبت های فردا رو لغو کن', '«یکی»'],
  ['یه نوبت از نوبت های فردا رو لغو کن', 'نزدیک‌ترین'],
  ['نوبت های فردا صبح رو لغو کن', '«صبح»'],
  ['نوبت زلیخا رو تایید کن', '«زلیخا»'],
  ['قیمت کوتاهی مو رو ۵۰ هزار تومن زیاد کن', '«زیاد»'],
  ['به ترانه صادقی ۲ میلیون ریال اعتبار بده', '«ریال»'],
  ['یادآوری تولد رو خاموش کن', '«تولد»'],
  ['پیامک های پیشنهادی به جز تشکر رو روشن کن', '«جز تشکر»'],
  ['مشتری ۰۹۱۲۳۳۳۴۴۵۵ را برای همکارم اضافه کن', '«مشتری»'],
  ['خدمت براشینگ رو به خودم وصل کن', '«براشینگ»'],
  ['درباره تعطیلی یه پیام بنویس', '«تعطیلی پیام»'],
  ['اعتباردهی تولد رو غیر فعال کن', 'نمی‌توانم'],
  ['برای لیلا محمدی فردا نوبت بگذار', 'نمی‌توانم'],
  ['اگه یادت باشه دیروز چند نوبت داشتم؟', 'چه چیزی'],
])('"%s" proposes nothing, and says %s', async (sentence, words) => {
  const told = await (await chatOf(platform)).ask(sentence)
  expect(told).toMatchObject({ plan: undefined, text: expect.stringContaining(words) })
})

// A day that is not understood must lead to a question back, not to figures for a guessed day.
// Sales look backwards: the sample's today is Monday 18 Aban, so "Thursday" means the past one, 14
// Aban.
test.each([
  ['نوبت‌های پنج‌شنبه‌ی بعد چیست؟', 'کدام روز'],
  ['سی‌ام آبان کدام ساعت‌ها خالی است؟', 'کدام روز'],
  ['فروش هفتهٔ قبل چقدر بود؟', 'کدام روز'],
  ['فروش پنج‌شنبه چقدر بود؟', 'فروش پنجشنبه ۱۴ آبان'],
  ['امروز بعد از ظهر کدام ساعت‌ها خالی است؟', 'امروز این ساعت‌ها'],
  ['امروز بعد ۵ کدام ساعت‌ها خالی است؟', 'امروز این ساعت‌ها'],
  ['فروش از اول ماه چقدر بوده؟', 'فروش این ماه'],
  ['نوبت‌های ۳ شنبه چیست؟', 'کدام روز'],
])('"%s" is never answered with the figures of another day: %s', async (question, words) => {
  expect((await (await chatOf(platform)).ask(question)).text).toContain(words)
})

test('corrected hours are meant for the days of the waiting plan', async () => {
  const chat = await chatOf(platform)
  await chat.ask(SENTENCES.openFridays)
  // The correction names hours but no day, so "Fridays" can only come from the plan that is still
  // waiting.
  expect(firstStepOf(await chat.ask('این پیشنهاد را تغییر بده: ۱۰ تا ۱۶'))).toBe('جمعه‌ها: ۱۰:۰۰ تا ۱۶:۰۰')
})

test('namesakes can be told apart', async () => {
  const chat = await chatOf(platform)
  const { firstName, lastName } = CUSTOMERS.withoutVisits
  // Gives the regular customer the name of the one without visits. Both now match the sentence,
  // and only the rest of the label, here the phone number, tells them apart.
  platform.store.put(customers, { ...platform.store.linked(customers, CUSTOMERS.regular.id), firstName, lastName })
  const { options } = (await chat.ask(SENTENCES.giveCredit)).parts[0]
  const { labelFa } = options.find((option: { labelFa: string }) => option.labelFa.includes('۰۹۱۲۱۱۱۰۰۰۱'))
  // The label of an option is sent back as an ordinary message, and the receipt link proves which
  // of the two was taken.
  expect((await chat.ask(labelFa)).plan.receiptLinks).toMatchObject([{ path: `/customers/${CUSTOMERS.regular.id}` }])
})

test('a name that is Markdown makes no link in an answer', async () => {
  const customer = platform.store.linked(customers, CUSTOMERS.regular.id)
  platform.store.put(customers, { ...customer, firstName: '[جایزه](https://x.example)', lastName: '**' })
  const { text } = await (await chatOf(platform)).ask('کدام مشتری‌ها بیشتر از همه آمده‌اند؟')
  // `String.raw` keeps the backslashes as typed. The square brackets, the colon and the asterisks
  // must arrive escaped, so that the name is shown as text and not read as a link or as bold.
  expect(text).toContain(String.raw`\[جایزه\](https\://x.example) \*\*`)
})

test('a cancellation that is prepared again leaves out a visit that has moved to another day', async () => {
  const chat = await chatOf(platform)
  const { plan } = await chat.ask(SENTENCES.cancelTomorrow)
  const visit = platform.store.linked(appointments, VISITS.tomorrow.appointmentId)
  // Moves the visit from the 19th to the 26th, so it still exists and is still booked but no
  // longer falls on the day that the goal names.
  platform.store.put(appointments, { ...visit, startTime: visit.startTime.replace('-19', '-26') })
  expect((await chat.ask(`این را دوباره آماده کن: ${plan.goalFa}`)).plan.steps).toHaveLength(plan.steps.length - 1)
})

test('a visit whose receipt waits is left out of what is cancelled, and no other one takes its place', async () => {
  const chat = await chatOf(platform)
  // One matcher serves both messages below, as the notice must read the same for a single visit
  // and for a whole day.
  const held = expect.stringContaining('۱ نوبت تا بررسی رسید بیعانه‌اش لغو نمی‌شود.')
  // The only visit asked for is held back, so there is nothing left to propose and the plan is
  // absent.
  expect(await chat.ask('نوبت مونا اسدی را لغو کن')).toMatchObject({ text: held, plan: undefined })
  const { text, plan } = await chat.ask('چهارشنبه ۲۰ آبان را تعطیل کن')
  expect(text).toEqual(held)
  // The held visit lies on the day being closed, yet it must not keep the rest of the plan from
  // succeeding.
  expect((await chat.run(plan)).status).toBe('succeeded')
})

test('undoing an assignment leaves a paused one paused', async () => {
  const chat = await chatOf(platform)
  const pair = { workspaceId: SAMPLE.businessA.id, serviceId: SERVICES.faceMassage.id, userId: SAMPLE.owner.memberId }
  // The pair already has a row, only a paused one. The service therefore counts as having no
  // colleague, and the assignment has to wake this row rather than add a second.
  platform.store.put(staffServices, { ...pair, isActive: false })
  const { id } = await chat.run((await chat.ask('خدمت‌های بی‌همکار را به خودم وصل کن')).plan)
  expect(platform.store.list(staffServices, pair)).toMatchObject([{ isActive: true }])
  await chat.act(id, 'undo')
  // An array in `toMatchObject` must match in length too, so this also shows that the undo kept
  // the row instead of deleting it.
  expect(platform.store.list(staffServices, pair)).toMatchObject([{ isActive: false }])
})
