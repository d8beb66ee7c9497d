/*
 * Lays out a loaded order as a stack of cards and keeps one piece of state of its own, the refund
 * that is being asked about. The view model from useOrderView feeds useStatusChanges, and both go
 * on to the stage buttons and the status sheets, so a button in the footer and the sheet that it
 * opens share one state. Services, credit and refunds call view.reload once they have changed
 * something. Panel and page show the same cards and differ in header, menu and footer.
 */
import { useState } from 'react'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { OrderCreditCard } from '@/features/automations/order-credit-card'
import { Button } from '@/kit/actions/button'
import { DetailFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import { type AskedRefund, DepositRefundSheet } from './deposit-refund-sheet'
import { MoreMenu } from './more-menu'
import { OrderActivityHistory } from './order-activity-history'
import { OrderDayTimeline } from './order-day-timeline'
import { OrderDepositCard } from './order-deposit-card'
import { OrderHeader } from './order-header'
import { CustomerNote, StaffNotes } from './order-notes'
import { OrderPayments } from './order-payments'
import { OrderServices } from './order-services'
import { VIEW_COPY } from './order-view-copy'
import { PanelFooter } from './panel-footer'
import { StageButtons } from './stage-buttons'
import { StatusSheets } from './status-sheets'
import { type ShownOrder, useOrderView } from './use-order-view'
import { useStatusChanges } from './use-status-changes'

interface LoadedOrderProps extends ShownOrder {
  isPanel: boolean
  /**
   * Handed on to the panel's footer alone, so the page can leave it out.
   */
  onClose?: () => void
}

/**
 * The props besides isPanel and onClose stay together as one object, because useOrderView takes
 * them whole.
 */
export function LoadedOrder({ isPanel, onClose, ...shown }: LoadedOrderProps) {
  const { order, workspaceId, details } = shown
  const { appointment, deposit } = order
  const view = useOrderView(shown)
  // Shared by the menu and the sheets: the menu sets the sheet to 'cancel' and StatusSheets shows
  // it. Both need an appointment, so the menu cannot ask for a sheet that is not mounted.
  const changes = useStatusChanges(view)
  const { isOwner } = useWorkspaceAccess()
  // Null means that the sheet is closed. Otherwise it holds the deposit object from the moment of
  // the tap, not the one that a later reload brings.
  const [refund, setRefund] = useState<AskedRefund | null>(null)
  // The held value decides whether the sheet is mounted, refund itself whether it is open. So the
  // sheet can stay mounted with its last texts after refund has turned null.
  const shownRefund = useHeldWhileClosed(refund !== null, refund)
  // False when the stage offers no action. The page then leaves out its footer and the spacer,
  // while the panel keeps its footer without stage buttons.
  const buttons = view.footerActions.length > 0 && <StageButtons view={view} changes={changes} />

  return (
    <>
      <OrderHeader
        view={view}
        isPanel={isPanel}
        menu={<MoreMenu view={view} isPanel={isPanel} onCancel={() => changes.setSheet('cancel')} />}
      />
      <CustomerNote order={order} />
      {deposit && (
        <OrderDepositCard
          deposit={deposit}
          orderId={order.id}
          canManage={view.managesDeposits}
          onRefund={(mode) => setRefund({ mode, deposit })}
        />
      )}
      <OrderServices order={order} isEditable={view.isEditable} onChanged={view.reload} />
      {appointment && !view.isFinished && (
        <OrderDayTimeline
          workspaceId={workspaceId}
          appointmentId={appointment.id}
          startTime={appointment.startTime}
          endTime={appointment.endTime}
          status={appointment.status}
          staffIds={order.items.flatMap(({ staffId }) => staffId || [])}
        />
      )}
      {order.creditApplication && (
        <OrderCreditCard order={order} workspaceId={workspaceId} isOwner={isOwner} onChanged={view.reload} />
      )}
      {details.invoice && <OrderPayments order={order} invoice={details.invoice} />}
      <StaffNotes order={order} workspaceId={workspaceId} isEditable={view.isEditable} />
      {order.activity && <OrderActivityHistory events={order.activity} />}

      {details.error && (
        <Button
          type="button"
          variant="destructive"
          className="h-auto min-h-11 whitespace-normal py-2 text-body-sm"
          onClick={details.reload}
        >
          {VIEW_COPY.reloadFailed(details.error)}
        </Button>
      )}
      {isPanel && (
        <PanelFooter orderId={order.id} onClose={onClose}>
          {buttons}
        </PanelFooter>
      )}
      {!isPanel && buttons && (
        <>
          <StickyFooterSpacer className={view.closesLater ? 'h-8 large-text:h-20' : 'h-0'} />
          <DetailFooter>{buttons}</DetailFooter>
        </>
      )}

      {appointment && <StatusSheets view={view} changes={changes} />}
      {shownRefund && (
        <DepositRefundSheet
          {...shownRefund}
          open={refund !== null}
          onOpenChange={(open) => !open && setRefund(null)}
          workspaceId={workspaceId}
          customerName={view.customerName}
          onDone={view.reload}
        />
      )}
    </>
  )
}
