import { cleanup } from '@testing-library/react'
import { afterEach, vi } from 'vitest'

// A browser counts the rejected `finished` of a cancelled animation as handled; happy-dom would fail the run with it.
if (globalThis.Animation) {
  const { cancel } = Animation.prototype
  Animation.prototype.cancel = function (this: Animation) {
    this.finished.catch(() => {})
    cancel.call(this)
  }
  // It also calls an animation's handler without the animation, which Motion's needs once a test outlasts a transition.
  const inherited = Object.getPrototypeOf(Animation.prototype)
  Object.defineProperty(Animation.prototype, 'onfinish', {
    set(this: Animation, handler: Animation['onfinish']) {
      Reflect.set(inherited, 'onfinish', handler?.bind(this) ?? null, this)
    },
  })
}

afterEach(async () => {
  cleanup()
  vi.useRealTimers()
  // The general toast of a failure comes a moment later, and would be counted in the next test.
  await new Promise((resolve) => setTimeout(resolve))
  vi.restoreAllMocks()
  vi.unstubAllGlobals()
  localStorage.clear()
  sessionStorage.clear()
})
