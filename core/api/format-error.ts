import { AppError, type ErrorContext } from '../errors/app-error'
import { ERROR_COPY } from '../errors/error-copy'
import { userFacingMessage } from '../errors/error-message'
import { isRecord } from '../is-record'
import { logger } from '../logger'
import { type ApiFailure, isFailureEnvelope } from './envelope'
import type { HttpAnswer, HttpRequest } from './http'

/** Refusals that the screen which asked explains itself. */
const SILENT_ERROR_CODES = ['IDEMPOTENCY_IN_PROGRESS', 'DEPOSIT_REQUIRED', 'DEPOSIT_UNDER_REVIEW']
const MONITORED_STATUSES = [500, 502]

const textOf = (value: unknown) => (typeof value === 'string' ? value : undefined)

/** The error of a failure envelope, with a message the user can read and only fields of the right type. */
function readFailure({ body, status }: HttpAnswer): ApiFailure | undefined {
  if (!isFailureEnvelope(body) || !isRecord(body.error)) {
    return status === 429 ? { message: ERROR_COPY.rateLimited, code: 'RATE_LIMITED' } : undefined
  }
  const { message, code, planNumber, planName, expiryDate, daysRemaining, requiredRoles, details } = body.error
  return {
    message: userFacingMessage(status, textOf(message), textOf(code)),
    code: textOf(code) ?? 'UNKNOWN_ERROR',
    ...(typeof planNumber === 'number' && { planNumber }),
    ...(typeof planName === 'string' && { planName }),
    ...(typeof expiryDate === 'string' && { expiryDate }),
    ...(typeof daysRemaining === 'number' && { daysRemaining }),
    ...(Array.isArray(requiredRoles) && { requiredRoles }),
    ...(details !== undefined && { details }),
  }
}

/** The header holds either seconds or an HTTP date, which always names its zone. */
function readRetryAfter({ status, headers }: HttpAnswer): Pick<ErrorContext, 'retryAfterSeconds'> {
  const text = status === 429 && headers.get('retry-after')?.trim()
  if (!text) return {}
  const seconds = Number.isNaN(Number(text)) ? Math.round((Date.parse(text) - Date.now()) / 1000) : Number(text)
  return Number.isFinite(seconds) ? { retryAfterSeconds: Math.max(0, seconds) } : {}
}

/** Bodies and queries hold sign-in codes, phones and gateway secrets, so the monitor gets only the names of fields. */
function reportToMonitor(error: AppError, request: HttpRequest, answer: HttpAnswer) {
  const fieldsOf = (body: unknown) => (isRecord(body) ? Object.keys(body) : [])
  logger.apiError(error, request.url.replace(/\?.*/s, ''), answer.status, {
    method: request.method,
    code: error.code,
    request_fields: fieldsOf(request.body),
    response_fields: fieldsOf(answer.body),
  })
}

/** Turns a refusing answer into an `AppError`; a refused write is also announced as "api:error". */
export function formatError(
  request: HttpRequest,
  answer: HttpAnswer,
  { context, silent, isNetworkError }: { context: ErrorContext; silent: boolean; isNetworkError?: boolean },
): AppError {
  const { ok, status, body } = answer
  const failure = readFailure(answer)
  const message = failure?.message ?? userFacingMessage(status, isRecord(body) ? textOf(body.message) : undefined)
  const error = new AppError(message, {
    code: failure?.code,
    statusCode: ok ? undefined : status,
    context: { ...context, ...readRetryAfter(answer) },
    apiError: failure && { success: false, error: failure },
    silent: silent || SILENT_ERROR_CODES.includes(failure?.code ?? ''),
    isNetworkError,
  })

  if (failure?.code === 'WORKSPACE_ACCESS_DENIED') window.dispatchEvent(new Event('workspace:denied'))
  if (MONITORED_STATUSES.includes(status)) reportToMonitor(error, request, answer)
  if (failure && !ok && status !== 401 && !error.silent && request.method !== 'get') {
    window.dispatchEvent(new CustomEvent('api:error', { detail: error }))
  }
  return error
}
