/*
 * Binds a scroller object, which holds the scroll logic outside React, to the elements of a
 * conversation. MessageScroller creates it and shares it by context; the root, viewport, content
 * and items hand it their elements through refs. From then on, size changes, added or removed
 * children, scroll events and user input are reported to it by observers and handlers. Its methods
 * are passed on as bare functions, so they must work without `this`.
 */
import {
  type ComponentProps,
  createContext,
  type ReactNode,
  use,
  useCallback,
  useLayoutEffect,
  useMemo,
  useState,
} from 'react'
import { cn } from '@/kit/foundation/cn'
import { mergeRefs } from '@/kit/foundation/merge-refs'
import { createFrameTask } from './frame-task'
import { SCROLL_KEYS } from './scroll-keys'
import { createScroller, type Scroller, type ScrollerOptions } from './scroller'

const ScrollerContext = createContext<Scroller | null>(null)

/**
 * Fails at once outside a MessageScroller, naming the hook or component that was used there.
 */
function useScrollerFor(user: string) {
  const scroller = use(ScrollerContext)
  if (!scroller) throw new Error(`${user} must be used within a MessageScroller.`)
  return scroller
}

export const useMessageScroller = () => useScrollerFor('useMessageScroller')

export function MessageScroller({
  autoScroll = false,
  defaultScrollPosition = 'end',
  scrollEdgeThreshold = 8,
  scrollPreviousItemPeek = 64,
  scrollMargin = 0,
  onBeforeMeasure,
  children,
}: Partial<ScrollerOptions> & { children: ReactNode }) {
  const options = {
    autoScroll,
    defaultScrollPosition,
    scrollEdgeThreshold,
    scrollPreviousItemPeek,
    scrollMargin,
    onBeforeMeasure,
  }
  // Created once and kept for the component's life; later options reach it through `setOptions`,
  // not through a new scroller.
  const [scroller] = useState(() => createScroller(options))

  // Without a dependency list this runs after each render, so the scroller has the latest
  // callbacks and numbers. It stands before `open` because effects run in the order they are
  // declared.
  useLayoutEffect(() => scroller.setOptions(options))
  // Refs and layout effects of the children come first, so elements mounted in the same commit are
  // already registered here. A changed default position opens it again.
  useLayoutEffect(() => scroller.open(), [scroller, defaultScrollPosition])
  // Nothing is called on mount: `close` itself is returned as the cleanup.
  useLayoutEffect(() => scroller.close, [scroller])

  return <ScrollerContext value={scroller}>{children}</ScrollerContext>
}

/** A ref that tells the scroller, at most once a frame, that its element has changed size. */
const resizesOf = (scroller: Scroller) => (element: HTMLElement | null) => {
  if (!element) return
  const frame = createFrameTask(scroller.handleResize)
  const observer = new ResizeObserver(frame.schedule)
  observer.observe(element)
  // React calls this when the element leaves. A frame may still be waiting then, and without the
  // cancel it would measure after the element has gone.
  return () => {
    observer.disconnect()
    frame.cancel()
  }
}

const childChangesOf = (scroller: Scroller) => (element: HTMLElement | null) => {
  if (!element) return
  const observer = new MutationObserver(scroller.handleContentChange)
  // Without `subtree` only direct children are watched; text growing inside a message is noticed
  // as a size change instead.
  observer.observe(element, { childList: true })
  // The viewport around it gets its ref later in the same commit.
  queueMicrotask(() => element.isConnected && scroller.handleContentChange())
  return () => observer.disconnect()
}

export function MessageScrollerRoot({ className, ref, ...props }: ComponentProps<'div'>) {
  const scroller = useMessageScroller()
  return (
    <div
      ref={useMemo(() => mergeRefs(ref, scroller.setRoot), [ref, scroller])}
      data-slot="message-scroller"
      className={cn('relative flex size-full min-h-0 flex-col overflow-clip', className)}
      {...props}
    />
  )
}

