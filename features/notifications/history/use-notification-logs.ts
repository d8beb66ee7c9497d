/*
 * Reads one page of a workspace's logs and reports it as a page, 'loading' or 'failed'. Beside it
 * the hook gathers the channels met so far, which the history page hands to its filter dialog.
 */
import { useEffect, useState } from 'react'
import { useLiveRead } from '@/core/use-changes'
import { VISITS } from '@/features/orders/visit-sources'
import { toast } from '@/kit/feedback/toast'
import { type NotificationLogPage, type NotificationLogQuery, notificationLogsApi } from '../notification-logs-api'
import { HISTORY_COPY } from './history-copy'
import type { LogFilters } from './log-filters'

const PAGE_SIZE = 25

/** A page past the end, as an old link or a switch of business asks for, gives the last one. */
async function readLogs(workspaceId: string, query: NotificationLogQuery & { page: number }) {
  const answer = await notificationLogsApi.getWorkspaceNotificationLogs(workspaceId, query)
  const lastPage = answer.pagination?.totalPages
  // A missing or zero page count ends here, as there is no last page to ask for. Page 9 of 3 is
  // asked again as page 3.
  if (!lastPage || query.page <= lastPage) return answer
  return notificationLogsApi.getWorkspaceNotificationLogs(workspaceId, { ...query, page: lastPage })
}

export function useNotificationLogs(workspaceId: string | null, page: number, filters: LogFilters) {
  const { status, channel, customerId, startDate, endDate } = filters
  const logs = useLiveRead(VISITS, readLogs, workspaceId, {
    page,
    limit: PAGE_SIZE,
    status,
    channel,
    customerId,
    startDate,
    endDate,
  })
  const [seenChannels, setSeenChannels] = useState<string[]>([])

  useEffect(() => {
    const channels = logs.data?.logs.map((log) => log.channel)
    // Channels add up over reads, so filtering by one does not take the others out of the list.
    // The Set keeps each once.
    if (channels) setSeenChannels((seen) => [...new Set([...seen, ...channels])])
  }, [logs.data])

  async function refresh() {
    if (!(await logs.refresh())) toast.error(HISTORY_COPY.refreshFailed)
  }

  // Without a workspace the list counts as failed, so the page does not stay on loading.
  const list: NotificationLogPage | 'loading' | 'failed' =
    !workspaceId || logs.status === 'failed' ? 'failed' : (logs.data ?? 'loading')
  return { list, isRefreshing: logs.isRefreshing, seenChannels, retry: logs.reload, refresh }
}
