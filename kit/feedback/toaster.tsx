import { type ComponentType, useEffect, useState } from 'react'
import type { ToasterProps } from 'sonner'
import { requestToaster, useToasterWanted } from '@/core/toast'

const FIRST_INPUTS = ['pointerdown', 'keydown']

/**
 * The page's one place for toasts. Sonner is too heavy for the first paint: it is fetched on
 * `requestToaster` or at the first tap or key, and then shows the toasts that were waiting.
 */
export function Toaster(props: ToasterProps) {
  const wanted = useToasterWanted()
  const [Host, setHost] = useState<ComponentType<ToasterProps>>()

  useEffect(() => {
    if (wanted) {
      import('./toast-host').then(
        ({ ToastHost }) => setHost(() => ToastHost),
        // The page is worth more than its toasts; the next input tries again.
        () => useToasterWanted.setState(false),
      )
      return
    }
    for (const type of FIRST_INPUTS) window.addEventListener(type, requestToaster, true)
    return () => {
      for (const type of FIRST_INPUTS) window.removeEventListener(type, requestToaster, true)
    }
  }, [wanted])

  return Host ? <Host {...props} /> : null
}
