import { type ComponentProps, useCallback } from 'react'
import { DockedPlanPointer } from '../docks/docked-plan-pointer'
import type { TurnPlanEntry } from '../model/chat-turn'
import { isQuietAutoPlan } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import { GatedPlanCard } from '../plans/gated-plan-card'
import { useSteadyHandlers } from '../use-steady-handlers'
import { SHELL_COPY } from './shell-copy'
import type { AgentConversation } from './use-conversation'

type DockOptions = Partial<Pick<ComponentProps<typeof GatedPlanCard>, 'actionsInBar' | 'actionsTarget' | 'onEdit'>>

/** Once the plan is decided, an invitation to change it that the owner never wrote on is of no use. */
const withoutEditPrompt = (draft: string) => (draft === SHELL_COPY.editPlan ? '' : draft)

/** How a plan is drawn in the thread and in the dock. Both stay the same function while an answer streams. */
export function usePlanDrawing({
  plans: { actions, dockPlan },
  actionsEnabled,
  isBusy,
  send,
  draft: { offer, change },
}: AgentConversation) {
  const { revise } = useSteadyHandlers({
    async revise(text: string) {
      // While an answer streams nothing can be sent, and the correction waits in the composer.
      if (isBusy) offer(text)
      else change((draft) => (draft === text ? '' : draft))
      return !isBusy && (await send(text)) === 'ok'
    },
  })
  const renderPlanCard = useCallback(
    (plan: PlanView, dock?: DockOptions) => (
      <GatedPlanCard
        {...dock}
        plan={plan}
        actionsEnabled={actionsEnabled}
        docked={Boolean(dock)}
        stickyActions={Boolean(dock)}
        onApprove={(hash, selection) => actions.approve(plan, hash, selection).then(() => change(withoutEditPrompt))}
        onCancel={() => actions.cancel(plan).then(() => change(withoutEditPrompt))}
        onUndo={() => actions.undo(plan)}
        onRetry={(stepId) => actions.retry(plan, stepId)}
        onSkip={(stepId) => actions.skip(plan, stepId)}
        onRevise={revise}
        onEdit={() => {
          dock?.onEdit?.()
          offer(SHELL_COPY.editPlan)
        }}
        onRepropose={() => offer(SHELL_COPY.proposeAgain(plan.goalFa.trim()))}
      />
    ),
    [actions, actionsEnabled, revise, offer, change],
  )

  const dockedId = dockPlan?.id
  const renderPlan = useCallback(
    (entry: TurnPlanEntry) => {
      const plan = actions.resolve(entry)
      if (!plan || isQuietAutoPlan(plan)) return null
      return plan.id === dockedId ? <DockedPlanPointer plan={plan} /> : renderPlanCard(plan)
    },
    [actions, dockedId, renderPlanCard],
  )

  return { renderPlan, renderPlanCard }
}
