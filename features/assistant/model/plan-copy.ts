// The words of a plan's card.
import { isAppError } from '@/core/errors/app-error'
import { VORLI_STATUS_COPY, vorliStepFailedText } from '../vorli-copy'
import { faCount } from './fa-count'
import { planProgress } from './plan-rules'
import type { InactivePlanStatus, PlanStatus, PlanStep, PlanStepStatus, PlanView } from './plan-view'

/**
 * `satisfies` makes a status without a label here a compile error, while the table keeps its own
 * literal keys.
 */
export const PLAN_STATUS_COPY = {
  pending_approval: { label: 'منتظر تصمیم شما' },
  approved: { label: 'در صف انجام' },
  executing: { label: 'در حال انجام' },
  succeeded: { label: 'انجام‌شده' },
  partially_failed: { label: 'بخشی انجام شد' },
  compensated: { label: 'برگردانده شد' },
  cancelled: { label: 'کنار گذاشته شد' },
  expired: { label: 'دیگر معتبر نیست' },
  stale: { label: 'اطلاعات عوض شده' },
} satisfies Record<PlanStatus, { label: string }>

/**
 * Holds only the statuses of a plan that ended without running. The default branch of
 * planLiveMessage looks its text up here, so the other statuses need a case of their own there.
 */
export const PLAN_BANNER_COPY = {
  cancelled: 'کنار گذاشته شد. چیزی عوض نشد.',
  expired: 'این پیشنهاد دیگر معتبر نیست. چیزی عوض نشد.',
  stale: 'از وقتی این را آماده کردم، اطلاعات عوض شده.',
} satisfies Record<InactivePlanStatus, string>

export const PLAN_STEP_STATUS_COPY = {
  pending: 'هنوز انجام نشده',
  running: 'در حال انجام',
  succeeded: 'انجام‌شده',
  failed: 'انجام نشد',
  skipped: 'کنار گذاشته شد',
  compensated: 'برگردانده شد',
} satisfies Record<PlanStepStatus, string>

export const PLAN_ACTION_COPY = {
  edit: 'تغییر',
  cancel: 'کنار گذاشتن',
  more: 'گزینه‌های بیشتر',
  undo: 'برگرداندن',
  retry: 'دوباره امتحان کنید',
  skip: 'رد کردن این مورد',
  repropose: 'آماده کردن دوباره',
  details: 'جزئیات',
  smsText: 'متن پیامک',
  hideSmsText: 'بستن متن پیامک',
  close: 'بستن',
}

export const PLAN_ACTION_FAILED = 'انجام نشد. کمی بعد دوباره امتحان کنید.'
export const PLAN_OUTCOME_UNKNOWN = 'اینترنت قطع است و هنوز معلوم نیست انجام شد یا نه.'
export const PLAN_ACTIONS_DISABLED = 'راهنما فعلاً فقط جواب می‌دهد و چیزی را عوض نمی‌کند.'
/**
 * The order matters: a foreign error gets the general words, the code for disabled actions gets
 * its fixed sentence, and only then may the error speak for itself. The message of a network error
 * is never shown, and an empty message falls back to the general words too.
 */
export function planActionFailure(error: unknown) {
  if (!isAppError(error)) return PLAN_ACTION_FAILED
  if (error.code === 'AGENT_ACTIONS_DISABLED') return PLAN_ACTIONS_DISABLED
  return (!error.isNetworkError && error.message) || PLAN_ACTION_FAILED
}

export const PLAN_ASSUMPTIONS_LABEL = 'با این فرض‌ها:'
export const PLAN_DONE_FALLBACK = 'تغییرهای راهنما ثبت شد.'
export const GUESS_HINT = 'راهنما این را حدس زده. برای تغییر لمس کنید.'
export const SMS_PREVIEW_CAPTION = 'متن دقیق پیامک'
export const SMS_SAMPLE_CAPTION = 'نمونهٔ پیامک'
export const SMS_SAMPLE_NOT_NOW = 'الان پیامکی فرستاده نمی‌شود.'
/**
 * Also the words that ownStepsSuffix appends when it knows no better name, so a change here
 * rewords the approve button as well.
 */
