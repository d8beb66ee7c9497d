/*
 * Shows the figures of one period as tiles, each with its change since the period before, then the
 * reminders and the most booked services. A period without bookings ends early in an empty state.
 * `countTile` builds the plain counts by name, and `PeriodDelta` writes the comparison under them;
 * the online share has its own tile because it is a fraction that may be unknown.
 */
import { CalendarDays } from 'lucide-react'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { formatNumberFa } from '@/kit/format/numbers'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { StatRow } from '@/kit/stats/stat-row'
import { StatTile } from '@/kit/stats/stat-tile'
import { HOME_COPY } from '../home-copy'
import type { PeriodKind } from '../period'
import type { PeriodReport } from '../period-report'
import { PERIOD_WORDS, STATS_COPY } from './report-copy'

/**
 * The list is cut, not sorted: the first five are taken in the order in which the report holds
 * them.
 */
const TOP_SERVICES = 5

/**
 * The percent style multiplies by 100 itself, so it must be given a fraction: 0.45 is written as
 * 45 percent in Persian digits.
 */
const percentFormat = new Intl.NumberFormat('fa-IR', { style: 'percent', maximumFractionDigits: 0 })

interface PeriodDeltaProps {
  /**
   * Null when the figure cannot be told, as the online share of a period without bookings.
   */
  current: number | null
  /**
   * Undefined when the report has no previous period at all, null when that period lacks this
   * figure.
   */
  previous: number | null | undefined
  kind: PeriodKind
  /**
   * With `percentPoints` both values are fractions between 0 and 1, and their difference is told
   * in points.
   */
  unit?: 'count' | 'percentPoints'
}

function PeriodDelta({ current, previous, kind, unit = 'count' }: PeriodDeltaProps) {
  // The loose `==` catches null and undefined but lets 0 through, so a rise from 0 to 3 is still
  // told as 3 more.
  if (current === null || previous == null) return null
  const { before } = PERIOD_WORDS[kind]
  // Rounding comes before the test for zero. Shares of 0.45 and 0.25 give 20 points; 0.452 and
  // 0.449 differ by 0.3 of a point, which rounds to 0 and reads as the same.
  const diff = unit === 'count' ? current - previous : Math.round((current - previous) * 100)
  if (diff === 0) return <span className="block">{STATS_COPY.same + before}</span>

  // The size carries no sign. The direction is told by the arrow, hidden from screen readers, and
  // by a word that only they read.
  const size = formatNumberFa(Math.abs(diff)) + (unit === 'count' ? '' : STATS_COPY.percent)
  return (
    <span className="block">
      <span aria-hidden>{diff > 0 ? '▲' : '▼'}</span>{' '}
      <span className="sr-only">{diff > 0 ? STATS_COPY.more : STATS_COPY.fewer}</span>
      {`${size} ${STATS_COPY.comparedTo}${before}`}
    </span>
  )
}

interface PeriodStatsProps {
  report: PeriodReport
  kind: PeriodKind
  isCurrent: boolean
}

export function PeriodStats({ report: { current, previous, topServices }, kind, isCurrent }: PeriodStatsProps) {
  const words = PERIOD_WORDS[kind]
  // Bookings alone decide this, so a period with nothing but cancellations also gets the empty
  // state.
  if (current.bookings === 0) {
    // Holds the formatted count or something falsy. A previous period with 0 bookings therefore
    // falls to the general sentence instead of saying that there were zero.
    const hadBefore = previous && previous.bookings > 0 && formatNumberFa(previous.bookings)
    return (
      <AppEmptyState
        icon={CalendarDays}
        title={isCurrent ? STATS_COPY.noneYet(words.unit) : STATS_COPY.noneThen(words.unit)}
        description={hadBefore ? STATS_COPY.hadBefore(words.before, hadBefore) : STATS_COPY.willCome}
      />
    )
  }

  // The explanations name the period in words, and a past one must not be called this week or this
  // month.
  const explanations = STATS_COPY.explanations(isCurrent ? words.thisOne : words.chosenOne)
  // One name picks the label, the explanation, the value and both sides of the comparison, so a
  // figure added here needs an entry under `labels` and `explanations` in `STATS_COPY`.
  const countTile = (figure: 'bookings' | 'newCustomers' | 'cancellations' | 'remindersSent') => (
    <StatTile
      label={STATS_COPY.labels[figure]}
      info={explanations[figure]}
      value={formatNumberFa(current[figure])}
      note={<PeriodDelta current={current[figure]} previous={previous?.[figure]} kind={kind} />}
    />
  )

  // The reminders stand only when some were sent, and the sentence about prevented absences lies
  // inside that section, so it does not appear without them. A service without an id is keyed by
  // its name.
  return (
    <>
      <div>
        <StatRow>
          {countTile('bookings')}
          <StatTile
            label={STATS_COPY.labels.online}
            info={explanations.online}
            value={current.onlineShare === null ? '—' : percentFormat.format(current.onlineShare)}
            note={
              <>
                {STATS_COPY.fromPage(formatNumberFa(current.onlineBookings))}
                <PeriodDelta
                  current={current.onlineShare}
                  previous={previous?.onlineShare}
                  kind={kind}
                  unit="percentPoints"
                />
              </>
            }
          />
        </StatRow>
        <StatRow className="border-t-0">
          {countTile('newCustomers')}
          {countTile('cancellations')}
        </StatRow>
      </div>

      {current.remindersSent > 0 && (
        <section className="flex flex-col gap-2">
          <SectionHeader title={STATS_COPY.reminders} />
          <StatRow>{countTile('remindersSent')}</StatRow>
          {current.noShowsPrevented > 0 && (
            <p className="text-body-sm text-ink-2">
              {STATS_COPY.saved[0]}
              <b className="text-ink">{formatNumberFa(current.noShowsPrevented)}</b> {STATS_COPY.saved[1]}
            </p>
          )}
        </section>
      )}

      <ListGroup title={STATS_COPY.topServices} aria-label={STATS_COPY.topServices}>
        {topServices.slice(0, TOP_SERVICES).map(({ serviceId, name, bookings }) => (
          <ListRow
            key={serviceId ?? name}
            title={<bdi>{name}</bdi>}
            trailing={HOME_COPY.appointments(formatNumberFa(bookings))}
          />
        ))}
      </ListGroup>
    </>
  )
}
