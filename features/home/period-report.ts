/*
 * Reads a period report from an answer whose nesting and field names vary, and gives it one fixed
 * shape. readPeriodReport finds the records for the current period, the previous one and the
 * range, then passes the figures to readPeriodMetrics, which looks each one up under its known
 * names. A missing count becomes 0 and an absent date null; only an answer that is no record makes
 * the whole report null.
 */
import { readList } from '@/core/api/read-answer'
import { parseServerDateTime } from '@/core/dates/server-dates'
import { readJalaliDateTime } from '@/core/dates/wire'
import { isRecord } from '@/core/is-record'
import { readGregorianDay } from './period'

export interface PeriodMetrics {
  /** Cancelled ones are left out. */
  bookings: number
  onlineBookings: number
  /** From 0 to 1; null without bookings. */
  onlineShare: number | null
  /** Whose first visit that was not cancelled falls in the period. */
  newCustomers: number
  cancellations: number
  remindersSent: number
  /** An estimate. */
  noShowsPrevented: number
}

export interface PeriodReport {
  range: { start: Date | null; end: Date | null }
  current: PeriodMetrics
  previous: PeriodMetrics | null
  topServices: { serviceId: string | null; name: string; bookings: number }[]
}

export interface MonthCount {
  /** Jalali. */
  year: number
  month: number
  appointmentCount: number
}

type Fields = Record<string, unknown>

// Servers of different ages name the same figure differently.
const NAMES = {
  bookings: ['bookings', 'bookingsCount', 'appointments', 'appointmentCount', 'totalBookings'],
  onlineBookings: ['onlineBookings', 'onlineBookingsCount', 'onlineAppointments', 'onlineCount'],
  onlineShare: ['onlineShare', 'onlineRatio', 'onlinePercent', 'onlinePercentage'],
  newCustomers: ['newCustomers', 'newCustomersCount', 'newCustomerCount'],
  cancellations: ['cancellations', 'cancelledBookings', 'cancelled', 'cancelledCount', 'cancelledAppointmentCount'],
  remindersSent: ['remindersSent', 'reminders', 'reminderCount', 'remindersSentCount'],
  noShowsPrevented: ['noShowsPrevented', 'estimatedNoShowsPrevented', 'preventedNoShows', 'savedFromNoShow'],
} satisfies Record<keyof PeriodMetrics, string[]>

/**
 * Accepts a number, a numeric text or a record around one, so { count: "12" } gives 12 by way of
 * pickNumber, which calls back here. Anything else, including NaN and infinity, is undefined and
 * lets the next name be tried.
 */
function numberOf(value: unknown): number | undefined {
  if (isRecord(value)) return pickNumber(value, ['count', 'value', 'total'])
  // Number() makes 0 of a blank text.
  const number = typeof value === 'string' && value.trim() ? Number(value) : value
  return typeof number === 'number' && Number.isFinite(number) ? number : undefined
}

/**
 * The first name with a readable number wins, so the order of names matters. A 0 counts as found.
 */
const pickNumber = (fields: Fields, names: string[]) =>
  names.map((name) => numberOf(fields[name])).find((number) => number !== undefined)

/**
 * Numbers count as written too, so an id of 7 comes out as "7". Blank texts are passed over.
 */
function pickText(fields: Fields, names: string[]) {
  const isWritten = (value: unknown) => typeof value === 'number' || (typeof value === 'string' && value.trim())
  return (
    names
      .map((name) => fields[name])
      .find(isWritten)
      ?.toString() ?? null
  )
}

const firstRecord = (...values: unknown[]) => values.find(isRecord)

function parseReportDate(text: string | null): Date | null {
  if (!text) return null
  const year = Number(text.slice(0, 4))
  // The year tells the calendars apart: 1405 is read as Jalali, 2026 as Gregorian. A bare Jalali
  // day is given noon, and a longer text is cut to its first 16 characters, which ends at the
  // minutes.
  if (year > 1200 && year < 1700) return readJalaliDateTime(text.length === 10 ? `${text}T12:00` : text.slice(0, 16))
  return readGregorianDay(text) ?? parseServerDateTime(text)
}

export function readPeriodMetrics(fields: Fields): PeriodMetrics {
  const count = (figure: keyof PeriodMetrics) => pickNumber(fields, NAMES[figure]) ?? 0
  const [bookings, onlineBookings] = [count('bookings'), count('onlineBookings')]
  const sentShare = pickNumber(fields, NAMES.onlineShare)
  // Anything above 1 is taken as a percentage, so 45 becomes 0.45, while exactly 1 stays the full
  // share.
  const share = sentShare !== undefined && sentShare > 1 ? sentShare / 100 : sentShare
  // A share that was sent goes before the computed one; without it, 3 online of 12 bookings give
  // 0.25. Zero bookings give null even if a share was sent, which also avoids dividing by zero.
  return {
    bookings,
    onlineBookings,
    onlineShare: bookings > 0 ? (share ?? onlineBookings / bookings) : null,
    newCustomers: count('newCustomers'),
    cancellations: count('cancellations'),
    remindersSent: count('remindersSent'),
    noShowsPrevented: Math.max(0, Math.round(count('noShowsPrevented'))),
  }
}

const metricsOf = (holder: Fields) => readPeriodMetrics(firstRecord(holder.metrics) ?? holder)

function readService(entry: Fields) {
  const name = pickText(entry, ['name', 'serviceName', 'title'])
  const bookings = pickNumber(entry, ['bookings', 'count', 'bookingsCount', 'appointmentCount', 'appointments']) ?? 0
  // A service without a name gives an empty list, which flatMap drops.
  return name ? { serviceId: pickText(entry, ['serviceId', 'id']), name, bookings } : []
}

export function readPeriodReport(answer: unknown): PeriodReport | null {
  if (!isRecord(answer)) return null
  const root = firstRecord(answer.report, answer.data) ?? answer
  // Each fallback ends in the enclosing record, so a flat answer with all figures at the top level
  // serves as root, current period and range at once.
  const current = firstRecord(root.current, root.currentPeriod, root.metrics) ?? root
  // Has no such fallback: without a record of its own the previous period stays null instead of
  // repeating the current figures.
  const previous = firstRecord(root.previous, root.previousPeriod, root.comparison)
  const range = firstRecord(root.range, current.range, root.period) ?? current
  return {
    range: {
      start: parseReportDate(pickText(range, ['start', 'from', 'startDate'])),
      end: parseReportDate(pickText(range, ['end', 'to', 'endDate'])),
    },
    current: metricsOf(current),
    previous: previous ? metricsOf(previous) : null,
    topServices: readList(root.topServices ?? current.topServices)
      .filter(isRecord)
      .flatMap(readService),
  }
}
