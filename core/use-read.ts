import { useEffect, useMemo } from 'react'
import { createStore, useStore } from 'zustand'
import { nextMoment } from './api/changes'
import { latest } from './latest'

export interface Read<Data> {
  /** A paused read counts as "loading". */
  status: 'loading' | 'failed' | 'loaded'
  /** The last answer to the present arguments, also while a newer one is awaited and after that has failed. */
  data: Data | undefined
  /** Why the status is "failed". */
  error: unknown
  isRefreshing: boolean
  /** Reads again in the open, as a retry button does: "loading", then "loaded" or "failed". Never rejects. */
  reload(): Promise<void>
  /** Reads again behind what is shown, which stays as it is when that fails; resolves with false then. */
  refresh(): Promise<boolean>
  /** Whether what is shown, or on its way, was asked for before that moment of `core/api/changes.ts`. */
  isOlderThan(moment: number): boolean
  /** Shows what a write answered, and drops any read that left before it. A function changes data that is there. */
  setData(next: Data | ((shown: Data) => Data)): void
}

type OrPaused<Args extends unknown[]> = { [Index in keyof Args]: Args[Index] | null }

/** The reads for one set of arguments. Each set has its own store, so nothing late can reach the next one's. */
function createVisit<Data>(request: (() => Promise<Data>) | null) {
  const loads = latest()
  let asOf = 0
  const store = createStore<Read<Data>>()((set, get) => {
    const show = (data: Data) => set({ status: 'loaded', data, error: undefined, isRefreshing: false })

    async function load(before: Partial<Read<Data>>) {
      if (!request) return true
      const isLatest = loads.begin()
      asOf = nextMoment()
      set(before)
      try {
        const data = await request()
        if (isLatest()) show(data)
        return true
      } catch (error) {
        if (!isLatest()) return true
        // A refresh that overtook an open load answers for it too, or "loading" would never end.
        set(get().status === 'loaded' ? { isRefreshing: false } : { status: 'failed', error, isRefreshing: false })
        return false
      }
    }

    return {
      status: 'loading',
      data: undefined,
      error: undefined,
      isRefreshing: false,
      reload: async () => void (await load({ status: 'loading', error: undefined, isRefreshing: false })),
      refresh: () => load({ isRefreshing: true }),
      isOlderThan: (moment) => asOf < moment,
      setData(next) {
        const { data } = get()
        if (next instanceof Function && data === undefined) return
        loads.cancel()
        asOf = nextMoment()
        show(next instanceof Function ? next(data as Data) : next)
      },
    }
  })
  return { store, end: loads.cancel }
}

/**
 * Reads at mount and whenever the arguments change, and caches nothing: `useRead(servicesApi.getServiceById,
 * workspaceId, serviceId)`. New arguments start empty, from their first render on. They are compared as JSON, so a
 * filter may be built in place; while one of them is null, nothing is read.
 * `read` is taken only when the arguments change: whatever it depends on must be among them.
 */
export function useRead<Args extends unknown[], Data>(
  read: (...args: Args) => Promise<Data>,
  ...args: OrPaused<NoInfer<Args>>
): Read<Data> {
  const isPaused = args.includes(null)
  const visit = useMemo(
    () => createVisit(isPaused ? null : () => read(...(args as Args))),
    [isPaused, JSON.stringify(args)],
  )

  useEffect(() => {
    void visit.store.getState().reload()
    return visit.end
  }, [visit])

  return useStore(visit.store)
}
