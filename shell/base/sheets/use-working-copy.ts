import { useState } from 'react'
import { sameJson } from '@/core/same-json'

/** What a sheet edits. It starts afresh from `stored` at every opening, and when `stored` changes. */
export function useWorkingCopy<T>(open: boolean, stored: T) {
  const [copy, setCopy] = useState(stored)
  const [source, setSource] = useState({ open, stored })
  const storedChanged = !sameJson(source.stored, stored)
  if (source.open !== open || storedChanged) {
    setSource({ open, stored })
    // Not at closing: the sheet would change its height while it slides away.
    if (open) setCopy(stored)
  }
  return [copy, setCopy] as const
}
