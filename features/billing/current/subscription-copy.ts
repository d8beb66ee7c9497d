/*
 * Holds the Persian wording of the subscription card and its sections. Entries that need a value
 * are functions.
 */
import { toPersianDigits } from '@/core/digits'
import type { BillingCycle } from '@/core/workspace/subscription'

/**
 * Thanks to satisfies, a cycle added to BillingCycle without a label here fails to compile.
 */
export const PER_CYCLE_LABELS = {
  monthly: 'در ماه',
  six_months: 'در ۶ ماه',
  yearly: 'در سال',
} satisfies Record<BillingCycle, string>

export const SUBSCRIPTION_COPY = {
  loadFailed: 'اشتراک دریافت نشد',
  noAnswer: 'اطلاعات اشتراک دریافت نشد',
  noAnswerHint: 'دوباره امتحان کنید.',
  reload: 'بارگذاری دوباره',
  noTerm: 'اشتراک فعالی ندارید',
  noPlan: 'بدون اشتراک',
  solo: 'تکی',
  ownerAlone: 'بدون همکار، فقط مالک',
  noStaff: 'بدون همکار',
  daysLeft: 'روزهای باقی‌مانده',
  timeLeft: 'زمان باقی‌ماندهٔ اشتراک',
  // Takes the bare number and converts its digits itself.
  endsSoon: (days: number) => `اشتراک تا ${toPersianDigits(days)} روز دیگر تمام می‌شود. تمدید کنید تا دسترسی قطع نشود.`,
  details: 'جزئیات اشتراک',
  autoRenew: 'تمدید خودکار',
  start: 'شروع',
  lastPayment: 'آخرین پرداخت',
  queued: 'اشتراک در صف',
  // Takes a day that is already formatted and puts it in as it stands, so the caller has to
  // convert its digits.
  queuedStarts: (day: string) => `بعد از پایان اشتراک فعلی (${day}) خودکار شروع می‌شود.`,
  cycle: 'دوره',
  history: 'تاریخچهٔ اشتراک‌ها',
  upgrade: 'ارتقای اشتراک',
  renew: 'تمدید اشتراک',
}
