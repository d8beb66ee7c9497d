/*
 * Lays out the calendar's header from the state that the screen hook has gathered, and adds two
 * facts of its own: what the viewer may manage, and whether an admin has services. Those decide if
 * the link to the booking rules and the action for a new block are handed over at all. Date steps
 * go straight to the shared day navigation, while filters and the span change the screen's state.
 * When the screen reports an error, its alert is drawn inside the header with a retry that reloads
 * the day, the pending count and the week together.
 */
import { RefreshCw } from 'lucide-react'
import { useRead } from '@/core/use-read'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { staffServicesApi } from '@/features/services/staff-services-api'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { getSettingsRow } from '@/shell/base/navigation/catalog'
import { StaffFilter, StatusFilter } from '../header/calendar-filters'
import { CalendarHeader } from '../header/calendar-header'
import { CalendarWeekStrip } from '../header/calendar-week-strip'
import { PendingInboxButton } from '../header/pending-inbox-button'
import {
  goToNextWeek,
  goToPreviousWeek,
  goToToday,
  handleDateChange,
  openNewBlockHoursPage,
} from '../loading/day-navigation'
import type { CalendarScreen } from './use-calendar-screen'

/** The header with the screen's controls in it, and a failed load's alert, which a scrolled grid would hide. */
export function CalendarTop({ screen }: { screen: CalendarScreen }) {
  const { span, today, day, week, staff } = screen
  const { canManage, isAdmin } = useWorkspaceAccess()
  const workspaceId = useWorkspaceId()
  // Without services of her own, an admin would close hours that are nobody's.
  const own = useRead(staffServicesApi.getStaffAssignedServices, isAdmin ? workspaceId : null, staff.viewerId)
  // Anyone but an admin passes at once. For an admin this stays false until the read has brought
  // at least one service, so a missing answer and an empty list both leave the action for a new
  // block out.
  const hasHours = !isAdmin || Boolean(own.data?.services?.length)

  // The previous and next controls get week steps in both spans. In the week span "today" means
  // that today is among the week's dates, and the strip is left out; in the day span it is drawn
  // from the same week data.
  return (
    <CalendarHeader
      selectedDate={day.selectedDateObj}
      isToday={span === 'week' ? week.dates.includes(today) : day.isToday}
      viewMode={day.viewMode}
      span={span}
      onSpanChange={screen.isWide ? screen.setDesktopSpan : undefined}
      onDateChange={handleDateChange}
      onPreviousDay={goToPreviousWeek}
      onNextDay={goToNextWeek}
      onGoToToday={goToToday}
      onNewBlock={hasHours ? openNewBlockHoursPage : undefined}
      onToggleViewMode={day.toggleViewMode}
      bookingRulesHref={canManage ? getSettingsRow('booking_rules').href : undefined}
      staffFilter={staff.enabled && <StaffFilter filter={staff} />}
      statusFilter={<StatusFilter statuses={day.visibleStatuses} onChange={day.setVisibleStatuses} />}
      pendingInbox={<PendingInboxButton count={screen.pendingCount} />}
      weekStrip={
        span === 'day' && (
          <CalendarWeekStrip
            selectedDate={day.selectedDate}
            today={today}
            appointments={screen.weekAppointments}
            weekDays={week.days}
            unknownDays={week.unknownDays}
          />
        )
      }
    >
      {screen.error && (
        <div className="px-4 pt-1 pb-3">
          <Alert variant="destructive" className="flex items-center justify-between gap-3 py-2">
            <p>{screen.error}</p>
            <Button variant="neutral" size="sm" className="bg-surface" busy={day.isRetrying} onClick={screen.retry}>
              <RefreshCw data-icon="inline-start" />
              {FEEDBACK_COPY.retry}
            </Button>
          </Alert>
        </div>
      )}
    </CalendarHeader>
  )
}
