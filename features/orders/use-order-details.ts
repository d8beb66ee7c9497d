import { useEffect } from 'react'
import { useLiveRead } from '@/core/business-changes'
import { getErrorMessage } from '@/core/errors/error-message'
import { appointmentMoves } from '@/features/calendar/appointment-moves'
import { invoicesApi } from '@/features/payments/invoices-api'
import { ordersApi } from './orders-api'
import { ORDER_FAILURE_COPY } from './orders-copy'

async function readOrderDetails(orderId: string, workspaceId: string) {
  const order = await ordersApi.getOrderDetails(orderId, workspaceId)
  // Null says that there is no invoice; only an answer without the field leaves the question open.
  const invoice =
    order.invoice === undefined
      ? await invoicesApi.getInvoiceForOrder(workspaceId, orderId).catch(() => null)
      : order.invoice
  return { order, invoice }
}

/** One order with its invoice, payments, deposit and history. A reload keeps what is shown, also when it fails. */
export function useOrderDetails(orderId: string | null, workspaceId: string | null) {
  const { status, data, error, reload } = useLiveRead(readOrderDetails, orderId, workspaceId)
  // A move is taken back from a toast, which stands over the order that it came from.
  useEffect(() => appointmentMoves.add(() => void reload()), [reload])
  return {
    order: data?.order ?? null,
    invoice: data?.invoice ?? null,
    isLoading: status === 'loading' && !data,
    isReloading: status === 'loading' && Boolean(data),
    error: status === 'failed' ? getErrorMessage(error, ORDER_FAILURE_COPY.open) : null,
    reload,
  }
}

export type OrderDetails = ReturnType<typeof useOrderDetails>
