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

/** The server has said no, and stored nothing. A broken server or a silent one may have stored the write. */
const isRefusal = (error: unknown) =>
  isAppError(error) && Math.floor((error.statusCode ?? 0) / 100) === 4 && !isIdempotencyInProgressError(error)

/**
 * One key for one thing the user means to do: `intent.send(body, (key) => ordersApi.addItem(body, key))`.
 * Trying the same body again repeats the key, so a write whose answer was lost is not made twice.
 *
 * A body that was corrected after a lost answer keeps the key as well if there is an `adjust`. The server then does
 * the corrected one, or answers with the record that the first try has made; `adjust` gets the record and makes it
 * what is wanted now. Without `adjust` a changed body is another thing to do, with a key of its own.
 *
 * This rests on a server that compares the keys and not the bodies. For one that refuses a changed body under a known
 * key, send the first body once more here after that refusal, and hand its answer to `adjust`.
 */
export function createIntent() {
  let pending: { bodyText: string | undefined; key: string; isCorrected: boolean } | null = null

  return {
    async send<Result>(
      body: unknown,
      write: (key: string) => Promise<Result>,
      adjust?: (stored: Result) => Result | Promise<Result>,
    ): Promise<Result> {
      const bodyText = JSON.stringify(body)
      const isChanged = pending !== null && pending.bodyText !== bodyText
      if (!pending || (isChanged && !adjust)) pending = { bodyText, key: createIdempotencyKey(), isCorrected: false }
      if (isChanged && adjust) pending.isCorrected = true

      const sent = pending
      try {
        const stored = await write(sent.key)
        const result = sent.isCorrected && adjust ? await adjust(stored) : stored
        if (pending === sent) pending = null
        return result
      } catch (error) {
        if (pending === sent && !sent.isCorrected && isRefusal(error)) pending = null
        throw error
      }
    },
    /** For a form that stays mounted while the user gives up and starts over. */
    renew() {
      pending = null
    },
  }
}

export type Intent = ReturnType<typeof createIntent>

/** A `createIntent` that lives as long as the component. */
export function useIntent() {
  return useState(createIntent)[0]
}
