import type { Page } from 'playwright-core'

interface Point {
  x: number
  y: number
}

/** Puts a finger down and drags it; it stays down until `lift` is called. */
export async function dragFinger(page: Page, from: Point, to: Point, steps = 12) {
  const session = await page.context().newCDPSession(page)
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [from] })
  const moves = Array.from({ length: steps }, (_, step) => {
    const share = (step + 1) / steps
    return { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
  })
  const move = (point: Point) => session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [point] })
  // Moves sent together may arrive as one, and a drawer measures from the first that it sees.
  for (const point of moves.slice(0, 2)) await move(point)
  // Awaiting the rest would wait a frame for each and turn every swipe into a slow drag.
  await Promise.all(moves.slice(2).map(move))
  return { lift: () => session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }) }
}

export async function swipe(page: Page, from: Point, to: Point) {
  await (await dragFinger(page, from, to)).lift()
}
