/** Less than this is a browser's own bar sliding in, not a keyboard. */
const SMALLEST_KEYBOARD_PX = 80

/**
 * Keeps `--sheet-kb` and `--sheet-vvh` of a drawer in step with the on-screen keyboard, for the browsers in
 * which the keyboard covers the page instead of shrinking it. Returns the function that stops it.
 */
export function followKeyboard(drawer: HTMLElement | null) {
  const viewport = window.visualViewport
  if (!drawer || !viewport) return

  const rest = () => {
    drawer.style.removeProperty('--sheet-kb')
    drawer.style.removeProperty('--sheet-vvh')
  }
  const measure = () => {
    const lost = window.innerHeight - viewport.height
    // These reads lay out an opening drawer, and any write would do it once more.
    if (lost <= SMALLEST_KEYBOARD_PX) return rest()
    const covered = lost - viewport.offsetTop
    drawer.style.setProperty('--sheet-kb', `${covered > SMALLEST_KEYBOARD_PX ? covered : 0}px`)
    drawer.style.setProperty('--sheet-vvh', `${viewport.height}px`)
  }
  const follow = () => {
    measure()
    drawer.querySelector(':is(input, textarea, [contenteditable]):focus')?.scrollIntoView({ block: 'nearest' })
  }

  measure()
  viewport.addEventListener('resize', follow)
  viewport.addEventListener('scroll', follow)
  return () => {
    viewport.removeEventListener('resize', follow)
    viewport.removeEventListener('scroll', follow)
    rest()
  }
}
