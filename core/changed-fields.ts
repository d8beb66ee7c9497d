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
