import { mutate } from 'swr'
import { createIdempotencyKey } from '@/core/api/idempotency'
import { readFields, readText } from '@/core/api/read-answer'
import { AppError } from '@/core/errors/app-error'
import { parseJson, tabStore } from '@/core/local-store'
import { NEW_BUSINESS_KEY } from '@/core/session/storage-keys'
import { refreshUserProfile } from '@/core/workspace/session-loading'
import { type NewWorkspace, workspaceApi } from '@/core/workspace/workspace-api'
import { selectedWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { agentSessionKey, agentSessionsKey } from '@/features/assistant/vorli-keys'
import { toastEarlierStored } from '@/shell/base/toast-earlier-stored'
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
 * The key under which a creation whose answer was lost is tried again without making a second business, also after a
 * reload. Once the first one has come to light among the owner's businesses, the next wish gets a key of its own.
 */
function heldCreationKey() {
  const known = useWorkspaceStore.getState().workspaces.map(({ id }) => id)
  const held = readFields(parseJson(tabStore.get(NEW_BUSINESS_KEY)))
  const heldKey = held.known === known.join() && readText(held.key)
  if (heldKey) return heldKey
  const key = createIdempotencyKey()
  tabStore.set(NEW_BUSINESS_KEY, JSON.stringify({ known: known.join(), key }))
  return key
}

/** Everything one onboarding screen asks of the server. Make one for each screen and keep it. */
export function createOnboardingAdapter<StreamEvent>(assistant: OnboardingAssistant<StreamEvent>) {
  const creationKey = heldCreationKey()

  return {
    /** A status that cannot be read never holds the onboarding up. */
    async checkModel() {
      const answer = await onboardingAgentApi.llmStatus().catch(() => undefined)
      return answer?.available !== false
    },

    async createWorkspace(fields: NewWorkspace) {
      const { id: workspaceId, name } = (await onboardingAgentApi.createWorkspace(fields, creationKey))?.workspace ?? {}
      if (!workspaceId) throw new AppError(ONBOARDING_COPY.createFailed)
      if (name && name !== fields.name) toastEarlierStored()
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
