/*
 * Shares a chart's series config with the components below it through React context.
 */
import { type ComponentType, createContext, type ReactNode, use } from 'react'

export interface ChartSeries {
  label?: ReactNode
  icon?: ComponentType
  /** Inside the chart it is `var(--series-KEY)`. */
  color?: string
}

export type ChartConfig = Record<string, ChartSeries>

export const ChartContext = createContext<ChartConfig | null>(null)

export function useChart(): { config: ChartConfig } {
  const config = use(ChartContext)
  // Null is the default outside a provider; an empty config object still passes.
  if (!config) throw new Error('useChart must be used within a <ChartContainer />')
  return { config }
}
