/*
 * Reads the pending appointments of the selected workspace and offers their count, the list, a
 * loading flag and an error text. The read runs again when visits change or the user returns. Both
 * triggers and the caller share one refresh function, which does nothing once the workspace has
 * refused access.
 */
import { useCallback, useEffect } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { onReturn } from '@/core/on-return'
import { useChanges } from '@/core/use-changes'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { VISITS } from '@/features/orders/visit-sources'
import { isRefusal } from '../access-refusal'
import { appointmentsApi } from '../appointments-api'
import { CALENDAR_LOAD_COPY } from './loading-copy'

const readPending = (workspaceId: string) =>
  appointmentsApi.getAppointmentsWithTotal(workspaceId, undefined, undefined, 'pending', {
    maxPages: 10,
    concurrency: 2,
  })

/** How many requests wait for the business. A failed read keeps the last count. */
export function useCalendarPendingCount() {
  const workspaceId = useWorkspaceId()
  const { status, data, error, reload } = useRead(readPending, workspaceId)
  const isRefused = isRefusal(error)
  const pendingAppointments = data?.appointments ?? []

  /** A workspace that refused is not asked again while it stays selected. */
  const refreshPendingAppointments = useCallback(async () => {
    if (!isRefused) await reload()
  }, [isRefused, reload])

  useChanges(VISITS, refreshPendingAppointments)
  // What onReturn gives back serves as the effect's cleanup, so a new refresh function replaces
  // the old one.
  useEffect(() => onReturn(refreshPendingAppointments), [refreshPendingAppointments])

  const fallback = isRefused ? CALENDAR_LOAD_COPY.noAccess : CALENDAR_LOAD_COPY.pendingFailed
  // The larger number wins: a total of 0 beside 3 loaded rows gives 3, a total of 250 beside 200
  // rows gives 250.
  return {
    pendingCount: Math.max(data?.total ?? 0, pendingAppointments.length),
    pendingAppointments,
    isPendingLoading: workspaceId !== null && status === 'loading',
    pendingError: status === 'failed' ? getErrorMessage(error, fallback) : null,
    refreshPendingAppointments,
  }
}
