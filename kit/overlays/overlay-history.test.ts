import { afterEach, beforeEach, expect, test, vi } from 'vitest'

let history: typeof import('@/core/router/history')
let overlays: typeof import('./overlay-history')

// Both modules keep the state of one page load.
beforeEach(async () => {
  vi.resetModules()
  window.history.replaceState(null, '', '/customers')
  history = await import('@/core/router/history')
  overlays = await import('./overlay-history')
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
  window.dispatchEvent(new Event('popstate'))
  vi.advanceTimersByTime(599)
  expect(callback).not.toHaveBeenCalled()

  vi.advanceTimersByTime(2)
  window.history.replaceState({ key: history.currentPlace().key }, '')
  window.dispatchEvent(new Event('popstate'))
  vi.advanceTimersByTime(0)
  expect(callback).toHaveBeenCalledOnce()
})

test('a sheet of the page just left gets no entry on the next one, unless it is still open at the next tap', () => {
  openSheet()
  history.push('/calendar')
  vi.advanceTimersByTime(1000)
  expect(history.currentOverlayEntry()).toBeNull()

  document.body.click()
  vi.advanceTimersByTime(80)
  expect(history.currentOverlayEntry()?.drawerId).toMatch(/^drawer-\d+-[a-z0-9]{1,9}$/)
})
