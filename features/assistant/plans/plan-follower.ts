// The plans of one business, whatever is on screen: this sends the owner's actions, follows what runs to its end, and
// announces an end that no conversation on screen shows. Cards and docks draw what it knows.
import { createStore } from 'zustand'
import { AppError } from '@/core/errors/app-error'
import { onSignOut } from '@/core/session/sign-out'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { isConnectionLoss } from '../chat/turn-failure'
import type { TurnPlanEntry } from '../model/chat-turn'
import { PLAN_OUTCOME_UNKNOWN, undoActionLabel } from '../model/plan-copy'
import { applyPlanStepEvent, isFinishedPlan, isRunningPlan } from '../model/plan-rules'
import type { PlanStepEvent, PlanView } from '../model/plan-view'
import type { VorliMachineEvent } from '../model/status-machine'
import { agentApi } from '../vorli-api'
import { announcePlanEnd, announcePlanFailure } from './announce-plan'
import { followPlan } from './follow-plan'
import { notifyPlanChanges } from './plan-changes'

export interface KnownPlans {
  /** `at` is when the copy arrived, in epoch milliseconds. */
  copies: Record<string, { plan: PlanView; at: number }>
  /** From a plan's id to that of the plan which replaced it, as an undo does. */
  redirects: Record<string, string>
}

/** Whoever shows plans, and tells how they end: a conversation on screen, or a row of the settings. */
export interface PlanViewer {
  planIds: () => readonly string[]
  /** The conversation that a failure leads back to. */
  sessionId?: () => string | null
  onStatusEvent?: (event: VorliMachineEvent) => void
}

type ActedOn = { id: string; status: string; version?: number }
export type PlanWrite = (workspaceId: string, planId: string) => Promise<PlanView | null>

export function newestCopy({ copies, redirects }: KnownPlans, entry: TurnPlanEntry): PlanView | null {
  const replacementId = redirects[entry.planId]
  const held = copies[replacementId ?? entry.planId]
  const own = replacementId ? null : entry.plan
  if (!held || !own) return held?.plan ?? own
  // A slow read of the conversation may have left the server before an approval that was answered sooner.
  return entry.at > held.at && own.version >= held.plan.version ? own : held.plan
}

function createPlanFollower(workspaceId: string) {
  const store = createStore<KnownPlans>()(() => ({ copies: {}, redirects: {} }))
  const viewers = new Set<PlanViewer>()
  const underWay = new Map<string, Promise<PlanView | undefined>>()
  const sessionIds = new Map<string, string>()
  const closing = new AbortController()

  function shows({ planIds }: PlanViewer, planId: string) {
    const { redirects } = store.getState()
    return planIds().some((id) => id === planId || redirects[id] === planId)
  }

  function tell(planId: string, event: VorliMachineEvent) {
    for (const viewer of viewers) if (shows(viewer, planId)) viewer.onStatusEvent?.(event)
  }

  function keep(plan: PlanView, replacedId = plan.id) {
    const sessionId = sessionIds.get(replacedId)
    if (sessionId) sessionIds.set(plan.id, sessionId)
    store.setState(({ copies, redirects }) => ({
      copies: { ...copies, [plan.id]: { plan, at: Date.now() } },
      redirects: replacedId === plan.id ? redirects : { ...redirects, [replacedId]: plan.id },
    }))
  }

  function take(plan: PlanView, replacedId?: string) {
    keep(plan, replacedId)
    tell(plan.id, { type: 'plan', plan, source: 'stream' })
  }

  function takeStep(step: PlanStepEvent) {
    const held = store.getState().copies[step.planId]?.plan
    const plan = held && applyPlanStepEvent(held, step)
    if (plan && plan !== held) keep(plan)
    tell(step.planId, { type: 'plan_step', step })
  }

  /** A toast would speak of whichever business is on screen, and waits until that is this one again. */
  function announce(tellOwner: () => void) {
    if (closing.signal.aborted) return
    if (workspaceId === selectedWorkspaceId()) return tellOwner()
    const stopWaiting = useWorkspaceStore.subscribe(() => {
      if (workspaceId !== selectedWorkspaceId() && !closing.signal.aborted) return
      stopWaiting()
      announce(tellOwner)
    })
  }

  function announceEnd(plan: PlanView) {
    if ([...viewers].some((viewer) => shows(viewer, plan.id))) return
    const onUndo = () => void act(plan, agentApi.undoPlan, null, undoActionLabel(plan))
    const end = { sessionId: sessionIds.get(plan.id), onUndo }
    announce(() => announcePlanEnd(plan, end))
  }

  async function followToEnd(planId: string) {
    const onPlan = (plan: PlanView) => take(plan)
    await followPlan(workspaceId, planId, { onPlan, onStep: takeStep }, closing.signal)
    underWay.delete(planId)
    const last = store.getState().copies[planId]?.plan
    if (last && isFinishedPlan(last)) announceEnd(last)
    return last
  }

  /** Once for each plan, however many ask. Resolves with its last copy, if any came. */
  function follow(planId: string, sessionId?: string | null) {
    if (sessionId) sessionIds.set(planId, sessionId)
    const following = underWay.get(planId) ?? followToEnd(planId)
    underWay.set(planId, following)
    return following
  }

  async function send({ id, status, version }: ActedOn, write: PlanWrite) {
    try {
      return (await write(workspaceId, id)) ?? (await agentApi.getPlan(workspaceId, id))
    } catch (failure) {
      // Only the answer may have been lost: a credit that was given must not stand as "not done".
      const current = await agentApi.getPlan(workspaceId, id).catch(() => null)
      // The line is gone altogether: how it went is found out once it is back.
      if (!current) {
        void follow(id)
        throw isConnectionLoss(failure) ? new AppError(PLAN_OUTCOME_UNKNOWN) : failure
      }
      if (current.status === status && (version === undefined || current.version === version)) throw failure
      notifyPlanChanges(workspaceId, current)
      return current
    }
  }

  /** Rejects while the viewer that asked still shows the plan. A failure that nobody would see is announced. */
  async function act(plan: ActedOn, write: PlanWrite, viewer?: PlanViewer | null, what?: string) {
    const sessionId = viewer?.sessionId?.()
    if (sessionId) sessionIds.set(plan.id, sessionId)
    try {
      const answered = await send(plan, write)
      take(answered, plan.id)
      if (isRunningPlan(answered)) void follow(answered.id)
      else announceEnd(answered)
      return answered
    } catch (failure) {
      if (viewer && viewers.has(viewer) && shows(viewer, plan.id)) throw failure
      announce(() => announcePlanFailure(plan.id, failure, sessionIds.get(plan.id), what))
    }
  }

  return {
    store,
    follow,
    act,

    /** For a plan that an answer has just brought. One that needs no approval may have run already. */
    receive(plan: PlanView, sessionId: string | null) {
      if (sessionId) sessionIds.set(plan.id, sessionId)
      if (isRunningPlan(plan)) void follow(plan.id)
      else if (isFinishedPlan(plan)) notifyPlanChanges(workspaceId, plan)
    },

    /** Returns the function that ends the viewing. */
    join(viewer: PlanViewer) {
      viewers.add(viewer)
      return () => void viewers.delete(viewer)
    },

    close: () => closing.abort(),
  }
}

const followers = new Map<string, ReturnType<typeof createPlanFollower>>()
onSignOut(() => {
  for (const follower of followers.values()) follower.close()
  followers.clear()
})

export function planFollowerOf(workspaceId: string) {
  const follower = followers.get(workspaceId) ?? createPlanFollower(workspaceId)
  followers.set(workspaceId, follower)
  return follower
}
