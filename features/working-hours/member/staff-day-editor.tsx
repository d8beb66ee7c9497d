/*
 * Edits one weekday of a member in a sheet: like the salon, off, or with own ranges. Changes
 * gather in a working copy of the day and reach the caller only through onSave, after own ranges
 * have passed validation. The sheet closes itself after a successful save; a failure stays visible
 * until the next edit or until it is closed.
 */
import { sameJson } from '@/core/same-json'
import { toast } from '@/kit/feedback/toast'
import { Field, FieldDescription, FieldTitle } from '@/kit/forms/field'
import { SingleChoice } from '@/kit/forms/single-choice'
import { RuleSheet, RuleSheetActions } from '@/shell/base/sheets/rule-sheet'
import { useWorkingCopy } from '@/shell/base/sheets/use-working-copy'
import { useSave } from '@/shell/base/use-save'
import { DAY_RANGES_ERRORS, formatRanges, validateDayRanges } from '../day-ranges'
import { type DayRange, getWeekDayLabel, type StaffDay } from '../working-hours'
import { HOURS_COPY, MEMBER_WEEK_COPY, STAFF_DAY_MODE_LABELS } from '../working-hours-copy'
import { OwnRangesFields } from './own-ranges-fields'

interface StaffDayEditorProps {
  open: boolean
  /** What the editor starts from. */
  day: StaffDay
  salonRanges: DayRange[]
  onSave: (day: StaffDay) => Promise<void>
  onClose: () => void
}

export function StaffDayEditor({ open, day, salonRanges, onSave, onClose }: StaffDayEditorProps) {
  // The sheet counts as dirty by comparing this draft with the day by content, so switching the
  // mode to off and back leaves nothing to discard.
  const [draft, setDraft] = useWorkingCopy(open, day)
  const { busy: saving, failure, setFailure, save } = useSave({ failureText: HOURS_COPY.saveFailed })
  const weekday = getWeekDayLabel(draft.dayOfWeek)

  // Changing the mode leaves the ranges in the draft, so they are there again when the user
  // returns to custom.
  function edit(change: Partial<StaffDay>) {
    setDraft({ ...draft, ...change })
    setFailure(null)
  }

  function close() {
    // The component can stay mounted while closed, so an old failure would otherwise greet the
    // next day that is opened.
    setFailure(null)
    onClose()
  }

  async function submit() {
    // Ranges are checked in custom mode only. In the other modes they are hidden from the user,
    // who could not correct them, yet they still go to onSave with the draft.
    const invalid = draft.mode === 'custom' && validateDayRanges(draft.ranges)
    if (invalid) return setFailure(DAY_RANGES_ERRORS[invalid])
    // When the save doesn't succeed, the sheet stays open with the draft.
    if (!(await save(() => onSave(draft)))) return
    toast.success(MEMBER_WEEK_COPY.saved(weekday))
    onClose()
  }

  return (
    <RuleSheet
      open={open}
      title={MEMBER_WEEK_COPY.dayTitle(weekday)}
      saving={saving}
      dirty={!sameJson(draft, day)}
      error={failure}
      onClose={close}
      footer={<RuleSheetActions saving={saving} label={HOURS_COPY.save} onSave={submit} />}
    >
      <Field>
        <FieldTitle>{MEMBER_WEEK_COPY.mode}</FieldTitle>
        <SingleChoice
          label={MEMBER_WEEK_COPY.mode}
          labels={STAFF_DAY_MODE_LABELS}
          value={draft.mode}
          onChange={(mode) => edit({ mode })}
          disabled={saving}
        />
        <FieldDescription className="nums-tabular">
          {draft.mode === 'off' ? MEMBER_WEEK_COPY.offNote : MEMBER_WEEK_COPY.salonNote(formatRanges(salonRanges))}
        </FieldDescription>
      </Field>
      {draft.mode === 'custom' && (
        <OwnRangesFields
          ranges={draft.ranges}
          salonRanges={salonRanges}
          onChange={(ranges) => edit({ ranges })}
          disabled={saving}
        />
      )}
    </RuleSheet>
  )
}
