import { useEffect, useEffectEvent } from 'react'
import { onDesktopEvent } from '../desktop-bridge'
import type { DesktopEvents } from '../desktop-commands'

/** Hears an event of the shell for as long as the component is mounted. */
export function useDesktopEvent<Event extends keyof DesktopEvents>(
  event: Event,
  handler: (payload: DesktopEvents[Event] | undefined) => void,
) {
  const hear = useEffectEvent(handler)
  useEffect(() => {
    const listening = onDesktopEvent(event, (payload) => hear(payload)).catch(() => null)
    return () => void listening.then((stop) => stop?.())
  }, [event])
}
