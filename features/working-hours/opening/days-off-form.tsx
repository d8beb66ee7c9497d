import { useState } from 'react'
import { toast } from '@/kit/feedback/toast'
import { CLOSURE_RANGE_ERRORS, type ClosureEntry, daysNotClosedYet, expandClosureRange } from '../closures'
import { ClosureForm, DayField, DayFields } from '../time-off/closure-form'
import { recordingError } from '../time-off/closure-texts'
import type { Outcome } from '../time-off/use-closures'
import { CLOSURE_COPY, DAYS_OFF_COPY } from '../working-hours-copy'

interface DaysOffFormProps {
  entries: readonly ClosureEntry[]
  onRecord: (days: Date[]) => Promise<Outcome>
  onClose: () => void
}

export function DaysOffForm({ entries, onRecord, onClose }: DaysOffFormProps) {
  const [chosen, setChosen] = useState<{ from?: Date; to?: Date }>({})
  const [error, setError] = useState('')
  const [busy, setBusy] = useState(false)

  function choose(change: typeof chosen) {
    setChosen({ ...chosen, ...change })
    setError('')
  }

  async function submit() {
    const range = expandClosureRange(chosen.from, chosen.to)
    if (range.error) return setError(CLOSURE_RANGE_ERRORS[range.error])
    const days = daysNotClosedYet(range.days, entries)
    if (days.length === 0) return setError(range.days.length === 1 ? DAYS_OFF_COPY.dayTaken : DAYS_OFF_COPY.daysTaken)

    setError('')
    setBusy(true)
    const outcome = await onRecord(days)
    setBusy(false)
    if (outcome.failure) return setError(recordingError(outcome, DAYS_OFF_COPY.notRecorded))
    toast.success(DAYS_OFF_COPY.recorded(outcome.done))
    onClose()
  }

  return (
    <ClosureForm copy={DAYS_OFF_COPY} error={error} busy={busy} onSubmit={submit} onCancel={onClose}>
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
