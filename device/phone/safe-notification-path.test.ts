/*
 * Fixes which addresses may open a page: the panel's own origin and localhost yield path, query
 * and hash, while other hosts, other schemes and paths that a browser could read as a host yield
 * null.
 */
import { expect, test } from 'vitest'
import { safeNotificationPath } from './safe-notification-path'

const { origin } = window.location

test.each([
  ['/orders', '/orders'],
  [`${origin}/orders/1/?from=push#note`, '/orders/1/?from=push#note'],
  ['https://localhost/calendar', '/calendar'],
  ['', null],
  ['https://other.example/orders', null],
  ['//other.example', null],
  ['/\\other.example', null],
  ['/\t/other.example', null],
  [`${origin}//other.example`, null],
  ['https://localhost/.//other.example', null],
  ['javascript:alert(1)', null],
  ['https://', null],
])('%j opens %j', (url, path) => expect(safeNotificationPath(url)).toBe(path))
