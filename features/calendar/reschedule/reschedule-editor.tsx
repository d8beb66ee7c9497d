/*
 * Lets the user pick another day and start for a visit and saves the move. The choice lives here
 * as a day text and an `HH:mm` text; `spanAt` joins them with the visit's length into the span
 * that is checked for overlaps, checked against working hours and finally saved. The day strip and
 * the time section only report choices back. Doubts about a time are shown as a warning and do not
 * block the button. `useFormPage` supplies the busy state, the save wrapper and the sheet drawn at
 * the end.
 */
import { Clock, TriangleAlert } from 'lucide-react'
import { type ReactNode, useState } from 'react'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { instantToWire } from '@/core/dates/tehran'
import { useNow } from '@/core/use-now'
import { formatCustomerName } from '@/features/customers/customer'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import type { DayRange } from '@/features/working-hours/working-hours'
import { useWorkspaceClosures, withoutClosures } from '@/features/working-hours/workspace-closures'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { formatDuration } from '@/kit/format/duration'
import { NamedSentence } from '@/kit/format/named-sentence'
import { Switch } from '@/kit/forms/switch'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SendNote } from '@/kit/setup/send-note'
import { FlowFooter } from '@/shell/base/flow-page'
import { useFormPage } from '@/shell/base/use-form-page'
import { type Appointment, appointmentMinutes, minutesAfter } from '../appointment'
import { hoursDoubts, overlapDoubts } from '../booking/time-doubts'
import { TimeUnknownAlert } from '../booking/time-unknown-alert'
import { useTeamHours } from '../loading/use-member-off-ranges'
import { useVisitsAround } from '../loading/use-visits-around'
import { DayStrip } from './day-strip'
import { dayText, moveAppointment, spanText } from './move-appointment'
import { RESCHEDULE_COPY as COPY } from './reschedule-copy'
import { StartTimeSection } from './start-time-section'
import { findOverlappingAppointments } from './start-times'

const FALLBACK_MINUTES = 30

/**
 * Splits a wire text into the two parts the editor works with: `1405-08-18T10:30:00` has the day
 * `1405-08-18`. The time has to be in the same `HH:mm` form as the chips' values, because the two
 * are compared as texts and `spanAt` builds a wire text from it again.
 */
const dayAndTimeOf = (wire: string) => ({ day: wire.slice(0, 10), time: formatPersianDate(wire, 'HH:mm') })

const customerNameOf = ({ customer }: Appointment) => formatCustomerName(customer?.firstName, customer?.lastName)

/**
 * A service line counts only with both an id and a name. Someone who does two services of the
 * visit appears twice.
 */
const colleaguesOf = ({ services }: Appointment) =>
  services.flatMap(({ staffId, staffName }) => (staffId && staffName ? { id: staffId, name: staffName } : []))

interface RescheduleEditorProps {
  appointment: Appointment
  /** By weekday, Saturday first. */
  openRanges: DayRange[][]
}

