/*
 * Draws a setup card with a counter and a progress bar above an ordered list of steps. The list
 * takes its steps as children and its counts as props, and the two are not compared, so the owner
 * must keep them in agreement. Which step is open is also the owner's state: a collapsed step only
 * reports the press.
 */
import { Check, ChevronDown } from 'lucide-react'
import type { ComponentProps, MouseEventHandler, ReactNode } from 'react'
import { Progress } from '@/kit/feedback/progress'
import { formatNumberFa } from '@/kit/format/numbers'
import { cn } from '@/kit/foundation/cn'

const CHECKLIST_COPY = {
  // Shows both counts as given, so 6 of 5 still reads as six of five while the bar stays full.
  counter: (done: number, total: number) => `${formatNumberFa(done)} از ${formatNumberFa(total)}`,
  progress: 'پیشرفت راه‌اندازی',
  done: ' (انجام شد)',
}

interface SetupChecklistProps extends Omit<ComponentProps<'section'>, 'title'> {
  eyebrow?: ReactNode
  title: ReactNode
  done: number
  total: number
}

export function SetupChecklist({ eyebrow, title, done, total, className, children, ...props }: SetupChecklistProps) {
  // Progress takes value as a percentage, while max and aria-valuenow count steps: 2 of 5 passes
  // value 40, max 5 and now 2. A total of 0 gives 0 instead of dividing by zero.
  return (
    <section
      data-slot="setup-checklist"
      className={cn('flex flex-col rounded-card bg-surface p-5 shadow-card', className)}
      {...props}
    >
      <div className="flex items-center justify-between gap-3 text-caption">
        <span className="font-bold text-brand-ink">{eyebrow}</span>
        <span className="nums-tabular shrink-0 font-normal text-ink-3">{CHECKLIST_COPY.counter(done, total)}</span>
      </div>
      <h2 className="mt-1 text-balance text-headline text-ink">{title}</h2>
      <Progress
        value={total > 0 ? (done / total) * 100 : 0}
        max={total}
        aria-label={CHECKLIST_COPY.progress}
        aria-valuenow={done}
        className="mt-3 h-1.5"
      />
      <ol className="mt-4 flex flex-col gap-2 empty:hidden">{children}</ol>
    </section>
  )
}

interface SetupChecklistItemProps {
  title: ReactNode
  done?: boolean
  /**
   * Ignored once done is true; an open step that is not done becomes the list's current step.
   */
  open?: boolean
  description?: ReactNode
  actions?: ReactNode
  /** A collapsed step was pressed; the list's owner then sets `open`. */
  onOpenChange?: MouseEventHandler<HTMLButtonElement>
  className?: string
}

const STEP_LINE_CLASS = 'flex min-h-12 items-center gap-2.5 px-3 py-2'

/**
 * Draws exactly one of three forms: done first, then open, then collapsed. Only the collapsed form
 * is a button, so pressing an open step's heading does not close it.
 */
export function SetupChecklistItem({
  title,
  done = false,
  open = false,
  description,
  actions,
  onOpenChange,
  className,
}: SetupChecklistItemProps) {
  // Shared by the open and collapsed forms, so the marker and title stay the same when a step
  // opens.
  const heading = (
    <>
      <span aria-hidden className="size-5.5 shrink-0 rounded-full border-[1.5px] border-ink-3 border-dashed" />
      <span className="min-w-0 flex-1 font-semibold text-body text-ink">{title}</span>
    </>
  )

  return (
    <li
      data-slot="setup-checklist-item"
      aria-current={open && !done ? 'step' : undefined}
      className={cn('rounded-xl bg-sunken', className)}
    >
      {done && (
        <div className={STEP_LINE_CLASS}>
          <span aria-hidden className="grid size-5.5 shrink-0 place-items-center rounded-full bg-action text-on-action">
            <Check className="size-3.5" strokeWidth={2.5} />
          </span>
          <span className="text-body-sm text-ink-2">
            {title}
            <span className="sr-only">{CHECKLIST_COPY.done}</span>
          </span>
        </div>
      )}
      {!done && open && (
        <>
          <div className={STEP_LINE_CLASS}>{heading}</div>
          <div className="-mt-1.5 flex flex-col gap-3 ps-11 pe-3 pb-3.5 empty:hidden">
            {description && <div className="text-body-sm text-ink-2">{description}</div>}
            {actions && <div className="flex flex-wrap items-center gap-2">{actions}</div>}
          </div>
        </>
      )}
      {!done && !open && (
        <button type="button" onClick={onOpenChange} className={cn(STEP_LINE_CLASS, 'w-full rounded-xl text-start')}>
          {heading}
          <ChevronDown aria-hidden className="size-4.5 text-ink-3 [--icon-stroke:2]" />
        </button>
      )}
    </li>
  )
}
