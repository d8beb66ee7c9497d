/*
 * Collects a leave, either whole days or some hours of one day, and hands it on for recording.
 * Each field changes one draft; on submit planLeave turns the draft and the existing entries into
 * a plan or an error text, and only a plan reaches onRecord. Both kinds of failure appear in the
 * same place in the form.
 */
import { useId, useState } from 'react'
import { toast } from '@/kit/feedback/toast'
import { SingleChoice } from '@/kit/forms/single-choice'
import { useSave } from '@/shell/base/use-save'
import type { ClosureEntry } from '../closures'
import { TimeField } from '../parts/time-field'
import { ClosureForm, DayField, DayFields } from '../time-off/closure-form'
import { assertRecorded } from '../time-off/closure-texts'
import type { Outcome } from '../time-off/use-closures'
import { CLOSURE_COPY, LEAVE_COPY } from '../working-hours-copy'
import { type LeaveDraft, type LeavePlan, planLeave } from './leave-plan'

const KIND_LABELS = { whole: LEAVE_COPY.wholeDay, hours: LEAVE_COPY.someHours }

interface LeaveFormProps {
  /** A closed form remembers its kind and times for the next leave. */
  open: boolean
  entries: readonly ClosureEntry[]
  onRecord: (plan: LeavePlan) => Promise<Outcome>
  onClose: () => void
}

export function LeaveForm({ open, entries, onRecord, onClose }: LeaveFormProps) {
  const id = useId()
  // The draft outlives closing because the parent can keep this component mounted while it renders
  // null. The hooks must therefore stay above that return.
  const [draft, setDraft] = useState<LeaveDraft>({ kind: 'whole', startTime: '10:00', endTime: '14:00' })
  // The user reads the thrown error's own message, so whatever rejects inside save should carry a
  // readable text.
  const { busy: saving, failure, setFailure, save } = useSave({ failureText: (error) => (error as Error).message })
  if (!open) return null
  const wholeDays = draft.kind === 'whole'

  // Merges into the draft of the current render, so two calls in one handler would not add up: the
  // second would undo the first. Pass both changes in one call, as close does.
  function edit(change: Partial<LeaveDraft>) {
    setDraft({ ...draft, ...change })
    setFailure(null)
  }

  function close() {
    edit({ from: undefined, to: undefined })
    onClose()
  }

  function submit() {
    const plan = planLeave(draft, entries)
    // Nothing is sent for a draft that can't be planned.
    if ('error' in plan) return setFailure(plan.error)
    void save(async () => {
      // If onRecord rejects or assertRecorded throws, the lines below are skipped, and the form
      // stays open with its draft for another try.
      assertRecorded(await onRecord(plan), LEAVE_COPY.notRecorded)
      toast.success(LEAVE_COPY.recorded)
      close()
    })
  }

  return (
    <ClosureForm copy={LEAVE_COPY} error={failure} busy={saving} onSubmit={submit} onCancel={close}>
      <SingleChoice
        label={LEAVE_COPY.kind}
        labels={KIND_LABELS}
        value={draft.kind}
        onChange={(kind) => edit({ kind })}
        disabled={saving}
      />
      <DayFields>
        <DayField
          id={`${id}-from`}
          label={wholeDays ? CLOSURE_COPY.firstDay : LEAVE_COPY.day}
          value={draft.from}
          onChange={(from) => edit({ from })}
          disabled={saving}
        />
        {wholeDays && (
          <DayField
            id={`${id}-to`}
            label={CLOSURE_COPY.lastDay}
            placeholder={LEAVE_COPY.oneDay}
            minDate={draft.from}
            clearable
            value={draft.to}
            onChange={(to) => edit({ to })}
            disabled={saving}
          />
        )}
      </DayFields>
      {!wholeDays && (
        <div className="flex gap-3">
          <TimeField
            label={LEAVE_COPY.fromTime}
            value={draft.startTime}
            onChange={(startTime) => edit({ startTime })}
            disabled={saving}
          />
          <TimeField
            label={LEAVE_COPY.toTime}
            value={draft.endTime}
            onChange={(endTime) => edit({ endTime })}
            disabled={saving}
          />
        </div>
      )}
    </ClosureForm>
  )
}
