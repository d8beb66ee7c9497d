import { trackEvent } from '@/core/telemetry/session-recording'

/** For the session recording alone, not for our own analytics. */
export const trackHomeEvent = (name: string) => trackEvent(`home_${name}`)
