import { useEffect, useState } from 'react'
import { ANYTHING, noteChange } from '@/core/api/changes'
import { createListeners } from '@/core/listeners'
import { localStore } from '@/core/local-store'
import { hasDirtyGuard } from './leave-guards'

const RESTARTED_KEY = 'vorla.forms.restartedAt'
const restarts = createListeners()

/** After the assistant has changed the business. No other change, and no midnight, takes a form from its user. */
export function restartForms() {
  restarts.tell()
  localStore.set(RESTARTED_KEY, String(Date.now()))
}

// The browser tells only the other tabs.
window.addEventListener('storage', ({ key }) => {
  if (key !== RESTARTED_KEY) return
  noteChange(ANYTHING)
  restarts.tell()
})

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
