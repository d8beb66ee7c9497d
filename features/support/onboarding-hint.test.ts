/*
 * Checks how a stored onboarding hint is read and that readiness is reported once per workspace.
 */
import { expect, test, vi } from 'vitest'
import { pendingEvents } from '@/core/telemetry/tracker'
import { markOtpVerified, readOnboardingHint, trackOnboardingReady } from './onboarding-hint'

test.each([
  ['{"sessionId":"s1"}', { sessionId: 's1' }],
  ['{"sessionId":0}', { sessionId: null }],
  ['{"sessionId":""}', { sessionId: null }],
  ['{', null],
])('the stored hint %s reads as %o', (stored, hint) => {
  localStorage.setItem('vorli:onboarding:w1', stored)
  expect(readOnboardingHint('w1')).toEqual(hint)
  expect(readOnboardingHint('w2')).toBeNull()
})

test('each workspace is reported ready once, with the seconds since the code when they are known', () => {
  // Fake timers hold the clock still, so a mark 41,500 ms back is reported as 42 seconds and one 9
  // seconds ahead as 0.
  vi.useFakeTimers()
  trackOnboardingReady('w1')
  markOtpVerified(Date.now() - 41_500)
  // Adds no event, although the code's time is known by now.
  trackOnboardingReady('w1')
  trackOnboardingReady('w2')
  markOtpVerified(Date.now() + 9000)
  trackOnboardingReady('w3')
  expect(pendingEvents().map(({ props }) => props?.seconds)).toEqual([undefined, 42, 0])
})
