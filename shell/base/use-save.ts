import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { toastQuietFailure } from '@/core/api/toast-quiet-failure'
import { getErrorMessage } from '@/core/errors/error-message'

interface SaveOptions<Result> {
  /**
   * For a form that is left once it is saved; as a rule the function of `useFormExit`. The form stays `saved` and
   * busy, and this runs once, after its guard is down. Without it the form is `editing` again after a save.
   */
  onSaved?: (result: Result) => void
  /** A failure is told in place, as `failure`: in its own words, or else in these. */
  failureText?: string
  /** Tells of a failure in another way. With neither of the two, a failure is a toast. */
  onFailure?: (error: unknown) => void
}

type Progress<Result> = { stage: 'editing' | 'saving' } | { stage: 'saved'; result: Result }

/** The saves of one form or sheet, one at a time. */
export function useSave<Result = unknown>({ onSaved, failureText, onFailure }: SaveOptions<Result> = {}) {
  const [progress, setProgress] = useState<Progress<Result>>({ stage: 'editing' })
  const [failure, setFailure] = useState<string | null>(null)
  // A second submit may come before the form is drawn busy.
  const isTaken = useRef(false)

  const announce = useEffectEvent((result: Result) => onSaved?.(result))
  useEffect(() => {
    if (progress.stage === 'saved') announce(progress.result)
  }, [progress])

  function finish(next: Progress<Result>) {
    isTaken.current = next.stage === 'saved'
    setProgress(next)
  }

  /** Resolves to whether it saved. A `write` that has explained a refusal itself answers false. */
  async function save(write: () => Promise<Result | false>): Promise<boolean> {
    if (isTaken.current) return false
    isTaken.current = true
    setFailure(null)
    setProgress({ stage: 'saving' })
    try {
      const result = await write()
      finish(result !== false && onSaved ? { stage: 'saved', result } : { stage: 'editing' })
      return result !== false
    } catch (error) {
      finish({ stage: 'editing' })
      if (failureText) setFailure(getErrorMessage(error, failureText))
      if (onFailure) onFailure(error)
      else if (!failureText) toastQuietFailure(error)
      return false
    }
  }

  return { stage: progress.stage, busy: progress.stage !== 'editing', failure, setFailure, save }
}
