// Conversations, their messages and the knowledge documents, as the panel reads them from the server.
import { readFields, readList } from '@/core/api/read-answer'
import { isRecord } from '@/core/is-record'
import { type AgentFeedback, parseFeedback } from './feedback'
import { type MessageLocation, parseMessageLocation } from './location-request'
import { type MessagePart, parseMessageParts } from './message-parts'
import {
  anyText,
  distinctBy,
  filledText,
  oneOf,
  readEach,
  setFlag,
  shortText,
  unlessEmpty,
  withoutAbsent,
} from './read-values'

/**
 * Also the source of the type of `reason`, so a reason added here is both accepted and typed.
 */
const HANDOFF_REASONS = ['repeat', 'unsure', 'llm_down', 'asked'] as const
const FOLLOW_UPS_MAX = 3
const UNTITLED_DOCUMENT = 'بدون عنوان'

export interface AgentSession {
  id: string
  title: string | null
  createdAt?: string
  updatedAt?: string
}

export interface AgentCitation {
  chunkId: string
  documentId: string
  title: string
  scope: 'system' | 'workspace'
  text: string
}

/** The assistant's reaction to a message of the owner. */
export interface AgentReaction {
  emoji: string
  labelFa: string
}

export interface AgentFollowUp {
  text: string
  kind: string
}

/** Why the assistant offers a human. */
export interface AgentHandoff {
  reason: (typeof HANDOFF_REASONS)[number]
}

export interface AgentMessage {
  id: string
  role: 'user' | 'assistant' | 'tool'
  content: string
  createdAt?: string
  citations?: AgentCitation[]
  parts?: MessagePart[]
  location?: MessageLocation
  reaction?: AgentReaction
  feedback?: AgentFeedback
  followUps?: AgentFollowUp[]
  handoff?: AgentHandoff
  /** The server will answer later. */
  queued?: true
}

export interface AgentSessionDetail {
  session: AgentSession
  messages: AgentMessage[]
  actionsEnabled?: boolean
  /** When it was read, in epoch milliseconds. */
  fetchedAt: number
}

export interface KnowledgeDocument {
  id: string
  title: string
  body?: string
  /** Pending while the server is still learning it. */
  status: 'pending' | 'ready' | 'failed'
  createdAt?: string
  updatedAt?: string
}

type Fields = Record<string, unknown>

/**
 * May hold undefined values; both callers spread it inside withoutAbsent, which drops them.
 */
const readTimes = (sent: Fields) => ({ createdAt: anyText(sent.createdAt), updatedAt: anyText(sent.updatedAt) })

/** The id is empty when the server sent none. */
export function toAgentSession(answer: unknown): AgentSession {
  const outer = readFields(answer)
  // Takes a session wrapped in a `session` field as well as a bare one, so toAgentSessionDetail
  // can pass its whole answer here.
  const sent = isRecord(outer.session) ? outer.session : outer
  // A numeric id becomes text, 42 turning into '42', so that ids compare as strings everywhere.
  const id = typeof sent.id === 'number' ? String(sent.id) : (anyText(sent.id) ?? '')
  return withoutAbsent({ id, title: anyText(sent.title) ?? null, ...readTimes(sent) })
}

/**
 * Only the chunk id is required, and null makes readEach skip the citation. An unknown scope reads
 * as 'workspace'.
 */
export function toAgentCitation(value: unknown): AgentCitation | null {
  const sent = readFields(value)
  const chunkId = filledText(sent.chunkId)
  if (!chunkId) return null
  return {
    chunkId,
    documentId: anyText(sent.documentId) ?? '',
    title: anyText(sent.title) ?? '',
    scope: sent.scope === 'system' ? 'system' : 'workspace',
    text: anyText(sent.text) ?? '',
  }
}

export function parseReaction(value: unknown): AgentReaction | null {
  const sent = readFields(value)
  // The limit counts UTF-16 units, of which one emoji can take several. shortText rejects a longer
  // value instead of cutting it, so an emoji is never split.
  const emoji = shortText(sent.emoji, 16)
  // Without an emoji there is no reaction, but a missing or overlong label only becomes empty.
  return emoji ? { emoji, labelFa: shortText(sent.labelFa, 80) ?? '' } : null
}

