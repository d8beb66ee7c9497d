import { act, renderHook } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useCardStep } from './use-card-step'

const FIRST = '6037991234567893'
const CORRECTED = '6037991234567885'

test.each([
  ['had been stored, is shown the stored one', FIRST, false],
  ['had never arrived, has saved the corrected one', CORRECTED, true],
])('an admin who corrects a card whose answer was lost, and which %s', async (_, cardNumber, isSaved) => {
  signInAs('admin')
  const METHODS = 'POST /workspace/w1/payment-methods'
  const configuration = { cardNumber, holderName: 'مریم رضایی' }
  const paymentMethod = { id: 'm1', type: 'BANK_TRANSFER', checkoutVisibility: 'PUBLIC', isActive: true, configuration }
  fakeServer().answer(METHODS, { paymentMethod })
  fakeServer().cut(METHODS, { times: 1 })
  const { result } = renderHook(() => useCardStep('w1', []))

  const saveWith = (cardNumber: string) => {
    act(() => result.current.patch({ cardNumber, holderName: 'مریم رضایی' }))
    return act(() => result.current.save())
  }
  expect(await saveWith(FIRST)).toBe(false)
  expect(await saveWith(CORRECTED)).toBe(isSaved)
  expect(result.current).toMatchObject({ isEditing: false, isDirty: false, visibleCard: { configuration } })
  expect(fakeServer().sent('PATCH /workspace/w1/payment-methods/m1')).toEqual([])
})
