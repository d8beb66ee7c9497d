/*
 * Checks the timing of the receipt watch on fake timers: when it asks, when it pauses, and what
 * ends it. The helper starts a watch whose payment stays in processing and notes the time of each
 * request, and a test then moves the clock, the page's visibility or the answer.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { HOUR_MS } from '@/core/dates/jalali'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { createReceiptWatch } from './receipt-watch'

// The clock starts at 0, so the noted times are milliseconds since the start.
beforeEach(() => void vi.useFakeTimers({ now: 0 }))

function showPage(state: DocumentVisibilityState) {
  // The watch reads the property when the event fires, so the value must change before the
  // dispatch.
  vi.spyOn(document, 'visibilityState', 'get').mockReturnValue(state)
  document.dispatchEvent(new Event('visibilitychange'))
}

const paymentThatIs = (status: string) => ({ status }) as LegacyPayment

function watchProcessingPayment() {
  const askedAt: number[] = []
  const find = vi.fn(async () => {
    askedAt.push(Date.now())
    return paymentThatIs('processing')
  })
  const watch = createReceiptWatch(find)
  const stop = watch.start()
  onTestFinished(stop)
  return { ...watch, find, askedAt, stop }
}

test('polls 24 times with growing gaps, and a refresh starts 24 more on one timer', async () => {
  const { askedAt, store, refresh } = watchProcessingPayment()
  await vi.advanceTimersByTimeAsync(HOUR_MS)
  // The gaps are 5000, 7500 and 11,250; the next would be 16,875 and is held at 15,000.
  expect(askedAt.slice(0, 5)).toEqual([0, 5000, 12_500, 23_750, 38_750])
  // One load and 24 polls make 25. The first three gaps sum to 23,750, and 21 more of 15,000 end
  // at 338,750.
  expect([askedAt.length, askedAt.at(-1), store.getState().isPolling]).toEqual([25, 338_750, false])

  await Promise.all([refresh(), refresh()])
  expect([vi.getTimerCount(), store.getState().isPolling]).toEqual([1, true])
  await vi.advanceTimersByTimeAsync(HOUR_MS)
  expect(askedAt).toHaveLength(25 + 2 + 24)
})

test('a hidden page asks nothing, and asks at once when it is shown again', async () => {
  const { askedAt } = watchProcessingPayment()
  await vi.advanceTimersByTimeAsync(1000)
  showPage('hidden')
  await vi.advanceTimersByTimeAsync(59_000)
  showPage('visible')
  await vi.advanceTimersByTimeAsync(7500)
  // The poll due at 5000 was cancelled. The one at 60,000 counts as the first, so the next gap is
  // 7500.
  expect(askedAt).toEqual([0, 60_000, 67_500])
})

test.each([
  ['an outcome', async () => paymentThatIs('successful'), { payment: { status: 'successful' }, error: null }],
  ['a failed poll', () => Promise.reject(new Error()), { payment: null, error: expect.any(String) }],
])('%s ends the polling', async (_, answer, shown) => {
  const { find, store } = watchProcessingPayment()
  // The opening load has already called find, so this answer goes to the first poll.
  find.mockImplementationOnce(answer)
  await vi.advanceTimersByTimeAsync(HOUR_MS)
  showPage('visible')
  expect(find).toHaveBeenCalledTimes(2)
  expect(store.getState()).toMatchObject({ ...shown, isPolling: false })
})

test.each([
  ['an answer is on its way', false],
  ['a poll is due', true],
])('nothing follows a stop while %s', async (_, isAnswered) => {
  const { find, stop } = watchProcessingPayment()
  // One millisecond lets the first answer arrive and set the timer; without it, the stop comes
  // before the answer.
  if (isAnswered) await vi.advanceTimersByTimeAsync(1)
  stop()
  await vi.advanceTimersByTimeAsync(HOUR_MS)
  showPage('visible')
  expect(find).toHaveBeenCalledOnce()
})
