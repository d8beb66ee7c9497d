// Reading the kickoff: the assistant's first turn in a new workspace, which the server starts and streams.
import { AppError } from '@/core/errors/app-error'
import { isRecord } from '@/core/is-record'
import { TYPE_ASKED } from './intro-state'
import { ONBOARDING_COPY } from './onboarding-copy'
import { sessionIdIn } from './onboarding-status'

interface KickoffFailure {
  code?: string
  statusCode?: number
  /** The conversation that the server had already started. */
  sessionId?: string | null
}

export type KickoffOutcome =
  { kind: 'done'; sessionId: string | null } | { kind: 'disabled' } | { kind: 'error'; messageFa: string }

export interface KickoffMessage {
  role: string
  content?: string | null
}

export class KickoffError extends AppError {
  override name = 'KickoffError'
  readonly sessionId: string | null

  constructor(message: string, { code, statusCode, sessionId }: KickoffFailure = {}) {
    super(message, { code, statusCode })
    this.sessionId = sessionId ?? null
  }
}

export function sessionIdOfErrorBody(body: unknown): string | null {
  if (!isRecord(body)) return null
  const error = isRecord(body.error) ? body.error : {}
  return sessionIdIn(error.details) ?? sessionIdIn(error) ?? sessionIdIn(body.details)
}

export function classifyKickoffError({
  code,
  statusCode,
  sessionId,
  message,
}: KickoffFailure & { message?: string }): KickoffOutcome {
  if (code === 'AGENT_KICKOFF_DONE') return { kind: 'done', sessionId: sessionId ?? null }
  if (code === 'AGENT_ACTIONS_DISABLED') return { kind: 'disabled' }
  // Without a status the message is the browser's own, about a lost network or a broken stream.
  const serverMessage = statusCode ? message?.trim() : undefined
  return { kind: 'error', messageFa: serverMessage || ONBOARDING_COPY.kickoffFailed }
}

export function isModelDown({ type, reason }: { type: string; reason?: string | null }): boolean {
  return type === 'turn_failed' && reason !== 'credits' && reason !== 'busy'
}

/** The stored conversation opens with the scripted lines; the reply is what the assistant says after them. */
export function hasKickoffReply(messages: readonly KickoffMessage[]): boolean {
  return messages.filter(({ role, content }) => role === 'assistant' && content?.trim()).length > TYPE_ASKED
}
