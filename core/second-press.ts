/** For what is meant to be pressed several times in a row: a stepper, an arrow that turns pages. */
export const PRESSED_IN_A_ROW = { 'data-in-a-row': '' }

/**
 * A double press is one press. Its second half would set off whatever has come under the pointer meanwhile: the next
 * row of a list that has lost one, the button of the next step, a link of the next page. Returns how to stop.
 */
export function ignoreSecondPresses() {
  const swallow = (click: MouseEvent) => {
    if (click.detail < 2 || (click.target as Element).closest('[data-in-a-row]')) return
    click.preventDefault()
    click.stopPropagation()
  }
  window.addEventListener('click', swallow, true)
  return () => window.removeEventListener('click', swallow, true)
}
