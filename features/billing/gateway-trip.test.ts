import { expect, test, vi } from 'vitest'
import { payAtGateway } from './gateway-trip'

const HOUR = 3_600_000

test.each([
  ['the back button', HOUR, () => window.dispatchEvent(Object.assign(new Event('pageshow'), { persisted: true }))],
  ['the stop button', HOUR, () => window.navigation.dispatchEvent(new Event('navigateerror'))],
  ['half a minute, in a browser that tells of no stop button', 29_999, () => vi.advanceTimersByTime(1)],
])('on the way to the bank no second payment starts before %s', async (_, waitedMs, comeBack) => {
  vi.useFakeTimers()
  vi.stubGlobal('navigation', waitedMs === HOUR ? new EventTarget() : undefined)
  vi.stubGlobal('stop', () => {})
  const leave = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  const ended = vi.fn()
  const start = async () => ({ address: 'https://bank.example/pay' })
  void payAtGateway({ start, addressOf: ({ address }) => address, isPayerThere: () => true }).then(ended)

  await vi.advanceTimersByTimeAsync(waitedMs)
  expect([leave.mock.calls.length, ended.mock.calls.length]).toEqual([1, 0])
  comeBack()
  await vi.waitFor(() => expect(ended).toHaveBeenCalledWith('returned'))
})
