import type { ReactNode } from 'react'
import { useBottomBarHeight } from './bottom-bars'

/**
 * Around content that goes on after the form of a floating bar. The bar's own spacer would be a hole in the middle
 * of it, so the room is kept at the end instead.
 */
export function BarRoomAtEnd({ children }: { children: ReactNode }) {
  const height = useBottomBarHeight()
  return (
    <div className="contents **:data-[slot=bar-spacer]:hidden">
      {children}
      {height > 0 && <div aria-hidden className="shrink-0" style={{ height }} />}
    </div>
  )
}
