/*
 * Checks which cached reads are repeated after an order line changes. Seven hooks read through a
 * function that logs the first part of each key; the customer's own record is the control, since
 * it is not computed from orders. The change is made once with the hooks mounted and once with
 * none, where the reads must wait until the data is shown again.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import useSWR from 'swr'
import useSWRInfinite from 'swr/infinite'
import { expect, test } from 'vitest'
import { customerKey, customerOrdersKey, customerReportKey } from '@/features/customers/customer-keys'
import { appointmentsByMonthKey } from '@/features/home/report-keys'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer } from '@/testing/fake-server'
import { ordersListKey, unclosedPageKey } from './order-keys'
import { ordersApi } from './orders-api'
import { actionRequiredKey } from './use-action-required'

const NOTE = 'PUT /orders/o1/items/i1'
const changeLine = () => ordersApi.updateOrderItem('o1', 'i1', { quantity: 2, price: 5 }, 'w1')

test('a changed line reads again what is computed from orders: now, or when it is next shown', async () => {
  const reads: unknown[] = []
  let isDown = false
  const read = async ([resource]: readonly unknown[]) => {
    reads.push(resource)
    if (isDown) throw new Error('down')
    return 'shown'
  }
  const show = () =>
    renderHook(
      () => [
        useSWR(actionRequiredKey('w1'), read).data,
        useSWR(ordersListKey('w1', { page: 1 }), read).data,
        useSWR(customerKey('w1', 'c1'), read).data,
        useSWR(customerOrdersKey('w1', 'c1', 1, 10), read).data,
        useSWR(customerReportKey('w1', 'c1'), read).data,
        useSWR(appointmentsByMonthKey('w1'), read).data,
        useSWRInfinite(unclosedPageKey('w1'), read).data?.[0],
      ],
      { wrapper: FetchDefaultsProvider },
    )
  // Kept in alphabetical order, because `expectReads` compares it with a sorted log.
  const computed = [
    'appointments-by-jalali-month',
    'customer-orders',
    'customer-report',
    'orders-action-required',
    'orders-list',
    'orders-unclosed',
  ]
  const expectReads = async (names: string[]) => {
    await waitFor(() => expect(reads).toHaveLength(names.length))
    // `splice(0)` empties the log as it is compared, so each call sees only the reads since the
    // one before.
    expect(reads.splice(0).sort()).toEqual(names)
  }
  const { result, unmount } = show()
  await expectReads(['customer', ...computed].sort())

  // The repeated reads fail from here on, which shows that a failed refresh leaves the seven
  // earlier answers on screen.
  isDown = true
  fakeServer().answer(NOTE, { id: 'i1' })
  await act(changeLine)
  await expectReads(computed)
  expect(result.current).toEqual(Array(7).fill('shown'))

  unmount()
  isDown = false
  // The write now loses its connection and rejects. The server may have carried it out all the
  // same, so the lists must still count as out of date.
  fakeServer().cut(NOTE)
  await expect(changeLine()).rejects.toThrow()
  // One turn of the timer queue gives a stray read the chance to show up; with nothing mounted
  // there must be none.
  await new Promise((resolve) => setTimeout(resolve))
  expect(reads).toEqual([])
  // Mounting again reads the six computed resources, while the customer comes from the cache.
  show()
  await expectReads(computed)
})
