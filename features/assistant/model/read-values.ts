// The small steps of the assistant's tolerant readers: a wrong value reads as none, and never fails the whole.
import { readFields, readList, readText } from '@/core/api/read-answer'

/** Any text, also an empty one. */
export const anyText = (value: unknown) => (typeof value === 'string' ? value : undefined)

/** A text that is not empty, as it came. */
export const filledText = (value: unknown) => anyText(value) || undefined

/** Trimmed and cut to `max`; none when blank. */
export const trimmedText = (value: unknown, max?: number) => readText(value)?.trim().slice(0, max)

/** Trimmed; none when blank, and also when longer than `max`. */
export function shortText(value: unknown, max: number) {
  const text = trimmedText(value)
  return text && text.length <= max ? text : undefined
}

export const oneOf = <Value>(values: readonly Value[], value: unknown) => values.find((known) => known === value)

/** A flag that is either set or absent. */
export const setFlag = (value: unknown) => (value === true ? (true as const) : undefined)

export const unlessEmpty = <Item>(list: Item[]) => (list.length > 0 ? list : undefined)

/** The entries of a list that `read` makes something of; an entry that is no object has no fields. */
export const readEach = <Item>(
  list: unknown,
  read: (fields: Record<string, unknown>, index: number) => Item | null | undefined,
): Item[] => readList(list).flatMap((entry, index) => read(readFields(entry), index) ?? [])

/** Keeps the first of the items that share a key. */
export const distinctBy = <Item>(items: Item[], keyOf: (item: Item) => string) =>
  items.filter((item, index) => items.findIndex((other) => keyOf(other) === keyOf(item)) === index)

/** An optional field is absent, so that spreading one record over another never erases a value. */
export function withoutAbsent<Fields extends object>(fields: Fields) {
  // A plain loop: it runs three times for each message whenever a conversation is read.
  const kept = {} as Fields
  for (const name in fields) if (fields[name] !== undefined) kept[name] = fields[name]
  return kept
}
