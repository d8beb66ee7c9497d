/*
 * Checks where a scroller leaves the view, by calling it as a host would and then reading the
 * scroll top, the marks and the stores. Layout is simulated: positions are computed from the
 * inline heights of the column's children, so changing a height or the order of children changes
 * the geometry. A simulated scroll runs the scroller's sync at once, which lets scroll positions
 * be checked without waiting.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { createScroller, type ScrollerOptions } from './scroller'

const VIEW_HEIGHT = 300
const DEFAULTS: ScrollerOptions = {
  autoScroll: false,
  defaultScrollPosition: 'end',
  scrollEdgeThreshold: 8,
  scrollPreviousItemPeek: 64,
  scrollMargin: 0,
}

/** A column of 100 px items in a 300 px viewport, laid out by hand: the test's document measures nothing. */
function openColumn(count: number, options: Partial<ScrollerOptions> = {}) {
  const scroller = createScroller({ ...DEFAULTS, ...options })
  const box = () => document.createElement('div')
  const viewport = document.body.appendChild(box())
  const content = viewport.appendChild(box())
  const spacer = content.appendChild(box())
  const heightOf = (elements: Element[]) =>
    elements.reduce((sum, element) => sum + (Number.parseFloat((element as HTMLElement).style.height) || 0), 0)

  Object.defineProperties(viewport, {
    clientHeight: { value: VIEW_HEIGHT },
    scrollHeight: { get: () => Math.max(VIEW_HEIGHT, heightOf([...content.children])) },
    getBoundingClientRect: { value: () => new DOMRect(0, 0, 0, VIEW_HEIGHT) },
    scrollTo: { value: ({ top }: { top: number }) => scrollTo(top) },
  })
  // Stands in for both the browser's clamping at the far end and the scroll event that follows a
  // movement.
  function scrollTo(top: number) {
    viewport.scrollTop = Math.min(top, viewport.scrollHeight - VIEW_HEIGHT)
    scroller.syncAfterScroll()
  }
  function item(id: string, isAnchor = false) {
    const element = box()
    element.style.height = '100px'
    Object.assign(element.dataset, { messageId: id, scrollAnchor: String(isAnchor) })
    // Computed at each call, so it follows the scroll top and any siblings inserted before the
    // item.
    element.getBoundingClientRect = () => {
      const all = [...content.children]
      return new DOMRect(0, heightOf(all.slice(0, all.indexOf(element))) - viewport.scrollTop, 0, heightOf([element]))
    }
    scroller.registerMessage(id, element)
    return element
  }
  function append(...items: HTMLElement[]) {
    // The spacer has to stay the last child, or the content height would count it as an item.
    spacer.before(...items)
    scroller.handleContentChange()
  }

  scroller.setViewport(viewport)
  scroller.setContent(content)
  scroller.setSpacer(spacer)
  append(...Array.from({ length: count }, (_, index) => item(`m${index}`)))
  scroller.open()
  onTestFinished(() => {
    scroller.close()
    viewport.remove()
  })
  return { scroller, viewport, content, spacer, item, append, scrollTo }
}

test('the view opens at its end, and reports more below only beyond the threshold', () => {
  const { scroller, viewport, scrollTo } = openColumn(10)
  expect([viewport.scrollTop, viewport.hasAttribute('data-pending-scroll')]).toEqual([700, false])
  // 1000 - 696 - 300 leaves 4 px below, within the threshold of 8; at 691 it is 9 px.
  scrollTo(696)
  expect(viewport.dataset.scrollable).toBe('start')
  scrollTo(691)
  expect(scroller.edgeStore.getSnapshot()).toEqual({ start: true, end: true })
})

// Each jump starts from 700. Centring m2 gives 200 - (300 - 100) / 2 = 100; m8 spans 800 to 900,
// already inside 700 to 1000, so 'nearest' does not move.
test.each([
  ['m2', 'start', 200],
  ['m2', 'center', 100],
  ['m4', 'end', 200],
  ['m8', 'nearest', 700],
  ['m2', 'nearest', 200],
] as const)('%s aligned %s stands at %i', (id, align, top) => {
  const { scroller, viewport } = openColumn(10)
  scroller.scrollToMessage(id, { align })
  expect(viewport.scrollTop).toBe(top)
})

test('the spacer lets the last message reach the top, until the next scroll to the end', () => {
  const { scroller, viewport, spacer } = openColumn(10)
  scroller.scrollToMessage('m9')
  // Showing m9 at the top needs 900 + 300 px of height where the items give 1000, hence 200 px of
  // spacer.
  expect([viewport.scrollTop, spacer.style.height]).toEqual([900, '200px'])
  scroller.scrollToEnd()
  expect([viewport.scrollTop, spacer.hidden]).toEqual([700, true])
})

test('a jump asked of an empty view waits for its message; of a filled one it is refused', () => {
  const { scroller, viewport, item, append } = openColumn(0)
  expect(scroller.scrollToMessage('b')).toBe(true)
  append(...[...'abcdef'].map((id) => item(id)))
  expect([viewport.scrollTop, scroller.scrollToMessage('z')]).toEqual([100, false])
})

test('older items leave the visible ones where they are', () => {
  const { scroller, viewport, content, item, scrollTo } = openColumn(10)
  scrollTo(250)
  content.prepend(item('old1'), item('old2'))
  scroller.handleContentChange()
  // m2 stood 50 px above the top edge and now stands 150 px below it, so 200 is added to 250.
  expect(viewport.scrollTop).toBe(450)
})

test('following stops when the user scrolls away, and resumes at the end', () => {
  const { scroller, viewport, item, append, scrollTo } = openColumn(10, { autoScroll: true })
  append(item('a'))
  expect(viewport.scrollTop).toBe(800)
  // The append above has just started the automatic-scroll timer, and while it runs moving up does
  // not end the following. The intent ends it directly.
  scroller.userScrollIntent()
  scrollTo(500)
  append(item('b'))
  expect(viewport.scrollTop).toBe(500)
  scrollTo(900)
  append(item('c'))
  expect(viewport.scrollTop).toBe(1000)
})

test('a new anchor is held under the top edge until its reply has filled the view', () => {
  const { scroller, viewport, item, append } = openColumn(10, { autoScroll: true })
  const reply = item('reply')
  append(item('question', true), reply)
  const tops = [120, 400].map((height) => {
    reply.style.height = `${height}px`
    scroller.handleResize()
    return viewport.scrollTop
  })
  // The question starts at 1000 and keeps 64 px of peek, giving 936. A reply of 120 px still needs
  // a spacer of 936 + 300 - 1220 = 16; at 400 px none is needed, and the end, 1500 - 300, takes
  // over.
  expect(tops).toEqual([936, 1200])
})

test('visibility is tracked only for a subscriber', async () => {
  vi.stubGlobal('IntersectionObserver', undefined)
  const { scroller, content, scrollTo } = openColumn(10)
  const { visibilityStore: store, observeVisibility, unobserveVisibility } = scroller
  content.children[1]!.setAttribute('data-scroll-anchor', 'true')
  scrollTo(250)
  const leave = store.subscribe(() => {}, observeVisibility, unobserveVisibility)
  // The reading line lies 64 px below the top edge: m2 ends at 50 and is out, m3 ends at 150 and
  // is in. m1 is off screen but is the last anchor above the line.
  await expect.poll(store.getSnapshot).toEqual({ currentAnchorId: 'm1', visibleMessageIds: ['m3', 'm4', 'm5'] })
  leave()
  expect(store.getSnapshot().visibleMessageIds).toEqual([])
})
