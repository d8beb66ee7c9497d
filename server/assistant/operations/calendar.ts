// Opening hours, days off and visits.

import { PERSIAN_WEEKDAYS_LONG } from '@/core/dates/jalali'
import { instantToWire } from '@/core/dates/tehran'
import { WHOLE_DAY_END } from '@/features/working-hours/closures'
import { formatRanges } from '@/features/working-hours/day-ranges'
import type { DayRange } from '@/features/working-hours/working-hours'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import { actOf } from '../../books/act'
import { changeStatus } from '../../books/appointments'
import { textOf } from '../../books/automations'
import { wordVisitTime } from '../../books/customer-texts'
import { putHoursRow } from '../../books/working-hours'
import { fullNameOf } from '../../records/accounts'
import { appointments } from '../../records/appointments'
import type { TemplateKey } from '../../records/automation-templates'
import { automationOf } from '../../records/automations'
import { customers } from '../../records/customers'
import { openingRangesOf, workingHours } from '../../records/working-hours'
import type { Scope } from '../scope'
import { detail, oneSms, operation, type StepFacts } from './operation'

/**
 * Proposes and carries out changes to weekly opening hours, whole-day closures, and the cancelling
 * or confirming of visits. For each operation `describe` words the proposal and `run` makes the
 * change; for hours and closures, what `run` returns is what `revert` later receives to undo it.
 * The visit operations have no `revert`, but their `basis` captures the state of the visit on
 * which the proposal rests. Hours are kept as rows, one for each range of each weekday, so setting
 * a week replaces rows instead of editing them.
 */
export interface Week {
  weekdays: number[]
  /** None closes these days. */
  ranges: DayRange[]
}

export function wordWeekdays(weekdays: number[]) {
  const names = weekdays.map((day) => PERSIAN_WEEKDAYS_LONG[day])
  if (weekdays.length === 7) return 'همهٔ روزها'
  // A run needs three or more days in rising order without a gap. [0, 1, 2] reads as first to
  // last; [0, 2, 3] breaks at its second day, since 0 + 1 is not 2, and is listed day by day, as
  // is a pair.
  const isRun = weekdays.length > 2 && weekdays.every((day, index) => day === (weekdays[0] ?? 0) + index)
  return isRun ? `${names[0]} تا ${names.at(-1)}` : names.map((name) => `${name}‌ها`).join(' و ')
}

/**
 * Falls back to the word for closed when there are no hours to show.
 */
export const wordRanges = (ranges: DayRange[]) => formatRanges(ranges) || 'تعطیل'

/**
 * Marks a row as active and as belonging to the workspace itself. Weekly hours and closures both
 * build on it.
 */
const ownRows = ({ workspace }: Scope) =>
  ({ workspaceId: workspace.id, entityType: 'workspace', entityId: workspace.id, isActive: true }) as const

/**
 * Rows that are switched off are included, since `isActive` is not asked for. A new week therefore
 * also replaces the rows that a closed day had kept.
 */
const openingRowsOf = ({ store, workspace }: Scope, { weekdays }: Week) =>
  weekdays.flatMap((dayOfWeek) => store.list(workingHours, { entityId: workspace.id, format: 'allow', dayOfWeek }))

const rangesOf = ({ store, workspace }: Scope, { weekdays }: Week) =>
  weekdays.map((day) => openingRangesOf(store, workspace.id, day))

