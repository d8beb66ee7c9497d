/*
 * Shows the wallet and the subscription side by side to those who may manage the workspace.
 * MoneyCards settles the workspace, the permission and the tracking once, then hands both cards
 * the same two props. The wallet card fetches its summary through SWR, while the plan card reads
 * the shared subscription store and fetches nothing itself. Both show a skeleton until their
 * source has answered.
 */
import useSWR from 'swr'
import { formatPersianDate } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { readAgainOnReturn } from '@/core/read-again'
import { trackEvent } from '@/core/telemetry/session-recording'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useCanManageAgent } from '@/features/assistant/use-can-manage-agent'
import { BILLING_COPY } from '@/features/billing/billing-copy'
import { shopPath, WALLET_PATH } from '@/features/billing/billing-paths'
import { PLAN_ACTION_LABEL, planCardView, walletChip } from '@/features/billing/money-card-views'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { walletSummaryKey } from '@/features/billing/wallet-keys'
import { Skeleton } from '@/kit/feedback/skeleton'
import { Amount } from '@/kit/format/amount'
import { CardRow } from './money/card-row'
import { MoneyCard } from './money/money-card'
import { newsApi } from './news-api'
import { useHiddenMoney } from './use-hidden-money'

const MONEY_COPY = {
  cards: 'کیف پول پیامک و اشتراک',
  hiddenBalance: 'موجودی پنهان است',
  topUp: 'شارژ',
  daysLeft: (days: number) => `${toPersianDigits(days)} روز مانده`,
  timeLeft: 'روزهای ماندهٔ اشتراک',
}

/**
 * One element shared by both cards, for a value that is not known yet.
 */
const WAITING = <Skeleton className="my-2 h-8 w-36 bg-white/20" />

interface CardProps {
  workspaceId: string
  /**
   * Gets the bare action, such as "charge"; the place is added by MoneyCards.
   */
  onAction: (action: string) => void
}

function WalletCard({ workspaceId, onAction }: CardProps) {
  // Undefined means still loading and null means no summary could be read, so a failed read ends
  // the skeleton instead of leaving it up for good.
  const { data: summary } = useSWR(
    walletSummaryKey(workspaceId),
    ([, id]) => newsApi.walletSummary(id),
    readAgainOnReturn(30_000),
  )
  // Hiding affects the balance alone; the chip and the top-up link stay.
  const [isHidden] = useHiddenMoney()
  // The dots say nothing when read aloud, so the span poses as an image whose label tells that the
  // balance is hidden.
  const balance = isHidden ? (
    <span role="img" aria-label={MONEY_COPY.hiddenBalance}>
      •••
    </span>
  ) : (
    <Amount size="hero" value={summary?.balanceToman} className="text-white *:text-white" />
  )
  return (
    <MoneyCard
      workspaceId={workspaceId}
      kind="wallet"
      label={BILLING_COPY.wallet}
      chip={walletChip(summary)}
      action={{ label: MONEY_COPY.topUp, href: WALLET_PATH, onClick: () => onAction('charge') }}
    >
      {summary === undefined ? WAITING : balance}
    </MoneyCard>
  )
}

function PlanCard({ workspaceId, onAction }: CardProps) {
  const subscription = useSubscriptionStore((store) => store.subscription)
  // A subscription that has not been read is not the free plan.
  const isKnown = useSubscriptionStore((store) => store.subscription !== null || store.lastUpdated !== null)
  // These come from the subscription even while it is null, so the name must not be shown before
  // isKnown holds. The remaining part is a fraction: 0.256 gives a bar at 26 percent, and null
  // gives no bar.
  const { name, daysLeft, remaining, action } = planCardView(subscription)
  // False or undefined without an active subscription, which leaves the note out.
  const endDay = subscription?.isActive && toPersianDigits(formatPersianDate(subscription.endDate ?? '', 'd MMMM'))
  return (
    <MoneyCard
      workspaceId={workspaceId}
      kind="plan"
      label={BILLING_COPY.subscription}
      progress={remaining === null ? null : { label: MONEY_COPY.timeLeft, percent: Math.round(remaining * 100) }}
      note={endDay ? BILLING_COPY.until(endDay) : null}
      action={
        isKnown && action
          ? {
              label: PLAN_ACTION_LABEL[action],
              href: shopPath(subscription?.isTeam ? 'team' : 'solo'),
              onClick: () => onAction(action),
            }
          : null
      }
    >
      {isKnown ? name : WAITING}
      {daysLeft !== null && <span className="font-medium text-body-sm">{MONEY_COPY.daysLeft(daysLeft)}</span>}
    </MoneyCard>
  )
}

/** The SMS-wallet and subscription cards of owners and admins. */
export function MoneyCards({ place }: { place: 'home' | 'tools' }) {
  const workspaceId = useWorkspaceId()
  const canManage = useCanManageAgent()
  // Comes after the hooks, which have to run in the same order on each render.
  if (!workspaceId || !canManage) return null

  // From place "home" and action "charge" comes "home_money_card_charge"; renaming either changes
  // the event that is recorded.
  const onAction = (action: string) => trackEvent(`${place}_money_card_${action}`)
  return (
    <CardRow label={MONEY_COPY.cards}>
      <WalletCard workspaceId={workspaceId} onAction={onAction} />
      <PlanCard workspaceId={workspaceId} onAction={onAction} />
    </CardRow>
  )
}
