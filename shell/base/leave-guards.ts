import { useEffectEvent, useLayoutEffect } from 'react'
import { back, push, replace } from '@/core/router/history'
import { panelAddressOfClick } from '@/core/router/link'
import { pathOf } from '@/core/router/resolve-page'
import { afterSheetClosed, historyHoldsOtherPages } from '@/kit/overlays/overlay-history'
import { useDrawerBackHandler } from '@/kit/overlays/use-drawer-back-handler'

export interface LeaveGuard {
  isDirty: () => boolean
  /** Asks the user; calls `proceed` only if they choose to leave. */
  confirm: (proceed: () => void) => void
}

/** Oldest first. */
let guards: LeaveGuard[] = []

const newestDirtyGuard = () => guards.findLast((guard) => guard.isDirty())

export const hasDirtyGuard = () => newestDirtyGuard() !== undefined

/** Navigates at once, or, with unsaved input on the screen, after the newest dirty guard has asked. */
export function requestLeave(navigate: () => void) {
  const guard = newestDirtyGuard()
  if (guard) guard.confirm(() => afterSheetClosed(navigate))
  else navigate()
}

function isShownAlready(address: string) {
  const { pathname, search } = window.location
  return pathOf(address) === pathOf(pathname) && new URL(address, window.location.href).search === search
}

/** For a link to a page that is part of the guarded work, and returns to it. */
export const UNGUARDED_LINK = { 'data-unguarded': '' }

/** Listens in the capture phase: a link's own handler follows it only while the click is not prevented. */
function askBeforeLink(click: MouseEvent) {
  if (!hasDirtyGuard() || !(click.target instanceof Element)) return
  const link = click.target.closest<HTMLAnchorElement>('a[href]:not([aria-disabled=true], [data-unguarded])')
  const address = link && panelAddressOfClick(click, link)
  if (!address || isShownAlready(address)) return
  click.preventDefault()
  requestLeave(() => (link.dataset.replace ? replace(address) : push(address)))
}

/** In a fresh tab only the guard's own entry made the browser's back button pressable. */
const leaveBackwards = () => (historyHoldsOtherPages() ? back() : replace('/home'))

/** While `isDirty`, `requestLeave`, every link of the panel and the browser's back button go to `confirm` first. */
export function useRegisterLeaveGuard(isDirty: boolean, confirm: LeaveGuard['confirm']) {
  const isDirtyNow = useEffectEvent(() => isDirty)
  const confirmNow = useEffectEvent(confirm)
  useLayoutEffect(() => {
    const guard = { isDirty: isDirtyNow, confirm: confirmNow }
    guards = [...guards, guard]
    document.addEventListener('click', askBeforeLink, true)
    return () => {
      guards = guards.filter((other) => other !== guard)
      if (guards.length === 0) document.removeEventListener('click', askBeforeLink, true)
    }
  }, [])
  useDrawerBackHandler({ open: isDirty, onOpenChange: () => requestLeave(leaveBackwards), guardsPage: true })
}
