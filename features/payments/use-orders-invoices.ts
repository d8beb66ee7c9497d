import useSWR from 'swr'
import { readAgainWhenShown } from '@/core/read-again'
import { INVOICE_STATUSES, type Invoice } from './invoice'
import { INVOICE_LIST_MAX, invoicesApi } from './invoices-api'
import { ordersInvoicesKey } from './payment-keys'

export interface OrdersInvoices {
  byOrder: Readonly<Record<string, Invoice>>
  /** False while nothing is loaded, and when the workspace has more invoices than were read. */
  isComplete: boolean
}

const NOTHING_KNOWN: OrdersInvoices = { byOrder: {}, isComplete: false }

async function readOrdersInvoices([, workspaceId]: ReturnType<typeof ordersInvoicesKey>): Promise<OrdersInvoices> {
  const lists = await Promise.all(
    INVOICE_STATUSES.map((status) =>
      invoicesApi.listWorkspaceInvoices(workspaceId, { status, limit: INVOICE_LIST_MAX }),
    ),
  )
  // The voided ones come last, so an order's live invoice wins.
  const byOrder: Record<string, Invoice> = {}
  for (const invoice of lists.flatMap(({ invoices }) => invoices)) {
    if (invoice.orderId) byOrder[invoice.orderId] ??= invoice
  }
  const isCut = lists.some(({ invoices, pagination }) => pagination?.hasNext ?? invoices.length >= INVOICE_LIST_MAX)
  return { byOrder, isComplete: !isCut }
}

/** The newest invoices of the workspace by order id, for the payment marks of a list. Never fails. */
export function useOrdersInvoices(workspaceId: string | null | undefined, enabled = true): OrdersInvoices {
  const { data } = useSWR(
    workspaceId && enabled ? ordersInvoicesKey(workspaceId) : null,
    readOrdersInvoices,
    readAgainWhenShown(),
  )
  return data ?? NOTHING_KNOWN
}

/** Whether the map may say if the order is paid. Behind a voided invoice there may be a live one that was not read. */
export function isOrderInvoiceKnown({ byOrder, isComplete }: OrdersInvoices, orderId: string): boolean {
  const invoice = byOrder[orderId]
  return isComplete || (invoice !== undefined && invoice.status !== 'VOID')
}
