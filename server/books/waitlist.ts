import { instantToWire } from '@/core/dates/tehran'
import { minutesToTime } from '@/core/dates/time-of-day'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import type { Appointment } from '../records/appointments'
import { customers } from '../records/customers'
import { waitlistEntries } from '../records/waitlist'
import { workspaces } from '../records/workspaces'
import type { Act } from './act'
import { deliverSms, greeting } from './automations'
import { isFreeAgain } from './availability'

const WAITLIST_COPY = {
  title: 'وقت خالی برای فهرست انتظار',
  text: (day: string) => `برای ${day} وقتی خالی شد. اگر هنوز می‌خواهید، نوبت بگیرید.`,
}

/** Tells those who wait for a time that `left`, a visit as it was before, no longer takes. Only a paid message counts. */
export function offerFreedTime(act: Act, left: Appointment) {
  const { store, now, isQuiet } = act
  const { workspaceId, customerId: leaver, startTime, endTime } = left
  if (isQuiet || startTime < instantToWire(now) || !isFreeAgain(store, left, now)) return
  const day = startTime.slice(0, 10)
  const at = (minutes: number) => `${day}T${minutesToTime(minutes)}:00`
  for (const entry of store.list(waitlistEntries, { workspaceId, day, status: 'waiting' })) {
    const { customerId, fromMinute, toMinute } = entry
    const { firstName, deletedAt } = store.linked(customers, customerId)
    if (customerId === leaver || deletedAt || endTime <= at(fromMinute) || at(toMinute) <= startTime) continue
    const text = WAITLIST_COPY.text(formatJalaliDay(startTime, { now, relative: false }))
    const content = `${greeting(firstName)}${text}\n${store.linked(workspaces, workspaceId).name}`
    if (deliverSms(act, { workspaceId, customerId, title: WAITLIST_COPY.title, content }))
      store.put(waitlistEntries, { ...entry, status: 'notified' })
  }
}
