import { useRef } from 'react'
import { useIntent } from '@/core/api/intent'
import { errorCodeOf } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { invoicesApi } from '@/features/payments/invoices-api'
import { useSave } from '@/shell/base/use-save'
import { INVOICE_STEP_COPY as COPY } from './completion-copy'
import type { CompletionWizard } from './use-order-completion-wizard'

const isSecond = (error: unknown) => errorCodeOf(error) === 'ORDER_INVOICE_EXISTS'

/** Issues the order's invoice, one request at a time. It outlives the invoice step, which every full read redraws. */
export function useInvoiceIssuer(wizard: CompletionWizard) {
  const { orderId, workspaceId } = wizard
  const intent = useIntent({ ofMany: true })
  const { busy, save } = useSave({
    toastText: (error) => (isSecond(error) ? COPY.exists : getErrorMessage(error, COPY.issueFailed)),
    onFailure(error) {
      // Also after a lost answer there may be an invoice now.
      wizard.invalidateInvoiceLookup()
      if (!isSecond(error)) return
      wasRefusedAsSecond.current = true
      void wizard.loadData()
    },
  })
  /** The server has an invoice. If the look-up cannot find it, issuing at every redraw would never end. */
  const wasRefusedAsSecond = useRef(false)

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
