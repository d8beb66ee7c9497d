import { useIntent } from '@/core/api/intent'
import { tellFailure } from '@/core/api/tell-failure'
import { type Deposit, type DepositRefundBody, depositSum } from '@/features/payments/deposit'
import { depositErrorCode, depositErrorMessage } from '@/features/payments/deposit-errors'
import { formatToman } from '@/features/payments/deposit-labels'
import { depositsApi } from '@/features/payments/deposits-api'
import { toast } from '@/kit/feedback/toast'
import { NamedSentence } from '@/kit/format/named-sentence'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { ORDERS_COPY } from '../orders-copy'
import { DEPOSIT_CARD_COPY, REFUND_COPY } from './order-view-copy'

export type RefundMode = 'refund' | 'forgive'

/** The deposit has moved on meanwhile. The texts of these codes say that the page was refreshed. */
const OUTDATED_CODES: unknown[] = ['DEPOSIT_NOT_REFUNDABLE', 'INVALID_STATUS_TRANSITION']

/** The deposit as it is when the owner is asked: the sum that she reads must not change under her finger. */
export interface AskedRefund {
  mode: RefundMode
  deposit: Pick<Deposit, 'id' | 'amount' | 'receivedAmount' | 'refunds'>
}

interface DepositRefundSheetProps extends AskedRefund {
  open: boolean
  onOpenChange: (open: boolean) => void
  workspaceId: string
  customerName: string
  onDone: () => void
}

/** Records that the owner has transferred a deposit back. */
export function DepositRefundSheet(props: DepositRefundSheetProps) {
  const { open, onOpenChange, workspaceId, deposit, mode, customerName, onDone } = props
  const intent = useIntent({ ofMany: true })

  async function refund() {
    const body: DepositRefundBody = mode === 'forgive' && deposit.refunds?.length ? { forgive: true } : {}
    try {
      await intent.send(body, (idempotencyKey) => depositsApi.refund(workspaceId, deposit.id, body, { idempotencyKey }))
      toast.success(ORDERS_COPY.depositRefunded)
    } catch (error) {
      tellFailure(error, depositErrorMessage)
      if (!OUTDATED_CODES.includes(depositErrorCode(error))) return
    }
    onOpenChange(false)
    onDone()
  }

  return (
    <ConfirmSheet
      open={open}
      onOpenChange={onOpenChange}
      title={<NamedSentence sentence={REFUND_COPY.title} name={customerName} />}
      description={REFUND_COPY[mode](formatToman(depositSum(deposit)))}
      confirmLabel={DEPOSIT_CARD_COPY.refund}
      onConfirm={refund}
    />
  )
}
