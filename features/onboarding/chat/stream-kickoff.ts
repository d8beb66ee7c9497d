/*
 * Starts the kickoff stream and sorts its events: a session event goes to onSession as a bare id,
 * the others go whole to onEvent. An AppError leaves as a KickoffError that also carries the
 * session named in the refusal.
 */
import { restPath } from '@/core/api/rest-path'
import { AppError } from '@/core/errors/app-error'
import { type AgentStreamEvent, requestAgentStream } from '@/features/assistant/vorli-stream'
import { KickoffError, sessionIdOfErrorBody } from '../kickoff'
import type { OnboardingAssistant } from '../onboarding-adapter'

export const streamKickoff: OnboardingAssistant<AgentStreamEvent>['streamKickoff'] = async (
  workspaceId,
  { onSession, onEvent },
  signal,
  { answerLength } = {},
) => {
  try {
    await requestAgentStream(
      restPath`/workspace/${workspaceId}/agent/onboarding/kickoff`,
      { body: { answerLength }, signal },
      (event) => (event.type === 'session' ? onSession(event.sessionId) : onEvent(event)),
    )
  } catch (error) {
    // Errors of another kind pass on unchanged.
    if (!(error instanceof AppError)) throw error
    const { message, code, statusCode, apiError } = error
    throw new KickoffError(message, { code, statusCode, sessionId: sessionIdOfErrorBody(apiError) })
  }
}
