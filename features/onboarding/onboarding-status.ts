/*
 * Reads the untyped `onboarding` value so that callers need no checks of their own: a non-record
 * gives null, an unknown mode a null mode, and a missing, non-string or empty session id null.
 */
import { isRecord } from '@/core/is-record'

export const ONBOARDING_MODES = ['chat', 'done', 'manual'] as const

export type OnboardingMode = (typeof ONBOARDING_MODES)[number]

export interface OnboardingStatus {
  mode: OnboardingMode | null
  sessionId: string | null
}

export function sessionIdIn(value: unknown): string | null {
  return (isRecord(value) && typeof value.sessionId === 'string' && value.sessionId) || null
}

/** Reads the `onboarding` field of a setup status. */
export function parseOnboardingStatus(value: unknown): OnboardingStatus | null {
  if (!isRecord(value)) return null
  return { mode: ONBOARDING_MODES.find((mode) => mode === value.mode) ?? null, sessionId: sessionIdIn(value) }
}
