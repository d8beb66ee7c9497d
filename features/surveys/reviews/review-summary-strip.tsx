/*
 * Draws the review totals as one line of parts joined by dots; the average and the reply rate drop
 * out when they are null.
 */
import type { ReviewSummary } from '../model/review'
import { faNumber, faPercent, formatRatingFa } from '../model/survey-numbers'
import { RATING_COPY } from './rating-copy'

const STRIP_COPY = {
  average: (avg: number) => `میانگین ${formatRatingFa(avg)} از ۵`,
  replied: (rate: number) => `به ${faPercent(rate)} پاسخ داده‌اید`,
}

export function ReviewSummaryStrip({ summary: { avg, count, replyRate } }: { summary: ReviewSummary }) {
  // A reply rate of 0 stays, as only null turns a part into the false that the filter removes.
  const parts = [
    avg !== null && STRIP_COPY.average(avg),
    RATING_COPY.reviews(faNumber(count)),
    replyRate !== null && STRIP_COPY.replied(replyRate),
  ]
  return (
    <p data-slot="review-summary-strip" className="text-caption text-ink-2">
      {parts.filter(Boolean).join(' · ')}
    </p>
  )
}
