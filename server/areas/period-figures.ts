/*
 * Works out a workspace's figures for a span of days by reading the store afresh on each call and
 * writing nothing. Visits are picked by their start time and reminders by when their run was
 * created, so the two are filtered in different units. Cancelled visits count only as
 * cancellations and are left out of the other visit figures and the service ranking.
 */
import { wireToInstant } from '@/core/dates/tehran'
import type { PeriodMetrics, PeriodReport } from '@/features/home/period-report'
import type { Store } from '../platform/store'
import { type Appointment, appointments } from '../records/appointments'
import type { TemplateKey } from '../records/automation-templates'
import { automationRuns } from '../records/automations'
import { orders } from '../records/orders'

/** Jalali days: the first of the period, and the first after it. */
export interface Days {
  from: string
  before: string
}

const REMINDERS: TemplateKey[] = ['appointment_reminder_night', 'appointment_reminder_soon']
/** The share of reminded visits that are thought to have been missed otherwise. */
const SAVED_PER_REMINDER = 0.08

export const isKept = ({ status }: Appointment) => status !== 'cancelled'

/**
 * Compares text, which works as long as start times open with the day in the same fixed-width
 * form. The first day is in, `before` is out.
 */
const visitsOn = (store: Store, workspaceId: string, { from, before }: Days) =>
  store.list(appointments, { workspaceId }).filter(({ startTime }) => startTime >= from && startTime < before)

function remindersOn(store: Store, workspaceId: string, days: Days) {
  // Runs are stamped with instants, so the days are converted first. A day that cannot be read
  // becomes 0, and an end of 0 counts nothing.
  const [from, before] = [wireToInstant(days.from) ?? 0, wireToInstant(days.before) ?? 0]
  return REMINDERS.flatMap((templateKey) =>
    store.list(automationRuns, { workspaceId, templateKey, status: 'completed' }),
  ).filter(({ createdAt }) => createdAt >= from && createdAt < before).length
}

export function periodMetricsOf(store: Store, workspaceId: string, days: Days): PeriodMetrics {
  const visits = visitsOn(store, workspaceId, days)
  const kept = visits.filter(isKept)
  const onlineBookings = kept.filter(({ isOnline }) => isOnline).length
  const remindersSent = remindersOn(store, workspaceId, days)

  // Starts from everyone with a kept visit in the period, once each, then strikes off those with a
  // kept visit before it. Someone whose only earlier visit was cancelled is still new.
  const newcomers = new Set(kept.map(({ customerId }) => customerId))
  for (const earlier of visitsOn(store, workspaceId, { from: '', before: days.from })) {
    if (isKept(earlier)) newcomers.delete(earlier.customerId)
  }

  // The share is null without kept visits, as 0 / 0 would give NaN. For 31 reminders, 31 × 0.08 =
  // 2.48 is rounded to 2.
  return {
    bookings: kept.length,
    onlineBookings,
    onlineShare: kept.length > 0 ? onlineBookings / kept.length : null,
    newCustomers: newcomers.size,
    cancellations: visits.length - kept.length,
    remindersSent,
    noShowsPrevented: Math.round(remindersSent * SAVED_PER_REMINDER),
  }
}

/** By the number of visits that hold the service, the most asked for first. */
export function topServicesOf(store: Store, workspaceId: string, days: Days): PeriodReport['topServices'] {
  const counts = new Map<string, PeriodReport['topServices'][number]>()
  for (const { orderId } of visitsOn(store, workspaceId, days).filter(isKept)) {
    // Keyed by service, so an order that lists the same service twice still counts as one visit
    // for it.
    const names = new Map(store.linked(orders, orderId).items.map((item) => [item.serviceId, item.serviceName]))
    for (const [serviceId, name] of names) {
      counts.set(serviceId, { serviceId, name, bookings: (counts.get(serviceId)?.bookings ?? 0) + 1 })
    }
  }
  // The sort is stable: services with equal counts stay in the order they were first met.
  return [...counts.values()].sort((a, b) => b.bookings - a.bookings)
}
