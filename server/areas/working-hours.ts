/*
 * Serves opening hours, the weeks and leave of members, and the hours that result for the team. A
 * request is first admitted, through admitTo for single rows and memberInCare for one member's
 * data, and then reads or writes the store. Single rows are written through putHoursRow, whichever
 * route sends them, while a member's weekly choices are kept apart as memberDays. The team route
 * writes nothing and asks workingRangesOf for the outcome per member and date.
 */
import { z } from 'zod'
import { parseServerDay } from '@/core/dates/server-dates'
import { addDaysToJalaliString, formatJalaliDate } from '@/core/dates/wire'
import { DAY_RANGES_ERRORS, formatRange, sortRanges, validateDayRanges } from '@/features/working-hours/day-ranges'
import {
  type LeaveConflict,
  type MemberOnceBlockResult,
  type StaffWeek,
  type TeamHours,
  WEEKDAYS,
  type WorkingHoursRange,
} from '@/features/working-hours/working-hours'
import { clashingVisits } from '../books/availability'
import { putHoursRow } from '../books/working-hours'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { dayField, flagField, timeField } from '../platform/input'
import { requireRole } from '../platform/roles'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { customers } from '../records/customers'
import { type Member, members } from '../records/members'
import {
  memberDays,
  openingRangesOf,
  staffDayOf,
  type WorkingHoursRow,
  withMidnight,
  workingHours,
  workingRangesOf,
} from '../records/working-hours'

/**
 * Weeks start on Saturday: 0 is Saturday and 6 is Friday.
 */
const weekdayField = z.int().min(0).max(6)
const rangeFields = { startTime: timeField, endTime: timeField }
const kindFields = { format: z.enum(['allow', 'block']), period: z.enum(['weekly', 'once']) }
const ownerFields = { entityType: z.enum(['workspace', 'user']), entityId: z.string() }

/**
 * The filters are optional, but the owner fields are added after partial() and stay required,
 * because admitTo decides on them. Query values arrive as text, hence the coercion of the weekday.
 */
const rowQuery = z
  .object({ ...kindFields, dayOfWeek: z.coerce.number().pipe(weekdayField), date: dayField, isActive: flagField })
  .partial()
  .extend(ownerFields)

/**
 * Weekday and date are both optional here, since which of them a row needs depends on its period.
 * A weekly row without a weekday passes this schema and is refused later, by putHoursRow.
 */
const newRowBody = z.object({
  ...ownerFields,
  ...kindFields,
  ...rangeFields,
  dayOfWeek: weekdayField.optional(),
  date: dayField.optional(),
})

/**
 * Owner, format and weekday are missing on purpose of the merge below: z.object drops keys it does
 * not list, so a patch cannot hand a row to another owner.
 */
const rowPatchBody = z
  .object({ ...rangeFields, period: kindFields.period, date: dayField, isActive: z.boolean() })
  .partial()

const memberBlockBody = z.object({ ...rangeFields, period: z.literal('once'), date: dayField })

/**
 * Ranges matter for the custom mode; with the other two they may be left out, and are not stored
 * if sent.
 */
const weekBody = z.object({
  days: z.array(
    z.object({
      dayOfWeek: weekdayField,
      mode: z.enum(['salon', 'custom', 'off']),
      ranges: z.array(z.object(rangeFields)).default([]),
    }),
  ),
})

/**
 * The Gregorian day is turned into a Jalali one while parsing, so "2026-11-09" reaches the handler
 * as "1405-08-18".
 */
const teamQuery = z.object({
  // The one Gregorian day of this resource.
  from: z.iso
    .date()
    .transform((day) => formatJalaliDate(parseServerDay(day)))
    .pipe(dayField),
  days: z.coerce.number().int().min(1).max(31).default(7),
})

/** A member's week and leave are her own business and the owner's, for reading as for writing. */
function memberInCare({ member, find }: WorkspaceContext, memberId: string) {
  // The role comes before the lookup, so a caller who is not the owner gets the same refusal
  // whether or not the other id exists.
  if (memberId !== member.id) requireRole(member, 'owner')
  return find(members, memberId)
}

/** Every member reads the workspace's hours; owner and admins write them. */
function admitTo(
  context: WorkspaceContext,
  { entityType, entityId }: Pick<WorkingHoursRow, 'entityType' | 'entityId'>,
  use: 'read' | 'write',
) {
  // For a member's rows `use` makes no difference. For the workspace's rows a foreign id is
  // answered as not found before the role is looked at.
  if (entityType === 'user') memberInCare(context, entityId)
  else if (entityId !== context.workspace.id) refuse(404, 'NOT_FOUND', PLATFORM_COPY.notFound)
  else if (use === 'write') requireRole(context.member, 'admin')
}

function answerOf(row: Stored<WorkingHoursRow>): WorkingHoursRange {
  // Fields are picked by name, so one that is added to the stored row does not reach clients until
  // it is listed here.
  const { id, workspaceId, entityType, entityId, format, period, dayOfWeek, date, startTime, endTime, isActive } = row
  const kind = { entityType, entityId, format, period }
  return { id, workspaceId, ...kind, dayOfWeek, date, startTime, endTime, isActive, formattedTime: formatRange(row) }
}

