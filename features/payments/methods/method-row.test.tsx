/*
 * Renders a public bank transfer card switched on and switched off, and counts the lines saying
 * that customers are shown it.
 */
import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import type { PaymentMethod } from '../payment-method'
import { MethodRow } from './method-row'
import { METHODS_COPY } from './methods-copy'

test.each([
  [true, 1],
  [false, 0],
])('a card for deposits that is on: %s is called shown to customers %i times', (isActive, times) => {
  const card = { id: 'm1', name: 'کارت', type: 'BANK_TRANSFER', checkoutVisibility: 'PUBLIC', configuration: {} }
  render(<MethodRow method={{ ...card, isActive } as PaymentMethod} />)
  // The query must be queryAllByText, since getAllByText throws when nothing matches.
  expect(screen.queryAllByText(METHODS_COPY.cardShown)).toHaveLength(times)
})
