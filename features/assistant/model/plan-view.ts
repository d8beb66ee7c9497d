// A change plan of the assistant, and the one reader that every copy of it passes on its way from the server.
import { readCount, readFields, readList, readText } from '@/core/api/read-answer'
import { isRecord } from '@/core/is-record'
import { readPanelPath } from './answer-links'
import { anyText, filledText, oneOf, readEach, setFlag, trimmedText, unlessEmpty, withoutAbsent } from './read-values'

/** The statuses that can hold the dock. */
export const ACTIVE_PLAN_STATUSES = ['pending_approval', 'approved', 'executing'] as const
/** The plan ended without running. */
export const INACTIVE_PLAN_STATUSES = ['cancelled', 'expired', 'stale'] as const
export const FINISHED_PLAN_STATUSES = [
  'succeeded',
  'partially_failed',
  'compensated',
  ...INACTIVE_PLAN_STATUSES,
] as const

/**
 * The lists are the single source: the types below, the check in parsePlanView and the tables of
 * words all follow from them. A status added to a list above is accepted by the reader at once,
 * and the word tables stop compiling until they name it.
 */
const PLAN_STATUSES = [...ACTIVE_PLAN_STATUSES, ...FINISHED_PLAN_STATUSES] as const
const STEP_STATUSES = ['pending', 'running', 'succeeded', 'failed', 'skipped', 'compensated'] as const
const STEP_TIERS = ['T1', 'T2', 'T3'] as const
const REVERSIBILITIES = ['reversible', 'compensatable', 'irreversible'] as const

/** The SMS of these steps shows what an automation will send later; the plan itself sends nothing. */
const SMS_SAMPLE_OPS = [
  'automations.install',
  'automations.enable',
  'credit_recipes.install',
  'credit_recipes.configure',
]

const DEFAULT_PRIMARY_ACTION = 'انجام بده'
const RECEIPT_LINKS_MAX = 2

/**
 * Derived from the list that the reader checks against, so the type and the check at run time
 * cannot drift apart.
 */
export type PlanStatus = (typeof PLAN_STATUSES)[number]
export type InactivePlanStatus = (typeof INACTIVE_PLAN_STATUSES)[number]
export type PlanStepStatus = (typeof STEP_STATUSES)[number]

export interface PlanStepDetail {
  labelFa: string
  valueFa: string
  /** For the full view only. */
  more?: true
}

export interface PlanStepSms {
  text: string
  recipients: number
  costToman: number
  parts?: number
  sample?: true
}

export interface PlanStep {
  id: string
  key: string
  seq: number
  /** A family and an action: "working_hours.set_week". */
  op: string
  /** Customers see nothing of a T1 step; a T3 step always needs its own approval. */
  tier: (typeof STEP_TIERS)[number]
  reversibility: (typeof REVERSIBILITIES)[number]
  summaryFa: string
  details: PlanStepDetail[]
  notesFa?: string[]
  status: PlanStepStatus
  requiresOwnApproval: boolean
  sms?: PlanStepSms
  /** The step gives customers credit. */
  money?: true
  errorFa?: string
  /** The approval group that the step belongs to. */
  groupFa?: string
}

export interface PlanEffect {
  customerVisible: boolean
  setupBlockersBefore: number
  setupBlockersAfter: number
  smsCount?: number
  smsCostToman?: number
}

export interface PlanView {
  id: string
  version: number
  kind: 'forward' | 'undo'
  status: PlanStatus
  /** An approval sends it back, so that only what the owner saw can run. */
  hash: string
  expiresAt: string
  goalFa: string
  reasonFa?: string
  assumptions: string[]
  warnings: string[]
  primaryActionFa: string
  titleFa?: string
  doneFa?: string
  /** The label for approving without the steps that need their own approval. */
  primaryActionWithoutOwnFa?: string
  undoWindowMinutes?: number
  receiptLinks?: { labelFa: string; path: string }[]
  effect: PlanEffect
  steps: PlanStep[]
  undo?: { available: boolean; until?: string }
  error?: { code: string; messageFa: string }
  autoApproved?: true
}

