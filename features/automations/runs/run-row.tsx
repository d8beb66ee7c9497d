/*
 * Draws one automation run as a list row: who it was for, when it started, how it ended and, for
 * some endings, why. The status picks the tone, the label and the reason, and a status without a
 * label falls back to the unknown wording.
 */
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { formatJalaliDay, formatTime } from '@/kit/format/day-and-time'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import type { StatusTone } from '@/kit/marks/status-tone'
import type { AutomationRun, AutomationRunStatus } from '../automation'
import { getSkipReasonLabel, RUN_STATUS_LABELS } from '../automation-labels'
import { RUNS_COPY } from './runs-copy'

/**
 * `satisfies` makes the compiler ask for a tone whenever a status is added to the type.
 */
const RUN_STATUS_TONES = {
  pending: 'warning',
  running: 'info',
  completed: 'success',
  failed: 'danger',
  skipped: 'neutral',
  canceled: 'neutral',
} satisfies Record<AutomationRunStatus, StatusTone>

/** The formatters get the text itself: from a parsed date they would shift the hours by the device's zone. */
const timeOf = (startedAt: string) =>
  readJalaliDateTime(startedAt) ? `${formatJalaliDay(startedAt)} ${formatTime(startedAt)}` : toPersianDigits(startedAt)

/**
 * A failed run gets a fixed sentence and its `skipReason` is ignored; a reason on any status but
 * skipped or canceled is not shown.
 */
function reasonOf({ status, skipReason }: AutomationRun) {
  if (status === 'failed') return RUNS_COPY.notDelivered
  return status === 'skipped' || status === 'canceled' ? getSkipReasonLabel(skipReason) : null
}

export function RunRow({ run, automationName }: { run: AutomationRun; automationName: string }) {
  const { status, startedAt } = run
  // A name of blanks trims to an empty string, so the automation's name becomes the title and is
  // left out of the description.
  const customer = run.customerName?.trim()
  return (
    <ListRow
      title={<bdi>{customer || automationName}</bdi>}
      description={[customer && automationName, startedAt && timeOf(startedAt)].filter(Boolean).join(' · ')}
      help={reasonOf(run)}
      trailing={
        <StatusDot tone={RUN_STATUS_TONES[status]} label={RUN_STATUS_LABELS[status] ?? RUNS_COPY.unknownStatus} />
      }
    />
  )
}
