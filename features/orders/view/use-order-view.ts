import { useCallback, useMemo } from 'react'
import { tehranNow } from '@/core/dates/tehran'
import { readJalaliDateTime } from '@/core/dates/wire'
import { useNow } from '@/core/use-now'
import { useManagesDeposits } from '@/features/payments/use-manages-deposits'
import { getOrderCustomerName, type Order } from '../order'
import { hasAppointmentEnded } from '../rules/order-dates'
import { canCollectPayment, canIssueInvoice } from '../rules/order-payment-summary'
import { getOrderStage } from '../rules/order-stage'
import type { SettleResult } from '../settle/settle'
import { useSettleView } from '../settle/settle-view'
import { useSettleDone } from '../settle/use-settle-done'
import type { OrderDetails } from '../use-order-details'
import { stageActions } from './stage-actions'

const END_CHECK_MS = 30_000

export interface ShownOrder {
  order: Order
  details: OrderDetails
  workspaceId: string
}

/** What the view derives from a loaded order, with its close. */
export function useOrderView({ order, details, workspaceId }: ShownOrder) {
  const { appointment, deposit } = order
  const { reload } = details
  const managesDeposits = useManagesDeposits()
  const isSettling = useSettleView().hiddenIds.has(order.id) && order.isOpen

  const startTime = readJalaliDateTime(appointment?.startTime)
  // Once per answer: a button must not turn into another one just because a sheet was opened later.
  const stage = useMemo(
    () =>
      getOrderStage({
        status: appointment?.status ?? order.orderStatus,
        isOpen: order.isOpen,
        cancelReason: appointment?.cancelReason,
        startTime,
        depositStatus: deposit?.status,
      }),
    [order],
  )
  // The footer promises the close button for the end of the visit, and a reception desk leaves the view open.
  const now = useNow(stage.primary === 'arrived' || stage.primary === 'close' ? END_CHECK_MS : null)
  const ended = hasAppointmentEnded(readJalaliDateTime(appointment?.endTime), tehranNow(now))
  // A voided invoice has paid nothing: the wizard issues its successor.
  const canCollect = canIssueInvoice(details.invoice) || canCollectPayment(details.invoice)
  const mayAct = appointment !== null && !isSettling

  const settleDone = useSettleDone(
    useCallback(
      ({ type, orderId }: SettleResult) => {
        if (orderId === order.id && type !== 'undone') void reload()
      },
      [order.id, reload],
    ),
  )
  const customerName = getOrderCustomerName(order)

  return {
    order,
    workspaceId,
    stage,
    startTime,
    customerName,
    managesDeposits,
    isFinished: stage.key === 'closed' || stage.key === 'cancelled',
    isEditable: stage.canEdit && order.isOpen,
    footerActions: mayAct
      ? stageActions({ stage, depositStatus: deposit?.status, managesDeposits, ended, canCollect })
      : [],
    closesLater: mayAct && stage.primary === 'close' && !ended,
    collectsInHeader: mayAct && stage.primary === 'arrived' && ended,
    /** After a change made here: until the order is there again, its buttons wait. */
    reload,
    isReloading: details.isReloading,
    close: () => settleDone({ id: order.id, customerName }),
  }
}

export type OrderViewModel = ReturnType<typeof useOrderView>
