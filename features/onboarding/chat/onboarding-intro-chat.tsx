/*
 * Runs the scripted introduction on screen and gives way to other views as the status changes. One
 * flow holds the state in its store: a timer here sends it a reveal for each scripted line,
 * IntroAnswer gets the same act function, and the new state comes back as turns and a label. Once
 * the status is chat and both ids are known, the caller's renderChat replaces the thread.
 */
import { type ReactNode, useEffect, useLayoutEffect, useRef, useState } from 'react'
import { useStore } from 'zustand'
import { onReturn } from '@/core/on-return'
import { watchSession } from '@/core/session/sign-out'
import { refreshUserProfile } from '@/core/workspace/session-loading'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { ChatThread } from '@/features/assistant/chat-thread'
import type { AgentStreamEvent } from '@/features/assistant/vorli-stream'
import { Spinner } from '@/kit/feedback/spinner'
import { useMediaQuery } from '@/kit/foundation/breakpoints'
import type { OnboardingStart } from '../dashboard-view'
import { nextScriptedLine, revealDelayMs } from '../intro-lines'
import { introPrompt } from '../intro-state'
import type { OnboardingAdapter } from '../onboarding-adapter'
import { IntroAnswer } from './intro-answer'
import { createIntroFlow, type IntroReports } from './intro-flow'
import { introTurns, workingLabel } from './intro-turns'
import { OnboardingHandoff } from './onboarding-handoff'
import { ONBOARDING_VIEW_COPY } from './onboarding-view-copy'

/**
 * Whoever belongs to no business may be added to one meanwhile, or found one on another device, which then opens. Once
 * she has named one here, she goes on founding that.
 */
function useAwaitedMembership({ store }: ReturnType<typeof createIntroFlow>) {
  useEffect(() => {
    const isSameSession = watchSession()
    // Reads both stores afresh at each call, so a name given or a workspace gained after mounting
    // is noticed.
    const isWaiting = () =>
      isSameSession() && useWorkspaceStore.getState().workspaces.length === 0 && !store.getState().intro.name
    // What onReturn gives back serves as the effect's cleanup. A refresh that rejects is swallowed
    // and the introduction simply goes on.
    return onReturn(() => void (isWaiting() && refreshUserProfile(null, isWaiting).catch(() => {})))
  }, [store])
}

interface OnboardingIntroChatProps extends IntroReports {
  /** Read once. */
  start: OnboardingStart
  firstName: string | null
  api: OnboardingAdapter<AgentStreamEvent>
  renderChat(chat: { workspaceId: string; sessionId: string; onModelDown: () => void }): ReactNode
}

/** Asks for the business's name and type by script, and then gives way to the assistant's own conversation. */
export function OnboardingIntroChat({ start, firstName, api, renderChat, ...reports }: OnboardingIntroChatProps) {
  // The flow is built once but has to reach the callbacks of the latest render. The layout effect
  // renews the ref before the passive effects of the same commit run.
  const latestReports = useRef(reports)
  useLayoutEffect(() => {
    latestReports.current = reports
  })
  // The lazy initializer keeps one flow for the component's whole life, so a later api prop is not
  // picked up either.
  const [flow] = useState(() => createIntroFlow(start, api, () => latestReports.current))
  useEffect(flow.show, [])
  useAwaitedMembership(flow)
  const { intro, live } = useStore(flow.store)

  const lessMotion = useMediaQuery('(prefers-reduced-motion: reduce)')
  const line = nextScriptedLine(intro, firstName)
  // Each reveal changes the next line, which reruns this effect and starts the next timer. The
  // chain rests while line is null, for example until the name is given. The cleanup drops a timer
  // whose line is no longer the next one.
  useEffect(() => {
    if (line === null) return
    const timer = setTimeout(() => flow.act({ type: 'reveal' }), revealDelayMs(line, lessMotion))
    return () => clearTimeout(timer)
  }, [flow, line, lessMotion])

  const { status, workspaceId, sessionId } = intro
  if (status === 'handoff') return <OnboardingHandoff />
  if (status === 'disabled')
    return <Spinner size="lg" aria-label={ONBOARDING_VIEW_COPY.openingPanel} className="m-auto" />
  // Without both ids the chat status falls through to the thread below.
  if (status === 'chat' && workspaceId && sessionId) {
    return renderChat({ workspaceId, sessionId, onModelDown: () => void flow.handOver(workspaceId) })
  }

  return (
    <div className="mx-auto flex min-h-0 w-full max-w-3xl flex-1 flex-col">
      <ChatThread
        turns={introTurns(intro, live, firstName)}
        isLoading={false}
        isSending={introPrompt(intro) === 'busy'}
        toolLabel={workingLabel(intro, live)}
        actionsEnabled
        suggestions={[]}
        onSuggest={() => {}}
      />
      <IntroAnswer intro={intro} act={flow.act} />
    </div>
  )
}
