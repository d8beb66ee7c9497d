import { SILENT } from '@/core/api/api-client'
import { useLiveRead } from '@/core/use-changes'
import { workingHoursApi } from '../working-hours-api'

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
  // A day's editor keeps the rows that its draft began from.
  const sources = dayOfWeek === undefined ? ['working-hours'] : null
  const { status, data: rows, reload } = useLiveRead(sources, readOpeningRows, workspaceId, dayOfWeek)
  return { rows, failed: status === 'failed', retry: reload }
}
