import { errorCodeOf, failureEnvelopeOf } from '@/core/errors/app-error'
import { isRecord } from '@/core/is-record'
import { SHARED_DEPOSIT_ERROR_COPY } from '@/core/shared-copy'

export const DEPOSIT_ERROR_MESSAGES = {
  ...SHARED_DEPOSIT_ERROR_COPY,
  DEPOSIT_REQUIRED: 'این نوبت منتظر بیعانه است.',
  DEPOSIT_UNDER_REVIEW: 'رسید بیعانهٔ این نوبت منتظر بررسی شماست. اول آن را تأیید یا رد کنید.',
  DEPOSIT_SHORTFALL: 'مبلغ کمتر از بیعانه است؛ کمتر بودن را تأیید کنید.',
  OVERPAY_REJECTED: 'این مبلغ از باقی‌ماندهٔ فاکتور بیشتر است.',
  PROOF_NOT_PENDING: 'این رسید دیگر منتظر بررسی نیست. صفحه تازه شد.',
  PROOF_FILE_PURGED: 'عکس این رسید بعد از ۶ ماه پاک شده است.',
  DEPOSIT_NOT_FOUND: 'بیعانه پیدا نشد.',
  DEPOSIT_NOT_ELIGIBLE: 'بیعانه هنوز قابل روشن کردن نیست.',
  DEPOSIT_FORGIVE_EXPIRED: 'از ضبط این بیعانه بیش از ۳۰ روز گذشته است.',
  DEPOSIT_NOT_REFUNDABLE: 'برگرداندن این بیعانه الان ثبت نمی‌شود. صفحه تازه شد.',
  STORAGE_NOT_CONFIGURED: 'نمایش عکس رسید فعلاً ممکن نیست.',
  INVALID_STATUS_TRANSITION: 'وضعیت بیعانه عوض شده است. صفحه تازه شد.',
}

export type DepositErrorCode = keyof typeof DEPOSIT_ERROR_MESSAGES

export const DEPOSIT_FALLBACK_MESSAGE = 'انجام نشد. دوباره امتحان کنید.'

export const depositErrorCode = errorCodeOf

/** The failure's details or, when it has none, the failure itself. */
export function depositErrorDetails(error: unknown): Record<string, unknown> | null {
  const failure = failureEnvelopeOf(error)?.error
  if (!failure) return null
  return isRecord(failure.details) ? failure.details : { ...failure }
}

/** The text of the failure's code, when it is one of the deposit codes. */
export function depositCodeMessage(error: unknown): string | undefined {
  const code = depositErrorCode(error) ?? ''
  return Object.hasOwn(DEPOSIT_ERROR_MESSAGES, code) ? DEPOSIT_ERROR_MESSAGES[code as DepositErrorCode] : undefined
}

export function depositErrorMessage(error: unknown, fallback = DEPOSIT_FALLBACK_MESSAGE): string {
  const ownMessage = isRecord(error) && typeof error.message === 'string' && error.message.trim() ? error.message : null
  return depositCodeMessage(error) ?? ownMessage ?? fallback
}

/** A request was confirmed while its deposit is unpaid or its receipt waits: the caller offers the way on. */
export function isDepositConflictCode(error: unknown): boolean {
  const code = depositErrorCode(error)
  return code === 'DEPOSIT_REQUIRED' || code === 'DEPOSIT_UNDER_REVIEW'
}
