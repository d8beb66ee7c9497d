import { SILENT } from '@/core/api/api-client'
import { sameJson } from '@/core/same-json'
import { hasTimesOf } from '../day-ranges'
import type { DayRange, WorkingHoursRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { openingKind, readOpeningRows } from './opening-rows'

export interface CopyResult {
  failures: number
  /** Weekdays that were left as they are, because they have several ranges of their own. */
  unchanged: number[]
}

/**
 * Copies one day's ranges to other weekdays. A weekday that a failed run left half filled looks like one with hours
 * of its own, so the copier remembers which it began to fill, and completes them when the same ranges come again.
 */
export function createHoursCopier(workspaceId: string) {
  const unfinished = new Map<number, DayRange[]>()

  /** Makes the rows of a weekday those of the source. Answers how many writes failed. */
  async function fill(dayOfWeek: number, rows: readonly WorkingHoursRange[], source: readonly DayRange[]) {
    const isThere = (range: DayRange) => rows.some((row) => row.isActive && hasTimesOf(row)(range))
    const spare = rows.filter((row) => !row.isActive || !source.some(hasTimesOf(row)))
    let failures = 0
    for (const range of source.filter((range) => !isThere(range))) {
      const row = spare.shift()
      const write = row
        ? workingHoursApi.updateWorkingHours(row.id, { ...range, isActive: true }, SILENT)
        : workingHoursApi.createWorkingHours({ ...openingKind(workspaceId), dayOfWeek, ...range }, SILENT)
      await write.catch(() => failures++)
    }
    return failures
  }

  /** Rejects only when the week cannot be read; a failed write is counted and the run goes on. */
  return async function copyHours(ranges: readonly DayRange[], weekdays: readonly number[]): Promise<CopyResult> {
    const source = ranges.map(({ startTime, endTime }) => ({ startTime, endTime }))
    const week = await readOpeningRows(workspaceId)
    const result: CopyResult = { failures: 0, unchanged: [] }

    for (const dayOfWeek of weekdays) {
      const rows = week.filter((row) => (row.dayOfWeek ?? 0) === dayOfWeek)
      if (rows.length > 1 && !sameJson(unfinished.get(dayOfWeek), source)) {
        result.unchanged.push(dayOfWeek)
        continue
      }
      unfinished.set(dayOfWeek, source)
      result.failures += await fill(dayOfWeek, rows, source)
    }

    if (result.failures === 0) unfinished.clear()
    return result
  }
}
