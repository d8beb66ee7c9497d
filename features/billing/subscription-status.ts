/*
 * Gives each subscription status its label and the tone of its mark. Both getters go through
 * `wordingOf`, so text and colour come from the same entry.
 */
import type { SubscriptionStatus } from '@/core/workspace/subscription'
import type { StatusTone } from '@/kit/marks/status-tone'

interface Wording {
  label: string
  tone: StatusTone
}

/**
 * `satisfies` makes the type check fail when a status has no wording here.
 */
const STATUSES = {
  active: { label: 'فعال', tone: 'success' },
  pending: { label: 'منتظر پرداخت', tone: 'warning' },
  reserved: { label: 'در صف', tone: 'info' },
  suspended: { label: 'معلق‌شده', tone: 'danger' },
  expired: { label: 'تمام‌شده', tone: 'danger' },
  cancelled: { label: 'لغوشده', tone: 'neutral' },
} satisfies Record<SubscriptionStatus, Wording>

const UNKNOWN: Wording = { label: 'نامشخص', tone: 'neutral' }

/**
 * Null and a status outside the table both end at `UNKNOWN`, so callers get a wording in either
 * case.
 */
const wordingOf = (status: SubscriptionStatus | null) => (status && STATUSES[status]) || UNKNOWN

export const getSubscriptionStatusText = (status: SubscriptionStatus | null) => wordingOf(status).label

export const getSubscriptionStatusTone = (status: SubscriptionStatus | null) => wordingOf(status).tone
