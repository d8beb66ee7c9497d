/*
 * A floating button that jumps to one end of the conversation. It subscribes to the scroller's
 * edge store for its own side: when that side is inactive the button fades out, slides towards its
 * edge and becomes inert. A click runs the caller's handler first and then the jump, which goes
 * through the scroller from the context, so the button has to be rendered inside a
 * MessageScroller.
 */
import { ArrowDownIcon } from 'lucide-react'
import { useSyncExternalStore } from 'react'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { scrollBehavior } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { useMessageScroller } from './message-scroller'

const JUMP_LABELS = { end: 'رفتن به آخر گفت‌وگو', start: 'رفتن به ابتدای گفت‌وگو' }

/**
 * Each place slides out towards its own edge; 'start' turns the down arrow round.
 */
const PLACES = {
  end: 'bottom-4 data-[active=false]:translate-y-full',
  start: 'top-4 data-[active=false]:-translate-y-full [&>svg]:rotate-180',
}

interface MessageScrollerButtonProps extends ButtonProps {
  direction?: keyof typeof JUMP_LABELS
  behavior?: ScrollBehavior
}

/** Shows itself while there is more to see on its side. With `asChild` the caller's element is the button. */
export function MessageScrollerButton({
  direction = 'end',
  behavior,
  variant = 'neutral',
  size = 'icon-sm',
  onClick,
  className,
  children,
  ...props
}: MessageScrollerButtonProps) {
  const { edgeStore, scrollToEnd, scrollToStart } = useMessageScroller()
  // The selected value is one side's flag, so a change on the other side alone does not draw this
  // button again.
  const isActive = useSyncExternalStore(edgeStore.subscribe, () => edgeStore.getSnapshot()[direction])
  const jump = direction === 'end' ? scrollToEnd : scrollToStart

  return (
    <Button
      type="button"
      variant={variant}
      size={size}
      data-slot="message-scroller-button"
      data-active={isActive}
      data-direction={direction}
      inert={!isActive}
      tabIndex={isActive ? undefined : -1}
      onClick={(click) => {
        if (!isActive) return
        onClick?.(click)
        // A caller can keep its own handler and cancel the jump with preventDefault().
        if (click.defaultPrevented) return
        // Focus is given up before the jump, since the button turns inert once its side has
        // nothing more to show.
        click.currentTarget.blur()
        jump({ behavior: behavior ?? scrollBehavior() })
      }}
      className={cn(
        'absolute inset-x-0 z-10 mx-auto shadow-overlay transition-[opacity,scale,translate]! motion-reduce:transition-opacity!',
        'data-[active=false]:pointer-events-none data-[active=false]:scale-95 data-[active=false]:opacity-0',
        PLACES[direction],
        className,
      )}
      {...props}
    >
      {children ?? (
        <>
          <ArrowDownIcon aria-hidden />
          <span className="sr-only">{JUMP_LABELS[direction]}</span>
        </>
      )}
    </Button>
  )
}
