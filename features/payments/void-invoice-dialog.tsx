/*
 * Asks for a reason and voids one invoice. Confirming sends the chosen reason to the server, then
 * reports the voided invoice to the caller and closes the sheet. The request is paired with a
 * second read of the invoice, which can show that the voiding was stored although its answer was
 * not received.
 */
import { useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { toPersianDigits } from '@/core/digits'
import { orAsStored } from '@/core/lost-answers'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { type Invoice, isInvoiceVoidable } from './invoice'
import { invoicesApi } from './invoices-api'

/** Each is sent as it reads. */
const VOID_REASONS = ['اشتباه صادر شد', 'مبلغ اشتباه بود', 'مشتری انصراف داد', 'فاکتور تکراری بود'] as const

const VOID_COPY = {
  // An invoice without a number gets the same question with the number left out.
  title: (number?: string) => (number ? `فاکتور ${toPersianDigits(number)} باطل شود؟` : 'فاکتور باطل شود؟'),
  description: 'فقط فاکتور پرداخت‌نشده باطل می‌شود. بعد از ابطال، فاکتور دوباره باز نمی‌شود.',
  confirm: 'ابطال فاکتور',
  reason: 'دلیل ابطال',
  noWorkspace: 'اول مجموعه‌ای را انتخاب کنید.',
  voided: 'فاکتور باطل شد',
}

interface VoidInvoiceDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  invoice: Pick<Invoice, 'id' | 'invoiceNumber'>
  onSuccess: (voided: Invoice) => void
}

export function VoidInvoiceDialog({ open, onOpenChange, invoice, onSuccess }: VoidInvoiceDialogProps) {
  const workspaceId = useWorkspaceId()
  const [reason, setReason] = useState<string>(VOID_REASONS[0])
  const [wasOpen, setWasOpen] = useState(open)
  // Set during rendering, so React renders again before the sheet is painted with an old choice.
  // Each opening starts from the first reason, while closing leaves the choice as it was.
  if (open !== wasOpen) {
    setWasOpen(open)
    if (open) setReason(VOID_REASONS[0])
  }

  async function confirm() {
    // Without a workspace no request is sent, and the sheet is not closed here.
    if (!workspaceId) return void toast.error(VOID_COPY.noWorkspace)
    const { id } = invoice
    const voiding = orAsStored(invoicesApi.voidInvoice(workspaceId, id, { reason }), async () => {
      const stored = await invoicesApi.getInvoice(workspaceId, id)
      // Paid by a colleague meanwhile: there is nothing left to ask.
      if (!isInvoiceVoidable(stored.status)) onOpenChange(false)
      // Gives the stored invoice only when it is really void; any other status gives false, which
      // doesn't count as proof.
      return stored.status === 'VOID' && stored
    })
    try {
      const voided = await voiding
      toast.success(VOID_COPY.voided)
      // The caller receives the voided invoice before the sheet is asked to close.
      onSuccess(voided)
      onOpenChange(false)
    } catch (error) {
      // Nothing is closed here, so the chosen reason is still there for another attempt.
      tellFailure(error)
    }
  }

  return (
    <ConfirmSheet
      open={open}
      onOpenChange={onOpenChange}
      title={VOID_COPY.title(invoice.invoiceNumber)}
      description={VOID_COPY.description}
      confirmLabel={VOID_COPY.confirm}
      destructive
      onConfirm={confirm}
    >
      <ChoiceGroup aria-label={VOID_COPY.reason} value={reason} onValueChange={setReason}>
        {VOID_REASONS.map((text) => (
          <ChoiceTile key={text} value={text} label={text} />
        ))}
      </ChoiceGroup>
    </ConfirmSheet>
  )
}
