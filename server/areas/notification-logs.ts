/*
 * Answers the history of sent notifications of one workspace, a page at a time and newest first.
 * The store narrows by equal fields, then status and time are filtered here, copies are merged,
 * and only then is the list cut into pages. That order matters, because the totals have to count
 * the entries as they are shown.
 */
import { z } from 'zod'
import { instantToWire, wireToInstant } from '@/core/dates/tehran'
import type { NotificationLog, NotificationLogPage } from '@/features/notifications/notification-logs-api'
import { ok, paginate } from '../platform/answers'
import { SECOND } from '../platform/clock'
import { dateTimeField, pageFields } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Stored } from '../platform/store'
import { type SentNotification, sentNotifications } from '../records/notifications'

const logQuery = z.object({
  ...pageFields(25),
  status: z.string().optional(),
  channel: z.string().optional(),
  customerId: z.string().optional(),
  startDate: dateTimeField.optional(),
  endDate: dateTimeField.optional(),
})

function answerOf({ id, channel, status, title, content, ...stamps }: Stored<SentNotification>) {
  const createdAt = instantToWire(stamps.createdAt)
  // There is no sending time of its own in the answer: a success takes the time of the entry, any
  // other status gives null.
  const sentAt = status === 'success' ? createdAt : null
  return { id, channel, status, pattern: { title }, content, sentAt, createdAt } satisfies NotificationLog
}

/** A notice to several members is one entry for each way it went: the list names nobody, so a second would pass for a repeat. */
const withoutCopies = (sent: Stored<SentNotification>[]) => {
  // An entry for a customer is keyed by its own id and so never merges. The others merge when
  // time, channel, title and content are all equal.
  const copyOf = ({ id, customerId, createdAt, channel, title, content }: Stored<SentNotification>) =>
    customerId ? id : [createdAt, channel, title, content].join()
  // For a repeated key a Map keeps the first place and the last value, so the order of the list
  // holds.
  return [...new Map(sent.map((one) => [copyOf(one), one])).values()]
}

export const notificationLogsArea: Area = {
  routes: [
    route(
      'GET /notifications/workspaces/:workspaceId/logs',
      { need: 'member', query: logQuery },
      ({ store, workspace, member, query }) => {
        const { status, channel, customerId, startDate, endDate } = query
        // Staff read only what was sent to themselves.
        const memberId = member.role === 'staff' ? member.id : undefined
        // An open end becomes 0 or Infinity. The second named by endDate still counts: an end of
        // 23:59:00 lets in everything before 23:59:01.
        const [from, before] = [wireToInstant(startDate) ?? 0, (wireToInstant(endDate) ?? Infinity) + SECOND]
        const matching = store
          .list(sentNotifications, { workspaceId: workspace.id, channel, customerId, memberId })
          .filter((sent) => !status || sent.status === status)
          .filter(({ createdAt }) => createdAt >= from && createdAt < before)
        const { items, pagination } = paginate(withoutCopies(matching).reverse(), query)
        // With 60 entries at 25 a page there are 3 pages, so page 1 has more and page 3 has not.
        const hasMore = pagination.page < pagination.totalPages
        return ok({
          logs: items.map(answerOf),
          pagination: { ...pagination, hasMore },
          total: pagination.total,
        } satisfies NotificationLogPage)
      },
    ),
  ],
}
