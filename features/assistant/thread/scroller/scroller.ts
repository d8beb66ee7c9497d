// The scrolling of a chat view, kept outside React: a scroll redraws nothing but the subscribers of its stores.
import { createFrameTask } from './frame-task'
import {
  alignedScrollTop,
  contentItems,
  firstVisibleItem,
  isScrollAnchor,
  pixelsOf,
  SCROLL_TOLERANCE,
  type ScrollAlign,
  scrollContentHeight,
  scrollOffset,
  viewportDistance,
} from './scroll-geometry'
import { createSnapshotStore } from './snapshot-store'
import { createVisibilityTracker } from './visibility-tracker'

export interface ScrollerOptions {
  /** Follow the bottom while the content grows. */
  autoScroll: boolean
  /** Where the view opens; null leaves it alone. */
  defaultScrollPosition: 'end' | 'last-anchor' | 'start' | null
  /**
   * In pixels; an edge is reported only when the distance to it is greater than this.
   */
  scrollEdgeThreshold: number
  /** How much of the item before an anchored message stays in view. */
  scrollPreviousItemPeek: number
  /**
   * Extra distance kept from the edge that an element is aligned to. A jump's own `scrollMargin`
   * replaces it.
   */
  scrollMargin: number
  /** For an owner that moves the view itself, so that it can do so before the edges are judged. */
  onBeforeMeasure?: () => void
}

interface JumpOptions {
  align?: ScrollAlign
  behavior?: ScrollBehavior
  scrollMargin?: number
}

/**
 * Only 'free-scrolling' turns into following when the end is reached. An anchored or jumped-to
 * view keeps its mode until another scroll command or the user's intent changes it.
 */
type ScrollMode = 'following-bottom' | 'free-scrolling' | 'anchored-to-message' | 'settling-jump'

/**
 * Counted from the latest automatic scroll: for this long, upward movement is not taken as leaving
 * the bottom.
 */
const AUTOSCROLL_REST_MS = 180
const NO_EDGES = { start: false, end: false }

export type Scroller = ReturnType<typeof createScroller>

/**
 * Holds all state of one view in this closure. The elements arrive through setters and may be null
 * at any time, so each operation checks for them. Content changes, resizes and scrolls each enter
 * through their own method; these choose a position, `scrollToTop` carries it out, and `commit`
 * then derives mode, edges and marks from where the view really stands.
 */
