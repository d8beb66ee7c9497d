/*
 * Shows the closing screen of a finished task: a check mark, a heading, what comes next and the
 * actions that lead on. The mark is hidden from screen readers, so `title` has to say by itself
 * what was done. It fades and grows in on first display, except for people who prefer reduced
 * motion.
 */
import { CheckIcon } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

/**
 * The native `title` is a string attribute; it is omitted so that `title` can be any content.
 */
interface DoneStateProps extends Omit<ComponentProps<'section'>, 'title' | 'children'> {
  title: ReactNode
  /** What happens now. */
  next?: ReactNode
  actions?: ReactNode
}

export function DoneState({ title, next, actions, className, ...props }: DoneStateProps) {
  return (
    <section
      data-slot="done-state"
      className={cn('wrap-anywhere flex flex-col items-center py-8 text-center', className)}
      {...props}
    >
      <div
        aria-hidden
        className="flex size-24 items-center justify-center rounded-full border-[1.5px] border-ink text-ink transition-[opacity,scale] duration-slow motion-safe:starting:scale-90 motion-safe:starting:opacity-0"
      >
        <CheckIcon strokeWidth={1.5} className="size-12" />
      </div>
      <h2 className="mt-6 text-balance text-ink text-title-1">{title}</h2>
      {next && <p className="mt-2 max-w-80 text-body text-ink-2">{next}</p>}
      {actions && <div className="mt-8 flex w-full flex-col gap-2">{actions}</div>}
    </section>
  )
}
