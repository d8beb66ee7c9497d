import { useEffect } from 'react'
import { SILENT } from '@/core/api/api-client'
import { useRead } from '@/core/use-read'
import { workingHoursApi } from '../working-hours-api'
import { onWorkingHoursChanged } from '../working-hours-bus'

export const WORKING_HOURS_PATH = '/settings/working-hours'

export const openingKind = (workspaceId: string) =>
  ({ entityType: 'workspace', entityId: workspaceId, format: 'allow', period: 'weekly' }) as const

/** Active or not; of the whole week when no weekday is given. Silent: the pages word every failure themselves. */
export async function readOpeningRows(workspaceId: string, dayOfWeek?: number) {
  const rows = await workingHoursApi.getWorkingHours({ ...openingKind(workspaceId), dayOfWeek }, SILENT)
  return rows.filter((row) => dayOfWeek === undefined || row.dayOfWeek === dayOfWeek)
}

/** Read at every mount and never cached: the editor deletes and updates by these ids. */
export function useOpeningRows(workspaceId: string, dayOfWeek?: number) {
  const { status, data: rows, reload, refresh } = useRead(readOpeningRows, workspaceId, dayOfWeek)
  // The assistant may change the week from beside it. A day's editor keeps the rows that its draft began from.
  useEffect(
    () => (dayOfWeek === undefined ? onWorkingHoursChanged(() => void refresh()) : undefined),
    [dayOfWeek, refresh],
  )
  return { rows, failed: status === 'failed', retry: reload }
}
