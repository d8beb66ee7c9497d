/*
 * Checks that a path and its query survive the trip into a business address and back, and that an
 * address without a business returns untouched, encoding and hash included.
 */
import { expect, test } from 'vitest'
import { addressInBusiness, readBusinessAddress } from './business-address'

test.each([
  ['/orders/o1/', 'w 1', '/orders/o1/'],
  ['/orders/o1/?from=home', 'w1', '/orders/o1/?from=home'],
])('%s comes back from its address in a business', (path, workspaceId, opened) => {
  expect(readBusinessAddress(addressInBusiness(path, workspaceId))).toEqual({ path: opened, workspaceId })
})

test('an address that names no business stays as it is', () => {
  const path = '/orders/?q=%D8%B3%20a#top'
  expect(readBusinessAddress(path)).toEqual({ path, workspaceId: null })
})
