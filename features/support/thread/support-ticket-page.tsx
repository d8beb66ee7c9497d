/*
 * Loads the thread named in the route and picks what to show for it: the thread, a skeleton, a
 * not-found notice or an error with a retry. The thread gets a callback that reads the ticket
 * again when its content is in doubt.
 */
import { SearchX } from 'lucide-react'
import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { Link, useRouteParams } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { SUPPORT_COPY } from '../support-copy'
import { isTicketNotFound } from '../support-errors'
import { SUPPORT_HREF } from '../support-paths'
import { readThread, supportTicketsKeys } from '../support-tickets-keys'
import { TicketThread } from './ticket-thread'

function ThreadSkeleton() {
  return (
    <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-5">
      <Skeleton className="h-8 w-2/3" />
      <Skeleton className="h-24" />
      <Skeleton className="h-24 w-3/4 self-end" />
    </div>
  )
}

function TicketNotFound() {
  return (
    <AppEmptyState
      icon={SearchX}
      title={SUPPORT_COPY.notFound}
      action={
        <Button asChild variant="neutral" size="sm">
          <Link href={SUPPORT_HREF}>{SUPPORT_COPY.listTitle}</Link>
        </Button>
      }
    />
  )
}

export function SupportTicketPage() {
  const { ticketId } = useRouteParams<{ ticketId: string }>()
  const workspaceId = useWorkspaceId()
  // A null key makes SWR send no request until both ids are there.
  const key = workspaceId && ticketId ? supportTicketsKeys.detail(workspaceId, ticketId) : null
  const { data: ticket, error, isValidating, mutate } = useSWR(key, readThread, readAgainOnReturn(0))

  // Checked before the error, so a failed re-read leaves the loaded thread and its draft on
  // screen. Keying by ticket id remounts the thread for another ticket, so no draft carries over.
  if (workspaceId && ticket) {
    return <TicketThread key={ticket.id} workspaceId={workspaceId} ticket={ticket} onDoubt={() => void mutate()} />
  }
  // A retry after an error shows the skeleton again. Without a ticket id the key is null and this
  // falls through to not found.
  if (!workspaceId || isValidating || (key && !error)) return <ThreadSkeleton />
  if (!ticketId || isTicketNotFound(error)) return <TicketNotFound />
  return <ErrorState title={SUPPORT_COPY.ticketLoadFailed} onRetry={() => mutate()} />
}
