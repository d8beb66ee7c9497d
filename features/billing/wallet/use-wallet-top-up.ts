import { useRef, useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { useRouter } from '@/core/router'
import { toast } from '@/kit/feedback/toast'
import { useFormExit } from '@/shell/base/use-form-exit'
import { BILLING_COPY } from '../billing-copy'
import { platformInvoicePath } from '../billing-paths'
import { noteTopUp } from '../wallet-keys'
import { startWalletTopUp } from './start-wallet-top-up'

interface TopUpHandlers {
  onSettled: () => unknown
  onFailure: (error: unknown) => void
  /** For a page that is left once the wallet is credited: it takes no second top-up meanwhile. */
  staysBusy?: boolean
}

/** One top-up at a time. It stays in progress while the browser leaves for the gateway. */
export function useWalletTopUp({ onSettled, onFailure, staysBusy }: TopUpHandlers) {
  const router = useRouter()
  const [amountInProgress, setAmountInProgress] = useState<number | null>(null)
  // A second tap may come before the rows are drawn disabled.
  const isTaken = useRef(false)

  function release() {
    isTaken.current = false
    setAmountInProgress(null)
  }
  const openUnpaidInvoice = useFormExit((invoiceId: string) => router.push(platformInvoicePath(invoiceId)))

  async function topUp(workspaceId: string, walletId: string, amount: number) {
    if (isTaken.current) return
    isTaken.current = true
    setAmountInProgress(amount)
    try {
      const result = await startWalletTopUp({ workspaceId, walletId, amount })
      if (typeof result === 'object') {
        if (result.refusal) tellFailure(result.refusal, reasonOr(BILLING_COPY.startFailed))
        else toast(BILLING_COPY.resultUnknown)
        return openUnpaidInvoice(result.unpaidInvoiceId)
      }
      if (result === 'settled') {
        noteTopUp()
        await onSettled()
        if (staysBusy) return
      }
    } catch (error) {
      onFailure(error)
    }
    release()
  }

  return { amountInProgress, topUp }
}
