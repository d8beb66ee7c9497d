/*
 * Turns the address query into filters and a page number, and the filters into chips that can be
 * removed one by one. Only dates are kept, so the chosen period is found again by comparing the
 * start date with the one each tile would give today.
 */
import { tehranToday } from '@/core/dates/tehran'
import { addDaysToJalaliString } from '@/core/dates/wire'
import { HISTORY_COPY, LOG_PERIOD_OPTIONS } from './history-copy'
import { channelLabel, dayText, statusLabel } from './log-texts'

export const ALL = 'all'

/**
 * The keys define `LogFilters`, and handing this object on as a change clears all the filters at
 * once.
 */
export const NO_FILTERS = { status: null, channel: null, customerId: null, startDate: null, endDate: null }

/** Named as in the address and in the request. Null filters nothing. */
export type LogFilters = Record<keyof typeof NO_FILTERS, string | null>

export interface FilterChip {
  key: string
  label: string
  removal: Partial<LogFilters>
}

export const unlessAll = (choice: string | null) => (choice && choice !== ALL ? choice : null)

export function readLogAddress(query: URLSearchParams): LogFilters & { page: number } {
  // A missing page gives Number(null), which is 0, and 0.5 is floored to 0. Both end as page 1, as
  // do NaN and Infinity.
  const page = Math.floor(Number(query.get('page')))
  return {
    page: Number.isFinite(page) && page > 0 ? page : 1,
    status: unlessAll(query.get('status')),
    channel: unlessAll(query.get('channel')),
    customerId: query.get('customerId') || null,
    startDate: query.get('startDate') || null,
    endDate: query.get('endDate') || null,
  }
}

/** The dates of a period tile, counted from today. */
export function periodFilters(period: string) {
  const daysBack = LOG_PERIOD_OPTIONS.find(({ value }) => value === period)?.daysBack ?? null
  // With today at 1405-08-18 and 7 days back this gives 1405-08-11T00:00:00. Zero days back is a
  // real start, so only null means no start.
  const startDate = daysBack === null ? null : `${addDaysToJalaliString(tehranToday(), -daysBack)}T00:00:00`
  return { startDate, endDate: null }
}

/** The address keeps dates, not tiles: opened on a later day, the same address matches none. */
export function selectedPeriod({ startDate, endDate }: LogFilters) {
  // The strings must match exactly, so a start at another time of day matches no tile.
  return endDate ? undefined : LOG_PERIOD_OPTIONS.find(({ value }) => periodFilters(value).startDate === startDate)
}

function periodLabel(filters: LogFilters) {
  const { startDate, endDate } = filters
  const ends = [startDate && HISTORY_COPY.from(dayText(startDate)), endDate && HISTORY_COPY.until(dayText(endDate))]
  return selectedPeriod(filters)?.label ?? ends.filter(Boolean).join(' ')
}

export function filterChips(filters: LogFilters, customerName: string | null) {
  const { status, channel, startDate, endDate, customerId } = filters
  const chips: FilterChip[] = []
  if (status) chips.push({ key: 'status', label: statusLabel(status), removal: { status: null } })
  if (channel) chips.push({ key: 'channel', label: channelLabel(channel), removal: { channel: null } })
  // One chip stands for both dates, so its removal carries both keys.
  if (startDate || endDate) chips.push({ key: 'period', label: periodLabel(filters), removal: periodFilters(ALL) })
  if (customerId) {
    chips.push({ key: 'customer', label: HISTORY_COPY.customer(customerName), removal: { customerId: null } })
  }
  return chips
}
