import { useEffect, useEffectEvent } from 'react'

/** The browser's back button may bring the page back from the gateway frozen as it left, and not load it anew. */
export function useBackFromGateway(onBack: () => void) {
  const onShow = useEffectEvent((event: PageTransitionEvent) => event.persisted && onBack())
  useEffect(() => {
    window.addEventListener('pageshow', onShow)
    return () => window.removeEventListener('pageshow', onShow)
  }, [])
}
