import useSWR from 'swr'
import { readAhead } from '@/core/api/read-ahead'
import { instantToWire, instantToWireDay, tehranToday } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { computedFrom } from '@/core/follow-changes'
import { readAgainOnReturn } from '@/core/read-again'
import { useNow } from '@/core/use-now'
import { appointmentDay, withoutRepeats } from '@/features/calendar/appointment'
import { appointmentsApi } from '@/features/calendar/appointments-api'
import { NAMED_VISITS } from '@/features/orders/visit-sources'
import { asBooked, todayEntries } from './today'

computedFrom(NAMED_VISITS, 'home-today')

export const homeTodayKey = (workspaceId: string, day: string) => ['home-today', workspaceId, day] as const

const PAGE_SIZE = 50

const dayReader = readAhead(async (workspaceId, day: string) => {
  const pageAt = (page: number) => appointmentsApi.getAppointmentsWithPagination(workspaceId, page, PAGE_SIZE, day, day)
  // Two at once: a busy salon would else wait for the first to learn that there is a second.
  const pages = await Promise.all([1, 2].map(pageAt))
  const lastPage = pages[0]?.pagination?.totalPages ?? 0
  while (pages.length < lastPage) pages.push(await pageAt(pages.length + 1))
  const visits = withoutRepeats(pages.flatMap(({ appointments }) => appointments))
  return visits.filter((visit) => appointmentDay(visit) === day).map(asBooked)
})

export const readTodayAhead = () => dayReader.start(tehranToday())

const readDay = ([, workspaceId, day]: ReturnType<typeof homeTodayKey>) => dayReader.read(workspaceId, day)

const useDay = (workspaceId: string | null, day: string) =>
  useSWR(workspaceId ? homeTodayKey(workspaceId, day) : null, readDay, readAgainOnReturn(5000))

/** By then the last visit of the evening before is over. */
const MORNING = '06:00'

/** The visits of the evening before that still run. */
function useLateVisits(workspaceId: string | null, now: number) {
  const wire = instantToWire(now)
  const { data } = useDay(wire.slice(11) < MORNING ? workspaceId : null, addDaysToJalaliString(wire.slice(0, 10), -1))
  return (data ?? []).filter(({ endTime }) => endTime > wire)
}

export function useHomeToday(workspaceId: string | null) {
  const now = useNow(60_000)
  const day = instantToWireDay(now)
  const { data, error, isLoading, mutate } = useDay(workspaceId, day)
  const rows = data ?? []
  const late = useLateVisits(workspaceId, now)
  return {
    entries: todayEntries([...late, ...rows], now),
    rows,
    now,
    day,
    isLoading,
    /** Nothing is known of today. What was read before a failure stays. */
    failed: Boolean(error) && !data,
    retry: () => void mutate(),
  }
}