export const MONEY_CONFIRM_LABEL = 'تأیید جداگانه'
export const MONEY_CONFIRM_HINT = 'برای انجام، اعتباردهی را جداگانه تأیید کنید.'

/** The steps that a waiting card lists before the link to the rest. */
export const PLAN_PREVIEW_LINES = 4

export const PLAN_CARD_COPY = {
  groups: 'بخش‌های این پیشنهاد',
  progress: 'پیشرفت کار',
  sentSmsStay: 'پیامک‌های فرستاده‌شده برنمی‌گردند.',
  customerSample: `${SMS_SAMPLE_CAPTION} مشتری`,
  from: 'از',
  to: 'به',
  taskCount: (count: number) => `${faCount(count)} کار`,
  approveSome: (count: number) => `انجام بده · ${faCount(count)} کار`,
  smsCount: (count: number) => `${faCount(count)} پیامک`,
  skipped: (count: number) => `${faCount(count)} مورد کنار گذاشته شد.`,
}

/**
 * These two are matched as well as shown: isGuessDetail recognises a guess by a label that starts
 * with either, and guessEditMessage picks its wording by the first. Other words here would leave
 * the labels that come with the plan unrecognised.
 */
const GUESSED_PRICE = 'قیمت پیشنهادی'
const UNSURE = 'نامطمئن'

/** What an undo takes back, by the family of the steps. */
const UNDO_SUBJECTS = new Map(
  Object.entries({
    services: 'خدمت‌ها',
    appointments: 'نوبت‌ها',
    working_hours: 'ساعت کاری',
    customers: 'مشتری‌ها',
    staff_services: 'تخصیص‌ها',
    online_page: 'صفحه',
    theme: 'ظاهر صفحه',
    automations: 'پیامک‌های خودکار',
    credit_recipes: 'اعتباردهی خودکار',
    customer_credits: 'اعتبار مشتری',
    knowledge: 'یادداشت‌ها',
  }),
)

export const moreLinesLabel = (count: number) => `و ${faCount(count)} مورد دیگر`
export const hiddenStepsLabel = (count: number) => `… ${faCount(count)} مورد دیگر`
export const stepNumberLabel = (seq: number) => `مورد ${faCount(seq)}`
export const smsPreviewMeta = (recipients: number) => `گیرنده: ${faCount(recipients)} نفر`
export const smsQueuedLabel = (count: number) => `${faCount(count)} پیامک در صف ارسال است.`
export const undoUntilLabel = (time: string) => `تا ساعت ${time}`

/**
 * Only succeeded steps count as done, while failed and skipped ones stay in the total: with 3
 * succeeded and 1 skipped it reads 3 of 4.
 */
export function progressLabel(plan: PlanView) {
  const { succeeded, total } = planProgress(plan)
  return `${faCount(succeeded)} از ${faCount(total)} کار تمام شد`
}

export const isGuessDetail = (labelFa: string) => labelFa.startsWith(GUESSED_PRICE) || labelFa.startsWith(UNSURE)

/**
 * The dot ends the family name, so a family that merely begins with the same letters does not
 * match.
 */
export const isManualCreditOp = (op: string) => op.startsWith('customer_credits.')

export const moneyBlockEyebrow = (op: string) =>
  isManualCreditOp(op) ? 'اعتبار دستی به مشتری' : 'اعتباردهی خودکار به مشتری‌ها'

/**
 * Credit given by hand never names a recipe, even when one is passed. Without an op the text is
 * that of automatic credit.
 */
export function moneyConfirmText(recipeFa: string | null, op = '') {
  if (isManualCreditOp(op)) return 'دادن این اعتبار به مشتری را با همین مبلغ تأیید می‌کنم.'
  return recipeFa
    ? `اعتباردهی «${recipeFa}» را با همین مقدارها تأیید می‌کنم.`
    : 'این اعتباردهی را با همین مقدارها تأیید می‌کنم.'
}

