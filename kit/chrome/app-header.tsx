/*
 * Renders the bar at the top of a page in one of three layouts. The variant decides which props
 * count: `onBack` is used only by "child", `leading` only by "root", `onClose` and `progress` only
 * by "flow", while `actions` can appear in all three. A back or close button without a handler is
 * not drawn. The title, or an empty filler in its place, takes the free width and so pushes what
 * follows to the end of the row.
 */
import { ArrowRight, X } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { Progress } from '@/kit/feedback/progress'
import { cn } from '@/kit/foundation/cn'
import { HeaderIconButton } from './header-icon-button'

const APP_HEADER_COPY = {
  back: 'بازگشت',
  close: 'بستن',
  // The numbers go in as they are, in Latin digits: 2 and 5 give "قدم 2 از 5".
  step: (step: number, total: number) => `قدم ${step} از ${total}`,
}

/** The ground of every bar at the top of a page. */
export const stickyBarClassName =
  'sticky top-[var(--connection-banner-offset,0px)] z-40 border-b bg-canvas/90 backdrop-blur-md'

export interface FlowProgress {
  /**
   * Counts from 1, the minimum given to the progress bar; a step equal to `total` fills it.
   */
  step: number
  total: number
}

export interface AppHeaderProps extends Omit<ComponentProps<'header'>, 'title' | 'children'> {
  /** "child": back button and title; "root": `leading` in place of both; "flow": title, close button and progress. */
  variant?: 'child' | 'root' | 'flow'
  /**
   * Not drawn by "root", which keeps the filler there.
   */
  title?: ReactNode
  /** Fades the title out and keeps its place. */
  titleHidden?: boolean
  /**
   * Called without the click event, so a handler with optional parameters does not get the event
   * as its first one.
   */
  onBack?: () => void
  backLabel?: string
  onClose?: () => void
  leading?: ReactNode
  actions?: ReactNode
  progress?: FlowProgress
  /**
   * If false, the bar is positioned relatively and scrolls away with the page.
   */
  sticky?: boolean
  /** For the rows inside the bar, to limit their width. */
  contentClassName?: string
}

/**
 * The fill is a percentage, while the ARIA values are steps: step 2 of 5 fills 40% and is given as
 * 2 between 1 and 5. `Math.max(1, total)` avoids a division by zero when the total is 0.
 */
function FlowProgressBar({ step, total }: FlowProgress) {
  return (
    <Progress
      value={(step / Math.max(1, total)) * 100}
      aria-label={APP_HEADER_COPY.step(step, total)}
      aria-valuemin={1}
      aria-valuemax={total}
      aria-valuenow={step}
      className="h-1 bg-line *:bg-ink"
    />
  )
}

/**
 * `contentClassName` goes to the main row and to the progress row, so that a limit on the width
 * keeps their edges aligned. With large text the row may outgrow its fixed height and the title
 * may take two lines.
 */
export function AppHeader({
  variant = 'child',
  title,
  titleHidden,
  onBack,
  backLabel = APP_HEADER_COPY.back,
  onClose,
  leading,
  actions,
  progress,
  sticky = true,
  contentClassName,
  className,
  ...props
}: AppHeaderProps) {
  return (
    <header
      data-slot="app-header"
      data-variant={variant}
      className={cn(stickyBarClassName, !sticky && 'relative top-0', className)}
      {...props}
    >
      <div
        className={cn(
          'mx-auto flex h-12 w-full items-center gap-3 px-4 large-text:h-auto large-text:min-h-12',
          variant === 'root' && 'large-text:flex-wrap large-text:gap-y-2 large-text:py-2',
          contentClassName,
        )}
      >
        {variant === 'child' && onBack && (
          <HeaderIconButton aria-label={backLabel} onClick={() => onBack()}>
            <ArrowRight className="ltr:rotate-180" />
          </HeaderIconButton>
        )}
        {variant === 'root' && leading && <div className="flex min-w-0 items-center gap-2">{leading}</div>}
        {variant !== 'root' && title ? (
          <h1
            className={cn(
              'min-w-0 flex-1 truncate text-start text-headline text-ink transition-opacity',
              'large-text:line-clamp-2 large-text:whitespace-normal large-text:leading-normal',
              titleHidden && 'opacity-0',
            )}
          >
            {title}
          </h1>
        ) : (
          <div className="flex-1" />
        )}
        {actions && <div className="flex shrink-0 items-center gap-2 empty:hidden">{actions}</div>}
        {variant === 'flow' && onClose && (
          <HeaderIconButton aria-label={APP_HEADER_COPY.close} onClick={() => onClose()}>
            <X />
          </HeaderIconButton>
        )}
      </div>
      {variant === 'flow' && progress && (
        <div className={cn('mx-auto w-full px-4 pb-2', contentClassName)}>
          <FlowProgressBar {...progress} />
        </div>
      )}
    </header>
  )
}
