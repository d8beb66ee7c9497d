import { isRecord } from '../is-record'
import { localStore, parseJson, tabStore } from '../local-store'
import { uuid } from '../uuid'

export const ANON_ID_KEY = 'vorla:anon'
export const SESSION_KEY = 'vorla:session'

const VISIT_IDLE_MS = 30 * 60_000
const CLOCK_SETBACK_MS = 60_000

export interface Visit {
  id: string
  /** When its last event happened. */
  last: number
}

export function parseStoredSession(text: string | null): Visit | undefined {
  const stored = parseJson(text)
  if (!isRecord(stored) || typeof stored.id !== 'string' || typeof stored.last !== 'number') return undefined
  return { id: stored.id, last: stored.last }
}

export function nextSession(stored: Visit | undefined, now: number, makeId: () => string): Visit {
  const goesOn = stored?.id && now - stored.last < VISIT_IDLE_MS && stored.last - now <= CLOCK_SETBACK_MS
  return { id: goesOn ? stored.id : makeId(), last: now }
}

// Stand in for the stored values while storage is blocked.
let deviceIdOfPage: string | undefined
let visitOfPage: Visit | undefined

/** The device's id. It outlives a sign-out. */
export function anonId(): string {
  const stored = localStore.get(ANON_ID_KEY)
  if (stored) return stored
  deviceIdOfPage ??= uuid()
  localStore.set(ANON_ID_KEY, deviceIdOfPage)
  return deviceIdOfPage
}

/** The id of this tab's visit; asking keeps the visit alive. */
export function sessionId(now = Date.now()): string {
  visitOfPage = nextSession(parseStoredSession(tabStore.get(SESSION_KEY)) ?? visitOfPage, now, uuid)
  tabStore.set(SESSION_KEY, JSON.stringify(visitOfPage))
  return visitOfPage.id
}
