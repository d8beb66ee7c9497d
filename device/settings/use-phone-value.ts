import { useEffect, useState } from 'react'

/**
 * A value that the phone keeps: undefined until it is read, and when it cannot be. It is read again whenever the page
 * comes back into view, since it may have been changed in the phone's own settings. `read` must keep its identity.
 */
export function usePhoneValue<Value>(read: () => Promise<Value>) {
  const [value, setValue] = useState<Value>()

  useEffect(() => {
    const refresh = () => read().then(setValue, () => setValue(undefined))
    const refreshIfVisible = () => document.hidden || refresh()
    refresh()
    document.addEventListener('visibilitychange', refreshIfVisible)
    return () => document.removeEventListener('visibilitychange', refreshIfVisible)
  }, [read])

  return [value, setValue] as const
}
