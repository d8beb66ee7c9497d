import { useEffect, useRef, useState } from 'react'
import { followPlanUnseen } from '../chat/follow-plan'
import type { AgentChat } from '../chat/use-agent-chat'
import { LIVE_ASSISTANT_ID } from '../chat-turn'
import { notifyPlanEndOnce } from '../plan-changes'
import { isFinishedPlan, isRunningPlan, lastReplyPlanIds } from '../plan-rules'
import type { PlanView } from '../plan-view'

/**
 * Tells the page beside the conversation of the ends that a follower misses: a plan that came finished, one whose end
 * a read brought first, and one that was left running for another conversation.
 */
export function usePlanEnds(workspaceId: string | null, { turns, conversationKey }: AgentChat, plans: PlanView[]) {
  const [awaited] = useState(() => new Set<string>())
  const before = useRef({ workspaceId, conversationKey, plans })

  useEffect(() => {
    const left = before.current
    before.current = { workspaceId, conversationKey, plans }
    if (!workspaceId) return
    if (left.workspaceId === workspaceId && left.conversationKey !== conversationKey) {
      for (const { id } of left.plans.filter(isRunningPlan)) void followPlanUnseen(workspaceId, id)
    }

    const justProposed = turns.at(-1)?.id === LIVE_ASSISTANT_ID ? lastReplyPlanIds(turns) : []
    for (const plan of plans) {
      if (isRunningPlan(plan) || justProposed.includes(plan.id)) awaited.add(plan.id)
      if (isFinishedPlan(plan) && awaited.delete(plan.id)) notifyPlanEndOnce(workspaceId, plan)
    }
  }, [workspaceId, conversationKey, turns, plans, awaited])
}
