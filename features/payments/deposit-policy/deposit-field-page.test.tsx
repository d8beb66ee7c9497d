/*
 * Drives the deposit amount page against a fake server, to pin down what a save sends when the
 * stored policy has changed between loading and saving. Each row pairs a colleague's change with
 * the amount fields expected in the PUT body.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { DEFAULT_DEPOSIT_SETTINGS, type DepositSettings } from '../deposit-settings'
import { DepositAmountPage } from './deposit-field-page'

const POLICY = '/workspace/w1/deposit-settings'
const seen = { ...DEFAULT_DEPOSIT_SETTINGS, amountType: 'percent', amountValue: 30 } as const

// In the first row the type is unchanged, so the colleague's 50 survives beside the new minimum.
// In the second it became fixed, so type and figure come from the draft again.
test.each<[colleagues: Partial<DepositSettings>, saved: Partial<DepositSettings>]>([
  [{ amountValue: 50 }, { amountType: 'percent', amountValue: 50 }],
  [
    { amountType: 'fixed', amountValue: 250_000 },
    { amountType: 'percent', amountValue: 30 },
  ],
])('a minimum that is added while a colleague saves %j goes out with %j', async (colleagues, saved) => {
  signInAs()
  fakeServer().answer(`GET ${POLICY}`, { settings: seen })
  fakeServer().answer(`PUT ${POLICY}`, ({ body }) => ({ settings: body as object }))
  render(<DepositAmountPage />)
  fireEvent.change(await screen.findByLabelText(/حداقل بیعانه/), { target: { value: '100000' } })
  // By now the form holds its copy; this answer is for the read that savePolicy makes before its
  // PUT.
  fakeServer().answer(`GET ${POLICY}`, { settings: { ...seen, ...colleagues } })
  fireEvent.click(screen.getByRole('button', { name: 'ذخیرهٔ تغییرات' }))
  await waitFor(() => expect(fakeServer().sent(`PUT ${POLICY}`)).toHaveLength(1))
  expect(fakeServer().sent(`PUT ${POLICY}`)[0]?.body).toEqual({ ...seen, ...saved, minAmount: 100_000 })
})
