/*
 * Turns the state of the orders screen (tab, filters, page) into the parameters of the list
 * request, and tells whether any history filter is set. The upcoming tab ignores the filters and
 * sorts the nearest visit first; history applies them and sorts the latest first.
 */
import { formatJalaliDate } from '@/core/dates/wire'
import type { OrderFilter } from '../orders-api'
import type { OrderHistoryStage, OrdersTab } from './orders-tabs'

const PAGE_SIZE = 20

export interface DayRange {
  from?: Date
  to?: Date
}

export interface OrderHistoryFilters extends DayRange {
  stage: OrderHistoryStage
  /** Trimmed. */
  q: string
}

export const NO_HISTORY_FILTERS: OrderHistoryFilters = { stage: 'all', q: '' }

/**
 * A range open at one end counts too.
 */
export const hasDayRange = ({ from, to }: DayRange) => Boolean(from || to)

export const hasHistoryFilters = (filters: OrderHistoryFilters) =>
  filters.stage !== 'all' || filters.q !== '' || hasDayRange(filters)

/** The cache key is this record's JSON text, so the order of its fields matters. */
export function ordersListParams(
  workspaceId: string,
  tab: OrdersTab,
  { stage, q, from, to }: OrderHistoryFilters,
  page: number,
): OrderFilter {
  const paging = { page, limit: PAGE_SIZE, include: 'invoice' }
  if (tab === 'upcoming') {
    return { workspaceId, isOpen: true, excludeUnclosed: true, sortBy: 'appointmentStart', sortOrder: 'asc', ...paging }
  }
  // A filter that is not set adds no field at all, since spreading false, undefined or an empty
  // string adds nothing. Stage "all" with only `from` set sends `appointmentFrom` and neither
  // `stage`, `q` nor `appointmentTo`.
  return {
    workspaceId,
    isOpen: false,
    sortBy: 'appointmentStart',
    sortOrder: 'desc',
    ...(stage !== 'all' && { stage }),
    ...(q && { q }),
    ...(from && { appointmentFrom: formatJalaliDate(from) }),
    ...(to && { appointmentTo: formatJalaliDate(to) }),
    ...paging,
  }
}
