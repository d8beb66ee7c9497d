import { useCallback, useEffect, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { latest } from '@/core/latest'
import type { WorkspaceMember } from '@/features/team/workspace-member'
import { workspaceMembersApi } from '@/features/team/workspace-members-api'
import { SERVICE_STAFF_COPY } from '../services-copy'
import { useStaffServiceStore } from '../staff-service-store'

interface StaffChoice {
  status: 'loading' | 'error' | 'ready' | 'saving'
  members: WorkspaceMember[]
  /** In the order they were chosen. */
  selectedIds: string[]
  message: string | null
}

const LOADING: StaffChoice = { status: 'loading', members: [], selectedIds: [], message: null }
const FAILED: StaffChoice = { ...LOADING, status: 'error' }

async function readChoice(workspaceId: string, serviceId: string): Promise<StaffChoice> {
  const [members] = await Promise.all([
    workspaceMembersApi.getWorkspaceStaff(workspaceId),
    useStaffServiceStore.getState().fetchByService(workspaceId, serviceId, { activeOnly: true }),
  ])
  const { error, byServiceId } = useStaffServiceStore.getState()
  const rows = byServiceId[serviceId]
  if (error || !rows) return FAILED
  return { status: 'ready', members, selectedIds: rows.map((row) => row.userId), message: null }
}

/** Who performs a service, read anew at every opening of the dialog. */
export function useServiceStaff(open: boolean, workspaceId: string, serviceId: string) {
  const [choice, setChoice] = useState(LOADING)
  const [loads] = useState(latest)

  // At the opening and not at the closing, so that the rows stay while the dialog slides away.
  const [wasOpen, setWasOpen] = useState(open)
  if (wasOpen !== open) {
    setWasOpen(open)
    if (open) setChoice(LOADING)
  }

  const load = useCallback(async () => {
    const isLatest = loads.begin()
    setChoice(LOADING)
    const loaded = await readChoice(workspaceId, serviceId).catch(() => FAILED)
    if (isLatest()) setChoice(loaded)
  }, [loads, workspaceId, serviceId])

  useEffect(() => {
    if (open) void load()
    return loads.cancel
  }, [open, load, loads])

  function toggle(memberId: string) {
    setChoice(({ selectedIds, ...rest }) => ({
      ...rest,
      selectedIds: selectedIds.includes(memberId)
        ? selectedIds.filter((id) => id !== memberId)
        : [...selectedIds, memberId],
    }))
  }

  /** True when the server holds the whole selection. */
  async function save(): Promise<boolean> {
    if (choice.status !== 'ready') return false
    const isLatest = loads.begin()
    setChoice({ ...choice, status: 'saving', message: null })
    const message = await useStaffServiceStore
      .getState()
      .bulkAssign(workspaceId, serviceId, choice.selectedIds)
      .then(
        ({ failed }) => (failed > 0 ? SERVICE_STAFF_COPY.partlySaved(failed) : null),
        (error) => getErrorMessage(error, SERVICE_STAFF_COPY.saveFailed),
      )
    if (isLatest()) setChoice({ ...choice, message })
    return message === null
  }

  return { ...choice, load, toggle, save }
}
