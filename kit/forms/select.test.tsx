/*
 * Renders `Select` inside a small wrapper and reads the text of its closed trigger from the page.
 * The tests change `value` and the listed items separately, to check which text is shown and when
 * `onValueChange` is called.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from './select'

// A component of the caller's own, so that the items cannot be read off the children of SelectContent.
const Durations = ({ listed }: { listed: string[] }) =>
  listed.map((minutes) => (
    <SelectItem key={minutes} value={minutes}>
      {minutes} min
    </SelectItem>
  ))

function Duration({ listed, ...props }: Parameters<typeof Select>[0] & { listed: string[] }) {
  return (
    <Select {...props}>
      <SelectTrigger>
        <SelectValue placeholder="choose" />
      </SelectTrigger>
      <SelectContent>
        <Durations listed={listed} />
      </SelectContent>
    </Select>
  )
}

const shown = () => document.querySelector('[data-slot=select-value]')?.textContent

test('the closed trigger follows the value and items that arrive late', () => {
  const { rerender } = render(<Duration value={undefined} listed={[]} />)
  expect(shown()).toBe('choose')
  rerender(<Duration value="30" listed={[]} />)
  // With no item to give a label, the value itself is shown in Persian digits; the Latin "30 min"
  // below therefore proves that the item's own text was found.
  expect(shown()).toBe('۳۰')
  rerender(<Duration value="30" listed={['15', '30']} />)
  expect(shown()).toBe('30 min')
  rerender(<Duration value="" listed={['15', '30']} />)
  expect(shown()).toBe('choose')
})

// Starting from 15 the value changes before its item goes; starting from 30 it has been the same
// since the first render.
test.each(['15', '30'])(
  'a value whose item leaves the list is kept and not reported (first value %s)',
  async (first) => {
    const onValueChange = vi.fn()
    const duration = (value: string, listed: string[]) => <Duration defaultOpen {...{ value, listed, onValueChange }} />
    const { rerender } = await act(async () => render(duration(first, ['15', '30', '45'])))
    await act(async () => rerender(duration('30', ['15', '30', '45'])))
    await act(async () => rerender(duration('30', ['15', '45'])))
    expect(shown()).toBe('30 min')
    expect(onValueChange).not.toHaveBeenCalled()

    // 30 is still chosen and unlisted here, so this shows that keeping it does not block a real
    // choice: 45 is reported, once.
    const option = screen.getByRole('option', { name: '45 min' })
    fireEvent.pointerDown(option, { pointerType: 'touch' })
    fireEvent.click(option)
    expect(onValueChange.mock.calls).toEqual([['45']])
  },
)
