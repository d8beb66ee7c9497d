/*
 * Checks what the customer search reports while requests are held back and answered by hand. A
 * result counts only for the text typed last, and "no such customer" needs a successful, empty
 * answer to it.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useCustomerSearch } from './use-customer-search'

/**
 * Allows more than the one second that `waitFor` grants by default.
 */
const shortly = (check: () => void) => waitFor(check, { timeout: 10_000 })

test('only the answer to what is typed now can say that there is no such customer', async () => {
  signInAs()
  const answer = holdRequests('GET /customers/workspaces/w1')
  const { result, rerender } = renderHook(useCustomerSearch, { initialProps: '۰۹۱۲' })
  await shortly(() => expect(result.current.isSearching).toBe(true))

  rerender('محمدی')
  // The Persian digits typed first are searched for as 0912. Its empty answer arrives after the
  // text has changed and must not pass for the name's.
  answer({ search: '0912' }, { customers: [] })
  answer({ search: 'محمدی' }, { customers: [{ id: 'c1' }] })
  await shortly(() => expect(result.current).toMatchObject({ results: [{ id: 'c1' }], isAnswered: true }))

  rerender('مهری')
  expect(result.current).toMatchObject({ isAnswered: false, isFruitless: false })
  // A refusal ends the search without proving anything: it is answered, yet not fruitless.
  answer({ search: 'مهری' }, refusal(400, 'BAD_INPUT'))
  await shortly(() => expect(result.current).toMatchObject({ results: [], isAnswered: true, isFruitless: false }))

  rerender('مهریه')
  answer({ search: 'مهریه' }, { customers: [] })
  await shortly(() => expect(result.current.isFruitless).toBe(true))
})

test('a number that is typed in groups is searched for as one, once there is enough of it', async () => {
  signInAs()
  const answer = holdRequests('GET /customers/workspaces/w1')
  const search = (typed: string) => useCustomerSearch(typed, { minDigits: 3 })
  // Two digits are below the minimum of 3, so the hook is at rest at once, with no answer given.
  // The next text has seven digits once space and hyphen are dropped.
  const { result, rerender } = renderHook(search, { initialProps: '۰ ۹' })
  expect(result.current).toMatchObject({ isAnswered: true, isFruitless: false })
  rerender('۰۹۱۲ ۱۱-۱')
  answer({ search: '0912111' }, { customers: [{ id: 'c1' }] })
  await shortly(() => expect(result.current.results).toEqual([{ id: 'c1' }]))
})
