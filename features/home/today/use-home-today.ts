import useSWR from 'swr'
import { instantToWireDay } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { useNow } from '@/core/use-now'
import { appointmentDay } from '@/features/calendar/appointment'
import { appointmentsApi } from '@/features/calendar/appointments-api'
import { todayEntries } from './today'

export const homeTodayKey = (workspaceId: string, day: string) => ['home-today', workspaceId, day] as const

async function readDay([, workspaceId, day]: ReturnType<typeof homeTodayKey>) {
  const nextDay = addDaysToJalaliString(day, 1)
  const answer = await appointmentsApi.getAppointments(workspaceId, day, nextDay, undefined, { maxPages: 2 })
  return answer.filter((appointment) => appointmentDay(appointment) === day)
}

export function useHomeToday(workspaceId: string | null) {
  const now = useNow(60_000)
  const day = instantToWireDay(now)
  const { data, error, isLoading, mutate } = useSWR(workspaceId ? homeTodayKey(workspaceId, day) : null, readDay, {
    revalidateIfStale: true,
    revalidateOnFocus: true,
    dedupingInterval: 5000,
  })
  const rows = data ?? []
  return {
    entries: todayEntries(rows, now),
    rows,
    now,
    day,
    isLoading,
    /** Nothing is known of today. What was read before a failure stays. */
    failed: Boolean(error) && !data,
    retry: () => void mutate(),
  }
}
