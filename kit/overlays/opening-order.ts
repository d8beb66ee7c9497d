import { useMemo } from 'react'

let openings = 0

/**
 * A number that grows with every opening, 0 while closed. It is taken while drawing, because parents draw
 * before their children but run their effects after them.
 */
export function useOpeningOrder(open: boolean) {
  return useMemo(() => (open ? ++openings : 0), [open])
}
