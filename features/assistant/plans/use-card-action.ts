import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { planActionFailure } from '../model/plan-copy'
import type { PlanStatus } from '../model/plan-view'
import { isFocusLost } from '../thread/swap'

export type CardActionName = 'approve' | 'approve-without-own' | 'cancel' | 'undo' | 'retry' | 'skip'

export type CardAction = ReturnType<typeof useCardAction>

/** Runs one action of a card at a time. Its button usually goes with the phase, and the heading then takes the focus. */
export function useCardAction(status: PlanStatus, focusHeading: () => void) {
  const [busy, setBusy] = useState<CardActionName | null>(null)
  const [error, setError] = useState<string | null>(null)
  const owesFocus = useRef(false)

  const restoreFocus = useEffectEvent((_status: PlanStatus, _busy: CardActionName | null) => {
    if (!owesFocus.current || !isFocusLost()) return
    owesFocus.current = false
    focusHeading()
  })
  useEffect(() => restoreFocus(status, busy), [status, busy])

  async function run(name: CardActionName, act: () => unknown) {
    if (busy) return
    setBusy(name)
    setError(null)
    owesFocus.current = true
    try {
      await act()
    } catch (failure) {
      owesFocus.current = false
      setError(planActionFailure(failure))
    } finally {
      setBusy(null)
    }
  }

  return {
    busy,
    error,
    run,
    /** The props of an action's button: never `disabled`, which would drop the focus. */
    stateOf: (name: CardActionName) => ({ busy: busy === name, 'aria-disabled': busy !== null || undefined }),
  }
}
