/*
 * Checks what text the tooltip shows for different props. Each case overrides some of a common set
 * of props, and the result is compared as one string of texts joined by "|". That covers the order
 * of heading, series name and value as well as their wording.
 */
import { render } from '@testing-library/react'
import type { ComponentProps } from 'react'
import { expect, test } from 'vitest'
import { ChartTooltipPanel } from './chart-tooltip-panel'
import { ChartContext } from './use-chart'

/**
 * "dey" stands for no series here; it lets a heading be looked up by its label.
 */
const config = { visits: { label: 'نوبت' }, online: { label: 'آنلاین' }, dey: { label: 'دی' } }
/**
 * `payload.source` names another series than `name` does, which shows whether `nameKey` is
 * followed.
 */
const visits = { name: 'visits', dataKey: 'visits', value: 1250, payload: { source: 'online' } }

test.each<[string, ComponentProps<typeof ChartTooltipPanel>, string]>([
  ['names the series and writes Persian digits', {}, 'آذر|نوبت|۱٬۲۵۰'],
  ['is empty while inactive', { active: false }, ''],
  ['is empty without items', { payload: [] }, ''],
  ['looks the heading up', { label: 'dey' }, 'دی|نوبت|۱٬۲۵۰'],
  ['names a series by a field of the data point', { nameKey: 'source', hideLabel: true }, 'آنلاین|۱٬۲۵۰'],
  ['shows the heading once when it is nested', { indicator: 'line' }, 'آذر|نوبت|۱٬۲۵۰'],
  [
    'shows zero and skips hidden series',
    {
      payload: [
        { ...visits, value: 0 },
        { name: 'online', type: 'none' },
      ],
    },
    'آذر|نوبت|۰',
  ],
  [
    'leaves the row to a formatter',
    { formatter: (value, name) => <span>{`${name}=${value}`}</span> },
    'آذر|visits=1250',
  ],
])('the tooltip %s', (_, props, shown) => {
  const { container } = render(
    <ChartContext value={config}>
      <ChartTooltipPanel active label="آذر" payload={[visits]} {...props} />
    </ChartContext>,
  )
  // Keeps only the innermost elements with text; their parents would repeat the same words.
  const texts = [...container.querySelectorAll('*')].filter((node) => !node.firstElementChild && node.textContent)
  expect(texts.map((node) => node.textContent).join('|')).toBe(shown)
})