/** The member's appointments that are still to be served and reach into the block. They stay as they are. */
function conflictsOf(store: Store, block: WorkingHoursRow): LeaveConflict[] {
  // The block must have a date, which holds for the "once" rows that come here. A block on
  // 1405-08-19 from 14:00 to 15:15 becomes two full wire times, comparable with those of visits.
  const { startTime, endTime } = withMidnight(block)
  const leave = { startTime: `${block.date}T${startTime}:00`, endTime: `${block.date}T${endTime}:00` }
  // Completed visits are dropped here. Cancelled ones are not filtered in this function, so it
  // relies on clashingVisits to leave them out.
  return clashingVisits(store, block.workspaceId, leave, [block.entityId])
    .filter(({ status }) => status !== 'completed')
    .map((visit) => ({
      appointmentId: visit.id,
      customerName: fullNameOf(store.linked(customers, visit.customerId)),
      startTime: visit.startTime,
      endTime: visit.endTime,
    }))
}

/**
 * Gives the member's choice per weekday and, beside it, the opening hours, since a day in "salon"
 * mode has no ranges of its own.
 */
function weekOf(store: Store, member: Stored<Member>): StaffWeek {
  return {
    days: WEEKDAYS.map((dayOfWeek) => staffDayOf(store, member, dayOfWeek)),
    salon: WEEKDAYS.map((dayOfWeek) => ({ dayOfWeek, ranges: openingRangesOf(store, member.workspaceId, dayOfWeek) })),
  }
}

export const workingHoursArea: Area = {
  routes: [
    route('GET /working-hours', { need: 'member', query: rowQuery }, (context) => {
      const { store, workspace, query } = context
      admitTo(context, query, 'read')
      // sortRanges puts the rows in time order, and the stable second sort keeps that order within
      // a day. Weekly rows have no date, count as empty text and so come before dated ones.
      const rows = sortRanges(store.list(workingHours, { ...query, workspaceId: workspace.id })).sort(
        (a, b) => (a.date ?? '').localeCompare(b.date ?? '') || (a.dayOfWeek ?? 0) - (b.dayOfWeek ?? 0),
      )
      return ok({ workingHours: rows.map(answerOf) })
    }),

    route('POST /working-hours', { need: 'member', keyed: true, body: newRowBody }, (context) => {
      const { store, workspace, body } = context
      admitTo(context, body, 'write')
      // The stored row holds null, not undefined, for the one that was not sent.
      const when = { dayOfWeek: body.dayOfWeek ?? null, date: body.date ?? null }
      const row = putHoursRow(store, { ...body, ...when, workspaceId: workspace.id, isActive: true })
      return ok({ workingHours: answerOf(row) })
    }),

    route('PUT /working-hours/:id', { need: 'member', record: workingHours, body: rowPatchBody }, (context) => {
      const { store, record, body } = context
      // Admission looks at the stored row, not at the body, since the row says whose hours these
      // are.
      admitTo(context, record, 'write')
      // The whole merged row goes through putHoursRow, so a patch of one time is checked against
      // the other, stored one.
      return ok({ workingHours: answerOf(putHoursRow(store, { ...record, ...body })) })
    }),

    route('DELETE /working-hours/:id', { need: 'member', record: workingHours }, (context) => {
      admitTo(context, context.record, 'write')
      context.store.remove(workingHours, context.record.id)
      return ok()
    }),

    route('POST /working-hours/user/:userId', { need: 'member', keyed: true, body: memberBlockBody }, (context) => {
      const { store, params, body } = context
      const { id, workspaceId } = memberInCare(context, params.userId)
      const owner = { workspaceId, entityType: 'user', entityId: id } as const
      // The block is stored first and the conflicts are reported with it; they do not stop the
      // leave from being entered.
      const block = putHoursRow(store, { ...body, ...owner, format: 'block', dayOfWeek: null, isActive: true })
      return ok({ workingHours: answerOf(block), conflicts: conflictsOf(store, block) } satisfies MemberOnceBlockResult)
    }),

    route('GET /working-hours/staff/:userId/weekly', { need: 'member' }, (context) =>
      ok(weekOf(context.store, memberInCare(context, context.params.userId))),
    ),

    route('PUT /working-hours/staff/:userId/weekly', { need: 'member', body: weekBody }, (context) => {
      const { store, params, body } = context
      const member = memberInCare(context, params.userId)
      // Days before an invalid one have already been put when refuse ends the loop. That none of
      // them is kept rests on a refusal undoing the writes of its request.
      for (const { dayOfWeek, mode, ranges } of body.days) {
        const invalid = mode === 'custom' && validateDayRanges(ranges)
        if (invalid) refuse(400, 'INVALID_TIME_RANGE', DAY_RANGES_ERRORS[invalid])
        const place = { workspaceId: member.workspaceId, userId: member.id, dayOfWeek }
        // There is at most one choice to replace per member and weekday. On the first one
        // `earlier` is undefined and spreads to nothing, so put adds a record; later the stored
        // one is carried over and replaced.
        const [earlier] = store.list(memberDays, place)
        // Switching to "salon" or "off" empties the ranges, so old hours do not come back with a
        // later change of mode.
        store.put(memberDays, { ...earlier, ...place, mode, ranges: mode === 'custom' ? sortRanges(ranges) : [] })
      }
      // Read again after the loop, so the answer holds the untouched days as well as the new ones.
      return ok(weekOf(store, member))
    }),

    route('GET /working-hours/team', { need: 'member', query: teamQuery }, ({ store, workspace, query }) => {
      // The first day counts: seven days from 1405-08-18 end at 1405-08-24.
      const dates = Array.from({ length: query.days }, (_, index) => addDaysToJalaliString(query.from, index))
      // No memberInCare here: colleagues see the resulting ranges, but not the week or leave that
      // shaped them.
      const team = store.list(members, { workspaceId: workspace.id }).map(
        (member): TeamHours => ({
          userId: member.id,
          days: dates.map((date) => ({ date, ranges: workingRangesOf(store, member, date) })),
        }),
      )
      return ok({ members: team })
    }),
  ],
}