/** The chat message that corrects a value which the assistant guessed. */
export function guessEditMessage(summaryFa: string, labelFa: string, typed: string) {
  // The first text in «» names the subject, as «کوتاهی» does in 'ثبت «کوتاهی»'. `||` rather than
  // `??` sends an empty pair of quotes to the whole summary too.
  const subject = /«([^»]*)»/.exec(summaryFa)?.[1] || summaryFa.trim()
  return labelFa.startsWith(GUESSED_PRICE)
    ? `قیمت «${subject}» را ${typed.trim()} کن.`
    : `برای «${subject}» این را درست کن: ${typed.trim()}`
}

/** Makes the approve button name whatever else the owner approves with it, unless its label says so already. */
export function ownStepsSuffix(actionLabel: string, ownSteps: PlanStep[]) {
  // Each entry ties a condition to the words for it and to a shorter stem that is searched for in
  // the label. The stem lets 'اعتبار بده' count as naming 'اعتباردهی' already. The suffix follows
  // the order of this list, not that of the steps.
  const consequences = [
    { holds: ownSteps.some(({ money }) => money), stem: 'اعتبار', words: 'اعتباردهی' },
    { holds: ownSteps.some(({ op }) => op === 'online_page.enroll'), stem: 'انتشار', words: 'انتشار صفحه' },
    { holds: ownSteps.some(({ sms }) => sms && !sms.sample), stem: 'پیامک', words: 'ارسال پیامک' },
  ].filter(({ holds }) => holds)
  // Own steps with none of the known consequences, such as a bare T3 step, still have to show in
  // the label, so the general words for a separate approval stand in. A step with a sample SMS
  // among them holds this back.
  if (ownSteps.length > 0 && consequences.length === 0 && !ownSteps.some(({ sms }) => sms?.sample)) {
    consequences.push({ holds: true, stem: 'تأیید', words: MONEY_CONFIRM_LABEL })
  }
  // A consequence that the label already names adds an empty text, so the result is '' when
  // nothing is left to say.
  return consequences.map(({ stem, words }) => (actionLabel.includes(stem) ? '' : ` و ${words}`)).join('')
}

/**
 * The family is the part of the op before the dot, and only succeeded steps count, since nothing
 * else is there to take back.
 */
export function undoActionLabel({ steps }: PlanView) {
  const families = new Set(steps.filter(({ status }) => status === 'succeeded').map(({ op }) => op.split('.')[0]))
  // No family, several families or one that the map does not know all leave `subject` falsy, and
  // the button then gets the general undo words.
  const subject = families.size === 1 && UNDO_SUBJECTS.get([...families][0] ?? '')
  return subject ? `${PLAN_ACTION_COPY.undo} ${subject}` : VORLI_STATUS_COPY.undoProgressive
}

/** What a screen reader says when the plan moves on. */
export function planLiveMessage(plan: PlanView): string {
  // Both can be null whatever the status of the plan says, which is why two cases below have a
  // second text.
  const { running, failed } = planProgress(plan)
  switch (plan.status) {
    case 'pending_approval':
      // A waiting plan gives an empty text, so there is nothing to read out.
      return ''
    case 'approved':
      return 'تأیید شد و در صف انجام است.'
    case 'executing':
      // No step may be running at this moment, for example between two steps; the count of
      // finished steps is told instead.
      return running ? `در حال انجام: ${running.summaryFa}` : `${progressLabel(plan)}.`
    case 'succeeded':
      return plan.doneFa ?? `تمام شد: ${plan.goalFa}`
    case 'partially_failed':
      // The plan can be partially failed without a step that is marked failed, and then the
      // general failure text is used.
      return failed ? vorliStepFailedText(failed.summaryFa, failed.errorFa) : VORLI_STATUS_COPY.planFailed
    case 'compensated':
      return VORLI_STATUS_COPY.undoDone
    default:
      // The cases above narrow the status to the three keys of this table, so a new plan status
      // without a case fails to compile here.
      return PLAN_BANNER_COPY[plan.status]
  }
}
