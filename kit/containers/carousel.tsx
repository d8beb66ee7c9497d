/*
 * Builds a slider on Embla, which owns the scroll position. `Carousel` creates the Embla instance
 * and shares it through a context; `CarouselContent` attaches the viewport to it, and the two
 * buttons scroll it. Embla's events come back through `useSyncExternalStore`, so the buttons
 * follow swipes as well as presses. Content and buttons have to stand inside a `Carousel`.
 */
import useEmblaCarousel, { type UseEmblaCarouselType } from 'embla-carousel-react'
import { ChevronLeft, ChevronRight } from 'lucide-react'
import { type ComponentProps, createContext, type KeyboardEvent, use, useCallback, useSyncExternalStore } from 'react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { useDirection } from '@/kit/foundation/direction-provider'

const CAROUSEL_COPY = {
  carousel: 'اسلایدها',
  slide: 'اسلاید',
  previous: 'اسلاید قبلی',
  next: 'اسلاید بعدی',
}

interface CarouselControls {
  viewportRef: UseEmblaCarouselType[0]
  /**
   * Undefined until Embla has been set up on the viewport, hence the optional calls and the
   * `false` fallbacks below.
   */
  api: UseEmblaCarouselType[1]
  canScrollPrev: boolean
  canScrollNext: boolean
  scrollPrev: () => void
  scrollNext: () => void
}

const CarouselContext = createContext<CarouselControls | null>(null)

/**
 * Throws instead of returning null, so a part placed outside a `Carousel` fails at once with a
 * clear message.
 */
export function useCarousel() {
  const controls = use(CarouselContext)
  if (!controls) throw new Error('useCarousel needs a Carousel around it')
  return controls
}

interface CarouselProps extends ComponentProps<'section'> {
  'aria-label': string
  /**
   * Spread over the defaults one level deep: `breakpoints` given here replace the one for reduced
   * motion instead of adding to it.
   */
  options?: Parameters<typeof useEmblaCarousel>[0]
}

export function Carousel({ options, 'aria-label': label, className, onKeyDown, ...props }: CarouselProps) {
  const direction = useDirection()
  // Embla has to be told the direction. Where the user asks for reduced motion, the duration of 0
  // changes slides without an animation.
  const [viewportRef, api] = useEmblaCarousel({
    align: 'start',
    direction,
    breakpoints: { '(prefers-reduced-motion: reduce)': { duration: 0 } },
    ...options,
  })
  // `useSyncExternalStore` subscribes again whenever it gets a different function, so this one
  // changes only with `api`.
  const subscribe = useCallback(
    (notify: () => void) => {
      // `select` comes with a change of slide, `reInit` when Embla sets itself up again, after
      // which there may be more or less to scroll to.
      api?.on('select', notify).on('reInit', notify)
      return () => api?.off('select', notify).off('reInit', notify)
    },
    [api],
  )
  // The snapshots are booleans, so an event causes a render only if an answer changes: from the
  // second to the third of five full-width slides, both stay true.
  const canScrollPrev = useSyncExternalStore(subscribe, () => api?.canScrollPrev() ?? false)
  const canScrollNext = useSyncExternalStore(subscribe, () => api?.canScrollNext() ?? false)
  const scrollPrev = () => api?.scrollPrev()
  const scrollNext = () => api?.scrollNext()

  function scrollByArrowKey(event: KeyboardEvent<HTMLElement>) {
    // The caller's handler runs first and can stop the scrolling with `preventDefault()`.
    onKeyDown?.(event)
    if (event.defaultPrevented || (event.key !== 'ArrowLeft' && event.key !== 'ArrowRight')) return
    // In a text field the arrow keys have to go on moving the caret.
    if (event.target instanceof Element && event.target.matches('input, textarea')) return
    event.preventDefault()
    // In a right-to-left row the next slide lies on the left, so ArrowLeft moves on there and
    // ArrowRight goes back.
    if (event.key === (direction === 'rtl' ? 'ArrowLeft' : 'ArrowRight')) scrollNext()
    else scrollPrev()
  }

  return (
    <CarouselContext value={{ viewportRef, api, canScrollPrev, canScrollNext, scrollPrev, scrollNext }}>
      <section
        data-slot="carousel"
        aria-label={label}
        aria-roledescription={CAROUSEL_COPY.carousel}
        className={cn('relative', className)}
        onKeyDown={scrollByArrowKey}
        {...props}
      />
    </CarouselContext>
  )
}

/**
 * The gap between slides is each slide's start padding; the row's negative margin cancels it for
 * the first one, which so starts flush. `className` goes to the row, not to the viewport.
 */
export function CarouselContent({ className, ...props }: ComponentProps<'div'>) {
  const { viewportRef } = useCarousel()
  return (
    // The padding leaves room for the hairline and the focus ring of a card.
    <div ref={viewportRef} data-slot="carousel-content" className="-m-1 overflow-hidden p-1">
      <div className={cn('-ms-3 flex touch-pan-y touch-pinch-zoom', className)} {...props} />
    </div>
  )
}

/**
 * One slide fills the view unless the caller gives another basis, such as `basis-1/2` for two.
 */
export function CarouselItem({ className, ...props }: ComponentProps<'div'>) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: a slide is a group of content, not of form controls
    <div
      data-slot="carousel-item"
      role="group"
      aria-roledescription={CAROUSEL_COPY.slide}
      className={cn('min-w-0 shrink-0 basis-full ps-3', className)}
      {...props}
    />
  )
}

type CarouselButtonProps = ComponentProps<typeof Button>

/** At the end of the row it is only marked as disabled: a disabled button would drop the keyboard's focus. */
function CarouselButton({ className, ...props }: CarouselButtonProps) {
  return (
    <Button
      {...PRESSED_IN_A_ROW}
      type="button"
      variant="outline"
      size="icon"
      className={cn('aria-disabled:opacity-50', className)}
      {...props}
    />
  )
}

/**
 * The caller's props come last, so an `onClick` given here replaces the scrolling instead of
 * adding to it.
 */
export function CarouselPrevious(props: CarouselButtonProps) {
  const { canScrollPrev, scrollPrev } = useCarousel()
  return (
    <CarouselButton
      data-slot="carousel-previous"
      aria-label={CAROUSEL_COPY.previous}
      aria-disabled={!canScrollPrev}
      onClick={scrollPrev}
      {...props}
    >
      <ChevronLeft className="rtl:-scale-x-100" />
    </CarouselButton>
  )
}

/**
 * Marked as disabled until Embla is ready, since `canScrollNext` is false without an `api`.
 */
export function CarouselNext(props: CarouselButtonProps) {
  const { canScrollNext, scrollNext } = useCarousel()
  return (
    <CarouselButton
      data-slot="carousel-next"
      aria-label={CAROUSEL_COPY.next}
      aria-disabled={!canScrollNext}
      onClick={scrollNext}
      {...props}
    >
      <ChevronRight className="rtl:-scale-x-100" />
    </CarouselButton>
  )
}
