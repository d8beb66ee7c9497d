/*
 * Holds the state and rules of the order line form, for new and stored lines alike. The values
 * shown are built in layers: the stored line, then what was typed over it, then a staff member
 * filled in for a solo workspace. Submitting checks that result and writes it within save: a
 * stored line sends its changes, a new one goes through the intent with an idempotency key.
 */
import { useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { changedSince } from '@/core/changed-fields'
import { errorCodeOf } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import type { Service } from '@/features/services/service'
import { serviceStaffOptions } from '@/features/services/service-staff-options'
import { useOwnStaffId } from '@/features/services/use-own-staff-id'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import { toast } from '@/kit/feedback/toast'
import { readAmount } from '@/kit/format/numbers'
import { useFormPage } from '@/shell/base/use-form-page'
import { getOrderItemStaffName, isOrderTotalBelowPaidError, type OrderItem } from '../order'
import { orderPath } from '../order-paths'
import { ordersApi } from '../orders-api'
import { ORDER_ITEM_COPY } from '../orders-copy'
import { draftOf, type ItemDraft, lineOf } from './item-draft'
import { ITEM_EDITOR_COPY as COPY } from './item-editor-copy'
import { useIsSoloWorkspace } from './use-is-solo-workspace'

export interface ItemTarget {
  workspaceId: string
  orderId: string
  /** The line as it is stored; none while one is added. */
  item?: OrderItem
}

export function useItemForm({ workspaceId, orderId, item }: ItemTarget, services: Service[]) {
  const isSolo = useIsSoloWorkspace()
  const ownStaffId = useOwnStaffId()
  // Null until the first change, which is also what makes the form count as dirty.
  const [edited, setEdited] = useState<ItemDraft | null>(null)
  const intent = useIntent()
  // A colleague may have changed the rest meanwhile.
  const [changesIn] = useState(() => changedSince(draftOf(item)))
  const { busy, failure, setFailure, save, leave, sheet } = useFormPage({
    isDirty: edited !== null,
    exit: orderPath(orderId),
    failureText: (error) =>
      isOrderTotalBelowPaidError(errorCodeOf(error))
        ? ORDER_ITEM_COPY.belowPaid
        : getErrorMessage(error, item ? COPY.saveFailed : COPY.addFailed),
  })

  const typed = edited ?? draftOf(item)
  const service = services.find(({ id }) => id === typed.serviceId)
  const staffOptions = serviceStaffOptions(service, useWorkspaceMembers().activeMembers)
  // Who works alone has no staff row in which to mend a line that was booked for nobody in particular.
  const draft = isSolo && !typed.staffId ? { ...typed, staffId: staffOptions[0]?.id ?? '' } : typed

  // Builds on typed, not draft, so a filled-in staff id is not stored as if it had been chosen.
  // Two calls within one render would both start from the same typed and the later would win, so
  // related fields belong in one call.
  const change = (changes: Partial<ItemDraft>) => setEdited({ ...typed, ...changes })

  function pickService(picked: Service) {
    const staff = serviceStaffOptions(picked)
    // With options a and b, an own id of b gives b, an own id of c gives a, and no options give an
    // empty id.
    const { id: staffId = '' } = staff.find(({ id }) => id === ownStaffId) ?? staff[0] ?? {}
    // The service's price replaces a typed one.
    change({ serviceId: picked.id, price: readAmount(picked.estimatedPrice), staffId })
    setFailure(null)
  }

  function write() {
    const line = lineOf(draft)
    // If only the price went from 650000 to 600000, just the price is sent.
    if (item) return ordersApi.updateOrderItem(orderId, item.id, changesIn(line), workspaceId)
    // A new line leaves an empty note out, while the intent gets the line with the empty text, the
    // form in which draftOf reads a missing note.
    const added = { ...line, notes: line.notes || undefined }
    return intent.send(
      line,
      (idempotencyKey) => ordersApi.addOrderItem(orderId, added, workspaceId, { idempotencyKey }),
      {
        async read({ id }) {
          const { items } = await ordersApi.getOrderById(orderId, workspaceId)
          return items.find((one) => one.id === id)
        },
        valuesOf: draftOf,
        // This added is the stored line with its id and hides the payload of the same name above.
        update: (added, missing) => ordersApi.updateOrderItem(orderId, added.id, missing, workspaceId),
        fixed: ['serviceId'],
      },
    )
  }

  function submit() {
    // These checks run before save, so an incomplete line causes no request.
    if (!draft.serviceId) return setFailure(COPY.serviceMissing)
    if (!draft.staffId) return setFailure(isSolo ? COPY.soloUnassigned : COPY.staffMissing)
    void save(async () => {
      await write()
      toast.success(item ? COPY.saved : COPY.added)
    })
  }

  // A solo workspace may submit without a staff id, so that submit can explain the problem; there
  // is no staff row to point to it.
  return {
    draft,
    isSolo,
    serviceName: service?.name ?? item?.serviceName ?? '',
    staffName: staffOptions.find(({ id }) => id === draft.staffId)?.name ?? getOrderItemStaffName(item?.staff),
    staffOptions,
    leave,
    sheet,
    isReady: Boolean(draft.serviceId && (isSolo || draft.staffId) && draft.quantity >= 1),
    busy,
    failure,
    change,
    pickService,
    submit,
  }
}

export type ItemForm = ReturnType<typeof useItemForm>