export function parseFollowUps(value: unknown): AgentFollowUp[] {
  // The list may come bare or in the `items` field of an object.
  const followUps = readEach(isRecord(value) ? value.items : value, (sent) => {
    const text = shortText(sent.text, 200)
    return text ? { text, kind: anyText(sent.kind) ?? 'other' } : null
  })
  // Repeats go before the cut, so they take no place: A, A, B, C gives A, B, C. Of two with the
  // same text the first keeps its kind.
  return distinctBy(followUps, ({ text }) => text).slice(0, FOLLOW_UPS_MAX)
}

/**
 * Any object counts as an offer, even with an unknown reason, which then reads as 'unsure'.
 * Anything else means no offer.
 */
export const parseHandoff = (value: unknown): AgentHandoff | null =>
  isRecord(value) ? { reason: oneOf(HANDOFF_REASONS, value.reason) ?? 'unsure' } : null

/**
 * The mark counts only on the assistant's messages; the same metadata on another role is ignored.
 */
export const readQueued = (role: string, metadata: unknown) =>
  role === 'assistant' && readFields(metadata).queued === true

/** A field of the message itself wins over its metadata's, also when it is null. */
const messageField = (sent: Fields, name: string) => (name in sent ? sent[name] : readFields(sent.metadata)[name])

/**
 * The location is read from the metadata alone, whereas the reaction may also stand on the message
 * itself.
 */
const readUserFields = (sent: Fields) => ({
  location: parseMessageLocation(sent.metadata) ?? undefined,
  reaction: parseReaction(messageField(sent, 'reaction')) ?? undefined,
})

/**
 * The follow-ups arrive under the name `suggestions`. Each null is turned into undefined, so that
 * withoutAbsent drops the field.
 */
const readAssistantFields = (sent: Fields) => ({
  feedback: parseFeedback(messageField(sent, 'feedback')) ?? undefined,
  followUps: unlessEmpty(parseFollowUps(messageField(sent, 'suggestions'))),
  handoff: parseHandoff(messageField(sent, 'handoff')) ?? undefined,
})

/**
 * `position` only serves to make an id when none was sent, so such an id holds just as long as the
 * message keeps its place in the list.
 */
export function toAgentMessage(value: unknown, position = 0): AgentMessage {
  const sent = readFields(value)
  // Every role other than assistant and tool, also a missing one, reads as user, and the fields of
  // a user's message are then read as well.
  const role = oneOf(['assistant', 'tool'] as const, sent.role) ?? 'user'
  // Spreading false adds nothing, so a tool message gets neither group of fields.
  return withoutAbsent<AgentMessage>({
    id: anyText(sent.id) ?? `message-${position}`,
    role,
    content: anyText(sent.content) ?? '',
    createdAt: anyText(sent.createdAt),
    citations: unlessEmpty(readEach(sent.citations, toAgentCitation)),
    parts: unlessEmpty(parseMessageParts(sent.parts)),
    ...(role === 'user' && readUserFields(sent)),
    ...(role === 'assistant' && readAssistantFields(sent)),
    queued: setFlag(readQueued(role, sent.metadata)),
  })
}

export function toAgentSessionDetail(answer: unknown): AgentSessionDetail {
  // Without a `messages` field the answer itself is taken as the list. The default applies to
  // undefined only, not to null.
  const { messages = answer, actionsEnabled } = readFields(answer)
  // `map` hands each message its index, which toAgentMessage takes as its position. A value of
  // actionsEnabled that is no boolean is left out, so unknown stays distinct from false.
  return withoutAbsent({
    session: toAgentSession(answer),
    messages: readList(messages).map(toAgentMessage),
    actionsEnabled: typeof actionsEnabled === 'boolean' ? actionsEnabled : undefined,
    fetchedAt: Date.now(),
  })
}

/**
 * Only 'ready' and 'failed' are taken over; any other status, also a missing one, reads as
 * pending.
 */
export function toKnowledgeDocument(value: unknown, position = 0): KnowledgeDocument {
  const sent = readFields(value)
  return withoutAbsent<KnowledgeDocument>({
    id: anyText(sent.id) ?? `document-${position}`,
    title: anyText(sent.title) ?? UNTITLED_DOCUMENT,
    body: anyText(sent.body),
    status: oneOf(['ready', 'failed'] as const, sent.status) ?? 'pending',
    ...readTimes(sent),
  })
}
