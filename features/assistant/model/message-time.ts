// The short time labels of chats and support threads. Every `Date` here carries Tehran's wall clock.
import { daysBetween } from '@/core/dates/days'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { readClock, readInstant, tehranNow } from '@/core/dates/tehran'
import { clockToDate } from '@/core/dates/wall-clock'
import { toPersianDigits } from '@/core/digits'

/** Only the start counts: the server may add fractions of a second or a zone, which mean nothing on a wall clock. */
const JALALI_AGENT_DATE = /^1[34]\d{2}-\d{2}-\d{2}(?:[T ]\d{2}:\d{2}(?::\d{2})?)?/

/** By how many days ago. */
const NEAR_DAY_LABELS = ['امروز', 'دیروز']

type TimeText = string | null | undefined

const readable = (text: TimeText) => JALALI_AGENT_DATE.exec(text ?? '')?.[0].replace(' ', 'T') ?? text

/** A Jalali or an ISO date-time in epoch milliseconds: compare it with `Date.now()`. */
export const agentInstant = (text: TimeText) => readInstant(readable(text))

/** A Jalali or an ISO date-time as a wall-clock `Date`: compare it with `tehranNow()`. */
export function parseAgentDate(text: TimeText): Date | null {
  const clock = readClock(readable(text))
  return clock && clockToDate(clock)
}

export const formatClock = (date: Date) => formatPersianTime(date)

export const formatDayLabel = (date: Date, now = tehranNow()) =>
  NEAR_DAY_LABELS[daysBetween(date, now)] ?? toPersianDigits(formatPersianDate(date, 'd MMMM'))

function clockOrElse(text: TimeText, formatOtherDay: (date: Date) => string) {
  const date = parseAgentDate(text)
  if (!date) return ''
  return daysBetween(date, tehranNow()) === 0 ? formatClock(date) : formatOtherDay(date)
}

/** "۱۴:۳۰" today, else "دیروز ۱۴:۳۰" or "۱۲ آبان ۱۴:۳۰"; empty when unreadable. */
export const formatMessageTime = (text: TimeText) =>
  clockOrElse(text, (date) => `${formatDayLabel(date)} ${formatClock(date)}`)

/** "۱۴:۳۰" today, else the day alone; empty when unreadable. */
export const formatSessionTime = (text: TimeText) => clockOrElse(text, formatDayLabel)
