const FEWEST_DIGITS_IN_A_LINE = 30

/**
 * Marks the page while a line of text holds few letters: on a phone whose font was enlarged by a third or more. No media
 * query knows that, since phones enlarge the text alone. The variant `large-text:` then gives titles and buttons room.
 */
export function followTextSize() {
  const spare = document.createElement('div')
  spare.ariaHidden = 'true'
  // What is left of the screen's width beside such a line.
  spare.style.cssText = `position:fixed;top:0;visibility:hidden;width:calc(100vw - ${FEWEST_DIGITS_IN_A_LINE}ch)`
  document.body.append(spare)
  new ResizeObserver(() => document.documentElement.toggleAttribute('data-large-text', !spare.offsetWidth)).observe(
    spare,
  )
}
