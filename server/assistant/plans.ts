// The life of a plan: proposed, approved, run step by step as the clock goes, and perhaps undone.

import { createHash } from 'node:crypto'
import { instantToWire } from '@/core/dates/tehran'
import type { PlanStepStatus, PlanView } from '@/features/assistant/model/plan-view'
import { blockersIn, setupStepsOf } from '../areas/setup-status'
import { PLATFORM_COPY, Refusal, refuse } from '../platform/answers'
import { MINUTE } from '../platform/clock'
import { newId } from '../platform/ids'
import type { Store, Stored } from '../platform/store'
import { type AgentPlan, type AgentPlanStep, agentPlans, type PlanDraft, type ProposedPlan } from '../records/assistant'
import { smsWalletOf } from '../records/sms-wallets'
import { refuseChangedSince } from './operations/operation'
import { operationOf } from './operations/operation-list'
import { type Scope, scopeOf } from './scope'
import { takeFault } from './switches'

const VALID_FOR = 30 * MINUTE
/**
 * Kept in minutes, because the view sends this number to the panel as it is. Only the deadline
 * multiplies it by `MINUTE`.
 */
const UNDO_MINUTES = 30
/**
 * How long a step appears to run on the store's clock. Three steps started at 0 end at 600, 1200
 * and 1800.
 */
const STEP_TIME = 600

const PLANS_COPY = {
  approve: 'انجام بده',
  undoGoal: (goal: string) => `برگرداندن «${goal}»`,
  notWaiting: 'این پیشنهاد دیگر منتظر تأیید نیست.',
  nothingChosen: 'دست‌کم یک کار را برای انجام انتخاب کنید.',
  notFailed: 'این مورد منتظر تلاش دوباره نیست.',
  noUndo: 'این تغییرها دیگر برنمی‌گردد.',
  stumbled: 'ثبت این مورد با خطا روبه‌رو شد.',
  movedOn: 'از وقتی این کار آماده شد، اطلاعاتش عوض شده است.',
  unpaidSms: 'موجودی کیف پول پیامک برای همهٔ این پیامک‌ها کافی نیست و به بعضی مشتری‌ها خبر نمی‌رسد.',
  stepFailed: (summary: string, why: string) => `${summary} انجام نشد: ${why}`,
}

/** The step of the setup that an operation completes. */
const UNBLOCKS: Record<string, string> = {
  'working_hours.set_week': 'working_hours',
  'services.create': 'services',
  'staff_services.assign': 'staff_services',
  'online_page.enroll': 'online_page',
}

type Plan = Stored<AgentPlan>

/**
 * An operation without a `basis`, or one whose value is undefined, gives the text "null" each
 * time. Steps of operations without a basis therefore never count as moved. Serializing makes
 * objects and arrays comparable with a plain `!==`.
 */
const basisOf = (scope: Scope, step: { op: string; args: object }) =>
  JSON.stringify(operationOf(step).basis?.(scope, step.args) ?? null)

export const hasMoved = (scope: Scope, step: AgentPlanStep) => step.basis !== basisOf(scope, step)

export const waitingDraftOf = (store: Store, sessionId: string) =>
  store.list(agentPlans, { sessionId, status: 'pending_approval' }).at(-1)?.draft

/**
 * Turns each request of the draft into a full step by asking its operation to describe it, then
 * adds up warnings, SMS cost, the needed role and the effect on the setup. It stores nothing
 * itself, so a proposal can be prepared and dropped. The hash covers the finished steps with their
 * new ids and bases, so it stands for this very preparation and not for the draft.
 */
