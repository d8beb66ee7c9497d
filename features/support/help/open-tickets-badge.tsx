/*
 * Shows how many support requests are open, reading the list under the same SWR key as the list
 * page so that both share one cached answer.
 */
import useSWR from 'swr'
import { readAgainOnReturn } from '@/core/read-again'
import { faCount } from '@/features/assistant/model/fa-count'
import { CountBadge } from '@/kit/format/count-badge'
import { readTicketList, supportTicketsKeys } from '../support-tickets-keys'

const BADGE_COPY = { openCount: (count: number) => `${faCount(count)} درخواست باز` }

/** Nothing until the list is known, and nothing when it cannot be read. */
export function OpenTicketsBadge({ workspaceId }: { workspaceId: string }) {
  const count = useSWR(supportTicketsKeys.list(workspaceId), readTicketList, readAgainOnReturn(0)).data?.openCount ?? 0
  // The label gives screen readers a phrase instead of a bare number.
  return <CountBadge count={count} role="img" aria-label={BADGE_COPY.openCount(count)} />
}
