import { useState } from 'react'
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

/**
 * One key for one thing the user means to do: `intent.send(body, (key) => ordersApi.addItem(body, key))`.
 * Trying the same body again repeats the key, so a write whose answer was lost is not made twice. A changed body
 * gets a new key, or the server would answer it with the old result; so does whatever follows a success.
 */
export function createIntent() {
  let pending: { bodyText: string | undefined; key: string } | null = null

  function keyFor(body: unknown) {
    const bodyText = JSON.stringify(body)
    if (!pending || pending.bodyText !== bodyText) pending = { bodyText, key: createIdempotencyKey() }
    return pending.key
  }

  return {
    async send<Result>(body: unknown, write: (key: string) => Promise<Result>): Promise<Result> {
      const key = keyFor(body)
      const result = await write(key)
      if (pending?.key === key) pending = null
      return result
    },
    /** For a form that stays mounted while the user gives up and starts over. */
    renew() {
      pending = null
    },
  }
}

/** A `createIntent` that lives as long as the component. */
export function useIntent() {
  return useState(createIntent)[0]
}