export interface PlanStepEvent {
  planId: string
  stepId: string
  status: PlanStepStatus
  errorFa?: string
}

type Fields = Record<string, unknown>

/**
 * Zero and an unreadable value both give undefined, so the field is left out instead of showing a
 * 0.
 */
const aboveZero = (value: unknown) => ((readCount(value) ?? 0) > 0 ? readCount(value) : undefined)

/**
 * An entry that readText makes nothing of turns into an empty list, which flatMap removes.
 */
const nonBlankTexts = (list: unknown) => readList(list).flatMap((entry) => readText(entry) ?? [])

/**
 * A detail needs both its label and its value; with one of them missing it is dropped, and the
 * other details stay.
 */
function readDetail(sent: Fields): PlanStepDetail | undefined {
  const labelFa = filledText(sent.labelFa)
  const valueFa = filledText(sent.valueFa)
  return labelFa && valueFa ? withoutAbsent({ labelFa, valueFa, more: setFlag(sent.more) }) : undefined
}

/**
 * readStep calls this also when no SMS was sent; the missing text then gives undefined. Counts
 * that cannot be read become 0. The op can turn the SMS into a sample even when the server did not
 * mark it, so the op has to be read first.
 */
function readSms(sent: Fields, op: string): PlanStepSms | undefined {
  const text = filledText(sent.text)
  if (!text) return undefined
  return withoutAbsent({
    text,
    recipients: readCount(sent.recipients) ?? 0,
    costToman: readCount(sent.costToman) ?? 0,
    parts: Number.isInteger(sent.parts) ? aboveZero(sent.parts) : undefined,
    sample: setFlag(sent.sample === true || SMS_SAMPLE_OPS.includes(op)),
  })
}

/**
 * `index` is the place in the list as it was read, before faulty steps are dropped. A third entry
 * without seq or key gets seq 3 and key s3, even if the second one was rejected.
 */
function readStep(sent: Fields, index: number): PlanStep | null {
  const id = filledText(sent.id)
  const status = oneOf(STEP_STATUSES, sent.status)
  // Only the id and a known status are indispensable, as events find a step by its id and the
  // progress is counted by status. Null drops this step alone, not the plan.
  if (!id || !status) return null
  const op = anyText(sent.op) ?? ''
  // An unknown tier reads as T2, which readEffect counts as visible to customers.
  const tier = oneOf(STEP_TIERS, sent.tier) ?? 'T2'
  // The defaults lean to the careful side: an unknown reversibility becomes irreversible. The
  // server can ask for a separate approval, but it cannot waive the one that a T3 or money step
  // needs.
  return withoutAbsent({
    id,
    key: anyText(sent.key) ?? `s${index + 1}`,
    seq: readCount(sent.seq) ?? index + 1,
    op,
    tier,
    reversibility: oneOf(REVERSIBILITIES, sent.reversibility) ?? 'irreversible',
    summaryFa: anyText(sent.summaryFa) ?? '',
    details: readEach(sent.details, readDetail),
    notesFa: unlessEmpty(readList(sent.notesFa).flatMap((note) => filledText(note) ?? [])),
    status,
    requiresOwnApproval: sent.requiresOwnApproval === true || tier === 'T3' || sent.money === true,
    sms: readSms(readFields(sent.sms), op),
    money: setFlag(sent.money),
    errorFa: filledText(sent.errorFa),
    groupFa: trimmedText(sent.groupFa),
  })
}

/**
 * A link is kept only with a label and a path that readPanelPath accepts.
 */
function readReceiptLink(sent: Fields) {
  const labelFa = filledText(sent.labelFa)
  const path = readPanelPath(sent.path)
  return labelFa && path ? { labelFa, path } : null
}

