/*
 * Checks `orAsStored` on a refused write, both for its outcome and for the error toasts shown.
 */
import { expect, test } from 'vitest'
import { customersApi } from '@/features/customers/customers-api'
import { fakeServer } from '@/testing/fake-server'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { ERROR_COPY } from './errors/error-copy'
import { orAsStored } from './lost-answers'

test.each([
  ['is no failure where all is as wanted', true, []],
  ['is told once where it is not', false, [ERROR_COPY.unknown]],
])('a refused write %s, however long the look at the record takes', async (_, isAsWanted, told) => {
  fakeServer().refuse('PUT /customers/workspaces/w1/c1', 409, 'CONFLICT')
  const errors = watchErrorToasts()
  const stored = { id: 'c1', firstName: 'مینا' }
  // The look takes 20 ms, so a toast that did not wait for it would be caught below.
  const look = () => new Promise<typeof stored | false>((tell) => setTimeout(tell, 20, isAsWanted && stored))
  const outcome = await orAsStored(customersApi.updateCustomer('w1', 'c1', {}), look).catch(() => 'refused')
  // `toBe` asks for the very object that the look returned.
  expect(outcome).toBe(isAsWanted ? stored : 'refused')
  expect(await errors()).toEqual(told)
})
