import { type ApiEnvelope, isFailureEnvelope } from '../api/envelope'
import { isRecord } from '../is-record'
import { ERROR_COPY } from './error-copy'

export interface ErrorContext {
  url?: string
  /** In lower case. */
  method?: string
  retryAfterSeconds?: number
  /** The workspace that was selected when the request left. */
  selectedWorkspaceId?: string | null
  [fact: string]: unknown
}

export interface AppErrorOptions {
  code?: string
  statusCode?: number
  context?: ErrorContext
  apiError?: ApiEnvelope
  isNetworkError?: boolean
  /** No global toast and no "api:error" event for this failure. */
  silent?: boolean
}

/** The panel's one error type. For a failed request its message is already the Persian text to show. */
export class AppError extends Error {
  override name = 'AppError'
  readonly code?: string
  readonly statusCode?: number
  readonly context?: ErrorContext
  readonly apiError?: ApiEnvelope
  readonly isNetworkError: boolean
  /** A client that kept a refusal quiet to word it, and has no words for it, sets this back. */
  silent: boolean

  constructor(message: string, options: AppErrorOptions = {}) {
    super(message)
    this.code = options.code
    this.statusCode = options.statusCode
    this.context = options.context
    this.apiError = options.apiError
    this.isNetworkError = options.isNetworkError ?? false
    this.silent = options.silent ?? false
  }
}

export function isAppError(value: unknown): value is AppError {
  return value instanceof AppError
}

export function isNetworkError(value: unknown): boolean {
  return value instanceof Error && 'isNetworkError' in value && value.isNetworkError === true
}

export function isRequestCanceled(error: unknown): boolean {
  return isRecord(error) && error.name === 'AbortError'
}

/** The failure envelope of an `AppError`, or of an error that a resource client built itself with an `api` field. */
export function failureEnvelopeOf(error: unknown): ApiEnvelope | undefined {
  if (isAppError(error) && error.apiError) return error.apiError
  return isRecord(error) && isFailureEnvelope(error.api) ? error.api : undefined
}

/** The error's own code, else that of the failure envelope it carries. */
export function errorCodeOf(error: unknown): string | undefined {
  const code = (isRecord(error) ? error.code : undefined) ?? failureEnvelopeOf(error)?.error?.code
  return typeof code === 'string' ? code : undefined
}

export function statusOf(error: unknown): number | undefined {
  if (!isRecord(error)) return undefined
  return [error.statusCode, error.status].find((status) => typeof status === 'number')
}

export function normalizeError(value: unknown, fallback = ERROR_COPY.unidentified): AppError {
  if (isAppError(value)) return value
  if (value instanceof Error) return new AppError(value.message || fallback, optionsOfError(value))
  if (typeof value === 'string') return new AppError(value || fallback, { code: 'STRING_ERROR' })
  if (isRecord(value) && typeof value.message === 'string') {
    return new AppError(value.message || fallback, { code: 'OBJECT_ERROR' })
  }
  return new AppError(fallback, { code: 'UNKNOWN_ERROR', context: { originalError: value } })
}

function optionsOfError(error: Error): AppErrorOptions {
  const apiError = failureEnvelopeOf(error)
  if (apiError) {
    const context = apiError.error && { ...apiError.error }
    return { code: apiError.error?.code, statusCode: 400, context, apiError, isNetworkError: isNetworkError(error) }
  }
  return isNetworkError(error)
    ? { code: 'NETWORK_ERROR', statusCode: 0, isNetworkError: true }
    : { code: 'UNKNOWN_ERROR' }
}
