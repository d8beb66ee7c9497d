import { useState } from 'react'
import { useRead } from '@/core/use-read'
import type { Appointment } from '../appointment'
import { appointmentsApi } from '../appointments-api'

/** Null while the day is being read. A day that could not be read is empty, and is read again at its next turn. */
export function useDayAppointments(workspaceId: string, day: string): Appointment[] | null {
  const [known] = useState(() => new Map<string, Appointment[]>())

  async function readDay(id: string, wanted: string) {
    const appointments = known.get(wanted) ?? (await appointmentsApi.getAppointments(id, wanted, wanted))
    known.set(wanted, appointments)
    return appointments
  }
  const { status } = useRead(readDay, workspaceId, day)

  return known.get(day) ?? (status === 'failed' ? [] : null)
}
