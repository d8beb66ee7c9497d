/*
 * Asks for confirmation before a review is published, hidden or shown again, then sends the
 * change. Hiding needs a reason first, and the server may answer it with a warning. The dialog
 * then stays open, and the next press sends the same change as acknowledged. Once the change is
 * stored, the caller gets the new review, a toast tells of it and the dialog closes.
 */
import { useState } from 'react'
import { errorCodeOf, failureEnvelopeOf } from '@/core/errors/app-error'
import { orAsStored } from '@/core/lost-answers'
import { toast } from '@/kit/feedback/toast'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { bringIntoView } from '@/kit/foundation/bring-into-view'
import { RuleSheet, RuleSheetActions } from '@/shell/base/sheets/rule-sheet'
import { useSave } from '@/shell/base/use-save'
import { type HideReason, type HideWarning, type Review, readHideWarning } from '../../model/review'
import { HIDE_REASONS, hideWarningLines } from '../../model/survey-vocabulary'
import { surveysApi } from '../../surveys-api'
import { findReview } from '../respond/use-review'
import { MODERATION_FORM_COPY as COPY, MODERATION_COPY } from './inbox-copy'
import { type ModerationAction, reviewerOf } from './review-texts'

interface ModerationDialogProps {
  open: boolean
  workspaceId: string
  review: Review
  action: ModerationAction
  onClose: () => void
  onSaved: (review: Review) => void
}

export function ModerationDialog({ open, workspaceId, review, action, onClose, onSaved }: ModerationDialogProps) {
  const [reason, setReason] = useState<HideReason>()
  // Once set, it also marks the next request as acknowledged.
  const [warning, setWarning] = useState<HideWarning | null>(null)
  const { busy, failure, setFailure, save } = useSave({ failureText: COPY.failed })
  const { title, description, button, done } = MODERATION_COPY[action]

  // False while closed, otherwise a text such as "hide r1". Opening the same review again
  // therefore counts as a change too, and starts with a clean form.
  const subject = open && `${action} ${review.id}`
  const [lastSubject, setLastSubject] = useState(subject)
  // Done while rendering and not in an effect, so the previous reason or warning is never painted
  // in a newly opened dialog. The new subject is stored at once; without that the condition would
  // hold on every pass and React would stop with an error.
  if (subject !== lastSubject) {
    setLastSubject(subject)
    // Not at closing: the sheet would change its height while it slides away.
    if (open) {
      setReason(undefined)
      setWarning(null)
      setFailure(null)
    }
  }

  /** The list is read again after a lost answer too, and may take the card and this dialog away before it has told. */
  async function findModerated() {
    const held = await findReview(workspaceId, review.id)
    // Unhiding accepts any state but hidden, since the review need not be published right after
    // it. With no review found that test passes on undefined, and the `&& held` below still makes
    // the result empty.
    const state = held?.publishState
    // Not whatever rules the action out: a colleague may have hidden what was to be published.
    const isDone = { publish: state === 'published', hide: state === 'hidden', unhide: state !== 'hidden' }
    return isDone[action] && held
  }

  async function moderate() {
    try {
      // Undefined on the first press. It becomes true only after a warning has come back and been
      // put on screen.
      const acknowledgedWarning = warning ? true : undefined
      const write = surveysApi.moderate(workspaceId, review.id, { action, reason, acknowledgedWarning })
      onSaved(await orAsStored(write, findModerated))
    } catch (error) {
      // An error that is no hide warning goes on to `save`. A warning ends the attempt here,
      // before the toast and the closing.
      const told = readHideWarning(errorCodeOf(error), failureEnvelopeOf(error)?.error?.details)
      if (!told) throw error
      return setWarning(told)
    }
    toast.success(done)
    onClose()
  }

  function send() {
    // A missing reason is caught before any request. The check of `open` keeps a press during the
    // closing slide from sending the change.
    if (action === 'hide' && !reason) setFailure(COPY.noReason)
    else if (open) void save(moderate)
  }

  return (
    <RuleSheet
      open={open}
      saving={busy}
      title={title(reviewerOf(review))}
      description={description}
      error={failure}
      footer={<RuleSheetActions saving={busy} label={button} onSave={send} />}
      onClose={onClose}
    >
      {action === 'hide' && (
        <div className="flex flex-col gap-2">
          <p className="font-semibold text-caption text-ink-2">{COPY.reason}</p>
          <ChoiceGroup
            aria-label={COPY.reason}
            value={reason}
            disabled={busy}
            onValueChange={(chosen) => {
              // Takes away a failure text such as the one about the missing reason; a warning
              // already shown stays.
              setReason(chosen)
              setFailure(null)
            }}
          >
            {HIDE_REASONS.map((option) => (
              <ChoiceTile key={option.value} {...option} />
            ))}
          </ChoiceGroup>
          <div role="status">
            {warning && (
              // On a phone it lies below the fold, and the next press would acknowledge what nobody has read.
              <div ref={bringIntoView} className="rounded-xl bg-warning-soft px-4 py-3 text-body-sm text-warning">
                {hideWarningLines(warning).map((line) => (
                  <p key={line}>{line}</p>
                ))}
              </div>
            )}
          </div>
        </div>
      )}
    </RuleSheet>
  )
}
