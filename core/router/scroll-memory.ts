import { parseJson, tabStore } from '../local-store'
import type { Place } from './history'
import { pathOf } from './resolve-page'

const STORAGE_KEY = 'vorla:scroll'
const KEPT_PLACES = 50
const USER_TAKES_OVER = ['touchstart', 'wheel', 'keydown', 'pointerdown']

let offsets: Map<string, number> | undefined
let shown: Place | undefined
let stopRestoring: (() => void) | null = null

function startRemembering() {
  const stored = parseJson(tabStore.get(STORAGE_KEY))
  const remembered = new Map<string, number>(Array.isArray(stored) ? stored : [])
  window.addEventListener('scroll', () => shown && !stopRestoring && remembered.set(shown.key, window.scrollY))
  window.addEventListener('pagehide', () =>
    tabStore.set(STORAGE_KEY, JSON.stringify([...remembered].slice(-KEPT_PLACES))),
  )
  return remembered
}

/** A list is short until its data has come, so the offset is tried again whenever the page grows. */
function restore(offset: number) {
  const attempt = () => {
    window.scrollTo({ top: offset, behavior: 'instant' })
    if (Math.abs(window.scrollY - offset) < 1) stop()
  }
  const growth = new ResizeObserver(attempt)
  const stop = () => {
    growth.disconnect()
    for (const type of USER_TAKES_OVER) window.removeEventListener(type, stop, true)
    stopRestoring = null
  }
  stopRestoring = stop
  growth.observe(document.body)
  for (const type of USER_TAKES_OVER) window.addEventListener(type, stop, { capture: true, passive: true })
  attempt()
}

/** Call when `place` has just been drawn: a new page starts at the top, a known one where it was left. */
export function scrollToPlace(place: Place) {
  if (place === shown) return
  offsets ??= startRemembering()
  const onlyQueryReplaced = place.arrival === 'replace' && shown && pathOf(shown.address) === pathOf(place.address)
  shown = place
  if (onlyQueryReplaced) return
  stopRestoring?.()
  if (place.arrival === 'push' || place.arrival === 'replace') {
    offsets.set(place.key, place.keepScroll ? window.scrollY : 0)
  }
  const offset = offsets.get(place.key) ?? 0
  // A new document is at the top already, and scrolling would force a layout ahead of the first frame.
  if (offset > 0 || place.arrival !== 'load') restore(offset)
}
