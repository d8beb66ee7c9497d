/*
 * Collects analytics events in memory and posts them in batches. `track` checks and queues an
 * event; `flush` takes the whole queue, cuts it into batches and sends each one. A flush comes
 * with the twentieth waiting event, five seconds after the first, or when the page is hidden or
 * left. The page listeners are added once, by the first event that is accepted.
 */
import { isNativeApp, isStandaloneDisplay } from '../app-info'
import { API_BASE_URL } from '../build-flags'
import { useAuthStore } from '../session/auth-store'
import { isSupportSessionActive } from '../session/support-session'
import { useWorkspaceStore } from '../workspace/workspace-store'
import {
  type ClientKind,
  chunkEvents,
  cleanPath,
  detectClient,
  type EventProps,
  fitProps,
  isValidEventName,
  type TelemetryBatch,
  type TelemetryEvent,
} from './events'
import { trackEvent } from './session-recording'
import { anonId, sessionId } from './visitor'

const EVENTS_URL = `${API_BASE_URL}/public/events`
const FLUSH_AT_EVENTS = 20
const FLUSH_AFTER_MS = 5000

let queue: TelemetryEvent[] = []
let flushTimer: ReturnType<typeof setTimeout> | undefined
let isListening = false
let client: ClientKind | undefined

/** Queues one event for our own analytics and names it to the session recording. Never throws. */
export function track(name: string, props?: EventProps) {
  try {
    if (isSupportSessionActive() || !isValidEventName(name)) return
    flushWhenPageGoes()
    const ts = Date.now()
    queue.push({
      name,
      ts,
      anonId: anonId(),
      sessionId: sessionId(ts),
      path: cleanPath(window.location.pathname),
      workspaceId: useWorkspaceStore.getState().selectedWorkspace?.id,
      props: fitProps(props),
    })
    // The timer belongs to the first waiting event; later ones leave it running, so a steady
    // trickle cannot put off the sending.
    if (queue.length >= FLUSH_AT_EVENTS) flush()
    else flushTimer ??= setTimeout(() => flush(), FLUSH_AFTER_MS)
    trackEvent(name)
  } catch {}
}

/**
 * This is the live array, not a copy. `flush` replaces it, so a reference taken earlier keeps its
 * events.
 */
export const pendingEvents = (): readonly TelemetryEvent[] => queue

/** Sends everything that waits, once: what fails to arrive is lost. */
export function flush(useBeacon = false) {
  clearTimeout(flushTimer)
  // Must be unset as well as cleared, or `??=` in `track` would never start another timer.
  flushTimer = undefined
  // Swapped before anything is sent, so when `visibilitychange` and `pagehide` follow each other
  // the second flush finds nothing to send twice.
  const taken = queue
  queue = []
  for (const events of chunkEvents(taken)) {
    try {
      client ??= detectClient({
        userAgent: navigator.userAgent ?? '',
        nativeApp: isNativeApp(),
        standalone: isStandaloneDisplay(),
      })
      send({ source: 'kesh', client, events }, useBeacon)
    } catch {}
  }
}

function send(batch: TelemetryBatch, useBeacon: boolean) {
  const body = JSON.stringify(batch)
  // As plain text a beacon needs no preflight, for which a closing page has no time.
  if (useBeacon && navigator.sendBeacon?.(EVENTS_URL, new Blob([body], { type: 'text/plain' }))) return
  // Read at sending time, and for `fetch` only, as a beacon cannot carry an `Authorization`
  // header.
  const { token } = useAuthStore.getState()
  const headers = { 'Content-Type': 'application/json', ...(token && { Authorization: `Bearer ${token}` }) }
  // An uncaught rejection here could reach the client error reporter, which would track yet
  // another event.
  fetch(EVENTS_URL, { method: 'POST', keepalive: true, headers, body }).catch(() => {})
}

function flushWhenPageGoes() {
  if (isListening) return
  isListening = true
  window.addEventListener('pagehide', () => flush(true))
  document.addEventListener('visibilitychange', () => {
    if (document.visibilityState === 'hidden') flush(true)
  })
}
