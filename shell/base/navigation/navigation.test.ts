/*
 * Runs the real menu items and catalog through the breadcrumb, the highlighting and the badge
 * text. The tables pair a path with the titles, hrefs or marked item expected for it, so a renamed
 * label or a moved page shows up here. Nothing is mocked.
 */
import { expect, test } from 'vitest'
import { getActiveNavHref, getHighlightedNavHref } from './active-nav-href'
import { buildBreadcrumb } from './breadcrumb'
import { formatBadgeCount } from './format-badge-count'
import { navigationItems } from './navigation-items'

/**
 * 24 hex digits, which the breadcrumb takes for a record id; the case that appends a 0 makes 25
 * and must keep its raw text.
 */
const HEX_ID = '65f1c2ab9d3e4f5a6b7c8d9e'

test.each([
  ['/', ['خانه']],
  ['/settings/services/new/', ['ابزارها', 'خدمات', 'خدمت جدید']],
  ['/settings/booking-rules/waitlist', ['ابزارها', 'فهرست انتظار']],
  ['/settings/booking-approval', ['ابزارها', 'تنظیمات', 'قوانین نوبت‌دهی', 'تأیید نوبت‌های آنلاین']],
  ['/settings/vorli', ['راهنما', 'تنظیمات راهنما']],
  [`/payments/invoices/${HEX_ID}`, ['ابزارها', 'پرداخت مشتری‌ها', 'جزئیات']],
  ['/orders/3F2504E0-4F89-41D3-9A0C-0305E82C3301/complete', ['ابزارها', 'نوبت‌ها', 'جزئیات', 'تکمیل و بستن']],
  [`/customers/${HEX_ID}0`, ['مشتری‌ها', `${HEX_ID}0`]],
  ['/customers/new?returnTo=/calendar#top', ['مشتری‌ها', 'مشتری جدید']],
  ['/appointments/pending', ['نوبت‌ها', 'نوبت‌های در انتظار تأیید']],
  ['/assistant/knowledge', ['راهنما', 'دانش مجموعه']],
  ['/assistant/42', ['راهنما', 'گفت‌وگو']],
  ['/support/new', ['درخواست‌های پشتیبانی', 'درخواست تازه']],
  ['/support/42', ['درخواست‌های پشتیبانی', 'درخواست پشتیبانی']],
  ['/reports', ['ابزارها']],
  ['/constructor/toString', ['constructor', 'toString']],
])('the trail of %s', (path, titles) => {
  expect(buildBreadcrumb(path, navigationItems).map(({ title }) => title)).toEqual(titles)
})

test.each([
  ['/payments/invoices/7', ['/tools', '/payments', '/payments/invoices/7']],
  ['/orders/deposit/reject/?id=7', ['/tools', '/orders', '/orders/deposit', '/orders/deposit/reject']],
  ['/reports', ['/tools']],
])('the crumbs of %s lead to pages', (path, hrefs) => {
  expect(buildBreadcrumb(path, navigationItems).map(({ href }) => href)).toEqual(hrefs)
})

// '/profile/edit' matches no prefix and reaches '/tools' through its breadcrumb; '/settingsx'
// makes sure that a prefix ends at a segment boundary.
test.each([
  ['/', '/home'],
  ['/calendar/', '/calendar'],
  ['/customers/7', '/customers'],
  ['/settings/vorli', '/assistant'],
  ['/profile/edit', '/tools'],
  ['/settingsx', null],
  ['/appointments/pending', null],
  ['', null],
])('%s highlights %s', (path, href) => expect(getHighlightedNavHref(path, navigationItems)).toBe(href))

test('a preferred item that does not exist leaves the choice to the prefixes', () => {
  expect(getActiveNavHref('/settle', navigationItems, '/nowhere')).toBe('/tools')
})

// The limit is tested before the fraction is cut: 9.5 is above 9 and gives the capped text, while
// 3.7 becomes 3.
test.each([
  [0, null],
  [Number.NaN, null],
  [Number.POSITIVE_INFINITY, null],
  [3.7, '۳'],
  [9, '۹'],
  [9.5, '۹+'],
])('a badge counts %d as %s', (count, text) => expect(formatBadgeCount(count)).toBe(text))
