/*
 * Mounts `useAppointmentForm` with a draft that carries a credit, lets a fake server answer the
 * customer read, and then switches to another customer to see the credit go.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { EMPTY_ROW } from './booking-draft'
import { useAppointmentForm } from './use-appointment-form'

/**
 * The hook calls `setFailure` in an effect on mount, so the stub must be a function. `save` is
 * never reached, as nothing is submitted.
 */
const page = { busy: false, isUnsure: false, failure: null, setFailure: () => {}, save: async () => true }
const sara = { id: 'c1', firstName: 'سارا', lastName: 'رضایی', phone: '09120000000' }

test('a booking that is done again keeps its credit, which goes with its customer', async () => {
  signInAs()
  fakeServer().answer('GET /customers/workspaces/:workspace/:id', { customer: sara })
  const { result } = renderHook(() =>
    useAppointmentForm({
      workspaceId: 'w1',
      services: [],
      currentStep: 1,
      onStepChange: () => {},
      defaultCustomerId: sara.id,
      defaultDraft: { services: [EMPTY_ROW], notes: '', sendNotif: true, credit: 'voucher-1' },
      onSubmit: async () => {},
      page,
    }),
  )
  // Until the read is answered there is no customer id and the credit effect returns early, so
  // checking sooner would prove nothing.
  await waitFor(() => expect(result.current.selectedCustomer?.id).toBe(sara.id))
  expect(result.current.credit).toBe('voucher-1')
  act(() => result.current.handleSelectCustomer({ ...sara, id: 'c2' } as never))
  await waitFor(() => expect(result.current.credit).toBe(''))
})
