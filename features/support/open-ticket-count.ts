/*
 * Shares an open-ticket count, looked up by workspace; readers get 0 without one.
 */
import { createPublishedValue } from '@/shell/base/published-value'

const openCounts = createPublishedValue<number>()

export const publishOpenTicketCount = openCounts.publish

export const useOpenTicketCount = (workspaceId?: string | null) => openCounts.useValue(workspaceId) ?? 0
