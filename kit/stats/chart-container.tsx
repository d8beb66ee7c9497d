// Recharts is large: import this file only from code that is loaded when its chart is first shown.
import type { ComponentProps, ReactElement } from 'react'
import { ResponsiveContainer, XAxis, type XAxisProps, YAxis, type YAxisProps } from 'recharts'
import { formatNumberFa } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { type ChartConfig, ChartContext } from './use-chart'

interface ChartContainerProps extends ComponentProps<'div'> {
  config: ChartConfig
  children: ReactElement
}

/**
 * Sizes a chart, gives it the theme's colours and tells its tooltip the series. Recharts places its texts
 * correctly only left to right, so the frame is "ltr" and the axes below do the mirroring.
 */
export function ChartContainer({ config, className, style, children, ...props }: ChartContainerProps) {
  const seriesColors = Object.fromEntries(Object.entries(config).map(([key, { color }]) => [`--series-${key}`, color]))
  return (
    <ChartContext value={config}>
      <div
        data-slot="chart-container"
        dir="ltr"
        className={cn(
          'h-55 w-full min-w-0 text-micro [&_:focus:not(:focus-visible)]:outline-none',
          '[&_.recharts-cartesian-grid_line]:stroke-line [&_.recharts-label]:fill-ink-2 [&_.recharts-tooltip-cursor]:fill-sunken [&_.recharts-tooltip-cursor]:stroke-line',
          className,
        )}
        style={{ ...seriesColors, ...style }}
        {...props}
      >
        <ResponsiveContainer initialDimension={{ width: 320, height: 220 }}>{children}</ResponsiveContainer>
      </div>
    </ChartContext>
  )
}

const QUIET_AXIS = { tickLine: false, axisLine: false, tickMargin: 10, tick: { fill: 'var(--color-ink-2)' } }

/** Runs from right to left. */
export function ChartXAxis(props: XAxisProps) {
  return <XAxis reversed {...QUIET_AXIS} {...props} />
}

/** Stands at the right, in Persian digits. */
export function ChartYAxis(props: YAxisProps) {
  return (
    <YAxis
      orientation="right"
      width="auto"
      tickFormatter={(value) => formatNumberFa(value)}
      {...QUIET_AXIS}
      {...props}
    />
  )
}
