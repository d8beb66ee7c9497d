/*
 * Checks tiles and toggles through the DOM: what a press reports to `onValueChange`, and which
 * controls then count as chosen. Both use the values 1 to 4, and the fourth refuses its own click,
 * so one set of presses can be run against either control.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import type { MouseEvent } from 'react'
import { expect, test, vi } from 'vitest'
import { ChoiceGroup, ChoiceTile } from './choice-group'
import { ToggleGroup, ToggleGroupItem } from './toggle-group'

const refuse = (event: MouseEvent) => event.preventDefault()
const press = (...names: string[]) => {
  for (const name of names) fireEvent.click(screen.getByText(name))
}
const tiles = ['1', '2', '3', '4'].map((value) => (
  <ChoiceTile key={value} value={value} label={value} onClick={value === '4' ? refuse : undefined} />
))
const items = ['1', '2', '3', '4'].map((value) => (
  <ToggleGroupItem key={value} value={value} onClick={value === '4' ? refuse : undefined}>
    {value}
  </ToggleGroupItem>
))

test.each([
  [ChoiceGroup, tiles],
  [ToggleGroup, items],
] as const)('a multiple choice appends, removes and obeys a prevented click (%#)', (Group, children) => {
  const onValueChange = vi.fn()
  render(
    <Group type="multiple" value={['1', '3']} onValueChange={onValueChange}>
      {children}
    </Group>,
  )
  // With 1 and 3 chosen, pressing 2 appends it and pressing 1 leaves only 3, while 4 reports
  // nothing. The `value` prop stays fixed throughout, so the second call starts from 1 and 3
  // again, not from the first result.
  press('2', '1', '4')
  expect(onValueChange.mock.calls).toEqual([[['1', '3', '2']], [['3']]])
  expect(screen.getAllByRole('button', { pressed: true }).map((button) => button.textContent)).toEqual(['1', '3'])
})

test('single tiles start with none chosen and report a choice once', () => {
  const onValueChange = vi.fn()
  render(<ChoiceGroup onValueChange={onValueChange}>{tiles}</ChoiceGroup>)
  expect(screen.queryByRole('radio', { checked: true })).toBeNull()
  press('2')
  expect(onValueChange.mock.calls).toEqual([['2']])
})

test('single toggles are radios, and pressing the chosen one clears the choice', () => {
  const onValueChange = vi.fn()
  render(<ToggleGroup onValueChange={onValueChange}>{items}</ToggleGroup>)
  press('2')
  expect(screen.getByRole('radio', { checked: true }).textContent).toBe('2')
  // Clearing is reported as an empty string, not as null or a missing call.
  press('2')
  expect(onValueChange.mock.calls).toEqual([['2'], ['']])
})
