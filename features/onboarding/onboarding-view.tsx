/*
 * Runs the onboarding screen from its first question through the chat to the panel. `start` says
 * whether an earlier chat is resumed; the intro chat then reports a workspace and later its
 * session, and `known` carries both to the header steps and the way back. The sticky store pins
 * the workspace on the way in, and `leave` releases it on the way out.
 */
import { useEffect, useState } from 'react'
import { useRouter } from '@/core/router'
import { useAuthStore } from '@/core/session/auth-store'
import { useAuth } from '@/core/session/use-auth'
import { useRead } from '@/core/use-read'
import type { WorkspaceEntry } from '@/core/workspace/workspace'
import { workspaceApi } from '@/core/workspace/workspace-api'
import { selectedWorkspaceId, useWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { unaskedSignOut } from '@/device/unsent-work'
import type { ChipsContext } from '@/features/assistant/model/chips'
import { useAgentSession } from '@/features/assistant/use-agent-sessions'
import { useVorliSettings } from '@/features/assistant/use-vorli-settings'
import { agentApi } from '@/features/assistant/vorli-api'
import { VORLI_ANSWER_LENGTH_SENT } from '@/features/assistant/vorli-settings'
import { AgentShell } from '@/features/assistant/vorli-shell'
import { invalidateSetupStatus, useSetupStatus } from '@/features/home/use-setup-status'
import { clearOnboardingHint, trackOnboardingReady, writeOnboardingHint } from '@/features/support/onboarding-hint'
import { Skeleton } from '@/kit/feedback/skeleton'
import { OnboardingIntroChat } from './chat/onboarding-intro-chat'
import { OnboardingStepsHeader } from './chat/onboarding-steps-header'
import { ONBOARDING_VIEW_COPY } from './chat/onboarding-view-copy'
import { streamKickoff } from './chat/stream-kickoff'
import type { OnboardingStart } from './dashboard-view'
import { createOnboardingAdapter } from './onboarding-adapter'
import { ONBOARDING_COPY } from './onboarding-copy'
import { onboardingProgress } from './onboarding-progress'
import { parseOnboardingStatus } from './onboarding-status'
import { useOnboardingStickyStore } from './onboarding-sticky-store'

const CHAT_CONTEXT: ChipsContext = { placeholder: ONBOARDING_COPY.chatPlaceholder, suggestions: [], chips: [] }

/**
 * Taken once at module load. Signing out resets only the pins and leaves the actions in the store,
 * so these references stay valid.
 */
const { stick, release, rememberSession } = useOnboardingStickyStore.getState()

/** The header's steps. Whatever the assistant sets up shows in its conversation first, so they follow that. */
function useSteps(workspaceId: string | null, sessionId: string | null) {
  const { data: status } = useSetupStatus(workspaceId)
  const { detail } = useAgentSession(workspaceId, sessionId)
  // `detail` serves only as a trigger here: when it changes, the setup status is marked as
  // outdated, and its content is not read.
  useEffect(() => {
    if (workspaceId && detail) void invalidateSetupStatus(workspaceId)
  }, [workspaceId, detail])

  const steps = onboardingProgress(status, workspaceId !== null)
  // This comes down to having a workspace that is bookable or in mode `done`, because the last
  // step is done only then.
  const isReady = steps.every(({ done }) => done)
  const mode = parseOnboardingStatus(status?.onboarding)?.mode
  // Being ready is not the same as being finished. A workspace that is bookable while its mode is
  // still `chat` is tracked but keeps its hint.
  useEffect(() => {
    if (!workspaceId || !isReady) return
    trackOnboardingReady(workspaceId)
    if (mode === 'done') clearOnboardingHint(workspaceId)
  }, [workspaceId, isReady, mode])

  return steps
}

/** The first one that can be worked in. Only an owner is ever held in the setup. */
async function findRunning(workspaces: WorkspaceEntry[]) {
  // Asked one after another, stopping at the first match. With an owned business in `chat`
  // followed by one where the person is not the owner, the second is returned after a single
  // request. A mode that cannot be read counts as running, and if all are in `chat` the result is
  // undefined and no way back is offered.
  for (const workspace of workspaces) {
    const setup = workspace.role === 'owner' ? await workspaceApi.getSetupStatus(workspace.id) : undefined
    if (parseOnboardingStatus(setup?.onboarding)?.mode !== 'chat') return workspace
  }
}

/** The way from the setup of a further business back to one that runs. */
function useWayBack(workspaceId: string | null, onSwitch: OnboardingViewProps['onSwitch']) {
  const isSelected = useWorkspaceId() === workspaceId
  const workspaces = useWorkspaceStore((state) => state.workspaces)
  const others = workspaces.filter(({ id }) => id !== workspaceId)
  // Null stands in for the list until the new business exists; once `start` is known, the header
  // shows `wayOut` for that time.
  const { data: running } = useRead(findRunning, workspaceId === null ? null : others)
  const [pending, setPending] = useState(false)

  async function goBack(workspace: WorkspaceEntry) {
    setPending(true)
    await onSwitch(workspace)
    // If this workspace is still selected, the switch did not happen and the button must work
    // again. After a real switch `pending` stays true, which keeps `hasLeft` true and the skeleton
    // up.
    if (selectedWorkspaceId() === workspaceId) setPending(false)
  }

  // The selection changes before the screen does, so `pending` keeps the action in the header when
  // `isSelected` has already turned false.
  const isOffered = running && (isSelected || pending)
  return {
    action: isOffered
      ? { labelFa: ONBOARDING_VIEW_COPY.backToPanel, onClick: () => void goBack(running), pending }
      : undefined,
    /** Until home is there. The chat would look for its conversation in the other business. */
    hasLeft: pending && !isSelected,
  }
}

interface OnboardingViewProps {
  /** Null while it is not known whether there is a conversation to go on with. */
  start: OnboardingStart | null
  hasAnyWorkspace: boolean
  /**
   * Must not resolve before the selection has been changed or given up, since `goBack` reads the
   * selected workspace right after it.
   */
  onSwitch: (workspace: WorkspaceEntry) => Promise<void>
}

export function OnboardingView({ start: latestStart, hasAnyWorkspace, onSwitch }: OnboardingViewProps) {
  // The first start stays: a later read of the setup status must not take the chat off the screen.
  const [start, setStart] = useState(latestStart)
  // Setting state while rendering makes React render again before anything reaches the screen. The
  // check on `start` keeps this from repeating.
  if (!start && latestStart) setStart(latestStart)
  // What this visit has created. It takes precedence over the resumed start, and has no
  // `sessionId` between `onWorkspace` and `onSession`.
  const [known, setKnown] = useState<{ workspaceId: string; sessionId?: string }>()
  const resumed = start?.kind === 'resume' ? start : undefined
  const workspaceId = known?.workspaceId ?? resumed?.workspaceId ?? null
  const steps = useSteps(workspaceId, known?.sessionId ?? resumed?.sessionId ?? null)
  const wayBack = useWayBack(workspaceId, onSwitch)

  const router = useRouter()
  const { logout } = useAuth()
  const firstName = useAuthStore((state) => state.account?.firstName ?? null)
  const { settings } = useVorliSettings()
  // The initializer runs once, so the screen holds one creation key for its whole life and a
  // second try at creating sends the same key.
  const [api] = useState(() => createOnboardingAdapter({ streamKickoff, getSession: agentApi.getSession }))

  // The pin is released before the route changes, so that the panel and not the chat is shown for
  // this workspace. `replace` keeps the onboarding out of the way back, and the ready button
  // passes an `href` of its own.
  function leave(leftId: string, href = '/home') {
    clearOnboardingHint(leftId)
    release(leftId)
    void invalidateSetupStatus(leftId)
    router.replace(href)
  }

  // Without a business there is no panel to go back to, and somebody who typed the wrong number must get out.
  const wayOut = hasAnyWorkspace
    ? { labelFa: ONBOARDING_COPY.cancel, onClick: () => router.push('/home') }
    : { labelFa: ONBOARDING_VIEW_COPY.signOut, onClick: () => void unaskedSignOut().then(logout) }

  return (
    <>
      <OnboardingStepsHeader steps={steps} action={start && !workspaceId ? wayOut : wayBack.action} />
      <main className="flex min-h-0 flex-1 flex-col">
        <h1 className="sr-only">{ONBOARDING_VIEW_COPY.title}</h1>
        {start && !wayBack.hasLeft ? (
          <OnboardingIntroChat
            start={start}
            firstName={firstName}
            api={api}
            answerLength={VORLI_ANSWER_LENGTH_SENT ? settings.answerLength : undefined}
            onWorkspace={(id) => {
              // Pinned as soon as the workspace exists, before there is a session, so that a newer
              // setup status cannot take the chat away in between.
              stick(id)
              setKnown({ workspaceId: id })
            }}
            onSession={(id, sessionId) => {
              rememberSession(id, sessionId)
              writeOnboardingHint(id, sessionId)
              setKnown({ workspaceId: id, sessionId })
              // The setup status on hand may have been read before this session began and so lack
              // its id.
              void invalidateSetupStatus(id)
            }}
            onDisabled={leave}
            onLeave={leave}
            renderChat={(chat) => (
              <AgentShell
                variant="onboarding"
                sessionId={chat.sessionId}
                context={CHAT_CONTEXT}
                onModelDown={chat.onModelDown}
                onReadyCta={({ href }) => leave(chat.workspaceId, href)}
              />
            )}
          />
        ) : (
          <div className="mx-auto flex w-full max-w-3xl flex-col gap-3 p-4">
            <Skeleton className="h-10 w-3/5 rounded-card" />
            <Skeleton className="h-24 rounded-card" />
          </div>
        )}
      </main>
    </>
  )
}
