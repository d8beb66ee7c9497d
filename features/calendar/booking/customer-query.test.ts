/*
 * Runs one table of typed texts through both readings of a query: the search it leads to and the
 * new customer it begins.
 */
import { expect, test } from 'vitest'
import { newCustomerOf, searchOf } from './customer-query'

// A null search still fills the customer, and +98 is kept for the search but becomes 0 here.
test.each([
  ['0912 111-0001', { field: 'phone', value: '09121110001' }, ['09121110001', '', '']],
  ['+98 912 111 0001', { field: 'phone', value: '+989121110001' }, ['09121110001', '', '']],
  ['09', null, ['09', '', '']],
  [' لی ', { field: 'firstName', value: 'لی' }, ['', 'لی', '']],
  ['لیلا  حاجی محمدی', { field: 'lastName', value: 'محمدی' }, ['', 'لیلا', 'حاجی محمدی']],
  ['لیلا م', null, ['', 'لیلا', 'م']],
  ['', null, ['', '', '']],
])('"%s" is searched as %o, and begins a new customer', (query, search, [phone, firstName, lastName]) => {
  expect(searchOf(query)).toEqual(search)
  expect(newCustomerOf(query)).toEqual({ phone, firstName, lastName })
})
