/*
 * Renders rows and groups, fires clicks and keys at them, and looks elements up by role and
 * accessible name, so the tests hold what assistive technology meets as well as which handlers
 * run.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { AppItemGroup } from './app-item-group'
import { ListGroup } from './list-group'
import { ListRow } from './list-row'

test('a group without rows draws nothing, not even its title', () => {
  // `Children.toArray` drops null and false but keeps '' and 0, which the `Boolean` filter then
  // removes.
  expect(render(<ListGroup title="امروز">{[null, false, '', 0]}</ListGroup>).container.innerHTML).toBe('')
})

test('a disabled link row cannot be followed, pressed or reached', () => {
  const onClick = vi.fn()
  render(
    <ListRow asChild disabled title="بیعانه" onClick={onClick}>
      <a href="/deposits/" onClick={onClick}>
        replaced
      </a>
    </ListRow>,
  )
  // Finding the link by the row's title also proves that the title took the place of the child's
  // own text.
  const link = screen.getByRole('link', { name: 'بیعانه' })

  // `fireEvent` returns false once the default was prevented. Tab must give true, or focus would
  // be trapped on the row.
  const wentThrough = [
    fireEvent.click(link),
    fireEvent.keyDown(link, { key: 'Enter' }),
    fireEvent.keyDown(link, { key: 'Tab' }),
  ]
  expect(wentThrough).toEqual([false, false, true])
  expect(onClick).not.toHaveBeenCalled()
  expect(link.tabIndex).toBe(-1)
})

test('a row with only a click handler answers the keyboard, but not keys meant for a control inside it', () => {
  const onClick = vi.fn()
  render(<ListRow title="نگار" onClick={onClick} trailing={<input />} />)
  // The key bubbles from the input to the row, which ignores it because target and current target
  // differ.
  fireEvent.keyDown(screen.getByRole('textbox'), { key: ' ' })
  expect(onClick).not.toHaveBeenCalled()
  fireEvent.keyDown(screen.getByRole('button'), { key: 'Enter' })
  expect(onClick).toHaveBeenCalledOnce()
})

test('help and error lines describe the trailing control', () => {
  render(<ListRow title="یادآوری" help="یک روز قبل" error="ذخیره نشد" trailing={<input type="checkbox" />} />)
  // The description joins both notes in the order of their ids, help before error.
  expect(screen.queryByRole('checkbox', { description: 'یک روز قبل ذخیره نشد' })).not.toBeNull()
})

test('items become links, buttons or static rows of one list', () => {
  const [ignored, onNavigate, onClick] = [vi.fn(), vi.fn(), vi.fn()]
  render(
    <ListGroup>
      <AppItemGroup
        items={[
          { id: 1, title: 'link', href: '/team/', onClick: ignored, onNavigate },
          { id: 2, title: 'button', onClick },
          { id: 3, title: 'static', href: '/team/', onClick: ignored, disabled: true },
        ]}
      />
    </ListGroup>,
  )
  fireEvent.click(screen.getByRole('button'))
  fireEvent.click(screen.getByText('static'))
  fireEvent.click(screen.getByRole('link'))

  // The link leaves its `onClick` unused, and the disabled item has no control to carry one.
  expect([ignored, onNavigate, onClick].map((handler) => handler.mock.calls.length)).toEqual([0, 1, 1])
  // `getByRole` throws on a second match, so this also checks that `ListGroup` adds no list role
  // around an item group.
  const hasChevron = [...screen.getByRole('list').children].map((row) => row.querySelector('svg') !== null)
  expect(hasChevron).toEqual([true, false, false])
})
