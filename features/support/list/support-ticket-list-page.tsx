/*
 * Shows the support requests of the selected workspace, or whatever stands in for them: an error,
 * a skeleton or an invitation to write the first one. Without a workspace the SWR key is null, so
 * nothing is requested and the skeleton stays. Data that is already held wins over a later error,
 * so a failed refresh leaves the list on screen.
 */
import { Headset, Plus } from 'lucide-react'
import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { PageHeader } from '@/shell/base/page-header'
import { SUPPORT_COPY } from '../support-copy'
import { SUPPORT_NEW_HREF } from '../support-paths'
import { readTicketList, supportTicketsKeys } from '../support-tickets-keys'
import { SupportTicketRow } from './support-ticket-row'

/**
 * `asChild` hands the button's looks to the link, so this is real navigation and not a click
 * handler.
 */
function NewRequestButton() {
  return (
    <Button asChild size="sm">
      <Link href={SUPPORT_NEW_HREF}>
        <Plus data-icon="inline-start" />
        {SUPPORT_COPY.newRequest}
      </Link>
    </Button>
  )
}

export function SupportTicketListPage() {
  const workspaceId = useWorkspaceId()
  const key = workspaceId ? supportTicketsKeys.list(workspaceId) : null
  const { data, error, isValidating, mutate } = useSWR(key, readTicketList, readAgainOnReturn(0))

  function content() {
    // Only a settled failure counts. A retry sets `isValidating`, which brings the skeleton back
    // while it runs.
    if (!data && error && !isValidating) return <ErrorState title={SUPPORT_COPY.loadFailed} onRetry={() => mutate()} />
    if (!data) return <ListSkeleton rows={3} />
    if (data.tickets.length === 0) {
      return (
        <AppEmptyState
          icon={Headset}
          title={SUPPORT_COPY.emptyTitle}
          description={SUPPORT_COPY.emptyDescription}
          action={<NewRequestButton />}
        />
      )
    }
    return (
      <ListGroup>
        {data.tickets.map((ticket) => (
          <SupportTicketRow key={ticket.id} ticket={ticket} />
        ))}
      </ListGroup>
    )
  }

  // The header offers the new request only beside a filled list, because the empty state carries
  // the same button itself.
  return (
    <div className="flex flex-col gap-4">
      <PageHeader title={SUPPORT_COPY.listTitle} actions={data?.tickets.length ? <NewRequestButton /> : undefined} />
      {content()}
    </div>
  )
}