export function preparePlan(scope: Scope, draft: PlanDraft): ProposedPlan {
  const described = draft.steps.map((request, index) => {
    const { describe, tier, revert } = operationOf(request)
    const { warning, details = [], ...facts } = describe(scope, request.args)
    const step: AgentPlanStep = {
      ...request,
      ...facts,
      id: newId(),
      key: `s${index + 1}`,
      seq: index + 1,
      tier,
      details,
      reversibility: revert ? 'reversible' : 'irreversible',
      requiresOwnApproval: tier === 'T3',
      status: 'pending',
      basis: basisOf(scope, request),
    }
    return { step, warning }
  })
  // Called with `true` it gives the warnings of money steps, and without an argument those of
  // steps that have no `money`. The empty array makes `flatMap` drop steps without a warning.
  const steps = described.map(({ step }) => step)
  // The panel pairs the first warnings with the money steps, one each.
  const warningsOf = (money?: true) => described.flatMap(({ step, warning }) => (step.money === money && warning) || [])
  // An SMS marked as a sample only shows the wording, so it counts neither towards the number nor
  // the cost.
  const sent = steps.flatMap(({ sms }) => (sms && !sms.sample ? sms : []))
  const smsCostToman = sent.reduce((sum, { costToman }) => sum + costToman, 0)
  // A cost equal to the balance can still be paid: 500 against 500 gives no warning, 501 does.
  const isUnpaid = smsCostToman > smsWalletOf(scope.store, scope.workspace.id).balance
  // These are the open setup steps before the plan. With `services` and `online_page` open, a plan
  // that creates a service brings the count from 2 to 1.
  const blockers = blockersIn(setupStepsOf(scope.store, scope.workspace))
  // The strictest need decides for the whole plan: a mix of member and admin steps needs an admin,
  // and one owner step makes it the owner's.
  const needs = steps.map((step) => operationOf(step).need)
  return {
    draft,
    steps,
    hash: createHash('sha256').update(JSON.stringify(steps)).digest('hex'),
    warnings: [
      ...warningsOf(true),
      // The card has room for the first of these.
      ...new Set([...(isUnpaid ? [PLANS_COPY.unpaidSms] : []), ...(draft.warnings ?? []), ...warningsOf()]),
    ],
    need: (['owner', 'admin'] as const).find((need) => needs.includes(need)) ?? 'member',
    effect: {
      customerVisible: steps.some(({ tier }) => tier !== 'T1'),
      setupBlockersBefore: blockers.length,
      setupBlockersAfter: blockers.filter(({ key }) => !steps.some(({ op }) => UNBLOCKS[op] === key)).length,
      smsCount: sent.length,
      smsCostToman,
    },
  }
}

/**
 * Writes the whole plan it is given, not just `changes`. Callers rely on this when they pass a
 * copy that already has new steps or an approval time, which are saved here together with the new
 * status.
 */
const change = (store: Store, plan: Plan, changes: Partial<AgentPlan>) =>
  store.put(agentPlans, { ...plan, ...changes, version: plan.version + 1 })

/**
 * Clears an earlier error text unless `changes` brings a new one, so a step that is tried again
 * does not keep its old message.
 */
const withStep = ({ steps }: AgentPlan, id: string, changes: Partial<AgentPlanStep>) =>
  steps.map((step) => (step.id === id ? { ...step, errorFa: undefined, ...changes } : step))

/** Begins the next step that waits, or ends the plan. */
function goOn(store: Store, plan: Plan, at: number) {
  const next = plan.steps.find(({ status }) => status === 'pending')
  // Only pending steps hold a plan open. One whose remaining steps were skipped therefore ends as
  // succeeded too.
  if (!next) return change(store, plan, { status: 'succeeded', error: undefined, finishedAt: at, nextAt: null })
  const steps = withStep(plan, next.id, { status: 'running' })
  return change(store, plan, { status: 'executing', steps, error: undefined, nextAt: at + STEP_TIME })
}

function start(store: Store, plan: Plan, at: number) {
  // The fault is a step number counted from one: 2 picks `steps[1]`. Without a fault the index is
  // -1, which finds nothing and leaves the doomed id null.
  const doomed = plan.steps[(takeFault(store, plan.workspaceId, 'failingStep') ?? 0) - 1]
  return goOn(store, { ...plan, approvedAt: at, doomedStepId: doomed?.id ?? null }, at)
}

export function cancelWaitingPlans(store: Store, sessionId: string) {
  for (const plan of store.list(agentPlans, { sessionId, status: 'pending_approval' })) {
    change(store, plan, { status: 'cancelled' })
  }
}

/** A conversation has one offer at a time: a new plan withdraws the one that still waits. */
export function proposePlan(
  store: Store,
  { workspaceId, memberId, sessionId }: Pick<AgentPlan, 'workspaceId' | 'memberId' | 'sessionId'>,
  proposed: ProposedPlan,
  at: number,
) {
  // Has to come before the new plan is stored, which would otherwise be found waiting in the same
  // session and be cancelled with the old one.
  cancelWaitingPlans(store, sessionId)
  const plan = store.put(agentPlans, {
    ...proposed,
    workspaceId,
    memberId,
    sessionId,
    version: 1,
    kind: 'forward',
    status: 'pending_approval',
    expiresAt: at + VALID_FOR,
    approvedAt: null,
    finishedAt: null,
    nextAt: null,
    doomedStepId: null,
    isContinued: false,
  })
  return proposed.draft.autoApproved ? start(store, plan, at) : plan
}

interface Approval {
  hash: string
  stepIds: string[]
  skipStepIds: string[]
}

