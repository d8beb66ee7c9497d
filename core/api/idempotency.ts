import { isAppError } from '../errors/app-error'
import { uuid } from '../uuid'
import type { RequestConfig } from './api-client'

export const IDEMPOTENCY_HEADER = 'Idempotency-Key'

export const createIdempotencyKey = uuid

/** The key comes from the caller's intent: one made here would be new at every try, and protect nothing. */
export function withIdempotencyKey(config: RequestConfig, key: string): RequestConfig {
  return { ...config, headers: { ...config.headers, [IDEMPOTENCY_HEADER]: key } }
}

/** The server is still working on an earlier request with the same key. */
export function isIdempotencyInProgressError(error: unknown): boolean {
  return isAppError(error) && error.code === 'IDEMPOTENCY_IN_PROGRESS'
}
