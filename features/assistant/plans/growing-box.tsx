/*
 * Animates a box to the height of what it holds. The inner div keeps its natural height and is
 * observed; the outer one moves towards the measured number, or stays at auto when less motion is
 * wanted.
 */
import { m } from 'motion/react'
import { type ReactNode, useCallback, useState } from 'react'
import { ConversationMotion, useLessMotion } from '../thread/conversation-motion'
import { calmSpring } from '../thread/swap'

/** Follows the height of its content softly. It clips without scrolling, so that a sticky row inside still sticks. */
export function GrowingBox({ seconds, children }: { seconds: number; children: ReactNode }) {
  const lessMotion = useLessMotion()
  const [height, setHeight] = useState<number>()

  // Stable, so that renders do not attach a new observer. A height of 0 becomes undefined and
  // falls back to auto.
  const measure = useCallback((content: HTMLDivElement) => {
    const observer = new ResizeObserver(() => setHeight(content.offsetHeight || undefined))
    observer.observe(content)
    return () => observer.disconnect()
  }, [])

  return (
    <ConversationMotion>
      <m.div
        initial={false}
        animate={{ height: lessMotion ? 'auto' : (height ?? 'auto') }}
        transition={calmSpring(seconds)}
        className="overflow-y-clip"
      >
        <div ref={measure}>{children}</div>
      </m.div>
    </ConversationMotion>
  )
}
