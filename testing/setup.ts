import { afterEach, vi } from 'vitest'

// A browser counts the rejected `finished` of a cancelled animation as handled; happy-dom would fail the run with it.
if (globalThis.Animation) {
  const { cancel } = Animation.prototype
  Animation.prototype.cancel = function (this: Animation) {
    this.finished.catch(() => {})
    cancel.call(this)
  }
}

afterEach(async () => {
  // Loading the library takes longer than many a file of rules, which renders nothing.
  if (document.body.hasChildNodes()) (await import('@testing-library/react')).cleanup()
  vi.useRealTimers()
  // The general toast of a failure comes a moment later, and would be counted in the next test.
  await new Promise((resolve) => setTimeout(resolve))
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  localStorage.clear()
  sessionStorage.clear()
})
