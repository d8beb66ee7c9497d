/*
 * Shows a bar chart with two series and, below it, the tooltip panel in its three indicator
 * styles. Both samples take labels and colours from one series table, so a change there reaches
 * chart and panels alike.
 */
import { Bar, BarChart, CartesianGrid, LabelList, Tooltip } from 'recharts'
import { formatNumberFa } from '@/kit/format/numbers'
import { ChartContainer, ChartXAxis, ChartYAxis } from '@/kit/stats/chart-container'
import { ChartTooltipPanel } from '@/kit/stats/chart-tooltip-panel'
import { ChartContext } from '@/kit/stats/use-chart'
import { Sample } from '../sample'

const MONTHS = [
  { month: 'مرداد', visits: 96, online: 21 },
  { month: 'شهریور', visits: 124, online: 40 },
  { month: 'مهر', visits: 108, online: 47 },
  { month: 'آبان', visits: 141, online: 66 },
  { month: 'آذر', visits: 163, online: 90 },
]
/**
 * The keys must equal the number fields of MONTHS and the dataKey of the bars, and the fills use
 * the same names, as in --series-online.
 */
const SERIES = {
  visits: { label: 'نوبت‌ها', color: 'var(--color-ink)' },
  online: { label: 'آنلاین', color: 'var(--color-calendar)' },
}
/**
 * Stands for what Recharts would pass while the last month is hovered, with its 90 online visits.
 */
const HOVERED = [{ name: 'online', value: 90, color: SERIES.online.color }]

/**
 * The panels stand outside a chart container, so the context is supplied by hand. The chart is
 * hidden from screen readers, and its accessibility layer is off so that no hidden element takes
 * keyboard focus.
 */
export default function ChartSamples() {
  return (
    <>
      <Sample title="نمودار ستونی" className="max-w-xl rounded-card bg-surface p-4 shadow-card">
        <ChartContainer config={SERIES} aria-hidden>
          <BarChart data={MONTHS} margin={{ top: 20, left: 4, right: 4 }} accessibilityLayer={false}>
            <CartesianGrid vertical={false} />
            <ChartXAxis dataKey="month" />
            <ChartYAxis />
            <Tooltip content={<ChartTooltipPanel />} />
            <Bar dataKey="online" fill="var(--series-online)" radius={6} isAnimationActive={false} />
            <Bar dataKey="visits" fill="var(--series-visits)" radius={6} isAnimationActive={false}>
              <LabelList position="top" offset={6} formatter={(value) => formatNumberFa(Number(value))} />
            </Bar>
          </BarChart>
        </ChartContainer>
      </Sample>
      <Sample title="راهنمای نمودار">
        <ChartContext value={SERIES}>
          {(['dot', 'line', 'dashed'] as const).map((indicator) => (
            <ChartTooltipPanel key={indicator} active label="آذر" indicator={indicator} payload={HOVERED} />
          ))}
        </ChartContext>
      </Sample>
    </>
  )
}
