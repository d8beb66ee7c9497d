/*
 * Runs the gate hook on fake timers against a hand-made native shell, because what the gate does
 * depends on how long answers and downloads take. A test calls `offer` to set what server and
 * shell will answer, renders the hook, moves the clock with `pass`, and then counts the calls to
 * `download` and `apply`. The shell's mocks are shared by all tests and reset before each, so an
 * offer has to be made anew every time.
 */
import { act, renderHook } from '@testing-library/react'
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { type CoreConnections, connectCore } from '@/core/connect-core'
import { pendingEvents } from '@/core/telemetry/tracker'
import { holdUnsavedInput } from '@/core/unsaved-input'
import { fakeServer } from '@/testing/fake-server'
import { checkForBundleUpdate } from './bundle-updater'
import { useBundleGate } from './use-bundle-gate'

/**
 * Hoisted, because `vi.mock` runs before the imports and its factory needs `shell` by then.
 */
const { heard, ...shell } = vi.hoisted(() => {
  // Keeps the last listener of each native event, so that a test can fire `pause`, `resume` or
  // `downloadProgress` by hand.
  const heard: Record<string, (payload?: object) => void> = {}
  const addListener = async (event: string, listener: () => void) => {
    heard[event] = listener
    return { remove() {} }
  }
  return {
    heard,
    AppLifeCycle: { addListener },
    VorlaApp: { getInfo: async () => ({ versionCode: 4 }) },
    VorlaUpdater: { addListener, getState: vi.fn(), download: vi.fn(), apply: vi.fn() },
  }
})
vi.mock('../native-plugins', () => shell)
const { VorlaUpdater } = shell

const BUNDLE = { bundleId: 'new', url: '/new.zip', sha256: 'abc', sizeBytes: 500_000, minNativeVersionCode: 4 }

/**
 * `act` lets React finish the state changes that timers and promises cause before the next line
 * reads the hook.
 */
const pass = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms))
/**
 * The delay starts when the mock is called, not when the offer is made, hence the function in a
 * function.
 */
const after = (ms: number, value?: object) => () => new Promise((resolve) => setTimeout(resolve, ms, value))

function offer(bundle: object, { pending = null as string | null, checkMs = 0, downloadMs = 0 } = {}) {
  fakeServer().answer('GET /app/bundle', { update: true, bundle: { ...BUNDLE, ...bundle } })
  VorlaUpdater.getState.mockImplementation(after(checkMs, { current: 'old', pending, failed: [] }))
  VorlaUpdater.download.mockImplementation(after(downloadMs))
}

beforeEach(() => {
  vi.useFakeTimers()
  // The reset also takes the mocks' answers away, so `apply` gets its promise back below.
  vi.resetAllMocks()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  connectCore({ loadPhonePlugins: async () => shell } as unknown as CoreConnections)
  VorlaUpdater.apply.mockResolvedValue(undefined)
})

// The limit is 1500 ms: an answer after 1400 ms is still installed in front of the user, one after
// 1600 ms is only downloaded, or left staged. The last row asks for native version 5 while the
// shell reports 4.
test.each([
  ['a prompt answer', {}, { checkMs: 1400 }, { downloads: 1, applies: 1 }],
  ['a slow answer', {}, { checkMs: 1600 }, { downloads: 1, applies: 0 }],
  ['a staged bundle', {}, { pending: 'new' }, { downloads: 0, applies: 1 }],
  ['a staged bundle and a slow answer', {}, { pending: 'new', checkMs: 1600 }, { downloads: 0, applies: 0 }],
  ['the running bundle', { bundleId: 'old' }, {}, { downloads: 0, applies: 0 }],
  ['a bundle for a newer app', { minNativeVersionCode: 5 }, {}, { downloads: 0, applies: 0 }],
])('a start with %s', async (_, bundle, timing, outcome) => {
  offer(bundle, timing)
  const { result } = renderHook(useBundleGate)
  await pass(3000)
  const [downloads, applies] = [VorlaUpdater.download.mock.calls.length, VorlaUpdater.apply.mock.calls.length]
  expect({ downloads, applies }).toEqual(outcome)
  // The mocked `apply` resolves without reloading anything, so the view stays at its last phase.
  expect(result.current?.phase).toBe(applies ? 'applying' : undefined)
})

test('a half-filled form is not reloaded for a staged bundle', async () => {
  // `holdUnsavedInput` returns its own release, which must run even when the test fails, or later
  // tests would find input still held.
  onTestFinished(holdUnsavedInput())
  offer({}, { pending: 'new' })
  renderHook(useBundleGate)
  await pass(3000)
  expect(VorlaUpdater.apply).not.toHaveBeenCalled()
})

test('a critical bundle cannot be skipped, and after 20 s downloads on behind the page', async () => {
  offer({ critical: true }, { downloadMs: 25_000 })
  const { result } = renderHook(useBundleGate)
  // The steps stand on both sides of the limits: 19.9 s is before the 20 s wait ends, 20.1 s is
  // after it, and 25.1 s is just past the end of the download.
  await pass(19_900)
  // A `skip` function in the view would break this equality, which is how the missing way out is
  // proved.
  expect(result.current).toEqual({ phase: 'downloading', isCritical: true })
  await pass(200)
  expect(result.current).toBeNull()
  await pass(5000)
  expect(VorlaUpdater.apply).not.toHaveBeenCalled()
  expect(pendingEvents().at(-1)?.props).toEqual({ result: 'ready_after_skip', trigger: 'start', seconds: 25 })
})

test('the gate joins a download that runs already, with its progress, and lifts when applying fails', async () => {
  offer({}, { downloadMs: 3000 })
  VorlaUpdater.apply.mockRejectedValue(new Error('no'))
  // Started outside the hook, so the gate meets a download that is 100 ms old and must not begin a
  // second one.
  checkForBundleUpdate()
  await pass(100)
  const { result } = renderHook(useBundleGate)
  await pass(100)
  // One part of four gives 0.25. The bundle's 500,000 bytes are above the 409,600 from which
  // progress is shown at all.
  act(() => heard.downloadProgress?.({ bundleId: 'new', received: 1, total: 4 }))
  expect(result.current?.progress).toBe(0.25)
  await pass(3000)
  expect([VorlaUpdater.download.mock.calls.length, VorlaUpdater.apply.mock.calls.length]).toEqual([1, 1])
  expect(result.current).toBeNull()
})

test('a return after ten minutes only downloads', async () => {
  // Offering the running bundle first keeps the start quiet, so the one download counted below
  // belongs to the return.
  offer({ bundleId: 'old' })
  renderHook(useBundleGate)
  await pass(100)
  heard.pause?.()
  // 600,000 ms away is less than the 900,000 from which a return may install in front of the user.
  await pass(600_000)
  offer({})
  heard.resume?.()
  await pass(100)
  expect([VorlaUpdater.download.mock.calls.length, VorlaUpdater.apply.mock.calls.length]).toEqual([1, 0])
})
