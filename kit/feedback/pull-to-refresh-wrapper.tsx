/*
 * Wraps a page so that pulling it down from the top opens a gap above it and asks for a refresh.
 * The hook owns the touch handling and reports a distance. Here that distance becomes the height
 * of the gap, the shift of the content and the turn of the ring. During a refresh the hook keeps
 * the distance, so the gap stays open around the spinner.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { Spinner } from './spinner'
import { type PullOptions, usePullToRefresh } from './use-pull-to-refresh'

const PULL_COPY = {
  pull: 'برای به‌روزرسانی پایین بکشید',
  release: 'رها کنید تا به‌روزرسانی شود',
  refreshing: 'در حال به‌روزرسانی…',
}

/**
 * `ref` and `style` are withheld because the touch listeners need the wrapper's own ref and the
 * pull its `top`; the props spread last would replace either.
 */
type PullToRefreshWrapperProps = Omit<ComponentProps<'div'>, 'ref' | 'style'> &
  Partial<PullOptions> &
  Pick<PullOptions, 'onRefresh'> & {
    /** For the gap that a pull opens, where the page does not begin on the canvas. */
    gapClassName?: string
  }

export function PullToRefreshWrapper({
  onRefresh,
  disabled = false,
  pullThreshold = 80,
  resistance = 0.5,
  gapClassName,
  className,
  children,
  ...props
}: PullToRefreshWrapperProps) {
  const { areaRef, distance, isTouching, isRefreshing } = usePullToRefresh({
    onRefresh,
    disabled,
    pullThreshold,
    resistance,
  })
  // Capped, so a longer pull opens no more room: at the defaults, 200px of travel gives a distance
  // of 100 but a gap of 80.
  const gap = Math.min(distance, pullThreshold)
  // Reaches exactly 1 where the hook accepts a release, which is when the words change; 100px of
  // travel gives 50 / 80 = 0.625.
  const progress = gap / pullThreshold

  return (
    <div
      ref={areaRef}
      data-slot="pull-to-refresh-wrapper"
      className={cn('relative size-full', !isTouching && 'transition-[top] duration-200 ease-out', className)}
      // Moved by `top`: a transform would tear every fixed bar inside off the edge of the screen.
      style={{ top: gap }}
      {...props}
    >
      <div
        className={cn(
          'pointer-events-none absolute inset-x-0 bottom-full',
          !isTouching && 'transition-[height] duration-200 ease-out',
          gapClassName,
        )}
        style={{ height: gap }}
      >
        {distance > 0 && (
          <div
            role="status"
            className="absolute inset-x-0 bottom-0 flex flex-col items-center gap-1 pb-3 text-ink-2 text-sm"
            style={{ opacity: progress }}
          >
            {isRefreshing ? (
              <Spinner size="lg" aria-hidden />
            ) : (
              <span
                className="size-6 rounded-full border-2 border-ink border-t-transparent transition-[rotate] duration-100 ease-out"
                style={{ rotate: `${360 * progress}deg` }}
              />
            )}
            {PULL_COPY[isRefreshing ? 'refreshing' : progress < 1 ? 'pull' : 'release']}
          </div>
        )}
      </div>
      {children}
    </div>
  )
}
