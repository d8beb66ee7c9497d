/*
 * Turns deposit settings into pairs of label and sentence, and draws such pairs as a description
 * list. Building the rows is a plain function of the settings, so it can describe a draft that has
 * not been saved.
 */
import { Card } from '@/kit/containers/card'
import { OUTCOME_SENTENCES, POLICY_COPY, TERMS_COPY } from '../deposit-policy/policy-copy'
import type { DepositSettings } from '../deposit-settings'

type SummaryRow = [label: string, value: string]

export function depositRulesRows(settings: DepositSettings): SummaryRow[] {
  // Trimming first means that a note of nothing but spaces adds no row.
  const note = settings.noteForCustomer?.trim()
  // When a late cancellation is refunded too, the time limit makes no difference, so one row
  // replaces two. A refund outcome therefore gives 4 rows, a forfeit outcome 5, and a note adds
  // one more to either.
  const cancelling: SummaryRow[] =
    settings.lateCancelOutcome === 'refund'
      ? [[TERMS_COPY.customerCancels, OUTCOME_SENTENCES.refund]]
      : [
          [TERMS_COPY.freeCancel, TERMS_COPY.until(TERMS_COPY.deadline(settings.refundableUntilHours))],
          [TERMS_COPY.cancelsLater, OUTCOME_SENTENCES.forfeit],
        ]
  const rows: SummaryRow[] = [
    [TERMS_COPY.window, TERMS_COPY.afterBooking(settings.paymentWindowMinutes)],
    ...cancelling,
    [TERMS_COPY.noShow, OUTCOME_SENTENCES.forfeit],
    [TERMS_COPY.businessCancels, OUTCOME_SENTENCES.refund],
  ]
  return note ? [...rows, [POLICY_COPY.note, note]] : rows
}

/**
 * The label is the React key, so no two rows may share one.
 */
export function DepositSummaryRows({ rows }: { rows: SummaryRow[] }) {
  return (
    <Card className="px-4 py-1">
      <dl className="divide-y divide-line text-body-sm">
        {rows.map(([label, value]) => (
          <div key={label} className="flex flex-wrap justify-between gap-x-3 py-3">
            <dt className="text-ink-2">{label}</dt>
            <dd className="wrap-anywhere font-medium">{value}</dd>
          </div>
        ))}
      </dl>
    </Card>
  )
}
