/*
 * Checks which addresses from outside may become a page of the panel.
 */
import { expect, test } from 'vitest'
import { pathOfDeepLink, pathOfNotification } from './shell-links'

// URL parsing treats a backslash as a slash and drops tabs, so the first two would lead to another
// host just as '//other.example' does.
test.each(['/\\other.example', '/\t/other.example', '//other.example', '/.//other.example', 'orders', ''])(
  '%j leads nowhere',
  (path) => expect([pathOfNotification(path), pathOfDeepLink(`vorla-kesh://open${path}`)]).toEqual([null, null]),
)

test("a full address counts only when it is the panel's own", () => {
  expect(pathOfNotification(`${location.origin}/orders/1/?a=b#c`)).toBe('/orders/1/?a=b#c')
  expect(pathOfNotification(`${location.origin}//other.example`)).toBeNull()
  expect(pathOfNotification('https://other.example/orders')).toBeNull()
  expect(pathOfDeepLink('vorla-kesh://open/customers?page=2')).toBe('/customers?page=2')
  expect(pathOfDeepLink('vorla-kesh://call/customers')).toBeNull()
})
