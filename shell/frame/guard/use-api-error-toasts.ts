import { useEffect } from 'react'
import { handleApiError } from '@/core/api/handle-api-error'

/** Tells of every refused write, also of one whose client does not report it. */
export function useApiErrorToasts() {
  useEffect(() => {
    const listening = new AbortController()
    const { signal } = listening
    window.addEventListener('api:error', ({ detail }) => detail.apiError && handleApiError(detail), { signal })
    return () => listening.abort()
  }, [])
}
