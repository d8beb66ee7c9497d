import { SILENT } from '@/core/api/api-client'
import { orAsStored } from '@/core/lost-answers'
import { hasTimesOf } from '../day-ranges'
import type { WorkingHoursRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { type DayDraft, type EditedRange, rangeErrors } from './day-draft'
import { openingKind, readOpeningRows } from './opening-rows'

/** What is still to be written. Rows go last: a save that breaks off leaves a day too long rather than closed. */
export interface DayPlan {
  updates: { id: string; patch: Parameters<typeof workingHoursApi.updateWorkingHours>[1] }[]
  creations: EditedRange[]
  removals: WorkingHoursRange[]
}

const ENDS = ['startTime', 'endTime'] as const

const isDone = ({ updates, creations, removals }: DayPlan) => updates.length + creations.length + removals.length === 0

/**
 * Plans from what the server holds now, so it knows neither lost answers nor half-done saves: what they wrote is there.
 * A colleague may have changed the day since it was loaded. What this form has not touched stays as she left it, unless
 * the two do not fit together or would leave no hours; then the day becomes what this form shows.
 */
export function createDayPlanner(loaded: readonly WorkingHoursRange[]) {
  /** The ends of loaded ranges that this form has moved, also if it has moved them back since. */
  const touched = new Set<string>()
  const written: EditedRange[] = []
  const isOurs = (row: WorkingHoursRange) => loaded.some(({ id }) => id === row.id) || written.some(hasTimesOf(row))

  function noteMoves(range: EditedRange) {
    const before = loaded.find(({ id }) => id === range.id)
    if (!before) return
    for (const end of ENDS) if (!before.isActive || before[end].slice(0, 5) !== range[end]) touched.add(range.id + end)
  }

  return function planDay(rows: readonly WorkingHoursRange[], { open, ranges }: DayDraft): DayPlan {
    const active = rows.filter(({ isActive }) => isActive)
    if (!open) {
      for (const { id } of active) for (const end of ENDS) touched.add(id + end)
      const updates = active.map(({ id }) => ({ id, patch: { isActive: false } }))
      return { updates, creations: [], removals: [] }
    }
    ranges.forEach(noteMoves)

    const unshown = rows.filter(({ id }) => !ranges.some((range) => range.id === id))
    /** Its own row; or the one that was made for it, after a lost answer. */
    const rowOf = (range: EditedRange) =>
      rows.find(({ id }) => id === range.id) ?? unshown.find((row) => row.isActive && hasTimesOf(row)(range))
    /** The end that this form has not moved is where the colleague has left it. */
    function withStoredEnds({ ...range }: EditedRange) {
      const row = active.find(({ id }) => id === range.id)
      for (const end of ENDS) if (row && !touched.has(row.id + end)) range[end] = row[end].slice(0, 5)
      return range
    }

    const changed = ranges
      .filter((range) => !range.id || written.includes(range) || ENDS.some((end) => touched.has(range.id + end)))
      .map(withStoredEnds)
    const isKept = (row: WorkingHoursRange) =>
      !changed.some((range) => rowOf(range) === row) && !(unshown.includes(row) && isOurs(row))
    const together = [...changed, ...active.filter(isKept)]
    const fits = active.length > 0 && together.length > 0 && !rangeErrors(together).some(Boolean)

    const wanted = fits ? changed : ranges
    const held = wanted.map(rowOf)
    const plan: DayPlan = {
      updates: wanted.flatMap((range, index) => {
        const row = held[index]
        if (!row || (row.isActive && hasTimesOf(row)(range))) return []
        return { id: row.id, patch: { startTime: range.startTime, endTime: range.endTime, isActive: true } }
      }),
      creations: wanted.filter((_, index) => !held[index]),
      removals: unshown.filter((row) => !held.includes(row) && (!row.isActive || !fits || isOurs(row))),
    }
    written.push(...plan.creations)
    return plan
  }
}

/** Saves one weekday, row by row. */
export function createDaySaver(workspaceId: string, dayOfWeek: number, loaded: readonly WorkingHoursRange[]) {
  const planDay = createDayPlanner(loaded)

  async function carryOut({ updates, creations, removals }: DayPlan) {
    for (const { id, patch } of updates) await workingHoursApi.updateWorkingHours(id, patch, SILENT)
    for (const { startTime, endTime } of creations) {
      const row = { ...openingKind(workspaceId), dayOfWeek, startTime, endTime }
      await workingHoursApi.createWorkingHours(row, SILENT)
    }
    for (const { id } of removals) await workingHoursApi.deleteWorkingHours(id)
    return true
  }

  return async function saveDay(draft: DayDraft) {
    const plan = async () => planDay(await readOpeningRows(workspaceId, dayOfWeek), draft)
    await orAsStored(carryOut(await plan()), async () => isDone(await plan()))
  }
}
