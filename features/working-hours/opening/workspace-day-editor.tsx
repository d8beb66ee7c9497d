/*
 * Edits the opening hours of one weekday: open or closed, and the ranges when open. The outer
 * component reads the rows and mounts the form only once they are there, because the form takes
 * its draft, its saver and its point of comparison from them at the first render. From then on the
 * draft is the one source for the fields, the errors and the copy dialog. Saving and copying pass
 * the same validation first.
 */
import { type FormEvent, useState } from 'react'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { toast } from '@/kit/feedback/toast'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { FieldError } from '@/kit/forms/field'
import { useFormPage } from '@/shell/base/use-form-page'
import { useRoleLimit } from '@/shell/base/use-role-limit'
import type { WorkingHoursRange } from '../working-hours'
import { HOURS_COPY, OPENING_COPY } from '../working-hours-copy'
import { CopyHoursDialog } from './copy-hours-dialog'
import { draftOf, rangeErrors, snapshotOf } from './day-draft'
import { createDaySaver } from './day-saver'
import { OpeningRangesFields } from './opening-ranges-fields'
import { useOpeningRows, WORKING_HOURS_PATH } from './opening-rows'

interface WorkspaceDay {
  workspaceId: string
  weekday: number
}

export function WorkspaceDayEditor({ workspaceId, weekday }: WorkspaceDay) {
  // Giving the weekday narrows the read to that day's rows, and it also turns off the live updates
  // that would otherwise replace them during an edit.
  const { rows, failed, retry } = useOpeningRows(workspaceId, weekday)

  if (failed) return <ErrorState title={OPENING_COPY.loadFailed} onRetry={retry} />
  if (!rows) {
    return (
      <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-4">
        <Skeleton className="h-12 rounded-xl" />
        <Skeleton className="h-42 rounded-card" />
        <Skeleton className="h-11 w-60 rounded-full" />
      </div>
    )
  }
  return <DayForm workspaceId={workspaceId} weekday={weekday} rows={rows} />
}

function DayForm({ workspaceId, weekday, rows }: WorkspaceDay & { rows: WorkingHoursRange[] }) {
  // Made once and kept for the life of the form, so repeated saves go through the same saver. Rows
  // of a later render would not reach it.
  const [saveDay] = useState(() => createDaySaver(workspaceId, weekday, rows))
  const [draft, setDraft] = useState(() => draftOf(rows))
  // Taken from the first draft and never set again; it is what `isDirty` compares with.
  const [unchanged] = useState(() => snapshotOf(draft))
  const [submitted, setSubmitted] = useState(false)
  // Worked out at every render, so a message disappears as soon as its range is corrected. They
  // are shown only after the first validation.
  const errors = rangeErrors(draft.ranges)
  const { isRoleLimited, noteFailure } = useRoleLimit(workspaceId, PERMISSION_COPY.ownerOrAdminOnly)

  const { busy, failure, save, sheet } = useFormPage({
    isDirty: !isRoleLimited && snapshotOf(draft) !== unchanged,
    exit: WORKING_HOURS_PATH,
    failureText: HOURS_COPY.saveFailed,
    onFailure: noteFailure,
  })
  // The limit can also come up after a failed save, through `noteFailure`, and then locks a form
  // that was open for editing.
  const locked = busy || isRoleLimited

  function validate() {
    // Also called by the copy dialog, so trying to copy reveals the errors just as trying to save
    // does.
    setSubmitted(true)
    // A closed day passes whatever its ranges hold, as they are not on view and could not be
    // corrected there.
    return !draft.open || !errors.some(Boolean)
  }

  function submit(event: FormEvent) {
    // Keeps the browser from sending the form itself, which would reload the page and lose the
    // draft.
    event.preventDefault()
    if (!validate()) return
    void save(async () => {
      // A rejection here skips the toast and leaves the draft as it stands for another try.
      await saveDay(draft)
      toast.success(OPENING_COPY.saved)
    })
  }

  return (
    <form onSubmit={submit}>
      <div className="flex flex-col gap-4">
        {isRoleLimited && <p className="text-body-sm text-ink-2">{PERMISSION_COPY.ownerOrAdminOnly}</p>}
        <ChoiceGroup
          layout="grid"
          aria-label={OPENING_COPY.state}
          value={draft.open ? 'open' : 'closed'}
          onValueChange={(state: string) => setDraft({ ...draft, open: state === 'open' })}
          disabled={locked}
        >
          <ChoiceTile value="open" label={OPENING_COPY.open} />
          <ChoiceTile value="closed" label={OPENING_COPY.closed} />
        </ChoiceGroup>
        {draft.open ? (
          <OpeningRangesFields
            ranges={draft.ranges}
            errors={submitted ? errors : []}
            onChange={(ranges) => setDraft({ ...draft, ranges })}
            disabled={locked}
          />
        ) : (
          <p className="text-body text-ink-2">{OPENING_COPY.closedNote}</p>
        )}
        <CopyHoursDialog
          workspaceId={workspaceId}
          weekday={weekday}
          ranges={draft.ranges}
          validate={validate}
          hidden={!draft.open || isRoleLimited}
          disabled={locked}
        />
        {failure && <FieldError ref={bringIntoView}>{failure}</FieldError>}
      </div>
      {!isRoleLimited && (
        <StickyFormActions>
          <Button type="submit" busy={busy}>
            {HOURS_COPY.save}
          </Button>
        </StickyFormActions>
      )}
      {sheet}
    </form>
  )
}

/** On a phone the save button is always in view, and the end of a long form is not. */
function bringIntoView(element: HTMLElement | null) {
  // React calls a ref with null when the element goes away, hence the optional call. The function
  // sits at module level to stay the same between renders; an inline one would scroll again at
  // every render.
  element?.scrollIntoView({ block: 'center' })
}
