/*
 * Checks the alert text and the number of list items that `FieldError` draws for a set of errors.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { FieldError } from './field'

const [a, b] = [{ message: 'A' }, { message: 'B' }]

// Messages are compared by text, so a copied object adds nothing. A missing message beside A still
// counts as a second entry, which gives a list of one.
test.each([
  { errors: undefined, text: undefined, items: 0 },
  { errors: [undefined, {}], text: undefined, items: 0 },
  { errors: [a, { ...a }], text: 'A', items: 0 },
  { errors: [a, b, a], text: 'AB', items: 2 },
  { errors: [a, undefined], text: 'A', items: 1 },
  { errors: [a, b], children: 'C', text: 'C', items: 0 },
])('FieldError of $errors says $text in $items list items', ({ text, items, ...props }) => {
  render(<FieldError {...props} />)
  expect(screen.queryByRole('alert')?.textContent).toBe(text)
  expect(screen.queryAllByRole('listitem')).toHaveLength(items)
})
