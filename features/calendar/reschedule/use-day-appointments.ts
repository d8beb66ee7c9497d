import { useState } from 'react'
import { useRead } from '@/core/use-read'
import type { Appointment } from '../appointment'
import { appointmentsApi } from '../appointments-api'

/** The visits of the chosen day; null while they are not known. What was read once serves as long as the screen. */
export function useDayAppointments(workspaceId: string, day: string) {
  const [known] = useState(() => new Map<string, Appointment[]>())

  async function readDay(id: string, wanted: string) {
    known.set(wanted, known.get(wanted) ?? (await appointmentsApi.getAppointments(id, wanted, wanted)))
  }
  const { status, reload } = useRead(readDay, workspaceId, day)

  return { dayAppointments: known.get(day) ?? null, hasFailed: status === 'failed', readAgain: reload }
}
