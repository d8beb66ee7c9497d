/*
 * Checks how a failed position reading is classed and worded, and that neither the reading nor the
 * permission query can wait forever. The classing tests only pass values through; the timing tests
 * run on fake timers, with a stubbed navigator or a query handed in as an argument.
 */
import { afterEach, expect, test, vi } from 'vitest'
import {
  geolocationErrorCode,
  geolocationErrorMessage,
  isGeolocationBlocked,
  queryGeolocationPermission,
  readDevicePosition,
} from './geolocation'

afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

// The permission can outweigh the code: a timeout (3) under "denied" is blocked, while a refusal
// (1) under "granted" is not. The plain Error carries no numeric code and is therefore read as 2.
test.each([
  ['unsupported', 'denied', true, /^این مرورگر/],
  [{ code: 1 }, 'prompt', true, /^مرورگر اجازهٔ/],
  [{ code: 3 }, 'denied', true, /^مرورگر اجازهٔ/],
  [{ code: 1 }, 'granted', false, /^موقعیت‌یاب/],
  [{ code: 3 }, 'granted', false, /^موقعیت پیدا نشد؛ موقعیت‌یاب/],
  [new Error('odd'), 'unknown', false, /^موقعیت‌یاب/],
] as const)('the failure %j with the permission %s: blocked %s', (failure, permission, blocked, message) => {
  const code = geolocationErrorCode(failure)
  expect(isGeolocationBlocked(code, permission)).toBe(blocked)
  expect(geolocationErrorMessage(code, { permission })).toMatch(message)
})

test('a device that never answers is given up two seconds after the limit', async () => {
  vi.useFakeTimers()
  vi.stubGlobal('navigator', { geolocation: { getCurrentPosition() {} } })
  const failed = vi.fn()
  readDevicePosition(15_000).catch(failed)
  // 15 000 ms plus the guard's margin of 2 000 is 17 000, so at 16 999 nothing may have been
  // rejected yet.
  await vi.advanceTimersByTimeAsync(16_999)
  expect(failed).not.toHaveBeenCalled()
  await vi.advanceTimersByTimeAsync(1)
  expect(failed).toHaveBeenCalledWith({ code: 3 })
})

test.each([
  ['answers', async () => ({ state: 'denied' }), 'denied'],
  ['hangs', () => new Promise(() => {}), 'unknown'],
  ['fails', () => Promise.reject(new TypeError('no such permission')), 'unknown'],
  ['is missing', undefined, 'unknown'],
])('a permission query that %s', async (_, query, state) => {
  vi.useFakeTimers()
  const answer = queryGeolocationPermission({ permissions: { query } as Permissions })
  // This equals the query's default limit; the hanging case settles only when it is reached.
  await vi.advanceTimersByTimeAsync(1500)
  expect(await answer).toBe(state)
})
