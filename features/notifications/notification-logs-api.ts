/*
 * Describes notification logs and reads them from the server one page at a time. Missing parts of
 * an answer are filled in, so callers receive a whole page object even for an empty answer.
 */
import { apiClient } from '@/core/api/api-client'
import { readList } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'

export interface NotificationLog {
  id: string
  /** "sms", "bale", "web_push" and so on; the server may know more than the panel. */
  channel: string
  /** "success" or "failed", as a rule. */
  status: string
  pattern?: { title?: string | null } | null
  patternTitle?: string | null
  content?: string | null
  /** Both are Jalali date-times. */
  sentAt?: string | null
  createdAt?: string | null
}

export interface NotificationLogPage {
  logs: NotificationLog[]
  pagination: { page: number; totalPages: number; hasMore?: boolean } | null
  total: number
}

export interface NotificationLogQuery {
  page?: number
  limit?: number
  status?: string | null
  channel?: string | null
  customerId?: string | null
  /** Both are Jalali date-times. */
  startDate?: string | null
  endDate?: string | null
}

export const notificationLogsApi = {
  getWorkspaceNotificationLogs: (workspaceId: string, query: NotificationLogQuery = {}) =>
    reported(async (): Promise<NotificationLogPage> => {
      // Null, undefined and empty filters are left out of the request, while a 0 would be sent.
      const given = Object.entries(query).filter(([, value]) => value != null && value !== '')
      // `_fresh` changes with the clock, so a cache keyed by the address does not give back an
      // older page.
      const answer = await apiClient.get<Partial<NotificationLogPage> | null>(
        restPath`/notifications/workspaces/${workspaceId}/logs`,
        { params: { ...Object.fromEntries(given), _fresh: Date.now() } },
      )
      const logs = readList(answer?.logs)
      // Without a total, the logs of this page alone are counted.
      return { logs, pagination: answer?.pagination ?? null, total: answer?.total ?? logs.length }
    }),
}
