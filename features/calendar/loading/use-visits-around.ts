import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { getCalendarAdjacentWindow } from '@/features/working-hours/availability'
import { appointmentsApi } from '../appointments-api'
import { visitsAroundKey } from './calendar-keys'

/** What a new time on that day may run into: also the visits of its neighbours, which may last over midnight. */
export function useVisitsAround(workspaceId: string, day: string) {
  return useSWR(
    visitsAroundKey(workspaceId, day),
    ([, id, day]) => {
      const { previous, next } = getCalendarAdjacentWindow(day)
      return appointmentsApi.getAppointments(id, previous, next)
    },
    readAgainOnReturn(0),
  )
}
