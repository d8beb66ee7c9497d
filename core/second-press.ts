/** For what is meant to be pressed several times in a row: a stepper, an arrow that turns pages. */
export const PRESSED_IN_A_ROW = { 'data-in-a-row': '' }

const DOUBLE_TAP_MS = 350
const DOUBLE_TAP_PX = 30

/** Safari on a phone counts every tap as a first one, so there time and place have to tell. */
function watchTaps() {
  let last: MouseEvent | undefined
  let isSecond = false
  return {
    begin({ pointerType, timeStamp, clientX, clientY }: PointerEvent) {
      isSecond =
        pointerType === 'touch' &&
        last !== undefined &&
        timeStamp - last.timeStamp < DOUBLE_TAP_MS &&
        Math.hypot(clientX - last.clientX, clientY - last.clientY) < DOUBLE_TAP_PX
    },
    /** Whether the tap that has ended in this click was the second half of a double tap. */
    end(click: MouseEvent) {
      const wasSecond = isSecond
      last = click
      isSecond = false
      return wasSecond
    },
  }
}

/**
 * A double press is one press. Its second half would set off whatever has come under the pointer meanwhile: the next
 * row of a list that has lost one, the button of the next step, a link of the next page. Returns how to stop.
 */
export function ignoreSecondPresses() {
  const taps = watchTaps()
  const swallow = (click: MouseEvent) => {
    // A key's or a script's click has no place, and is never half of a double press.
    if (click.detail === 0) return
    const isSecond = taps.end(click) || click.detail > 1
    if (!isSecond || (click.target as Element).closest('[data-in-a-row]')) return
    click.preventDefault()
    click.stopPropagation()
  }
  window.addEventListener('pointerdown', taps.begin, true)
  window.addEventListener('click', swallow, true)
  return () => {
    window.removeEventListener('pointerdown', taps.begin, true)
    window.removeEventListener('click', swallow, true)
  }
}
