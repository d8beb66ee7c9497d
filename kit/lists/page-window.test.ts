/*
 * Pins the page window as joined text, from a gap on both sides to none.
 */
import { expect, test } from 'vitest'
import { pageWindow } from './page-window'

test.each([
  [4, 10, '1 … 3 4 5 … 10'],
  [1, 10, '1 2 … 10'],
  [5, 5, '1 … 4 5'],
  [3, 5, '1 2 3 4 5'],
  [1, 2, '1 2'],
])('page %i of %i reads %s', (page, pages, shown) => expect(pageWindow(page, pages).join(' ')).toBe(shown))
