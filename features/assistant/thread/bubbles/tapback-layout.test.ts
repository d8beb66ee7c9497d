/*
 * Checks how tapbackLayout clamps against the edges of a 390 by 800 window. Each row's expected
 * numbers are, in order, the pill's top, the pill's left, the copy's top and the menu's top.
 */
import { expect, test } from 'vitest'
import { tapbackLayout } from './tapback-layout'

test.each([
  ['in the middle', { top: 300, left: 16, height: 100 }, [240, 16, 300, 408]],
  ['under the top edge', { top: 20, left: 0, height: 100 }, [12, 12, 72, 180]],
  ['at the right edge', { top: 300, left: 300, height: 100 }, [240, 142, 300, 408]],
  ['taller than the window', { top: -500, left: 16, height: 2000 }, [12, 16, 72, 736]],
  ['at the bottom edge', { top: 760, left: 16, height: 40 }, [700, 16, 760, 736]],
])('pill, copy and menu of a bubble %s stay on screen', (_, bubble, expected) => {
  // A fixed width of 80 completes the rect; right and bottom follow from it and the row.
  const rect = { ...bubble, width: 80, right: bubble.left + 80, bottom: bubble.top + bubble.height }
  const { pill, copy, menu } = tapbackLayout(rect, { width: 390, height: 800 })
  expect([pill.top, pill.left, copy.top, menu.top]).toEqual(expected)
})
