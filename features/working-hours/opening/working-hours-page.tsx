/*
 * Shows the week's opening times of the workspace, one row per weekday that links to the page of
 * that day, with the closures below. All rows of the week are read at once and then split by
 * weekday for display. Until they arrive a skeleton stands in, and a failed read gives a retry in
 * place of the whole list, closures included.
 */
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { formatTime } from '@/kit/format/day-and-time'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { usePageHeader } from '@/shell/base/page-header-store'
import { RowsSkeleton } from '../parts/rows-skeleton'
import { getWeekDayLabel, WEEKDAYS, type WorkingHoursRange } from '../working-hours'
import { HOURS_COPY, OPENING_COPY } from '../working-hours-copy'
import { useOpeningRows, WORKING_HOURS_PATH } from './opening-rows'
import { WorkspaceClosuresSection } from './workspace-closures-section'

/**
 * Drops one leading Persian zero: "۰۹:۳۰" becomes "۹:۳۰", and "۰۰:۳۰" becomes "۰:۳۰". The pattern
 * is anchored, so later zeros stay.
 */
const shortTime = (time: string) => formatTime(time).replace(/^۰/, '')

export function WorkingHoursPage() {
  const workspaceId = useWorkspaceId()
  usePageHeader({ title: HOURS_COPY.title })
  if (!workspaceId) return <NoWorkspaceNotice>{OPENING_COPY.noWorkspace}</NoWorkspaceNotice>
  // The key gives another workspace a fresh list, so no state of the former one is carried over.
  return <WeeklyHoursList key={workspaceId} workspaceId={workspaceId} />
}

function WeeklyHoursList({ workspaceId }: { workspaceId: string }) {
  const { rows, failed, retry } = useOpeningRows(workspaceId)

  // Checked before the rows, so a failed read never ends in an endless skeleton.
  if (failed) return <InlineRetryAlert message={OPENING_COPY.loadFailed} onRetry={retry} />
  if (!rows) {
    return (
      <div className="flex flex-col gap-2">
        <SectionHeader size="lg" title={OPENING_COPY.week} />
        <RowsSkeleton rows={WEEKDAYS.length} />
      </div>
    )
  }

  return (
    <div className="flex flex-col gap-8">
      <ListGroup size="lg" title={OPENING_COPY.week}>
        {WEEKDAYS.map((weekday) => (
          <ListRow
            key={weekday}
            title={getWeekDayLabel(weekday)}
            trailing={<OpenTimes rows={rows.filter((row) => row.isActive && row.dayOfWeek === weekday)} />}
            asChild
          >
            <Link href={`${WORKING_HOURS_PATH}/day?d=${weekday}`} />
          </ListRow>
        ))}
      </ListGroup>
      <WorkspaceClosuresSection workspaceId={workspaceId} />
    </div>
  )
}

function OpenTimes({ rows }: { rows: WorkingHoursRange[] }) {
  // The caller passes only active rows, so a weekday whose rows are all inactive reads as closed,
  // just like one without rows.
  if (rows.length === 0) return OPENING_COPY.closed
  return rows.map(({ id, startTime, endTime }) => (
    <span key={id} className="nums-tabular block text-end text-ink">
      {HOURS_COPY.span(shortTime(startTime), shortTime(endTime))}
    </span>
  ))
}
