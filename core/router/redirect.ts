import { useEffect } from 'react'
import { replace } from './history'

/** Sends the user on without leaving a history entry that back would bounce off. */
export function Redirect({ to }: { to: string }) {
  useEffect(() => replace(to), [to])
  return null
}
