import { useEffect, useState } from 'react'
import { createListeners } from '@/core/listeners'
import { hasDirtyGuard } from './leave-guards'

const restarts = createListeners()

/** After the assistant has changed the business. No other change, and no midnight, takes a form from its user. */
export const restartForms = restarts.tell

/**
 * A `key` for a form and its read, which start anew when the assistant has changed the business: a save from the old
 * copy would undo that. Unsaved input is never thrown away for it.
 */
export function useFormRevision() {
  const [revision, setRevision] = useState(0)
  useEffect(
    () =>
      restarts.add(() => {
        if (!hasDirtyGuard()) setRevision((count) => count + 1)
      }),
    [],
  )
  return revision
}
