/*
 * Draws the shop where a workspace picks a subscription plan. The wish to buy for one person or
 * for a team is kept in the address, read there by `Shop` and handed to `useShop`, which returns
 * the plans, cycles, coupons and handlers that the sections below share. Tapping a coupon or
 * changing the tab alters the state in that hook, and the plan cards are drawn again from it.
 * Choosing a plan leaves through the hook's `selectPlan`, while `IntentSwitch` rewrites the
 * address and so starts the same path again from the top.
 */
import { CircleAlert, Crown } from 'lucide-react'
import { useRef } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { Link, useQuery, useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { SUPPORT_NEW_HREF } from '@/features/support/support-paths'
import { Button } from '@/kit/actions/button'
import { Tabs, TabsContent, TabsList, TabsTrigger } from '@/kit/containers/tabs'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { Spinner } from '@/kit/feedback/spinner'
import { scrollBehavior } from '@/kit/foundation/breakpoints'
import { usePageHeader } from '@/shell/base/page-header-store'
import { BILLING_COPY } from '../billing-copy'
import { shopPath } from '../billing-paths'
import { isPurchaseFree } from '../plan-pricing'
import { getPurchaseIntentCtaLabel, type PurchaseIntent, parseSubscriptionPurchaseIntent } from '../purchase-intent'
import { ActiveCreditsSection } from './active-credits-section'
import { PlanList } from './plan-list'
import { SHOP_COPY } from './shop-copy'
import { TeamPurchasePrompt } from './team-purchase-prompt'
import { useShop } from './use-shop'

const WARNING_LINE = 'text-center font-medium text-body-sm text-warning'

/**
 * Draws the cycle tabs and the cards of the chosen cycle. Both come from `shop`, so a cycle that a
 * coupon brings with it moves the tab just as a tap does.
 */
function PlansByCycle({ shop, intent }: { shop: ReturnType<typeof useShop>; intent: PurchaseIntent }) {
  const { cycles, cycle, plansOfCycle } = shop
  // `Shop` draws this when there are plans, but none of them may allow the resolved cycle. Tabs
  // over an empty list would give no reason for it, so two lines of text take their place.
  if (plansOfCycle.length === 0) {
    return (
      <div>
        <p className={WARNING_LINE}>{SHOP_COPY.noCycles}</p>
        <p className={WARNING_LINE}>{SHOP_COPY.noPlansInCycle}</p>
      </div>
    )
  }
  return (
    <Tabs value={cycle} onValueChange={shop.setCycle} className="gap-6">
      <div className="no-scrollbar -mx-4 flex overflow-x-auto px-4">
        <TabsList aria-label={SHOP_COPY.cycles} className="mx-auto shrink-0 max-sm:grow">
          {cycles.map(({ value, label, hint }) => (
            <TabsTrigger key={value} value={value} className="flex-auto">
              {label}
              {hint && <span className="font-medium text-ink-2 text-xs">({hint})</span>}
            </TabsTrigger>
          ))}
        </TabsList>
      </div>
      <TabsContent key={cycle} value={cycle}>
        <PlanList
          plans={plansOfCycle}
          billingCycle={cycle}
          purchaseIntent={intent}
          currentPlanId={shop.currentPlanId}
          canRepurchase={shop.canRepurchase}
          onSelectPlan={shop.selectPlan}
          getPlanQuoteProps={shop.quoteOf}
          getCtaLabel={(plan) => getPurchaseIntentCtaLabel(intent, isPurchaseFree(plan, cycle, intent))}
          primaryCtaPlanId={shop.applied?.planId}
        />
      </TabsContent>
    </Tabs>
  )
}

/**
 * Keeps no state of its own: it writes the intent into the query, and the new value comes back as
 * the `intent` prop. A reload or a shared address therefore shows the same mode.
 */
function IntentSwitch({ intent }: { intent: PurchaseIntent }) {
  const router = useRouter()
  const query = useQuery()
  const prompt = useRef<HTMLDivElement>(null)

  function setIntent(next: PurchaseIntent) {
    // A copy, so that the other parameters of the address survive the switch.
    const kept = new URLSearchParams(query)
    // Solo is written as the absence of the parameter, so a query of `intent=team` becomes empty
    // on the way back.
    if (next === 'team') kept.set('intent', next)
    else kept.delete('intent')
    // An empty query is filtered out, which leaves the bare path without a trailing question mark.
    // Replacing the entry keeps each switch out of the browser's history, and `scroll: false`
    // leaves the reader where they are.
    router.replace([shopPath(), String(kept)].filter(Boolean).join('?'), { scroll: false })
  }

  // Scrolling waits for the next frame, because the layout has not yet changed when the address is
  // replaced. With `nearest`, a prompt that is still in full view does not move.
  function enableTeam() {
    setIntent('team')
    // The cards above grow by the lines about colleagues.
    requestAnimationFrame(() => prompt.current?.scrollIntoView({ block: 'nearest', behavior: scrollBehavior() }))
  }

  return (
    <div ref={prompt} className="scroll-mb-6">
      <TeamPurchasePrompt
        isTeamMode={intent === 'team'}
        onEnableTeam={enableTeam}
        onBackToSolo={() => setIntent('solo')}
      />
    </div>
  )
}

function Shop({ workspaceId }: { workspaceId: string | null }) {
  // The address is the source of the intent, so `useShop` and the cards work from one value within
  // a render.
  const intent = parseSubscriptionPurchaseIntent(useQuery().get('intent'))
  const shop = useShop(workspaceId, intent)
  const { plans, coupons } = shop
  const { status, error, reload } = shop.plansRead
  // Without a workspace the read's status is disregarded, so the missing-workspace message is not
  // joined by an endless spinner.
  const isLoading = workspaceId !== null && status === 'loading'
  // Either a message or `false`, and `false` draws no alert. A missing workspace comes first,
  // whatever the status of the read.
  const failure = workspaceId
    ? status === 'failed' && getErrorMessage(error, SHOP_COPY.plansFailed)
    : BILLING_COPY.noWorkspace

  return (
    <PullToRefreshWrapper onRefresh={shop.refresh}>
      <div className="flex flex-col gap-6">
        {failure && <InlineRetryAlert message={failure} onRetry={reload} />}
        {shop.isOtherPlanQueued && (
          <Alert variant="warning">
            <CircleAlert aria-hidden />
            <AlertTitle>{SHOP_COPY.queuedTitle}</AlertTitle>
            <AlertDescription>{SHOP_COPY.queuedHint}</AlertDescription>
            <Button asChild variant="neutral" size="sm" className="touch-target mt-2 justify-self-start bg-surface">
              <Link href={SUPPORT_NEW_HREF}>{SHOP_COPY.askToCancel}</Link>
            </Button>
          </Alert>
        )}
        <ActiveCreditsSection
          credits={coupons.credits}
          plans={plans}
          selectedCreditId={shop.applied?.creditId}
          isLoading={coupons.isLoading}
          onSelectCredit={shop.toggleCoupon}
        />
        {isLoading && <Spinner size="xl" aria-label={FEEDBACK_COPY.loading} className="mx-auto my-16 text-ink-2" />}
        {!isLoading && plans.length > 0 && <PlansByCycle shop={shop} intent={intent} />}
        {status === 'loaded' && plans.length === 0 && (
          <AppEmptyState
            icon={Crown}
            title={SHOP_COPY.noPlans}
            description={SHOP_COPY.noPlansHint}
            action={
              <Button variant="neutral" onClick={reload}>
                {FEEDBACK_COPY.retry}
              </Button>
            }
          />
        )}
        {!isLoading && <IntentSwitch intent={intent} />}
      </div>
    </PullToRefreshWrapper>
  )
}

/**
 * The key makes React build `Shop` anew when the workspace changes. The asked cycle and the
 * applied coupon live in its state and would otherwise be carried over to another workspace's
 * plans.
 */
export function ShopPage() {
  const workspaceId = useWorkspaceId()
  usePageHeader({ title: BILLING_COPY.buySubscription })
  return <Shop key={workspaceId} workspaceId={workspaceId} />
}
