import { sameJson } from '../same-json'

/** What a form declares about its record, which an earlier try may have made before the form was corrected. */
export interface EarlierRecord<Values, Result> {
  /** The record as it is now: a repeated answer shows it as it was made. One that a colleague has removed is made anew. */
  read?: (stored: Result) => Promise<Result | null | undefined>
  /** The record as the form's values. What it does not tell is left out, and counts as missing. */
  valuesOf?: (stored: Result, corrections: Partial<Values>) => Partial<Values> | Promise<Partial<Values>>
  /** Writes the corrections that the record misses. */
  update?: (stored: Result, missing: Partial<Values>) => Promise<Result>
  /** What `update` cannot write. */
  fixed?: (keyof Values)[]
}

/** The record of an earlier try stands, without the corrections. `useSave` says so, and goes on with that record. */
export class EarlierStored extends Error {
  constructor(readonly stored: unknown) {
    super('An earlier try was stored')
  }
}

/**
 * The record with all corrections: those that it misses are written. `written` are the fields of an `update` that may have
 * arrived: a repeated answer shows the record from before it.
 */
export async function withCorrections<Values extends object, Result>(
  stored: Result,
  corrections: Partial<Values>,
  written: Set<string>,
  { valuesOf, update, fixed = [] }: EarlierRecord<Values, Result>,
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
