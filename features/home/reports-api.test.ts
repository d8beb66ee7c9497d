/*
 * Checks how many requests the search for one customer's row costs, with and without a server that
 * honours the filter.
 */
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { reportsApi } from './reports-api'

const REPORT = '/workspace/w1/reports/customers'

test('a customer without visits costs one request', async () => {
  fakeServer().answer(REPORT, { customers: [] })
  expect(await reportsApi.getCustomerAppointmentReport('w1', 'c1')).toBeNull()
  expect(fakeServer().sent()).toHaveLength(1)
})

// The filtered request comes first, then the scan. Page 3 makes 1 + 3 = 4 requests; page 6 lies
// beyond the limit of 5 pages, so 1 + 5 = 6 requests end in null.
test.each([
  ['on-page-3', { customerId: 'on-page-3' }, 4],
  ['on-page-6', null, 6],
])('a server that ignores the filter is scanned for the customer %s', async (customerId, row, requestCount) => {
  // Answers by page number alone, so even the filtered request returns a stranger's row.
  fakeServer().answer(REPORT, ({ query }) => ({
    customers: [{ customerId: `on-page-${query.page}` }],
    pagination: { totalPages: 7 },
  }))
  expect(await reportsApi.getCustomerAppointmentReport('w1', customerId)).toEqual(row)
  expect(fakeServer().sent()).toHaveLength(requestCount)
})
