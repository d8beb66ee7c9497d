import { PLATFORM_COPY, refuse } from '../platform/answers'
import type { Store } from '../platform/store'
import { type WorkingHoursRow, workingHours } from '../records/working-hours'

const WORKING_HOURS_COPY = {
  endBeforeStart: 'ساعت پایان باید بعد از ساعت شروع باشد.',
  unknownKind: 'این نوع ساعت کاری ثبت نمی‌شود.',
}

/** Opening ranges, days off, and a member's leave. A member's own week is kept in `memberDays`. */
const ROW_KINDS = ['workspace allow weekly', 'workspace block once', 'user block once']

/** Rows may overlap: a day is saved range by range, and passes through such states on its way. */
export function putHoursRow(store: Store, row: WorkingHoursRow) {
  const weekly = row.period === 'weekly'
  if (!ROW_KINDS.includes(`${row.entityType} ${row.format} ${row.period}`))
    refuse(400, 'VALIDATION_ERROR', WORKING_HOURS_COPY.unknownKind)
  if ((weekly ? row.dayOfWeek : row.date) === null) refuse(400, 'VALIDATION_ERROR', PLATFORM_COPY.invalid)
  if (row.endTime <= row.startTime) refuse(400, 'INVALID_TIME_RANGE', WORKING_HOURS_COPY.endBeforeStart)
  return store.put(workingHours, { ...row, ...(weekly ? { date: null } : { dayOfWeek: null }) })
}
