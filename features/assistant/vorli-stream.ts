/*
 * Turns the assistant's server-sent events into typed events for one listener.
 * `requestAgentStream` opens the connection and throws on a refusal; otherwise it hands the body
 * to `readAgentEventStream`, which passes each server event through `toAgentEvent` and calls the
 * listener with whatever comes out. Events that cannot be used are dropped silently there, so the
 * listener gets only known, checked shapes. Nothing is remembered between events: joining the
 * deltas or pairing a tool with its end is left to the listener.
 */
import { authorizedFetch } from '@/core/api/authorized-fetch'
import { isFailureEnvelope } from '@/core/api/envelope'
import { readEventStream, type ServerEvent } from '@/core/api/event-stream'
import { readFields, readText } from '@/core/api/read-answer'
import { AppError } from '@/core/errors/app-error'
import { isMostlyPersian } from '@/core/errors/error-message'
import { isRecord } from '@/core/is-record'
import { parseJson } from '@/core/local-store'
import { type DoneAction, parseDoneAction } from './model/answer-links'
import { parseToolPart, type ToolPart } from './model/message-parts'
import { type PlanStepEvent, type PlanView, parsePlanStepEventData, parsePlanView } from './model/plan-view'
import {
  type AgentCitation,
  type AgentFollowUp,
  type AgentHandoff,
  type AgentReaction,
  parseFollowUps,
  parseHandoff,
  parseReaction,
  toAgentCitation,
} from './model/records'
import { type AgentNotice, parseNoticeEventData, parseTurnBilling, type TurnBilling } from './model/turn-facts'
import { AGENT_CLIENT_COPY } from './vorli-client-copy'
import { isSilentVorliTool } from './vorli-copy'

/**
 * `messageId` is null when the server's event held no string for it. For "reaction", "suggestions"
 * and "handoff" an empty string becomes null too, whereas "plan" and "part" pass it on as it is.
 */
export type AgentStreamEvent =
  | { type: 'delta'; text: string }
  | { type: 'tool'; name: string }
  | { type: 'tool_done'; name: string; summaryFa?: string }
  | { type: 'citation'; citation: AgentCitation }
  | { type: 'plan'; messageId: string | null; plan: PlanView }
  | { type: 'plan_step'; step: PlanStepEvent }
  | { type: 'notice'; notice: AgentNotice }
  | { type: 'part'; messageId: string | null; part: ToolPart }
  | { type: 'session'; sessionId: string }
  | { type: 'reaction'; messageId: string | null; reaction: AgentReaction | null }
  | { type: 'suggestions'; messageId: string | null; items: AgentFollowUp[] }
  | { type: 'handoff'; messageId: string | null; reason: AgentHandoff['reason'] }
  | { type: 'error'; message: string; code?: string; queued?: true }
  | {
      type: 'done'
      content: string
      code?: string
      /** The stored answer to a message that was sent before under the same key. */
      replayed: boolean
      planId?: string
      billing?: TurnBilling
      action?: DoneAction
    }

export type AgentEventListener = (event: AgentStreamEvent) => void

/**
 * Doubles as a type guard: TypeScript infers `value is string` from the body, and the narrowing in
 * `readDone` and `toAgentEvent` rests on that.
 */
const isText = (value: unknown) => typeof value === 'string'

/**
 * Applied to both "tool" and "tool_done", so a silent tool shows neither its start nor its end.
 */
const isShownTool = (name: unknown): name is string => isText(name) && !isSilentVorliTool(name)

/**
 * Only `content` is required: an empty string passes, a missing one makes the event null. The
 * optional fields are spread in only when usable, so an absent one has no key at all. An empty
 * `code` is kept, an empty `planId` is not.
 */
function readDone({ content, code, replayed, planId, ...data }: Record<string, unknown>): AgentStreamEvent | null {
  if (!isText(content)) return null
  const billing = parseTurnBilling(data.billing)
  const action = parseDoneAction(data.action)
  return {
    type: 'done',
    content,
    replayed: replayed === true,
    ...(isText(code) && { code }),
    ...(isText(planId) && planId && { planId }),
    ...(billing && { billing }),
    ...(action && { action }),
  }
}

