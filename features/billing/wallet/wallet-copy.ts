/*
 * Holds the Persian texts of the wallet screens, with functions where a label or an amount has to
 * be filled in.
 */
import { formatToman } from '@/kit/format/numbers'
import { MIN_TOP_UP, type SmsWallet } from '../sms-wallet'

/**
 * `satisfies` makes the compiler demand a label for each wallet status while keeping the exact
 * keys.
 */
export const WALLET_STATUS_LABELS = {
  active: 'فعال',
  inactive: 'غیرفعال',
  suspended: 'معلق',
} satisfies Record<SmsWallet['status'], string>

export const WALLET_COPY = {
  loadFailed: 'کیف پول پیامک دریافت نشد.',
  // Takes the translated label, not the raw status: the label for "suspended" gives a sentence
  // saying that the wallet is suspended.
  stopped: (status: string) => `کیف پول ${status} است`,
  stoppedHint: 'تا رفع مشکل، پرداخت‌ها ممکن است محدود یا بسته باشد.',
  balance: 'موجودی',
  refresh: 'به‌روزرسانی موجودی',
  topUp: 'شارژ کیف پول',
  missing: 'کیف پولی اینجا نیست',
  missingHint: 'کیف پول با اولین درخواست، خودکار برای مجموعه ساخته می‌شود. دوباره امتحان کنید.',
  topUpTitle: 'شارژ کیف پول پیامک',
  otherAmount: 'مبلغ دیگر',
  otherAmountHint: 'مبلغ شارژ کیف پول پیامک را بنویسید.',
  minimum: `کمترین مبلغ ${formatToman(MIN_TOP_UP)} است.`,
  belowMinimum: `کمترین مبلغ شارژ ${formatToman(MIN_TOP_UP)} است.`,
  pay: 'پرداخت',
  // Expects the plain number and formats it itself.
  payAmount: (amount: number) => `پرداخت ${formatToman(amount)}`,
  toppedUp: 'کیف پول پیامک شارژ شد',
  topUpFailed: 'شارژ انجام نشد. دوباره امتحان کنید.',
  notFound: 'کیف پول پیامک پیدا نشد. دوباره امتحان کنید.',
  noMethod: 'هیچ روش پرداخت فعالی برای این فاکتور وجود ندارد',
}
