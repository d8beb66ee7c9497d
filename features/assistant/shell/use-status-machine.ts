/*
 * Runs one reducer for a surface and derives its visible status from the machine's state. Effects
 * feed it what the surface does not report itself: whether actions are enabled, whether the
 * browser is online, and the end of the done state. Other events come from the caller through the
 * returned dispatch.
 */
import { useEffect, useMemo, useReducer } from 'react'
import { isBrowserOffline } from '@/core/api/connection-store'
import { deriveVorliStatus } from '../model/status'
import { createVorliMachine, VORLI_DONE_SETTLE_MS, vorliReducer } from '../model/status-machine'

/** One surface's status machine, which follows the connection and lets a finished plan settle by itself. */
export function useVorliMachine({ actionsEnabled }: { actionsEnabled: boolean }) {
  const [machine, dispatch] = useReducer(vorliReducer, undefined, () => createVorliMachine())
  const status = useMemo(() => deriveVorliStatus(machine), [machine])

  useEffect(() => dispatch({ type: 'capabilities', actionsEnabled }), [actionsEnabled])

  useEffect(() => {
    const listening = new AbortController()
    const tell = () => dispatch({ type: 'connection', online: !isBrowserOffline() })
    // Told once at the start too, because the browser's events report only later changes.
    tell()
    window.addEventListener('online', tell, listening)
    window.addEventListener('offline', tell, listening)
    return () => listening.abort()
  }, [])

  // A string, so the timer restarts when the plan or its status changes, but not on other changes
  // of the machine.
  const donePlan = status.state === 'done' ? `${machine.plan?.id}:${machine.plan?.status}` : null
  useEffect(() => {
    if (!donePlan) return
    const timer = setTimeout(dispatch, VORLI_DONE_SETTLE_MS, { type: 'settle' })
    return () => clearTimeout(timer)
  }, [donePlan])

  return { status, machine, dispatch }
}
