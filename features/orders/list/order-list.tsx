/*
 * Draws a list of orders as cards, or one of two empty states when there is nothing to draw, with
 * a skeleton for the time before the first answer. Nothing is fetched or kept here: the caller
 * hands in the orders, the invoices and the callbacks. Each card takes its invoice from the order
 * itself, or else from the lookup by order id.
 */
import { CalendarDays, CalendarPlus, FunnelX } from 'lucide-react'
import { isOrderInvoiceKnown, type OrdersInvoices } from '@/features/payments/use-orders-invoices'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import type { Order } from '../order'
import { OrderCard } from '../order-card'
import { ORDER_LIST_COPY as COPY } from './list-copy'

const CARDS = 'flex flex-col gap-3'

interface OrderListProps {
  orders: Order[]
  invoicesByOrderId: OrdersInvoices
  showPaymentStatus?: boolean
  closedLabel?: string
  isFiltered: boolean
  onClearFilters: () => void
  emptyTitle: string
  emptyDescription: string
  /** Without it the empty list offers no button. */
  onAdd?: () => void
  addLabel?: string
}

export function OrderList({
  orders,
  invoicesByOrderId,
  showPaymentStatus = true,
  closedLabel,
  isFiltered,
  onClearFilters,
  emptyTitle,
  emptyDescription,
  onAdd,
  addLabel = COPY.add,
}: OrderListProps) {
  if (orders.length > 0) {
    // An order whose `invoice` is null has been answered, so its payment status may show. With
    // undefined the answer left the field out, and the status waits until the lookup knows this
    // order; otherwise a card would say "unpaid" about an invoice that has not been read yet.
    return (
      <ul className={CARDS}>
        {orders.map((order) => (
          <OrderCard
            key={order.id}
            order={order}
            invoice={order.invoice ?? invoicesByOrderId.byOrder[order.id]}
            showPaymentStatus={
              showPaymentStatus && (order.invoice !== undefined || isOrderInvoiceKnown(invoicesByOrderId, order.id))
            }
            closedLabel={closedLabel}
          />
        ))}
      </ul>
    )
  }

  // With filters set, emptiness says nothing about the tab itself, so this branch goes first and
  // ignores the caller's empty texts and `onAdd`.
  if (isFiltered) {
    return (
      <AppEmptyState
        icon={CalendarDays}
        title={COPY.noMatch}
        description={COPY.noMatchHint}
        action={
          <Button type="button" variant="neutral" onClick={onClearFilters}>
            <FunnelX data-icon="inline-start" aria-hidden />
            {COPY.clearFilters}
          </Button>
        }
      />
    )
  }

  return (
    <AppEmptyState
      icon={CalendarDays}
      title={emptyTitle}
      description={emptyDescription}
      action={
        onAdd && (
          <Button type="button" onClick={onAdd}>
            <CalendarPlus data-icon="inline-start" aria-hidden />
            {addLabel}
          </Button>
        )
      }
    />
  )
}

export function OrderListSkeleton() {
  return (
    <div role="status" aria-label={COPY.loading} className={CARDS}>
      {[1, 2, 3, 4, 5].map((card) => (
        <Skeleton key={card} className="h-36 rounded-card" />
      ))}
    </div>
  )
}