/** Null for whatever cannot be read or is not known, so that the server may add events without breaking a panel. */
function toAgentEvent({ type, data: json }: ServerEvent): AgentStreamEvent | null {
  const data = parseJson(json)
  if (!isRecord(data)) return null
  const messageId = isText(data.messageId) ? data.messageId : null

  switch (type) {
    case 'delta':
      return isText(data.text) ? { type, text: data.text } : null
    case 'tool':
      return isShownTool(data.name) ? { type, name: data.name } : null
    case 'tool_done': {
      // A summary of blanks trims to an empty string, and spreading that adds no key, so the event
      // still goes out, without `summaryFa`.
      const summaryFa = readText(data.summaryFa)?.trim()
      return isShownTool(data.name) ? { type, name: data.name, ...(summaryFa && { summaryFa }) } : null
    }
    case 'citation': {
      const citation = toAgentCitation(data)
      return citation && { type, citation }
    }
    case 'plan': {
      const plan = parsePlanView(data.plan)
      return plan && { type, messageId, plan }
    }
    case 'plan_step': {
      const step = parsePlanStepEventData(data)
      return step && { type, step }
    }
    case 'notice': {
      const notice = parseNoticeEventData(data)
      return notice && { type, notice }
    }
    case 'part': {
      const part = parseToolPart(data.part)
      return part && { type, messageId, part }
    }
    case 'session': {
      const sessionId = readText(data.sessionId)?.trim()
      return sessionId ? { type, sessionId } : null
    }
    case 'reaction':
      // A null reaction does not drop the event, unlike a null citation or plan above: the
      // listener is told that there is none.
      return { type, messageId: messageId || null, reaction: parseReaction(data) }
    case 'suggestions':
      return { type, messageId: messageId || null, items: parseFollowUps(data.items) }
    case 'handoff':
      // A handoff whose reason cannot be read still counts as one, with the reason "unsure".
      return { type, messageId: messageId || null, reason: parseHandoff(data)?.reason ?? 'unsure' }
    // Once the data is a record, an error is passed on even without a readable message, so that a
    // failed turn is not lost; the client's own copy then stands in.
    case 'error':
      return {
        type,
        message: readText(data.message) ?? AGENT_CLIENT_COPY.incompleteAnswer,
        ...(isText(data.code) && { code: data.code }),
        ...(data.queued === true && { queued: true }),
      }
    case 'done':
      return readDone(data)
    default:
      return null
  }
}

/** An "error" event is an event like any other: only an abort or a broken body rejects. */
export function readAgentEventStream(
  body: ReadableStream<Uint8Array>,
  onEvent: AgentEventListener,
  signal?: AbortSignal,
) {
  return readEventStream(
    body,
    (serverEvent) => {
      const event = toAgentEvent(serverEvent)
      if (event) onEvent(event)
    },
    signal,
  )
}

/**
 * A body that is not JSON becomes undefined instead of throwing, so the caller still gets an
 * `AppError`. The server's message is used only if it is mostly Persian, but its code and the HTTP
 * status are kept either way.
 */
async function refusalOf(response: Response) {
  const body = await response.json().catch(() => undefined)
  const { message, code } = readFields(readFields(body).error)
  return new AppError(isText(message) && isMostlyPersian(message) ? message : AGENT_CLIENT_COPY.notConnected, {
    code: isText(code) ? code : undefined,
    statusCode: response.status,
    apiError: isFailureEnvelope(body) ? body : undefined,
  })
}

interface StreamRequest {
  /** With a body the request is a POST. */
  body?: object
  headers?: Record<string, string>
  signal?: AbortSignal
}

/** Resolves when the stream ends. A refusal is an `AppError` that nobody has toasted; a broken connection is not. */
export async function requestAgentStream(
  path: string,
  { body, headers, signal }: StreamRequest,
  onEvent: AgentEventListener,
) {
  // The caller's headers are spread last, so they can replace `Accept` and `Content-Type`.
  const response = await authorizedFetch(path, {
    method: body ? 'POST' : 'GET',
    headers: { Accept: 'text/event-stream', ...(body && { 'Content-Type': 'application/json' }), ...headers },
    body: body && JSON.stringify(body),
    signal,
  })
  // A successful status is not enough: a 200 with `application/json` is a refusal too, and its
  // error carries the status 200. The check uses `includes` because a charset may follow the media
  // type.
  if (!response.ok || !response.headers.get('Content-Type')?.includes('text/event-stream')) {
    throw await refusalOf(response)
  }
  if (!response.body) throw new AppError(AGENT_CLIENT_COPY.emptyAnswer, { code: 'AGENT_STREAM_FAILED' })
  await readAgentEventStream(response.body, onEvent, signal)
}
