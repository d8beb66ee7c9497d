/*
 * Translates failures of the support calls into codes and into text fit for the user. Errors that
 * are not app errors yield null, and the caller's fallback then applies.
 */
import { errorCodeOf, isAppError } from '@/core/errors/app-error'
import { SUPPORT_COPY } from './support-copy'

export const supportErrorCode = (error: unknown) => (isAppError(error) ? (errorCodeOf(error) ?? null) : null)

/** The failure's own words, when they are Persian. */
export function supportErrorMessage(error: unknown): string | null {
  if (!isAppError(error)) return null
  // `||` rather than `??` lets an empty API message give way to the error's own.
  const message = error.apiError?.error?.message || error.message
  return /[\u0600-\u06ff]/.test(message) ? message : null
}

export const isTicketNotFound = (error: unknown) =>
  supportErrorCode(error) === 'TICKET_NOT_FOUND' || (isAppError(error) && error.statusCode === 404)

/** Why a request or a reply was not sent. */
export function sendFailureText(error: unknown, fallback: string): string {
  const code = supportErrorCode(error)
  // Checked first, so this copy wins even over a Persian message from the server.
  if (code === 'SUPPORT_SESSION_BLOCKED') return SUPPORT_COPY.supportSessionBlocked
  return supportErrorMessage(error) ?? (code === 'TICKET_LIMIT' ? SUPPORT_COPY.limitFallback : fallback)
}
