import { useIntent } from '@/core/api/idempotency'
import { tellFailure } from '@/core/api/tell-failure'
import { type Deposit, depositSum } from '@/features/payments/deposit'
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

interface DepositRefundSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  workspaceId: string
  deposit: Pick<Deposit, 'id' | 'amount' | 'receivedAmount'>
  mode: RefundMode
  customerName: string
  onDone: () => void
}

/** Records that the owner has transferred a deposit back. */
export function DepositRefundSheet(props: DepositRefundSheetProps) {
  const { open, onOpenChange, workspaceId, deposit, mode, customerName, onDone } = props
  const intent = useIntent()

  async function refund() {
    try {
      await intent.send({}, (idempotencyKey) => depositsApi.refund(workspaceId, deposit.id, {}, { idempotencyKey }))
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
