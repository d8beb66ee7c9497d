import { useEffect } from 'react'
import { type Key, type Middleware, mutate, unstable_serialize } from 'swr'
import { changes, lastChangeOf, nextMoment, type Sources } from './api/changes'
import { onSignOut } from './session/sign-out'

interface CachedRead {
  sources: Sources
  isForgotten?: boolean
  /** The moment at which the data was asked for; 0 before that, and when it failed. */
  asOf: number
  failedAt?: number
}

/** A screen that is drawn anew by the failure itself must not ask again and again. */
const REST_AFTER_FAILURE_MS = 2000

const declared = new Map<unknown, CachedRead>()
/** By place in the cache. A key may hold what was searched for. */
const reads = new Map<string, CachedRead>()
onSignOut(() => reads.clear())

/** Says, beside the cache keys with these names, which resources their reads are computed from. */
export function computedFrom(sources: Sources, ...names: string[]) {
  for (const name of names) declared.set(name, { sources, asOf: 0 })
}

/** The same for what must not stand a moment longer than it is true, nor after a failed read. */
export const forgottenAfter = (sources: Sources, name: string) =>
  void declared.set(name, { sources, isForgotten: true, asOf: 0 })

/** A paged list lies under its first page's key, with a mark. */
function readOf(key: Key) {
  const isPaged = typeof key === 'function'
  const first = isPaged ? (key as (page: number) => Key)(0) : key
  const id = (isPaged ? '$inf$' : '') + unstable_serialize(first)
  const name = Array.isArray(first) && first[0]
  const read = reads.get(id) ?? { sources: [], asOf: 0, ...declared.get(name) }
  reads.set(id, read)
  return read
}

const isOutdated = ({ sources, asOf }: CachedRead) => asOf < lastChangeOf(sources)

/** Lets a cached read that has fallen behind be read again when it is next shown. */
export const followChanges: Middleware = (useSWRNext) => (key, fetcher, config) => {
  const read = readOf(key)
  const noted = (fetch: NonNullable<typeof fetcher>) => async (args: Key) => {
    read.asOf = nextMoment()
    read.failedAt = undefined
    try {
      return await fetch(args)
    } catch (error) {
      read.asOf = 0
      read.failedAt = nextMoment()
      throw error
    }
  }
  const shown = useSWRNext(key, fetcher && noted(fetcher), {
    ...config,
    revalidateIfStale: config.revalidateIfStale || isOutdated(read),
  })

  // SWR itself leaves a failed read alone for as long as anything shows it, and the frame's bars always do.
  useEffect(() => {
    if (read.failedAt && nextMoment() - read.failedAt > REST_AFTER_FAILURE_MS) void shown.mutate()
  }, [read])
  return shown
}

/** Shows every reader of the key what was just read elsewhere, or answered by a write. */
export function keepAnswer<Data>(key: readonly unknown[], data: Data) {
  readOf(key).asOf = nextMoment()
  return mutate(key, data, { revalidate: false })
}

/** What is on screen is read again now. Off screen this only lets the next read through, however soon it comes. */
changes.add(() => {
  for (const [id, read] of reads) {
    if (isOutdated(read)) void (read.isForgotten ? mutate(id, undefined, { revalidate: true }) : mutate(id))
  }
})
