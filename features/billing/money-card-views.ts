/*
 * Turns a subscription and a summary of the SMS wallet into the values that small cards show,
 * without rendering anything. Both functions depend on their arguments alone and accept null, so a
 * caller can pass what it has before the data has arrived.
 */
import { toPersianDigits } from '@/core/digits'
import type { Subscription } from '@/core/workspace/subscription'
import { BILLING_COPY } from './billing-copy'
import { CYCLE_LENGTH_DAYS } from './billing-cycles'
import type { WalletSummary } from './sms-wallet'

/** With so many days left, or fewer, renewing is suggested. */
export const RENEW_WINDOW_DAYS = 14

export const PLAN_ACTION_LABEL = { upgrade: 'ارتقا', renew: 'تمدید' }

const WALLET_CHIP_COPY = {
  atRisk: (count: number) => `پیامک فردا برای ${toPersianDigits(count)} نفر نمی‌رود`,
  blocked: 'پیامک‌ها نمی‌روند',
}

export interface PlanCardView {
  name: string
  free: boolean
  daysLeft: number | null
  /** The share of the cycle that is left, from 0 to 1. */
  remaining: number | null
  action: keyof typeof PLAN_ACTION_LABEL | null
}

export function planCardView(subscription: Subscription | null): PlanCardView {
  const undated = { daysLeft: null, remaining: null }
  // An inactive subscription counts as the free plan even when it still has days on it: with 9
  // days remaining, daysLeft is null and the action is an upgrade.
  if (subscription?.isActive !== true) return { name: BILLING_COPY.free, free: true, ...undated, action: 'upgrade' }

  const { planDisplayName, planName, daysRemaining, billingCycle, isRenewed } = subscription
  // The fallbacks use || after trim, so a display name of one space gives way to planName.
  const name = planDisplayName?.trim() || planName?.trim() || BILLING_COPY.subscription
  if (!Number.isFinite(daysRemaining)) return { name, free: false, ...undated, action: null }

  const daysLeft = Math.max(0, Math.ceil(daysRemaining))
  // The days are already rounded up here: 2.2 days of a monthly cycle become 3, and 3 / 30 gives
  // 0.1. The cap keeps 400 days of a yearly cycle at 1, and a cycle without a known length is
  // measured as a month.
  const remaining = Math.min(1, daysLeft / (CYCLE_LENGTH_DAYS[billingCycle] ?? CYCLE_LENGTH_DAYS.monthly))
  return {
    name,
    free: false,
    daysLeft,
    remaining,
    action: daysLeft <= RENEW_WINDOW_DAYS && !isRenewed ? 'renew' : null,
  }
}

export function walletChip(summary: WalletSummary | null | undefined): string | null {
  if (!summary) return null
  // Tomorrow's warning comes first, so an empty wallet that has also blocked messages shows the
  // count of people still at risk.
  if (summary.atRiskTomorrow > 0) return WALLET_CHIP_COPY.atRisk(summary.atRiskTomorrow)
  return summary.state === 'empty' && summary.blockedCount7d > 0 ? WALLET_CHIP_COPY.blocked : null
}