const setWeek = operation({
  need: 'admin',
  tier: 'T2',
  describe(scope, week: Week) {
    // Days with the same hours are worded once: seven equal days give one entry, and differing
    // days are parted by a slash.
    const before = [...new Set(rangesOf(scope, week).map(wordRanges))].join(' / ')
    return {
      summaryFa: wordWeekdays(week.weekdays),
      details: [detail('ساعت تازه', wordRanges(week.ranges)), { ...detail('الان', before), more: true }],
    }
  },
  basis: rangesOf,
  run(scope, week) {
    // Read before anything is written: these rows are both what gets replaced and what `revert`
    // puts back, with the `isActive` each had.
    const before = openingRowsOf(scope, week)
    for (const row of before) {
      // A closed day keeps its rows, so that its switch in the settings brings them back.
      if (week.ranges.length === 0) putHoursRow(scope.store, { ...row, isActive: false })
      else scope.store.remove(workingHours, row.id)
    }
    const opening = { ...ownRows(scope), format: 'allow', period: 'weekly', date: null } as const
    // Two ranges on three days make six rows. Without ranges the inner loop adds nothing, which
    // leaves the days closed.
    for (const dayOfWeek of week.weekdays) {
      for (const range of week.ranges) putHoursRow(scope.store, { ...opening, ...range, dayOfWeek })
    }
    return before
  },
  revert(scope, week, before) {
    // Whatever stands on these days goes first; otherwise the new rows would remain beside the
    // restored ones.
    for (const { id } of openingRowsOf(scope, week)) scope.store.remove(workingHours, id)
    for (const row of before) putHoursRow(scope.store, row)
  },
})

const addClosure = operation({
  need: 'admin',
  tier: 'T2',
  describe: ({ now }, { date }: { date: string }) => ({
    summaryFa: `تعطیلی ${formatJalaliDay(date, { now, relative: false })}`,
    details: [detail('ساعت', 'تمام روز')],
  }),
  run(scope, { date }) {
    // A closure hangs on a date and has no weekday, the reverse of a weekly opening row.
    const wholeDay = { date, dayOfWeek: null, startTime: '00:00', endTime: WHOLE_DAY_END }
    return putHoursRow(scope.store, { ...ownRows(scope), ...wholeDay, format: 'block', period: 'once' }).id
  },
  revert: ({ store }, _args, rowId) => store.remove(workingHours, rowId),
})

interface Visit {
  appointmentId: string
}

function describeVisit({ store, now }: Scope, { appointmentId }: Visit, verb: string, key: TemplateKey): StepFacts {
  const { workspaceId, customerId, startTime } = store.linked(appointments, appointmentId)
  const when = wordVisitTime(startTime, now)
  // A workspace without a record for this message counts as sending it; only a record that is
  // switched off leaves the SMS out of the proposal.
  const isTexted = automationOf(store, workspaceId, key)?.isEnabled !== false
  const text = textOf(store, { workspaceId, templateKey: key, config: {} }, { customerId, when })
  return {
    summaryFa: `${verb} نوبت «${fullNameOf(store.linked(customers, customerId))}»`,
    details: [detail('زمان', when)],
    sms: isTexted ? oneSms(text) : undefined,
  }
}

function visitBasis({ store, now }: Scope, { appointmentId }: Visit) {
  // The last value changes with the clock alone: for a visit at 14:00 it is true at 13:00 and
  // false from 14:00 on, though nothing in the record has changed. A visit that is not found gives
  // undefined.
  const visit = store.get(appointments, appointmentId)
  // A customer who has come meanwhile must not be told that her visit is cancelled.
  return visit && [visit.startTime, visit.status, visit.startTime > instantToWire(now)]
}

/**
 * `void` drops the result of the status change, so nothing is handed on for an undo.
 */
const turnVisit = (status: 'booked' | 'cancelled') => (scope: Scope, visit: Visit) =>
  void changeStatus(actOf(scope), scope.store.linked(appointments, visit.appointmentId), { status })

export const CALENDAR_OPERATIONS = {
  'working_hours.set_week': setWeek,
  'working_hours.add_closure': addClosure,
  'appointments.cancel': operation({
    need: 'member',
    tier: 'T3',
    describe: (scope, visit: Visit) => ({
      ...describeVisit(scope, visit, 'لغو', 'appointment_cancelled_sms'),
      warning: 'نوبت لغوشده برنمی‌گردد.',
    }),
    basis: visitBasis,
    run: turnVisit('cancelled'),
  }),
  'appointments.confirm': operation({
    need: 'member',
    tier: 'T2',
    describe: (scope, visit: Visit) => describeVisit(scope, visit, 'تأیید', 'appointment_confirmed_sms'),
    basis: visitBasis,
    run: turnVisit('booked'),
  }),
}
