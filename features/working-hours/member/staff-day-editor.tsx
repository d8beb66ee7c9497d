import { useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { sameJson } from '@/core/same-json'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import { toast } from '@/kit/feedback/toast'
import { Field, FieldDescription, FieldError, FieldGroup, FieldTitle } from '@/kit/forms/field'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { DAY_RANGES_ERRORS, formatRanges, startingRanges, validateDayRanges } from '../day-ranges'
import { SingleChoice } from '../parts/single-choice'
import { type DayRange, getWeekDayLabel, type StaffDay } from '../working-hours'
import { HOURS_COPY, MEMBER_WEEK_COPY, STAFF_DAY_MODE_LABELS } from '../working-hours-copy'
import { OwnRangesFields } from './own-ranges-fields'

interface StaffDayEditorProps {
  open: boolean
  /** As it is stored; read each time the editor opens. */
  day: StaffDay
  salonRanges: DayRange[]
  onSave: (day: StaffDay) => Promise<void>
  onClose: () => void
}

export function StaffDayEditor({ open, day, salonRanges, onSave, onClose }: StaffDayEditorProps) {
  const [wasOpen, setWasOpen] = useState(false)
  const [unchanged, setUnchanged] = useState(day)
  const [draft, setDraft] = useState(day)
  const [error, setError] = useState('')
  const [saving, setSaving] = useState(false)

  // Filled at each opening, and left alone at closing so that the sheet keeps its content while it slides away.
  if (open !== wasOpen) {
    setWasOpen(open)
    if (open) {
      const start = { ...day, ranges: startingRanges(day, salonRanges) }
      setUnchanged(start)
      setDraft(start)
      setError('')
    }
  }

  const changed = open && !saving && !sameJson(draft, unchanged)
  const leave = useUnsavedLeave(changed, onClose)
  const askToClose = saving ? undefined : () => leave.ask()
  const weekday = getWeekDayLabel(draft.dayOfWeek)

  function edit(change: Partial<StaffDay>) {
    setDraft({ ...draft, ...change })
    setError('')
  }

  async function save() {
    const invalid = draft.mode === 'custom' && validateDayRanges(draft.ranges)
    setError(invalid ? DAY_RANGES_ERRORS[invalid] : '')
    if (invalid) return
    setSaving(true)
    try {
      await onSave(draft)
      toast.success(MEMBER_WEEK_COPY.saved(weekday))
      onClose()
    } catch (failure) {
      setError(getErrorMessage(failure, HOURS_COPY.saveFailed))
    } finally {
      setSaving(false)
    }
  }

  return (
    <>
      <ResponsiveDialog open={open} onOpenChange={() => askToClose?.()} dismissible={!saving && !changed}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader onClose={askToClose}>
            <ResponsiveDialogTitle>{MEMBER_WEEK_COPY.dayTitle(weekday)}</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <FieldGroup>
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
                {draft.mode === 'off'
                  ? MEMBER_WEEK_COPY.offNote
                  : MEMBER_WEEK_COPY.salonNote(formatRanges(salonRanges))}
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
            <FieldError>{error}</FieldError>
          </FieldGroup>
          <ResponsiveDialogFooter>
            <Button type="button" onClick={save} disabled={saving}>
              {saving && <Spinner aria-hidden />}
              {HOURS_COPY.save}
            </Button>
            <Button type="button" variant="neutral" onClick={askToClose} disabled={saving}>
              {HOURS_COPY.cancel}
            </Button>
          </ResponsiveDialogFooter>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
      {leave.sheet}
    </>
  )
}
