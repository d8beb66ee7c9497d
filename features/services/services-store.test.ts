/*
 * Tests the loading rules of the services store against a fake server: sharing, freshness,
 * overtaken loads, switching workspaces and signing out. The store is one module-wide object, so
 * it is cleared after each test.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { emptyAfterSignOut } from '@/core/session/sign-out'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import type { Service } from './service'
import { useServicesStore } from './services-store'

/**
 * Reads the state anew at each call, since a kept snapshot would not show later changes.
 */
const store = () => useServicesStore.getState()
/**
 * The two samples name their category differently, one by `megaCategoryId` and the other by a
 * nested `megaCategory`, so that both ways are covered.
 */
const haircut = { id: 'haircut', workspaceId: 'a', megaCategoryId: 'hair' } as Service
const lashLift = { id: 'lash-lift', workspaceId: 'b', megaCategory: { id: 'lashes' } } as Service

// `clearServices` also forgets the load times and the running load, which live outside the state.
// Real time is restored because the first test fakes the clock.
afterEach(() => {
  store().clearServices()
  vi.useRealTimers()
})

test('equal loads share a request, and a list is kept for a minute unless its last load failed', async () => {
  // Just `Date` is faked, so real timers keep running while the age of the list is moved by hand.
  vi.useFakeTimers({ toFake: ['Date'] })
  const server = fakeServer()
  server.answer('/workspace/a/services', { services: [haircut] })
  const requestsAfter = async (ms: number) => {
    vi.advanceTimersByTime(ms)
    await Promise.all([store().fetchServices('a'), store().fetchServices('a')])
    return server.sent().length
  }
  // The first pair of calls shares request 1. At 59,000 ms the list is still fresh; at 60,000 ms
  // it is not, and the next pair shares request 2.
  expect([await requestsAfter(0), await requestsAfter(59_000), await requestsAfter(1000)]).toEqual([1, 1, 2])

  server.cut('/workspace/a/services', { times: 1 })
  // Forced, because the list loaded a moment ago would otherwise be kept. This is request 3, and
  // it fails.
  await store().fetchServices('a', null, { force: true })
  expect(store()).toMatchObject({ services: [haircut], loadError: expect.any(String), isLoading: false })
  // No time has passed, but the recorded failure makes the store load again: request 4.
  expect(await requestsAfter(0)).toBe(4)
})

test.each([
  ['answer', { services: [] }],
  ['failure', refusal(500, 'INTERNAL_ERROR')],
])('the late %s of an overtaken load leaves no trace', async (_, late) => {
  const answer = holdRequests('/workspace/a/services')
  const overtaken = store().fetchServices('a', 'nails')
  const newest = store().fetchServices('a', 'hair')
  // The newest load is answered first. A late empty list would then wipe the haircut, and a late
  // failure would set `loadError`.
  answer({ megaCategoryId: 'hair' }, { services: [haircut] })
  await newest
  answer({ megaCategoryId: 'nails' }, late)
  await overtaken
  expect(store()).toMatchObject({ services: [haircut], loadError: null, isLoading: false })
})

test("one business's services and filter never show in another, whether its load runs, fails or is over", async () => {
  const server = fakeServer()
  server.answer('/workspace/a/services', { services: [haircut] })
  server.answer('/workspace/b/services', { services: [lashLift] })
  // Fails the first load of "b" alone; the second one succeeds.
  server.cut('/workspace/b/services', { times: 1 })
  await store().fetchServices('a')
  store().setSelectedMegaCategoryId('hair')

  const failing = store().fetchServices('b')
  // Checked before the load is awaited: the old list and filter must be gone as soon as the call
  // is made.
  expect(store()).toMatchObject({ services: [], selectedMegaCategoryId: null })
  await failing
  expect(store().services).toEqual([])

  await store().fetchServices('b')
  // The haircut belongs to "a" while the store holds "b", so adding it must change nothing.
  store().addService(haircut)
  expect(store().services).toEqual([lashLift])
  expect(store().getServicesByCategory('lashes')).toEqual([lashLift])

  await store().fetchServices('a')
  expect(store().services).toEqual([haircut])
})

test('a sign-out empties the list and drops the load that runs', async () => {
  fakeServer().answer('/workspace/a/services', { services: [haircut] })
  await store().fetchServices('a')
  // Without `force` the fresh list would be kept, and no load would be running at the sign-out.
  const running = store().fetchServices('a', null, { force: true })
  emptyAfterSignOut()
  await running
  expect(store()).toMatchObject({ services: [], isLoading: false, loadError: null })
})
