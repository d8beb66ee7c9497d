import type { Ref, RefCallback } from 'react'

function attach<T>(ref: Ref<T> | undefined, element: T | null) {
  if (typeof ref === 'function') return ref(element)
  if (ref) ref.current = element
}

/** One ref that hands the element to all of the given ones. Memoise it, or they are detached on every render. */
export function mergeRefs<T>(...refs: (Ref<T> | undefined)[]): RefCallback<T> {
  return (element) => {
    const cleanups = refs.map((ref) => {
      const cleanup = attach(ref, element)
      return typeof cleanup === 'function' ? cleanup : () => attach(ref, null)
    })
    return () => {
      for (const cleanup of cleanups) cleanup()
    }
  }
}
