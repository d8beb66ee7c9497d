import { useEffect } from 'react'
import { createListeners } from './listeners'
import { useRead } from './use-read'

/** The selected business was changed from beside the open page, by the assistant. */
export const businessChanges = createListeners()

/** A `useRead` for a list or an overview, which follows such a change quietly. */
export const useLiveRead: typeof useRead = (read, ...args) => {
  const result = useRead(read, ...args)
  useEffect(() => businessChanges.add(result.refresh), [result.refresh])
  return result
}
