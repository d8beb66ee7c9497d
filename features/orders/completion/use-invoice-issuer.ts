import { useRef } from 'react'
import { useIntent } from '@/core/api/idempotency'
import { errorCodeOf } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { invoicesApi } from '@/features/payments/invoices-api'
import { toast } from '@/kit/feedback/toast'
import { useSave } from '@/shell/base/use-save'
import { INVOICE_STEP_COPY as COPY } from './completion-copy'
import type { CompletionWizard } from './use-order-completion-wizard'

/** Issues the order's invoice, one request at a time. It outlives the invoice step, which every full read redraws. */
export function useInvoiceIssuer(wizard: CompletionWizard) {
  const { orderId, workspaceId } = wizard
  const intent = useIntent()
  const { busy, save } = useSave({ onFailure: explain })
  /** The server has an invoice. If the look-up cannot find it, issuing at every redraw would never end. */
  const wasRefusedAsSecond = useRef(false)

  function explain(error: unknown) {
    // Also after a lost answer there may be an invoice now.
    wizard.invalidateInvoiceLookup()
    if (errorCodeOf(error) !== 'ORDER_INVOICE_EXISTS') return void toast.error(getErrorMessage(error, COPY.issueFailed))
    wasRefusedAsSecond.current = true
    toast.error(COPY.exists)
    void wizard.loadData()
  }

  function issue() {
    void save(async () => {
      // The successor of a voided invoice is another intent than the one that made it.
      const issued = await intent.send({ replaces: wizard.invoice?.id }, (idempotencyKey) =>
        invoicesApi.createInvoice(workspaceId, { orderId }, { idempotencyKey, silent: true }),
      )
      wizard.setInvoice(issued)
    })
  }

  function issueIfMissing() {
    if (!wizard.invoice && !wasRefusedAsSecond.current) issue()
  }

  return { isIssuing: busy, issue, issueIfMissing }
}

export type InvoiceIssuer = ReturnType<typeof useInvoiceIssuer>
