/**
 * For what is meant to be pressed several times in a row: a stepper, an arrow that turns pages, a filter that moves up
 * into the place of the one just taken off. Not for what removes something stored or typed, which the second half of a
 * double press would take along unseen.
 */
export const PRESSED_IN_A_ROW = { 'data-in-a-row': '' }

/** The shortest is a browser's own click, as a label's on its field, and the longest two presses that are both meant. */
export const SECOND_TAP_MS = { min: 50, max: 400 }
const SAME_PLACE_PX = 25

/** Within a second nobody has read the page that has come under her finger. */
const UNREAD_MS = 1000

interface Press {
  click: MouseEvent
  control: Element | null
  path: string
  /** The first tap that the next page has not taken: it was there by then. */
  unread?: MouseEvent
}

const pressOf = (click: MouseEvent): Press => ({
  click,
  control: (click.target as Element).closest('a, button'),
  path: location.pathname,
})

const isInSamePlace = (one: MouseEvent, other: MouseEvent) =>
  Math.hypot(one.clientX - other.clientX, one.clientY - other.clientY) <= SAME_PLACE_PX

/** Browsers count presses in a click's `detail`: Android also those on neighbouring controls, and an iPhone none. */
function isSecondPress(click: MouseEvent, { click: before }: Press) {
  if (click.detail !== 1 || !('ongesturestart' in window)) return click.detail > 1
  const pause = click.timeStamp - before.timeStamp
  return pause >= SECOND_TAP_MS.min && pause <= SECOND_TAP_MS.max
}

/**
 * A tap that was meant for the last page. The header's arrow stays, and may go back page after page. Who knows her way
 * goes from link to link that quickly. A mouse seldom finds one button in the place of another.
 */
function isForLastPage(click: MouseEvent, { click: before, control, path, unread = before }: Press) {
  if (path === location.pathname || control?.isConnected || (click as PointerEvent).pointerType === 'mouse')
    return false
  return !(click.target as Element).closest('a') && click.timeStamp - unread.timeStamp < UNREAD_MS
}

const isInARow = ({ target }: Event) => (target as Element).closest('[data-in-a-row]') !== null

/** A key that is held down is one press too: it would go on with whatever takes the focus next. */
function swallowHeldKey(press: KeyboardEvent) {
  const writesLines = press.target instanceof HTMLTextAreaElement
  if (press.repeat && press.key === 'Enter' && !writesLines && !isInARow(press)) press.preventDefault()
}

/**
 * A double press is one press. Its second half would set off whatever has come under the pointer meanwhile: the next
 * row of a list that has lost one, the button of the next step, a link of the next page. Returns how to stop.
 */
export function ignoreSecondPresses() {
  let last: Press | undefined
  function swallow(click: MouseEvent) {
    const press = pressOf(click)
    const before = last ?? press
    if (click.detail > 0) last = press
    if (!isInSamePlace(click, before.click) || isInARow(click)) return
    if (!isSecondPress(click, before) && !isForLastPage(click, before)) return
    // The next tap of an impatient row is still one of whatever the first has met.
    last = { ...before, click, unread: before.unread ?? (before.path === press.path ? undefined : click) }
    click.preventDefault()
    click.stopPropagation()
  }
  window.addEventListener('click', swallow, true)
  window.addEventListener('keydown', swallowHeldKey, true)
  return () => {
    window.removeEventListener('click', swallow, true)
    window.removeEventListener('keydown', swallowHeldKey, true)
  }
}
