import { useLayoutEffect, useRef, useState } from 'react'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { UnsavedChangesSheet, type UnsavedCopy } from '@/kit/overlays/unsaved-changes-sheet'
import { useUnsavedChanges } from '@/kit/overlays/use-unsaved-changes'
import { useRegisterLeaveGuard } from './leave-guards'

/**
 * Guards a page or sheet with unsaved input. The caller draws `sheet` once and leaves through `ask`,
 * by `next` or else by `onLeave`.
 */
export function useUnsavedLeave(isDirty: boolean, onLeave: () => void, ownWords?: UnsavedCopy) {
  const [heldLeave, setHeldLeave] = useState<(() => void) | null>(null)
  const hold = (leave: () => void) => setHeldLeave(() => leave)
  const latestOnLeave = useRef(onLeave)
  useLayoutEffect(() => {
    latestOnLeave.current = onLeave
  })

  useUnsavedChanges(isDirty)
  useRegisterLeaveGuard(isDirty, hold)

  const ask = (next = () => latestOnLeave.current()) => {
    if (isDirty) hold(() => afterSheetClosed(next))
    else next()
  }

  const open = heldLeave !== null
  const sheet = (
    <UnsavedChangesSheet
      {...ownWords}
      open={open}
      onOpenChange={() => setHeldLeave(null)}
      onDiscard={() => heldLeave?.()}
    />
  )
  return { ask, sheet, open }
}
