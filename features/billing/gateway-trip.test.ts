/*
 * Drives payAtGateway through a trip to the bank with the browser's navigation replaced by spies.
 * The first test leaves the page and checks that the promise stays open until the payer is back.
 * The other two check what holds the departure up or calls it off: a history step still under way,
 * and a sign-out during the start.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { back } from '@/core/router/history'
import { useAuthStore } from '@/core/session/auth-store'
import { payAtGateway, watchPayer } from './gateway-trip'

/**
 * An hour is far beyond the 30 seconds of the fallback timer, so those two rows also show that no
 * timer ends the trip where window.navigation exists.
 */
const HOUR = 3_600_000
const start = async () => ({ address: 'https://bank.example/pay' })
const trip = { start, addressOf: ({ address }: { address: string }) => address, isPayerThere: () => true }

test.each([
  ['the back button', HOUR, () => window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))],
  ['the stop button', HOUR, () => window.navigation.dispatchEvent(new Event('navigateerror'))],
  ['half a minute, in a browser that tells of no stop button', 29_999, () => vi.advanceTimersByTime(1)],
])('on the way to the bank no second payment starts before %s', async (_, waitedMs, comeBack) => {
  vi.useFakeTimers()
  // Must stand before the trip begins: whenShownAgain chooses between the navigateerror listener
  // and the timer once, on leaving. In the last row 29,999 ms pass, and the 1 ms of comeBack
  // completes the 30,000.
  vi.stubGlobal('navigation', waitedMs === HOUR ? new EventTarget() : undefined)
  // The navigateerror path calls window.stop after ending the trip.
  vi.stubGlobal('stop', () => {})
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  const ended = vi.fn()
  void payAtGateway(trip).then(ended)

  await vi.advanceTimersByTimeAsync(waitedMs)
  expect([leave.mock.calls.length, ended.mock.calls.length]).toEqual([1, 0])
  comeBack()
  await vi.waitFor(() => expect(ended).toHaveBeenCalledWith('returned'))
})

test('the way to the bank waits for the step back of a closed sheet, which would call it off', async () => {
  // With go doing nothing, the step back stays under way until the popstate below is sent by hand.
  vi.spyOn(window.history, 'go').mockImplementation(() => {})
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  back()
  void payAtGateway(trip)
  // A whole timer turn lets the waiting promises run, so a departure that did not wait would show
  // by now.
  await new Promise((resolve) => setTimeout(resolve))
  expect(leave).not.toHaveBeenCalled()
  window.dispatchEvent(new PopStateEvent('popstate'))
  await vi.waitFor(() => expect(leave).toHaveBeenCalledOnce())
})

test('a payer who signs out while the payment is started is not sent to the bank', async () => {
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  // The store is shared, and a loading flag left on would make later payers count as gone.
  onTestFinished(() => useAuthStore.getState().setLoading(false))
  const isPayerThere = watchPayer()
  const signOut = async () => {
    // Set inside start, so the check before it passes and the one after it gives "abandoned".
    useAuthStore.getState().setLoading(true)
    return start()
  }
  expect(await payAtGateway({ ...trip, isPayerThere, start: signOut })).toBe('abandoned')
  expect(leave).not.toHaveBeenCalled()
})