export function MessageScrollerViewport({
  'aria-label': label = 'Messages',
  role = 'region',
  tabIndex = 0,
  preserveScrollOnPrepend = true,
  onKeyDown,
  onScroll,
  onTouchMove,
  onWheel,
  className,
  ref,
  ...props
}: ComponentProps<'section'> & { preserveScrollOnPrepend?: boolean }) {
  const scroller = useMessageScroller()
  useLayoutEffect(
    () => scroller.setPreserveScrollOnPrepend(preserveScrollOnPrepend),
    [scroller, preserveScrollOnPrepend],
  )
  // The merged ref is memoised because a new function would make React detach and attach the
  // element on each render, rebuilding the observer. An inline `ref` from the caller defeats this.
  return (
    <section
      ref={useMemo(() => mergeRefs(ref, scroller.setViewport, resizesOf(scroller)), [ref, scroller])}
      data-slot="message-scroller-viewport"
      role={role}
      aria-label={label}
      tabIndex={tabIndex}
      onKeyDown={(event) => {
        // The scroller learns of the user's intent before the caller's handler runs, whereas for
        // scroll events the caller comes first.
        if (SCROLL_KEYS.has(event.key)) scroller.userScrollIntent()
        onKeyDown?.(event)
      }}
      onScroll={(event) => {
        onScroll?.(event)
        scroller.syncAfterScroll()
      }}
      onTouchMove={(event) => {
        scroller.userScrollIntent()
        onTouchMove?.(event)
      }}
      onWheel={(event) => {
        scroller.userScrollIntent()
        onWheel?.(event)
      }}
      className={cn(
        'focus-inset relative min-h-0 flex-1 overflow-y-auto overflow-x-hidden overscroll-contain [scrollbar-gutter:stable] [scrollbar-width:thin]',
        'data-pending-scroll:invisible data-autoscrolling:[scrollbar-color:transparent_transparent]',
        className,
      )}
      {...props}
    />
  )
}

export function MessageScrollerContent({
  role = 'log',
  spacerClassName,
  className,
  children,
  ref,
  ...props
}: ComponentProps<'div'> & { spacerClassName?: string }) {
  const scroller = useMessageScroller()
  // One element serves three listeners: registration, size and child list.
  const refs = useMemo(
    () => mergeRefs<HTMLDivElement>(ref, scroller.setContent, resizesOf(scroller), childChangesOf(scroller)),
    [ref, scroller],
  )
  return (
    <div
      ref={refs}
      data-slot="message-scroller-content"
      role={role}
      aria-relevant="additions"
      className={cn('flex min-h-full flex-col gap-8', className)}
      {...props}
    >
      {children}
      <div
        ref={scroller.setSpacer}
        data-message-scroller-spacer=""
        aria-hidden
        hidden
        className={cn('shrink-0', spacerClassName)}
      />
    </div>
  )
}

interface MessageScrollerItemProps extends ComponentProps<'div'> {
  /**
   * Without an id the item is drawn but not registered with the scroller.
   */
  messageId?: string
  /** A new anchor is held under the top edge while the content below it grows. */
  scrollAnchor?: boolean
}

export function MessageScrollerItem({
  messageId,
  scrollAnchor = false,
  className,
  ref,
  ...props
}: MessageScrollerItemProps) {
  const scroller = useScrollerFor('MessageScrollerItem')
  // A changed id makes a new callback, so React runs the ref again and the element is registered
  // under the new id.
  const register = useCallback(
    (element: HTMLDivElement | null) =>
      element && messageId ? scroller.registerMessage(messageId, element) : undefined,
    [scroller, messageId],
  )
  return (
    <div
      ref={useMemo(() => mergeRefs(ref, register), [ref, register])}
      data-slot="message-scroller-item"
      data-message-id={messageId}
      data-scroll-anchor={scrollAnchor}
      className={cn('min-w-0 shrink-0', className)}
      {...props}
    />
  )
}
