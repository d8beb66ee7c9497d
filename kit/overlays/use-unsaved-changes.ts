import { useEffect } from 'react'
import { holdUnsavedInput } from '@/core/unsaved-input'

/** While `dirty`, the browser asks its own question before the tab is closed or reloaded. */
export function useUnsavedChanges(dirty: boolean) {
  useEffect(() => (dirty ? holdUnsavedInput() : undefined), [dirty])
}
