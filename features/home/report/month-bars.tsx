/*
 * Draws appointment counts by Jalali month as bars, in the order given, with the count above each
 * bar and the last one set apart by colour. The chart is hidden from screen readers.
 */
import { Bar, BarChart, CartesianGrid, LabelList, Tooltip } from 'recharts'
import { toPersianDigits } from '@/core/digits'
import { ChartContainer, ChartXAxis } from '@/kit/stats/chart-container'
import { ChartTooltipPanel } from '@/kit/stats/chart-tooltip-panel'
import { HOME_COPY } from '../home-copy'
import type { MonthCount } from '../period-report'
import { getJalaliMonthName } from './period-title'
import { CHART_COPY } from './report-copy'

/**
 * The key appointmentCount recurs in the bar data, in dataKey and in the colour variable, so they
 * must be renamed together.
 */
const SERIES = { appointmentCount: { label: CHART_COPY.series, color: 'var(--color-ink)' } }

export function MonthBars({ months }: { months: MonthCount[] }) {
  // The highlighted bar is simply the last in the array, so the order of `months` matters. The
  // label leaves out the year.
  const bars = months.map(({ month, appointmentCount }, index) => ({
    appointmentCount,
    monthLabel: getJalaliMonthName(month),
    fill: index === months.length - 1 ? 'var(--series-appointmentCount)' : 'var(--color-ink-3)',
  }))

  // With interval={0} the axis labels each month instead of skipping some when space is short.
  return (
    <ChartContainer config={SERIES} aria-hidden>
      <BarChart data={bars} accessibilityLayer={false} margin={{ left: 4, right: 4, top: 20 }}>
        <CartesianGrid vertical={false} />
        <ChartXAxis dataKey="monthLabel" reversed={false} interval={0} />
        <Tooltip cursor={false} content={<ChartTooltipPanel formatter={(count) => HOME_COPY.appointments(count)} />} />
        {/* A bar without height would lose its label. */}
        <Bar dataKey="appointmentCount" radius={6} maxBarSize={44} minPointSize={2} isAnimationActive={false}>
          <LabelList position="top" offset={6} formatter={(count) => toPersianDigits(String(count))} />
        </Bar>
      </BarChart>
    </ChartContainer>
  )
}
