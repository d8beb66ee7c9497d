import { useEffectEvent, useLayoutEffect } from 'react'
import { back, replace } from '@/core/router/history'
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

/** In a fresh tab only the guard's own entry made the browser's back button pressable. */
const leaveBackwards = () => (historyHoldsOtherPages() ? back() : replace('/home'))

/** While `isDirty`, `requestLeave` and the browser's back button go to `confirm` first. */
export function useRegisterLeaveGuard(isDirty: boolean, confirm: LeaveGuard['confirm']) {
  const isDirtyNow = useEffectEvent(() => isDirty)
  const confirmNow = useEffectEvent(confirm)
  useLayoutEffect(() => {
    const guard = { isDirty: isDirtyNow, confirm: confirmNow }
    guards = [...guards, guard]
    return () => {
      guards = guards.filter((other) => other !== guard)
    }
  }, [])
  useDrawerBackHandler({ open: isDirty, onOpenChange: () => requestLeave(leaveBackwards), guardsPage: true })
}
