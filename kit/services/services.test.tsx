/*
 * Checks the behaviour of the service components that is easy to lose in a restyling. The cases
 * cover the tile's initial, which part of a row or card reacts to a press, when a card counts as a
 * toggle, and how a suggestion guards its add action. They look at text, roles and ARIA
 * attributes, not at classes.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { Clock } from 'lucide-react'
import { expect, test, vi } from 'vitest'
import { AppointmentCard } from './appointment-card'
import { AppointmentRow } from './appointment-row'
import { ServiceCard } from './service-card'
import { ServiceTile } from './service-tile'
import { SuggestionRow } from './suggestion-row'

// A leading space, an emoji of two UTF-16 units and a blank name.
test.each([
  [' کوتاهی', 'ک'],
  ['💅 ژلیش', '💅'],
  ['  ', '؟'],
])('the tile of "%s" shows %s', (name, initial) => {
  expect(render(<ServiceTile name={name} />).container.textContent).toBe(initial)
})

test("a row's actions replace its status and do not open it", () => {
  const onOpen = vi.fn()
  const actions = <button type="button">تأیید</button>
  render(
    <AppointmentRow
      time="۱۱:۰۰"
      client="نگار"
      status={{ tone: 'warning', label: 'در انتظار' }}
      actions={actions}
      onOpen={onOpen}
    />,
  )
  expect(screen.queryByText('در انتظار')).toBeNull()
  fireEvent.click(screen.getByText('تأیید'))
  // Fails if the actions are moved inside the open area, as the click would then bubble up to its
  // button.
  expect(onOpen).not.toHaveBeenCalled()
  fireEvent.click(screen.getByText('نگار'))
  expect(onOpen).toHaveBeenCalledOnce()
})

// `onOpen` is passed as well, to show that `renderLink` wins over it.
test('a card drawn as a link is no button besides', () => {
  render(
    <AppointmentCard
      time="۱۱:۰۰"
      client="نگار"
      onOpen={vi.fn()}
      renderLink={(content) => <a href="/orders/7">{content}</a>}
    />,
  )
  expect(screen.getByRole('link').textContent).toContain('نگار')
  expect(screen.queryByRole('button')).toBeNull()
})

test('a service card takes icons and ready content, and is a toggle only when it can be chosen', () => {
  const details = [
    { icon: Clock, text: '۴۵ دقیقه' },
    { icon: <b>★</b>, text: 'پریسا' },
  ]
  const card = { name: 'کوتاهی', price: '۴۲۰٬۰۰۰', details }
  const { container, rerender } = render(<ServiceCard {...card} selected />)
  // One `svg` from the component and one `b` from the ready element: both kinds of icon were
  // drawn.
  expect(container.querySelectorAll('svg, b')).toHaveLength(2)
  expect(container.querySelector('button, [aria-pressed]')).toBeNull()

  rerender(<ServiceCard {...card} selected onClick={vi.fn()} />)
  expect(screen.getByRole('button').getAttribute('aria-pressed')).toBe('true')
  // Without `selected` the card is still a button, but not a toggle.
  rerender(<ServiceCard {...card} onClick={vi.fn()} />)
  expect(screen.getByRole('button').getAttribute('aria-pressed')).toBeNull()
})

test('a double tap adds a suggestion once, and a failed add can be repeated', async () => {
  // Replaced on each call of `onAdd`, so the test decides when the promise rejects.
  let fail = () => {}
  const onAdd = vi.fn(() => new Promise((_, reject) => (fail = () => reject(new Error('offline')))))
  render(<SuggestionRow title="براشینگ" addLabel="افزودن" onAdd={onAdd} />)
  const button = screen.getByRole<HTMLButtonElement>('button')

  // Both clicks share one `act`, so the second arrives before the busy state is rendered and only
  // the ref can turn it away.
  act(() => {
    button.click()
    button.click()
  })
  expect(onAdd).toHaveBeenCalledOnce()
  expect(button.getAttribute('aria-disabled')).toBe('true')

  // The async `act` lets the row handle the rejection and clear its guard before the next click.
  await act(async () => fail())
  fireEvent.click(button)
  expect(onAdd).toHaveBeenCalledTimes(2)
})
