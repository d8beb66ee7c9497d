import { SILENT } from '@/core/api/api-client'
import type { WorkingHoursRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import type { DayDraft } from './day-draft'
import { openingKind, readOpeningRows } from './opening-rows'

/** Must write the id into its range at once: a later step may fail. */
type OnCreated = (key: string, id: string) => void

/**
 * A weekday is saved row by row. A write that failed may still have been stored, so the save after a failure first
 * asks the server what it holds, and goes on from there whatever has been edited in between.
 */
export function createDaySaver(workspaceId: string, dayOfWeek: number, loaded: readonly WorkingHoursRange[]) {
  let isUntouched = true

  async function close(rows: readonly WorkingHoursRange[]) {
    for (const { id, isActive } of rows) {
      if (isActive) await workingHoursApi.updateWorkingHours(id, { isActive: false }, SILENT)
    }
  }

  async function open(rows: readonly WorkingHoursRange[], { ranges }: DayDraft, onCreated: OnCreated) {
    for (const { id } of rows) {
      if (!ranges.some((range) => range.id === id)) await workingHoursApi.deleteWorkingHours(id)
    }
    for (const { id, key, startTime, endTime } of ranges) {
      if (id && rows.some((row) => row.id === id)) {
        await workingHoursApi.updateWorkingHours(id, { startTime, endTime, isActive: true }, SILENT)
      } else {
        const row = { ...openingKind(workspaceId), dayOfWeek, startTime, endTime }
        onCreated(key, (await workingHoursApi.createWorkingHours(row, SILENT)).id)
      }
    }
  }

  return async function saveDay(draft: DayDraft, onCreated: OnCreated) {
    const rows = isUntouched ? loaded : await readOpeningRows(workspaceId, dayOfWeek)
    isUntouched = false
    await (draft.open ? open(rows, draft, onCreated) : close(rows))
  }
}
