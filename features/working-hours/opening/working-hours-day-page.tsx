/*
 * Picks the weekday to edit from the `d` query parameter and hands it with the workspace to the
 * editor. An unknown weekday or an absent workspace gets a notice instead.
 */
import { useQuery } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { usePageHeader } from '@/shell/base/page-header-store'
import { useFormRevision } from '@/shell/base/use-form-revision'
import { getWeekDayLabel, WEEKDAYS } from '../working-hours'
import { HOURS_COPY, OPENING_COPY } from '../working-hours-copy'
import { WorkspaceDayEditor } from './workspace-day-editor'

export function WorkingHoursDayPage() {
  const workspaceId = useWorkspaceId()
  const revision = useFormRevision()
  const asked = useQuery().get('d')
  // Compared as text, so a missing parameter or one like "01" finds no weekday.
  const weekday = WEEKDAYS.find((day) => String(day) === asked)
  usePageHeader({ title: weekday === undefined ? HOURS_COPY.title : getWeekDayLabel(weekday) })

  if (weekday === undefined)
    return <p className="py-10 text-center text-body-sm text-ink-2">{OPENING_COPY.unknownDay}</p>
  if (!workspaceId) return <NoWorkspaceNotice>{OPENING_COPY.noWorkspace}</NoWorkspaceNotice>
  // A change of any part of the key mounts a new editor, which drops the draft of the former day.
  return (
    <WorkspaceDayEditor key={`${workspaceId}/${weekday}/${revision}`} workspaceId={workspaceId} weekday={weekday} />
  )
}
