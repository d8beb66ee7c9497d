/*
 * Lists the open visits of the day, five at most, with a line for the present moment between those
 * begun and those ahead. TodayList reads the day through useHomeToday, makes an EntryRow of each
 * entry shown and then inserts NowMarker at the place nowMarkerIndex gives. Visits beyond the
 * limit are just counted, in a link to the calendar on the same day. A day without entries renders
 * nothing.
 */
import { formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { appointmentMinutes } from '@/features/calendar/appointment'
import { appointmentPath } from '@/features/orders/order-paths'
import { serviceColorVar } from '@/features/services/service-color'
import { formatDurationCompact } from '@/kit/format/duration'
import { ListGroup } from '@/kit/lists/list-group'
import { ServiceDot } from '@/kit/services/service-dot'
import { trackHomeEvent } from '../track-home-event'
import { customerNameOf, type HomeTodayEntry, nowMarkerIndex, serviceNamesOf } from './today'
import { useHomeToday } from './use-home-today'
import { MoreLink, VisitRow } from './visit-row'

const TODAY_COPY = {
  title: 'امروز',
  label: 'نوبت‌های امروز',
  calendar: 'تقویم',
  started: 'شروع شده · ',
  now: 'الان ',
  more: (count: number) => `${toPersianDigits(count)} نوبت دیگر در تقویم`,
}

/**
 * With 7 entries, five rows are shown and the link beneath speaks of 2 more.
 */
const ROWS_SHOWN = 5

// Paler inks in place of opacity, which would take the text below a readable contrast.
const DIMMED =
  '[--color-ink-2:var(--color-ink-3)] [--color-ink:var(--color-ink-3)] **:data-[slot=service-dot]:opacity-55'

/**
 * The dot takes its colour from the first service, while the description names them all.
 */
function EntryRow({ entry: { item, started } }: { entry: HomeTodayEntry }) {
  // Compared with 0 below so that a missing duration yields false, which React skips; a bare 0
  // would be printed.
  const minutes = appointmentMinutes(item)
  return (
    <VisitRow
      href={appointmentPath(item)}
      name={customerNameOf(item)}
      startTime={item.startTime}
      underTime={minutes > 0 && formatDurationCompact(minutes)}
      chevron={false}
      description={
        <>
          <ServiceDot color={serviceColorVar(item.services[0]?.serviceId)} className="me-1.5" />
          {started && TODAY_COPY.started}
          {serviceNamesOf(item)}
        </>
      }
      className={started ? DIMMED : undefined}
    />
  )
}

/**
 * Takes now from the same reading as the entries, so the time it shows fits its place among them.
 */
function NowMarker({ now }: { now: number }) {
  return (
    <div role="presentation" className="flex items-center gap-2 py-1 font-bold text-brand-ink text-caption">
      {TODAY_COPY.now + formatPersianTime(now)}
      <span className="h-0.5 flex-1 rounded-full bg-brand" />
    </div>
  )
}

export function TodayList() {
  const { entries, now, day } = useHomeToday(useWorkspaceId())
  if (entries.length === 0) return null

  const calendarPath = `/calendar/?date=${day}`
  const shown = entries.slice(0, ROWS_SHOWN)
  const rows = shown.map((entry) => <EntryRow key={entry.item.id} entry={entry} />)
  // Worked out from the rows shown, not from all entries, so the index fits the list it is used
  // on. If all five have started it is 5, which splice treats as the end.
  const markerIndex = nowMarkerIndex(shown)
  // The test is against null because 0 is a real place: before the first row, when a later visit
  // was begun ahead of an earlier one.
  if (markerIndex !== null) rows.splice(markerIndex, 0, <NowMarker key="now" now={now} />)

  return (
    <div className="flex flex-col gap-1">
      <ListGroup
        title={TODAY_COPY.title}
        aria-label={TODAY_COPY.label}
        action={
          <Link href={calendarPath} onClick={() => trackHomeEvent('today_calendar')} className="touch-target">
            {TODAY_COPY.calendar}
          </Link>
        }
      >
        {rows}
      </ListGroup>
      {entries.length > ROWS_SHOWN && (
        <MoreLink href={calendarPath}>{TODAY_COPY.more(entries.length - ROWS_SHOWN)}</MoreLink>
      )}
    </div>
  )
}
