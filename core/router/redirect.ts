import { useEffect } from 'react'
import { currentPlace, replace } from './history'
import { usePlace } from './route-context'

/**
 * Sends the user on, once there is an address, without leaving a history entry that back would bounce off.
 * A page stays drawn until the next one's code is there: one that the user has left by then sends nobody anywhere.
 */
export function useRedirect(to: string | null) {
  const place = usePlace()
  useEffect(() => {
    if (to && place === currentPlace()) replace(to)
  }, [to, place])
}

export function Redirect({ to }: { to: string }) {
  useRedirect(to)
  return null
}
