/*
 * Asks before a line is deleted from an order, deletes it, and has the caller read the order
 * again. Whether the sheet is open follows from the item prop alone, so the caller opens it by
 * passing a line and must clear that line in onClose. A failure without an answer also triggers
 * the reading, but leaves the closing to the caller's new data.
 */
import { errorCodeOf } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { isUnanswered } from '@/core/lost-answers'
import { toast } from '@/kit/feedback/toast'
import { NamedSentence } from '@/kit/format/named-sentence'
import { ConfirmSheet, type ConfirmSheetProps } from '@/kit/overlays/confirm-sheet'
import { useSave } from '@/shell/base/use-save'
import { isOrderTotalBelowPaidError, type Order, type OrderItem } from '../order'
import { ordersApi } from '../orders-api'
import { ORDER_ITEM_COPY as COPY } from '../orders-copy'

interface RemoveOrderItemSheetProps extends Pick<ConfirmSheetProps, 'finalFocus'> {
  order: Pick<Order, 'id' | 'workspaceId'>
  /** Null while the sheet is closed. */
  item: OrderItem | null
  /** Says that the rest would cost less than has been paid. */
  belowPaidText?: string
  onClose: () => void
  /** Reads the order again: the line is gone, or may be. */
  onRemoved: () => void
}

export function RemoveOrderItemSheet({
  order,
  item,
  belowPaidText = COPY.belowPaid,
  finalFocus,
  onClose,
  onRemoved,
}: RemoveOrderItemSheetProps) {
  const { busy, save } = useSave({
    toastText: (error) =>
      isOrderTotalBelowPaidError(errorCodeOf(error)) ? belowPaidText : getErrorMessage(error, COPY.removeFailed),
    onFailure(error) {
      // Perhaps only the answer was lost.
      if (isUnanswered(error)) onRemoved()
    },
  })

  async function remove() {
    // A falsy result from save ends the removal here: no success message, and the sheet stays open
    // for another try.
    if (!item || !(await save(() => ordersApi.deleteOrderItem(order.id, item.id, order.workspaceId)))) return
    toast.success(COPY.removed)
    onClose()
    onRemoved()
  }

  // Only closing is passed on, since opening is done through item.
  return (
    <ConfirmSheet
      destructive
      open={item !== null}
      onOpenChange={(open) => open || onClose()}
      title={<NamedSentence sentence={COPY.removeQuestion} name={item?.serviceName ?? ''} />}
      description={COPY.removeHint}
      confirmLabel={busy ? COPY.removing : COPY.remove}
      pending={busy}
      finalFocus={finalFocus}
      onConfirm={remove}
    />
  )
}
