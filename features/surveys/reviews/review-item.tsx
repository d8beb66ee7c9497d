/*
 * Draws one review as an article: who wrote it and when, the score, the comment, the services, the
 * business's reply and a row of actions. The name and date are there in any case, while the other
 * parts are left out when they have nothing to show. ReviewItem words the dates itself and hands a
 * score that is not null to Score, which picks the digits and the spoken label. No state is held
 * here, so what the actions do is up to the caller that passes them.
 */
import { BadgeCheck } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import type { Moment } from '@/core/dates/tehran'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import { formatNumberFa } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { formatRatingFa } from '../model/survey-numbers'
import { RATING_COPY } from './rating-copy'

const REVIEW_ITEM_COPY = { verified: 'مراجعهٔ واقعی', reply: 'پاسخ مجموعه' }

/**
 * A string goes through as it is, so it must already suit the dateTime of a time element. Another
 * value is read as epoch milliseconds: 0 gives 1970-01-01T00:00:00.000Z. One that Number cannot
 * read becomes NaN, and toISOString then throws a RangeError.
 */
function isoOf(moment: Moment) {
  if (typeof moment === 'string') return moment
  const epochMs = Number(moment)
  return new Date(epochMs).toISOString()
}

interface ReviewItemProps extends Omit<ComponentProps<'article'>, 'children'> {
  displayName: string
  at: Moment
  /**
   * Null leaves the score out; 0 would still be drawn, since the check is against null and not for
   * truthiness.
   */
  score: number | null
  comment: string | null
  services?: string[]
  verified?: boolean
  reply?: { text: string; at?: Moment } | null
  /**
   * Takes the place of an empty displayName, both in the heading and as the spoken name of the
   * group of actions.
   */
  anonymousLabel?: string
  actions?: ReactNode
  /**
   * Goes to the date of the review and to that of the reply, so both are worded against the same
   * moment.
   */
  now?: Moment
}

export function ReviewItem({
  displayName,
  at,
  score,
  comment,
  services = [],
  verified,
  reply,
  anonymousLabel = RATING_COPY.anonymous,
  actions,
  now,
  className,
  ...props
}: ReviewItemProps) {
  // The className was taken out of the props and is merged by cn. The rest is spread last, so a
  // caller's data-slot or aria attribute wins over the one set here.
  return (
    <article
      data-slot="review-item"
      className={cn('wrap-anywhere flex min-w-0 flex-col gap-3 rounded-card bg-surface p-5 shadow-card', className)}
      {...props}
    >
      <div className="flex items-start justify-between gap-3">
        <div className="flex min-w-0 flex-col items-start">
          <span dir="auto" className="max-w-full truncate font-bold text-body">
            {displayName || anonymousLabel}
          </span>
          <span className="flex flex-wrap items-center gap-x-3 text-caption text-ink-2">
            <time dateTime={isoOf(at)}>{formatJalaliDay(at, { now })}</time>
            {verified && (
              <span className="flex items-center gap-1">
                <BadgeCheck aria-hidden className="size-4 text-success" />
                {REVIEW_ITEM_COPY.verified}
              </span>
            )}
          </span>
        </div>
        {score !== null && <Score score={score} />}
      </div>
      {comment && (
        <p dir="auto" className="whitespace-pre-line text-body">
          {comment}
        </p>
      )}
      {services.length > 0 && <p className="text-caption text-ink-2">{services.join('، ')}</p>}
      {reply && (
        <div className="flex flex-col gap-0.5 rounded-lg bg-sunken px-3.5 py-2.5">
          <p className="text-caption text-ink-2">
            {REVIEW_ITEM_COPY.reply}
            {reply.at && ` · ${formatJalaliDay(reply.at, { now })}`}
          </p>
          <p dir="auto" className="whitespace-pre-line text-body-sm">
            {reply.text}
          </p>
        </div>
      )}
      {actions && (
        <fieldset aria-label={displayName || anonymousLabel} className="flex min-w-0 flex-wrap items-center gap-2">
          {actions}
        </fieldset>
      )}
    </article>
  )
}

/**
 * A whole score such as 4 is written by formatNumberFa, one such as 4.5 by formatRatingFa. The
 * role of an image with a label makes a screen reader say one phrase instead of the digits and the
 * small suffix apart.
 */
function Score({ score }: { score: number }) {
  const text = Number.isInteger(score) ? formatNumberFa(score) : formatRatingFa(score)
  return (
    <span role="img" aria-label={RATING_COPY.spoken(text)} className="shrink-0 font-extrabold text-headline">
      {text}
      <span className="text-caption text-ink-2">{RATING_COPY.outOfFive}</span>
    </span>
  )
}
