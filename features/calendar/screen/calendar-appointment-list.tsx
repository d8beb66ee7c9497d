/*
 * Draws a day's visits as a column of cards, or an empty state when there are none. It neither
 * sorts nor filters: the cards come in the order of the array, and a click passes the visit up to
 * the caller.
 */
import { CalendarDays, Plus } from 'lucide-react'
import { memo } from 'react'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import type { Appointment } from '../appointment'
import { AppointmentCard } from '../appointment-card'
import { CALENDAR_COPY } from './screen-copy'

interface CalendarAppointmentListProps {
  appointments: Appointment[]
  onAppointmentClick: (appointment: Appointment) => void
  /**
   * Without it the empty state has no button.
   */
  onAdd?: () => void
}

/**
 * `memo` compares the props by identity, so it saves work only while the caller passes the same
 * array and the same functions again.
 */
export const CalendarAppointmentList = memo(function CalendarAppointmentList({
  appointments,
  onAppointmentClick,
  onAdd,
}: CalendarAppointmentListProps) {
  if (appointments.length === 0) {
    return (
      <AppEmptyState
        icon={CalendarDays}
        title={CALENDAR_COPY.emptyTitle}
        description={CALENDAR_COPY.emptyDescription}
        className="min-h-[50dvh]"
        action={
          onAdd && (
            <Button onClick={onAdd}>
              <Plus data-icon="inline-start" />
              {CALENDAR_COPY.newAppointment}
            </Button>
          )
        }
      />
    )
  }
  return (
    <ul className="mx-auto flex max-w-2xl flex-col gap-3 p-4 pb-20">
      {appointments.map((appointment) => (
        <AppointmentCard key={appointment.id} appointment={appointment} takesDecision onClick={onAppointmentClick} />
      ))}
    </ul>
  )
})
