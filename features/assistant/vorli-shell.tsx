/*
 * Draws a conversation with its header, its list of other conversations and the dialog for
 * feedback reasons. One conversation object from useAgentConversation feeds the header, the body
 * and the dialog, so they agree on title and status. The list takes the place of the body in the
 * panel and is a dialog on the page; choosing from it first closes it and then calls back to the
 * owner, which holds the current `sessionId`.
 */
import { memo, useEffect, useEffectEvent, useState } from 'react'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { startNewConversation } from './chat/conversations'
import { CONVERSATION_ATTR } from './model/question-answers'
import { ConversationBody } from './shell/conversation-body'
import { ConversationPageHeader } from './shell/conversation-page-header'
import { PanelHeader } from './shell/panel-header'
import { SessionsDialog } from './shell/sessions-dialog'
import { SHELL_COPY } from './shell/shell-copy'
import type { AgentShellProps } from './shell/shell-props'
import { useAgentConversation } from './shell/use-conversation'
import { useVisualViewport } from './shell/use-visual-viewport'
import { FeedbackReasonDialog } from './thread/feedback-reason-dialog'
import { AgentSessionsList } from './thread/sessions-list'
import { useSteadyHandlers } from './use-steady-handlers'

// The shell is drawn for every few letters of an answer, and these were half of the components drawn each time.
const SteadyPanelHeader = memo(PanelHeader)
const SteadyPageHeader = memo(ConversationPageHeader)
const SteadyReasonDialog = memo(FeedbackReasonDialog)
const SteadySessionsDialog = memo(SessionsDialog)

/** One conversation with the assistant and all around it: in the side panel, on its own page or in the onboarding. */
export function AgentShell(props: AgentShellProps) {
  const { variant, sessionId, onSelectSession, onNewChat, onExpand, onClose, className } = props
  const workspaceId = useWorkspaceId()
  const conversation = useAgentConversation(props)
  const { chat, status, draft, feedback } = conversation
  const [isListOpen, setListOpen] = useState(false)
  // A variant that is neither "panel" nor "page" gets no header and no list, yet is marked as a
  // page.
  const isPanel = variant === 'panel'
  const isWide = useMinBreakpoint('expanded')
  // Followed only outside the panel on narrow screens, where the height is limited once something
  // covers the bottom.
  const viewport = useVisualViewport(!isPanel && !isWide)
  const title = chat.session?.title?.trim() || (sessionId ? SHELL_COPY.storedConversation : SHELL_COPY.newConversation)

  // Whatever another screen hands in must not land behind the list.
  useEffect(() => setListOpen(false), [chat.conversationKey, props.draftRequest, props.sendRequest])

  // In the panel the list is part of the layout, so the next step can run at once. Elsewhere it is
  // a dialog, and the step waits until that has closed.
  function leaveList(goOn: () => void) {
    setListOpen(false)
    if (isPanel) goOn()
    else afterSheetClosed(goOn)
  }

  function startNewChat() {
    startNewConversation(workspaceId ?? '', sessionId)
    leaveList(() => onNewChat?.())
  }

  // Functions written inline are new at every render and would defeat `memo` on the header and the
  // dialogs. `openList` is split off because the rest is spread into the list's props.
  const { openList, ...listHandlers } = useSteadyHandlers({
    openList: () => setListOpen(true),
    onSelectSession: (id: string) => leaveList(() => onSelectSession?.(id)),
    onNewChat: startNewChat,
  })
  const reasonHandlers = useSteadyHandlers({ onSubmit: feedback.dialog.onSubmit, onClose: feedback.dialog.onClose })
  // A new object each time, which does no harm: it is spread, so `memo` compares its entries one
  // by one.
  const list = { activeSessionId: sessionId, ...listHandlers }
  const isCovered = isPanel && isListOpen

  // The pressed button of the list goes, and the focus with it.
  const focusComposer = useEffectEvent(() => isWide && draft.focus())
  // The work is in the cleanup, which runs when the list stops covering the body. The effect event
  // reads the latest width and draft without making them dependencies; on a narrow screen the
  // composer gets no focus.
  useEffect(() => {
    if (!isCovered) return
    return () => void focusComposer()
  }, [isCovered])

  return (
    <div
      data-slot="agent-shell"
      {...{ [CONVERSATION_ATTR]: isPanel ? 'panel' : 'page' }}
      style={viewport?.bottomInset ? { maxHeight: viewport.height } : undefined}
      className={cn('flex h-full min-h-0 min-w-0 flex-1 flex-col', className)}
    >
      {isPanel && (
        <SteadyPanelHeader
          title={title}
          status={status}
          isListOpen={isListOpen}
          onListOpenChange={setListOpen}
          onExpand={onExpand}
          onClose={onClose}
        />
      )}
      {variant === 'page' && (
        <SteadyPageHeader
          title={title}
          status={status}
          hasSession={sessionId !== null}
          onOpenList={openList}
          onNewChat={list.onNewChat}
        />
      )}
      {isCovered && (
        <div className="min-h-0 flex-1 overflow-y-auto p-3">
          <AgentSessionsList {...list} />
        </div>
      )}
      {/* Covered, not removed: a card may be waiting for the answer to its approval. */}
      <div className={cn('mx-auto flex min-h-0 w-full max-w-3xl flex-1 flex-col', isCovered && 'hidden')}>
        <ConversationBody conversation={conversation} shell={props} />
      </div>
      <SteadyReasonDialog request={feedback.dialog.request} {...reasonHandlers} />
      {variant === 'page' && <SteadySessionsDialog open={isListOpen} onOpenChange={setListOpen} {...list} />}
    </div>
  )
}
