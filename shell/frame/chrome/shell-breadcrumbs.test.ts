/*
 * Checks the trail and the parent of real addresses, with the app's own page source deciding which
 * of them are pages.
 */
import { expect, test } from 'vitest'
import { connectPages } from '@/core/router/route-context'
import { pageSource } from '../routes/page-source'
import { parentOf, shellBreadcrumbs } from './shell-breadcrumbs'

// Has to run before the tests, since `parentOf` asks the connected `isPage` about each level.
connectPages({ isPage: pageSource.isPage, prefetch: () => {} })

test('Latin crumbs get a Persian title or none, and twins merge into the later one', () => {
  expect(shellBreadcrumbs('/setup/business-type')).toEqual([{ title: 'راه‌اندازی', href: '/setup/business-type' }])
  expect(shellBreadcrumbs('/news/item').at(-1)).toEqual({ title: '', href: '/news/item' })
})

// The parent follows the trail, not the address: "/settings/services" lies under "/tools".
test.each([
  ['/settings/booking-rules', '/settings'],
  ['/settings/services', '/tools'],
  ['/news/item', '/news'],
  ['/customers/5', '/customers'],
  ['/support', '/home'],
  // The level above these is no page.
  ['/appointments/pending', '/home'],
  ['/setup/business-type', '/home'],
  ['/settings/automations/12/runs', '/settings/automations'],
])('above %s lies %s', (path, parent) => expect(parentOf(path, true)).toBe(parent))

// For anyone else the surveys are passed over, and the search goes on up to "/tools".
test('above the reviews lie the surveys, which only their owner may open', () => {
  expect([true, false].map((isOwner) => parentOf('/tools/surveys/reviews', isOwner))).toEqual([
    '/tools/surveys',
    '/tools',
  ])
})
