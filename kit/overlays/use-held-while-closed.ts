import { useLayoutEffect, useRef } from 'react'

/** While closed, the value from when it was last open: a sheet keeps its words as it slides away. */
export function useHeldWhileClosed<Value>(open: boolean, value: Value) {
  const held = useRef(value)
  useLayoutEffect(() => {
    if (open) held.current = value
  })
  return open ? value : held.current
}
