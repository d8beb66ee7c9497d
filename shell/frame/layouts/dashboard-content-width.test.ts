/*
 * Checks the width for paths that lie under one another yet differ, such as `/shop` and
 * `/shop/checkout`, where a looser match would go wrong.
 */
import { expect, test } from 'vitest'
import { dashboardContentWidth } from './dashboard-content-width'

test.each([
  ['/calendar', 'full'],
  ['/assistant/abc', 'full'],
  ['/assistant/knowledge', 'narrow'],
  ['/settings/workspace-online/theme', 'full'],
  ['/shop', 'wide'],
  ['/shop/checkout', 'narrow'],
  ['/customers/5', 'wide-on-desktop'],
  ['/customers/import', 'narrow'],
])('%s is %s', (path, width) => expect(dashboardContentWidth(path)).toBe(width))
