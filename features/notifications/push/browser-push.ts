/*
 * Implements DevicePush with the browser's service worker and Push API, and keeps the server's
 * list of subscriptions in step. Registering waits for a worker, gets a subscription made with the
 * given key and saves it on the server; only then is it remembered as this device's registration.
 * Unregistering goes the other way, server first and browser second. A check reads the browser's
 * own state and yields to any action that finishes meanwhile.
 */
import { isStandaloneDisplay } from '@/core/app-info'
import { latest } from '@/core/latest'
import { isSupportSessionActive } from '@/core/session/support-session'
import { currentSubscription } from '../browser-subscription'
import { notificationPreferencesApi } from '../notification-preferences-api'
import type { DevicePush, PushSupport } from './device-push'

const WORKER_PATIENCE_MS = 8000

const ignore = () => null

function browserSupport(): PushSupport {
  // The owner's notices must not start arriving on a support agent's computer.
  if (isSupportSessionActive()) return 'unsupported'
  const { userAgent, maxTouchPoints } = navigator
  // An iPad can present itself as a Macintosh, so more than one touch point tells it from a real
  // Mac.
  const isIos = /iPhone|iPad|iPod/.test(userAgent) || (userAgent.includes('Macintosh') && maxTouchPoints > 1)
  // iOS offers web push only to a site opened from the home screen, so this must come before the
  // feature test, which would otherwise answer plain 'unsupported'.
  if (isIos && !isStandaloneDisplay()) return 'ios-needs-install'
  return 'serviceWorker' in navigator && 'PushManager' in window && 'Notification' in window
    ? 'supported'
    : 'unsupported'
}

/** A worker that is still installing cannot subscribe, and `ready` never settles where none will come. */
async function activeWorker() {
  const registration = await navigator.serviceWorker.getRegistration('/')
  if (registration?.active) return registration
  // Resolves with null once the patience runs out, which register turns into false instead of
  // waiting forever.
  const gaveUp = new Promise<null>((resolve) => setTimeout(resolve, WORKER_PATIENCE_MS, null))
  return Promise.race([navigator.serviceWorker.ready, gaveUp])
}

function decodeKey(base64Url: string) {
  // atob wants the standard alphabet, and the padding restores a multiple of four: 87 characters
  // give ceil(21.75) * 4 = 88, so one '=' is added.
  const padded = base64Url.padEnd(Math.ceil(base64Url.length / 4) * 4, '=')
  return Uint8Array.from(atob(padded.replaceAll('-', '+').replaceAll('_', '/')), (letter) => letter.charCodeAt(0))
}

/** A browser that does not tell the key is taken at its word. */
function wasMadeWith(key: Uint8Array, { options }: PushSubscription) {
  if (!options?.applicationServerKey) return true
  const own = new Uint8Array(options.applicationServerKey)
  return own.length === key.length && own.every((byte, index) => byte === key[index])
}

async function subscriptionFor(pushManager: PushManager, vapidPublicKey: string) {
  const key = decodeKey(vapidPublicKey)
  const existing = await pushManager.getSubscription()
  if (existing && wasMadeWith(key, existing)) return existing
  // A browser refuses to subscribe with a new key while a subscription made with another one
  // exists, so the old one has to go first.
  await existing?.unsubscribe()
  return pushManager.subscribe({ userVisibleOnly: true, applicationServerKey: key })
}

async function save(subscription: PushSubscription) {
  const { endpoint, expirationTime = null, keys: { p256dh, auth } = {} } = subscription.toJSON()
  if (!endpoint || !p256dh || !auth) throw new Error('The push subscription lacks its endpoint or keys')
  return notificationPreferencesApi.savePushSubscription({ endpoint, expirationTime, keys: { p256dh, auth } })
}

export function createBrowserPush(): DevicePush {
  let subscription: PushSubscription | null = null
  // Closing the permission prompt starts a check, whose answer may be older than what is done meanwhile.
  const checks = latest()

  function remember(next: PushSubscription | null) {
    // A check still waiting must not put its older answer over the result of an action.
    checks.cancel()
    subscription = next
  }

  return {
    async check() {
      const isLatest = checks.begin()
      const support = browserSupport()
      // A failed lookup counts as no subscription, which keeps the promise that check never
      // rejects.
      const found = support === 'supported' ? await currentSubscription().catch(ignore) : null
      if (isLatest()) subscription = found
      return { support, permission: 'Notification' in window ? Notification.permission : 'default' }
    },

    isRegistered: () => subscription !== null,

    askPermission: async () => (browserSupport() === 'supported' ? Notification.requestPermission() : null),

    async register(vapidPublicKey) {
      const worker = await activeWorker()
      if (!worker) return false
      // Stays undefined when subscribing itself fails, so the catch block has nothing to undo in
      // that case.
      let taken: PushSubscription | undefined
      try {
        taken = await subscriptionFor(worker.pushManager, vapidPublicKey)
        await save(taken)
        remember(taken)
        return true
      } catch {
        // Left in place, it would look switched on while the server sends nothing to it.
        await taken?.unsubscribe().catch(ignore)
        remember(null)
        return false
      }
    },

    async unregister() {
      const leaving = subscription
      if (!leaving) return true
      try {
        // The server comes first: if it cannot be told, the browser subscription is still intact
        // and the device truthfully stays registered. Once the server has forgotten it, a failing
        // unsubscribe no longer matters.
        await notificationPreferencesApi.deletePushSubscription(leaving.endpoint)
      } catch {
        return false
      }
      await leaving.unsubscribe().catch(ignore)
      remember(null)
      return true
    },

    resend: async () => subscription && save(subscription).catch(ignore),
  }
}
