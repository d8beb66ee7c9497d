import { useState } from 'react'
import { statusOf } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { sendWaitingWrites } from '@/device/offline-writes'
import { appointmentsApi } from '@/features/calendar/appointments-api'
import { useSave } from '@/shell/base/use-save'
import type { Order } from '../order'
import { ordersApi } from '../orders-api'
import { saveOrderNote } from '../view/order-note'
import { CLOSE_STEP_COPY as COPY } from './completion-copy'
import type { CompletionWizard } from './use-order-completion-wizard'

/** The general text of a broken server would not say that the order is still open. */
const failureText = (error: unknown) =>
  (statusOf(error) ?? 0) >= 500 ? COPY.closeFailed : getErrorMessage(error, COPY.closeFailed)

/** The last step's note and its three writes. The note outlives a look at an earlier step. */
export function useOrderClosing({ order, workspaceId, setOrder, loadData }: CompletionWizard, onClosed: () => void) {
  const storedNote = order?.notes ?? ''
  /** With the notes that it was typed over. It stands until it is stored, whatever a colleague writes meanwhile. */
  const [typed, setTyped] = useState<{ text: string; seen: string[] } | null>(null)
  const note = typed?.text ?? storedNote
  const { busy, save } = useSave({
    onSaved: onClosed,
    toastText: failureText,
    toastId: 'order-close-err',
    // A colleague has changed the price or the payments: what is on screen is no longer so.
    onFailure: (error) => statusOf(error) === 409 && void loadData(),
  })

  // Each write that succeeds goes into the order on screen, so that a second try takes up where this one failed.
  async function writeAll(stored: Order) {
    const { id, appointment } = stored
    const noted = { ...stored }
    if (typed && typed.text !== storedNote) {
      noted.notes = await saveOrderNote(id, workspaceId, typed.text, typed.seen)
      setOrder(noted)
      setTyped(null)
    }
    if (appointment && appointment.status !== 'completed' && appointment.status !== 'cancelled') {
      await appointmentsApi.updateAppointmentStatus(workspaceId, appointment.id, 'completed')
      setOrder({ ...noted, appointment: { ...appointment, status: 'completed' } })
    }
    // Without a network the visit's end waits on the phone, and the server closes no order whose visit goes on.
    if (appointment) await sendWaitingWrites(appointment.id)
    await ordersApi.closeOrder(id, workspaceId, { silent: true })
  }

  return {
    note,
    setNote: (text: string) => setTyped((before) => ({ text, seen: before?.seen ?? [storedNote] })),
    isClosing: busy,
    close() {
      if (order) void save(() => writeAll(order))
    },
  }
}

export type OrderClosing = ReturnType<typeof useOrderClosing>
