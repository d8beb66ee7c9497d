import { mutate } from 'swr'
import { createIdempotencyKey } from '@/core/api/idempotency'
import { AppError } from '@/core/errors/app-error'
import { refreshUserProfile } from '@/core/workspace/session-loading'
import { type NewWorkspace, workspaceApi } from '@/core/workspace/workspace-api'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { agentSessionKey, agentSessionsKey } from '@/features/assistant/agent-keys'
import { hasKickoffReply, type KickoffMessage } from './kickoff'
import { onboardingAgentApi } from './onboarding-agent-api'
import { ONBOARDING_COPY } from './onboarding-copy'
import { parseOnboardingStatus } from './onboarding-status'

const ADAPTER_COPY = { notOpened: 'مجموعه ساخته شد ولی باز نشد.' }

/** The assistant's own requests, which the assistant's screen brings along. */
export interface OnboardingAssistant<StreamEvent> {
  /** Resolves when the stream ends; a start that fails rejects with a `KickoffError`. */
  streamKickoff(
    workspaceId: string,
    handlers: { onSession(sessionId: string): void; onEvent(event: StreamEvent): void },
    signal: AbortSignal,
    options?: { answerLength?: string },
  ): Promise<void>
  getSession(workspaceId: string, sessionId: string): Promise<{ messages: readonly KickoffMessage[] }>
}

/**
 * Everything one onboarding screen asks of the server. Make one for each screen and keep it: it holds the key
 * under which a creation whose answer was lost is tried again without making a second business.
 */
export function createOnboardingAdapter<StreamEvent>(assistant: OnboardingAssistant<StreamEvent>) {
  const creationKey = createIdempotencyKey()

  return {
    /** A status that cannot be read never holds the onboarding up. */
    async checkModel() {
      const answer = await onboardingAgentApi.llmStatus().catch(() => undefined)
      return answer?.available !== false
    },

    async createWorkspace(fields: NewWorkspace) {
      const workspaceId = (await onboardingAgentApi.createWorkspace(fields, creationKey))?.workspace?.id
      if (!workspaceId) throw new AppError(ONBOARDING_COPY.createFailed)
      return { workspaceId }
    },

    async selectWorkspace(workspaceId: string) {
      await refreshUserProfile(workspaceId)
      // The refresh passes over a workspace that it cannot read, which would leave the owner's other business open.
      if (selectedWorkspaceId() !== workspaceId) throw new AppError(ADAPTER_COPY.notOpened)
    },

    kickoff: assistant.streamKickoff,

    /** Whether the conversation holds the kickoff's reply. The chat that opens next finds it in the cache. */
    async loadSession(workspaceId: string, sessionId: string) {
      const detail = await assistant.getSession(workspaceId, sessionId)
      await mutate(agentSessionKey(workspaceId, sessionId), detail, { revalidate: false })
      void mutate(agentSessionsKey(workspaceId))
      return hasKickoffReply(detail.messages)
    },

    async findSession(workspaceId: string) {
      const status = await workspaceApi.getSetupStatus(workspaceId)
      return parseOnboardingStatus(status?.onboarding)?.sessionId ?? null
    },

    /** The panel opens whether or not the server hears that the owner goes on by hand. */
    async leaveForPanel(workspaceId: string) {
      await onboardingAgentApi.setManual(workspaceId).catch(() => {})
    },
  }
}

export type OnboardingAdapter<StreamEvent> = ReturnType<typeof createOnboardingAdapter<StreamEvent>>
