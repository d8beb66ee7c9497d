// Who is free when. Nothing here writes.

import { instantToWire, wireToInstant } from '@/core/dates/tehran'
import { minutesToTime } from '@/core/dates/time-of-day'
import { DAY_MINUTES, rangeMinutes } from '@/features/working-hours/day-ranges'
import { MINUTE } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { type Appointment, appointments, byStart } from '../records/appointments'
import { bookingRulesOf } from '../records/booking-rules'
import { type Member, members } from '../records/members'
import { orders } from '../records/orders'
import { type Service, services, staffServices } from '../records/services'
import { workingRangesOf } from '../records/working-hours'

export type Span = Pick<Appointment, 'startTime' | 'endTime'>

/** From one minute of a Jalali day to another. */
export const spanOn = (day: string, from = 0, until = DAY_MINUTES): Span => ({
  startTime: `${day}T${minutesToTime(from)}:00`,
  endTime: `${day}T${minutesToTime(until)}:00`,
})

export const overlaps = (a: Span, b: Span) => a.startTime < b.endTime && b.startTime < a.endTime

const visitsIn = (store: Store, workspaceId: string, span: Span) =>
  store.list(appointments, { workspaceId }).filter((visit) => visit.status !== 'cancelled' && overlaps(visit, span))

/** A member counts as busy for the whole of a visit that has a line of hers. */
const staffIdsOf = (store: Store, visits: Appointment[]) =>
  new Set(visits.flatMap(({ orderId }) => store.linked(orders, orderId).items.map(({ staffId }) => staffId)))

const busyStaffIds = (store: Store, workspaceId: string, span: Span) =>
  staffIdsOf(store, visitsIn(store, workspaceId, span))

/** The visits that keep one of these members busy during the span, earliest first. */
export const clashingVisits = (store: Store, workspaceId: string, span: Span, staffIds: (string | null)[]) =>
  visitsIn(store, workspaceId, span)
    .filter((visit) => staffIds.some((id) => staffIdsOf(store, [visit]).has(id)))
    .sort(byStart)

function performersOf(store: Store, { id: serviceId, workspaceId }: Stored<Service>) {
  const rows = store.list(staffServices, { serviceId, isActive: true })
  return store.list(members, { workspaceId }).filter(({ id }) => rows.some(({ userId }) => userId === id))
}

/** The part of a member's working day that holds the whole span, if any does. */
export function shiftAround(store: Store, member: Stored<Member>, { startTime, endTime }: Span): Span | undefined {
  const day = startTime.slice(0, 10)
  const midnight = wireToInstant(`${day}T00:00`) ?? 0
  return workingRangesOf(store, member, day)
    .map((range) => ({
      startTime: `${day}T${range.startTime}:00`,
      endTime: instantToWire(midnight + rangeMinutes(range.endTime, true) * MINUTE),
    }))
    .find((shift) => shift.startTime <= startTime && endTime <= shift.endTime)
}

/** Who gives the service, works through the span and has no other visit then. */
export function freePerformers(store: Store, service: Stored<Service>, span: Span) {
  const busy = busyStaffIds(store, service.workspaceId, span)
  return performersOf(store, service).filter((member) => !busy.has(member.id) && shiftAround(store, member, span))
}

/** The panel may book anybody at any time, so when nobody is free it is still somebody's. */
export function firstFreeMember(store: Store, service: Stored<Service>, span: Span) {
  const performers = performersOf(store, service)
  const candidates = performers.length > 0 ? performers : store.list(members, { workspaceId: service.workspaceId })
  const busy = busyStaffIds(store, service.workspaceId, span)
  const free = candidates.filter(({ id }) => !busy.has(id))
  return free.find((member) => shiftAround(store, member, span)) ?? free[0] ?? candidates[0]
}

/** The starts still to come on a Jalali day at which somebody can give the service, with who can. */
export function freeSlots(store: Store, service: Stored<Service>, day: string, now: number) {
  const { workspaceId, estimatedDuration } = service
  const step = bookingRulesOf(store, workspaceId).slotStepMinutes
  const visits = visitsIn(store, workspaceId, spanOn(day))
  const earliest = instantToWire(now)

  const slots = new Map<number, Span & { staffIds: string[] }>()
  for (const member of performersOf(store, service)) {
    const own = visits.filter((visit) => staffIdsOf(store, [visit]).has(member.id))
    for (const range of workingRangesOf(store, member, day)) {
      const lastStart = rangeMinutes(range.endTime, true) - estimatedDuration
      for (let start = rangeMinutes(range.startTime); start <= lastStart; start += step) {
        const span = spanOn(day, start, start + estimatedDuration)
        if (span.startTime < earliest || own.some((visit) => overlaps(visit, span))) continue
        slots.set(start, { ...span, staffIds: [...(slots.get(start)?.staffIds ?? []), member.id] })
      }
    }
  }
  return [...slots].sort(([a], [b]) => a - b).map(([, slot]) => slot)
}

/** Whether any of the time that a visit has left can be booked again: its member may be on leave, or booked twice. */
export function isFreeAgain(store: Store, { orderId, ...span }: Appointment, now: number) {
  const day = span.startTime.slice(0, 10)
  return store.linked(orders, orderId).items.some(({ serviceId, staffId }) => {
    const slots = freeSlots(store, store.linked(services, serviceId), day, now)
    return slots.some((slot) => overlaps(slot, span) && slot.staffIds.some((id) => id === staffId))
  })
}
