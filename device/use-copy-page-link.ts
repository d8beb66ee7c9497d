/*
 * Copies the page's address and reports the result for two seconds, after which the state returns
 * to idle.
 */
import { useEffect, useState } from 'react'
import { IN_APP_COPY } from './in-app-browser'

const RESULT_SHOWN_MS = 2000

export const COPY_LINK_LABELS = { idle: IN_APP_COPY.copy, copied: IN_APP_COPY.copied, failed: IN_APP_COPY.copyFailed }

export function useCopyPageLink() {
  // An object, so that a second copy with the same result starts its time anew.
  const [result, setResult] = useState<{ state: keyof typeof COPY_LINK_LABELS }>({ state: 'idle' })

  useEffect(() => {
    if (result.state === 'idle') return
    const timer = setTimeout(() => setResult({ state: 'idle' }), RESULT_SHOWN_MS)
    // A copy at 0 ms and another at 1500 ms show their result until 3500 ms, because the first
    // timer is cleared.
    return () => clearTimeout(timer)
  }, [result])

  async function copy() {
    try {
      // Where the browser has no `clipboard`, this line throws as well and ends in `failed`.
      await navigator.clipboard.writeText(window.location.href)
      setResult({ state: 'copied' })
    } catch {
      setResult({ state: 'failed' })
    }
  }

  return { state: result.state, copy }
}
