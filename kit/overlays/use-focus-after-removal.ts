import { useLayoutEffect, useRef } from 'react'

const CONTROLS = 'a[href], button:not(:disabled), input:not(:disabled), textarea:not(:disabled), [tabindex="0"]'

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

/**
 * What a sheet removes often holds the button that opened it, and the focus would fall back to the top of the document.
 * It goes to the control that followed in the list, else to the one before, else to the beginning of the page's content.
 */
export function useFocusAfterRemoval(open: boolean) {
  const opener = useRef<Element | null>(null)
  const neighbours = useRef<HTMLElement[]>([])
  useLayoutEffect(() => {
    if (open) opener.current = openerOf(document.activeElement)
  }, [open])

  const isOpenerGone = () => opener.current?.isConnected === false
  const nextPlace = () => neighbours.current.find((control) => control.isConnected) ?? startOfPage()

  return {
    /** Call it before the action. */
    notePlace() {
      const around = opener.current?.closest(LISTS) ?? opener.current?.closest('main')
      const controls = [...(around?.querySelectorAll<HTMLElement>(CONTROLS) ?? [])]
      const place = controls.indexOf(opener.current as HTMLElement)
      neighbours.current = [...controls.slice(place + 1), ...controls.slice(0, Math.max(0, place)).reverse()]

      const removals = new MutationObserver(() => {
        if (!isOpenerGone() || document.activeElement !== document.body) return
        removals.disconnect()
        nextPlace()?.focus({ preventScroll: true })
      })
      removals.observe(document.body, { childList: true, subtree: true })
      setTimeout(() => removals.disconnect(), REMOVAL_PATIENCE_MS)
    },
    /** For the sheet's property of this name. */
    finalFocus: () => (isOpenerGone() && nextPlace()) || true,
  }
}
