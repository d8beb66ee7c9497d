/*
 * Checks when open overlays get their history entries, and that `afterSheetClosed` runs its
 * callback once. Each test loads both modules afresh on `/customers` and moves a fake clock by
 * hand, because the entries are brought in line from timeouts.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'

let history: typeof import('@/core/router/history')
let overlays: typeof import('./overlay-history')

// Both modules keep the state of one page load.
beforeEach(async () => {
  vi.resetModules()
  window.history.replaceState(null, '', '/customers')
  history = await import('@/core/router/history')
  overlays = await import('./overlay-history')
  // The spy still adds the listeners, and records them for `afterEach` to remove. Left on, those
  // of an earlier copy would answer the next test's events.
  vi.spyOn(window, 'addEventListener')
  vi.useFakeTimers()
})

afterEach(() => {
  for (const call of vi.mocked(window.addEventListener).mock.calls) window.removeEventListener(...call)
  window.history.replaceState(null, '', '/')
})

const openSheet = () => overlays.openLayer({ order: 1, type: 'drawer', guardsPage: false, close: () => {} })

test('without a sheet the callback runs on the next turn', () => {
  const callback = vi.fn()
  overlays.afterSheetClosed(callback)
  expect(callback).not.toHaveBeenCalled()
  vi.advanceTimersByTime(0)
  expect(callback).toHaveBeenCalledOnce()
})

test('an entry that never goes holds the callback for 600 ms, and it runs once', () => {
  const callback = vi.fn()
  openSheet()
  vi.advanceTimersByTime(0)
  overlays.afterSheetClosed(callback)
  // The entry is still the sheet's, so this event must not end the wait.
  window.dispatchEvent(new Event('popstate'))
  vi.advanceTimersByTime(599)
  expect(callback).not.toHaveBeenCalled()

  // 599 + 2 passes the limit of 600. The entry goes only afterwards, which would run the callback
  // again if its listener were still there.
  vi.advanceTimersByTime(2)
  window.history.replaceState({ key: history.currentPlace().key }, '')
  window.dispatchEvent(new Event('popstate'))
  vi.advanceTimersByTime(0)
  expect(callback).toHaveBeenCalledOnce()
})

test.each(['/calendar', '/customers?page=2'])(
  'a sheet left behind gets no entry on %s before the next tap',
  (address) => {
    openSheet()
    history.push(address)
    vi.advanceTimersByTime(1000)
    expect(history.currentOverlayEntry()).toBeNull()

    document.body.click()
    // The tap moves the layer to the new page; its entry follows after the closing delay of 80 ms.
    vi.advanceTimersByTime(80)
    expect(history.currentOverlayEntry()?.drawerId).toMatch(/^drawer-\d+-[a-z0-9]{1,9}$/)
  },
)

test('a sheet keeps an entry on a page that replaces its query', () => {
  openSheet()
  history.replace('/customers?q=1')
  vi.advanceTimersByTime(0)
  expect(history.currentOverlayEntry()).not.toBeNull()
})
