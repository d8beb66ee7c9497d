/*
 * Confirms and carries out the voiding of one customer credit. The parent owns the state: a
 * non-null `credit` opens the sheet, and after a successful void the parent is told through
 * `onOpenChange(false)`. A failed request goes to `tellFailure` instead, and the parent is not
 * asked to close.
 */
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { toast } from '@/kit/feedback/toast'
import { NamedSentence } from '@/kit/format/named-sentence'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import type { CustomerCredit } from '../customer-credit'
import { customerCreditsApi } from '../customer-credits-api'
import { PROFILE_CREDITS_COPY } from './profile-credits-copy'

interface VoidCreditSheetProps {
  /** The sheet is open while there is one. */
  credit: CustomerCredit | null
  workspaceId: string
  onOpenChange: (open: boolean) => void
}

export function VoidCreditSheet({ credit, workspaceId, onOpenChange }: VoidCreditSheetProps) {
  async function confirm() {
    // The handler exists on renders without a credit too, and there is then no id to send.
    if (!credit) return
    try {
      await customerCreditsApi.voidCredit(workspaceId, credit.id)
    } catch (error) {
      // Returning here keeps a failed void from reaching the success toast and the closing call.
      return tellFailure(error, reasonOr(PROFILE_CREDITS_COPY.voidFailed))
    }
    toast.success(PROFILE_CREDITS_COPY.voided)
    onOpenChange(false)
  }

  return (
    <ConfirmSheet
      open={credit !== null}
      onOpenChange={onOpenChange}
      destructive
      title={<NamedSentence sentence={PROFILE_CREDITS_COPY.voidQuestion} name={credit?.title ?? ''} />}
      description={PROFILE_CREDITS_COPY.voidWarning}
      confirmLabel={PROFILE_CREDITS_COPY.void}
      onConfirm={confirm}
    />
  )
}
