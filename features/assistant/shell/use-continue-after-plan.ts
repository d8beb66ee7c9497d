import { useEffect, useState } from 'react'
import type { AgentChat } from '../chat/use-chat'
import { type ChatTurn, LIVE_ASSISTANT_ID } from '../model/chat-turn'
import { isFinishedPlan, isRunningPlan, lastReplyPlanIds } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import { markPlanContinued, wasPlanContinued } from '../plans/continued-plans'

export const hasOutcome = (plan: PlanView | null) => plan?.status === 'succeeded' || plan?.status === 'partially_failed'

const offersChoicesAfter = (turns: readonly ChatTurn[], planId: string) =>
  turns.some(({ choices }) => choices?.some(({ afterPlanId }) => afterPlanId === planId))

/**
 * Asks the assistant once for its word on a plan that ended before the owner's eyes. With `adoptsLastReply` the plans
 * of the last reply count as such too: the onboarding's first ones start before its chat is drawn.
 */
export function useContinueAfterPlan(chat: AgentChat, plans: readonly PlanView[], adoptsLastReply: boolean) {
  const { turns, continueAfterPlan } = chat
  const isBusy = chat.isSending || chat.continuing
  const [{ seenRunning, proposedHere }] = useState(() => ({
    seenRunning: new Set<string>(),
    proposedHere: new Set<string>(),
  }))

  useEffect(() => {
    const lastReplyIds = lastReplyPlanIds(turns)
    for (const plan of plans.filter(isRunningPlan)) seenRunning.add(plan.id)
    if (turns.at(-1)?.id === LIVE_ASSISTANT_ID) for (const id of lastReplyIds) proposedHere.add(id)

    const wasWatched = ({ id, autoApproved }: PlanView) =>
      seenRunning.has(id) || (autoApproved && proposedHere.has(id)) || (adoptsLastReply && lastReplyIds.includes(id))
    const ended = plans.filter((plan) => isFinishedPlan(plan) && wasWatched(plan) && !wasPlanContinued(plan))

    if (isBusy) {
      // The conversation has moved on; a word on these would come out of place.
      for (const plan of ended) if (!lastReplyIds.includes(plan.id)) markPlanContinued(plan)
      return
    }
    const next = ended.find(
      (plan) => plan.kind === 'forward' && hasOutcome(plan) && !offersChoicesAfter(turns, plan.id),
    )
    if (!next) return
    markPlanContinued(next)
    void continueAfterPlan(next.id)
  }, [turns, plans, isBusy, adoptsLastReply, continueAfterPlan, seenRunning, proposedHere])
}
