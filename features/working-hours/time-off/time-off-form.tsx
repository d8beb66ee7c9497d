/*
 * Keeps a draft of days or hours in state, has planTimeOff turn it into a plan on submit, and
 * hands that plan to `onRecord`. An error in the plan and a failed save both end up in the one
 * `failure` of useSave, which ClosureForm shows and the next edit clears. The success toast and
 * the closing come last in the save, so a throw before them leaves the form open with its draft.
 * While `saving` is true, the fields are disabled.
 */
import { useState } from 'react'
import { toast } from '@/kit/feedback/toast'
import { SingleChoice } from '@/kit/forms/single-choice'
import { useSave } from '@/shell/base/use-save'
import type { ClosureEntry } from '../closures'
import { TimeField } from '../parts/time-field'
import { CLOSURE_COPY, LEAVE_COPY } from '../working-hours-copy'
import { ClosureForm, type ClosureFormCopy, DayField, DayFields } from './closure-form'
import { assertRecorded } from './closure-texts'
import { planTimeOff, type TimeOffDraft, type TimeOffErrors, type TimeOffPlan } from './time-off-plan'
import type { Outcome } from './use-closures'

/**
 * The keys are the values of `kind` in the draft, so a choice goes into it without translation.
 */
const KIND_LABELS = { whole: LEAVE_COPY.wholeDay, hours: LEAVE_COPY.someHours }

interface TimeOffFormProps {
  /** Begins the ids of the day fields. */
  id: string
  /**
   * One object serves twice: ClosureForm takes its labels from it, and planTimeOff its error
   * texts.
   */
  copy: ClosureFormCopy &
    TimeOffErrors & {
      oneDay: string
      notRecorded: (reason: string) => string
      recorded: (days: number) => string
    }
  /** It may also be some hours of one day. */
  withHours?: boolean
  /** A closed form remembers its kind and times for the next time. */
  open: boolean
  entries: readonly ClosureEntry[]
  onRecord: (plan: TimeOffPlan) => Promise<Outcome>
  onClose: () => void
}

/** Records days off of the workspace, or a member's leave. */
export function TimeOffForm({ id, copy, withHours, open, entries, onRecord, onClose }: TimeOffFormProps) {
  // No day is chosen at first, but the times are in order already, so picking a day is enough for
  // a valid plan of hours.
  const [draft, setDraft] = useState<TimeOffDraft>({ kind: 'whole', startTime: '10:00', endTime: '14:00' })
  const { busy: saving, failure, setFailure, save } = useSave({ failureText: (error) => (error as Error).message })
  // Stands after the hooks, which React needs in the same order on each render. The component
  // stays mounted, so its state outlives a closed form.
  if (!open) return null
  const wholeDays = draft.kind === 'whole'

  function edit(change: Partial<TimeOffDraft>) {
    // Spreads the draft of the current render, so changes that belong together must go into one
    // call, as close() does with both days.
    setDraft({ ...draft, ...change })
    setFailure(null)
  }

  function close() {
    // Only the days are dropped. Going through edit() also clears the failure, so the form doesn't
    // open again with an old error.
    edit({ from: undefined, to: undefined })
    onClose()
  }

  function submit() {
    const plan = planTimeOff(draft, entries, copy)
    // A faulty draft ends here, before save() is called, so nothing is sent.
    if ('error' in plan) return setFailure(plan.error)
    void save(async () => {
      const outcome = await onRecord(plan)
      assertRecorded(outcome, copy.notRecorded)
      toast.success(copy.recorded(outcome.done))
      close()
    })
  }

  return (
    <ClosureForm copy={copy} error={failure} busy={saving} onSubmit={submit} onCancel={close}>
      {withHours && (
        <SingleChoice
          label={LEAVE_COPY.kind}
          labels={KIND_LABELS}
          value={draft.kind}
          onChange={(kind) => edit({ kind })}
          disabled={saving}
        />
      )}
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
            placeholder={copy.oneDay}
            minDate={draft.from}
            clearable
            value={draft.to}
            onChange={(to) => edit({ to })}
            disabled={saving}
          />
        )}
      </DayFields>
      {!wholeDays && (
        <div className="flex gap-3 large-text:flex-col">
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
