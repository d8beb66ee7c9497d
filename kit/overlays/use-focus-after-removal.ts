import { useLayoutEffect, useRef } from 'react'
import { SECOND_TAP_MS } from '@/core/second-press'

const CONTROLS = ':is(a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), [tabindex="0"])'

/** A removed row may leave the page before its sheet has closed, or with the list's next answer. */
const REMOVAL_PATIENCE_MS = 5000

const LISTS = 'ul, ol, [role=list]'

/** The control on the page that led to a sheet; of a menu's item that is the menu's button. */
function openerOf(focused: Element | null) {
  const menu = focused?.closest('[role=menu]')
  return menu ? document.getElementById(menu.getAttribute('aria-labelledby') ?? '') : focused
}

function startOfPage() {
  const page = document.querySelector('main')
  page?.setAttribute('tabindex', '-1')
  return page
}

/** Those that follow a control come first, then those before it. */
function neighboursIn(around: Element | null | undefined, control: Element | null) {
  const controls = [...(around?.querySelectorAll<HTMLElement>(`${CONTROLS}:not([tabindex="-1"])`) ?? [])]
  const place = controls.indexOf(control as HTMLElement)
  return [...controls.slice(place + 1), ...controls.slice(0, Math.max(0, place)).reverse()]
}

/**
 * Call it before an action that takes away the control it was started from: the focus would fall back to the top of the
 * document or of the sheet. It goes to the control that followed in the list, else to the one before, else to one near the
 * list, else to the beginning of the page's content. Returns that place, for after the removal.
 */
export function keepFocusNear(control: Element | null) {
  const sheet = control?.closest('[role=dialog]')
  const neighbours = [control?.closest(LISTS), sheet ?? control?.closest('main')].flatMap((around) =>
    neighboursIn(around, control),
  )
  const nextPlace = () => neighbours.find((other) => other.isConnected) ?? startOfPage()

  const hasFallenBack = () => [document.body, sheet].includes(document.activeElement ?? document.body)
  const removals = new MutationObserver(() => {
    if (control?.isConnected !== false || !hasFallenBack()) return
    removals.disconnect()
    // The second half of a double press of Enter would else remove the neighbour too.
    setTimeout(() => hasFallenBack() && nextPlace()?.focus({ preventScroll: true }), SECOND_TAP_MS.max)
  })
  removals.observe(document.body, { childList: true, subtree: true })
  setTimeout(() => removals.disconnect(), REMOVAL_PATIENCE_MS)
  return nextPlace
}

/** `keepFocusNear` for the button that has opened a sheet, whose action may take it away. */
export function useFocusAfterRemoval(open: boolean) {
  const opener = useRef<Element | null>(null)
  const nextPlace = useRef(startOfPage)
  useLayoutEffect(() => {
    if (open) opener.current = openerOf(document.activeElement)
  }, [open])

  return {
    /** Call it before the action. */
    notePlace() {
      nextPlace.current = keepFocusNear(opener.current)
    },
    /** For the sheet's property of this name. */
    finalFocus: () => (opener.current?.isConnected === false && nextPlace.current()) || true,
  }
}
