// Where a plan stands: the questions that the card, the dock, the status line and the engine all ask of it.
import type { ChatTurn } from './chat-turn'
import {
  ACTIVE_PLAN_STATUSES,
  FINISHED_PLAN_STATUSES,
  type PlanStep,
  type PlanStepEvent,
  type PlanView,
} from './plan-view'
import { oneOf, withoutAbsent } from './read-values'

export interface PlanProgress {
  total: number
  succeeded: number
  running: PlanStep | null
  failed: PlanStep | null
}

type MaybePlan = PlanView | null | undefined

/**
 * As a type guard it lets callers use the plan without another null check. While `actionsEnabled`
 * is still undefined, no card is shown.
 */
export const shouldRenderPlanCard = (actionsEnabled: boolean | undefined, plan: MaybePlan): plan is PlanView =>
  actionsEnabled === true && Boolean(plan)

export const isAutoRunPending = (plan: PlanView) => plan.autoApproved === true && plan.status === 'pending_approval'

/** A plan that runs by itself gets a card only when it goes wrong. */
export const isQuietAutoPlan = (plan: PlanView) => plan.autoApproved === true && plan.status !== 'partially_failed'

export const isAwaitingOwner = (plan: PlanView) => plan.status === 'pending_approval' && !plan.autoApproved

/**
 * A plan that runs by itself counts as running even while its status is pending_approval.
 * isAwaitingOwner excludes exactly that plan, so the two never hold together.
 */
export const isPlanRunning = (plan: PlanView) =>
  plan.status === 'approved' || plan.status === 'executing' || isAutoRunPending(plan)

export const isRunningPlan = (plan: MaybePlan) => (plan ? isPlanRunning(plan) : false)

export const isActivePlan = (plan: MaybePlan) => Boolean(oneOf(ACTIVE_PLAN_STATUSES, plan?.status))

export const isFinishedPlan = (plan: MaybePlan) => Boolean(oneOf(FINISHED_PLAN_STATUSES, plan?.status))

/**
 * Meant for an active plan: any status other than pending_approval, also a finished one, gives
 * 'running'.
 */
export const planDockMode = (plan: PlanView) => (plan.status === 'pending_approval' ? 'pending' : 'running')

export const planProgress = ({ steps }: PlanView): PlanProgress => ({
  total: steps.length,
  succeeded: steps.filter(({ status }) => status === 'succeeded').length,
  running: steps.find(({ status }) => status === 'running') ?? null,
  failed: steps.find(({ status }) => status === 'failed') ?? null,
})

/** The step that the plan is at, counted from 1. */
export function planStepPosition({ steps }: PlanView) {
  // Failed, skipped and compensated steps count as passed. With 4 steps, of which 1 succeeded, 1
  // is skipped and 1 runs, the position is 3 of 4. When all 4 are over, the minimum keeps it at 4
  // instead of 5, and a plan without steps gives 0 of 0.
  const over = steps.filter(({ status }) => status !== 'pending' && status !== 'running').length
  return { current: Math.min(over + 1, steps.length), total: steps.length }
}

export const hasIrreversibleDone = (plan: PlanView) =>
  plan.steps.some(({ reversibility, status }) => reversibility === 'irreversible' && status === 'succeeded')

export const planHasMoney = (plan: PlanView) => plan.steps.some(({ money }) => money)

export function planHasMoneyOrSms(plan: PlanView) {
  // The totals of the effect may be absent, so they default to 0, and the steps are asked as well:
  // either source is enough.
  const { smsCostToman = 0, smsCount = 0 } = plan.effect
  const costsSms = ({ sms }: PlanStep) => sms && (sms.costToman > 0 || sms.recipients > 0)
  return planHasMoney(plan) || smsCostToman > 0 || smsCount > 0 || plan.steps.some(costsSms)
}

/**
 * Null for a plan without steps, for mixed ops, and for the empty op that the reader sets when
 * none was sent.
 */
export function commonStepOp({ steps }: PlanView): string | null {
  const op = steps[0]?.op
  return op && steps.every((step) => step.op === op) ? op : null
}

/**
 * Only the very last turn counts: once the owner has written after the reply, the list is empty.
 */
export function lastReplyPlanIds(turns: readonly ChatTurn[]): string[] {
  const last = turns.at(-1)
  return last?.role === 'assistant' ? (last.plans?.map(({ planId }) => planId) ?? []) : []
}

/** The very same plan when the event is not about it: callers compare identity. */
export function applyPlanStepEvent(plan: PlanView, event: PlanStepEvent): PlanView {
  if (event.planId !== plan.id || !plan.steps.some(({ id }) => id === event.stepId)) return plan
  // A failed event without a text keeps the error the step had. Any other event without one leaves
  // errorFa undefined, and withoutAbsent then removes the key.
  const changed = (step: PlanStep) =>
    withoutAbsent({
      ...step,
      status: event.status,
      errorFa: event.errorFa ?? (event.status === 'failed' ? step.errorFa : undefined),
    })
  // A step that runs or succeeds moves an approved or self-running plan to executing. A plan that
  // still waits for the owner keeps its status, though its step changes.
  const hasStarted = isPlanRunning(plan) && (event.status === 'running' || event.status === 'succeeded')
  return {
    ...plan,
    status: hasStarted ? 'executing' : plan.status,
    steps: plan.steps.map((step) => (step.id === event.stepId ? changed(step) : step)),
  }
}
