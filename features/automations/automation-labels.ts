/*
 * Holds the Persian labels for template groups, run statuses and skip reasons, together with some
 * fixed copy for the automation screens. Groups and statuses are closed sets that the compiler
 * checks for completeness; skip reasons are an open set, so they go through `getSkipReasonLabel`,
 * which copes with unknown codes.
 */
import { PERMISSION_COPY } from '@/core/shared-copy'
import type { AutomationGroup, AutomationRunStatus } from './automation'

/** In the order of the sections among the templates. */
export const AUTOMATION_GROUP_LABELS = {
  appointment: 'یادآوری نوبت',
  owner: 'برای شما و همکاران',
  care: 'مراقبت از مشتری',
  credit: 'اعتبار مشتری',
} satisfies Record<AutomationGroup, string>

/**
 * `satisfies` makes a status without a label a compile error, so a new entry in
 * `AUTOMATION_RUN_STATUSES` needs one here.
 */
export const RUN_STATUS_LABELS = {
  completed: 'ارسال شد',
  failed: 'ارسال نشد',
  skipped: 'نرفت',
  pending: 'در انتظار',
  running: 'در حال ارسال',
  canceled: 'لغو شد',
} satisfies Record<AutomationRunStatus, string>

const SKIP_REASON_LABELS = {
  INSUFFICIENT_WALLET_BALANCE: 'موجودی کافی نبود',
  APPOINTMENT_CANCELLED: 'نوبت لغو شده بود',
  APPOINTMENT_NOT_UPCOMING: 'نوبت دیگر پیش رو نبود',
  WAIT_ANCHOR_MOVED: 'زمان نوبت عوض شده بود',
  QUIET_HOURS: 'ساعت سکوت',
  AUTOMATION_DISABLED: 'خاموش بود',
}

export type SkipReason = keyof typeof SKIP_REASON_LABELS

/** A code without a label is shown as it is. */
export function getSkipReasonLabel(code?: string | null) {
  if (!code) return null
  // `Object.hasOwn` rather than `in`: a code such as "constructor" would otherwise match an
  // inherited property and return a function instead of text.
  return Object.hasOwn(SKIP_REASON_LABELS, code) ? SKIP_REASON_LABELS[code as SkipReason] : code
}

/** What every workspace sends to its customers without having added anything. */
export const alwaysOnAutomations = [
  {
    id: 'always-on-appointment-created',
    title: 'اطلاع‌رسانی ثبت نوبت به مشتری',
    description: 'وقتی نوبتی را ثبت یا تأیید می‌کنید، مشتری پیامک می‌گیرد.',
  },
  {
    id: 'always-on-appointment-changed',
    title: 'اطلاع‌رسانی تغییر نوبت به مشتری',
    description: 'اگر زمان نوبت را تغییر دهید، مشتری پیامک می‌گیرد.',
  },
  {
    id: 'always-on-appointment-canceled',
    title: 'اطلاع‌رسانی لغو نوبت به مشتری',
    description: 'اگر نوبت را لغو کنید، مشتری پیامک می‌گیرد.',
  },
]

export const ROLE_LIMITED_COPY = PERMISSION_COPY.ownerOrAdminOnly

export const TOGGLE_ERROR_COPY = 'تغییر ذخیره نشد. اتصال اینترنت را بررسی کنید و دوباره امتحان کنید.'
