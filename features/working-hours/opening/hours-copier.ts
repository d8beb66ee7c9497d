import { SILENT } from '@/core/api/api-client'
import { sameJson } from '@/core/same-json'
import type { DayRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { openingKind, readOpeningRows } from './opening-rows'

export interface CopyResult {
  failures: number
  /** Weekdays that were left as they are, because one side has several ranges. */
  unchanged: number[]
}

const timesOf = ({ startTime, endTime }: DayRange) => ({
  startTime: startTime.slice(0, 5),
  endTime: endTime.slice(0, 5),
})

/**
 * Copies one day's ranges to other weekdays. A weekday that a failed run left half filled looks like one with hours
 * of its own, so the copier remembers which it began to fill, and completes them when the same ranges come again.
 */
export function createHoursCopier(workspaceId: string) {
  const unfinished = new Map<number, DayRange[]>()

  /** Rejects only when the week cannot be read; a failed write is counted and the run goes on. */
  return async function copyHours(ranges: readonly DayRange[], weekdays: readonly number[]): Promise<CopyResult> {
    const source = ranges.map(timesOf)
    const week = await readOpeningRows(workspaceId)
    const ofSeveralRows: number[] = []
    const ofOneRow: number[] = []
    let failures = 0
    const countFailure = () => void failures++

    for (const dayOfWeek of weekdays) {
      const rows = week.filter((row) => (row.dayOfWeek ?? 0) === dayOfWeek)
      const [onlyRow] = rows
      if (!onlyRow || sameJson(unfinished.get(dayOfWeek), source)) {
        unfinished.set(dayOfWeek, source)
        for (const range of source.filter((range) => !rows.some((row) => sameJson(timesOf(row), range)))) {
          const row = { ...openingKind(workspaceId), dayOfWeek, ...range }
          await workingHoursApi.createWorkingHours(row, SILENT).catch(countFailure)
        }
      } else if (rows.length > 1) ofSeveralRows.push(dayOfWeek)
      else if (source.length > 1) ofOneRow.push(dayOfWeek)
      else
        await workingHoursApi
          .updateWorkingHours(onlyRow.id, { ...source[0], isActive: true }, SILENT)
          .catch(countFailure)
    }

    if (failures === 0) for (const dayOfWeek of weekdays) unfinished.delete(dayOfWeek)
    return { failures, unchanged: [...ofSeveralRows, ...ofOneRow] }
  }
}
