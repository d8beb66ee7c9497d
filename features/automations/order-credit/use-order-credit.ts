import { reasonOr } from '@/core/api/tell-failure'
import { useRead } from '@/core/use-read'
import type { Order } from '@/features/orders/order'
import { toast } from '@/kit/feedback/toast'
import { useSave } from '@/shell/base/use-save'
import { type CreditChoice, getChoiceBody } from '../credit-choice'
import { customerCreditsApi } from '../customer-credits-api'
import { ORDER_CREDIT_COPY } from './order-credit-copy'

export interface OrderCreditTarget {
  order: Pick<Order, 'id' | 'customerId' | 'isOpen' | 'creditApplication'>
  workspaceId: string
  /** Reloads the order. Given its promise, the card takes no tap until the new order is there. */
  onChanged: () => unknown
}

/** What the customer could spend on an order, and the two writes. The options are read only while `isChoosing`. */
export function useOrderCredit({ order, workspaceId, onChanged }: OrderCreditTarget, isChoosing: boolean) {
  const { id: orderId, customerId } = order
  // Never cached: what a credit takes off changes with every line of the order.
  const options = useRead(
    customerCreditsApi.getOptions,
    workspaceId,
    isChoosing && customerId ? { customerId, orderId } : null,
  )
  // The server's sentence says what stands in the way.
  const { busy, save } = useSave({ toastText: reasonOr(ORDER_CREDIT_COPY.failed) })

  const change = (write: () => Promise<unknown>, onDone: () => void) =>
    save(async () => {
      try {
        await write()
      } catch (error) {
        // A colleague was first, or only the answer was lost: the total on screen is no longer what the customer owes.
        void onChanged()
        throw error
      }
      onDone()
      await onChanged()
    })

  function attach(choice: CreditChoice, onAttached?: () => void) {
    const body = getChoiceBody(choice)
    if (!body) return
    void change(
      () => customerCreditsApi.attachToOrder(workspaceId, orderId, body),
      () => {
        toast.success(ORDER_CREDIT_COPY.attached)
        onAttached?.()
      },
    )
  }

  function detach() {
    void change(
      () => customerCreditsApi.detachFromOrder(workspaceId, orderId),
      () => toast.success(ORDER_CREDIT_COPY.detached),
    )
  }

  return { options, busy, attach, detach }
}

export type OrderCredit = ReturnType<typeof useOrderCredit>