/** A plan that waits no longer is answered as it stands, so that a second tap runs nothing twice. */
export function approvePlan(scope: Scope, plan: Plan, { hash, stepIds, skipStepIds }: Approval) {
  if (plan.status !== 'pending_approval') return plan
  // Checked again here because the plan may have waited for minutes. A single step whose basis has
  // moved makes the whole plan stale, and none of it runs.
  if (hash !== plan.hash || plan.steps.some((step) => hasMoved(scope, step))) {
    return change(scope.store, plan, { status: 'stale' })
  }
  const steps = plan.steps.map((step): AgentPlanStep => {
    // Leaving out wins over approving when an id is in both lists. A step that needs its own
    // approval is left out unless it is named, while other steps run unless they are skipped.
    const isLeftOut = skipStepIds.includes(step.id) || (step.requiresOwnApproval && !stepIds.includes(step.id))
    return isLeftOut ? { ...step, status: 'skipped' } : step
  })
  // Thrown before anything is written, so the plan still waits and can be approved again with
  // another choice.
  if (steps.every(({ status }) => status === 'skipped')) refuse(400, 'AGENT_PLAN_EMPTY', PLANS_COPY.nothingChosen)
  return start(scope.store, { ...plan, steps }, scope.now)
}

/**
 * Cancelling a plan that expired, went stale or was already cancelled changes nothing and answers
 * it as it is. Only one that was once approved is refused, because its steps may have run.
 */
export function cancelPlan({ store }: Scope, plan: Plan) {
  if (plan.status === 'pending_approval') return change(store, plan, { status: 'cancelled' })
  return plan.approvedAt === null ? plan : refuse(409, 'AGENT_PLAN_NOT_PENDING', PLANS_COPY.notWaiting)
}

/** Tries a failed step again ("pending"), or leaves it out ("skipped"). */
export function resumePlan({ store, now }: Scope, plan: Plan, stepId: string, status: PlanStepStatus) {
  const step = plan.steps.find(({ id }) => id === stepId) ?? refuse(404, 'NOT_FOUND', PLATFORM_COPY.notFound)
  if (plan.status !== 'partially_failed' || step.status !== 'failed')
    refuse(409, 'AGENT_STEP_NOT_FAILED', PLANS_COPY.notFailed)
  // The plan stopped at this step, so once it is pending again it is the first that `goOn` finds.
  // Marked as skipped, it is passed over for the step after it. Its basis stays the one from the
  // proposal.
  return goOn(store, { ...plan, steps: withStep(plan, stepId, { status }) }, now)
}

function finishStep(store: Store, plan: Plan, step: AgentPlanStep, at: number) {
  // The scope is built for the member who owns the plan and for the time at which the step was
  // due, since the request that moves the clock may come from somebody else and later.
  const scope = scopeOf(store, plan.memberId, at)
  let ran: Partial<AgentPlanStep>
  try {
    ran = store.attempt(() => {
      if (plan.doomedStepId === step.id) refuse(409, 'AGENT_STEP_FAILED', PLANS_COPY.stumbled)
      // Approval checked every step at once, but data can change while earlier steps take their
      // time, so each one is checked again just before it runs.
      if (hasMoved(scope, step)) refuse(409, 'AGENT_STEP_STALE', PLANS_COPY.movedOn)
      // Read before the run, so that a lower balance afterwards shows that an SMS was paid for.
      const { balance } = smsWalletOf(store, plan.workspaceId)
      const trace = operationOf(step).run(scope, step.args)
      // The wallet may not pay for the announced SMS, and the night holds some back: the card counts what was sent.
      const isAsAnnounced = step.sms?.sample || smsWalletOf(store, plan.workspaceId).balance < balance
      // The undefined replaces the announced SMS when the result is merged into the step, so the
      // card stops counting a message that was not sent.
      const sms = isAsAnnounced ? step.sms : undefined
      // From here on the basis is what the step left behind, which is what its undo must find.
      return { status: 'succeeded', trace, sms, basis: basisOf(scope, step) } as const
    })
  } catch (error) {
    // Thrown on, a fault here would fail every later request of the business.
    if (!(error instanceof Refusal)) console.error(`The step ${step.op} failed:`, error)
    // A refusal explains itself to the user in its own words. Any other error shows only the
    // general sentence and goes to the log.
    const errorFa = (error instanceof Refusal && error.text) || PLANS_COPY.stumbled
    return change(store, plan, {
      status: 'partially_failed',
      steps: withStep(plan, step.id, { status: 'failed', errorFa }),
      error: { code: 'AGENT_STEP_FAILED', messageFa: PLANS_COPY.stepFailed(step.summaryFa, errorFa) },
      finishedAt: at,
      nextAt: null,
      doomedStepId: null,
    })
  }
  // The next step begins at the time this one was due, not at the time of the request, so late
  // calls do not stretch the plan.
  return goOn(store, { ...plan, steps: withStep(plan, step.id, ran) }, at)
}

/**
 * Brings the plans of a workspace up to `now`. Nothing runs between calls, so time that has passed
 * is made up here, step by step.
 */
