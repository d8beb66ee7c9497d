/*
 * Holds the words that the credit rule pages share, and one formatter for the line about the last
 * thirty days. Texts used on more than one page have a constant of their own; the others are
 * grouped by the screen or part that shows them.
 */
import { PERMISSION_COPY } from '@/core/shared-copy'
import { formatPrice, readAmount } from '@/kit/format/numbers'
import type { Automation } from '../automation'

export const CASHBACK_REFUND_NOTE = 'اگر سفارش مسترد شود و اعتبار هنوز خرج نشده باشد، اعتبار پس گرفته می‌شود.'

/**
 * The rule page falls back to this when there is no workspace and so no error text to show.
 */
export const CREDIT_LIST_ERROR_COPY = 'فهرست اعتباردهی‌ها دریافت نشد. اتصال اینترنت را بررسی کنید و دوباره امتحان کنید.'

export const CREDIT_ROLE_LIMITED_COPY = PERMISSION_COPY.ownerOrAdminOnly

export const CREDIT_SWITCH_HELP = {
  on: 'ورلا طبق این قانون به مشتری‌ها اعتبار می‌دهد و برایشان پیامک می‌فرستد.',
  off: 'به هیچ مشتری‌ای اعتبار تازه داده نمی‌شود. اعتبارهایی که قبلاً داده شده سر جایشان می‌ماند.',
}

export const CREDIT_RULES_COPY = {
  description: 'اعتبار در نوبت بعدی مشتری خرج می‌شود.',
  add: 'افزودن اعتباردهی',
  limited: 'دسترسی محدود',
  active: 'اعتبار فعال',
  used: 'مصرف در ۳۰ روز',
  listFailed: 'فهرست باز نشد',
  allAdded: {
    title: 'همهٔ اعتباردهی‌ها را اضافه کرده‌اید',
    description: 'هر اعتباردهی که از فهرست بردارید دوباره اینجا می‌آید.',
  },
}

/**
 * The rule page hands this whole object to `removeAutomation`, so it is more than a list of labels
 * for that page.
 */
export const CREDIT_RULE_COPY = {
  loadFailed: 'اعتباردهی باز نشد',
  notFound: 'این اعتباردهی پیدا نشد',
  notFoundBody: 'شاید از فهرست برداشته شده باشد.',
  switchLabel: 'اعتباردهی خودکار',
  noValue: '—',
  history: 'تاریخچه',
  restored: 'برگردانده شد',
  notRestored: 'برگردانده نشد. از «افزودن اعتباردهی» دوباره اضافه‌اش کنید.',
}

/**
 * The 10% and the 5 visits are plain text of the samples and do not follow a recipe's defaults.
 */
export const CREDIT_INTRO_COPY = {
  title: 'مشتری‌ها را با اعتبار دوباره برگردانید',
  cashback: { title: 'کش‌بک', description: '۱۰٪ مبلغ نوبت، برای نوبت بعدی' },
  stampCard: { title: 'کارت مهر', description: 'بعد از هر ۵ نوبت، یک اعتبار' },
  birthday: { title: 'اعتبار تولد', description: 'هدیهٔ روز تولد مشتری' },
  returns: 'اعتبار در نوبت‌های بعدی خرج می‌شود؛ مشتری برای استفاده از آن برمی‌گردد.',
  tells: 'ورلا خودش اعتبار می‌دهد و با پیامک به مشتری خبر می‌دهد.',
  switches: 'کش‌بک، کارت مهر یا اعتبار تولد را با یک کلید روشن یا خاموش کنید.',
}

/**
 * Null for a missing or zero count, so that the history row has no second line instead of one that
 * says zero.
 */
export function formatCreditStats30dLine(stats?: Automation['stats30d'] | null) {
  const sent = readAmount(stats?.sent)
  return sent > 0 ? `۳۰ روز گذشته: ${formatPrice(sent)} اعتبار داده شد` : null
}
