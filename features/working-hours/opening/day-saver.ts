import { createIntent, withIdempotencyKey } from '@/core/api/idempotency'
import { statusOf } from '@/core/errors/app-error'
import type { WorkingHoursRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import type { DayDraft, EditedRange } from './day-draft'
import { openingKind, SILENT } from './opening-rows'

/**
 * A weekday is saved row by row. The saver keeps count of what the server holds, so that after a failure the next
 * save goes on from there, whatever has been edited in between.
 */
export function createDaySaver(workspaceId: string, dayOfWeek: number, loaded: readonly WorkingHoursRange[]) {
  /** By row id: whether the row may be switched on. A write whose answer was lost may well have been stored. */
  const rows = new Map(loaded.map(({ id, isActive }) => [id, isActive]))
  const creation = createIntent()

  async function remove(id: string) {
    await workingHoursApi.deleteWorkingHours(id, SILENT).catch((error) => {
      if (statusOf(error) !== 404) throw error
    })
    rows.delete(id)
  }

  async function create({ startTime, endTime }: EditedRange) {
    const row = { ...openingKind(workspaceId), dayOfWeek, startTime, endTime }
    const { id } = await creation.send(row, (key) =>
      workingHoursApi.createWorkingHours(row, withIdempotencyKey(SILENT, key)),
    )
    rows.set(id, true)
    return id
  }

  async function close() {
    for (const [id, mayBeActive] of rows) {
      if (!mayBeActive) continue
      await workingHoursApi.updateWorkingHours(id, { isActive: false }, SILENT)
      rows.set(id, false)
    }
  }

  /** `onCreated` must write the id into its range at once: a later step may fail. */
  return async function saveDay({ open, ranges }: DayDraft, onCreated: (key: string, id: string) => void) {
    if (!open) return close()
    for (const id of rows.keys()) {
      if (!ranges.some((range) => range.id === id)) await remove(id)
    }
    for (const range of ranges) {
      const { id, key, startTime, endTime } = range
      if (id) {
        rows.set(id, true)
        await workingHoursApi.updateWorkingHours(id, { startTime, endTime, isActive: true }, SILENT)
      } else onCreated(key, await create(range))
    }
  }
}
