import { useEffect, useMemo, useState } from 'react'
import type { SubscriptionQuote, SubscriptionQuoteRequest } from './subscription'
import { quoteSubscription } from './subscription-api'

const REST_MS = 300

interface Answer {
  to: SubscriptionQuoteRequest
  quote?: SubscriptionQuote
  error?: unknown
}

/**
 * The server's price for a choice that has rested a moment; null asks for nothing.
 * From the first render of a new choice, the quote of the one before it is gone.
 * Whoever shows the `error` in place passes `takeFailure`, or the general toast would tell of it too.
 */
export function useDebouncedQuote(choice: SubscriptionQuoteRequest | null, onFailure?: (error: unknown) => void) {
  const [tries, setTries] = useState(0)
  const request = useMemo(() => choice && { ...choice }, [JSON.stringify(choice), tries])
  const [answer, setAnswer] = useState<Answer>()

  useEffect(() => {
    if (!request) return
    let isWanted = true
    const timer = setTimeout(async () => {
      const outcome = await quoteSubscription(request).then(
        (quote) => ({ quote }),
        (error) => {
          onFailure?.(error)
          return { error }
        },
      )
      if (isWanted) setAnswer({ to: request, ...outcome })
    }, REST_MS)
    return () => {
      isWanted = false
      clearTimeout(timer)
    }
  }, [request, onFailure])

  const current = answer?.to === request ? answer : undefined
  return {
    quote: current?.quote ?? null,
    error: current?.error,
    isQuoting: request !== null && !current,
    retry: () => setTries((count) => count + 1),
  }
}
