/*
 * Lays out one ticket: heading, problem banner, messages, and below them the rating, the closed
 * notice or the reply form. It owns the reply draft and hands it to the form while replies are
 * possible and to the notice once they are not. Changed tickets from the rating and the form are
 * written to the cached thread, from which the page passes them back in as the ticket. When the
 * shown ticket may be stale, onDoubt asks the page to read it again.
 */
import { Info } from 'lucide-react'
import { useState } from 'react'
import { Link } from '@/core/router'
import { faCount } from '@/features/assistant/model/fa-count'
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription, AlertTitle } from '@/kit/feedback/alert'
import { type TicketMessageDraft, useTicketMessage } from '../message/use-ticket-message'
import { problemBannerText, SUPPORT_COPY } from '../support-copy'
import { SUPPORT_NEW_HREF } from '../support-paths'
import { useSupportPrefillStore } from '../support-prefill-store'
import type { SupportTicket } from '../support-ticket'
import { keepChangedTicket } from '../support-tickets-keys'
import { TicketNumber, TicketStatusBadge } from '../ticket-marks'
import { TicketMessageItem } from './ticket-message-item'
import { TicketRating } from './ticket-rating'
import { TicketReplyForm } from './ticket-reply-form'

const THREAD_COPY = {
  filedBy: (name: string) => `${name} ثبت کرده است`,
  replyIsKept: 'پاسخی که نوشته‌اید در درخواست تازه می‌آید.',
}

/** A reply that was being written when the request was closed becomes the text of the next one. */
function TicketClosedNotice({ reply }: { reply: TicketMessageDraft }) {
  // Runs on the click that also follows the link, so the text and pictures are in the store before
  // the new request opens. An empty draft leaves the store untouched.
  function handOver() {
    if (!reply.isEmpty) useSupportPrefillStore.getState().setPrefill(reply.text, null, reply.images.images)
  }

  return (
    <Alert>
      <AlertTitle>{SUPPORT_COPY.closedTitle}</AlertTitle>
      <AlertDescription>
        <p>{SUPPORT_COPY.closedDescription}</p>
        {!reply.isEmpty && <p>{THREAD_COPY.replyIsKept}</p>}
      </AlertDescription>
      <Button asChild variant="tonal" size="sm" className="mt-2 justify-self-start">
        <Link href={SUPPORT_NEW_HREF} onClick={handOver}>
          {SUPPORT_COPY.newRequest}
        </Link>
      </Button>
    </Alert>
  )
}

interface TicketThreadProps {
  workspaceId: string
  ticket: SupportTicket
  /** What is shown may no longer be what the server holds. */
  onDoubt: () => void
}

export function TicketThread({ workspaceId, ticket, onDoubt }: TicketThreadProps) {
  // Set when the server refuses a reply because the ticket is closed. The ticket held here may
  // still say canReply, so without this flag the form would stay up until the re-read arrives.
  const [closedHere, setClosedHere] = useState(false)
  // Lives here and not in the form, because the form unmounts when the ticket turns out closed and
  // the notice still needs what was written.
  const reply = useTicketMessage()
  const { filedBy, problem, canReply, canRate } = ticket
  // The question comes first, unless it has been answered or there is something more to say.
  const isAsking = canRate && !ticket.rating && reply.isEmpty
  // Take a resolved ticket that allows no reply but can be rated. Unrated and with an empty draft,
  // it shows just the question; once it is rated, or if a draft exists, the notice appears too. A
  // refusal seen here shows the notice in any case. An unresolved ticket without canReply gets
  // neither notice nor form.
  const isClosed = closedHere || (ticket.status === 'resolved' && !canReply && !isAsking)
  // Stores the answer under the ticket's own id, so the thread shows it without another read.
  const onUpdated = (changed: SupportTicket) => keepChangedTicket(workspaceId, changed)

  function onClosed() {
    setClosedHere(true)
    onDoubt()
  }

  return (
    <div className="flex flex-col gap-5">
      <div className="flex flex-col gap-1">
        <div className="flex items-center gap-3">
          <TicketNumber number={ticket.number} className="text-body-sm" />
          <TicketStatusBadge status={ticket.status} className="ms-auto" />
        </div>
        <h2 className="wrap-anywhere text-title-2">{ticket.title || SUPPORT_COPY.cardLabel}</h2>
        {!filedBy.isMe && filedBy.name && (
          <p className="text-caption text-ink-2">{THREAD_COPY.filedBy(filedBy.name)}</p>
        )}
      </div>

      {problem && (
        <Alert role="status">
          <Info />
          <p>{problemBannerText(problem, faCount)}</p>
        </Alert>
      )}

      <ol className="flex flex-col gap-4">
        {ticket.messages.map((message) => (
          <TicketMessageItem
            key={message.id}
            message={message}
            workspaceId={workspaceId}
            ticketId={ticket.id}
            isMine={filedBy.isMe}
          />
        ))}
      </ol>

      {canRate && <TicketRating workspaceId={workspaceId} ticket={ticket} onUpdated={onUpdated} />}
      {isClosed && <TicketClosedNotice reply={reply} />}
      {!isClosed && canReply && (
        <TicketReplyForm
          workspaceId={workspaceId}
          ticket={ticket}
          message={reply}
          onUpdated={onUpdated}
          onClosed={onClosed}
          onUnanswered={onDoubt}
        />
      )}
    </div>
  )
}
