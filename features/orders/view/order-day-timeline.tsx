/*
 * Draws the hours around one visit as a strip, with the other visits of that day as blocks behind
 * it. The visit is built from the props and its start gives the day; that day is read live, turned
 * into visits and passed to buildDayTimeline, which works out the positions in percent. The
 * component then places the blocks, the mark for now and the hour labels. When the visit's own
 * times cannot be read, nothing is rendered.
 */
import { useState } from 'react'
import { tehranNow } from '@/core/dates/tehran'
import { formatJalaliDate } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { useLiveRead } from '@/core/use-changes'
import type { AppointmentStatus } from '@/features/calendar/appointment-status'
import { appointmentsApi } from '@/features/calendar/appointments-api'
import { cn } from '@/kit/foundation/cn'
import { SectionHeader } from '@/kit/lists/section-header'
import { VISITS } from '../visit-sources'
import { buildDayTimeline, type TimelineBlock, type TimelineVisit, toTimelineVisit } from './day-timeline'
import { TIMELINE_COPY } from './order-view-copy'

/**
 * A visit from 10:00 to 11:00 gives the hours 7 to 14, which is 8 labels, all shown. With 10
 * labels every second one turns invisible and 5 remain; the hidden ones keep their place, so the
 * spacing still fits the strip.
 */
const MOST_LABELS = 9

// Mixed, not see-through: two colleagues' visits at one time would add up to the shade of the same member.
const BLOCK_TIERS = {
  self: 'inset-y-0.5 z-2 bg-ink',
  same_staff: 'inset-y-1.5 z-1 bg-[color-mix(in_oklab,var(--color-ink)_50%,var(--color-sunken))]',
  other: 'inset-y-2.5 bg-[color-mix(in_oklab,var(--color-ink)_25%,var(--color-sunken))]',
} satisfies Record<TimelineBlock['kind'], string>
/**
 * Added after the self tier while the visit is pending, so that it is outlined with dashes.
 * Pending visits of others keep the look of their tier.
 */
const PENDING_SELF = 'border-[1.5px] border-ink border-dashed bg-identity-soft'

interface OrderDayTimelineProps {
  workspaceId: string
  appointmentId: string
  startTime: string
  endTime: string
  status: AppointmentStatus
  staffIds: string[]
}

/** The strip is only an aid, so a day that cannot be read is an empty one. */
async function readDay(workspaceId: string, day: string) {
  // The day is passed as both ends of the range, which makes it a range of one day.
  const appointments = await appointmentsApi.getAppointments(workspaceId, day, day).catch(() => [])
  // Each flatMap also filters: services without a staff id add nothing, and an appointment whose
  // times cannot be read comes back as null and is dropped.
  return appointments.flatMap((appointment) => {
    const staffIds = appointment.services.flatMap(({ staffId }) => staffId || [])
    return toTimelineVisit(appointment, staffIds) ?? []
  })
}

/** The last day that was read stays until the next one is there. */
function useDay(workspaceId: string, day: string | null) {
  const { data } = useLiveRead(VISITS, readDay, workspaceId, day)
  const [visits, setVisits] = useState<TimelineVisit[]>([])
  // Setting state during render is allowed here because the condition ends it: on the next pass
  // data and visits are the same array. This relies on data keeping its identity between renders;
  // a new array each time would loop. Without data the old visits stay.
  if (data && data !== visits) setVisits(data)
  return visits
}

export function OrderDayTimeline(props: OrderDayTimelineProps) {
  const { workspaceId, appointmentId, staffIds, ...times } = props
  // Besides the two times, the rest object carries the status.
  const visit = toTimelineVisit({ id: appointmentId, ...times }, staffIds)
  const day = visit && formatJalaliDate(visit.start)
  // Called before the early return to keep the order of hooks. Right after a change of day these
  // may still be the old day's visits, and buildDayTimeline drops those outside its window.
  const others = useDay(workspaceId, day)
  if (!visit) return null

  // The day's list may contain the visit itself; buildDayTimeline skips it by id and adds the one
  // from the props, so it is not drawn twice and cannot conflict with itself.
  const { hours, blocks, nowOffset, hasConflict } = buildDayTimeline(visit, others, tehranNow())
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader
        size="lg"
        title={TIMELINE_COPY.title}
        action={
          <Link href={`/calendar/?date=${day}`} className="touch-target">
            {TIMELINE_COPY.openCalendar}
          </Link>
        }
      />
      <div className="flex flex-col gap-1.5 rounded-card bg-surface px-5 pt-4 pb-3 shadow-card">
        <div
          role="img"
          aria-label={hasConflict ? TIMELINE_COPY.conflict : TIMELINE_COPY.strip}
          className="relative isolate h-8 overflow-hidden rounded-md bg-sunken"
        >
          {blocks.map(({ id, kind, status, offset, width }) => (
            <span
              key={id}
              className={cn(
                'absolute rounded-sm',
                BLOCK_TIERS[kind],
                kind === 'self' && status === 'pending' && PENDING_SELF,
              )}
              style={{ insetInlineStart: `${offset}%`, width: `${width}%` }}
            />
          ))}
          {nowOffset !== null && (
            <span
              className="absolute inset-y-0 z-3 -ms-px w-0.5 bg-brand"
              style={{ insetInlineStart: `${nowOffset}%` }}
            />
          )}
        </div>
        <div aria-hidden className="flex justify-between text-ink-3 text-micro">
          {hours.map((hour, index) => (
            // Without a width of its own, each label is centred on its hour.
            <span
              key={index}
              className={cn('flex w-0 justify-center', hours.length > MOST_LABELS && index % 2 === 1 && 'invisible')}
            >
              {toPersianDigits(hour)}
            </span>
          ))}
        </div>
        {hasConflict && <p className="text-caption text-danger">{TIMELINE_COPY.conflict}</p>}
      </div>
    </section>
  )
}
