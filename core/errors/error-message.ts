import { isRecord } from '../is-record'
import { failureEnvelopeOf, normalizeError, statusOf } from './app-error'
import { ERROR_COPY, INLINE_ERROR_COPY } from './error-copy'

const GENERIC_SERVER_CODES = ['INTERNAL_ERROR', 'INTERNAL_SERVER_ERROR', 'UNKNOWN_ERROR', 'SERVER_ERROR']

const STATUS_TEXTS: Record<number, string> = {
  401: ERROR_COPY.signedOut,
  403: ERROR_COPY.forbidden,
  404: ERROR_COPY.notFound,
  429: ERROR_COPY.rateLimited,
}

const INLINE_STATUS_TEXTS: Record<number, string> = {
  0: INLINE_ERROR_COPY.offline,
  401: INLINE_ERROR_COPY.notAllowed,
  403: INLINE_ERROR_COPY.notAllowed,
  404: INLINE_ERROR_COPY.notFound,
  429: INLINE_ERROR_COPY.rateLimited,
}

/** Tolerates one or two Latin letters in a row, as in a unit or an initial. */
export function isMostlyPersian(text: string) {
  return /[\u0600-\u06ff]/.test(text) && !/[A-Za-z]{3}/.test(text)
}

function isOnlyPersian(text: unknown): text is string {
  return typeof text === 'string' && /(?=\p{L})\p{Script=Arabic}/u.test(text) && !/\p{Script=Latin}/u.test(text)
}

function fieldAt(value: unknown, ...path: string[]) {
  return path.reduce((inner, field) => (isRecord(inner) ? inner[field] : undefined), value)
}

/** The server's own message when the user can read it, else the fixed text of the status. */
export function userFacingMessage(status?: number, message?: string, code?: string): string {
  if (status && status >= 500 && (!code || GENERIC_SERVER_CODES.includes(code))) return ERROR_COPY.serverError
  if (message && isMostlyPersian(message)) return message.trim()
  return (status && STATUS_TEXTS[status]) || ERROR_COPY.unknown
}

function failedForWantOfNetwork(error: Record<string, unknown>) {
  return error.isNetworkError === true || error.name === 'TimeoutError' || error.code === 'NETWORK_ERROR'
}

/** The Persian text that a screen shows in place for any failure. */
export function getErrorMessage(error: unknown, fallback = ERROR_COPY.unknown): string {
  const lastResort = fallback || ERROR_COPY.unknown
  if (!isRecord(error)) return lastResort

  const status = statusOf(error)
  if (status !== undefined) {
    if (INLINE_STATUS_TEXTS[status]) return INLINE_STATUS_TEXTS[status]
    if (status >= 500 && status <= 599) return ERROR_COPY.unknown
  }
  if (failedForWantOfNetwork(error)) return INLINE_ERROR_COPY.offline

  const candidates = [
    fieldAt(error, 'apiError', 'error', 'message'),
    fieldAt(error, 'api', 'error', 'message'),
    error.success === false && fieldAt(error, 'error', 'message'),
  ]
  return candidates.find(isOnlyPersian)?.trim() ?? lastResort
}

/** Like `getErrorMessage`, but the server's reason wins over the fixed text of the status. */
export function getApiErrorMessage(error: unknown, fallback = ERROR_COPY.unidentified): string {
  const envelope = failureEnvelopeOf(error)
  return envelope ? envelope.error?.message || fallback : getErrorMessage(error, fallback)
}

/** The message of any thrown value, for a store's `error` field. */
export function handleError(error: unknown, fallback?: string): string {
  return normalizeError(error, fallback).message
}
