import { useEffect, useState } from 'react'
import { workspaceOnlineApi } from '../workspace-online-api'
import { SLUG_MIN } from '../workspace-online-schemas'

const QUIET_MS = 500

interface Availability {
  /** Null while undecided. */
  isAvailable: boolean | null
  isChecking: boolean
  error: unknown
}

const UNDECIDED: Availability = { isAvailable: null, isChecking: false, error: null }

/** Asks the server once the typing rests. What is known holds only for the slug that it was asked for. */
export function useSlugAvailability(workspaceId: string | null, slug: string, currentSlug?: string | null) {
  const [known, setKnown] = useState<Availability & { slug: string }>()
  const isOwn = slug === currentSlug
  const isAsked = slug.length >= SLUG_MIN && !isOwn

  useEffect(() => {
    if (!workspaceId || !isAsked) return
    let isWanted = true
    const note = (facts: Partial<Availability>) => isWanted && setKnown({ ...UNDECIDED, ...facts, slug })
    const timer = setTimeout(() => {
      note({ isChecking: true })
      workspaceOnlineApi.checkSlug(workspaceId, slug).then(
        (isAvailable) => note({ isAvailable }),
        (error) => note({ error }),
      )
    }, QUIET_MS)
    return () => {
      isWanted = false
      clearTimeout(timer)
      setKnown(undefined)
    }
  }, [workspaceId, slug, isAsked])

  if (isOwn) return { ...UNDECIDED, isAvailable: true }
  return known?.slug === slug ? known : UNDECIDED
}
