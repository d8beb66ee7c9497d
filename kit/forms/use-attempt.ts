import { useState } from 'react'
import { flushSync } from 'react-dom'

/** Keeps the faults of a draft unseen until it is first submitted; from then on they follow every edit. */
export function useAttempt<Errors extends object>(faults: Errors) {
  const [isAttempted, setAttempted] = useState(false)
  return {
    errors: (isAttempted ? faults : {}) as Partial<Errors>,
    /** For a submit handler. The first faulty field takes the focus: on a phone it may be out of sight. */
    passes(form: HTMLElement) {
      flushSync(() => setAttempted(true))
      if (!Object.values(faults).some(Boolean)) return true
      form.querySelector<HTMLElement>('[aria-invalid=true]')?.focus()
      return false
    },
    reset: () => setAttempted(false),
  }
}
