import { act, renderHook, waitFor } from '@testing-library/react'
import useSWR from 'swr'
import useSWRInfinite from 'swr/infinite'
import { expect, test } from 'vitest'
import { customerOrdersKey, customerReportKey } from '@/features/customers/customer-keys'
import { invalidateOrderLists, ordersListKey, unclosedPageKey } from './order-keys'
import { actionRequiredKey } from './use-action-required'

test("reloads everything that is read from one workspace's orders, and survives a failing read", async () => {
  const reads: string[] = []
  let isDown = false
  const read = async ([resource, workspaceId]: readonly unknown[]) => {
    reads.push(`${resource} ${workspaceId}`)
    if (isDown) throw new Error('down')
    return 'shown'
  }
  const { result } = renderHook(() => [
    useSWR(actionRequiredKey('w1'), read).data,
    useSWR(ordersListKey('w1', { page: 1 }), read).data,
    useSWR(ordersListKey('w2', { page: 1 }), read).data,
    useSWR(customerOrdersKey('w1', 'c1', 1, 10), read).data,
    useSWR(customerReportKey('w1', 'c1'), read).data,
    useSWRInfinite(unclosedPageKey('w1'), read).data?.[0],
  ])
  await waitFor(() => expect(result.current).toEqual(Array(6).fill('shown')))
  reads.length = 0
  isDown = true

  await act(() => invalidateOrderLists('w1'))

  const resources = ['customer-orders', 'customer-report', 'orders-action-required', 'orders-list', 'orders-unclosed']
  expect(reads.sort()).toEqual(resources.map((resource) => `${resource} w1`))
  expect(result.current).toEqual(Array(6).fill('shown'))
})