export function RescheduleEditor({ appointment, openRanges }: RescheduleEditorProps) {
  // Goes through the same split as the visit's start, so today and the clock time can be compared
  // with the chosen day and the offered starts as plain texts.
  const now = dayAndTimeOf(instantToWire(useNow(30_000)))
  const old = dayAndTimeOf(appointment.startTime)
  // The record may already be where a try without an answer has moved it.
  const [opened] = useState(appointment)
  // The visit's place only seeds the choice at the first render. When a newer record arrives,
  // `old` follows it but the chosen day and time stay, so `isChanged` compares the user's choice
  // with the latest record.
  const [day, setDay] = useState(old.day)
  const [time, setTime] = useState(old.time)
  const [notify, setNotify] = useState(true)
  const around = useVisitsAround(appointment.workspaceId, day)
  const hours = useTeamHours(appointment.workspaceId, day)

  // A negative length becomes 0, and 0 or NaN then falls through to the fallback: an end 15
  // minutes before the start gives 30, while a visit of 45 minutes keeps its 45.
  const duration = Math.max(appointmentMinutes(appointment), 0) || FALLBACK_MINUTES
  const customerName = customerNameOf(appointment)
  // A locked visit is still displayed, but each control below is disabled and the button cannot
  // save.
  const isLocked = appointment.status === 'completed' || appointment.status === 'cancelled'
  const isChanged = day !== old.day || time !== old.time

  const closuresOf = useWorkspaceClosures(appointment.workspaceId)
  // A weekday without an entry counts as having no ranges. An empty result is what marks a day as
  // closed, in the strip as well as in the time section.
  const rangesOf = (anyDay: string) =>
    withoutClosures(openRanges[getWeekDayFromJalaliDate(anyDay)] ?? [], closuresOf(anyDay))
  // Moving keeps the length: with 45 minutes, a start of `10:30` on `1405-08-18` begins at
  // `1405-08-18T10:30:00` and ends 45 minutes after it.
  function spanAt(start: string) {
    const startTime = `${day}T${start}:00`
    return { startTime, endTime: minutesAfter(startTime, duration) }
  }
  // Until the surrounding visits are read this finds nothing, so an empty result means a free time
  // only once `around.data` is there. The checking note and the alert about unread data cover that
  // gap.
  const overlapsAt = (start: string) => findOverlappingAppointments(around.data ?? [], appointment, spanAt(start))

  // A closed day has its note above.
  const newHours =
    isChanged && rangesOf(day).length > 0 ? hoursDoubts(hours.data ?? [], spanAt(time), colleaguesOf(appointment)) : []
  // Overlaps come first. The set drops sentences that are the same for several colleagues or
  // service lines.
  const doubts = [...overlapDoubts(overlapsAt(time)), ...new Set(newHours)]

  // Switching the notice off makes the form dirty for leaving, yet does not enable the button by
  // itself. After a try without an answer the record may already equal the choice, which makes
  // `isChanged` false; `isUnsure` keeps the button usable then, and the save starts from `opened`
  // so that an undo returns to the times the screen opened with.
  const { busy, isUnsure, save, sheet } = useFormPage({
    isDirty: isChanged || !notify,
    exit: '/calendar',
    toastText: COPY.moveFailed,
  })
  const moveLabel = isChanged ? COPY.moveTo(dayText(day), formatPersianTime(spanAt(time).startTime)) : COPY.move

  return (
    <>
      <CurrentTime appointment={appointment} duration={duration} />
      {isLocked && <Warning>{COPY.locked}</Warning>}
      <DayStrip
        today={now.day}
        oldDay={old.day}
        value={day}
        onChange={setDay}
        isClosed={(anyDay) => rangesOf(anyDay).length === 0}
        disabled={isLocked || busy}
      />
      <StartTimeSection
        duration={duration}
        openRanges={rangesOf(day)}
        value={time}
        onChange={setTime}
        oldTime={day === old.day ? old.time : undefined}
        earliest={day === now.day ? now.time : undefined}
        isChecking={!around.data && !around.error}
        isBusy={(start) => overlapsAt(start).length > 0}
        disabled={isLocked || busy}
      />
      <ListGroup>
        <ListRow
          title={COPY.notify}
          description={COPY.notifyHint}
          trailing={
            <Switch
              aria-label={COPY.notifySwitch}
              checked={notify}
              disabled={isLocked || busy}
              onCheckedChange={setNotify}
            />
          }
        />
      </ListGroup>
      <FlowFooter>
        {/* By the button: under a long day's times it would be off a phone's screen when the choice is made. */}
        {!isLocked && <TimeUnknownAlert reads={[around, hours]} />}
        {doubts.length > 0 && <Warning>{doubts.join(' ')}</Warning>}
        {isChanged && notify && customerName && (
          <SendNote className="text-center">
            <NamedSentence sentence={COPY.sendNote} name={customerName} />
          </SendNote>
        )}
        <Button
          size="lg"
          className="h-auto min-h-13 whitespace-normal px-4"
          busy={busy}
          disabled={isLocked || !(isChanged || isUnsure)}
          onClick={() => save(() => moveAppointment(isUnsure ? opened : appointment, spanAt(time), notify))}
        >
          {busy ? COPY.saving : moveLabel}
        </Button>
      </FlowFooter>
      {sheet}
    </>
  )
}

function CurrentTime({ appointment, duration }: { appointment: Appointment; duration: number }) {
  const name = customerNameOf(appointment)
  // Services without a name drop out here, so that no separator is left standing alone.
  const services = appointment.services.flatMap(({ serviceName }) => serviceName || []).join('، ')
  return (
    <ListGroup title={COPY.current}>
      <ListRow
        leading={<Clock aria-hidden />}
        title={spanText(appointment)}
        description={
          <>
            <bdi>{name}</bdi>
            {name && services && '، '}
            {services}
            {(name || services) && ' · '}
            {formatDuration(duration)}
          </>
        }
      />
    </ListGroup>
  )
}

function Warning({ children }: { children: ReactNode }) {
  return (
    <Alert variant="warning">
      <TriangleAlert aria-hidden />
      <p>{children}</p>
    </Alert>
  )
}
