/*
 * Draws the average of a set of ratings with their number, and beside or below it the spread of
 * the scores and the subscores. The less there is to tell, the less is drawn: nothing without
 * ratings, only the number of reviews when no average may be shown, and otherwise the full block
 * with its optional parts. Numbers are formatted here, since the copy takes them as ready texts.
 */
import { formatNumberFa } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { formatRatingFa } from '../model/survey-numbers'
import { RATING_COPY } from './rating-copy'

const SUMMARY_COPY = {
  among: (count: string) => `از ${count} نظر`,
  histogram: 'پراکندگی امتیازها',
  bucket: (score: string, count: string) => `امتیاز ${score}: ${count} نظر`,
  subscores: 'ریزامتیازها',
}

/**
 * The order of the rows from top to bottom. Its length is also the length a histogram must have to
 * be drawn.
 */
const BEST_FIRST = [5, 4, 3, 2, 1]

interface RatingSummaryProps {
  avg: number | null
  count: number
  /** The counts of the scores 1 to 5. */
  histogram?: number[]
  /**
   * An entry whose avg is null is left out of the list. The labels serve as React keys, so they
   * must differ from each other.
   */
  subscores?: { label: string; avg: number | null }[]
  /** For so few answers that an average would mislead. */
  hideAverage?: boolean
  className?: string
}

export function RatingSummary({ avg, count, histogram, subscores = [], hideAverage, className }: RatingSummaryProps) {
  // Comes before all else, so that a count of 0 draws no empty box, whatever the other props hold.
  if (count <= 0) return null
  const root = { 'data-slot': 'rating-summary', className: cn('flex flex-col gap-4', className) }
  // Past this point avg is a number, which the formatting below relies on. The histogram and the
  // subscores are left out together with the average.
  if (hideAverage || avg === null) {
    return (
      <div {...root}>
        <p className="text-headline">{RATING_COPY.reviews(formatNumberFa(count))}</p>
      </div>
    )
  }

  // flatMap filters and formats in one pass: an empty array adds nothing, an object adds one row.
  // The inner avg is that of the subscore and shadows the overall one.
  const rated = subscores.flatMap(({ label, avg }) => (avg === null ? [] : { label, score: formatRatingFa(avg) }))
  return (
    <div {...root}>
      <div className="flex items-center gap-6">
        <div className="flex shrink-0 flex-col items-center">
          <span role="img" aria-label={RATING_COPY.spoken(formatRatingFa(avg))} className="text-display">
            {formatRatingFa(avg)}
          </span>
          <span className="text-caption text-ink-2">{SUMMARY_COPY.among(formatNumberFa(count))}</span>
        </div>
        {histogram?.length === BEST_FIRST.length && <Histogram counts={histogram} />}
      </div>
      {rated.length > 0 && (
        <ul aria-label={SUMMARY_COPY.subscores} className="flex flex-col gap-2 border-line border-t pt-4">
          {rated.map(({ label, score }) => (
            <li key={label} className="flex items-baseline justify-between gap-3 text-body">
              <span dir="auto" className="truncate">
                {label}
              </span>
              <span className="shrink-0 font-bold">
                {score}
                <span className="text-caption text-ink-2">{RATING_COPY.outOfFive}</span>
              </span>
            </li>
          ))}
        </ul>
      )}
    </div>
  )
}

function Histogram({ counts }: { counts: number[] }) {
  // Bars are measured against the fullest score, not the total. With counts of [1, 0, 2, 4, 8] the
  // largest is 8, so score 5 fills 100% and score 3 fills 25%. The 1 keeps a histogram of zeros
  // from dividing 0 by 0, which would give a width of NaN%.
  const largest = Math.max(1, ...counts)
  return (
    <ul aria-label={SUMMARY_COPY.histogram} className="grid min-w-0 flex-1 grid-cols-[auto_1fr_auto] gap-x-2.5">
      {BEST_FIRST.map((score) => {
        // The counts run from score 1 up while the rows run from 5 down, so score 5 reads index 4.
        const count = counts[score - 1] ?? 0
        return (
          <li
            key={score}
            aria-label={SUMMARY_COPY.bucket(formatNumberFa(score), formatNumberFa(count))}
            className="col-span-full grid grid-cols-subgrid items-center text-caption text-ink-2"
          >
            <span className="text-center text-ink">{formatNumberFa(score)}</span>
            <span className="h-2 rounded-full bg-sunken">
              <span className="block h-full rounded-full bg-action" style={{ width: `${(100 * count) / largest}%` }} />
            </span>
            <span>{formatNumberFa(count)}</span>
          </li>
        )
      })}
    </ul>
  )
}
