import { useLayoutEffect, useRef, useState } from 'react'

/**
 * The same functions for the life of the component, each calling its newest version. For the props of what is
 * memoised beside a streaming answer; not for anything that is called while drawing.
 */
export function useSteadyHandlers<Handlers extends Record<string, (...values: never[]) => void>>(handlers: Handlers) {
  const newest = useRef(handlers)
  useLayoutEffect(() => {
    newest.current = handlers
  })
  const [steady] = useState(() =>
    Object.fromEntries(
      Object.keys(handlers).map((name) => [name, (...values: never[]) => newest.current[name]?.(...values)]),
    ),
  )
  return steady as Handlers
}
