/*
 * Asks why an answer was marked down, with reasons to toggle and a free note. The caller owns
 * whether it is open, through `request`; the dialog owns only a draft, which is filled from each
 * new request and survives a change to null. Submitting hands the draft to `onSubmit` with the
 * message id, and closing or cancelling only reports to `onClose`, so the caller must clear
 * `request` in both cases.
 */
import { CheckIcon } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { Toggle } from '@/kit/forms/toggle'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { FEEDBACK_NOTE_MAX, FEEDBACK_REASONS, type FeedbackReason, type TapbackEmoji } from '../model/feedback'
import { REACTION_COPY } from './thread-copy'

export interface FeedbackRequest {
  messageId: string
  /** The verdict that the reason is for: it may be refused while the dialog is open. */
  reaction: TapbackEmoji
  /**
   * Earlier answers, if there are any, prefill the draft.
   */
  reason: FeedbackReason | null
  note: string | null
}

interface FeedbackReasonDialogProps {
  /** The dialog is open while there is one. */
  request: FeedbackRequest | null
  /**
   * Nothing here calls `onClose` after this, so the dialog stays open until `request` becomes
   * null.
   */
  onSubmit: (messageId: string, reason: FeedbackReason | null, note: string | null) => void
  onClose: () => void
}

/**
 * Keeps the request beside the values made from it, so that a later render can tell whether they
 * belong to the current one.
 */
const draftOf = (request: FeedbackRequest | null) => ({
  request,
  reason: request?.reason ?? null,
  note: request?.note ?? '',
})

export function FeedbackReasonDialog({ request, onSubmit, onClose }: FeedbackReasonDialogProps) {
  // Requests are compared by identity while rendering: an equal but newly made object would
  // discard what has been typed. Both branches below store the new request, which makes the
  // comparison false on the next pass and ends the repeated render.
  const [draft, setDraft] = useState(() => draftOf(request))
  // The choices stay while the dialog slides away.
  if (draft.request !== request) setDraft(request ? draftOf(request) : { ...draft, request })
  // A note of spaces alone trims to '', so it does not enable the submit button and would go out
  // as null. With no reason picked and ' late ' typed, the caller gets 'other' and 'late'.
  const note = draft.note.trim()

  return (
    <ResponsiveDialog open={request !== null} onOpenChange={(open) => open || onClose()}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{REACTION_COPY.whatWasWrong}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <fieldset aria-label={REACTION_COPY.reason} className="mb-5 flex flex-wrap gap-2">
          {FEEDBACK_REASONS.map(({ value, labelFa }) => (
            <Toggle
              key={value}
              variant="outline"
              pressed={draft.reason === value}
              onPressedChange={(pressed) => setDraft({ ...draft, reason: pressed ? value : null })}
            >
              {draft.reason === value && <CheckIcon aria-hidden />}
              {labelFa}
            </Toggle>
          ))}
        </fieldset>
        <LabelledField label={REACTION_COPY.note}>
          {(link) => (
            <Textarea
              {...link}
              rows={3}
              maxLength={FEEDBACK_NOTE_MAX}
              value={draft.note}
              onChange={({ target }) => setDraft({ ...draft, note: target.value })}
            />
          )}
        </LabelledField>
        <ResponsiveDialogFooter>
          <Button
            type="button"
            disabled={!draft.reason && !note}
            onClick={() => request && onSubmit(request.messageId, draft.reason ?? 'other', note || null)}
          >
            {REACTION_COPY.submit}
          </Button>
          <Button type="button" variant="neutral" onClick={() => onClose()}>
            {REACTION_COPY.cancel}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
