/*
 * Shows the assistant's mark and, if wanted, its name, with a hidden status text for screen
 * readers.
 */
import type { VorliStatus } from '../model/status'
import { VORLI_NAME } from '../vorli-copy'
import { VorliMark } from '../vorli-mark'

interface VorliStatusHeaderProps {
  status: VorliStatus
  showName?: boolean
  size?: number
}

export function VorliStatusHeader({ status, showName = true, size = 24 }: VorliStatusHeaderProps) {
  // The live region stays in place and is merely emptied when `announce` is false, since screen
  // readers report changes inside a region they already know.
  const { state, calm, textFa, announce } = status
  return (
    <div data-vorli-state={state} className="flex min-w-0 items-center gap-2">
      <VorliMark state={state} calm={calm} size={size} title={showName ? undefined : VORLI_NAME} className="shrink-0" />
      {showName && <span className="truncate font-semibold">{VORLI_NAME}</span>}
      <span role="status" aria-live="polite" aria-atomic className="sr-only">
        {announce ? textFa : ''}
      </span>
    </div>
  )
}
