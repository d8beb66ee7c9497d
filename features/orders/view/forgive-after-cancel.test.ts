/*
 * Runs forgiveAfterCancel against a fake server that cuts the refund request, and counts the error
 * toasts for each status that the appointment has when it is read back.
 */
import { expect, test, vi } from 'vitest'
import type { DepositStatus } from '@/features/payments/deposit'
import { toast } from '@/kit/feedback/toast'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { forgiveAfterCancel } from './forgive-after-cancel'

test.each<[DepositStatus, { failures: number }]>([
  ['refunded', { failures: 0 }],
  ['forfeited', { failures: 1 }],
])('a refund whose answer was lost is told as the record has it: %s', async (status, { failures }) => {
  signInAs('owner')
  // With this answer cut, the appointment read below is the only source for whether the refund was
  // stored: refunded must give no error toast, forfeited exactly one.
  fakeServer().cut('POST /workspace/w1/deposits/d1/refund')
  fakeServer().answer('GET /appointments/a1', { id: 'a1', deposit: { id: 'd1', status } })
  const told = vi.spyOn(toast, 'error').mockReturnValue('')
  const cancellation = {
    workspaceId: 'w1',
    deposit: { id: 'd1' },
    submission: { reason: 'no_show', sendNotif: false, forgiveDeposit: {} } as const,
    cancelled: { id: 'a1', deposit: { id: 'd1', status: 'forfeited', amount: 1, dueAt: null } as const },
  }
  await forgiveAfterCancel(cancellation, '')
  expect(told).toHaveBeenCalledTimes(failures)
})
