import { sameJson } from './same-json'

/**
 * For an edit that sends only what was changed since `before`, so that a colleague's change to the other fields stands.
 * A field that was sent once goes out at every further try: after a lost answer, the value from before is a change too.
 */
export function changedSince<Fields extends object>(before: Fields) {
  const changed = new Set<keyof Fields>()
  return (now: Fields): Partial<Fields> => {
    for (const field of Object.keys({ ...before, ...now }) as (keyof Fields)[]) {
      if (!sameJson(now[field], before[field])) changed.add(field)
    }
    return Object.fromEntries([...changed].map((field) => [field, now[field]])) as Partial<Fields>
  }
}

/** Those of the wanted fields that a record does not hold; null when it holds them all. */
export function fieldsMissing<Fields extends object>(held: Partial<Fields>, wanted: Partial<Fields>) {
  const missing = Object.entries(wanted).filter(([field, value]) => !sameJson(held[field as keyof Fields], value))
  return missing.length > 0 ? (Object.fromEntries(missing) as Partial<Fields>) : null
}
