import { useRef, useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { toPersianDigits } from '@/core/digits'
import { isNetworkError } from '@/core/errors/app-error'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import type { Invoice } from './invoice'
import { invoicesApi } from './invoices-api'

/** Each is sent as it reads. */
const VOID_REASONS = ['اشتباه صادر شد', 'مبلغ اشتباه بود', 'مشتری انصراف داد', 'فاکتور تکراری بود'] as const

const VOID_COPY = {
  title: (number?: string) => (number ? `فاکتور ${toPersianDigits(number)} باطل شود؟` : 'فاکتور باطل شود؟'),
  description: 'فقط فاکتور پرداخت‌نشده باطل می‌شود. بعد از ابطال، فاکتور دوباره باز نمی‌شود.',
  confirm: 'ابطال فاکتور',
  reason: 'دلیل ابطال',
  noWorkspace: 'اول مجموعه‌ای را انتخاب کنید.',
  voided: 'فاکتور باطل شد',
}

async function findVoided(workspaceId: string, invoiceId: string) {
  const stored = await invoicesApi.getInvoice(workspaceId, invoiceId).catch(() => null)
  return stored?.status === 'VOID' ? stored : null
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
  if (open !== wasOpen) {
    setWasOpen(open)
    if (open) setReason(VOID_REASONS[0])
  }

  // A void carries no key, and its repetition is refused: after a lost answer only the invoice says what happened.
  const isUnsure = useRef(false)

  async function send(workspaceId: string) {
    const earlier = isUnsure.current && (await findVoided(workspaceId, invoice.id))
    if (earlier) return earlier
    try {
      return await invoicesApi.voidInvoice(workspaceId, invoice.id, { reason })
    } catch (error) {
      isUnsure.current = isNetworkError(error)
      const voided = isUnsure.current && (await findVoided(workspaceId, invoice.id))
      if (!voided) throw error
      return voided
    }
  }

  async function confirm() {
    if (!workspaceId) return void toast.error(VOID_COPY.noWorkspace)
    const voided = await send(workspaceId).catch(tellFailure)
    if (!voided) return
    toast.success(VOID_COPY.voided)
    onSuccess(voided)
    onOpenChange(false)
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
