/*
 * Lists the appointments that clash with a leave, each as a link that opens it in the calendar by
 * its id. The title is the customer's name, or a stock text when the name is empty, and
 * describeConflict supplies the line with day and time.
 */
import { formatPersianTime } from '@/core/dates/display'
import { parseServerDateTime } from '@/core/dates/server-dates'
import { Link } from '@/core/router'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { dayLabel } from '../time-off/closure-texts'
import { leaveConflictsTitle } from '../time-off/leave-conflicts'
import type { LeaveConflict } from '../working-hours'
import { HOURS_COPY, LEAVE_COPY } from '../working-hours-copy'

function describeConflict({ startTime, endTime }: LeaveConflict) {
  const start = parseServerDateTime(startTime)
  const end = parseServerDateTime(endTime)
  // Without a readable start the row has no description, but its link still works. When only the
  // end is unreadable, the start time stands alone.
  if (!start) return undefined
  const times = end ? HOURS_COPY.span(formatPersianTime(start), formatPersianTime(end)) : formatPersianTime(start)
  return `${dayLabel(start)} · ${times}`
}

export function LeaveConflictList({ conflicts }: { conflicts: readonly LeaveConflict[] }) {
  return (
    <ListGroup
      as="h3"
      title={<span className="text-body text-warning">{leaveConflictsTitle(conflicts.length)}</span>}
      description={LEAVE_COPY.conflicts}
    >
      {conflicts.map((conflict) => (
        <ListRow
          key={conflict.appointmentId}
          title={<bdi>{conflict.customerName || LEAVE_COPY.nameless}</bdi>}
          description={describeConflict(conflict)}
          className="nums-tabular"
          asChild
        >
          <Link href={`/calendar?appointmentId=${encodeURIComponent(conflict.appointmentId)}`} />
        </ListRow>
      ))}
    </ListGroup>
  )
}
