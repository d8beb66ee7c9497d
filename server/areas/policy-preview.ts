// The booking rules in the words that customers read on the public page.

import { toPersianDigits } from '@/core/digits'
import type { BookingApproval } from '@/core/workspace/workspace'
import type { BookingRules, NoShowAction, PolicyPreview } from '@/features/booking-rules/booking-rules'
import { cancelDeadlineLabel, durationLabel, horizonLabel } from '@/features/booking-rules/rule-vocabulary'
import type { DepositSettings } from '@/features/payments/deposit-settings'
import { formatToman } from '@/kit/format/numbers'
import type { Store, Stored } from '../platform/store'
import { bookingRulesOf } from '../records/booking-rules'
import { depositSettingsOf } from '../records/deposit-settings'
import { depositCardOf } from '../records/payment-methods'
import type { Workspace } from '../records/workspaces'

/**
 * Fixed sentences are plain strings, and those with a gap are functions that take text already
 * formatted, with Persian digits and units in it. `satisfies` makes a new approval mode or no-show
 * action fail to compile until it has its words here.
 */
const POLICY_COPY = {
  audience: {
    returning: 'نوبت آنلاین برای مشتری‌های قبلی است؛ برای اولین نوبت تماس بگیرید.',
    closed: 'نوبت آنلاین فعلاً بسته است؛ برای نوبت تماس بگیرید.',
  },
  approval: {
    manual: 'نوبت شما بعد از تأیید مجموعه قطعی می‌شود.',
    returning_auto: 'نوبت مشتری‌های قبلی همان لحظه قطعی می‌شود و بقیه بعد از تأیید مجموعه.',
    always_auto: 'نوبت شما همان لحظه قطعی می‌شود.',
  } satisfies Record<BookingApproval, string>,
  timeout: (time: string) => `اگر تا ${time} تأیید نشود، لغو می‌شود و خبرتان می‌کنیم.`,
  horizon: (days: string) => `تا ${days} آینده می‌توانید نوبت بگیرید.`,
  notice: (time: string) => `دست‌کم ${time} زودتر نوبت بگیرید.`,
  maxOpen: (count: string) => `هم‌زمان حداکثر ${count} نوبت آینده می‌توانید داشته باشید.`,
  callToChange: 'برای لغو یا جابه‌جایی نوبت تماس بگیرید.',
  // `until` opens the sentence, so it must be the whole phrase that `cancelDeadlineLabel` gives,
  // not a bare number of hours. The same phrase also ends the cancel chip.
  cancelOrMove: (until: string) => `${until} می‌توانید نوبت را خودتان لغو یا جابه‌جا کنید.`,
  cancel: (until: string) => `${until} می‌توانید نوبت را خودتان لغو کنید.`,
  move: (until: string) => `${until} می‌توانید نوبت را خودتان جابه‌جا کنید.`,
  moveOnce: 'هر نوبت یک بار جابه‌جا می‌شود.',
  noShow: (count: string, outcome: string) => `بعد از ${count} بار نیامدن، ${outcome}.`,
  noShowOutcomes: {
    approval: 'نوبت بعدی منتظر تأیید مجموعه می‌ماند',
    deposit: 'برای نوبت بعدی بیعانه لازم است',
    block: 'فقط با تماس می‌توانید نوبت بگیرید',
  } satisfies Record<NoShowAction, string>,
  percentOfPrice: (percent: string) => `${percent} درصد مبلغ نوبت`,
  depositFrom: {
    all: (amount: string) => `${amount} از همهٔ مشتری‌ها`,
    new_customers: (amount: string) => `${amount} از مشتری‌های جدید`,
  },
  deposit: {
    all: (amount: string) => `برای گرفتن نوبت، ${amount} بیعانه لازم است.`,
    new_customers: (amount: string) => `برای اولین نوبت، ${amount} بیعانه لازم است.`,
  },
  refundUntil: (until: string) => `اگر ${until} لغو کنید، بیعانه برمی‌گردد.`,
  refundAlways: 'اگر لغو کنید، بیعانه برمی‌گردد.',
  chips: { instant: 'تأیید فوری', cancel: (until: string) => `لغو ${until}`, deposit: 'با بیعانه' },
}

type Row = PolicyPreview['rows'][number]

/**
 * Only `false` is dropped, so conditions must be real booleans: `count > 0 && text` works, while
 * `count && text` would let a 0 through.
 */
const present = <T>(items: (T | false)[]) => items.filter((item): item is T => item !== false)

/**
 * `amountValue` is a percentage or a sum in toman depending on `amountType`: 30 reads as 30
 * percent of the price in one case and as 30 toman in the other.
 */
const depositAmountOf = ({ amountType, amountValue }: DepositSettings) =>
  amountType === 'percent' ? POLICY_COPY.percentOfPrice(toPersianDigits(amountValue)) : formatToman(amountValue)

/** The deposit policy in one line, for the owner. */
export const depositSummaryOf = (deposit: DepositSettings) =>
  deposit.enabled ? POLICY_COPY.depositFrom[deposit.appliesTo](depositAmountOf(deposit)) : null

/**
 * The timeout is told only where somebody may have to wait. With `returning_auto` it stays, since
 * new customers still need approval; with `always_auto` a stored timeout is ignored.
 */
function approvalRow({ approvalTimeoutMinutes: timeout }: BookingRules, approval: BookingApproval): Row {
  const timesOut = approval !== 'always_auto' && timeout !== null
  const details = timesOut ? [POLICY_COPY.timeout(durationLabel(timeout))] : []
  return { kind: 'approval', text: POLICY_COPY.approval[approval], details }
}

