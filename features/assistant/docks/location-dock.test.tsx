/*
 * Exercises the location dock through its visible buttons and texts, then its two pure rules
 * directly. The dock is rendered without a map and with a fake `geolocate`, whose promises the
 * tests settle by hand, so late and out-of-order answers can be played. Requests are numbered from
 * 0 in the order in which the dock made them.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import type { DevicePosition } from '@/features/map/geolocation'
import { LocationDock } from './location-dock'
import { buildLocationAnswer, locationDockActions } from './location-rules'

const part = { id: 'where', promptFa: 'مجموعه کجاست؟', initial: null, cityFa: null }
/**
 * The latitude has more than six decimals on purpose: the sent answer must be rounded to 35.7.
 */
const HERE = { latitude: 35.70000049, longitude: 51.4 }

const press = (name: string | RegExp) => fireEvent.click(screen.getByRole('button', { name }))
const buttons = () => screen.getAllByRole('button').map(({ textContent }) => textContent)

/** A dock without a map, whose device answers each request when the test says so. */
function showDock() {
  // Keeps the settle functions of each request, so that a test can answer an abandoned one after a
  // newer one has begun.
  const requests: { resolve(position: DevicePosition): void; reject(failure: unknown): void }[] = []
  const heard = { onSubmit: vi.fn(), onSkip: vi.fn() }
  const geolocate = () => new Promise<DevicePosition>((resolve, reject) => requests.push({ resolve, reject }))
  render(<LocationDock part={part} mapAvailable={false} geolocate={geolocate} {...heard} />)
  return {
    ...heard,
    // The async `act` lets the promise's followers and the state updates they cause finish before
    // the next assertion.
    answer: (nth: number, accuracyM: number) => act(async () => requests[nth]!.resolve({ ...HERE, accuracyM })),
    fail: (nth: number, failure: unknown) => act(async () => requests[nth]!.reject(failure)),
  }
}

test('a position that comes after the owner gave up moves nothing, and only the newest one is sent', async () => {
  const dock = showDock()
  press(/موقعیت فعلی من/)
  press('بی‌خیال')
  await dock.answer(0, 5)
  press(/موقعیت فعلی من/)
  press('بی‌خیال')
  press(/موقعیت فعلی من/)
  // The third request is the live one. The second, given up earlier, fails only afterwards and
  // must not replace the found reading with an error.
  await dock.answer(2, 1250)
  await dock.fail(1, 'unsupported')

  // 1250 metres is shown as 1.3 kilometres, and being above the limit of 100 it also brings the
  // warning, in its wording for no map.
  screen.getByText('موقعیت پیدا شد · دقت حدود ۱٫۳ کیلومتر')
  screen.getByText(/این موقعیت دقیق نیست. اگر/)
  press('ارسال')
  expect(dock.onSubmit.mock.calls).toEqual([
    [{ requestId: 'where', latitude: 35.7, longitude: 51.4, source: 'gps', accuracyM: 1250 }],
  ])
})

test('a browser that will not tell is not asked again; Escape goes back first and then skips', async () => {
  const dock = showDock()
  press(/موقعیت فعلی من/)
  await dock.fail(0, 'unsupported')
  expect((await screen.findByRole('alert')).textContent).toBe('این مرورگر موقعیت را نمی‌دهد؛ آدرس را بنویسید.')
  expect(buttons()).toEqual(['نوشتن آدرس', 'بدون نقشه می‌نویسم'])

  // The key goes down on the skip button and bubbles up to the handler on the dock's frame.
  const pressEscape = () => fireEvent.keyDown(screen.getByText('بدون نقشه می‌نویسم'), { key: 'Escape' })
  pressEscape()
  // Back in the idle phase no source is left to offer: the device is blocked and there is no map.
  expect(buttons()).toEqual(['بدون نقشه می‌نویسم'])
  expect(dock.onSkip).not.toHaveBeenCalled()
  pressEscape()
  expect(dock.onSkip).toHaveBeenCalledOnce()
})

test.each([
  [false, true, true, ['pin', 'gps']],
  [false, true, false, ['gps', 'pin']],
  [true, true, false, ['pin']],
])('blocked %s, map %s, desktop %s offers %j', (gpsBlocked, mapAvailable, desktop, actions) =>
  expect(locationDockActions({ gpsBlocked, mapAvailable, desktop })).toEqual(actions),
)

test('a pin carries no accuracy, a reading at least one metre, and a point off the earth is no answer', () => {
  expect(buildLocationAnswer(part, { ...HERE, accuracyM: 30 }, 'pin')).not.toHaveProperty('accuracyM')
  // 0.2 rounds to 0, which the rule lifts to 1.
  expect(buildLocationAnswer(part, { ...HERE, accuracyM: 0.2 }, 'gps')?.accuracyM).toBe(1)
  expect(buildLocationAnswer(part, { latitude: 35, longitude: 411 }, 'pin')).toBeNull()
})
