import { expect, test } from 'vitest'
import type { DepositStatus } from '@/features/payments/deposit'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { forgiveAfterCancel } from './forgive-after-cancel'

test.each<[DepositStatus, unknown[]]>([
  ['forfeited', [{}]],
  // More than the deposit had come. The rest is owed, and the deposit goes back with it.
  ['refund_pending', [{ forgive: true }]],
  ['applied', []],
])('a deposit that is %s after the no-show is given back with %j', async (status, bodies) => {
  signInAs('owner')
  const refund = 'POST /workspace/w1/deposits/d1/refund'
  fakeServer().answer(refund, {})
  const submission = { reason: 'no_show', sendNotif: false, forgiveDeposit: {} } as const
  const cancellation = {
    workspaceId: 'w1',
    deposit: { id: 'd1' },
    submission,
    cancelled: { deposit: { id: 'd1', status, amount: 1, dueAt: null } },
  }
  await forgiveAfterCancel(cancellation, '')
  expect(
    fakeServer()
      .sent(refund)
      .map(({ body }) => body),
  ).toEqual(bodies)
})
