import { useEffect, useMemo, useState } from 'react'
import type { SubscriptionQuote, SubscriptionQuoteRequest } from './subscription'
import { quoteSubscription } from './subscription-api'

interface Answer {
  to: SubscriptionQuoteRequest
  quote?: SubscriptionQuote
  error?: unknown
}

/**
 * The server's price for a choice that has rested for `debounceMs`; null asks for nothing.
 * From the first render of a new choice, the quote of the one before it is gone.
 */
export function useDebouncedQuote(choice: SubscriptionQuoteRequest | null, debounceMs = 300) {
  const [tries, setTries] = useState(0)
  const request = useMemo(() => choice && { ...choice }, [JSON.stringify(choice), tries])
  const [answer, setAnswer] = useState<Answer>()

  useEffect(() => {
    if (!request) return
    let isWanted = true
    const timer = setTimeout(async () => {
      const outcome = await quoteSubscription(request).then(
        (quote) => ({ quote }),
        (error) => ({ error }),
      )
      if (isWanted) setAnswer({ to: request, ...outcome })
    }, debounceMs)
    return () => {
      isWanted = false
      clearTimeout(timer)
    }
  }, [request, debounceMs])

  const current = answer?.to === request ? answer : undefined
  return {
    quote: current?.quote ?? null,
    error: current?.error,
    isQuoting: request !== null && !current,
    retry: () => setTries((count) => count + 1),
  }
}