export function advancePlans(store: Store, workspaceId: string, now: number) {
  for (const plan of store.list(agentPlans, { workspaceId, status: 'pending_approval' })) {
    if (plan.expiresAt <= now) change(store, plan, { status: 'expired' })
  }
  for (let plan of store.list(agentPlans, { workspaceId, status: 'executing' })) {
    // With steps due at 600, 1200 and 1800 and a call at 1500, the loop finishes two and leaves
    // the third running. It also stops when the plan ends or a step fails, as both set `nextAt` to
    // null.
    while (plan.nextAt !== null && plan.nextAt <= now) {
      const running = plan.steps.find(({ status }) => status === 'running')
      plan = running ? finishStep(store, plan, running, plan.nextAt) : goOn(store, plan, plan.nextAt)
    }
  }
}

const isDone = ({ status }: AgentPlanStep) => status === 'succeeded'

/** None where a cancelled visit would stay cancelled: "undone" is heard of the whole plan. */
function undoDeadlineOf({ kind, status, steps, finishedAt }: AgentPlan) {
  const hasRun = kind === 'forward' && (status === 'succeeded' || status === 'partially_failed')
  const done = steps.filter(isDone)
  // The length is checked because `every` is true for an empty list, and a plan in which nothing
  // succeeded has nothing to undo.
  const isRevertible = done.length > 0 && done.every(({ reversibility }) => reversibility !== 'irreversible')
  return hasRun && finishedAt !== null && isRevertible ? finishedAt + UNDO_MINUTES * MINUTE : null
}

/** All of it within the request, or none: whoever hears "undone" can rely on it. Answers the plan that did so. */
export function undoPlan(scope: Scope, plan: Plan) {
  const { store, now } = scope
  // A missing deadline counts as 0 and is refused like one that has passed. At the exact moment of
  // the deadline it is already too late, which agrees with `available` in the view.
  if ((undoDeadlineOf(plan) ?? 0) <= now) refuse(409, 'AGENT_UNDO_UNAVAILABLE', PLANS_COPY.noUndo)
  // Last step first, so that where two steps touched the same data, each finds what it left behind
  // and not the result of the one after it.
  const reverted = plan.steps.filter(isDone).reverse()
  for (const step of reverted) {
    if (hasMoved(scope, step)) refuseChangedSince()
    operationOf(step).revert?.(scope, step.args, step.trace)
  }
  // Skipped and failed steps keep their status, as they changed nothing that was taken back. The
  // plan's own new status also makes a second undo impossible.
  const steps = plan.steps.map((step): AgentPlanStep => (isDone(step) ? { ...step, status: 'compensated' } : step))
  change(store, plan, { status: 'compensated', steps, error: undefined })

  // The undo is recorded as a finished plan of its own, with the reverted steps in the order they
  // were undone. Its kind is not "forward", so it gets no undo deadline and cannot itself be
  // undone.
  return store.put(agentPlans, {
    ...plan,
    id: newId(),
    createdAt: now,
    version: 1,
    kind: 'undo',
    status: 'succeeded',
    error: undefined,
    draft: { goalFa: PLANS_COPY.undoGoal(plan.draft.goalFa), steps: [] },
    steps: reverted.map((step, index) => ({ ...step, id: newId(), seq: index + 1, sms: undefined })),
    warnings: [],
    effect: { ...plan.effect, smsCount: 0, smsCostToman: 0 },
    approvedAt: now,
    finishedAt: now,
  })
}

export function planView(plan: Plan, now: number): PlanView {
  const { id, version, kind, status, hash, warnings, effect, error } = plan
  // Takes the inner parts of the draft out, so that only its texts for the card are spread into
  // the view.
  const { steps: _requests, afterwards: _afterwards, nextChoices: _next, isSetup: _isSetup, ...words } = plan.draft
  const undoUntil = undoDeadlineOf(plan)
  const isWhole = plan.steps.every((step) => step.status === 'succeeded')
  // The order of the spreads matters: the draft's words may replace the two defaults, and the
  // plan's own fields come later, so its full list of warnings replaces the shorter one of the
  // draft.
  return {
    assumptions: [],
    primaryActionFa: PLANS_COPY.approve,
    ...words,
    // It names all that was proposed, so it is true only when nothing failed or was left out.
    doneFa: isWhole ? words.doneFa : undefined,
    ...{ id, version, kind, status, hash, warnings, effect, error },
    expiresAt: instantToWire(plan.expiresAt),
    steps: plan.steps.map(({ args: _args, basis: _basis, trace: _trace, ...step }) => step),
    undoWindowMinutes: plan.steps.some((step) => step.reversibility !== 'irreversible') ? UNDO_MINUTES : undefined,
    undo: undoUntil === null ? undefined : { available: undoUntil > now, until: instantToWire(undoUntil) },
  }
}
