/*
 * Checks that phone-like text fills only the phone, and that other text splits into a first word
 * and the rest.
 */
import { expect, test } from 'vitest'
import { newCustomerOf } from './new-customer'

test.each([
  ['0912 111-0001', ['09121110001', '', '']],
  ['+98 912 111 0001', ['09121110001', '', '']],
  ['09', ['09', '', '']],
  [' لی ', ['', 'لی', '']],
  ['لیلا  حاجی محمدی', ['', 'لیلا', 'حاجی محمدی']],
  ['', ['', '', '']],
])('a search for "%s" begins the new customer %j', (query, [phone, firstName, lastName]) => {
  expect(newCustomerOf(query)).toEqual({ phone, firstName, lastName })
})
