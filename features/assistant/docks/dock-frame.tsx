// What the docks that ask the owner for something are drawn from.
import { type ComponentProps, type ReactNode, type RefObject, useEffect } from 'react'
import { cn } from '@/kit/foundation/cn'
import { Swap } from '../thread/swap'

const SLIDE_PX = 16

export const DOCK_SURFACE = 'rounded-card border border-line bg-surface'

/** Name it by `aria-labelledby`, with the id of its `DockHeading`. */
export function DockFrame({ className, ...props }: ComponentProps<'section'>) {
  return (
    <section
      data-slot="dock"
      className={cn(
        DOCK_SURFACE,
        'flex max-h-[70dvh] animate-fade-in flex-col gap-3 overflow-x-hidden overflow-y-auto overscroll-contain p-4 *:shrink-0',
        className,
      )}
      {...props}
    />
  )
}

export function DockHeading({ caption, className, ...props }: ComponentProps<'h2'> & { caption?: ReactNode }) {
  return (
    <div>
      {caption && <p className="text-caption text-ink-2">{caption}</p>}
      <h2 className={cn('text-headline', className)} {...props} />
    </div>
  )
}

interface DockSlideProps {
  step: string | number
  /** The step was reached by going back. */
  back?: boolean
  children: ReactNode
}

/** Right to left, the next step comes from the left. */
export function DockSlide({ step, back = false, children }: DockSlideProps) {
  const x = back ? SLIDE_PX : -SLIDE_PX
  return (
    <Swap swapKey={step} from={{ x }} to={{ x: -x }} seconds={0.3}>
      {children}
    </Swap>
  )
}

/** Focuses the first control that `selector` finds, a frame after `turn` has changed; null leaves the focus alone. */
export function useDockFocus(dock: RefObject<HTMLElement | null>, turn: unknown, selector = 'button:enabled') {
  useEffect(() => {
    if (turn === null) return
    const frame = requestAnimationFrame(() => {
      const controls = [...(dock.current?.querySelectorAll<HTMLElement>(selector) ?? [])]
      controls.find((control) => !control.closest('[inert]'))?.focus({ preventScroll: true })
    })
    return () => cancelAnimationFrame(frame)
  }, [dock, turn, selector])
}
