/*
 * Lets the owner write, replace or delete a reply to a review, publicly or privately. The field
 * has two sources: the text typed so far, or, while nothing is typed, the stored reply of the
 * chosen kind. Whether there is a change to save is measured against that same stored reply, so
 * switching the kind moves both the text and the yardstick. Saving and deleting both go through
 * the shared write function.
 */
import { type SubmitEvent, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import type { ReplyVisibility } from '../../model/review'
import { SaveFooter } from '../../parts/save-footer'
import { surveysApi } from '../../surveys-api'
import { REPLY_COPY as COPY, REPLY_VISIBILITIES } from './respond-copy'
import { type ReviewFormProps, ReviewFrame } from './review-frame'
import { ReviewTextField } from './review-text-field'
import { useReviewForm } from './use-review-form'

export function ReviewReplyPage() {
  return <ReviewFrame form={ReplyForm} />
}

function ReplyForm({ workspaceId, review }: ReviewFormProps) {
  const { id, comment, publicConsent, replies } = review
  const storedOf = (kind: ReplyVisibility) => replies[kind]?.text.trim() ?? ''
  // Public is the start only with the customer's consent, as its tile is disabled without it.
  const [visibility, setVisibility] = useState<ReplyVisibility>(publicConsent ? 'public' : 'private')
  // Null means untouched and lets the stored reply show through. An empty string is a text too:
  // the owner has cleared the field, and it must stay clear.
  const [typed, setTyped] = useState<string | null>(null)
  const [isConfirming, setConfirming] = useState(false)

  const shown = typed ?? storedOf(visibility)
  const text = shown.trim()
  const isChanged = text !== storedOf(visibility)
  const { busy, write, hasChanges, sheet } = useReviewForm(workspaceId, isChanged)
  // A cleared field is a change but cannot be sent; removing a reply is left to the delete button.
  const maySend = hasChanges && text !== ''

  /** The text goes along, but a stored one never unseen: not over another reply, nor a private one onto the public page. */
  function choose(kind: ReplyVisibility) {
    // Say only a public reply 'A' is stored. Choosing private finds nothing stored there, so 'A'
    // goes along as typed text and now counts as a change. Choosing public again carries 'A' back,
    // where it equals the stored reply and the change is gone. Were a private reply 'B' stored,
    // 'A' would stay behind and 'B' would show.
    const staysBehind = !isChanged && (kind === 'public' || storedOf(kind))
    // A blank field is not carried over either: null brings up the stored reply of the new kind.
    // The untrimmed text is kept, so the spaces being typed survive the switch.
    setTyped(staysBehind || !text ? null : shown)
    setVisibility(kind)
  }

  function submit(event: SubmitEvent) {
    event.preventDefault()
    if (maySend) void write(() => surveysApi.reply(workspaceId, id, { visibility, text }), COPY.saved)
  }

  // Deletes the reply of the chosen kind only. The sheet closes whether the request succeeds or
  // fails, and as finally passes the outcome on, write still gets the review or the error.
  const deleteReply = () =>
    write(() => surveysApi.deleteReply(workspaceId, id, visibility).finally(() => setConfirming(false)), COPY.deleted)

  return (
    <>
      <form noValidate onSubmit={submit} className="flex flex-col gap-5">
        {comment && (
          <p dir="auto" className="wrap-anywhere whitespace-pre-line rounded-card bg-surface p-5 text-body shadow-card">
            {comment}
          </p>
        )}
        <ReviewTextField
          label={COPY.text}
          help={COPY.counter(shown.length)}
          value={shown}
          disabled={busy}
          onChange={setTyped}
        />
        <div className="flex flex-col gap-2">
          <ChoiceGroup aria-label={COPY.kind} value={visibility} disabled={busy} onValueChange={choose}>
            {REPLY_VISIBILITIES.map((option) => (
              <ChoiceTile key={option.value} {...option} disabled={option.value === 'public' && !publicConsent} />
            ))}
          </ChoiceGroup>
          {!publicConsent && <p className="text-caption text-ink-2">{COPY.noConsent}</p>}
        </div>
        {replies[visibility]?.text && (
          <Button
            type="button"
            variant="text"
            className="self-start text-danger"
            disabled={busy}
            onClick={() => setConfirming(true)}
          >
            {COPY.delete}
          </Button>
        )}
        <SaveFooter busy={busy} disabled={!maySend}>
          {COPY.save}
        </SaveFooter>
      </form>
      <ConfirmSheet
        destructive
        open={isConfirming}
        onOpenChange={setConfirming}
        title={COPY.deleteTitle[visibility]}
        description={COPY.deleteDescription}
        confirmLabel={COPY.delete}
        onConfirm={deleteReply}
      />
      {sheet}
    </>
  )
}
