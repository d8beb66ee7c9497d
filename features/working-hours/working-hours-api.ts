/*
 * Reads and writes working hours over REST and evens out the differences between callers, server
 * and screens. Reads of single rows go through getWorkingHours, which builds the query, and the
 * narrower reads only fill in its fields. Weekdays are settled by weekdayOf on the way out and,
 * through readRow, on the way in. Lists go through readList, so a missing one reaches the caller
 * as an empty array.
 */
import { apiClient, type RequestConfig, SILENT } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { readList } from '@/core/api/read-answer'
import { restPath } from '@/core/api/rest-path'
import type {
  DayRange,
  LeaveConflict,
  MemberOnceBlockResult,
  StaffDay,
  StaffWeek,
  TeamHours,
  WorkingHoursRange,
} from './working-hours'

/** Some answers and callers name the weekday `weekDay`. Rows leave this file with `dayOfWeek` filled in. */
type WithWeekDay<Fields> = Fields & { weekDay?: number | null }
type ServerRow = WithWeekDay<WorkingHoursRange>

export type WorkingHoursQuery = WithWeekDay<
  Pick<WorkingHoursRange, 'entityType' | 'entityId'> &
    Partial<Pick<WorkingHoursRange, 'workspaceId' | 'format' | 'period' | 'dayOfWeek' | 'date' | 'isActive'>>
>
/**
 * Unlike in a query, `format` and `period` are required here, since `period` decides whether the
 * weekday or the date is sent.
 */
export type WorkingHoursInput = Omit<WorkingHoursQuery, 'isActive'> &
  Pick<WorkingHoursRange, 'format' | 'period'> &
  DayRange
export type WorkingHoursPatch = Partial<
  Pick<WorkingHoursRange, 'startTime' | 'endTime' | 'isActive' | 'period' | 'date'>
>

interface MemberDay {
  userId: string
  workspaceId: string
  /** A Jalali day. */
  date: string
}

/**
 * Uses `??` because 0 is a real weekday: `||` would skip a `dayOfWeek` of 0. A null in both fields
 * becomes undefined.
 */
const weekdayOf = ({ dayOfWeek, weekDay }: WorkingHoursQuery) => dayOfWeek ?? weekDay ?? undefined

const readRow = (row: ServerRow): WorkingHoursRange => ({ ...row, dayOfWeek: weekdayOf(row) })

function ownerOf({ entityType, entityId, workspaceId }: WorkingHoursQuery) {
  // A workspace is its own owner, so w1 as `entityId` also becomes the `workspaceId`. For a member
  // nothing can be derived, and the field stays undefined unless the caller gives it.
  return { entityType, entityId, workspaceId: workspaceId ?? (entityType === 'workspace' ? entityId : undefined) }
}

/**
 * `as const` keeps the literal types; as plain strings, the values would not fit
 * WorkingHoursQuery.
 */
const memberBlocks = (workspaceId: string, userId: string) =>
  ({ entityType: 'user', entityId: userId, workspaceId, format: 'block', period: 'once' }) as const

async function getWorkingHours(query: WorkingHoursQuery, options?: RequestConfig): Promise<WorkingHoursRange[]> {
  const { format, period, date, isActive } = query
  // Picks the fields one by one, so a `weekDay` from the caller goes out as `dayOfWeek` only.
  const params = { ...ownerOf(query), format, period, dayOfWeek: weekdayOf(query), date, isActive }
  // `params` comes after the options, so the query replaces any `params` in them.
  const data = await apiClient.get<{ workingHours?: ServerRow[] } | undefined>('/working-hours', { ...options, params })
  return readList(data?.workingHours).map(readRow)
}

