/*
 * Runs the card step against a fake server as an admin, in the cases where creating the card
 * doesn't simply succeed: the answer gets lost, or the server refuses. Each test checks both what
 * `save` resolves to and which card the step shows afterwards.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useCardStep } from './use-card-step'

const METHODS = '/workspace/w1/payment-methods'
const FIRST = '6037991234567893'
const CORRECTED = '6037991234567885'
/**
 * The cards differ in their number alone, so the number decides whether a retry counts as saved.
 */
const cardWith = (cardNumber: string) => ({
  id: 'm1',
  type: 'BANK_TRANSFER',
  checkoutVisibility: 'PUBLIC',
  isActive: true,
  configuration: { cardNumber, holderName: 'مریم رضایی' },
})

// The second save sends the number ending in 885. If the server answers with the one ending in
// 893, the earlier card was stored and the result is false; if it answers with 885, the correction
// was saved and the result is true.
test.each([
  ['had been stored, is shown the stored one', FIRST, false],
  ['had never arrived, has saved the corrected one', CORRECTED, true],
])('an admin who corrects a card whose answer was lost, and which %s', async (_, cardNumber, isSaved) => {
  signInAs('admin')
  const paymentMethod = cardWith(cardNumber)
  fakeServer().answer(`POST ${METHODS}`, { paymentMethod })
  // Only the first POST loses its answer; the retry receives the card set above.
  fakeServer().cut(`POST ${METHODS}`, { times: 1 })
  const { result } = renderHook(() => useCardStep('w1', []))

  // Patching and saving need separate `act` calls: `save` must be read from the render that
  // already holds the patched details.
  const saveWith = (cardNumber: string) => {
    act(() => result.current.patch({ cardNumber, holderName: 'مریم رضایی' }))
    return act(() => result.current.save())
  }
  expect(await saveWith(FIRST)).toBe(false)
  expect(await saveWith(CORRECTED)).toBe(isSaved)
  expect(result.current).toMatchObject({ isEditing: false, isDirty: false, visibleCard: paymentMethod })
  // An admin may not correct a stored card, so no PATCH may go out in either case.
  expect(fakeServer().sent(`PATCH ${METHODS}/m1`)).toEqual([])
})

test('an admin who is refused because the owner has added a card meanwhile goes on with that card', async () => {
  signInAs('admin')
  fakeServer().answer(`POST ${METHODS}`, refusal(403, 'INSUFFICIENT_ROLE'))
  fakeServer().answer(`GET ${METHODS}`, { paymentMethods: [cardWith(FIRST)] })
  const { result } = renderHook(() => useCardStep('w1', []))
  act(() => result.current.patch({ cardNumber: CORRECTED, holderName: 'مریم رضایی' }))
  expect(await act(() => result.current.save())).toBe(false)
  // The refusal starts reading the list without `save` waiting for it, so the card may appear only
  // after `save` has resolved to false.
  await waitFor(() => expect(result.current).toMatchObject({ isEditing: false, visibleCard: cardWith(FIRST) }))
})
