import { useEffect, useEffectEvent, useMemo } from 'react'
import { useNow } from '@/core/use-now'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import type { AgentChat } from '../chat/use-agent-chat'
import { usePlanActions } from '../chat/use-plan-actions'
import { usePlanLiveUpdates } from '../chat/use-plan-live-updates'
import type { ChatTurn } from '../chat-turn'
import type { ChoicesPart } from '../message-parts'
import { planTimeMs } from '../plan/plan-time'
import { isActivePlan, isAwaitingOwner, isRunningPlan } from '../plan-rules'
import type { PlanView } from '../plan-view'
import type { VorliMachineEvent } from '../vorli-machine'
import { hasOutcome, useContinueAfterPlan } from './use-continue-after-plan'
import { usePlanEnds } from './use-plan-ends'

const EXPIRY_CHECK_MS = 5000

interface ConversationPlansInput {
  workspaceId: string | null
  chat: AgentChat
  actionsEnabled: boolean
  isOnboarding: boolean
  dispatch: (event: VorliMachineEvent) => void
  onRunningPlansChange?: (planIds: string[]) => void
}

/** Only the very last plan can hold the dock, and a waiting one only until it expires. */
function useDockPlan(last: PlanView | undefined) {
  const isWaiting = Boolean(last && isAwaitingOwner(last))
  const now = useNow(isWaiting ? EXPIRY_CHECK_MS : null)
  if (!last || last.autoApproved || !isActivePlan(last)) return null
  return isWaiting && (planTimeMs(last.expiresAt) ?? Number.POSITIVE_INFINITY) <= now ? null : last
}

/** The plans of the conversation on screen: followed while they run, and handed on when it goes. */
export function useConversationPlans({
  workspaceId,
  chat,
  actionsEnabled,
  isOnboarding,
  dispatch,
  onRunningPlansChange,
}: ConversationPlansInput) {
  const { turns, messages, conversationKey } = chat
  const actions = usePlanActions({ workspaceId, conversationKey, onStatusEvent: dispatch })
  const { resolve } = actions
  const plans = useMemo(
    () => turns.flatMap((turn) => turn.plans ?? []).flatMap((entry) => resolve(entry) ?? []),
    [turns, resolve],
  )
  const runningIds = plans.filter(isRunningPlan).map(({ id }) => id)

  usePlanLiveUpdates({
    workspaceId,
    planIds: runningIds,
    enabled: actionsEnabled,
    onPlan: actions.apply,
    onStep: actions.applyStep,
  })
  usePlanEnds(workspaceId, chat, plans)
  useContinueAfterPlan(chat, plans, isOnboarding)

  const handOnRunningPlans = useEffectEvent(() => {
    if (workspaceId === selectedWorkspaceId()) onRunningPlansChange?.(runningIds)
  })
  useEffect(() => () => handOnRunningPlans(), [])

  useEffect(() => {
    const parts = actionsEnabled ? (messages ?? []).flatMap((message) => message.parts ?? []) : []
    const plan = parts.findLast((part) => part.type === 'plan')?.plan
    if (plan) dispatch({ type: 'plan', plan, source: 'history' })
  }, [messages, actionsEnabled, dispatch])

  /** Choices that name a plan wait for its end. All others are asked in the dock. */
  const choiceVisible = ({ afterPlanId }: ChoicesPart, turn: ChatTurn, isLatest: boolean) => {
    const entry = turn.plans?.find(({ planId }) => planId === afterPlanId)
    return Boolean(entry && isLatest && !turn.pending && actionsEnabled && hasOutcome(resolve(entry)))
  }

  return { actions, dockPlan: useDockPlan(actionsEnabled ? plans.at(-1) : undefined), choiceVisible }
}
