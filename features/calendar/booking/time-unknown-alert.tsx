import { useEffect } from 'react'
import type { SWRResponse } from 'swr'
import { useConnectionStore } from '@/core/api/connection-store'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'

const TIME_UNKNOWN = 'معلوم نیست این زمان خالی است یا نه.'

/** For whoever says what speaks against a time: after a failed read, or without a network, silence would call it free. */
export function TimeUnknownAlert({ reads }: { reads: Pick<SWRResponse, 'error' | 'mutate'>[] }) {
  const isConnected = useConnectionStore(({ status }) => status === 'connected')
  const hasFailed = reads.some(({ error }) => error)
  const readAgain = () => reads.forEach(({ mutate }) => void mutate())
  // Once by itself, and again when the line is back.
  useEffect(() => {
    if (isConnected && hasFailed) readAgain()
  }, [isConnected, hasFailed])

  if (isConnected && !hasFailed) return null
  return <InlineRetryAlert message={TIME_UNKNOWN} onRetry={readAgain} />
}
