import { useState } from 'react'
import { changedSince } from '../changed-fields'
import { statusOf } from '../errors/app-error'
import { sameJson } from '../same-json'
import { useConnectionStore } from './connection-store'
import { type EarlierRecord, EarlierStored, withCorrections } from './earlier-record'
import { createIdempotencyKey, isIdempotencyInProgressError } from './idempotency'

/** What a queue must know of a creation that it sends later. */
export interface Try {
  idempotencyKey: string
  /** An earlier try may have been stored as it was before. */
  isCorrected?: boolean
}

/** Whoever shall sign in again, or wait, hears nothing of an earlier try. */
const ASKED_LATER = [401, 429]

/** The server has said no, and stored nothing. A broken server or a silent one may have stored the write. */
function isRefusal(error: unknown) {
  const status = statusOf(error) ?? 0
  return status >= 400 && status < 500 && !ASKED_LATER.includes(status) && !isIdempotencyInProgressError(error)
}

function nullIfGone(error: unknown) {
  if (statusOf(error) === 404) return null
  throw error
}

/**
 * One key for one thing the user means to do: `intent.send(line, (key) => ordersApi.addItem(line, key), earlier)`.
 * The key is repeated until there is an answer, so a write whose answer was lost is not made twice.
 *
 * The values may be corrected between two tries. The server then does the corrected ones, or answers with the record of
 * the first try, and only the record tells which. Whatever was corrected is therefore looked for in it, and written if
 * it is missing; what cannot be written ends in `EarlierStored`. So no correction is dropped without a word.
 *
 * This rests on a server that compares the keys and not the bodies. For one that refuses a changed body under a known
 * key, send the first values once more here after that refusal.
 *
 * `ofMany`: for whoever does one thing after the other, such as a client. Other values are then another thing to do.
 */
export function createIntent({ ofMany = false } = {}) {
  const begin = (first: object) => ({
    key: createIdempotencyKey(),
    first,
    changesIn: changedSince(first),
    written: new Set<string>(),
  })
  let pending: ReturnType<typeof begin> | null = null

  async function send<Values extends object, Result>(
    values: Values,
    write: (key: string, isCorrected: boolean) => Promise<Result>,
    earlier: EarlierRecord<Values, Result> = {},
  ): Promise<Result> {
    if (ofMany && !sameJson(pending?.first, values)) pending = null
    const isRepeated = pending !== null
    const current = pending ?? begin(values)
    pending = current
    const corrections: Partial<Values> = current.changesIn(values)
    const isCorrected = Object.keys(corrections).length > 0
    const end = () => {
      if (pending === current) pending = null
    }

    let stored = await write(current.key, isCorrected).catch((error) => {
      // With corrections, only these are refused: what was sent before them may stand.
      if (!isCorrected && isRefusal(error)) end()
      throw error
    })
    if (isRepeated && earlier.read) {
      const present = await earlier.read(stored).catch(nullIfGone)
      // Without a connection the phone app reads its old copy, which lacks what has only just been stored.
      if (!present && useConnectionStore.getState().status === 'connected') {
        pending = null
        return send(values, write, earlier)
      }
      stored = present ?? stored
    }
    if (isCorrected) {
      stored = await withCorrections(stored, corrections, current.written, earlier).catch((error) => {
        if (error instanceof EarlierStored) end()
        throw error
      })
    }
    end()
    return stored
  }

  return {
    send,
    /** For a form that stays mounted while the user gives up and starts over. */
    renew() {
      pending = null
    },
  }
}

export type Intent = ReturnType<typeof createIntent>

/** A `createIntent` that lives as long as the component. */
export function useIntent(options?: Parameters<typeof createIntent>[0]) {
  return useState(() => createIntent(options))[0]
}
