import { TEHRAN } from '@/core/dates/tehran'
import { agentInstant } from '../model/message-time'

export const planClockFormat = new Intl.DateTimeFormat('fa-IR', {
  hour: '2-digit',
  minute: '2-digit',
  hourCycle: 'h23',
  timeZone: TEHRAN,
})

/** A deadline of a plan in epoch milliseconds; null when it is absent or unreadable. */
export const planTimeMs = (text: string | undefined) => agentInstant(text)
