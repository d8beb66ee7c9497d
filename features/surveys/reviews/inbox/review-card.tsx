/*
 * Shows one review in the inbox: the review itself, its standing, the details meant for the
 * business and, for those who may manage it, the actions. Replying and following up happen on
 * pages of their own, which are opened after the review is stashed. Moderation happens in a dialog
 * on the card, and its result goes up through onChange, so the card holds no copy of the review.
 */
import { ChevronDown } from 'lucide-react'
import { useState } from 'react'
import { useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { StatusDot } from '@/kit/marks/status-dot'
import { ActionSheet } from '@/kit/overlays/action-sheet'
import type { Review } from '../../model/review'
import { surveyFollowupPath, surveyReplyPath } from '../../survey-paths'
import { ReviewItem } from '../review-item'
import { stashReview } from '../review-stash'
import { CARD_COPY as COPY } from './inbox-copy'
import { ModerationDialog } from './moderation-dialog'
import { type ModerationAction, moderationsOf, reviewerOf, standingOf } from './review-texts'

interface ReviewCardProps {
  review: Review
  workspaceId: string
  canManage: boolean
  /**
   * Gets the review as it stands after a moderation; the card is redrawn only when the caller
   * passes it back in.
   */
  onChange: (review: Review) => void
}

export function ReviewCard({ canManage, ...props }: ReviewCardProps) {
  const { review } = props
  // Empty names are dropped before joining, so no stray comma appears. With no names left the text
  // is empty and the whole staff line goes.
  const staff = review.staff.map(({ name }) => name).filter(Boolean)
  return (
    <li className="rounded-card bg-surface p-5 shadow-card">
      <ReviewItem
        className="rounded-none p-0 shadow-none"
        displayName={reviewerOf(review)}
        at={review.at}
        score={review.headline}
        comment={review.comment}
        services={review.services}
        verified={review.verified}
        reply={review.replies.public}
        actions={canManage && <ReviewActions {...props} />}
      />
      <fieldset
        aria-label={reviewerOf(review)}
        className="mt-4 flex min-w-0 flex-col items-start gap-1 border-line border-t pt-3 text-caption text-ink-2"
      >
        <StatusDot {...standingOf(review)} className="whitespace-normal *:first:shrink-0" />
        <Detail label={COPY.staff} text={staff.join('، ')} />
        <Detail label={COPY.privateReply} text={review.replies.private?.text} />
        <Detail label={COPY.note} text={review.internalNote} />
        <Answers answers={review.answers.filter(({ display }) => display)} />
      </fieldset>
    </li>
  )
}

/**
 * Null, undefined and an empty text all remove the label as well. The `bdi` keeps a text in
 * another script from upsetting the order of the label beside it.
 */
function Detail({ label, text }: { label: string; text?: string | null }) {
  if (!text) return null
  return (
    <p className="wrap-anywhere whitespace-pre-line">
      {label}
      <bdi className="font-normal text-ink">{text}</bdi>
    </p>
  )
}

/**
 * Gets only the answers that have something to display, so a review without any has no button
 * either. Each card opens and closes by itself.
 */
function Answers({ answers }: Pick<Review, 'answers'>) {
  const [isOpen, setOpen] = useState(false)
  if (answers.length === 0) return null
  return (
    <>
      <Button
        type="button"
        variant="text"
        size="sm"
        aria-expanded={isOpen}
        className="-ms-3 px-3 last:-mb-2"
        onClick={() => setOpen(!isOpen)}
      >
        {isOpen ? COPY.hideAnswers : COPY.showAnswers}
        <ChevronDown aria-hidden data-icon="inline-end" className={cn(isOpen && 'rotate-180')} />
      </Button>
      {isOpen && (
        <dl className="wrap-anywhere mt-1 flex flex-col gap-3 self-stretch">
          {answers.map(({ questionId, title, display }) => (
            <div key={questionId}>
              <dt dir="auto">{title}</dt>
              <dd dir="auto" className="whitespace-pre-line font-normal text-body-sm text-ink">
                {display}
              </dd>
            </div>
          ))}
        </dl>
      )}
    </>
  )
}

function ReviewActions({ review, workspaceId, onChange }: Omit<ReviewCardProps, 'canManage'>) {
  const router = useRouter()
  const [isChoosing, setChoosing] = useState(false)
  // Closing changes `open` alone and leaves the action, so the dialog keeps its title and wording
  // while it slides away. Each opening sets both.
  const [moderation, setModeration] = useState({ open: false, action: 'hide' as ModerationAction })

  // The review is stashed before the move, under its workspace, so the page that opens can pick it
  // up by id instead of searching for it.
  function openPage(pathOf: (reviewId: string) => string) {
    stashReview(review, workspaceId)
    router.push(pathOf(review.id))
  }

  // What moderationsOf allows for this review comes first and the follow-up is always last. If it
  // gave publish and hide, the sheet would list three entries.
  const actions = [
    ...moderationsOf(review).map((action) => ({
      key: action,
      label: COPY[action],
      // Only opens the dialog; nothing is sent until it is confirmed there.
      onSelect: () => setModeration({ open: true, action }),
    })),
    { key: 'followup', label: COPY.followup, onSelect: () => openPage(surveyFollowupPath) },
  ]

  // Without `as const` both values would widen to string, and the button's props accept only
  // certain words.
  const small = { type: 'button', size: 'sm' } as const
  return (
    <>
      <Button {...small} variant="outline" onClick={() => openPage(surveyReplyPath)}>
        {review.replies.public || review.replies.private ? COPY.editReply : COPY.reply}
      </Button>
      <Button {...small} variant="text" aria-haspopup="dialog" onClick={() => setChoosing(true)}>
        {COPY.more}
      </Button>
      <ActionSheet open={isChoosing} onOpenChange={setChoosing} title={COPY.more} actions={actions} />
      <ModerationDialog
        {...moderation}
        workspaceId={workspaceId}
        review={review}
        onClose={() => setModeration({ ...moderation, open: false })}
        onSaved={onChange}
      />
    </>
  )
}
