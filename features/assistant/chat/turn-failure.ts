/*
 * Sorts whatever made a turn fail into a few reasons, with the Persian line to show where one is
 * needed. Connection loss is tested first, because an error that is not an `AppError` has no code
 * or status to go by; after that the code and the HTTP status decide.
 */
import { isBrowserOffline } from '@/core/api/connection-store'
import { isAppError } from '@/core/errors/app-error'
import { AGENT_CLIENT_COPY } from '../vorli-client-copy'
import { CHAT_COPY } from './chat-copy'

export const CREDITS_EXHAUSTED_CODE = 'AGENT_CREDITS_EXHAUSTED'

/** Not an `AppError`, so that it counts as a broken connection. */
export class StreamEndedEarlyError extends Error {
  override name = 'StreamEndedEarlyError'

  constructor() {
    super('Agent stream ended without done or error')
  }
}

export type TurnFailure = { reason: 'credits' } | { reason: 'busy' | 'connection' | 'error'; messageFa: string }

export const isConnectionLoss = (error: unknown) => !isAppError(error) || error.isNetworkError

export function turnFailureOf(error: unknown): TurnFailure {
  if (!isAppError(error) || error.isNetworkError) {
    return { reason: 'connection', messageFa: isBrowserOffline() ? CHAT_COPY.offline : CHAT_COPY.connectionLost }
  }
  const { code, statusCode, message } = error
  if (code === CREDITS_EXHAUSTED_CODE || statusCode === 402) return { reason: 'credits' }
  if (statusCode === 409) return { reason: 'busy', messageFa: CHAT_COPY.stillAnswering }
  if (statusCode !== 429) return { reason: 'error', messageFa: message }
  // Only 429 is left here. The error's own message is shown, unless it is the client's
  // not-connected text.
  return { reason: 'busy', messageFa: message === AGENT_CLIENT_COPY.notConnected ? CHAT_COPY.tooManyMessages : message }
}
