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
  const [round, setRound] = useState(0)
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
  }, [workspaceId, slug, isAsked, round])

  const shown = known?.slug === slug ? known : UNDECIDED
  return {
    ...(isOwn ? { ...UNDECIDED, isAvailable: true } : shown),
    /** After a refused save: somebody else may have taken the slug since. */
    checkAgain: () => setRound(round + 1),
  }
}
