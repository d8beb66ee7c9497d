/*
 * Gives a conversation the newest copy of its plans and the actions an owner can take on them.
 * Both go through the workspace's plan follower: its store feeds resolve, and its act method
 * carries out each write. While the panel is present, a viewer object is joined to the follower,
 * telling it which plans and session are on screen and receiving status events.
 */
import { useIsPresent } from 'motion/react'
import { useCallback, useEffectEvent, useLayoutEffect, useMemo, useRef } from 'react'
import { useStore } from 'zustand'
import type { ChatTurn, TurnPlanEntry } from '../model/chat-turn'
import type { PlanView } from '../model/plan-view'
import type { VorliMachineEvent } from '../model/status-machine'
import { agentApi } from '../vorli-api'
import type { ApprovalSelection } from './plan-approval'
import { newestCopy, type PlanViewer, type PlanWrite, planFollowerOf } from './plan-follower'

interface PlanActionsInput {
  workspaceId: string | null
  sessionId: string | null
  turns: readonly ChatTurn[]
  onStatusEvent: (event: VorliMachineEvent) => void
}

/** The newest copy of every plan of the conversation on screen, and what the owner can do to a plan. */
export function usePlanActions({ workspaceId, sessionId, turns, onStatusEvent }: PlanActionsInput) {
  // Without a workspace the follower of the empty id stands in, because hooks must run on every
  // render; run below then sends nothing.
  const follower = planFollowerOf(workspaceId ?? '')
  const known = useStore(follower.store)
  const resolve = useCallback((entry: TurnPlanEntry) => newestCopy(known, entry), [known])

  // A panel that slides shut shows nobody how a plan ends.
  const isOpen = useIsPresent()
  const viewer = useRef<PlanViewer>(null)
  // As effect events, these read the latest props when called. New turns therefore reach the
  // follower without the viewer leaving and joining again.
  const shownIds = useEffectEvent(() => turns.flatMap(({ plans = [] }) => plans.map(({ planId }) => planId)))
  const shownSession = useEffectEvent(() => sessionId)
  const tell = useEffectEvent(onStatusEvent)
  useLayoutEffect(() => {
    viewer.current = {
      planIds: () => shownIds(),
      sessionId: () => shownSession(),
      onStatusEvent: (event) => tell(event),
    }
    // What join returns serves as the cleanup, so the viewer leaves when the panel starts to
    // close, when the follower changes, and on unmount.
    return isOpen ? follower.join(viewer.current) : undefined
  }, [follower, isOpen])

  const actions = useMemo(() => {
    async function run(plan: PlanView, write: PlanWrite) {
      if (workspaceId) await follower.act(plan, write, viewer.current)
    }
    return {
      // The follower supplies the leading ids to each write, and the wrappers append what is
      // particular to the action. For an approval that is the hash together with the selected
      // steps.
      approve: (plan: PlanView, hash: string, selection: ApprovalSelection) =>
        run(plan, (...ids) => agentApi.approvePlan(...ids, { hash, ...selection })),
      cancel: (plan: PlanView) => run(plan, agentApi.cancelPlan),
      undo: (plan: PlanView) => run(plan, agentApi.undoPlan),
      retry: (plan: PlanView, stepId: string) => run(plan, (...ids) => agentApi.retryPlanStep(...ids, stepId)),
      skip: (plan: PlanView, stepId: string) => run(plan, (...ids) => agentApi.skipPlanStep(...ids, stepId)),
    }
  }, [workspaceId, follower])

  // A store change renews resolve and with it this object, while the action functions keep their
  // identity until the workspace or follower changes.
  return useMemo(() => ({ resolve, ...actions }), [resolve, actions])
}

export type PlanActions = ReturnType<typeof usePlanActions>
