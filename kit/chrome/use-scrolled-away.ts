import { type RefObject, useEffect, useState } from 'react'

/** Whether the element has left the viewport, whose top edge counts as `topMargin` pixels lower: under the top bar. */
export function useScrolledAway(ref: RefObject<Element | null>, topMargin = 48) {
  const [element, setElement] = useState<Element | null>(null)
  const [away, setAway] = useState(false)

  // After every render: a title often appears only once its record has loaded, and a ref tells nobody.
  useEffect(() => setElement(ref.current))

  useEffect(() => {
    if (!element || typeof IntersectionObserver === 'undefined') {
      setAway(false)
      return
    }
    // A quick scroll can bring several entries at once; the last is the present.
    const observer = new IntersectionObserver((entries) => setAway(!entries.at(-1)?.isIntersecting), {
      rootMargin: `-${topMargin}px 0px 0px 0px`,
      threshold: 0,
    })
    observer.observe(element)
    return () => observer.disconnect()
  }, [element, topMargin])

  return away
}
