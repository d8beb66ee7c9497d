/*
 * Sends clicks and key presses through ignoreSecondPresses and checks which of them still take
 * effect. Time and pointer type are written onto the events, so no test waits. Each test stops the
 * filter again, because its listeners sit on the window and would act on the next case too.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { ignoreSecondPresses } from './second-press'

afterEach(() => {
  vi.unstubAllGlobals()
  document.body.replaceChildren()
})

// The last number is how many of the two clicks the button hears. 180 ms and 4 px apart lies
// within 50 to 400 ms and 25 px, so one is swallowed; 1 ms is below the minimum, so both are
// heard.
test.each([
  ['a quick tap on the same place', { detail: 1, after: 180, y: 4 }, 1],
  ['a tap that took its time', { detail: 1, after: 600, y: 4 }, 2],
  ['a quick tap elsewhere', { detail: 1, after: 180, y: 90 }, 2],
  ["the browser's own click on a label's field", { detail: 1, after: 1, y: 0 }, 2],
  ['a press of a key', { detail: 0, after: 180, y: 0 }, 2],
  ['a tap that Android counts as the second', { detail: 2, after: 180, y: 4 }, 1],
  ['such a tap on the next control', { detail: 2, after: 180, y: 60 }, 2],
])('an iPhone counts no taps, and Android too many; %s', (_, { detail, after, y }, heard) => {
  // Only the presence of this name in the window matters, not its value: it makes a click with a
  // detail of 1 be judged by its pause.
  vi.stubGlobal('ongesturestart', null)
  const stop = ignoreSecondPresses()
  const press = vi.fn()
  const button = document.body.appendChild(document.createElement('button'))
  button.onclick = press

  const click = (detail: number, timeStamp: number, clientY: number) => {
    const event = new MouseEvent('click', { bubbles: true, detail, clientY })
    // An event's own timeStamp is read-only, so a property on the object itself covers it.
    Object.defineProperty(event, 'timeStamp', { value: timeStamp })
    button.dispatchEvent(event)
  }
  click(1, 1000, 100)
  click(detail, 1000 + after, 100 + y)
  stop()
  expect(press).toHaveBeenCalledTimes(heard)
})

// Waiting is measured from the first swallowed tap. With taps at 450, 900 and 1400 ms the last
// comes 950 ms after it and is swallowed too; at 1800 ms it is 1350 ms, and the tap is heard.
test.each([
  ['within a second', {}, 0],
  ['again and again', { after: [450, 900, 1400] }, 0],
  ['again and again, until that page has been there for a second', { after: [450, 900, 1800] }, 1],
  ['later', { after: [1100] }, 1],
  ['elsewhere', { y: 90 }, 1],
  ['by mouse', { pointerType: 'mouse' }, 1],
  ['on the same page', { path: '/form' }, 1],
  ["on the header's arrow, which is still there", { isKept: true }, 1],
  ['on a link', { tag: 'a' }, 1],
])('a tap on what the next page has in the place of the saved form, %s', (_, change, heard) => {
  // The defaults describe a tap that is swallowed; a row names only what it changes.
  const { after, y, path, isKept, tag, pointerType } = {
    ...{ after: [900], y: 4, path: '/order', isKept: false, tag: 'button', pointerType: 'touch' },
    ...change,
  }
  const stop = ignoreSecondPresses()
  const pay = vi.fn()
  const tap = (timeStamp: number, clientY: number) => {
    const event = new MouseEvent('click', { bubbles: true, detail: 1, clientY })
    Object.defineProperties(event, { timeStamp: { value: timeStamp }, pointerType: { value: pointerType } })
    document.body.firstElementChild?.dispatchEvent(event)
  }
  history.replaceState(null, '', '/form')
  document.body.innerHTML = '<button></button>'
  tap(1000, 100)
  history.replaceState(null, '', path)
  // Takes the pressed button out of the document. One that stays connected, like the header's
  // arrow, is never taken for a leftover of the last page.
  if (!isKept) document.body.innerHTML = `<${tag}></${tag}>`
  // Added after the first tap, so that only taps on the next page are counted.
  document.body.firstElementChild?.addEventListener('click', pay)
  for (const ms of after) tap(1000 + ms, 100 + y)
  stop()
  expect(pay).toHaveBeenCalledTimes(heard)
})

test.each([
  ['a button', '<button></button>', true],
  ["a menu's item", '<div role="menuitem"></div>', true],
  ['a stepper', '<button data-in-a-row></button>', false],
  ['a text', '<textarea></textarea>', false],
])('the Enter key held down on %s', (_, markup, isOnePress) => {
  const stop = ignoreSecondPresses()
  document.body.innerHTML = markup
  const press = (repeat: boolean) =>
    document.body.firstElementChild?.dispatchEvent(
      new KeyboardEvent('keydown', { key: 'Enter', repeat, bubbles: true, cancelable: true }),
    )
  // dispatchEvent returns false once a listener has called preventDefault, so true means that the
  // key got through.
  expect([press(false), press(true)]).toEqual([true, !isOnePress])
  stop()
})
