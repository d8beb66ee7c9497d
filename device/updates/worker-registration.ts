/*
 * Registers the service worker and retells its life to the page as `pwa:event` events on the
 * window. `registerWorker` first asks whether the script is served, then registers it and hands
 * the registration to `followLifeCycle`, which listens and looks for updates every half hour until
 * the signal aborts. A failure on the way ends in `diagnose`, which fetches the script again and
 * logs what came back. In the native app existing registrations are removed instead.
 */
import { isNativeApp } from '@/core/app-info'
import { every } from './every'

export interface PwaEvent {
  type: 'sw:registered' | 'sw:update-available' | 'sw:controller-change' | 'sw:activated'
  payload: Record<string, unknown>
  timestamp: string
}

const WORKER_SCRIPT = '/sw.js'
const UPDATE_EVERY_MS = 1_800_000

function announce(type: PwaEvent['type'], payload: PwaEvent['payload'] = {}) {
  const detail: PwaEvent = { type, payload, timestamp: new Date().toISOString() }
  window.dispatchEvent(new CustomEvent('pwa:event', { detail }))
}

function followLifeCycle(registration: ServiceWorkerRegistration, signal: AbortSignal) {
  const workers = navigator.serviceWorker
  // One listener for all, so that a worker that is met twice is still heard once.
  const onStateChange = ({ target }: Event) => {
    // A page without a controller is seeing its first install, which also reaches `installed` but
    // replaces nothing, so it is not announced as an update.
    const isUpdate = (target as ServiceWorker).state === 'installed' && workers.controller
    if (isUpdate) announce('sw:update-available', { source: 'updatefound' })
  }
  const watchInstalling = () => registration.installing?.addEventListener('statechange', onStateChange, { signal })
  const onMessage = ({ data }: MessageEvent) => {
    if (data?.type === 'SW_ACTIVATED') announce('sw:activated', { source: 'sw-message' })
  }

  // A worker may be installing already, and its `updatefound` has then passed; hence one call at
  // once and one for each later event.
  watchInstalling()
  registration.addEventListener('updatefound', watchInstalling, { signal })
  workers.addEventListener('controllerchange', () => announce('sw:controller-change'), { signal })
  workers.addEventListener('message', onMessage, { signal })
  if ('BroadcastChannel' in window) {
    const channel = new BroadcastChannel('sw-updates')
    channel.addEventListener('message', onMessage)
    // The signal could only take the listener off; the channel itself stays open until it is
    // closed.
    signal.addEventListener('abort', () => channel.close())
  }
  // A failed look, for example without a connection, is dropped, and the next interval tries
  // again.
  every(UPDATE_EVERY_MS, signal, () => registration.update().catch(() => {}))
}

/** As a rule it is the host that serves the script wrongly, and only the browser's console can show that. */
async function diagnose(error: unknown) {
  const script = await fetch(WORKER_SCRIPT, { cache: 'no-cache' })
    .then(async (answer) => {
      const text = await answer.text()
      const headers = Object.fromEntries(answer.headers)
      // A host that answers with its HTML page sends `text/html`, which gives false here even when
      // the status is 200.
      const isScript = /(java|ecma)script/.test(headers['content-type'] ?? '')
      return { status: answer.status, headers, isScript, length: text.length, start: text.slice(0, 100) }
    })
    .catch(String)
  const facts = { userAgent: navigator.userAgent, page: window.location.href, time: new Date().toISOString() }
  console.warn(`[PWA] ${WORKER_SCRIPT} was not registered`, error, { ...facts, script })
}

/** The phone shell brings its own copy of the panel, which a worker would only shadow with an older one. */
export async function registerWorker(signal: AbortSignal) {
  if (signal.aborted) return
  if (!('serviceWorker' in navigator)) return console.warn('[PWA] this browser has no service workers')
  if (isNativeApp()) {
    for (const registration of await navigator.serviceWorker.getRegistrations()) await registration.unregister()
    return
  }
  try {
    const { ok, status, statusText } = await fetch(WORKER_SCRIPT, { method: 'HEAD', cache: 'no-cache' })
    if (!ok) throw new Error(`Service Worker file not found: ${status} ${statusText}`)
    const registration = await navigator.serviceWorker.register(WORKER_SCRIPT, { scope: '/' })
    // The signal may have aborted during the two waits above, and listeners must not be set up
    // after that.
    if (signal.aborted) return
    announce('sw:registered', { scope: registration.scope, hasWaiting: Boolean(registration.waiting) })
    followLifeCycle(registration, signal)
  } catch (error) {
    await diagnose(error)
  }
}
