import { type PointerEvent, type ReactNode, useEffect, useRef, useState } from 'react'
import { scrollBehavior } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { SWIPE_ROW_CLASSES } from '../swipe-row'

const MOSTLY_VISIBLE = 0.6

/** A mouse cannot swipe and the row has no scroll bar, so a click on the card that peeps in brings it. */
function revealUnderMouse({ pointerType, target, currentTarget }: PointerEvent<HTMLElement>) {
  if (pointerType !== 'mouse') return
  const card = [...currentTarget.children].find((child) => child.contains(target as Node))
  card?.scrollIntoView({ block: 'nearest', inline: 'start', behavior: scrollBehavior() })
}

/** Cards that are swiped, over a dot for each. */
export function CardRow({ label, children }: { label: string; children: ReactNode[] }) {
  const row = useRef<HTMLDivElement>(null)
  const [shown, setShown] = useState(0)

  useEffect(() => {
    if (!row.current || typeof IntersectionObserver === 'undefined') return
    const cards = [...row.current.children]
    const observer = new IntersectionObserver(
      (changes) => {
        const seen = changes.findLast(({ intersectionRatio }) => intersectionRatio >= MOSTLY_VISIBLE)
        if (seen) setShown(cards.indexOf(seen.target))
      },
      { root: row.current, threshold: [0, MOSTLY_VISIBLE, 1] },
    )
    for (const card of cards) observer.observe(card)
    return () => observer.disconnect()
  }, [])

  return (
    <section aria-label={label} className="flex flex-col gap-3">
      <div
        ref={row}
        onPointerUp={revealUnderMouse}
        // biome-ignore lint/a11y/noNoninteractiveTabindex: a card without a link is reached by the arrow keys only
        tabIndex={0}
        className={cn(SWIPE_ROW_CLASSES, 'focus-inset md:rounded-card')}
      >
        {children}
      </div>
      <div aria-hidden className="flex justify-center gap-1.5 lg:hidden">
        {[...children.keys()].map((place) => (
          <span
            key={place}
            className={cn(
              'h-1.5 rounded-full transition-all duration-base',
              place === shown ? 'w-4 bg-ink' : 'w-1.5 bg-line-strong',
            )}
          />
        ))}
      </div>
    </section>
  )
}
