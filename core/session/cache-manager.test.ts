/*
 * Exercises the cache manager on the test environment's own storages and a stubbed set of service
 * worker caches. One test runs the two clearings in turn on the same data, so the second finds
 * only what the first left; the other makes each read of local storage throw.
 */
import { expect, test, vi } from 'vitest'
import { clearAllCaches, clearAllCachesExceptToken, getCacheInfo, hasCachedData } from './cache-manager'

const SIGN_IN = ['auth-storage', 'subscription-storage', 'workspace-storage', 'token', 'refreshToken']

test('a new version clears data and runtime caches, a sign-out the session too; preferences stay', async () => {
  for (const key of [...SIGN_IN, 'customers-storage', 'cache-a', 'cache-b', 'theme']) localStorage.setItem(key, 'x')
  const workerCaches = new Set(['api-cache-1', 'static-assets', 'image-cache', 'panel-precache'])
  vi.stubGlobal('caches', {
    keys: async () => [...workerCaches],
    delete: async (name: string) => workerCaches.delete(name),
  })

  // Items are listed in the order of removal: fixed keys first, then prefix matches.
  expect(clearAllCachesExceptToken().clearedItems).toEqual(['customers-storage', 'cache-a', 'cache-b'])
  await vi.waitFor(() => expect([...workerCaches]).toEqual(['panel-precache']))
  expect(hasCachedData()).toBe(true)

  expect(clearAllCaches().clearedItems).toEqual(SIGN_IN)
  // Only "theme" with the value "x" is left: 5 + 1 characters give "6 B".
  expect(getCacheInfo()).toEqual({ totalItems: 1, importantItems: [], sizeEstimate: '6 B' })
})

test('storage that refuses gives notes, not a crash', () => {
  // Each read fails inside its own step, so the first note names the first key.
  vi.stubGlobal('localStorage', new Proxy({}, { get: () => expect.unreachable('blocked') }))
  expect(clearAllCaches().errors[0]).toContain('auth-storage')
  expect(hasCachedData()).toBe(false)
  expect(getCacheInfo().sizeEstimate).toBe('0 KB')
})
