import type { PersistStorage, StorageValue } from 'zustand/middleware'
import { isRecord } from './is-record'

/** Storage that never throws: it may be blocked or full, and the panel then goes on from memory. */
const safeStore = (area: 'localStorage' | 'sessionStorage') => ({
  get(key: string): string | null {
    try {
      return globalThis[area].getItem(key)
    } catch {
      return null
    }
  },

  /** Null removes the key. */
  set(key: string, value: string | null) {
    try {
      if (value === null) globalThis[area].removeItem(key)
      else globalThis[area].setItem(key, value)
    } catch {}
  },
})

export const localStore = safeStore('localStorage')
/** Lives as long as the browser tab. */
export const tabStore = safeStore('sessionStorage')

/** The value of a JSON text; undefined when there is no text or it is not JSON. */
export function parseJson(text: string | null): unknown {
  try {
    return JSON.parse(text ?? '')
  } catch {
    return undefined
  }
}

/** What a persisted store wrote as `text`, or null when that is missing or unreadable. */
export function parseStoredState<State = Record<string, unknown>>(text: string | null): StorageValue<State> | null {
  const stored = parseJson(text)
  return isRecord(stored) && isRecord(stored.state) ? (stored as StorageValue<State>) : null
}

/** The `storage` of every persisted store: it restores at once, and an unreadable text counts as empty. */
export function persistedState<State>(): PersistStorage<State> {
  return {
    getItem: (key) => parseStoredState<State>(localStore.get(key)),
    setItem: (key, value) => localStore.set(key, JSON.stringify(value)),
    removeItem: (key) => localStore.set(key, null),
  }
}
