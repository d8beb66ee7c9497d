/*
 * Lets the owner set the follow-up state of a review and keep an internal note on it. The frame
 * loads the review and mounts the form, which copies both fields into state of its own. On submit
 * the form is compared with the values it started from, and only the difference goes to the
 * server, through the write function it shares with the reply form.
 */
import { type SubmitEvent, useState } from 'react'
import { changedSince } from '@/core/changed-fields'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import type { FollowupState } from '../../model/review'
import { FOLLOWUP_STATES } from '../../model/survey-vocabulary'
import { SaveFooter } from '../../parts/save-footer'
import { surveysApi } from '../../surveys-api'
import { FOLLOWUP_COPY as COPY } from './respond-copy'
import { type ReviewFormProps, ReviewFrame } from './review-frame'
import { ReviewTextField } from './review-text-field'
import { useReviewForm } from './use-review-form'

export function ReviewFollowupPage() {
  return <ReviewFrame form={FollowupForm} />
}

function FollowupForm({ workspaceId, review }: ReviewFormProps) {
  // A missing or unknown state starts as none, so that the choice has a tile to mark.
  const startState = FOLLOWUP_STATES.find(({ value }) => value === review.followupState)?.value ?? 'none'
  const startNote = review.internalNote ?? ''
  const [followupState, setFollowupState] = useState<FollowupState>(startState)
  const [note, setNote] = useState(startNote)

  // Spaces around the note do not count: a stored note with a space typed after it is still
  // unchanged, and there is nothing to save.
  const isChanged = followupState !== startState || note.trim() !== startNote.trim()
  // The other of the two may be written elsewhere while this page is open.
  const [changesOf] = useState(() =>
    changedSince({ followupState: startState, internalNote: startNote.trim() || null }),
  )
  const { busy, write, hasChanges, sheet } = useReviewForm(workspaceId, isChanged)

  function submit(event: SubmitEvent) {
    event.preventDefault()
    // The note has to be put in the same form as the starting value, trimmed and with null for
    // empty. Otherwise an untouched empty note, '' against null, would pass for a change and be
    // sent along. A note that was cleared goes out as null.
    const patch = changesOf({ followupState, internalNote: note.trim() || null })
    if (hasChanges) void write(() => surveysApi.updateReview(workspaceId, review.id, patch), COPY.saved)
  }

  return (
    <>
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        <ChoiceGroup aria-label={COPY.state} value={followupState} disabled={busy} onValueChange={setFollowupState}>
          {FOLLOWUP_STATES.map((option) => (
            <ChoiceTile key={option.value} {...option} />
          ))}
        </ChoiceGroup>
        <ReviewTextField label={COPY.note} help={COPY.noteHelp} value={note} disabled={busy} onChange={setNote} />
        <SaveFooter busy={busy} disabled={!hasChanges}>
          {COPY.save}
        </SaveFooter>
      </form>
      {sheet}
    </>
  )
}
