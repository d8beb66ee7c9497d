/*
 * Takes the order id from the route and shows `OrderView` in a centred column.
 */
import { useRouteParams } from '@/core/router'
import { OrderView } from '../order-view'

export function OrderPage() {
  const { orderId } = useRouteParams<{ orderId: string }>()
  return (
    <div className="mx-auto w-full max-w-2xl px-1 lg:px-0">
      <OrderView orderId={orderId} />
    </div>
  )
}
