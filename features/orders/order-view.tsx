import { useEffect } from 'react'
import { useRefreshOnReturn } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useServicesStore } from '@/features/services/services-store'
import { cn } from '@/kit/foundation/cn'
import { useOrderDetails } from './use-order-details'
import { LoadedOrder } from './view/loaded-order'
import { OrderNotFound, OrderSkeleton } from './view/order-placeholders'
import { PanelFooter } from './view/panel-footer'

export interface OrderViewProps {
  orderId: string
  /** The panel brings its own padding, and wants a host that scrolls and has the canvas colour. */
  variant?: 'page' | 'panel'
  onClose?: () => void
}

/** One order, with the action that its stage calls for. */
export function OrderView({ orderId, variant = 'page', onClose }: OrderViewProps) {
  const workspaceId = useWorkspaceId()
  const details = useOrderDetails(orderId, workspaceId)
  const fetchServices = useServicesStore((state) => state.fetchServices)
  const isPanel = variant === 'panel'
  useRefreshOnReturn(details)

  useEffect(() => {
    if (workspaceId) void fetchServices(workspaceId)
  }, [workspaceId, fetchServices])

  return (
    <div data-slot="order-view" className={cn('flex flex-col', isPanel ? 'min-h-full gap-4 px-4 pt-2' : 'gap-7')}>
      {details.order && workspaceId ? (
        <LoadedOrder
          // An open sheet or a half-typed note never passes from one order to the next.
          key={`${workspaceId} ${orderId}`}
          order={details.order}
          details={details}
          workspaceId={workspaceId}
          isPanel={isPanel}
          onClose={onClose}
        />
      ) : (
        <>
          {details.isLoading ? <OrderSkeleton /> : <OrderNotFound error={details.error} onRetry={details.reload} />}
          {isPanel && <PanelFooter orderId={orderId} onClose={onClose} />}
        </>
      )}
    </div>
  )
}
