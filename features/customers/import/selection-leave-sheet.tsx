/*
 * Holds back a navigation while contacts are still selected, and runs it only after the user
 * confirms.
 */
import { useState } from 'react'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { useRegisterLeaveGuard } from '@/shell/base/leave-guards'
import { IMPORT_COPY } from './import-copy'

/** Asks before the user leaves while `count` chosen contacts have not been sent. */
export function SelectionLeaveSheet({ count }: { count: number }) {
  const [heldLeave, setHeldLeave] = useState<(() => void) | null>(null)
  // The extra arrow stores `leave` itself; given directly, React would call it as a state updater
  // and leave without asking.
  useRegisterLeaveGuard(count > 0, (leave) => setHeldLeave(() => leave))

  return (
    <ConfirmSheet
      destructive
      open={heldLeave !== null}
      onOpenChange={() => setHeldLeave(null)}
      title={IMPORT_COPY.leaveTitle}
      description={IMPORT_COPY.leaveDescription(count)}
      confirmLabel={IMPORT_COPY.leave}
      onConfirm={() => {
        setHeldLeave(null)
        heldLeave?.()
      }}
    />
  )
}