/**
 * Needs the steps that were already read: any step above T1 makes the plan visible to customers,
 * whatever the server sent. The blocker counts fall back to 0, while the SMS totals stay absent
 * when they were not sent.
 */
const readEffect = (sent: Fields, steps: PlanStep[]): PlanEffect =>
  withoutAbsent({
    customerVisible: sent.customerVisible === true || steps.some(({ tier }) => tier !== 'T1'),
    setupBlockersBefore: readCount(sent.setupBlockersBefore) ?? 0,
    setupBlockersAfter: readCount(sent.setupBlockersAfter) ?? 0,
    smsCount: readCount(sent.smsCount),
    smsCostToman: readCount(sent.smsCostToman),
  })

/**
 * Anything but an exact true means that no undo is offered.
 */
const readUndo = (sent: Fields) => withoutAbsent({ available: sent.available === true, until: filledText(sent.until) })

/**
 * Without a message there is nothing to show, so a code alone counts as no error.
 */
function readError(sent: Fields) {
  const messageFa = filledText(sent.messageFa)
  return messageFa ? { code: anyText(sent.code) ?? 'UNKNOWN', messageFa } : undefined
}

export function parsePlanView(value: unknown): PlanView | null {
  const sent = readFields(value)
  const id = filledText(sent.id)
  const hash = filledText(sent.hash)
  const status = oneOf(PLAN_STATUSES, sent.status)
  // These four are required: the id and status to follow the plan, the hash to approve it, and a
  // real list of steps. An empty list passes, and every other field has a fallback or is left out.
  if (!id || !hash || !status || !Array.isArray(sent.steps)) return null
  // readEach returns a new list, so sorting in place leaves the sent data untouched. The sort is
  // stable: steps with the same seq keep the order in which they came.
  const steps = readEach(sent.steps, readStep).sort((first, second) => first.seq - second.seq)
  // withoutAbsent removes the optional fields that read as undefined, so a key is present only
  // with a value. The receipt links are cut to the limit after the bad ones are dropped.
  return withoutAbsent<PlanView>({
    id,
    version: readCount(sent.version) ?? 1,
    kind: sent.kind === 'undo' ? 'undo' : 'forward',
    status,
    hash,
    expiresAt: anyText(sent.expiresAt) ?? '',
    goalFa: anyText(sent.goalFa) ?? '',
    reasonFa: filledText(sent.reasonFa),
    assumptions: nonBlankTexts(sent.assumptions),
    warnings: nonBlankTexts(sent.warnings),
    primaryActionFa: trimmedText(sent.primaryActionFa) ?? DEFAULT_PRIMARY_ACTION,
    titleFa: trimmedText(sent.titleFa),
    doneFa: trimmedText(sent.doneFa),
    primaryActionWithoutOwnFa: trimmedText(sent.primaryActionWithoutOwnFa),
    undoWindowMinutes: aboveZero(sent.undoWindowMinutes),
    receiptLinks: Array.isArray(sent.receiptLinks)
      ? readEach(sent.receiptLinks, readReceiptLink).slice(0, RECEIPT_LINKS_MAX)
      : undefined,
    effect: readEffect(readFields(sent.effect), steps),
    steps,
    undo: isRecord(sent.undo) ? readUndo(sent.undo) : undefined,
    error: readError(readFields(sent.error)),
    autoApproved: setFlag(sent.autoApproved),
  })
}

/**
 * Uses the same step statuses as the plan reader, so applyPlanStepEvent can copy the status into a
 * step unchecked. An event without a plan id, step id or known status is ignored as null.
 */
export function parsePlanStepEventData(value: unknown): PlanStepEvent | null {
  const sent = readFields(value)
  const planId = filledText(sent.planId)
  const stepId = filledText(sent.stepId)
  const status = oneOf(STEP_STATUSES, sent.status)
  if (!planId || !stepId || !status) return null
  return withoutAbsent({ planId, stepId, status, errorFa: filledText(sent.errorFa) })
}
