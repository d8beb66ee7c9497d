/*
 * Shows one history record in a responsive dialog, with a row for each detail that the record has.
 * The parent owns both the open state and the record; the dialog passes the record to
 * ChangeDetails, which takes its wording from describeChange. Details that are absent or unchanged
 * give no row.
 */
import { Amount } from '@/kit/format/amount'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { BILLING_COPY } from '../billing-copy'
import type { SubscriptionHistoryItem } from '../subscription'
import { describeChange, HISTORY_COPY, subscriptionHistoryActionLabel } from './history-wording'

/**
 * Unlike the list row, this also shows the status change, the performer and the amount. The amount
 * is text: null becomes '' and parses to NaN, which is not above 0, so null, "0" and unreadable
 * amounts all drop the row.
 */
function ChangeDetails({ item }: { item: SubscriptionHistoryItem }) {
  const { performer, amount, notes } = item
  const { time, plan, staff, status } = describeChange(item)
  // Filtering first avoids a stray space when one name is missing; with both missing the text is
  // empty and the row is left out.
  const performerName = [performer?.firstName, performer?.lastName].filter(Boolean).join(' ')
  return (
    <div className="flex flex-col gap-4">
      <ListGroup>
        <ListRow title={subscriptionHistoryActionLabel(item.action)} description={time} />
        {performerName && <ListRow title={HISTORY_COPY.performer} trailing={<bdi>{performerName}</bdi>} />}
        {Number.parseFloat(amount ?? '') > 0 && (
          <ListRow title={BILLING_COPY.amount} trailing={<Amount size="sm" value={amount} />} />
        )}
        {plan && <ListRow title={BILLING_COPY.subscription} trailing={plan} />}
        {status && <ListRow title={BILLING_COPY.status} trailing={status} />}
        {staff && <ListRow title={BILLING_COPY.staff} trailing={staff} />}
      </ListGroup>
      {notes && (
        <ListGroup as="h3" title={BILLING_COPY.notes}>
          <ListRow title={<span className="wrap-anywhere whitespace-pre-line font-normal">{notes}</span>} />
        </ListGroup>
      )}
    </div>
  )
}

interface SubscriptionHistoryDrawerProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /**
   * Separate from open, so the record can stay while the dialog closes. With null the dialog has
   * its header and no details.
   */
  item: SubscriptionHistoryItem | null
}

export function SubscriptionHistoryDrawer({ item, ...dialog }: SubscriptionHistoryDrawerProps) {
  return (
    <ResponsiveDialog {...dialog}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{HISTORY_COPY.details}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>{HISTORY_COPY.detailsHint}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        {item && <ChangeDetails item={item} />}
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
