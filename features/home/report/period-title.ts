/*
 * Names a period for the heading of the report. The current period and the one before it get
 * relative words with the dates beneath; any other has its dates as the title.
 */
import { addDays } from '@/core/dates/days'
import { formatPersianDate } from '@/core/dates/display'
import { HOUR_MS, PERSIAN_MONTHS, toJalali } from '@/core/dates/jalali'
import { toPersianDigits } from '@/core/digits'
import { currentPeriod, type Period, periodStart, shiftPeriod } from '../period'
import type { PeriodReport } from '../period-report'
import { PERIOD_WORDS, REPORT_COPY } from './report-copy'

/**
 * Months count from 1. A number outside 1 to 12 finds no name and is returned as plain text.
 */
export const getJalaliMonthName = (month: number): string => PERSIAN_MONTHS[month - 1] ?? String(month)

const written = (date: Date, pattern: string) => toPersianDigits(formatPersianDate(date, pattern))

function monthName(period: Period) {
  const { year, month } = toJalali(periodStart(period))
  return { title: `${getJalaliMonthName(month)} ${toPersianDigits(year)}`, subtitle: null }
}

function weekName(period: Period, range?: PeriodReport['range']) {
  // The report's own range wins; until it arrives the start is worked out from the key.
  const start = range?.start ?? periodStart(period)
  // Six days after the start. A given end is kept only if it lies less than 12 hours past this
  // moment; the next Saturday is 24 hours past it, so Friday is shown instead.
  const friday = addDays(start, 6)
  // Some servers name the next Saturday as the end.
  const end = range?.end && range.end.getTime() < friday.getTime() + 12 * HOUR_MS ? range.end : friday
  return {
    title: REPORT_COPY.range(written(start, 'd MMMM'), written(end, 'd MMMM')),
    subtitle: written(start, 'yyyy'),
  }
}

export function periodTitle(period: Period, range?: PeriodReport['range'], now = Date.now()) {
  const name = period.kind === 'month' ? monthName(period) : weekName(period, range)
  const current = currentPeriod(period.kind, now)
  const words = PERIOD_WORDS[period.kind]
  if (period.key === current.key) return { title: words.current, subtitle: name.title }
  // For an older period `name` passes unchanged: a week keeps its year as the subtitle, a month
  // has none because its title already holds the year.
  return period.key === shiftPeriod(current, -1).key ? { title: words.last, subtitle: name.title } : name
}
