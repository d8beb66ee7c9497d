import { isNativeApp } from '@/core/app-info'
import { localStore, tabStore } from '@/core/local-store'
import { clearAllCachesExceptToken } from '@/core/session/cache-manager'
import { NEW_BUSINESS_KEY, REDIRECT_URL_KEY, UNSENT_MESSAGES_KEY } from '@/core/session/storage-keys'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { bootOnce } from '../phone/boot-once'
import { every } from './every'

/** What the build writes into "/app-version.json". */
export interface VersionInfo {
  version: string
  buildTime: string
  packageVersion: string
}

const VERSION_KEY = 'app-version'
/** What the user is in the middle of is no older version's data: a way through the sign-in page, words, a business. */
const BEGUN_KEYS = [REDIRECT_URL_KEY, UNSENT_MESSAGES_KEY, NEW_BUSINESS_KEY]
const CHECK_EVERY_MS = 300_000
const SHORTEST_GAP_MS = 60_000

let lastCheckAt = 0
let isChecking = false

async function currentVersion(): Promise<string | undefined> {
  if (isNativeApp()) {
    const { checkForBundleUpdate, currentBundleId } = await import('./bundle-updater')
    // No request before the tokens are in the store: a 401 would then sign the user out.
    bootOnce().then(checkForBundleUpdate)
    return currentBundleId()
  }
  const answer = await fetch('/app-version.json', { cache: 'no-cache', headers: { 'Cache-Control': 'no-cache' } })
  return answer.ok ? ((await answer.json()) as VersionInfo).version : undefined
}

function dropOlderVersion(previousVersion: string, nextVersion: string) {
  const begun = BEGUN_KEYS.map((key) => [key, tabStore.get(key)] as const)
  const { errors } = clearAllCachesExceptToken()
  for (const [key, value] of begun) tabStore.set(key, value)
  if (errors.length > 0) console.warn('[PWA] caches were only partly cleared', errors)
  useWorkspaceStore.getState().setLoading(true)
  window.dispatchEvent(new CustomEvent('app:version-changed', { detail: { previousVersion, nextVersion } }))
}

async function checkVersion() {
  if (isChecking || Date.now() - lastCheckAt < SHORTEST_GAP_MS) return
  lastCheckAt = Date.now()
  isChecking = true
  try {
    const version = await currentVersion()
    if (!version) return console.warn('[PWA] the version is not known')
    const seen = localStore.get(VERSION_KEY)
    if (seen && seen !== version) dropOlderVersion(seen, version)
    localStore.set(VERSION_KEY, version)
  } catch (error) {
    console.warn('[PWA] the version check failed', String(error))
  } finally {
    isChecking = false
  }
}

/** Clears what an older version left in the browser, except the sign-in, as soon as a new one is noticed. */
export function watchVersion(signal: AbortSignal) {
  const checkIfVisible = () => document.hidden || checkVersion()
  every(CHECK_EVERY_MS, signal, checkIfVisible)
  document.addEventListener('visibilitychange', checkIfVisible, { signal })
  window.addEventListener('focus', checkVersion, { signal })
  checkVersion()
}
