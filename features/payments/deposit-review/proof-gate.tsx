import { Fragment, type ReactNode } from 'react'
import { useQuery } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { formatCustomerName } from '@/features/customers/customer'
import { useOrderDetails } from '@/features/orders/use-order-details'
import { ErrorState } from '@/kit/feedback/error-state'
import { reviewableProof, toAmount } from '../deposit'
import { getInvoiceRemaining } from '../invoice'
import { useManagesDeposits } from '../use-manages-deposits'
import { REVIEW_COPY as COPY } from './review-copy'
import { ReceiptSkeleton, ReviewNotice } from './review-notices'
import type { ProofCase } from './use-proof-decision'

/** Draws a form for the receipt of the order in the address, afresh for each receipt, or says why there is none. */
export function ProofGate({ children }: { children: (proofCase: ProofCase) => ReactNode }) {
  const orderId = useQuery().get('id') || null
  const workspaceId = useWorkspaceId()
  const mayDecide = useManagesDeposits()
  // Of its own decisions it hears nothing: one whose answer was lost must be there to be sent again.
  const { order, invoice, isLoading, error, reload } = useOrderDetails(orderId, workspaceId, null)

  if (!orderId) return <ReviewNotice>{COPY.noOrder}</ReviewNotice>
  if (!workspaceId || isLoading) return <ReceiptSkeleton />
  if (error && !order) return <ErrorState title={COPY.loadFailed} onRetry={reload} />
  if (!order?.deposit) return <ReviewNotice>{COPY.noDeposit}</ReviewNotice>
  if (!mayDecide) return <ReviewNotice>{PERMISSION_COPY.depositReviewByOwner}</ReviewNotice>
  const { deposit, customer } = order
  const proof = reviewableProof(deposit)
  if (!proof) return <ReviewNotice>{COPY.noProof}</ReviewNotice>

  return (
    <Fragment key={`${workspaceId}|${deposit.id}|${proof.id}`}>
      {children({
        workspaceId,
        orderId,
        depositId: deposit.id,
        proof,
        customerName: formatCustomerName(customer?.firstName, customer?.lastName) || COPY.customer,
        required: toAmount(deposit.amount),
        // A voided invoice limits nothing: the deposit goes onto a new one.
        remaining: invoice && invoice.status !== 'VOID' ? getInvoiceRemaining(invoice) : null,
        reload,
      })}
    </Fragment>
  )
}
