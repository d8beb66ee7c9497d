/*
 * Works out which messages are in view and which anchor was passed last, and publishes both
 * through a snapshot store. Calls to `sync` schedule a frame task that reads the items and sets
 * the snapshot, but only while someone listens. Between `start` and `stop` an IntersectionObserver
 * supplies visibility where the platform has one; otherwise the task compares rectangles.
 */
import { createFrameTask } from './frame-task'
import { isScrollAnchor, SCROLL_TOLERANCE } from './scroll-geometry'
import { createSnapshotStore } from './snapshot-store'

export interface MessageVisibility {
  /**
   * The last anchor whose top has reached the reading line, even if it is scrolled out of view;
   * null before the first.
   */
  currentAnchorId: string | null
  visibleMessageIds: string[]
}

const NOTHING_VISIBLE: MessageVisibility = { currentAnchorId: null, visibleMessageIds: [] }

/**
 * Every pass builds a new array, so comparing by reference would notify listeners each time.
 */
const isSameVisibility = (one: MessageVisibility, other: MessageVisibility) =>
  one.currentAnchorId === other.currentAnchorId &&
  one.visibleMessageIds.length === other.visibleMessageIds.length &&
  one.visibleMessageIds.every((id, index) => id === other.visibleMessageIds[index])

interface TrackedView {
  viewport(): HTMLElement | null
  items(): HTMLElement[]
  /** How far below the viewport's top edge reading begins. */
  readingLine(): number
}

/** Which messages are on screen, and under which anchor. Costs nothing while its store has no subscriber. */
export function createVisibilityTracker(view: TrackedView) {
  const store = createSnapshotStore(NOTHING_VISIBLE, isSameVisibility)
  const intersecting = new Set<Element>()
  let observer: IntersectionObserver | null = null

  const frame = createFrameTask(() => {
    const box = view.viewport()?.getBoundingClientRect()
    if (!box) return store.setSnapshot(NOTHING_VISIBLE)
    const line = box.top + view.readingLine()
    const isVisible = (item: HTMLElement) => {
      // An empty set here means that nothing intersects, so there is no falling back to rectangles
      // while an observer exists.
      if (observer) return intersecting.has(item)
      const { top, bottom } = item.getBoundingClientRect()
      return bottom > line && top < box.bottom
    }
    const messages = view.items().filter((item) => item.dataset.messageId)
    const passed = messages.filter(
      (item) => isScrollAnchor(item) && item.getBoundingClientRect().top <= line + SCROLL_TOLERANCE,
    )
    store.setSnapshot({
      currentAnchorId: passed.at(-1)?.dataset.messageId ?? null,
      visibleMessageIds: messages.filter(isVisible).flatMap((item) => item.dataset.messageId ?? []),
    })
  })

  function sync() {
    if (store.hasListeners()) frame.schedule()
  }

  function noteIntersections(entries: IntersectionObserverEntry[]) {
    // The observer reports changes only; the set carries over the items that are not among the
    // entries.
    for (const { target, isIntersecting } of entries) {
      if (isIntersecting) intersecting.add(target)
      else intersecting.delete(target)
    }
    sync()
  }

  return {
    store,
    sync,
    start(items: Iterable<HTMLElement>) {
      const root = view.viewport()
      if (root && !observer && typeof IntersectionObserver === 'function') {
        // Cuts the strip above the reading line off the observed area, for example "-64px 0px 0px
        // 0px". It is fixed until the next `stop` and `start`.
        const rootMargin = `${-view.readingLine()}px 0px 0px 0px`
        observer = new IntersectionObserver(noteIntersections, { root, rootMargin, threshold: [0, 0.01, 0.5, 1] })
        for (const item of items) observer.observe(item)
      }
      sync()
    },
    stop() {
      // Cancelled first, so that a scheduled pass cannot refill the snapshot after it is emptied.
      frame.cancel()
      observer?.disconnect()
      observer = null
      intersecting.clear()
      store.setSnapshot(NOTHING_VISIBLE)
    },
    add(item: HTMLElement) {
      observer?.observe(item)
      sync()
    },
    remove(item: HTMLElement) {
      observer?.unobserve(item)
      // An item no longer observed gets no leaving entry, so it is taken out by hand.
      intersecting.delete(item)
      sync()
    },
  }
}