export function createScroller(firstOptions: ScrollerOptions) {
  let options = firstOptions
  let root: HTMLElement | null = null
  let viewport: HTMLElement | null = null
  let content: HTMLElement | null = null
  let spacer: HTMLElement | null = null
  const messages = new Map<string, HTMLElement>()

  const restingMode = (): ScrollMode => (options.autoScroll ? 'following-bottom' : 'free-scrolling')
  let mode = restingMode()
  let anchored: HTMLElement | null = null
  let pendingJump: { messageId: string; jump: JumpOptions } | null = null
  // The item whose place on screen is kept when older ones are inserted above it, with its last
  // known distance from the viewport's top edge.
  let prependReference: { element: HTMLElement; distance: number } | null = null
  let preservesOnPrepend = true
  let known: { count: number; first?: HTMLElement } = { count: 0 }
  // Keyed by element, not by message id: a new element for the same message counts as unhandled.
  const handledAnchors = new WeakSet<HTMLElement>()
  let lastScrollTop = 0
  let spacerHeight = 0
  let autoscrollTimer: ReturnType<typeof setTimeout> | undefined
  let isDefaultApplied = false

  const items = () => (content ? contentItems(content, spacer) : [])
  const naturalHeight = () => (content && viewport ? scrollContentHeight(content, spacer, viewport) : 0)
  const isFollowing = () => options.autoScroll && mode === 'following-bottom'

  const edgeStore = createSnapshotStore(NO_EDGES, (one, other) => one.start === other.start && one.end === other.end)
  // A view that opens below its top is marked pending until it has been placed, or until `open`
  // finds nothing to place.
  const opensBelow = options.defaultScrollPosition === 'end' || options.defaultScrollPosition === 'last-anchor'
  const pendingStore = createSnapshotStore(opensBelow, Object.is)
  const visibility = createVisibilityTracker({
    viewport: () => viewport,
    items,
    // Matches the height at which `anchorTo` puts a message, so that an anchored message counts as
    // the current anchor.
    readingLine: () => options.scrollMargin + options.scrollPreviousItemPeek,
  })
  const commitFrame = createFrameTask(commit)
  const syncFrame = createFrameTask(syncAfterScroll)
  const retryFrame = createFrameTask(() => {
    if (retryPendingJump()) takePrependReference()
  })

  function writeMarks() {
    const { start, end } = edgeStore.getSnapshot()
    const sides = [start && 'start', end && 'end'].filter(Boolean).join(' ')
    for (const element of [root, viewport]) {
      if (!sides) element?.removeAttribute('data-scrollable')
      else if (element?.dataset.scrollable !== sides) element?.setAttribute('data-scrollable', sides)
      element?.toggleAttribute('data-autoscrolling', autoscrollTimer !== undefined)
      element?.toggleAttribute('data-pending-scroll', pendingStore.getSnapshot())
    }
  }

  function measureEdges() {
    if (!viewport || !content) return NO_EDGES
    const { scrollTop, clientHeight } = viewport
    const threshold = options.scrollEdgeThreshold
    // The natural height leaves the spacer out, so empty room is not reported as more content:
    // with 1000 px of items, a 300 px view at 900 gives -200, hence no end.
    return { start: scrollTop > threshold, end: naturalHeight() - scrollTop - clientHeight > threshold }
  }

  // The owner's hook must run before the edges are measured, and the previous scroll top must be
  // compared before it is overwritten.
  function commit() {
    options.onBeforeMeasure?.()
    const { start, end } = measureEdges()
    const scrollTop = viewport?.scrollTop ?? 0
    const hasScrolledUp = scrollTop < lastScrollTop - SCROLL_TOLERANCE
    lastScrollTop = scrollTop

    // Following ends only on a real move upward. Content that grows while the scroll top stays put
    // also opens a distance to the end, but must not end it.
    if (options.autoScroll && !end && mode === 'free-scrolling') mode = 'following-bottom'
    else if (mode === 'following-bottom' && end && hasScrolledUp && !autoscrollTimer) mode = 'free-scrolling'

    // While following, the distance below is about to be closed, so it is not reported.
    edgeStore.setSnapshot({ start, end: end && mode !== 'following-bottom' })
    writeMarks()
  }

  // Each automatic scroll restarts the rest period. Only the first of a run commits here, to raise
  // the mark; the timer's commit lowers it and judges the mode again.
  function markAutoscrolling() {
    const wasRaised = autoscrollTimer !== undefined
    clearTimeout(autoscrollTimer)
    autoscrollTimer = setTimeout(() => {
      autoscrollTimer = undefined
      commit()
    }, AUTOSCROLL_REST_MS)
    if (!wasRaised) commit()
  }

  function scrollToTop(wanted: number, behavior: ScrollBehavior = 'auto', isAutomatic = false) {
    if (!viewport) return false
    const top = Math.max(0, wanted)
    // No scroll event can be relied on when the view hardly moves, so the state is committed here
    // at once.
    if (Math.abs(viewport.scrollTop - top) <= SCROLL_TOLERANCE) {
      viewport.scrollTop = top
      commit()
    } else {
      // Raised before the scroll, so that a commit caused by the movement already finds the timer
      // running.
      if (isAutomatic) markAutoscrolling()
      viewport.scrollTo({ top, behavior })
      commitFrame.schedule()
    }
    visibility.sync()
    return true
  }

  function setSpacerHeight(height: number) {
    // Rounded up, since a spacer short by a fraction would put the wanted top out of reach. The
    // number is kept even without a spacer element, as `handleResize` compares it.
    spacerHeight = Math.max(0, Math.ceil(height))
    if (!spacer || !content) return
    spacer.hidden = spacerHeight === 0
    spacer.style.height = `${spacerHeight}px`
    // The column's gap before the spacer must add nothing to it.
    spacer.style.marginTop = spacer.hidden ? '' : `${-pixelsOf(getComputedStyle(content).rowGap)}px`
  }

  function release(nextMode: ScrollMode) {
    setSpacerHeight(0)
    anchored = null
    mode = nextMode
  }

  function scrollToStart({ behavior }: Pick<JumpOptions, 'behavior'> = {}) {
    release('free-scrolling')
    return scrollToTop(0, behavior)
  }

  function scrollToEnd({ behavior }: Pick<JumpOptions, 'behavior'> = {}) {
    // The spacer must go before `scrollHeight` is read: with 1000 px of items and 200 px of spacer
    // the end would otherwise be 900 instead of 700.
    release(restingMode())
    return viewport ? scrollToTop(viewport.scrollHeight - viewport.clientHeight, behavior, true) : false
  }

  function scrollToElement(element: HTMLElement, jump: JumpOptions, { keepsPeek = false } = {}) {
    // A registered element may not be in the column yet; false then keeps a pending jump waiting.
    if (!viewport || !content?.contains(element)) return false
    const margin = (jump.scrollMargin ?? options.scrollMargin) + (keepsPeek ? options.scrollPreviousItemPeek : 0)
    const top = alignedScrollTop(element, { align: jump.align ?? 'start', margin, content, viewport })
    // The room has to exist before the scroll, or the browser would stop short. A negative result,
    // where the items suffice, becomes 0.
    setSpacerHeight(top + viewport.clientHeight - naturalHeight())
    prependReference = { element, distance: viewportDistance(element, viewport) }
    // Set before scrolling, because `scrollToTop` may commit at once and the commit depends on the
    // mode.
    mode = keepsPeek ? 'anchored-to-message' : 'settling-jump'
    anchored = keepsPeek ? element : null
    return scrollToTop(top, jump.behavior)
  }

  function anchorTo(element: HTMLElement) {
    handledAnchors.add(element)
    return scrollToElement(element, {}, { keepsPeek: true })
  }

  function clearPending() {
    pendingStore.setSnapshot(false)
    writeMarks()
  }

  function markDefaultApplied() {
    // An explicit jump sets this too, so the default position cannot override it when the items
    // arrive.
    isDefaultApplied = true
    clearPending()
  }

  // True means accepted, not arrived. An unknown id is refused once there are items; in an empty
  // view it waits, and a later call replaces the waiting one.
  function scrollToMessage(messageId: string, jump: JumpOptions = {}) {
    if (!messages.has(messageId) && items().length > 0) return false
    markDefaultApplied()
    pendingJump = { messageId, jump }
    retryPendingJump()
    return true
  }

  function retryPendingJump() {
    const element = pendingJump && messages.get(pendingJump.messageId)
    if (!pendingJump || !element || !scrollToElement(element, pendingJump.jump)) return false
    pendingJump = null
    return true
  }

  function scrollToLastAnchor(view: HTMLElement) {
    const anchor = items().filter(isScrollAnchor).at(-1)
    // The anchor is used only if what follows from its top exceeds one view. In a 300 px view, an
    // anchor at 1000 is used with 1500 px of content; with 1200 px the end shows it anyway.
    const needsAnchor = anchor && naturalHeight() - scrollOffset(anchor, view) > view.clientHeight
    return needsAnchor ? anchorTo(anchor) : scrollToEnd()
  }

  function applyDefaultPosition() {
    const position = options.defaultScrollPosition
    // An empty column leaves the default unapplied, so the first items to arrive still get it.
    if (isDefaultApplied || !position || !viewport || items().length === 0) return false
    if (position === 'end') scrollToEnd()
    else if (position === 'last-anchor') scrollToLastAnchor(viewport)
    else scrollToStart()
    markDefaultApplied()
    return true
  }

  function takePrependReference() {
    const element = viewport && firstVisibleItem(items(), viewport)
    prependReference = viewport && element ? { element, distance: viewportDistance(element, viewport) } : null
  }

  function restorePrependReference() {
    if (!viewport || !prependReference?.element.isConnected) return
    const shift = viewportDistance(prependReference.element, viewport) - prependReference.distance
    if (Math.abs(shift) <= SCROLL_TOLERANCE) return
    viewport.scrollTop += shift
    commitFrame.schedule()
    visibility.sync()
  }

  /** True when the change has decided where the view stands. */
  function placeAfterChange(all: HTMLElement[], before: typeof known) {
    // The order matters: a waiting jump outranks the default position, and both outrank keeping
    // the place or following.
    if (retryPendingJump()) return true
    if (before.count === 0) return applyDefaultPosition() || (options.autoScroll && all.length > 0 && scrollToEnd())
    // Must come before the search for new anchors, which takes everything past the old count as
    // new: after two items are put before ten, that would be the old last two.
    if (preservesOnPrepend && before.first && all.indexOf(before.first) > 0) {
      restorePrependReference()
      return true
    }
    const [newAnchor, secondNewAnchor] = all.slice(before.count).filter(isScrollAnchor)
    if (newAnchor) return secondNewAnchor && isFollowing() ? scrollToEnd() : anchorTo(newAnchor)
    // With the count unchanged an item may have been replaced, so an anchor not handled before is
    // treated as a new one.
    const swapped = all.length === before.count && all.find((item) => isScrollAnchor(item) && !handledAnchors.has(item))
    return swapped ? anchorTo(swapped) : isFollowing() && scrollToEnd()
  }

  function handleContentChange() {
    const all = items()
    const before = known
    known = { count: all.length, first: all[0] }
    if (placeAfterChange(all, before)) takePrependReference()
    // Measuring now would add a layout of the whole column to the task that changed it.
    else syncFrame.schedule()
  }

  function syncAfterScroll() {
    commit()
    visibility.sync()
    takePrependReference()
  }

  function handleResize() {
    // Read before `anchorTo`, which computes the spacer anew. Only the change from some room to
    // none hands the view over to the end.
    const hadRoomBelow = spacerHeight > 0
    if (isFollowing()) scrollToEnd()
    else if (mode === 'anchored-to-message' && anchored?.isConnected && anchorTo(anchored)) {
      // The reply has filled the room below its anchor; from here on its end is what matters.
      if (options.autoScroll && hadRoomBelow && spacerHeight === 0) scrollToEnd()
    } else {
      commitFrame.schedule()
      visibility.sync()
    }
  }

  return {
    edgeStore,
    pendingStore,
    visibilityStore: visibility.store,
    scrollToEnd,
    scrollToStart,
    scrollToMessage,
    handleContentChange,
    handleResize,
    observeVisibility: () => visibility.start(messages.values()),
    unobserveVisibility: visibility.stop,
    getViewport: () => viewport,

    syncAfterScroll,
    // The spacer stays, since removing it under the user's hand could move the view. At the end of
    // the content, `commit` resumes following.
    userScrollIntent() {
      mode = 'free-scrolling'
      anchored = null
    },

    setOptions(next: ScrollerOptions) {
      // The new position takes effect at the next `open`, or when an empty column gets its first
      // items.
      if (next.defaultScrollPosition !== options.defaultScrollPosition) isDefaultApplied = false
      options = next
    },
    setPreserveScrollOnPrepend(preserves: boolean) {
      preservesOnPrepend = preserves
    },
    setRoot(element: HTMLElement | null) {
      root = element
      writeMarks()
    },
    setViewport(element: HTMLElement | null) {
      viewport = element
      writeMarks()
    },
    setContent(element: HTMLElement | null) {
      content = element
    },
    setSpacer(element: HTMLElement | null) {
      spacer = element
    },
    /** Returns what takes the message off the register again. */
    registerMessage(messageId: string, element: HTMLElement) {
      messages.set(messageId, element)
      visibility.add(element)
      // The content change may already have passed without this message, so the jump is tried
      // again.
      if (pendingJump?.messageId === messageId) retryFrame.schedule()
      return () => {
        // A newer element may have registered under the same id; the old one's removal must not
        // take it off.
        if (messages.get(messageId) === element) messages.delete(messageId)
        visibility.remove(element)
      }
    },

    /** Once all elements are there, and for each new default position. An empty view has nothing to hide. */
    open() {
      applyDefaultPosition()
      clearPending()
    },
    close() {
      commitFrame.cancel()
      syncFrame.cancel()
      retryFrame.cancel()
      clearTimeout(autoscrollTimer)
      // `commit` and `writeMarks` read this variable as "scrolling automatically", and clearing
      // the timeout alone does not reset it.
      autoscrollTimer = undefined
      visibility.stop()
    },
  }
}
