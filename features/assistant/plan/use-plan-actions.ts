import { useCallback, useLayoutEffect, useMemo, useRef } from 'react'
import { createStore, type StoreApi, useStore } from 'zustand'
import { showErrorToast } from '@/core/toast'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { agentApi } from '../agent-api'
import type { TurnPlanEntry } from '../chat-turn'
import type { ApprovalSelection } from '../plan/plan-approval'
import { planActionFailure } from '../plan/use-card-action'
import { notifyPlanChanges } from '../plan-changes'
import { applyPlanStepEvent, isRunningPlan } from '../plan-rules'
import type { PlanStepEvent, PlanView } from '../plan-view'
import type { VorliMachineEvent } from '../vorli-machine'
import { useVorliPanelStore } from '../vorli-panel-store'

interface KnownPlans {
  /** `at` is when the copy arrived, in epoch milliseconds. */
  copies: Record<string, { plan: PlanView; at: number }>
  /** From a plan's id to that of the plan which replaced it, as an undo does. */
  redirects: Record<string, string>
}

interface PlanActionsInput {
  workspaceId: string | null
  conversationKey: number
  /** Must stay the same function. */
  onStatusEvent: (event: VorliMachineEvent) => void
}

function newestCopy({ copies, redirects }: KnownPlans, entry: TurnPlanEntry): PlanView | null {
  const replacementId = redirects[entry.planId]
  const held = copies[replacementId ?? entry.planId]
  const own = replacementId ? null : entry.plan
  if (!held || !own) return held?.plan ?? own
  // A slow read of the conversation may have left the server before an approval that was answered sooner.
  return entry.at > held.at && own.version >= held.plan.version ? own : held.plan
}

/** The newest copy of every plan of one conversation, and what the owner can do to a plan. The turns are never rewritten. */
export function usePlanActions({ workspaceId, conversationKey, onStatusEvent }: PlanActionsInput) {
  const store = useMemo(() => createStore<KnownPlans>()(() => ({ copies: {}, redirects: {} })), [conversationKey])
  const known = useStore(store)
  const resolve = useCallback((entry: TurnPlanEntry) => newestCopy(known, entry), [known])

  const shownStore = useRef<StoreApi<KnownPlans>>(null)
  useLayoutEffect(() => {
    shownStore.current = store
    return () => {
      shownStore.current = null
    }
  }, [store])

  const actions = useMemo(() => {
    function keep(plan: PlanView, replacedId = plan.id) {
      store.setState(({ copies, redirects }) => ({
        copies: { ...copies, [plan.id]: { plan, at: Date.now() } },
        redirects: replacedId === plan.id ? redirects : { ...redirects, [replacedId]: plan.id },
      }))
    }

    function apply(plan: PlanView, replacedId?: string) {
      // An action may be answered after the owner has gone on to another conversation.
      if (shownStore.current !== store) return
      keep(plan, replacedId)
      onStatusEvent({ type: 'plan', plan, source: 'stream' })
    }

    function applyStep(step: PlanStepEvent) {
      const held = store.getState().copies[step.planId]?.plan
      const plan = held && applyPlanStepEvent(held, step)
      if (plan && plan !== held) keep(plan)
      onStatusEvent({ type: 'plan_step', step })
    }

    async function act(
      workspaceId: string,
      { id, status }: PlanView,
      write: (workspaceId: string, planId: string) => Promise<PlanView | null>,
    ) {
      try {
        return (await write(workspaceId, id)) ?? (await agentApi.getPlan(workspaceId, id))
      } catch (failure) {
        // Only the answer may have been lost: a credit that was given must not stand as "not done".
        const current = await agentApi.getPlan(workspaceId, id).catch(() => null)
        if (!current || current.status === status) throw failure
        notifyPlanChanges(workspaceId, current)
        return current
      }
    }

    async function run(plan: PlanView, write: Parameters<typeof act>[2]) {
      if (!workspaceId) return
      try {
        const answered = await act(workspaceId, plan, write)
        if (shownStore.current === store) return apply(answered, plan.id)
        // The card went while the answer was on its way, and nobody else knows that the plan runs.
        if (isRunningPlan(answered) && workspaceId === selectedWorkspaceId()) {
          useVorliPanelStore.getState().watchPlans([answered.id])
        }
      } catch (failure) {
        if (shownStore.current === store) throw failure
        void showErrorToast(planActionFailure(failure))
      }
    }

    return {
      apply,
      applyStep,
      approve: (plan: PlanView, hash: string, selection: ApprovalSelection) =>
        run(plan, (...ids) => agentApi.approvePlan(...ids, { hash, ...selection })),
      cancel: (plan: PlanView) => run(plan, agentApi.cancelPlan),
      undo: (plan: PlanView) => run(plan, agentApi.undoPlan),
      retry: (plan: PlanView, stepId: string) => run(plan, (...ids) => agentApi.retryPlanStep(...ids, stepId)),
      skip: (plan: PlanView, stepId: string) => run(plan, (...ids) => agentApi.skipPlanStep(...ids, stepId)),
    }
  }, [workspaceId, store, onStatusEvent])

  return useMemo(() => ({ resolve, ...actions }), [resolve, actions])
}

export type PlanActions = ReturnType<typeof usePlanActions>
