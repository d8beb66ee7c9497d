/*
 * Gathers the plans named in the turns, each as the plan actions currently resolve it, and derives
 * what the dock and the thread may show. Running plans are followed, ended ones are left to
 * useContinueAfterPlan, and the newest is reported to the status machine once messages are there.
 * Disabled actions stop the following, the report, the dock plan and the choices.
 */
import { useEffect, useEffectEvent, useMemo } from 'react'
import { useNow } from '@/core/use-now'
import type { AgentChat } from '../chat/use-chat'
import type { ChatTurn } from '../model/chat-turn'
import type { ChoicesPart } from '../model/message-parts'
import { isActivePlan, isAwaitingOwner, isRunningPlan } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import type { VorliMachineEvent } from '../model/status-machine'
import { planFollowerOf } from '../plans/plan-follower'
import { planTimeMs } from '../plans/plan-time'
import { usePlanActions } from '../plans/use-plan-actions'
import { hasOutcome, useContinueAfterPlan } from './use-continue-after-plan'

/**
 * A waiting plan can hold the dock about this long past its expiry.
 */
const EXPIRY_CHECK_MS = 5000

interface ConversationPlansInput {
  workspaceId: string | null
  chat: AgentChat
  actionsEnabled: boolean
  isOnboarding: boolean
  dispatch: (event: VorliMachineEvent) => void
}

/** Only the very last plan can hold the dock, and a waiting one only until it expires. */
function useDockPlan(last: PlanView | undefined) {
  const isWaiting = Boolean(last && isAwaitingOwner(last))
  const now = useNow(isWaiting ? EXPIRY_CHECK_MS : null)
  if (!last || last.autoApproved || !isActivePlan(last)) return null
  // A plan without a readable expiry counts as expiring at infinity, so it stays.
  return isWaiting && (planTimeMs(last.expiresAt) ?? Number.POSITIVE_INFINITY) <= now ? null : last
}

/** The plans of the conversation on screen, as the business's follower knows them. */
export function useConversationPlans({
  workspaceId,
  chat,
  actionsEnabled,
  isOnboarding,
  dispatch,
}: ConversationPlansInput) {
  const { turns, messages } = chat
  const sessionId = chat.session?.id ?? null
  const actions = usePlanActions({ workspaceId, sessionId, turns, onStatusEvent: dispatch })
  const { resolve } = actions
  // An entry that resolves to nothing becomes an empty array and drops out in the flattening.
  const plans = useMemo(
    () => turns.flatMap((turn) => turn.plans ?? []).flatMap((entry) => resolve(entry) ?? []),
    [turns, resolve],
  )

  // A new array on each render, so the effect depends on the joined ids: p1 and p2 give "p1,p2",
  // and it runs again only when that text changes.
  const running = actionsEnabled ? plans.filter(isRunningPlan).map(({ id }) => id) : []
  useEffect(() => {
    if (!workspaceId || !running.length) return
    for (const planId of running) void planFollowerOf(workspaceId).follow(planId, sessionId)
  }, [workspaceId, sessionId, running.join()])
  useContinueAfterPlan(chat, plans, isOnboarding)

  // Reads the latest plans without making them a dependency; otherwise each step of a plan would
  // be reported as history.
  const newestPlan = useEffectEvent(() => plans.at(-1))
  useEffect(() => {
    const plan = messages && actionsEnabled && newestPlan()
    if (plan) dispatch({ type: 'plan', plan, source: 'history' })
  }, [messages, actionsEnabled, dispatch])

  /** Choices that name a plan wait for its end, and go once the owner has written on. All others are asked in the dock. */
  const choiceVisible = ({ afterPlanId }: ChoicesPart, turn: ChatTurn) => {
    const entry = turn.plans?.find(({ planId }) => planId === afterPlanId)
    return Boolean(entry && turn === turns.at(-1) && !turn.pending && actionsEnabled && hasOutcome(resolve(entry)))
  }

  return { actions, dockPlan: useDockPlan(actionsEnabled ? plans.at(-1) : undefined), choiceVisible }
}
