/*
 * Holds the state of choosing who performs a service: the members, the selection and its saving.
 * Each opening becomes a new `Opening` object, which drives a fresh read of members and
 * assignments; the assigned ids then seed a working copy that `toggle` edits. `saveSelection`
 * hands that copy to the staff-service store, together with the ids touched since the opening.
 */
import { useState } from 'react'
import { sameJson } from '@/core/same-json'
import { useRead } from '@/core/use-read'
import { workspaceMembersApi } from '@/features/team/workspace-members-api'
import { useOpeningOrder } from '@/kit/overlays/opening-order'
import { useWorkingCopy } from '@/shell/base/sheets/use-working-copy'
import { useSave } from '@/shell/base/use-save'
import { SERVICE_STAFF_COPY } from '../services-copy'
import { useStaffServiceStore } from '../staff-service-store'

interface Opening {
  order: number
  workspaceId: string
  serviceId: string
}

/**
 * The members come back from their request directly, but the assignments arrive through the store,
 * so the second result is not taken from `Promise.all`.
 */
async function readChoice({ workspaceId, serviceId }: Opening) {
  const [members] = await Promise.all([
    workspaceMembersApi.getWorkspaceStaff(workspaceId),
    useStaffServiceStore.getState().fetchByService(workspaceId, serviceId, { activeOnly: true }),
  ])
  // The state is taken again after the wait, because an earlier snapshot would not hold the
  // fetched rows. An error kept in the store is turned into a throw here, so that the read fails
  // as a whole.
  const { error, byServiceId } = useStaffServiceStore.getState()
  const rows = byServiceId[serviceId]
  if (error || !rows) throw new Error(SERVICE_STAFF_COPY.loadFailed)
  return { members, assignedIds: rows.map((row) => row.userId) }
}

/** Who performs a service, read anew at every opening of the dialog. */
export function useServiceStaff(open: boolean, workspaceId: string, serviceId: string) {
  const { busy, failure, setFailure, save } = useSave({ failureText: SERVICE_STAFF_COPY.saveFailed })

  // Kept after the closing, so that the rows stay while the dialog slides away.
  const [opening, setOpening] = useState<Opening | null>(null)
  const [touchedIds, setTouchedIds] = useState<string[]>([])
  const order = useOpeningOrder(open)
  // State is set during rendering, which makes React render again before the children do. The
  // comparison stops the loop: on the next pass `opening` equals the new values.
  if (order && !sameJson(opening, { order, workspaceId, serviceId })) {
    setOpening({ order, workspaceId, serviceId })
    setTouchedIds([])
    setFailure(null)
  }

  const { status, data, reload } = useRead(readChoice, opening)
  // In the order they were chosen.
  const [selectedIds, setSelectedIds] = useWorkingCopy(open, data?.assignedIds ?? [])

  function toggle(memberId: string) {
    // An id is added at each toggle, even one that undoes the last. Toggling "a" twice in ["a",
    // "b"] leaves ["b", "a"] chosen and "a" touched twice.
    setTouchedIds((ids) => [...ids, memberId])
    setSelectedIds((ids) => (ids.includes(memberId) ? ids.filter((id) => id !== memberId) : [...ids, memberId]))
  }

  /** True when the server holds the whole selection. */
  const saveSelection = () =>
    save(async () => {
      // Before the read has loaded, the selection may be just the `[]` fallback, which must not be
      // saved as a choice.
      if (status !== 'loaded') return false
      const { bulkAssign } = useStaffServiceStore.getState()
      const { failed } = await bulkAssign(workspaceId, serviceId, selectedIds, touchedIds)
      if (failed > 0) setFailure(SERVICE_STAFF_COPY.partlySaved(failed))
      return failed === 0
    })

  return { status, members: data?.members ?? [], selectedIds, saving: busy, failure, reload, toggle, saveSelection }
}
