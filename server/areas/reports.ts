/*
 * Reports on a workspace by week or by month and charts its appointments over recent months.
 * Weekly and monthly requests share one function, which turns a period into a range of days and
 * computes the same figures for it and for the period before. Without a key in the query, the
 * current period is taken.
 */
import { z } from 'zod'
import { toJalali } from '@/core/dates/jalali'
import { addDaysToJalaliString, formatJalaliDate } from '@/core/dates/wire'
import {
  currentPeriod,
  isMonthKey,
  type Period,
  type PeriodKind,
  periodStart,
  readGregorianDay,
  shiftPeriod,
} from '@/features/home/period'
import type { MonthCount } from '@/features/home/period-report'
import { ok } from '../platform/answers'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import { appointments } from '../records/appointments'
import { type Days, isKept, periodMetricsOf, topServicesOf } from './period-figures'

const MONTHS_CHARTED = 6
const SERVICES_LISTED = 10

const weekQuery = z.object({ week: z.string().refine(readGregorianDay).optional() })
const monthQuery = z.object({ month: z.string().refine(isMonthKey).optional() })

/**
 * A half-open range: `before` is the first day of the next period and no longer belongs to this
 * one, so neighbouring periods neither overlap nor leave a gap.
 */
const daysOf = (period: Period): Days => ({
  from: formatJalaliDate(periodStart(period)),
  before: formatJalaliDate(periodStart(shiftPeriod(period, 1))),
})

function reportOf({ store, now, workspace }: WorkspaceContext, kind: PeriodKind, key: string | undefined) {
  const period = key ? { kind, key } : currentPeriod(kind, now)
  const days = daysOf(period)
  // The range sent out includes its last day, hence one day is taken off `before`.
  return ok({
    range: { start: days.from, end: addDaysToJalaliString(days.before, -1) },
    current: periodMetricsOf(store, workspace.id, days),
    previous: periodMetricsOf(store, workspace.id, daysOf(shiftPeriod(period, -1))),
    topServices: topServicesOf(store, workspace.id, days).slice(0, SERVICES_LISTED),
  })
}

export const reportsArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/reports/weekly', { need: 'member', query: weekQuery }, (context) =>
      reportOf(context, 'week', context.query.week),
    ),

    route('GET /workspace/:workspaceId/reports/monthly', { need: 'member', query: monthQuery }, (context) =>
      reportOf(context, 'month', context.query.month),
    ),

    route(
      'GET /workspace/:workspaceId/reports/appointments-by-jalali-month',
      { need: 'member' },
      ({ store, now, workspace }) => {
        // Read and filtered once, then counted anew for each charted month.
        const kept = store.list(appointments, { workspaceId: workspace.id }).filter(isKept)
        const months = Array.from({ length: MONTHS_CHARTED }, (_, place): MonthCount => {
          // Runs from the oldest month to the current one: place 0 shifts by -5 and place 5 by 0.
          const period = shiftPeriod(currentPeriod('month', now), place + 1 - MONTHS_CHARTED)
          const { year, month } = toJalali(periodStart(period))
          // Months without appointments stay in the chart with a count of 0. The count relies on
          // start times beginning with the same text as the month's key.
          return {
            year,
            month,
            appointmentCount: kept.filter(({ startTime }) => startTime.startsWith(period.key)).length,
          }
        })
        return ok({ months })
      },
    ),
  ],
}
