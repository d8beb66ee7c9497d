/*
 * Takes a first and an optional last day, and records as closures those days of the range that are
 * not closed yet. Submitting runs the checks in order: the range must expand without an error,
 * then at least one of its days must be new. Only then does the save start, and the form closes
 * once the outcome carries no failure.
 */
import { useState } from 'react'
import { toast } from '@/kit/feedback/toast'
import { useSave } from '@/shell/base/use-save'
import { CLOSURE_RANGE_ERRORS, type ClosureEntry, daysNotClosedYet, expandClosureRange } from '../closures'
import { ClosureForm, DayField, DayFields } from '../time-off/closure-form'
import { assertRecorded } from '../time-off/closure-texts'
import type { Outcome } from '../time-off/use-closures'
import { CLOSURE_COPY, DAYS_OFF_COPY } from '../working-hours-copy'

interface DaysOffFormProps {
  entries: readonly ClosureEntry[]
  onRecord: (days: Date[]) => Promise<Outcome>
  onClose: () => void
}

export function DaysOffForm({ entries, onRecord, onClose }: DaysOffFormProps) {
  const [chosen, setChosen] = useState<{ from?: Date; to?: Date }>({})
  // The errors thrown inside the save are already worded for the reader, so their message is shown
  // as it is.
  const { busy, failure, setFailure, save } = useSave({ failureText: (error) => (error as Error).message })

  function choose(change: typeof chosen) {
    // Merged, because each field hands in only its own day; the old failure goes, as it spoke of
    // the earlier choice.
    setChosen({ ...chosen, ...change })
    setFailure(null)
  }

  function submit() {
    const range = expandClosureRange(chosen.from, chosen.to)
    if (range.error) return setFailure(CLOSURE_RANGE_ERRORS[range.error])
    const days = daysNotClosedYet(range.days, entries)
    // The wording follows the days chosen, not the days left: one chosen day that is taken gives
    // `dayTaken`, three taken days give `daysTaken`.
    if (days.length === 0) return setFailure(range.days.length === 1 ? DAYS_OFF_COPY.dayTaken : DAYS_OFF_COPY.daysTaken)

    void save(async () => {
      const outcome = await onRecord(days)
      // Throws on a failure, even when some days went through, so the toast and the closing below
      // are skipped and the chosen days stay in the form.
      assertRecorded(outcome, DAYS_OFF_COPY.notRecorded)
      toast.success(DAYS_OFF_COPY.recorded(outcome.done))
      onClose()
    })
  }

  return (
    <ClosureForm copy={DAYS_OFF_COPY} error={failure} busy={busy} onSubmit={submit} onCancel={onClose}>
      <DayFields>
        <DayField
          id="closed-from"
          label={CLOSURE_COPY.firstDay}
          value={chosen.from}
          onChange={(from) => choose({ from })}
          disabled={busy}
        />
        <DayField
          id="closed-to"
          label={CLOSURE_COPY.lastDay}
          placeholder={DAYS_OFF_COPY.oneDay}
          minDate={chosen.from}
          clearable
          value={chosen.to}
          onChange={(to) => choose({ to })}
          disabled={busy}
        />
      </DayFields>
    </ClosureForm>
  )
}
