import { useEffect, useState, useSyncExternalStore } from 'react'
import { currentPlace, onPlaceChange } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'
import { usePath } from '@/core/router/route-context'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'

const SHOWN_AFTER_MS = 250

const wantedPath = () => pathOf(currentPlace().address)

/** The old page stays until the next one's code is there. On a slow line this says that the tap was heard. */
export function PageProgress() {
  const drawn = usePath()
  const wanted = useSyncExternalStore(onPlaceChange, wantedPath)
  const [isLate, setLate] = useState(false)

  useEffect(() => {
    if (drawn === wanted) return
    const timer = setTimeout(setLate, SHOWN_AFTER_MS, true)
    return () => {
      clearTimeout(timer)
      setLate(false)
    }
  }, [drawn, wanted])

  return (
    <div role="status">
      {isLate && (
        <div data-slot="page-progress" className="fixed inset-x-0 top-0 z-50 h-0.75 animate-pulse bg-brand">
          <span className="sr-only">{FEEDBACK_COPY.loading}</span>
        </div>
      )}
    </div>
  )
}
