/*
 * Shows a member's week as a list of days and lets an editor change one day at a time. The week
 * comes from useStaffWeek; a press on a row copies that day into the editor state, and
 * StaffDayEditor hands the edited day to saveDay. The rows are drawn from the hook's week alone,
 * so an unsaved draft doesn't show in them.
 */
import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { describeStaffDay, normalizeWeek, startingRanges } from './day-ranges'
import { StaffDayEditor } from './member/staff-day-editor'
import { useStaffWeek } from './member/use-staff-week'
import { RowsSkeleton } from './parts/rows-skeleton'
import { getWeekDayLabel, type StaffDay } from './working-hours'
import { HOURS_COPY, MEMBER_WEEK_COPY } from './working-hours-copy'

export interface MemberSectionProps {
  workspaceId: string
  memberId: string
  canEdit: boolean
}

const HEADING = { title: HOURS_COPY.title, description: MEMBER_WEEK_COPY.description, size: 'lg' } as const

const likeSalon = (dayOfWeek: number): StaffDay => ({ dayOfWeek, mode: 'salon', ranges: [] })

export function MemberWeekSection({ workspaceId, memberId, canEdit }: MemberSectionProps) {
  const { week, error, refresh, saveDay } = useStaffWeek(workspaceId, memberId)
  // The editor is mounted even while closed, so it needs a day from the start. Closing changes
  // only the open flag, and the last day stays in place.
  const [editor, setEditor] = useState({ open: false, day: likeSalon(0) })

  // A week that is there wins over an error, so a failed refresh leaves the list on screen.
  if (!week) {
    return (
      <section className="flex flex-col gap-2">
        <SectionHeader {...HEADING} />
        {error ? (
          <InlineRetryAlert message={getErrorMessage(error, MEMBER_WEEK_COPY.loadFailed)} onRetry={refresh} />
        ) : (
          <RowsSkeleton rows={7} twoLines />
        )}
      </section>
    )
  }

  // A weekday without an entry in the salon's week counts as having no ranges.
  const salonRangesOf = ({ dayOfWeek }: StaffDay) => week.salon.find((day) => day.dayOfWeek === dayOfWeek)?.ranges ?? []
  const edit = (day: StaffDay) =>
    setEditor({ open: true, day: { ...day, ranges: startingRanges(day, salonRangesOf(day)) } })

  return (
    <>
      <ListGroup {...HEADING}>
        {normalizeWeek(week.days, likeSalon).map((day) => {
          // A day of kind salon-closed is disabled and doesn't become a button, even for someone
          // who can edit.
          const { kind, text } = describeStaffDay(day, salonRangesOf(day))
          return (
            <ListRow
              key={day.dayOfWeek}
              title={getWeekDayLabel(day.dayOfWeek)}
              description={<span className="nums-tabular">{text}</span>}
              disabled={kind === 'salon-closed'}
              asChild={canEdit && kind !== 'salon-closed'}
            >
              <button type="button" aria-haspopup="dialog" onClick={() => edit(day)} />
            </ListRow>
          )
        })}
      </ListGroup>
      <StaffDayEditor
        {...editor}
        salonRanges={salonRangesOf(editor.day)}
        onSave={saveDay}
        onClose={() => setEditor((shown) => ({ ...shown, open: false }))}
      />
    </>
  )
}
