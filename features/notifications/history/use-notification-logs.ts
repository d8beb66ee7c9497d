import { useCallback, useEffect, useState } from 'react'
import { latest } from '@/core/latest'
import { toast } from '@/kit/feedback/toast'
import { type NotificationLogPage, type NotificationLogQuery, notificationLogsApi } from '../notification-logs-api'
import { HISTORY_COPY } from './history-copy'
import type { LogFilters } from './log-filters'

const PAGE_SIZE = 25

/** A page past the end, as an old link or a switch of business asks for, gives the last one. */
async function readLogs(workspaceId: string, query: NotificationLogQuery & { page: number }) {
  const answer = await notificationLogsApi.getWorkspaceNotificationLogs(workspaceId, query)
  const lastPage = answer.pagination?.totalPages
  if (!lastPage || query.page <= lastPage) return answer
  return notificationLogsApi.getWorkspaceNotificationLogs(workspaceId, { ...query, page: lastPage })
}

export function useNotificationLogs(workspaceId: string | undefined, page: number, filters: LogFilters) {
  const { status, channel, customerId, startDate, endDate } = filters
  const [loads] = useState(latest)
  const [list, setList] = useState<NotificationLogPage | 'loading' | 'failed'>('loading')
  const [isRefreshing, setIsRefreshing] = useState(false)
  const [seenChannels, setSeenChannels] = useState<string[]>([])

  const load = useCallback(
    async (refreshing: boolean) => {
      const isLatest = loads.begin()
      if (!workspaceId) return setList('failed')
      setIsRefreshing(refreshing)
      if (!refreshing) setList('loading')

      const query = { page, limit: PAGE_SIZE, status, channel, customerId, startDate, endDate }
      const answer = await readLogs(workspaceId, query).catch(() => null)
      if (!isLatest()) return
      setIsRefreshing(false)
      if (answer) {
        setList(answer)
        setSeenChannels((seen) => [...new Set([...seen, ...answer.logs.map((log) => log.channel)])])
      } else if (refreshing) toast.error(HISTORY_COPY.refreshFailed)
      else setList('failed')
    },
    [loads, workspaceId, page, status, channel, customerId, startDate, endDate],
  )

  useEffect(() => {
    load(false)
    return loads.cancel
  }, [load, loads])

  return { list, isRefreshing, seenChannels, retry: () => load(false), refresh: () => load(true) }
}
