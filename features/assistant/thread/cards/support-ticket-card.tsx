/*
 * Shows a support ticket that an answer has drafted, and lets the user submit or dismiss it in
 * place. useTicketCard supplies the view, and everything here follows from it: hidden draws
 * nothing, draft has the buttons, submitted has the number and a link, dismissed is a muted
 * remainder. A press goes out through run, and its outcome comes back as a new view or as an error
 * shown above the buttons.
 */
import { CircleCheckIcon, HeadsetIcon } from 'lucide-react'
import { useEffect, useRef } from 'react'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { SUPPORT_COPY } from '@/features/support/support-copy'
import { supportTicketHref } from '@/features/support/support-paths'
import type { SupportTicketPart } from '@/features/support/support-ticket'
import { TicketNumber, TicketStatusBadge } from '@/features/support/ticket-marks'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { isFocusLost } from '../swap'
import { PartCard } from './part-card'
import { useTicketCard } from './use-ticket-card'

/**
 * Declared as const so that the type of an action in press is exactly the two literals listed
 * here.
 */
const DRAFT_BUTTONS = [
  { action: 'submit', variant: 'default', label: SUPPORT_COPY.cardSubmit },
  { action: 'dismiss', variant: 'text', label: SUPPORT_COPY.cardDismiss },
] as const

export function SupportTicketCard({ part }: { part: SupportTicketPart }) {
  const workspaceId = useWorkspaceId()
  const { view, ticket, running, error, run } = useTicketCard(workspaceId, part)
  const card = useRef<HTMLElement>(null)
  // Tells a change the user made from a card that was already filed when it mounted, which must
  // not pull the focus to itself. A ref is enough, as nothing drawn depends on it.
  const wasPressed = useRef(false)

  // The pressed button goes with the draft; the card takes its focus, and so is read out anew.
  useEffect(() => {
    // If the user has moved the focus elsewhere in the meantime, it stays there. In the hidden
    // view there is no card, and the optional call does nothing.
    if (view !== 'draft' && wasPressed.current && isFocusLost()) card.current?.focus({ preventScroll: true })
  }, [view])

  // The mark is set before run starts, so it is in place whenever the view changes. While an
  // action runs both buttons are disabled, but only the pressed one shows as busy.
  function press(action: (typeof DRAFT_BUTTONS)[number]['action']) {
    wasPressed.current = true
    void run(action)
  }

  // Has to stay below the hooks, which must run in the same order on every render.
  if (view === 'hidden') return null
  // Until the ticket is loaded the part fills in for it. The part's own id names the message part,
  // so ticketId takes its place: with id p1 and ticketId t1 the link leads to t1.
  const { id, number, title } = ticket ?? { ...part, id: part.ticketId }

  return (
    <PartCard
      ref={card}
      tabIndex={-1}
      aria-label={SUPPORT_COPY.cardLabel}
      className={cn('outline-none', view === 'dismissed' && 'bg-transparent text-ink-2')}
    >
      <div className="flex items-center gap-2 text-caption text-ink-2">
        <HeadsetIcon aria-hidden className="size-4" />
        <span className="flex-1">{SUPPORT_COPY.cardLabel}</span>
        {view === 'submitted' && ticket && <TicketStatusBadge status={ticket.status} />}
        {view === 'dismissed' && <span className="font-semibold">{SUPPORT_COPY.cardDismissed}</span>}
      </div>
      {view === 'submitted' ? (
        <>
          <div className="flex flex-col gap-1">
            <p className="flex flex-wrap items-center gap-x-2 font-bold">
              <CircleCheckIcon aria-hidden className="text-success" />
              {SUPPORT_COPY.cardSubmitted}
              <TicketNumber number={number} />
            </p>
            {title && <p className="text-body-sm">{title}</p>}
            <p className="text-caption text-ink-2">{SUPPORT_COPY.cardReplyLine}</p>
          </div>
          <Button asChild variant="neutral">
            <Link href={supportTicketHref(id)}>{SUPPORT_COPY.cardOpen}</Link>
          </Button>
        </>
      ) : (
        <div className="flex flex-col gap-1">
          <p className="font-bold">{title}</p>
          <p className="whitespace-pre-wrap text-body-sm text-ink-2">{part.summary}</p>
        </div>
      )}
      {error && (
        <p role="alert" className="text-body-sm text-danger">
          {error}
        </p>
      )}
      {view === 'draft' && (
        <div className="flex flex-wrap gap-2 *:grow">
          {DRAFT_BUTTONS.map(({ action, variant, label }) => (
            <Button
              key={action}
              type="button"
              variant={variant}
              busy={running === action}
              disabled={!workspaceId || running !== null}
              onClick={() => press(action)}
            >
              {label}
            </Button>
          ))}
        </div>
      )}
    </PartCard>
  )
}
