/*
 * Fetches the reports of a workspace: one period, the counts by month, and the row of a single
 * customer. The calls run inside `reported`, and the paths are built with `restPath`. The period's
 * answer is passed on unread, the monthly one is reduced to its list, and the customer's row is
 * searched for page by page if the server does not filter.
 */
import { apiClient } from '@/core/api/api-client'
import type { Pagination } from '@/core/api/envelope'
import { readFields, readList, readPage } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import type { PeriodKind } from './period'
import type { MonthCount } from './period-report'

export interface CustomerReport {
  customerId: string
  appointmentCount: number
  cancelledAppointmentCount: number
  /** Null without an appointment; negative for the days until the next one. */
  daysSinceLastAppointment: number | null
  /**
   * Null for a customer without an appointment.
   */
  lastAppointmentAt: string | null
}

/**
 * At 100 rows a page the scan covers at most 500 customers.
 */
const MOST_PAGES_SCANNED = 5

/**
 * Serves both the filtered request and the scan. `params` goes to the server and also to
 * `readPage`, next to whatever pagination the answer holds.
 */
async function readCustomerReports(
  workspaceId: string,
  params: { customerId?: string; page: number; limit: number },
  signal?: AbortSignal,
) {
  const answer = await apiClient.get<{ customers?: CustomerReport[]; pagination?: Pagination } | undefined>(
    restPath`/workspace/${workspaceId}/reports/customers`,
    { params, signal },
  )
  const { items, pagination } = readPage<CustomerReport>(answer?.customers, answer?.pagination, params)
  return { rows: items, pages: pagination.pages }
}

export const reportsApi = {
  /** The answer as it came, for `readPeriodReport`. */
  getPeriodReport: (workspaceId: string, kind: PeriodKind, key: string) =>
    reported(() => {
      // The kind appears in two forms: `week` asks `/weekly` with the parameter `week`, `month`
      // asks `/monthly` with `month`.
      const path = restPath`/workspace/${workspaceId}/reports/${kind === 'week' ? 'weekly' : 'monthly'}`
      return apiClient.get(path, { params: { [kind]: key } })
    }),

  getAppointmentsByJalaliMonth: (workspaceId: string) =>
    reported(async () => {
      const answer = await apiClient.get(restPath`/workspace/${workspaceId}/reports/appointments-by-jalali-month`)
      return readList<MonthCount>(readFields(answer).months)
    }),

  // Null means that no row was found: the customer has none, lies beyond the scanned pages, or the
  // signal stopped the scan.
  getCustomerAppointmentReport: (workspaceId: string, customerId: string, { signal }: { signal?: AbortSignal } = {}) =>
    reported(async (): Promise<CustomerReport | null> => {
      // Matches the id exactly, so the first row of an unfiltered answer is not mistaken for this
      // customer's.
      const rowAmong = (rows: CustomerReport[]) => rows.find((row) => row.customerId === customerId) ?? null

      const filtered = await readCustomerReports(workspaceId, { customerId, page: 1, limit: 10 }, signal)
      let row = rowAmong(filtered.rows)

      // Other customers' rows mean that this server ignores the filter.
      let lastPage = filtered.rows.length > 0 ? 1 : 0
      // `lastPage` starts as a guess of 1 and is corrected by each answer: with 7 pages it becomes
      // 5, with 2 it becomes 2. An empty filtered answer sets it to 0 and the loop does not run.
      // The signal is looked at between pages, so an aborted search asks for no further one.
      for (let page = 1; !row && page <= lastPage && !signal?.aborted; page++) {
        const { rows, pages } = await readCustomerReports(workspaceId, { page, limit: 100 }, signal)
        row = rowAmong(rows)
        lastPage = Math.min(pages, MOST_PAGES_SCANNED)
      }
      return row
    }),
}
