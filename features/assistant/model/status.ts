// The assistant's one-line status, and the sentences of a plan that waits, runs or is done.

import {
  VORLI_STATUS_COPY as COPY,
  VORLI_APPROVAL_FALLBACK,
  VORLI_MONEY_TOOLS,
  VORLI_OP_PHRASES,
  vorliDoneText,
  vorliExecutingText,
  vorliStepFailedText,
  vorliStepsDoneText,
  vorliToolStatus,
} from '../vorli-copy'
import {
  commonStepOp,
  isAwaitingOwner,
  isPlanRunning,
  isRunningPlan,
  planHasMoneyOrSms,
  planProgress,
  planStepPosition,
} from './plan-rules'
import type { PlanView } from './plan-view'
import type { VorliMachine } from './status-machine'

/**
 * What deriveVorliStatus returns. Only the executing state carries progress.
 */
export interface VorliStatus {
  state: 'idle' | 'checking' | 'executing' | 'awaiting_approval' | 'done' | 'error' | 'offline'
  textFa: string
  /** The mark keeps still: nothing should look playful beside money or a failure. */
  calm: boolean
  /** Read out by screen readers. The plan's card announces a running plan itself. */
  announce: boolean
  progress?: { current: number; total: number }
}

/**
 * Operation names come with the plan, so the own-property test keeps a name such as "toString"
 * from finding an inherited member. Null, empty and unknown names give undefined, and callers fall
 * back to general words.
 */
const phraseOf = (op: string | null | undefined) =>
  op && Object.hasOwn(VORLI_OP_PHRASES, op) ? VORLI_OP_PHRASES[op] : undefined

/**
 * The plan's own title wins, then the fixed question for an undo, then a phrase for the operation
 * its steps share, with their number. Failing these, the label of the primary action becomes the
 * question.
 */
export function vorliApprovalText(plan: PlanView): string {
  const title = plan.titleFa?.trim()
  if (title) return title
  if (plan.kind === 'undo') return COPY.undoQuestion
  const question = phraseOf(commonStepOp(plan))?.question(plan.steps.length)
  return question ?? `${plan.primaryActionFa.trim() || VORLI_APPROVAL_FALLBACK}؟`
}

export function vorliExecutingStatusText(plan: PlanView): string {
  const { succeeded, running } = planProgress(plan)
  // Queued means running but with no step begun. In an approved plan of two steps, the first
  // success makes succeeded 1, and the text moves on to step 2 of 2.
  if (isPlanRunning(plan) && plan.status !== 'executing' && succeeded === 0 && !running) return COPY.queued
  // Between two steps none is running, so the next pending one supplies the phrase.
  const step = running ?? plan.steps.find(({ status }) => status === 'pending')
  const phrase = plan.kind === 'undo' ? COPY.undoProgressive : phraseOf(step?.op)?.progressive
  const { current, total } = planStepPosition(plan)
  return vorliExecutingText(phrase ?? COPY.genericProgressive, current, total)
}

function stepsDoneText(plan: PlanView) {
  const { total, succeeded } = planProgress(plan)
  const leftOut = plan.steps.filter(({ status }) => status === 'skipped' || status === 'failed').length
  // A succeeded plan counts every step that was not skipped or failed, even if this copy still has
  // it as pending. With one of two skipped, 2 - 1 gives "1 of 2". Other plans count only their
  // succeeded steps.
  const done = plan.status === 'succeeded' ? total - leftOut : succeeded
  const phrase = done === total ? phraseOf(commonStepOp(plan)) : undefined
  return phrase?.past(total) ?? vorliStepsDoneText(done, total)
}

export function vorliDoneStatusText(plan: PlanView): string {
  const isUndone = plan.kind === 'undo' || plan.status === 'compensated'
  return vorliDoneText(isUndone ? COPY.undoDone : plan.doneFa?.trim() || stepsDoneText(plan))
}

export function vorliFailedStatusText(plan: PlanView): string {
  if (plan.status === 'stale') return COPY.planStale
  const { failed } = planProgress(plan)
  // The failed step explains more than the plan's general error, so it comes first.
  return failed ? vorliStepFailedText(failed.summaryFa, failed.errorFa) : (plan.error?.messageFa ?? COPY.planFailed)
}

const IDLE: VorliStatus = { state: 'idle', textFa: '', calm: false, announce: false }

function outcomeOf(plan: PlanView): VorliStatus {
  switch (plan.status) {
    case 'succeeded':
    case 'compensated':
      return { state: 'done', textFa: vorliDoneStatusText(plan), calm: planHasMoneyOrSms(plan), announce: false }
    case 'partially_failed':
    case 'stale':
      return { state: 'error', textFa: vorliFailedStatusText(plan), calm: true, announce: false }
    case 'cancelled':
      return { ...IDLE, calm: true }
    default:
      return IDLE
  }
}

/**
 * The order of the checks is the priority: offline, a failed turn, a running plan, a working turn,
 * a plan awaiting approval, and last an outcome not yet settled. A running plan therefore hides
 * the turn's tool, while a working turn hides the approval question.
 */
export function deriveVorliStatus(machine: VorliMachine): VorliStatus {
  const { turn } = machine
  // With actions off the plan is ignored in every branch below, but the turn still shows.
  const plan = machine.actionsEnabled ? machine.plan : null
  if (!machine.online) {
    const isBusy = isRunningPlan(plan) || turn.phase === 'working'
    return { state: 'offline', textFa: isBusy ? COPY.offlineWorking : COPY.offlineIdle, calm: true, announce: true }
  }
  if (turn.phase === 'failed') return { state: 'error', textFa: turn.messageFa, calm: true, announce: true }
  if (plan && isPlanRunning(plan)) {
    return {
      state: 'executing',
      textFa: vorliExecutingStatusText(plan),
      calm: planHasMoneyOrSms(plan),
      announce: false,
      progress: planStepPosition(plan),
    }
  }
  if (turn.phase === 'working') {
    const { writing, tool } = turn
    // A money tool keeps the mark still only until the answer is being written.
    const calm = !writing && VORLI_MONEY_TOOLS.includes(tool ?? '')
    return { state: 'checking', textFa: writing ? COPY.writing : vorliToolStatus(tool), calm, announce: true }
  }
  if (plan && isAwaitingOwner(plan)) {
    return { state: 'awaiting_approval', textFa: vorliApprovalText(plan), calm: false, announce: true }
  }
  return plan && !machine.planSettled ? outcomeOf(plan) : IDLE
}
