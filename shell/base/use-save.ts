import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { EarlierStored } from '@/core/api/earlier-record'
import { takeFailure } from '@/core/api/handle-api-error'
import { type FailureWords, tellFailure } from '@/core/api/tell-failure'
import { getErrorMessage } from '@/core/errors/error-message'
import { isUnanswered } from '@/core/lost-answers'
import { currentPlace } from '@/core/router/history'
import { usePlace } from '@/core/router/route-context'
import { takeBackToast } from '@/core/toast'
import { toastEarlierStored } from './toast-earlier-stored'
import { isSamePage, useIsMounted } from './use-form-exit'

export interface SaveOptions<Result> {
  /** For a form that is left once it is saved. The form stays `saved` and busy, and this runs once. */
  onSaved?: (result: Result) => void
  /** For a form that draws the `failure` in place: the server's reason, or else this. */
  failureText?: FailureWords
  /** For a form that has no place for it. Without either, the toast gives the reason alone. */
  toastText?: FailureWords
  /** For a toast that something else shall take the place of. */
  toastId?: string
  /** Shows a failure in its own place, while the form is there; answers false for one that it leaves to the others. */
  explain?: (error: unknown) => boolean
  /** What else a failure calls for, such as reading again: perhaps only the answer was lost. */
  onFailure?: (error: unknown) => void
}

type Progress<Result> = { stage: 'editing' | 'saving' } | { stage: 'saved'; result: Result }

/**
 * The saves of one form or sheet, one at a time. A failure is always told: in place, or in a toast when the form has
 * been left meanwhile.
 */
export function useSave<Result = unknown>(options: SaveOptions<Result> = {}) {
  const [progress, setProgress] = useState<Progress<Result>>({ stage: 'editing' })
  const [failure, setFailure] = useState<string | null>(null)
  const [isUnsure, setUnsure] = useState(false)
  // A second submit may come before the form is drawn busy.
  const isTaken = useRef(false)
  const toldIn = useRef<string>(undefined)
  const hasGone = useHasGone()

  const announce = useEffectEvent((result: Result) => options.onSaved?.(result))
  useEffect(() => {
    if (progress.stage === 'saved') announce(progress.result)
  }, [progress])

  function finish(next: Progress<Result>) {
    isTaken.current = next.stage === 'saved'
    setProgress(next)
  }

  function tell(error: unknown) {
    const { failureText, toastText, toastId, explain } = options
    const isThere = !hasGone()
    if (isThere && explain?.(error)) return takeFailure(error)
    if (isThere && failureText) {
      takeFailure(error)
      return setFailure(typeof failureText === 'function' ? failureText(error) : getErrorMessage(error, failureText))
    }
    toldIn.current = tellFailure(error, failureText ?? toastText, toastId)
  }

  /** Resolves to whether it saved. A `write` that has explained a refusal itself answers false. */
  async function save(write: () => Promise<Result | false>): Promise<boolean> {
    if (isTaken.current) return false
    isTaken.current = true
    setFailure(null)
    setProgress({ stage: 'saving' })
    try {
      const result = await write().catch(goOnWithEarlier<Result>)
      setUnsure(false)
      const isSaved = result !== false
      if (isSaved && options.onSaved) {
        // Else the next page would still say that nothing was saved. On a page that stays, its toast may by now be that of
        // another failure, or of this very success.
        if (toldIn.current) void takeBackToast(toldIn.current)
        finish({ stage: 'saved', result })
      } else finish({ stage: 'editing' })
      return isSaved
    } catch (error) {
      if (isUnanswered(error)) setUnsure(true)
      finish({ stage: 'editing' })
      tell(error)
      options.onFailure?.(error)
      return false
    }
  }

  return {
    stage: progress.stage,
    busy: progress.stage !== 'editing',
    failure,
    setFailure,
    /** The last save got no answer and may have been stored, so the values from before it are a change as well. */
    isUnsure,
    save,
  }
}

/** What was corrected came too late, but there is a record: for the form that is a save. */
function goOnWithEarlier<Result>(error: unknown) {
  if (!(error instanceof EarlierStored)) throw error
  toastEarlierStored()
  return error.stored as Result
}

/** Whether the user has left: a page stays drawn until the next one's code is there. */
function useHasGone() {
  const place = usePlace()
  const isMounted = useIsMounted()
  return () => !isMounted.current || !isSamePage(place, currentPlace())
}
