/*
 * Holds the Persian wording of the review and reject pages, with two functions for texts that
 * carry a number.
 */
import { formatNumberFa } from '@/kit/format/numbers'
import { formatToman, PROOF_REJECT_REASON_LABELS } from '../deposit-labels'

export const REVIEW_COPY = {
  title: 'رسید بیعانه',
  noOrder: 'نوبت پیدا نشد.',
  loadFailed: 'رسید باز نشد.',
  noDeposit: 'این نوبت بیعانه ندارد.',
  noProof: 'هنوز رسیدی نرسیده است.',
  decided: 'این رسید دیگر منتظر بررسی نیست.',
  customer: 'مشتری',
  amount: 'مبلغ بیعانه',
  seen: 'این مبلغ را دیدم',
  seenHint: 'فقط واریزی را تأیید کنید که در حساب دیده‌اید.',
  verify: 'تأیید رسید و نوبت',
}

/**
 * Not for the reject page alone: the review page takes its button label from here,
 * useProofDecision its warning toast, and decisionState the amount line.
 */
export const REJECT_COPY = {
  title: 'رد رسید',
  description: 'مشتری دلیل را پیامک می‌گیرد و می‌تواند دوباره رسید بفرستد.',
  notTexted: 'رسید رد شد، ولی پیامک برای مشتری نرفت',
  notTextedHint: 'خودتان به او خبر بدهید تا رسید دیگری بفرستد.',
  reason: 'دلیل رد رسید',
  reasonMissing: 'دلیل رد را انتخاب کنید.',
  received: 'چه مبلغی رسید؟',
  receivedMissing: 'مبلغی را که رسید بنویسید.',
  same: 'این مبلغ با بیعانه برابر است.',
  over: 'مبلغ بیشتر از باقی‌ماندهٔ فاکتور است و تأیید نمی‌شود.',
  accept: 'با همین مبلغ قبول می‌کنم',
  note: 'توضیح برای مشتری',
  noteRequired: 'توضیح لازم است و در پیامک مشتری می‌آید.',
  noteOptional: 'اختیاری است و در پیامک مشتری می‌آید.',
  noteLong: (limit: number) => `توضیح را تا ${formatNumberFa(limit)} حرف بنویسید.`,
  // This text is sent to the customer and uses up room in the note. If it comes to 28 characters,
  // 300 - 28 - 1 for the line break leaves 271 for the owner's words.
  amountLine: (received: number) => `مبلغ رسیده: ${formatToman(received)}.`,
}

/**
 * The later key wins, so the tiles word this one reason differently while the shared labels stay
 * as they are.
 */
export const REASON_TILE_LABELS = { ...PROOF_REJECT_REASON_LABELS, wrong_amount: 'مبلغ دیگری رسید' }

export const RECEIPT_IMAGE_COPY = {
  name: 'عکس رسید بیعانه',
  open: 'باز کردن عکس رسید در تمام‌صفحه',
  hint: 'برای دیدن همهٔ عکس، روی آن بزنید.',
  failed: 'عکس رسید باز نشد.',
}
