/*
 * Draws one support request as a row that is a link as a whole: title, number, last message,
 * status and time. All of it comes from the summary passed in, so the row reads nothing itself.
 * `ListRow` takes the `Link` as its element through `asChild`, and the visible parts go in as
 * props.
 */
import { Link } from '@/core/router'
import { formatMessageTime } from '@/features/assistant/model/message-time'
import { cn } from '@/kit/foundation/cn'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import type { StatusTone } from '@/kit/marks/status-tone'
import { SUPPORT_COPY, TICKET_STATUS_LABELS, ticketAuthorLabel } from '../support-copy'
import { supportTicketHref } from '../support-paths'
import type { SupportTicketSummary, TicketStatus } from '../support-ticket'
import { TicketNumber } from '../ticket-marks'

const ROW_COPY = { unread: 'پاسخ تازه' }

/**
 * `satisfies` makes a status without a tone, or with an unknown one, a type error.
 */
const TICKET_STATUS_TONE = {
  draft: 'neutral',
  submitted: 'warning',
  in_progress: 'info',
  waiting_owner: 'brand',
  resolved: 'success',
} satisfies Record<TicketStatus, StatusTone>

/**
 * Only messages of `team` and `vorli` get a label in front; any other author's text stands alone.
 * A request without messages gives an empty string, which the row treats as nothing to show.
 */
function previewLine({ lastMessage }: SupportTicketSummary) {
  if (!lastMessage) return ''
  const { author, preview } = lastMessage
  const isNamed = author === 'team' || author === 'vorli'
  return isNamed ? `${ticketAuthorLabel({ author, authorName: null })}: ${preview}` : preview
}

export function SupportTicketRow({ ticket }: { ticket: SupportTicketSummary }) {
  const { number, status, unreadForOwner } = ticket
  const preview = previewLine(ticket)
  // `||` also skips an empty `createdAt`, so the time falls back to the request's own last update.
  const time = formatMessageTime(ticket.lastMessage?.createdAt || ticket.updatedAt)

  // The dot between number and preview appears only when both exist. The title takes its direction
  // from its own text, so a Latin title reads correctly in a right-to-left page.
  return (
    <ListRow
      asChild
      size="avatar"
      chevron={false}
      title={
        <span className="flex items-center gap-2">
          <span dir="auto" className={cn('truncate', unreadForOwner && 'font-semibold')}>
            {ticket.title || SUPPORT_COPY.cardLabel}
          </span>
          {unreadForOwner && (
            <span role="img" aria-label={ROW_COPY.unread} className="size-2 shrink-0 rounded-full bg-attention" />
          )}
        </span>
      }
      description={
        (number || preview) && (
          <>
            <TicketNumber number={number} />
            {number && preview && ' · '}
            {preview}
          </>
        )
      }
      trailing={
        <span className="flex flex-col items-end gap-1">
          <StatusDot tone={TICKET_STATUS_TONE[status]} label={TICKET_STATUS_LABELS[status]} />
          {time && <span className="text-caption text-ink-3">{time}</span>}
        </span>
      }
    >
      <Link href={supportTicketHref(ticket.id)} />
    </ListRow>
  )
}
