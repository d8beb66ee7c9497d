import { useState } from 'react'
import { afterPaint } from './after-paint'

/**
 * For a press whose outcome takes a slow phone long to draw: what was pressed answers first, by being lit. Gives the id
 * of what is lit, and the function that lights it and goes on.
 */
export function useLitPress() {
  const [litId, light] = useState<string>()

  async function press(id: string, goOn: () => void) {
    if (litId !== undefined) return
    light(id)
    await afterPaint()
    light(undefined)
    goOn()
  }

  return [litId, press] as const
}