/** Failures reach the caller as they are: every screen has its own words for them. */
export const workingHoursApi = {
  getWorkingHours,

  getMemberOnceBlocks: (workspaceId: string, userId: string) => getWorkingHours(memberBlocks(workspaceId, userId)),

  // The same query as for all single blocks of the member, narrowed to one date; the options allow
  // for things such as cancelling the request.
  getUserOnceBlocksForDate: ({ workspaceId, userId, date }: MemberDay, options?: RequestConfig) =>
    getWorkingHours({ ...memberBlocks(workspaceId, userId), date }, options),

  getWorkspaceAllowRulesForDay: ({ workspaceId, dayOfWeek }: { workspaceId: string; dayOfWeek: number }) =>
    getWorkingHours({ entityType: 'workspace', entityId: workspaceId, format: 'allow', period: 'weekly', dayOfWeek }),

  async createWorkingHours(input: WorkingHoursInput, options?: RequestConfig): Promise<WorkingHoursRange> {
    const { format, period, date, startTime, endTime } = input
    // Exactly one of the two is sent. A weekly row with weekday 0 and a date goes out with
    // `dayOfWeek: 0` alone, and any other period with `date` alone.
    const when = period === 'weekly' ? { dayOfWeek: weekdayOf(input) } : { date }
    const body = { ...ownerOf(input), format, period, ...when, startTime, endTime }
    const data = await apiClient.post<{ workingHours: ServerRow }>('/working-hours', body, options)
    return readRow(data.workingHours)
  },

  // The patch is sent as it is, so a field left out of it is not mentioned to the server.
  async updateWorkingHours(id: string, patch: WorkingHoursPatch, options?: RequestConfig): Promise<WorkingHoursRange> {
    const data = await apiClient.put<{ workingHours: ServerRow }>(restPath`/working-hours/${id}`, patch, options)
    return readRow(data.workingHours)
  },

  async deleteWorkingHours(id: string): Promise<void> {
    // The code is the one the server gives when the row doesn't exist, so that deleteRecord can
    // tell this case from other failures.
    await deleteRecord(restPath`/working-hours/${id}`, 'WORKING_HOURS_NOT_FOUND')
  },

  async createMemberOnceBlock(
    { userId, workspaceId, date, startTime, endTime }: MemberDay & DayRange,
    options?: RequestConfig,
  ): Promise<MemberOnceBlockResult> {
    const data = await apiClient.post<{ workingHours: WorkingHoursRange; conflicts?: LeaveConflict[] }>(
      restPath`/working-hours/user/${userId}`,
      { workspaceId, period: 'once', date, startTime, endTime },
      options,
    )
    // Callers can loop over `conflicts` without a check, even if the answer leaves it out.
    return { workingHours: data.workingHours, conflicts: readList(data.conflicts) }
  },

  async getStaffWeeklyHours(workspaceId: string, userId: string): Promise<StaffWeek> {
    return apiClient.get<StaffWeek>(restPath`/working-hours/staff/${userId}/weekly`, { params: { workspaceId } })
  },

  /** Changes only the days given, and answers the whole week. */
  async updateStaffWeeklyHours(workspaceId: string, userId: string, days: readonly StaffDay[]): Promise<StaffWeek> {
    // Ranges go along only for `custom` days. For the other modes `mode === 'custom' && …` is
    // false, and spreading false adds no field, so ranges still held by the form are not sent.
    const week = await apiClient.put<StaffWeek>(restPath`/working-hours/staff/${userId}/weekly`, {
      workspaceId,
      days: days.map(({ dayOfWeek, mode, ranges }) => ({ dayOfWeek, mode, ...(mode === 'custom' && { ranges }) })),
    })
    return week
  },

  /** `from` is a Gregorian day (`gregorianDayKey`), unlike every other day of this resource. */
  async getTeamHours({
    workspaceId,
    from,
    days = 7,
  }: {
    workspaceId: string
    from: string
    days?: number
  }): Promise<TeamHours[]> {
    // The count of days is always sent, 7 unless the caller says otherwise.
    const data = await apiClient.get<{ members?: TeamHours[] } | undefined>('/working-hours/team', {
      params: { workspaceId, from, days },
      ...SILENT,
    })
    return readList(data?.members)
  },
}
