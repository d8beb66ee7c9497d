/*
 * Runs the profile hook against a fake server to check when its reads are shared, given up or
 * repeated. The tests mount and unmount the hook the way screens come and go, and judge by the
 * requests sent or the values returned.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { ordersApi } from '@/features/orders/orders-api'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer, holdRequests, success } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useCustomerProfile } from './use-customer-profile'

const REPORT = '/workspace/w1/reports/customers'
const rowOf = (customerId: string, appointmentCount = 1) => ({ customers: [{ customerId, appointmentCount }] })
const show = (customerId: string) =>
  renderHook(() => useCustomerProfile({ workspaceId: 'w1', customerId }), { wrapper: FetchDefaultsProvider })
/**
 * The hook's clean-up aborts in a timer without delay. This timer is queued after it, so once it
 * resolves the abort has either happened or been called off.
 */
const nextTick = () => act(() => new Promise((resolve) => setTimeout(resolve)))

beforeEach(() => void signInAs())

test('a running report passes to the next screen of the same customer, and is given up for another', async () => {
  const answer = holdRequests(REPORT)
  const requests = vi.spyOn(globalThis, 'fetch')
  // One entry per report request, telling whether its signal is aborted. The length of the list
  // thus also shows whether a second read was started.
  const abortedReads = () =>
    requests.mock.calls.filter(([address]) => String(address).includes(REPORT)).map(([, init]) => init?.signal?.aborted)

  const profile = show('c1')
  await waitFor(() => expect(abortedReads()).toEqual([false]))
  profile.unmount()
  // Mounted in the same tick as the unmount, so the waiting abort is cancelled. The single `false`
  // below proves that the running read was kept and not repeated.
  const editPage = show('c1')
  await nextTick()
  expect(abortedReads()).toEqual([false])

  editPage.unmount()
  await nextTick()
  expect(abortedReads()).toEqual([true])

  // Opening her again after the abort must look like loading, not like a failure.
  const { result } = show('c1')
  expect(result.current).toMatchObject({ isReportLoading: true, reportError: undefined })
  answer({}, rowOf('c1'))
  answer({}, rowOf('c1'))
  await waitFor(() => expect(result.current.report).toMatchObject({ customerId: 'c1' }))
})

test('figures and history follow a change of the orders, also one made while the profile was away', async () => {
  // Changes an order through the API without telling the hook, so the new figures can only come
  // from a fresh read.
  const changeLine = () => ordersApi.deleteOrderItem('o1', 'i1', 'w1')
  // The answers read this variable when a request arrives, so it is raised before the change that
  // sets off the new read.
  let visits = 1
  fakeServer().answer('DELETE /orders/o1/items/i1')
  fakeServer().answer(REPORT, () => rowOf('c1', visits))
  fakeServer().answer('/orders', () =>
    success([], { pagination: { page: 1, limit: 10, total: visits, totalPages: 1 } }),
  )
  const counted = ({ result }: ReturnType<typeof show>) =>
    waitFor(() =>
      expect(result.current).toMatchObject({
        report: { appointmentCount: visits },
        ordersPagination: { total: visits },
      }),
    )

  const profile = show('c1')
  await counted(profile)
  visits++
  await act(changeLine)
  await counted(profile)

  // Here no profile is mounted during the change, so the next one must not settle for the figures
  // held from before.
  profile.unmount()
  visits++
  await changeLine()
  await counted(show('c1'))
})

test("a colleague's change is there when the customer is opened again soon after", async () => {
  vi.useFakeTimers()
  const nextLook = async (phone: string) => {
    fakeServer().answer('/customers/workspaces/w1/c2', { customer: { id: 'c2', phone } })
    const { result, unmount } = show('c2')
    // Three seconds of fake time pass, more than the 2000 that the hook gives
    // `readAgainWhenShown`, so the second look has to fetch the changed phone.
    await act(() => vi.advanceTimersByTimeAsync(3000))
    expect(result.current.customer?.phone).toBe(phone)
    unmount()
  }
  await nextLook('09120000001')
  await nextLook('09120000002')
})
