import { type Ref, useMemo, useRef } from 'react'
import { mergeRefs } from '@/kit/foundation/merge-refs'

/**
 * A control that is disabled while its action runs drops the focus, and Tab would then walk the page behind the
 * sheet. The sheet holds the focus meanwhile. Only a button gets it back: a field would raise a phone's keyboard.
 */
function holdFocusOfDisabled(popup: HTMLDivElement | null) {
  if (!popup) return
  let dropped: Element | null = null
  const observer = new MutationObserver(() => {
    const focused = document.activeElement
    if (focused?.matches(':disabled') && popup.contains(focused)) {
      dropped = focused
      popup.focus({ preventScroll: true })
    } else if (dropped && !dropped.matches(':disabled')) {
      if (focused === popup && dropped instanceof HTMLButtonElement) dropped.focus({ preventScroll: true })
      dropped = null
    }
  })
  observer.observe(popup, { subtree: true, attributeFilter: ['disabled'] })
  return () => observer.disconnect()
}

/** An opening sheet takes the focus itself: on its first field, a phone's keyboard would jump up. */
export function usePopupFocus(callerRef: Ref<HTMLDivElement> | undefined, ownRef?: Ref<HTMLDivElement>) {
  const popup = useRef<HTMLDivElement>(null)
  const ref = useMemo(() => mergeRefs(popup, holdFocusOfDisabled, callerRef, ownRef), [callerRef, ownRef])
  return { ref, initialFocus: popup }
}
