import { useState } from 'react'
import { changedSince } from '../changed-fields'
import { isAppError, statusOf } from '../errors/app-error'
import { sameJson } from '../same-json'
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

/** Whoever shall sign in again, or wait, hears nothing of an earlier try. */
const ASKED_LATER = [401, 429]

/** The server has said no, and stored nothing. A broken server or a silent one may have stored the write. */
function isRefusal(error: unknown) {
  const status = statusOf(error) ?? 0
  return status >= 400 && status < 500 && !ASKED_LATER.includes(status) && !isIdempotencyInProgressError(error)
}

/** What a queue must know of a creation that it sends later. */
export interface Try {
  idempotencyKey: string
  /** An earlier try may have been stored as it was before. */
  isCorrected?: boolean
}

/** What a form declares about its record, which an earlier try may have made before the form was corrected. */
interface Correction<Values, Result> {
  /** The record as it is now: a repeated answer shows it as it was made. One that a colleague has removed is made anew. */
  read?: (stored: Result) => Promise<Result | null | undefined>
  /** The record as the form's values. What it does not tell is left out, and counts as missing. */
  valuesOf?: (stored: Result, corrections: Partial<Values>) => Partial<Values> | Promise<Partial<Values>>
  /** Writes the corrections that the record misses. */
  update?: (stored: Result, missing: Partial<Values>) => Promise<Result>
  /** What `update` cannot write. */
  fixed?: (keyof Values)[]
}

function nullIfGone(error: unknown) {
  if (statusOf(error) === 404) return null
  throw error
}

/** The record of an earlier try stands, without the corrections. `useSave` says so, and goes on with that record. */
export class EarlierStored extends Error {
  constructor(readonly stored: unknown) {
    super('An earlier try was stored')
  }
}

/** `written` are the fields of an `update` that may have arrived: a repeated answer shows the record from before it. */
async function corrected<Values extends object, Result>(
  stored: Result,
  corrections: Partial<Values>,
  written: Set<string>,
  { valuesOf, update, fixed = [] }: Correction<Values, Result>,
) {
  const held: Partial<Values> = (await valuesOf?.(stored, corrections)) ?? {}
  const missing = Object.entries(corrections).filter(
    ([field, value]) => written.has(field) || !sameJson(held[field as keyof Values], value),
  )
  if (missing.length === 0) return stored
  if (!update || missing.some(([field]) => fixed.includes(field as keyof Values))) throw new EarlierStored(stored)
  for (const [field] of missing) written.add(field)
  return update(stored, Object.fromEntries(missing) as Partial<Values>)
}

/**
 * One key for one thing the user means to do: `intent.send(line, (key) => ordersApi.addItem(line, key), correction)`.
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
    correction: Correction<Values, Result> = {},
  ): Promise<Result> {
    if (ofMany && !sameJson(pending?.first, values)) pending = null
    const isRepeated = pending !== null
    pending ??= begin(values)
    const sent = pending
    const corrections: Partial<Values> = sent.changesIn(values)
    const isCorrected = Object.keys(corrections).length > 0
    let stored: Result | undefined
    try {
      stored = await write(sent.key, isCorrected)
      if (isRepeated && correction.read) {
        const present = await correction.read(stored).catch(nullIfGone)
        if (!present) {
          pending = null
          return send(values, write, correction)
        }
        stored = present
      }
      const result = isCorrected ? await corrected(stored, corrections, sent.written, correction) : stored
      if (pending === sent) pending = null
      return result
    } catch (error) {
      const isOver = error instanceof EarlierStored || (!stored && !isCorrected && isRefusal(error))
      if (pending === sent && isOver) pending = null
      throw error
    }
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
