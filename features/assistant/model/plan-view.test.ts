/*
 * Checks how a plan is read from the server's data, how step events change it, and how its card
 * words and lists it. Nearly all cases start from samplePlan, which fills in whatever a test does
 * not name and gives steps the ids s1, s2 and so on by position. The expected values are therefore
 * ids, Persian texts and row counts rather than whole plans. Helpers from the plans folder are
 * tested here together with the model, because they work on the steps that the reader returns.
 */
import { expect, test } from 'vitest'
import { formatTime } from '@/kit/format/day-and-time'
import { samplePlan } from '@/testing/sample-plan'
import { moneyBlockOf, splitMoneyWarnings } from '../plans/money-block'
import { planTimeMs } from '../plans/plan-time'
import { collapsedStepRows, sendingSmsSteps } from '../plans/step-rows'
import { guessEditMessage, ownStepsSuffix, undoActionLabel } from './plan-copy'
import { applyPlanStepEvent } from './plan-rules'
import { parsePlanView } from './plan-view'

// Each fault is spread last, over a plan that would otherwise be read, so every case breaks
// exactly one required field.
test.each([{ id: '' }, { hash: undefined }, { status: 'done' }, { steps: null }])('no plan is read with %j', (fault) =>
  expect(parsePlanView({ id: 'p', hash: 'h', status: 'approved', steps: [], ...fault })).toBeNull(),
)

test('steps are sorted, malformed ones dropped, and the risky ones need their own approval whatever the server says', () => {
  const { steps, effect } = samplePlan([
    { seq: 2, tier: 'T3', requiresOwnApproval: false },
    { status: 'lost' },
    { seq: 1, tier: 'T1', money: true },
    { seq: 2, tier: 'T1', op: 'automations.install', sms: { text: 'سلام', sample: false } },
  ])
  // The second step has an unknown status and is gone, which is why s2 is missing. s3 comes first
  // by its seq of 1, and s1 and s4 share seq 2 and keep the order in which they were sent. s1
  // needs its own approval by its tier although false was sent, and s3 by its money.
  expect(steps.map(({ id, requiresOwnApproval }) => [id, requiresOwnApproval])).toEqual([
    ['s3', true],
    ['s1', true],
    ['s4', false],
  ])
  // The SMS of s4 was sent with `sample: false`, but an automations.install step only shows a
  // later message, so the reader marks it as a sample.
  expect(sendingSmsSteps(steps)).toEqual([])
  expect(effect.customerVisible).toBe(true)
})

test('a receipt never leads out of the panel', () => {
  // The first four paths would leave the panel and are dropped. Three good ones remain, and the
  // limit of two then cuts '/c', so bad links take no place from good ones.
  const paths = ['//evil.example', '/\\evil.example', '/.//evil.example', 'https://evil.example', '/a', '/b', '/c']
  const plan = samplePlan([], { receiptLinks: paths.map((path) => ({ labelFa: 'دیدن', path })) })
  expect(plan.receiptLinks?.map(({ path }) => path)).toEqual(['/a', '/b'])
})

test('a step event starts a plan that runs by itself, and keeps an error only while the step is failed', () => {
  const plan = samplePlan([{ errorFa: 'نشد' }], { autoApproved: true })
  const event = { planId: 'p1', stepId: 's1' }
  // `toBe` checks identity: an event of another plan must return the same object, not an equal
  // copy.
  expect(applyPlanStepEvent(plan, { ...event, planId: 'p2', status: 'running' })).toBe(plan)
  expect(applyPlanStepEvent(plan, { ...event, status: 'failed' }).steps[0]?.errorFa).toBe('نشد')
  const started = applyPlanStepEvent(plan, { ...event, status: 'running' })
  expect(started.status).toBe('executing')
  expect(started.steps[0]).not.toHaveProperty('errorFa')
  // Without autoApproved the plan waits for the owner, so a running step must not make it look
  // started.
  expect(applyPlanStepEvent(samplePlan(), { ...event, status: 'running' }).status).toBe('pending_approval')
})

