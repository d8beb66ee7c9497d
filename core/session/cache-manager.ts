/*
 * Deletes the app's entries from local storage, session storage and the service worker's runtime
 * caches, and reports what is left. Both public clearings hand a key list to one routine, which
 * also removes the prefixed keys and the tab's session entries and collects failures as notes
 * instead of throwing. The check for cached data and the size estimate only read.
 */
import { localStore } from '../local-store'
import {
  ACCESS_TOKEN_KEY,
  AUTH_STORAGE_KEY,
  LEGACY_PLAN_KEY,
  REFRESH_TOKEN_KEY,
  SPLASH_SHOWN_KEY,
  SUBSCRIPTION_STORAGE_KEY,
  TAB_WORKSPACE_KEY,
  WORKSPACE_STORAGE_KEY,
} from './storage-keys'

export interface CacheClearing {
  /**
   * Stays true when single steps fail, which only add to the errors. It turns false when reaching
   * a storage object itself throws.
   */
  success: boolean
  clearedItems: string[]
  errors: string[]
}

const CACHE_COPY = {
  stepFailed: (what: string, error: unknown) => `خطا در پاک کردن ${what}: ${error}`,
  runFailed: (error: unknown) => `خطای کلی در پاک کردن cache: ${error}`,
}

/**
 * The refresh token is not in this list, so the check for cached data and the important items take
 * no account of it; clearAllCaches adds it separately.
 */
const SIGN_IN_KEYS = [AUTH_STORAGE_KEY, SUBSCRIPTION_STORAGE_KEY, WORKSPACE_STORAGE_KEY, ACCESS_TOKEN_KEY]
const DATA_KEYS = [
  LEGACY_PLAN_KEY,
  'customers-storage',
  'services-storage',
  'appointments-storage',
  'working-hours-storage',
  'staff-service-storage',
  'cache',
  'app-cache',
  'user-cache',
]
const DATA_PREFIXES = ['cache-', 'temp-']
/** They stay. Whoever signs in next goes on to the page that was asked for, which belongs to the tab's business. */
const TAB_KEYS = [SPLASH_SHOWN_KEY, TAB_WORKSPACE_KEY]

/**
 * Copies the keys into an array first. Removing an entry while walking the live indexes would
 * shift the rest and skip some.
 */
function keysOf(storage: Storage) {
  return Array.from({ length: storage.length }, (_, index) => storage.key(index) ?? '')
}

function clear(keys: string[]): CacheClearing {
  const result: CacheClearing = { success: true, clearedItems: [], errors: [] }
  // Catches its own errors, so one key that fails does not keep the later steps from running. The
  // keys are looked up inside the try, so a failing read is noted too.
  const step = (what: string, storage: Storage, findKeys: () => string[], label = '') => {
    try {
      for (const key of findKeys()) {
        storage.removeItem(key)
        result.clearedItems.push(label + key)
      }
    } catch (error) {
      result.errors.push(CACHE_COPY.stepFailed(what, error))
    }
  }

  try {
    // The value is read first so that the result lists only keys that held something.
    for (const key of keys) step(key, localStorage, () => (localStorage.getItem(key) ? [key] : []))
    for (const prefix of DATA_PREFIXES) {
      step(`pattern ${prefix}`, localStorage, () => keysOf(localStorage).filter((key) => key.startsWith(prefix)))
    }
    const sessionKeys = () => keysOf(sessionStorage).filter((key) => !TAB_KEYS.includes(key))
    step('sessionStorage', sessionStorage, sessionKeys, 'session:')
  } catch (error) {
    // A browser that blocks storage throws at the mere mention of it.
    result.success = false
    result.errors.push(CACHE_COPY.runFailed(error))
  }
  return result
}

function isRuntimeCache(name: string) {
  // "api-cache-1", "static-assets" and "image-cache" match; "panel-precache" does not.
  return /api-cache|static-assets/.test(name) || (name.includes('cache') && !name.includes('precache'))
}

async function deleteRuntimeCaches(result: CacheClearing) {
  try {
    const names = await caches.keys()
    await Promise.all(names.filter(isRuntimeCache).map((name) => caches.delete(name)))
    result.clearedItems.push('Service Worker runtime caches')
  } catch (error) {
    result.errors.push(CACHE_COPY.stepFailed('SW caches', error))
  }
}

export function clearAllCaches(): CacheClearing {
  return clear([...SIGN_IN_KEYS, REFRESH_TOKEN_KEY, ...DATA_KEYS])
}

/** For a new version of the panel. The service worker's caches go later and add their notes to the same result. */
export function clearAllCachesExceptToken(): CacheClearing {
  const result = clear(DATA_KEYS)
  // Not awaited, so the caller gets the result before the last note is in it. The function catches
  // its own errors, so no rejection goes unhandled.
  if ('caches' in globalThis) void deleteRuntimeCaches(result)
  return result
}

export function hasCachedData(): boolean {
  return SIGN_IN_KEYS.some((key) => localStore.get(key))
}

/**
 * Rounds to whole units: 1023 gives "1023 B", 1536 gives "2 KB".
 */
function formatSize(characters: number) {
  if (characters < 1024) return `${characters} B`
  if (characters < 1024 ** 2) return `${Math.round(characters / 1024)} KB`
  return `${Math.round(characters / 1024 ** 2)} MB`
}

export function getCacheInfo(): { totalItems: number; importantItems: string[]; sizeEstimate: string } {
  try {
    const keys = keysOf(localStorage)
    // Counts the string lengths of keys and values, not bytes, hence an estimate.
    const characters = keys.reduce((sum, key) => {
      const value = localStorage.getItem(key)
      return value ? sum + key.length + value.length : sum
    }, 0)
    return {
      totalItems: keys.length,
      importantItems: [...SIGN_IN_KEYS, LEGACY_PLAN_KEY].filter((key) => keys.includes(key)),
      sizeEstimate: formatSize(characters),
    }
  } catch {
    return { totalItems: 0, importantItems: [], sizeEstimate: '0 KB' }
  }
}
