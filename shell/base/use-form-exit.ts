import { useEffect, useRef } from 'react'
import { useQuery, useRouter } from '@/core/router'
import { currentPlace, type Place, whenHistoryRests } from '@/core/router/history'
import { pathOf } from '@/core/router/resolve-page'
import { usePlace } from '@/core/router/route-context'
import { safePanelPath } from '@/core/safe-panel-path'
import { goBackOr } from './route-history'

/** A page that only replaces its query stays the same page. */
export const isSamePage = (a: Place, b: Place) => a.key === b.key && pathOf(a.address) === pathOf(b.address)

export function useIsMounted() {
  const isMounted = useRef(false)
  useEffect(() => {
    isMounted.current = true
    return () => {
      isMounted.current = false
    }
  }, [])
  return isMounted
}

/**
 * The way out of a form page. Given a path: to the address's `returnTo` when that lies inside the panel, else back,
 * else to that path. Given a function: wherever that navigates.
 *
 * A page stays drawn until the next one's code has arrived, so a save may end on a page that the user has already
 * left. A page that is no longer the address navigates nowhere.
 */
export function useFormExit<Args extends unknown[] = []>(way: string | ((...args: Args) => void)) {
  const router = useRouter()
  const returnTo = safePanelPath(useQuery().get('returnTo'))
  const page = usePlace()
  const isMounted = useIsMounted()
  const missed = useRef<{ page: Place; navigate: () => void }>(null)

  // Somebody who comes back before the next page was ever drawn would be left on a saved form that takes no input.
  useEffect(() => {
    const exit = missed.current
    missed.current = null
    if (exit && isSamePage(exit.page, page)) exit.navigate()
  }, [page])

  return (...args: Args) => {
    function navigate() {
      if (typeof way === 'function') way(...args)
      else if (returnTo) router.replace(returnTo)
      else goBackOr(router, way)
    }
    // A link that was just pressed may still be stepping over the entries of overlays.
    whenHistoryRests(() => {
      if (!isMounted.current) return
      if (isSamePage(page, currentPlace())) navigate()
      else missed.current = { page, navigate }
    })
  }
}
