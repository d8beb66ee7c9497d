import { useState } from 'react'
import { useChanges } from '@/core/use-changes'
import { hasDirtyGuard } from './leave-guards'

/**
 * A `key` for a form and its read, which start anew when the assistant has changed the business: a save from the old
 * copy would undo that. Unsaved input is never thrown away for it.
 */
export function useFormRevision() {
  const [revision, setRevision] = useState(0)
  useChanges([], () => {
    if (!hasDirtyGuard()) setRevision((count) => count + 1)
  })
  return revision
}
