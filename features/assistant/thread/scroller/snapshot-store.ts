export interface SnapshotStore<Value> {
  getSnapshot(): Value
  hasListeners(): boolean
  setSnapshot(next: Value): void
  /** `onFirst` runs when this is the only listener, `onLast` when it leaves none behind. */
  subscribe(listener: () => void, onFirst?: () => void, onLast?: () => void): () => void
}

/** A store for `useSyncExternalStore` that keeps its snapshot, and stays silent, while new values equal it. */
export function createSnapshotStore<Value>(
  initial: Value,
  isEqual: (one: Value, other: Value) => boolean,
): SnapshotStore<Value> {
  let snapshot = initial
  const listeners = new Set<() => void>()
  return {
    getSnapshot: () => snapshot,
    hasListeners: () => listeners.size > 0,
    setSnapshot(next) {
      if (isEqual(snapshot, next)) return
      snapshot = next
      for (const listener of [...listeners]) listener()
    },
    subscribe(listener, onFirst, onLast) {
      listeners.add(listener)
      if (listeners.size === 1) onFirst?.()
      return () => {
        if (listeners.delete(listener) && listeners.size === 0) onLast?.()
      }
    },
  }
}
