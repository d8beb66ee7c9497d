/*
 * Checks how a failed kickoff is read: which session a refusal names, which outcome an error leads
 * to, and which events count as an outage of the model.
 */
import { expect, test } from 'vitest'
import { classifyKickoffError, isModelDown, KickoffError, sessionIdOfErrorBody } from './kickoff'
import { ONBOARDING_COPY } from './onboarding-copy'

// The rows take away one source at a time: details inside error win, then error itself, then the
// outer details, and a null body names no session.
test.each([
  [{ error: { sessionId: 'b', details: { sessionId: 'a' } }, details: { sessionId: 'c' } }, 'a'],
  [{ error: { sessionId: 'b', details: { sessionId: '' } }, details: { sessionId: 'c' } }, 'b'],
  [{ error: 'no', details: { sessionId: 'c' } }, 'c'],
  [null, null],
])('the refusal %j names the session %s', (body, sessionId) => expect(sessionIdOfErrorBody(body)).toBe(sessionId))

const fixedText = { kind: 'error', messageFa: ONBOARDING_COPY.kickoffFailed }

// A message is shown, trimmed, only when a status came with it; status 0 and a blank message both
// end in the fixed text.
test.each([
  ['', { code: 'AGENT_KICKOFF_DONE', statusCode: 409, sessionId: 's1' }, { kind: 'done', sessionId: 's1' }],
  ['', { code: 'AGENT_ACTIONS_DISABLED', statusCode: 403 }, { kind: 'disabled' }],
  [' کمی صبر کنید ', { statusCode: 429 }, { kind: 'error', messageFa: 'کمی صبر کنید' }],
  ['Failed to fetch', { statusCode: 0 }, fixedText],
  [' ', { statusCode: 500 }, fixedText],
])('a kickoff that failed with %j and %j', (message, failure, outcome) => {
  expect(classifyKickoffError(new KickoffError(message, failure))).toEqual(outcome)
})

test('a turn that failed for want of credits, or behind another turn, is no outage', () => {
  // Just these first two reasons are exempt, so a failed turn without a reason would count as an
  // outage too.
  expect(['credits', 'busy', 'timeout'].map((reason) => isModelDown({ type: 'turn_failed', reason }))).toEqual([
    false,
    false,
    true,
  ])
  expect(isModelDown({ type: 'turn_done' })).toBe(false)
})
