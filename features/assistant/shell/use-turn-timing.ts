import { useEffect, useRef } from 'react'
import { track } from '@/core/telemetry/tracker'
import type { VorliMachineEvent } from '../model/status-machine'

const TURN_ENDS: VorliMachineEvent['type'][] = ['turn_finished', 'turn_failed', 'turn_stopped', 'reset']

/** Records how long people wait for an answer, and whether they leave first. Returns the listener for turn events. */
export function useTurnTiming(surface: string) {
  const waiting = useRef<{ since: number; gotText: boolean; isReported: boolean } | null>(null)

  useEffect(() => {
    function reportLeaving({ type }: Event) {
      const turn = waiting.current
      if (!turn || turn.isReported || (type !== 'pagehide' && document.visibilityState !== 'hidden')) return
      turn.isReported = true
      track('agent_left_while_waiting', { ms: Date.now() - turn.since, surface, gotText: turn.gotText })
    }
    // In the capture phase, to come before the tracker sends its last batch on the same events.
    const listening = new AbortController()
    const options = { capture: true, signal: listening.signal }
    window.addEventListener('pagehide', reportLeaving, options)
    window.addEventListener('visibilitychange', reportLeaving, options)
    return () => listening.abort()
  }, [surface])

  return ({ type }: VorliMachineEvent) => {
    const turn = waiting.current
    if (type === 'turn_started') {
      waiting.current = { since: Date.now(), gotText: false, isReported: false }
      track('agent_turn_sent', { surface })
    } else if (type === 'answer_delta' && turn && !turn.gotText) {
      turn.gotText = true
      track('agent_first_token', { ms: Date.now() - turn.since, surface })
    } else if (TURN_ENDS.includes(type)) {
      waiting.current = null
    }
  }
}
