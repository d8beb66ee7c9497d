import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useCardStep } from './use-card-step'

test('an admin who corrects a card that was stored without an answer is shown the stored one', async () => {
  signInAs('admin')
  const METHODS = 'POST /workspace/w1/payment-methods'
  const configuration = { cardNumber: '6037991234567893', holderName: 'مریم رضایی' }
  const paymentMethod = { id: 'm1', type: 'BANK_TRANSFER', checkoutVisibility: 'PUBLIC', isActive: true, configuration }
  fakeServer().answer(METHODS, { paymentMethod })
  fakeServer().cut(METHODS, { times: 1 })
  const { result } = renderHook(() => useCardStep('w1', []))

  const saveWith = (cardNumber: string) => {
    act(() => result.current.patch({ cardNumber, holderName: 'مریم رضایی' }))
    return act(() => result.current.save())
  }
  expect(await saveWith('6037991234567893')).toBe(false)
  expect(await saveWith('6037991234567885')).toBe(false)
  expect(result.current).toMatchObject({ isEditing: false, isDirty: false, visibleCard: { configuration } })
  expect(fakeServer().sent('PATCH /workspace/w1/payment-methods/m1')).toEqual([])
})
