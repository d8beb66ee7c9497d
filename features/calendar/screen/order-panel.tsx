import { useEffect, useRef } from 'react'
import { lazyPart } from '@/core/lazy-part'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { CALENDAR_COPY } from './screen-copy'

const OrderView = lazyPart(() => import('@/features/orders/order-view').then((code) => code.OrderView), {
  Waiting: () => (
    <div className="p-4">
      <ListSkeleton />
    </div>
  ),
})

interface OrderPanelProps {
  orderId: string
  onClose: () => void
}

/** The open visit's order beside the calendar. Give it the order's id as its key. */
export function OrderPanel({ orderId, onClose }: OrderPanelProps) {
  const panel = useRef<HTMLElement>(null)
  const opener = useRef(document.activeElement)

  // It comes after all of the day's visits, too far away for the Tab key.
  useEffect(() => panel.current?.focus({ preventScroll: true }), [])

  function close() {
    if (opener.current instanceof HTMLElement) opener.current.focus({ preventScroll: true })
    onClose()
  }

  return (
    <aside
      ref={panel}
      tabIndex={-1}
      aria-label={CALENDAR_COPY.details}
      className="sticky top-(--calendar-header-end) h-[calc(100dvh-var(--calendar-header-end))] overflow-y-auto overscroll-contain border-s bg-canvas outline-none"
    >
      <OrderView orderId={orderId} variant="panel" onClose={close} />
    </aside>
  )
}
