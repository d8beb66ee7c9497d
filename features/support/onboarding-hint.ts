// What the assistant-led onboarding remembers on the device, and how it reports its progress.
import { isRecord } from '@/core/is-record'
import { localStore, parseJson, tabStore } from '@/core/local-store'
import { secondsSince } from '@/core/seconds-since'
import { setTag } from '@/core/telemetry/session-recording'
import { track } from '@/core/telemetry/tracker'

/** Says that a workspace's onboarding chat is under way, before the server has confirmed it. */
export interface OnboardingHint {
  sessionId: string | null
}

const OTP_VERIFIED_KEY = 'vorla:otp-verified-at'
const hintKey = (workspaceId: string) => `vorli:onboarding:${workspaceId}`
const readyKey = (workspaceId: string) => `vorli:onboarding-ready:${workspaceId}`

export function readOnboardingHint(workspaceId: string | null | undefined): OnboardingHint | null {
  const stored = workspaceId ? parseJson(localStore.get(hintKey(workspaceId))) : undefined
  if (stored === undefined) return null
  const sessionId = isRecord(stored) ? stored.sessionId : null
  return { sessionId: typeof sessionId === 'string' && sessionId ? sessionId : null }
}

export function writeOnboardingHint(workspaceId: string, sessionId: string | null) {
  localStore.set(hintKey(workspaceId), JSON.stringify({ sessionId }))
}

export function clearOnboardingHint(workspaceId: string | null | undefined) {
  if (workspaceId) localStore.set(hintKey(workspaceId), null)
}

export function markOtpVerified(time = Date.now()) {
  tabStore.set(OTP_VERIFIED_KEY, String(time))
}

export function trackOnboardingEvent(name: string, properties?: Record<string, string | number | boolean>) {
  for (const [key, value] of Object.entries(properties ?? {})) setTag(`${name}_${key}`, String(value))
  track(name, properties)
}

/** Once per tab and workspace, with the time it took from the sign-in code to here. */
export function trackOnboardingReady(workspaceId: string) {
  if (tabStore.get(readyKey(workspaceId))) return
  tabStore.set(readyKey(workspaceId), '1')
  const verifiedAt = tabStore.get(OTP_VERIFIED_KEY)
  const seconds = secondsSince(verifiedAt ? Number(verifiedAt) : null)
  trackOnboardingEvent('onboarding_ready', seconds === null ? undefined : { seconds })
}
