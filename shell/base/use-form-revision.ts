import { useEffect, useState } from 'react'
import { businessChanges } from '@/core/business-changes'
import { hasDirtyGuard } from './leave-guards'

/**
 * A `key` for a form and its read, which start anew when the assistant has changed the business: a save from the old
 * copy would undo that. Unsaved input is never thrown away for it.
 */
export function useFormRevision() {
  const [revision, setRevision] = useState(0)
  useEffect(
    () =>
      businessChanges.add(() => {
        if (!hasDirtyGuard()) setRevision((count) => count + 1)
      }),
    [],
  )
  return revision
}
