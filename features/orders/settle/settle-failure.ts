/*
 * Turns the error of a failed close into a message for the user, and marks the cases that continue
 * on the order's page. The error is reduced to a code, which is looked up in a table. Without a
 * match, a 404 is tried first, then a Persian message carried by the error, and last a general
 * sentence.
 */
import { readFields } from '@/core/api/read-answer'
import { failureEnvelopeOf } from '@/core/errors/app-error'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { depositErrorCode } from '@/features/payments/deposit-errors'

export interface SettleFailure {
  message: string
  /** The way on is on the order's page. */
  opensOrder?: boolean
}

/**
 * DEPOSIT_UNDER_REVIEW and DEPOSIT_REQUIRED are also returned by codeOf, so these keys and its
 * return values must change together.
 */
const FAILURES_BY_CODE: Record<string, SettleFailure> = {
  APPOINTMENT_NOT_ENDED: { message: 'وقت این نوبت هنوز تمام نشده است.' },
  ORDER_WITHOUT_APPOINTMENT: { message: 'این سفارش نوبت ندارد. از صفحهٔ سفارش ببندیدش.', opensOrder: true },
  APPOINTMENT_STATUS_TRANSITION_INVALID: { message: 'این نوبت لغو شده است و بسته نمی‌شود.' },
  DEPOSIT_UNDER_REVIEW: {
    message: 'رسید بیعانهٔ این نوبت منتظر بررسی است. اول رسید را بررسی کنید.',
    opensOrder: true,
  },
  DEPOSIT_REQUIRED: {
    message: 'این نوبت منتظر بیعانهٔ مشتری است. در صفحهٔ نوبت تکلیفش را روشن کنید.',
    opensOrder: true,
  },
  DEPOSIT_ACTIVE: { message: 'بیعانهٔ این نوبت باز است. در صفحهٔ نوبت وضعیتش را روشن کنید.', opensOrder: true },
  ORDER_APPOINTMENT_MISMATCH: { message: 'اطلاعات این نوبت با سفارشش نمی‌خواند. به پشتیبانی خبر بدهید.' },
  NETWORK_ERROR: { message: 'پاسخی از سرور نرسید. اگر نوبت هنوز اینجاست، دوباره امتحان کنید.' },
}

const FAILURE_COPY = { notFound: 'این نوبت پیدا نشد.', other: 'نوبت بسته نشد. دوباره امتحان کنید.' }

/**
 * A network error wins over any other code. DEPOSIT_ACTIVE is refined by the status in its
 * details: under_review becomes DEPOSIT_UNDER_REVIEW, while an unfamiliar status leaves the code
 * as it is.
 */
function codeOf(error: unknown) {
  const { isNetworkError, details } = readFields(error)
  const code = isNetworkError === true ? 'NETWORK_ERROR' : depositErrorCode(error)
  if (code !== 'DEPOSIT_ACTIVE') return code
  const { status } = readFields(failureEnvelopeOf(error)?.error?.details ?? details)
  if (status === 'under_review') return 'DEPOSIT_UNDER_REVIEW'
  return status === 'awaiting_payment' ? 'DEPOSIT_REQUIRED' : code
}

export function classifySettleFailure(error: unknown): SettleFailure {
  const known = FAILURES_BY_CODE[codeOf(error) ?? '']
  if (known) return known
  const { statusCode, message } = readFields(error)
  // Checked before the message, so the text that came with a 404 is not shown.
  if (statusCode === 404) return { message: FAILURE_COPY.notFound }
  // The REST client puts its general text in place of an English message; ours says what did not happen.
  const isTelling = typeof message === 'string' && /[\u0600-\u06ff]/.test(message) && message !== ERROR_COPY.unknown
  return { message: isTelling ? message.trim() : FAILURE_COPY.other }
}
