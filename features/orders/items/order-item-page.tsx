/*
 * Serves both adding a line to an order and editing a stored one, as told by the order and item
 * parameters of the address. The outer component settles which case it is and shows loading or
 * failure until a stored line is found. The inner editor then owns the form and switches between
 * choosing a service and filling in the fields.
 */
import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useQuery, useRouter } from '@/core/router'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useServices } from '@/features/services/use-services'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { FlowPage } from '@/shell/base/flow-page'
import { useFormExit } from '@/shell/base/use-form-exit'
import { orderPath } from '../order-paths'
import { ordersApi } from '../orders-api'
import { ORDER_ITEM_COPY } from '../orders-copy'
import { ITEM_EDITOR_COPY as COPY } from './item-editor-copy'
import { ItemFields } from './item-fields'
import { ServiceChoices } from './service-choices'
import { type ItemTarget, useItemForm } from './use-item-form'

const CALENDAR_PATH = '/calendar'

export function OrderItemPage() {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const query = useQuery()
  const orderId = query.get('order') ?? ''
  const itemId = query.get('item')
  const hasOrder = orderId !== '' && workspaceId !== null
  const leave = useFormExit(hasOrder ? orderPath(orderId) : CALENDAR_PATH)
  // The order is asked for only when a line is edited; a new line needs nothing from it.
  const order = useRead(ordersApi.getOrderDetails, hasOrder && itemId ? orderId : null, workspaceId)
  const title = itemId ? ORDER_ITEM_COPY.edit : ORDER_ITEM_COPY.add

  const item = order.data?.items.find(({ id }) => id === itemId)
  // A new line passes at once, a stored one only when it has been found in the order. The key
  // mounts a fresh editor when the workspace or the address changes, so a draft is not carried
  // over to another line.
  if (hasOrder && (item || !itemId)) {
    return <ItemEditor key={`${workspaceId}?${query}`} title={title} target={{ workspaceId, orderId, item }} />
  }

  // The last branch covers two cases: the read failed, or it succeeded and the order has no line
  // with this id.
  return (
    <FlowPage title={title} onBack={leave}>
      {!hasOrder ? (
        <ErrorState title={COPY.noOrder} body={COPY.noOrderHint} onRetry={() => router.replace(CALENDAR_PATH)} />
      ) : order.status === 'loading' ? (
        <FormSkeleton label={COPY.loading} />
      ) : (
        <ErrorState
          title={COPY.loadFailed}
          body={order.status === 'failed' ? getErrorMessage(order.error, COPY.loadFailedHint) : COPY.noItem}
          onRetry={order.reload}
        />
      )}
    </FlowPage>
  )
}

function ItemEditor({ title, target }: { title: string; target: ItemTarget }) {
  const isNew = !target.item
  const catalogue = useServices()
  const form = useItemForm(target, catalogue.services)
  // A new line starts at the list of services. A stored one starts at its fields and cannot reach
  // the list, as it gets no onChangeService.
  const [isPicking, setPicking] = useState(isNew)

  return (
    <FlowPage title={title} onBack={() => form.leave()}>
      {isPicking ? (
        <ServiceChoices
          {...catalogue}
          onPick={(service) => {
            // The form lives above both views, so going back to the list and picking again keeps
            // the quantity and note already entered.
            form.pickService(service)
            setPicking(false)
          }}
        />
      ) : (
        <ItemFields
          form={form}
          saveLabel={isNew ? ORDER_ITEM_COPY.add : COPY.save}
          onChangeService={isNew ? () => setPicking(true) : undefined}
        />
      )}
      {form.sheet}
    </FlowPage>
  )
}
