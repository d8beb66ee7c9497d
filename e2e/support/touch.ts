import type { Page } from 'playwright-core'

interface Point {
  x: number
  y: number
}

/** Puts a finger down and drags it; it stays down until `lift` is called. */
export async function dragFinger(page: Page, from: Point, to: Point, steps = 12) {
  const session = await page.context().newCDPSession(page)
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [from] })
  // Awaiting each move would wait a frame for it and turn every swipe into a slow drag.
  await Promise.all(
    Array.from({ length: steps }, (_, step) => {
      const share = (step + 1) / steps
      const point = { x: from.x + (to.x - from.x) * share, y: from.y + (to.y - from.y) * share }
      return session.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: [point] })
    }),
  )
  return { lift: () => session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] }) }
}

export async function swipe(page: Page, from: Point, to: Point) {
  await (await dragFinger(page, from, to)).lift()
}
