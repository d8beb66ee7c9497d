import type { Sources } from '@/core/api/changes'
import { getErrorMessage } from '@/core/errors/error-message'
import { useFollow } from '@/core/use-changes'
import { useRead } from '@/core/use-read'
import { invoicesApi } from '@/features/payments/invoices-api'
import { ordersApi } from './orders-api'
import { ORDER_FAILURE_COPY } from './orders-copy'
import { VISITS } from './visit-sources'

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
export function useOrderDetails(orderId: string | null, workspaceId: string | null, sources: Sources = VISITS) {
  const read = useRead(readOrderDetails, orderId, workspaceId)
  // In the open: until the order is there again, its buttons may be those of a stage that it has left.
  const { status, data, error, reload, refresh } = useFollow(sources, read, 'reload')
  return {
    order: data?.order ?? null,
    invoice: data?.invoice ?? null,
    isLoading: status === 'loading' && !data,
    isReloading: status === 'loading' && Boolean(data),
    error: status === 'failed' ? getErrorMessage(error, ORDER_FAILURE_COPY.open) : null,
    reload,
    refresh,
  }
}

export type OrderDetails = ReturnType<typeof useOrderDetails>
