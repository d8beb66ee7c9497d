/*
 * Checks that savePolicy lays the caller's change over what the server holds at that moment, and
 * sends the result whole.
 */
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { DEFAULT_DEPOSIT_SETTINGS } from '../deposit-settings'
import { savePolicy } from './policy-requests'

test('what a colleague has changed meanwhile stays as it is stored', async () => {
  signInAs()
  // Differs from the defaults in three fields, so a merge into the defaults instead of the stored
  // policy would fail.
  const stored = { ...DEFAULT_DEPOSIT_SETTINGS, enabled: true, amountType: 'fixed', amountValue: 250_000 }
  fakeServer().answer('GET /workspace/w1/deposit-settings', { settings: stored })
  fakeServer().answer('PUT /workspace/w1/deposit-settings', ({ body }) => ({ settings: body as object }))
  await savePolicy('w1', { paymentWindowMinutes: 30 })
  expect(fakeServer().sent('PUT /workspace/w1/deposit-settings')[0]?.body).toEqual({
    ...stored,
    paymentWindowMinutes: 30,
  })
})
