/*
 * Turns pages of orders into the flat rows of the settle list and words a start time for display.
 * settleRowsOf walks the pages in order and converts each order it keeps through toSettleRow.
 * describeStart takes a real date, so a row whose start is null has to be handled before the call.
 */
import { daysBetween } from '@/core/dates/days'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { tehranNow } from '@/core/dates/tehran'
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import type { AppointmentStatus } from '@/features/calendar/appointment-status'
import { getOrderCustomerName, type Order, type OrderListPage } from '../order'
import { getDayDistanceLabel } from '../rules/day-distance-label'
import { getOrderStage } from '../rules/order-stage'

export interface SettleRow {
  /** The order's. */
  id: string
  appointmentId: string | null
  customerName: string
  services: string
  /** Wall-clock `Date`s. */
  start: Date | null
  end: Date | null
  status: AppointmentStatus
  canNoShow: boolean
}

/**
 * Works without an appointment too: the status and the appointment id then come from the order
 * itself. Items without a service name add nothing to the joined text.
 */
export function toSettleRow(order: Order): SettleRow {
  const { appointment } = order
  const start = readJalaliDateTime(appointment?.startTime)
  const status = appointment?.status ?? order.orderStatus
  return {
    id: order.id,
    appointmentId: appointment?.id ?? order.appointmentId ?? null,
    customerName: getOrderCustomerName(order),
    services: order.items.flatMap(({ serviceName }) => serviceName || []).join('، '),
    start,
    end: readJalaliDateTime(appointment?.endTime),
    status,
    canNoShow: getOrderStage({ status, isOpen: order.isOpen, startTime: start }).canNoShow,
  }
}

/** A visit that ends between two requests pushes an order onto the next page too; it is shown once. */
export function settleRowsOf(pages: Pick<OrderListPage, 'orders'>[], hiddenIds: ReadonlySet<string>): SettleRow[] {
  // A Map keeps insertion order, so the rows stay in page order and a later copy of an order is
  // skipped.
  const rows = new Map<string, SettleRow>()
  for (const order of pages.flatMap(({ orders }) => orders)) {
    if (!hiddenIds.has(order.id) && !rows.has(order.id)) rows.set(order.id, toSettleRow(order))
  }
  return [...rows.values()]
}

export function describeStart(start: Date, now = tehranNow()): string {
  // With now on the 25th, a start on the 24th gives 1 and a relative label; one on the 22nd gives
  // 3 and is written as weekday and date.
  const isTodayOrYesterday = [0, 1].includes(daysBetween(start, now))
  const day = isTodayOrYesterday
    ? getDayDistanceLabel(start, now)
    : toPersianDigits(formatPersianDate(start, 'EEEE d MMMM'))
  return `${day} · ${formatPersianTime(start)}`
}
