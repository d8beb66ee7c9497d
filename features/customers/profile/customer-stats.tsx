/*
 * Shows a customer's figures as a row of tiles: her appointments, the cancelled ones if there are
 * any, and her nearest visit. The report comes from the shared profile result, and the words of
 * the visit tile from `nearestVisitOf`. Loading, failure and absence are settled before the tiles
 * are built.
 */
import { toPersianDigits } from '@/core/digits'
import { Button } from '@/kit/actions/button'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { StatRow } from '@/kit/stats/stat-row'
import { StatTile } from '@/kit/stats/stat-tile'
import { nearestVisitOf } from './nearest-visit'
import { STATS_COPY } from './profile-copy'
import type { CustomerProfile } from './use-customer-profile'

export function CustomerStats({ profile }: { profile: CustomerProfile }) {
  const { report, isReportLoading, reportError, refreshReport } = profile

  if (isReportLoading) {
    return (
      <StatRow aria-busy>
        {[1, 2, 3].map((tile) => (
          <div key={tile} className="flex h-23.5 flex-col justify-center gap-3">
            <Skeleton className="h-3 w-14" />
            <Skeleton className="h-6 w-16" />
          </div>
        ))}
      </StatRow>
    )
  }
  // No report and no error leaves the section out. That covers a read that was given up, because
  // the profile hook hides its error. When a report is held, the tiles stay even if a later read
  // failed.
  if (!report) {
    if (!reportError) return null
    return (
      <div role="status" className="flex items-center justify-between gap-3 border-y py-3 text-body-sm text-ink-2">
        {STATS_COPY.failed}
        <Button variant="neutral" size="sm" onClick={refreshReport}>
          {FEEDBACK_COPY.retry}
        </Button>
      </div>
    )
  }

  // An empty `note` is falsy, so the tile then gets no wrapper around nothing. The warning colour
  // belongs to the follow-up advice alone.
  const { label, value, note, needsFollowUp } = nearestVisitOf(report)
  return (
    // The two counts are short; the room goes to the tile that has a sentence.
    <StatRow className="auto-cols-auto">
      <StatTile label={STATS_COPY.appointments} value={toPersianDigits(report.appointmentCount)} />
      {report.cancelledAppointmentCount > 0 && (
        <StatTile label={STATS_COPY.cancelled} value={toPersianDigits(report.cancelledAppointmentCount)} />
      )}
      <StatTile
        label={label}
        value={value}
        note={note && <span className={needsFollowUp ? 'text-warning' : 'nums-tabular'}>{note}</span>}
      />
    </StatRow>
  )
}
