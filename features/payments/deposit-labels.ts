/*
 * Gives deposits and their receipts the words and colours they are shown with. The tables are
 * keyed by status or reason, and `describeDepositStatus` joins the three for deposits into one
 * description, while `proofFlagLines` turns a receipt's flags into warnings. Amounts are rounded
 * to whole toman before the kit formats them.
 */
import { type AmountValue, formatToman as formatExactToman, readAmount } from '@/kit/format/numbers'
import type { DepositStatus, ProofFlags, ProofRejectReason, ProofStatus } from './deposit'
import type { ToneWord } from './tone-to-status'

/** Whole toman, unlike the kit's, which keeps fractions. */
export const formatToman = (value: AmountValue) => formatExactToman(Math.round(readAmount(value)))

/**
 * `satisfies` makes a status without a label a compile error, here and in the tables below, so a
 * new status has to be added to each.
 */
export const DEPOSIT_STATUS_LABELS = {
  awaiting_payment: 'منتظر واریز',
  under_review: 'رسید برای بررسی',
  paid: 'دریافت شد',
  applied: 'روی فاکتور حساب شد',
  refund_pending: 'منتظر برگرداندن',
  refunded: 'برگردانده شد',
  forfeited: 'ضبط شد',
  waived: 'بدون بیعانه',
  expired: 'پرداخت نشد',
  cancelled: 'لغو شد',
} satisfies Record<DepositStatus, string>

/**
 * Amber marks a deposit that is not settled yet, green money that was received, and red the one
 * status where the owner still has to pay something back. Blue sets a kept deposit apart from the
 * gray endings.
 */
export const DEPOSIT_STATUS_TONES = {
  awaiting_payment: 'amber',
  under_review: 'amber',
  paid: 'green',
  applied: 'green',
  refund_pending: 'red',
  refunded: 'gray',
  forfeited: 'blue',
  waived: 'gray',
  expired: 'gray',
  cancelled: 'gray',
} satisfies Record<DepositStatus, ToneWord>

/** What the owner should know or do. */
export const DEPOSIT_STATUS_HINTS = {
  awaiting_payment: 'مشتری هنوز رسید نفرستاده. اگر تا پایان مهلت نفرستد، نوبت خودکار لغو می‌شود.',
  under_review: 'مشتری رسید فرستاده. واریز را در پیامک یا اپ بانک ببینید و تأیید کنید.',
  paid: 'بیعانه رسید و نوبت قطعی است. موقع بستن نوبت از مبلغ کم می‌شود.',
  applied: 'بیعانه در فاکتور همین نوبت حساب شد.',
  refund_pending: 'بیعانه را به مشتری برگردانید، بعد «ثبت برگرداندن» را بزنید.',
  refunded: 'بیعانه به مشتری برگردانده شد.',
  forfeited: 'بیعانه طبق شرایط برنگشت و به‌عنوان «حق لغو» ثبت شد.',
  waived: 'نوبت بدون بیعانه تأیید شد.',
  expired: 'مشتری در مهلت واریز نکرد و نوبت خودکار لغو شد.',
  cancelled: 'نوبت پیش از واریز لغو شد.',
} satisfies Record<DepositStatus, string>

/** A status of a newer server is shown by its own key, in gray. */
export function describeDepositStatus(status: DepositStatus): { label: string; tone: ToneWord; hint?: string } {
  // By the types the fallbacks look needless, but the status comes from outside at run time. An
  // unlisted "disputed" would give the label "disputed", gray, and no hint, so callers must cope
  // without one.
  return {
    label: DEPOSIT_STATUS_LABELS[status] ?? status,
    tone: DEPOSIT_STATUS_TONES[status] ?? 'gray',
    hint: DEPOSIT_STATUS_HINTS[status],
  }
}

export const PROOF_STATUS_LABELS = {
  pending_review: 'منتظر بررسی',
  accepted: 'تأیید شد',
  rejected: 'رد شد',
} satisfies Record<ProofStatus, string>

/**
 * Includes the reason for a receipt whose booking was cancelled, so these are not only faults of
 * the receipt.
 */
export const PROOF_REJECT_REASON_LABELS = {
  not_received: 'مبلغ نرسیده',
  wrong_amount: 'مبلغ اشتباه',
  unreadable: 'رسید ناخوانا',
  duplicate: 'رسید تکراری',
  other: 'سایر',
  booking_cancelled: 'نوبت لغو شد',
} satisfies Record<ProofRejectReason, string>

const PROOF_FLAG_COPY = {
  duplicate: 'همین عکس قبلاً برای رسید دیگری فرستاده شده',
  late: 'بعد از پایان مهلت فرستاده شده',
}

/** The warnings about a receipt. */
export function proofFlagLines(flags: ProofFlags | null | undefined): string[] {
  // Missing flags or counts are read as zero, so a receipt without flags gives an empty list.
  const { sameWorkspace = 0, otherWorkspaces = 0 } = flags?.duplicateFile ?? {}
  // The duplicate warning appears once, whichever count is above zero: counts of 1 and 2 on a late
  // receipt give two lines, the duplicate first.
  return [
    ...(sameWorkspace > 0 || otherWorkspaces > 0 ? [PROOF_FLAG_COPY.duplicate] : []),
    ...(flags?.lateSubmission ? [PROOF_FLAG_COPY.late] : []),
  ]
}
