import { type ReactNode, useEffect, useRef } from 'react'
import { cn } from '@/kit/foundation/cn'

export type StepMove = 'forward' | 'back'

// The curve is that of a spring that does not bounce.
const ENTRANCE =
  'transition-[opacity,translate] duration-350 ease-[linear(0,0.23_10%,0.54_20%,0.75_30%,0.91_45%,0.98_65%,1)] starting:opacity-0 motion-reduce:duration-150'

const ENTERS_FROM = {
  forward: 'motion-safe:starting:-translate-x-5',
  back: 'motion-safe:starting:translate-x-5',
} satisfies Record<StepMove, string>

interface StepBodyProps {
  title: string
  description: string
  /** How the step was reached; null for the one that the page opens with. */
  move: StepMove | null
  children: ReactNode
}

/** Enters when it is mounted: give each step its own key. */
export function StepBody({ title, description, move, children }: StepBodyProps) {
  const heading = useRef<HTMLHeadingElement>(null)
  useEffect(() => {
    if (!move) return
    heading.current?.focus({ preventScroll: true })
    window.scrollTo({ top: 0 })
  }, [move])

  return (
    <div className="-mx-4 overflow-x-clip px-4">
      <div className={cn('flex flex-col gap-5', move && [ENTRANCE, ENTERS_FROM[move]])}>
        <div className="flex flex-col gap-1">
          <h2 ref={heading} tabIndex={-1} className="text-ink text-title-2 outline-none">
            {title}
          </h2>
          <p className="text-body-sm text-ink-2">{description}</p>
        </div>
        {children}
      </div>
    </div>
  )
}
