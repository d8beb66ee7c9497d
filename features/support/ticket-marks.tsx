/*
 * Small marks for a ticket, its status badge and its number, which take their look and labels from
 * lookups by status.
 */
import { cn } from '@/kit/foundation/cn'
import { Badge, type BadgeVariant } from '@/kit/marks/badge'
import { TICKET_STATUS_LABELS } from './support-copy'
import type { TicketStatus } from './support-ticket'

/**
 * `satisfies` makes a status without an entry a type error, so a new status cannot reach the badge
 * without a variant.
 */
const TICKET_STATUS_BADGE = {
  draft: 'status-draft',
  submitted: 'status-pending',
  in_progress: 'status-in-progress',
  waiting_owner: 'default',
  resolved: 'status-booked',
} satisfies Record<TicketStatus, BadgeVariant>

export function TicketStatusBadge({ status, className }: { status: TicketStatus; className?: string }) {
  return (
    <Badge variant={TICKET_STATUS_BADGE[status]} className={className}>
      {TICKET_STATUS_LABELS[status]}
    </Badge>
  )
}

/** A code to quote to the support team, so it keeps its Latin digits. */
export function TicketNumber({ number, className }: { number: string; className?: string }) {
  // An empty number draws nothing. The left-to-right span keeps the parts of the code in order
  // within right-to-left text.
  if (!number) return null
  return (
    <span dir="ltr" className={cn('font-mono text-caption text-ink-2', className)}>
      {number}
    </span>
  )
}
