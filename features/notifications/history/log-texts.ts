/*
 * Makes the texts shown for a notification log: status, channel, day, title and time. An unknown
 * status or channel is shown as it came, and an unreadable time gets a set notice.
 */
import { daysBetween } from '@/core/dates/days'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { tehranNow } from '@/core/dates/tehran'
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import type { NotificationLog } from '../notification-logs-api'
import { NOTIFICATIONS_COPY } from '../notifications-copy'
import { HISTORY_COPY, LOG_CHANNEL_LABELS, LOG_STATUS_LABELS } from './history-copy'

/**
 * The index is the number of days ago: 0 is today, 1 is yesterday.
 */
const RECENT_DAYS = [HISTORY_COPY.today, HISTORY_COPY.yesterday]

// A value may come from the address, where "constructor" is as easy to type as "sms".
const labelIn = (labels: Record<string, string>, value: string) =>
  (Object.hasOwn(labels, value) && labels[value]) || value

export const statusLabel = (status: string) => labelIn(LOG_STATUS_LABELS, status)

export const channelLabel = (channel: string) => labelIn(LOG_CHANNEL_LABELS, channel)

export const dayText = (dateTime: string) => toPersianDigits(formatPersianDate(dateTime)) || HISTORY_COPY.unknownTime

export const logTitle = ({ pattern, patternTitle }: NotificationLog) =>
  toPersianDigits(pattern?.title || patternTitle || NOTIFICATIONS_COPY.untitled)

export function logTime({ sentAt, createdAt }: NotificationLog) {
  const text = sentAt || createdAt || ''
  const moment = readJalaliDateTime(text)
  if (!moment) return HISTORY_COPY.unknownTime
  // Calendar days count, so 23:59 read at 00:10 is already yesterday. Two days ago has no entry
  // and falls back to the date.
  return `${RECENT_DAYS[daysBetween(moment, tehranNow())] ?? dayText(text)} ${formatPersianTime(text)}`
}
