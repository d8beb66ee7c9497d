import { useEffect, useState } from 'react'
import type { WorkingHoursRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'

export const WORKING_HOURS_PATH = '/settings/working-hours'

/** The opening-hours pages word every failure themselves. */
export const SILENT = { _silent: true }

export const openingKind = (workspaceId: string) =>
  ({ entityType: 'workspace', entityId: workspaceId, format: 'allow', period: 'weekly' }) as const

/** Active or not; of the whole week when no weekday is given. */
export async function readOpeningRows(workspaceId: string, dayOfWeek?: number) {
  const rows = await workingHoursApi.getWorkingHours({ ...openingKind(workspaceId), dayOfWeek }, SILENT)
  return rows.filter((row) => dayOfWeek === undefined || row.dayOfWeek === dayOfWeek)
}

/** Read at every mount and never cached: the editor deletes and updates by these ids. Key the caller by both arguments. */
export function useOpeningRows(workspaceId: string, dayOfWeek?: number) {
  const [rows, setRows] = useState<WorkingHoursRange[]>()
  const [failed, setFailed] = useState(false)

  useEffect(() => {
    if (failed) return
    let wanted = true
    readOpeningRows(workspaceId, dayOfWeek).then(
      (answer) => wanted && setRows(answer),
      () => wanted && setFailed(true),
    )
    return () => {
      wanted = false
    }
  }, [workspaceId, dayOfWeek, failed])

  return { rows, failed, retry: () => setFailed(false) }
}
