/*
 * Runs `openNotice` in a stubbed worker scope with no open windows, so every case must end in
 * `openWindow`.
 */
import { expect, test, vi } from 'vitest'
import { openNotice } from './push-notices'

test.each([
  ['/orders?tab=pending#top', '/orders?tab=pending#top'],
  [`${location.origin}/orders`, '/orders'],
  [`${location.origin}@elsewhere.example/orders`, '/'],
  ['https://elsewhere.example/orders', '/'],
  ['//elsewhere.example/orders', '/'],
  ['/\\elsewhere.example/orders', '/'],
  [undefined, '/'],
])('a tap on a notice for %s opens %s of the panel', async (url, path) => {
  const openWindow = vi.fn()
  vi.stubGlobal('self', { location, clients: { matchAll: async () => [], openWindow } })
  await openNotice({ data: { url }, close() {} } as Notification)
  expect(openWindow).toHaveBeenCalledExactlyOnceWith(location.origin + path)
})
