/*
 * Draws the content of a chart's tooltip: a heading and a row for each visible series. The chart
 * passes in the items under the pointer, and `useChart` supplies the configuration with labels and
 * icons. `seriesOf` links the two, for the rows and, through `headingOf`, for the heading. `rowOf`
 * then draws a row, unless the caller's `formatter` takes it over.
 */
import { cva } from 'class-variance-authority'
import type { ReactNode } from 'react'
import { formatNumberFa } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'
import { type ChartConfig, type ChartSeries, useChart } from './use-chart'

type DataPoint = Record<string, unknown>

/** One series under the pointer, as the chart hands it over. */
export type ChartTooltipItem = {
  name?: string | number
  dataKey?: string | number
  value?: string | number | null
  color?: string
  type?: string
  payload?: DataPoint
}

interface ChartTooltipPanelProps {
  active?: boolean
  payload?: readonly ChartTooltipItem[]
  label?: ReactNode
  indicator?: 'dot' | 'line' | 'dashed'
  hideLabel?: boolean
  hideIndicator?: boolean
  /**
   * Also called when no heading was found, so `label` can be undefined.
   */
  labelFormatter?: (label: ReactNode, items: readonly ChartTooltipItem[]) => ReactNode
  /** Draws a whole row. */
  formatter?: (
    value: string | number,
    name: string | number,
    item: ChartTooltipItem,
    position: number,
    point?: DataPoint,
  ) => ReactNode
  /**
   * Wins over the data point's `fill` and the item's own colour.
   */
  color?: string
  /** The field of an item or of its data point that names its series in the configuration. */
  nameKey?: string
  /** The same, for the heading. */
  labelKey?: string
  className?: string
  labelClassName?: string
}

const indicatorVariants = cva('shrink-0 rounded-[2px] border-current', {
  variants: {
    indicator: {
      dot: 'size-2.5 self-center bg-current',
      line: 'w-1 bg-current',
      dashed: 'w-0 border-[1.5px] border-dashed',
    },
  },
})

/**
 * TypeScript infers a type guard from this check, and the lookups below rely on it to index the
 * configuration.
 */
const isText = (value: unknown) => typeof value === 'string'

/**
 * Finds the configuration of an item's series; undefined when nothing matches.
 */
function seriesOf(
  config: ChartConfig,
  item: ChartTooltipItem,
  wanted: string | number = 'value',
): ChartSeries | undefined {
  // `wanted` is first read as a field name, on the item and then on its data point. With "source"
  // and a point of `{ source: 'online' }` the key is "online". If neither holds text, as when
  // `point.visits` is a number, `wanted` itself is the key.
  const key = [(item as DataPoint)[wanted], item.payload?.[wanted]].find(isText) ?? wanted
  return config[key] ?? config[wanted]
}

function headingOf(config: ChartConfig, first: ChartTooltipItem, label: ReactNode, labelKey?: string) {
  // A text label is looked up too: "dey" becomes "دی", while "آذر" has no entry and stays as it
  // is.
  if (!labelKey && isText(label)) return config[label]?.label ?? label
  return seriesOf(config, first, labelKey ?? first.dataKey ?? first.name)?.label
}

/** The content of a chart's tooltip: `<Tooltip content={<ChartTooltipPanel />} />`. */
export function ChartTooltipPanel({
  active,
  payload: items = [],
  label,
  indicator = 'dot',
  hideLabel = false,
  hideIndicator = false,
  labelFormatter,
  formatter,
  color,
  nameKey,
  labelKey,
  className,
  labelClassName,
}: ChartTooltipPanelProps) {
  // Hooks must run on every render, so this comes before the early return.
  const { config } = useChart()
  const [first] = items
  if (!active || !first) return null

  const headingValue = headingOf(config, first, label, labelKey)
  const heading = !hideLabel && (labelFormatter || headingValue) && (
    <div className={cn('font-medium', labelClassName)}>
      {labelFormatter ? labelFormatter(headingValue, items) : headingValue}
    </div>
  )
  // A single line or dashed indicator stretches along the row, so the heading moves in beside it;
  // otherwise it stands above the rows.
  const nested = items.length === 1 && indicator !== 'dot'

  function rowOf(item: ChartTooltipItem, position: number) {
    const { value, name, payload: point } = item
    // The test is against null, so a value of 0 still reaches the formatter. `position` counts
    // visible rows only.
    if (formatter && value != null && name) return formatter(value, name, item, position, point)

    // A series without configuration falls back to its bare `name` and the plain indicator.
    const { icon: Icon, label: seriesLabel } = seriesOf(config, item, nameKey ?? name ?? item.dataKey) ?? {}
    return (
      <>
        {Icon && <Icon />}
        {!Icon && !hideIndicator && (
          <div
            className={cn(indicatorVariants({ indicator }), nested && indicator === 'dashed' && 'my-0.5')}
            style={{ color: [color, point?.fill, item.color].find(isText) }}
          />
        )}
        <div className={cn('flex flex-1 justify-between gap-4', nested ? 'items-end' : 'items-center')}>
          <div className="grid">
            {nested && heading}
            <span className="text-ink-2">{seriesLabel ?? name}</span>
          </div>
          {value != null && (
            <span className="nums-tabular font-medium text-ink">
              {typeof value === 'number' ? formatNumberFa(value) : value}
            </span>
          )}
        </div>
      </>
    )
  }

  // Sets its own direction because `ChartContainer` makes everything inside it "ltr". Rows are
  // keyed by `dataKey` and `name` together, so that pair must be unique among the items.
  return (
    <div
      data-slot="chart-tooltip-panel"
      dir="rtl"
      className={cn(
        'grid min-w-32 gap-0.5 rounded-xl bg-surface px-2.5 py-1.5 text-caption text-ink shadow-overlay',
        className,
      )}
    >
      {!nested && heading}
      <div className="grid gap-0.5">
        {items
          .filter(({ type }) => type !== 'none')
          .map((item, position) => (
            <div
              key={`${item.dataKey}:${item.name}`}
              className="flex flex-wrap items-stretch gap-x-2 [&>svg]:size-2.5 [&>svg]:self-center [&>svg]:text-ink-2"
            >
              {rowOf(item, position)}
            </div>
          ))}
      </div>
    </div>
  )
}
