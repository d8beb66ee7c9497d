import { useEffect, useEffectEvent, useState } from 'react'
import useSWR from 'swr'
import { parseServerDateTime } from '@/core/dates/server-dates'
import { readJalaliDateTime } from '@/core/dates/wire'
import { onReturn } from '@/core/on-return'
import { currentPlace } from '@/core/router/history'
import { appointmentsApi } from '@/features/calendar/appointments-api'
import type { LeaveConflict } from '../working-hours'

/** Whether the visit was moved, handed to a colleague, cancelled or served meanwhile. */
async function isSettled(workspaceId: string, memberId: string, { appointmentId, startTime }: LeaveConflict) {
  const visit = await appointmentsApi.getAppointmentById(workspaceId, appointmentId)
  return (
    visit.status === 'cancelled' ||
    visit.status === 'completed' ||
    !visit.services.some(({ staffId }) => staffId === memberId) ||
    readJalaliDateTime(visit.startTime)?.getTime() !== parseServerDateTime(startTime)?.getTime()
  )
}

/**
 * The visits that lie in the leave just recorded, in time order. Each of them is seen to on a page of its own, so the
 * list is there again on the way back, without those that are settled.
 */
export function useLeaveConflicts(workspaceId: string, memberId: string) {
  const [place] = useState(() => currentPlace().key)
  const key = ['leave-conflicts', workspaceId, memberId, place]
  const { data: conflicts = [], mutate } = useSWR<LeaveConflict[]>(key, null)
  const change = (next: (shown: LeaveConflict[]) => LeaveConflict[]) =>
    void mutate((shown = []) => next(shown), { revalidate: false })

  const leaveOutSettled = useEffectEvent(() => {
    for (const conflict of conflicts) {
      isSettled(workspaceId, memberId, conflict).then(
        (settled) => settled && change((shown) => shown.filter((other) => other !== conflict)),
        () => {},
      )
    }
  })
  useEffect(() => {
    leaveOutSettled()
    // Often the reception sees to some of them, while the list stays open on her phone.
    return onReturn(() => leaveOutSettled())
  }, [])

  return [conflicts, change] as const
}
