/*
 * Backs the card of a drafted support request: it reads the ticket, merges it with the message
 * part and the local ending into one view, and hands out a single `run` for both answers. `run`
 * clears the old error, marks the action as running and awaits it. The result comes back as fresh
 * ticket data, an ending or an error text, and the view is worked out again from these.
 */
import { useState } from 'react'
import { trackEvent } from '@/core/telemetry/session-recording'
import { useRead } from '@/core/use-read'
import { SUPPORT_COPY } from '@/features/support/support-copy'
import { isTicketNotFound, sendFailureText, supportErrorMessage } from '@/features/support/support-errors'
import { type SupportTicketPart, supportTicketCardView } from '@/features/support/support-ticket'
import { supportTicketsApi } from '@/features/support/support-tickets-api'
import { keepChangedTicket } from '@/features/support/support-tickets-keys'
import { useSave } from '@/shell/base/use-save'

type TicketAction = 'submit' | 'dismiss'

/** Reading a thread takes its unread mark away, so a request that the list has is taken from there. */
async function readTicket(workspaceId: string, ticketId: string) {
  const { tickets } = await supportTicketsApi.list(workspaceId)
  // The single read is made only when the list lacks the id, so a listed ticket costs one request
  // and an unlisted one costs two.
  return tickets.find(({ id }) => id === ticketId) ?? supportTicketsApi.get(workspaceId, ticketId)
}

/** A request that the assistant has drafted: what has become of it, and the owner's two answers to it. */
export function useTicketCard(workspaceId: string | null, part: SupportTicketPart) {
  const { data: ticket = null, error: readError, setData } = useRead(readTicket, workspaceId, part.ticketId)
  const [ending, setEnding] = useState<'gone' | 'dismissed' | null>(null)
  const [running, setRunning] = useState<TicketAction | null>(null)
  const [error, setError] = useState<string | null>(null)

  const { save } = useSave({
    failureText: SUPPORT_COPY.submitFailed,
    explain(failure) {
      // A ticket that no longer exists changes the view through `notFound` and leaves no error
      // text.
      if (isTicketNotFound(failure)) setEnding('gone')
      else setError(sendFailureText(failure, SUPPORT_COPY.cardFailed))
      return true
    },
  })

  const submit = (workspace: string) =>
    save(async () => {
      const submitted = await supportTicketsApi.submit(workspace, part.ticketId)
      setData(submitted)
      keepChangedTicket(workspace, submitted)
    })

  async function dismiss(workspace: string) {
    try {
      await supportTicketsApi.dismiss(workspace, part.ticketId)
      setEnding('dismissed')
    } catch (failure) {
      // Here not found counts as dismissed, whereas submitting the same ticket would end as
      // 'gone'.
      if (isTicketNotFound(failure)) setEnding('dismissed')
      else setError(supportErrorMessage(failure) ?? SUPPORT_COPY.cardFailed)
    }
  }

  async function run(action: TicketAction) {
    // Without a workspace, or while an answer is under way, nothing happens, not even the tracking
    // event.
    if (!workspaceId || running) return
    trackEvent(action === 'submit' ? 'support_ticket_card_submit' : 'support_ticket_card_dismiss')
    setError(null)
    setRunning(action)
    await { submit, dismiss }[action](workspaceId)
    setRunning(null)
  }

  // Either the read or a later submit can find the ticket missing.
  const notFound = ending === 'gone' || isTicketNotFound(readError)
  const view = supportTicketCardView({ part, ticket, notFound, dismissedHere: ending === 'dismissed' })
  return { view, ticket, running, error, run }
}
