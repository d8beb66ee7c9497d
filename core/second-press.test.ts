import { expect, test, vi } from 'vitest'
import { ignoreSecondPresses, PRESSED_IN_A_ROW } from './second-press'

const [marked] = Object.keys(PRESSED_IN_A_ROW)

/** As Safari on a phone tells of it: each click is a first one. */
function tap(target: Element, at: number, clientX = 100) {
  for (const type of ['pointerdown', 'click']) {
    const event = new PointerEvent(type, { bubbles: true, detail: 1, clientX, clientY: 100, pointerType: 'touch' })
    target.dispatchEvent(Object.defineProperty(event, 'timeStamp', { value: at }))
  }
}

test.each([
  ['twice in one place', [[0], [200]], 1],
  ['twice after a pause', [[0], [600]], 2],
  ['on two things in a hurry', [[0], [200, 160]], 2],
  ['three times', [[0], [200], [400]], 1],
] as const)('somebody who taps %s', (_, taps, heard) => {
  const stop = ignoreSecondPresses()
  const [row, stepper] = [document.createElement('button'), document.createElement('button')]
  stepper.setAttribute(String(marked), '')
  for (const button of [row, stepper]) {
    const onClick = vi.fn()
    button.addEventListener('click', onClick)
    document.body.append(button)
    for (const [at, x] of taps) tap(button, at + (button === row ? 0 : 5000), x)
    expect(onClick).toHaveBeenCalledTimes(button === row ? heard : taps.length)
  }
  stop()
})
