/*
 * Checks when the order details look up an invoice separately, and that a failing lookup does not
 * spoil the order.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useOrderDetails } from './use-order-details'

const invoice = { id: 'i1', orderId: 'o1' }

// In the first case the lookup would find i1, yet null is expected: an explicit null settles the
// matter, while a missing field does not.
test.each([
  ['an answer that says there is none is believed', { invoice: null }, { invoices: [invoice] }, null],
  ['an answer without the field is followed by a lookup', {}, { invoices: [invoice] }, invoice],
  ['a failed lookup still shows the order', {}, refusal(500, 'INTERNAL_ERROR'), null],
])('the invoice: %s', async (_, fields, lookup, found) => {
  signInAs('owner')
  fakeServer().answer('GET /orders/o1', { id: 'o1', ...fields })
  fakeServer().answer('GET /workspace/w1/invoices', lookup)
  const { result } = renderHook(() => useOrderDetails('o1', 'w1'))
  await waitFor(() => expect(result.current.isLoading).toBe(false))
  // The error stays null even after the lookup's 500.
  expect(result.current).toMatchObject({ order: { id: 'o1' }, invoice: found, error: null })
})