/**
 * The horizon is always told. A notice of 0 minutes adds no line, and neither does a null limit on
 * open appointments, which means no limit.
 */
function noticeRow({ horizonDays, minNoticeMinutes, maxOpenPerCustomer }: BookingRules): Row {
  const details = present([
    minNoticeMinutes > 0 && POLICY_COPY.notice(durationLabel(minNoticeMinutes)),
    maxOpenPerCustomer !== null && POLICY_COPY.maxOpen(toPersianDigits(maxOpenPerCustomer)),
  ])
  return { kind: 'notice', text: POLICY_COPY.horizon(horizonLabel(horizonDays)), details }
}

/**
 * Two switches give four sentences. Cancelling and moving share one deadline,
 * `freeCancelUntilHours`; with both switched off the deadline is not mentioned and customers are
 * told to call.
 */
function selfServiceText({ selfCancelEnabled, selfRescheduleEnabled, freeCancelUntilHours }: BookingRules) {
  const until = cancelDeadlineLabel(freeCancelUntilHours)
  if (selfCancelEnabled) return selfRescheduleEnabled ? POLICY_COPY.cancelOrMove(until) : POLICY_COPY.cancel(until)
  return selfRescheduleEnabled ? POLICY_COPY.move(until) : POLICY_COPY.callToChange
}

function cancelRow(rules: BookingRules, deposit: DepositSettings): Row {
  const { selfRescheduleEnabled, noShowThreshold, noShowAction } = rules
  // The no-show line needs both a threshold and an action. If the action is to ask for a deposit,
  // it also needs deposits to be in force, or the page would announce something that cannot
  // happen. A threshold of 3 with `block` is always told; 3 with `deposit` depends on
  // `deposit.enabled`.
  const details = present([
    selfRescheduleEnabled && POLICY_COPY.moveOnce,
    noShowThreshold !== null &&
      noShowAction !== null &&
      (noShowAction !== 'deposit' || deposit.enabled) &&
      POLICY_COPY.noShow(toPersianDigits(noShowThreshold), POLICY_COPY.noShowOutcomes[noShowAction]),
  ])
  return { kind: 'cancel', text: selfServiceText(rules), details }
}

/**
 * Does not look at `enabled`, so the caller must leave this row out when no deposit is asked for.
 */
function depositRow(deposit: DepositSettings): Row {
  // A refund even for late cancelling needs no deadline. Otherwise the deposit's own
  // `refundableUntilHours` counts, which may differ from the free cancelling time: with 24 hours
  // there and 48 here, the two rows name different deadlines.
  const refund =
    deposit.lateCancelOutcome === 'refund'
      ? POLICY_COPY.refundAlways
      : POLICY_COPY.refundUntil(cancelDeadlineLabel(deposit.refundableUntilHours))
  return { kind: 'deposit', text: POLICY_COPY.deposit[deposit.appliesTo](depositAmountOf(deposit)), details: [refund] }
}

/**
 * Gathers the rules, the deposit settings and the card, then builds the chips and rows in the
 * order they are read. Everything below must use the adjusted `deposit`, not `settings`, or the
 * rows would disagree about whether one is asked for.
 */
export function policyOf(store: Store, { id, bookingApproval: approval }: Stored<Workspace>): PolicyPreview {
  const rules = bookingRulesOf(store, id)
  const settings = depositSettingsOf(store, id)
  // Without a card nobody is asked for a deposit, though the setting stays on.
  const deposit = { ...settings, enabled: settings.enabled && depositCardOf(store, id) !== undefined }
  const { onlineAudience, policyNote: ownerNote } = rules
  // Nothing is said when everybody may book; otherwise this row leads, as it decides whether the
  // rest matters to the reader.
  const audience: Row[] =
    onlineAudience === 'all' ? [] : [{ kind: 'audience', text: POLICY_COPY.audience[onlineAudience], details: [] }]
  // Who cannot book needs no rules of booking, but may still have an appointment to cancel.
  if (onlineAudience === 'closed') return { chips: [], rows: [...audience, cancelRow(rules, deposit)], ownerNote }

  const until = cancelDeadlineLabel(rules.freeCancelUntilHours)
  // Chips name only what is switched on. The cancel chip needs self-cancelling, while the cancel
  // row is there in either case and may say to call.
  const chips = present([
    approval === 'always_auto' && { kind: 'approval', label: POLICY_COPY.chips.instant },
    rules.selfCancelEnabled && { kind: 'cancel', label: POLICY_COPY.chips.cancel(until) },
    deposit.enabled && { kind: 'deposit', label: POLICY_COPY.chips.deposit },
  ])
  // The deposit row is added last, and only when a card makes the deposit real.
  const rows = [...audience, approvalRow(rules, approval), noticeRow(rules), cancelRow(rules, deposit)]
  return { chips, rows: deposit.enabled ? [...rows, depositRow(deposit)] : rows, ownerNote }
}

/**
 * Flattens the preview into plain lines: each row's text, then its details, then the owner's note
 * if it has any text. A row with two details gives three lines. Chips are left out, since the rows
 * already tell the same.
 */
export const linesOf = ({ rows, ownerNote }: PolicyPreview) => [
  ...rows.flatMap(({ text, details }) => [text, ...details]),
  ...(ownerNote ? [ownerNote] : []),
]