// In the expected text s1 is a shown step and a bare number is a count of hidden ones. For 10
// steps that is s1 to s3, then 2 hidden, the running s6 and 4 hidden, which adds up to 10.
test.each([
  [4, 's1 s2 s3 s4'],
  [10, 's1 s2 s3 2 s6 4'],
])('%i steps, of which the sixth runs, are listed as %s', (length, listed) => {
  const { steps } = samplePlan(Array.from({ length }, (_, index) => (index === 5 ? { status: 'running' } : {})))
  expect(
    collapsedStepRows(steps)
      .map((row) => (row.type === 'step' ? row.step.id : row.count))
      .join(' '),
  ).toBe(listed)
})

test('a money block shows the change, says when nothing limits the sum, and leaves out the cost of SMS', () => {
  const details = [
    ['هزینهٔ پیامک', '۱۰۰'],
    ['برای', 'همه'],
    ['برآورد اعتبار ماهانه', 'حدود ۱۲ نفر (ماه پیش)'],
    ['تنظیم فعلی', '۵٪'],
    ['تنظیم تازه', '۱۰٪'],
    ['دستور اعتباردهی', 'تولد'],
  ].map(([labelFa, valueFa]) => ({ labelFa, valueFa }))
  const plan = samplePlan([{ op: 'credit_recipes.configure', money: true, details }], {
    warnings: ['اعتبار می‌دهد', 'پیامک'],
  })
  // The current and the new setting become one row with a value before and after, the recipe moves
  // out of the rows, and the SMS cost disappears. The rows also have an order of their own, not
  // that of the details sent.
  expect(moneyBlockOf(plan.steps[0]!)).toEqual({
    recipeFa: 'تولد',
    sampleNoteFa: null,
    rows: [
      { labelFa: 'اعتبار', valueFa: '۱۰٪', beforeFa: '۵٪' },
      { labelFa: 'برآورد ماهانه', valueFa: 'حدود ۱۲ نفر، بدون سقف مبلغ (ماه پیش)' },
      { labelFa: 'برای', valueFa: 'همه' },
    ],
  })
  // The warning about credit goes to the step that gives it, by step id, and the other stays with
  // the plan.
  expect(splitMoneyWarnings(plan)).toEqual({ money: new Map([['s1', 'اعتبار می‌دهد']]), rest: ['پیامک'] })
})

test.each([
  ['انجام بده', [], ''],
  ['اعتبار بده', [{ money: true }], ''],
  ['انجام بده', [{ tier: 'T3' }], ' و تأیید جداگانه'],
  ['روشن کن', [{ sms: { text: 'س', sample: true } }], ''],
  [
    'بساز',
    [{ sms: { text: 'س' } }, { op: 'online_page.enroll' }, { money: true }],
    ' و اعتباردهی و انتشار صفحه و ارسال پیامک',
  ],
])('the button «%s» names what else it approves: %j', (label, steps, suffix) =>
  expect(ownStepsSuffix(label, samplePlan(steps).steps)).toBe(suffix),
)

test('the undo button names only what was done', () => {
  const hours = { op: 'working_hours.set_week', status: 'succeeded' }
  // The failed services step changed nothing to undo, so one family remains and is named. In the
  // next case both families succeeded, and the label turns general.
  expect(undoActionLabel(samplePlan([hours, { op: 'services.create', status: 'failed' }]))).toBe('برگرداندن ساعت کاری')
  expect(undoActionLabel(samplePlan([hours, { op: 'services.create', status: 'succeeded' }]))).toBe('برگرداندن تغییرها')
})

test.each([
  ['ثبت «کوتاهی»', 'قیمت پیشنهادی', 'قیمت «کوتاهی» را ۲۰۰ کن.'],
  [' ثبت خدمت ', 'نامطمئن: مدت', 'برای «ثبت خدمت» این را درست کن: ۲۰۰'],
])('a guess in «%s» is corrected by name', (summary, label, message) =>
  expect(guessEditMessage(summary, label, ' ۲۰۰ ')).toBe(message),
)

test.each(['1404-02-10T14:30:00.000Z', '1404-02-10 14:30', '2025-04-30T11:00:00Z'])(
  'the deadline %s is one moment in every zone',
  (text) => {
    // The first two texts carry a Persian calendar date with Tehran time, and the Z on the first
    // does not make it UTC: 14:30 there is 11:00 UTC. Months count from 0 in Date.UTC, so 3 is
    // April.
    expect(planTimeMs(text)).toBe(Date.UTC(2025, 3, 30, 11))
    expect(formatTime(planTimeMs(text)!)).toBe('۱۴:۳۰')
  },
)
