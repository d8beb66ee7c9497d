// The two short lists that the server keeps about the assistant: what it has done, and what it suggests.
import { readFields, readList, readText } from '@/core/api/read-answer'
import { isRecord } from '@/core/is-record'
import { safeSuggestionHref } from './model/answer-links'
import { AGENT_CLIENT_COPY } from './vorli-client-copy'

/**
 * Counts readable suggestions, since readSuggestions cuts the list after the unusable ones are
 * gone.
 */
const MAX_SUGGESTIONS = 3

export interface PlanActivityItem {
  id: string
  sessionId: string | null
  status: string
  titleFa: string
  doneFa: string
  approvedAt: string | null
  finishedAt: string | null
  undo?: { available: boolean; until?: string; planId?: string }
}

export interface PlanActivityPage {
  items: PlanActivityItem[]
  nextBefore: string | null
}

export interface AgentSuggestion {
  kind: string
  titleFa: string
  whyFa: string
  actionFa: string
  prompt: string
  /** Both or neither. */
  href?: string
  hrefFa?: string
}

/** These answers may come in a second envelope. */
function unwrap(answer: unknown) {
  // The inner object wins only if it has an `items` array or a `nextBefore` key, even a null one.
  // So {data: {items: []}} is read from `data`, and {items: []} from the outside.
  const inner = readFields(readFields(answer).data)
  return Array.isArray(inner.items) || 'nextBefore' in inner ? inner : readFields(answer)
}

/**
 * Undo is offered only on a literal true; `until` and `planId` are left out when they hold no
 * text.
 */
function readUndo(undo: Record<string, unknown>): PlanActivityItem['undo'] {
  const until = readText(undo.until)
  const planId = readText(undo.planId)
  return { available: undo.available === true, ...(until && { until }), ...(planId && { planId }) }
}

function readActivityItem(value: unknown): PlanActivityItem | [] {
  const item = readFields(value)
  const id = readText(item.id)
  // An empty array vanishes in the caller's flatMap, so one bad entry does not cost the whole
  // page.
  if (!id) return []
  // The title falls back to the goal and then to nothing, and `doneFa` below falls back to this
  // title.
  const titleFa = readText(item.titleFa) ?? readText(item.goalFa) ?? ''
  return {
    id,
    sessionId: readText(item.sessionId),
    status: readText(item.status) ?? 'succeeded',
    titleFa,
    doneFa: readText(item.doneFa) ?? titleFa,
    approvedAt: readText(item.approvedAt),
    finishedAt: readText(item.finishedAt),
    ...(isRecord(item.undo) && { undo: readUndo(item.undo) }),
  }
}

export function readPlanActivityPage(answer: unknown): PlanActivityPage {
  const { items, nextBefore } = unwrap(answer)
  return { items: readList(items).flatMap(readActivityItem), nextBefore: readText(nextBefore) }
}

function readSuggestion(value: unknown): AgentSuggestion | [] {
  const item = readFields(value)
  const titleFa = readText(item.titleFa)
  const prompt = readText(item.prompt)
  // Without a title there is nothing to show, and without a prompt nothing to ask.
  if (!titleFa || !prompt) return []
  const href = safeSuggestionHref(item.href)
  const hrefFa = readText(item.hrefFa)
  return {
    kind: readText(item.kind) ?? 'other',
    titleFa,
    whyFa: readText(item.whyFa) ?? '',
    actionFa: readText(item.actionFa) ?? AGENT_CLIENT_COPY.suggestionAction,
    prompt,
    ...(href && hrefFa && { href, hrefFa }),
  }
}

/**
 * The cut comes last: of five entries whose first two lack a prompt, the other three all remain.
 */
export const readSuggestions = (answer: unknown) =>
  readList(unwrap(answer).items).flatMap(readSuggestion).slice(0, MAX_SUGGESTIONS)
