/*
 * Turns a subscription history record into the Persian text that the list and the details dialog
 * share. describeChange compares the old and new plan, staff count and status, and gives false for
 * a part without a change, so callers can leave it out with a plain "&&". Plan and staff values
 * pass through small formatters that stand in for missing ones.
 */
import { toPersianDigits } from '@/core/digits'
import { formatJalaliDay, formatTime } from '@/kit/format/day-and-time'
import { BILLING_COPY, joinParts } from '../billing-copy'
import type { SubscriptionHistoryItem } from '../subscription'
import { getSubscriptionStatusText } from '../subscription-status'

export const HISTORY_COPY = {
  title: 'تاریخچهٔ اشتراک‌ها',
  loadFailed: 'تاریخچه دریافت نشد',
  empty: 'هنوز تغییری در اشتراک ثبت نشده',
  emptyHint: 'بعد از خرید یا تمدید اشتراک، سوابق اینجا می‌آید.',
  otherAction: 'تغییر اشتراک',
  planChange: (change: string) => `اشتراک: ${change}`,
  staffChange: (change: string) => `همکاران: ${change}`,
  details: 'جزئیات تغییر اشتراک',
  detailsHint: 'تغییری که روی اشتراک مجموعه انجام شده است.',
  performer: 'انجام‌دهنده',
}

const ACTION_LABELS = new Map([
  ['created', 'ایجاد شده'],
  ['upgraded', 'ارتقا یافته'],
  ['downgraded', 'کاهش یافته'],
  ['renewed', 'تمدید شده'],
  ['cancelled', 'لغو شده'],
  ['user_count_changed', 'تغییر تعداد همکار'],
])

/**
 * An action without a label here still gets a general one, so a new kind from the server does not
 * leave a row untitled.
 */
export const subscriptionHistoryActionLabel = (action: string) => ACTION_LABELS.get(action) ?? HISTORY_COPY.otherAction

/**
 * In right-to-left text the left arrow leads from the old value, written first, to the new one.
 */
function beforeAndAfter<Value>(show: (value: Value) => string, before: Value, after: Value) {
  return `${show(before)} ← ${show(after)}`
}

const planName = (plan: SubscriptionHistoryItem['newPlan']) => plan?.displayName || BILLING_COPY.unnamed
/**
 * A missing count reads as zero, so 3 followed by null is shown as a change from 3 to 0.
 */
const staffCount = (count: number | null) => toPersianDigits(count ?? 0)

/** When it happened, and for each thing that changed its before and after. */
export function describeChange(item: SubscriptionHistoryItem) {
  const { createdAt, previousPlan, newPlan, previousUserCount, newUserCount, previousStatus, newStatus } = item
  // Either plan being present is enough, so a record with equal ids still names its plan.
  const hasPlanChanged = item.previousPlanId !== item.newPlanId || Boolean(previousPlan || newPlan)
  // Without an earlier count there is nothing to compare, and no change from zero is made up.
  const hasStaffChanged = previousUserCount != null && previousUserCount !== newUserCount
  const hasStatusChanged = previousStatus != null && previousStatus !== newStatus
  return {
    time: joinParts(formatJalaliDay(createdAt, { relative: false, weekday: false }), formatTime(createdAt)),
    plan: hasPlanChanged && beforeAndAfter(planName, previousPlan, newPlan),
    staff: hasStaffChanged && beforeAndAfter(staffCount, previousUserCount, newUserCount),
    status: hasStatusChanged && beforeAndAfter(getSubscriptionStatusText, previousStatus, newStatus),
  }
}
