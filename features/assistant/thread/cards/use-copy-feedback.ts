import { useEffect, useState } from 'react'
import { copyText } from '@/core/copy-text'

/** Copies a text and holds the outcome for a moment; each new attempt starts that moment afresh. */
export function useCopyFeedback(text: string, shownMs = 2000) {
  const [attempt, setAttempt] = useState<{ outcome: 'copied' | 'failed' } | null>(null)

  useEffect(() => {
    if (!attempt) return
    const timer = setTimeout(() => setAttempt(null), shownMs)
    return () => clearTimeout(timer)
  }, [attempt, shownMs])

  async function copy() {
    const isCopied = await copyText(text)
    setAttempt({ outcome: isCopied ? 'copied' : 'failed' })
    return isCopied
  }

  return { state: attempt?.outcome ?? ('idle' as const), copy }
}
