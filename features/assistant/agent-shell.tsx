/*
 * Lays out a conversation with its header, its body and the list of earlier conversations,
 * according to the variant. The result of useAgentConversation feeds the header, the body and the
 * feedback dialog, so they all show the same turn. The list is built once and placed by the
 * variant: in the panel it takes the place of the conversation, on the page it opens in a dialog.
 * A choice made in it closes the list first and then calls the owner.
 */
import { useEffect, useState } from 'react'
import { useMinBreakpoint } from '@/kit/foundation/breakpoints'
import { cn } from '@/kit/foundation/cn'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { CONVERSATION_ATTR } from './question-answers'
import { ConversationBody } from './shell/conversation-body'
import { ConversationPageHeader } from './shell/conversation-page-header'
import { PanelHeader } from './shell/panel-header'
import { SHELL_COPY } from './shell/shell-copy'
import type { AgentShellProps } from './shell/shell-props'
import { useAgentConversation } from './shell/use-agent-conversation'
import { useVisualViewport } from './shell/use-visual-viewport'
import { AgentSessionsList } from './thread/agent-sessions-list'
import { ConversationMotion } from './thread/conversation-motion'
import { FeedbackReasonDialog } from './thread/feedback-reason-dialog'

/** One conversation with the assistant and all around it: in the side panel, on its own page or in the onboarding. */
export function AgentShell(props: AgentShellProps) {
  const { variant, sessionId, onSelectSession, onNewChat, onExpand, onClose, className } = props
  const conversation = useAgentConversation(props)
  const { chat, status, draft, feedback } = conversation
  const [isListOpen, setListOpen] = useState(false)
  const isPanel = variant === 'panel'
  const isWide = useMinBreakpoint('expanded')
  // The flag is true only outside the panel and below the expanded breakpoint. When the hook then
  // reports a bottom inset other than zero, its height becomes the upper limit of the shell.
  const viewport = useVisualViewport(!isPanel && !isWide)
  // A title of nothing but spaces counts as none: with a session id the label for a stored
  // conversation shows, without one the label for a new conversation.
  const title = chat.session?.title?.trim() || (sessionId ? SHELL_COPY.storedConversation : SHELL_COPY.newConversation)

  // Whatever another screen hands in must not land behind the list.
  useEffect(() => setListOpen(false), [chat.conversationKey, props.draftRequest, props.sendRequest])

  // In the panel the list is plain content, so the owner can be called at once. Elsewhere it is an
  // overlay, and the call is left to afterSheetClosed, so that navigation does not run into the
  // closing.
  function leaveList(goOn: () => void) {
    setListOpen(false)
    if (isPanel) goOn()
    else afterSheetClosed(goOn)
  }

  function startNewChat() {
    // Emptied before the list has closed, so that the typed text does not move along into the new
    // conversation.
    draft.setText('')
    leaveList(() => onNewChat?.())
  }

  const sessions = (
    <AgentSessionsList
      activeSessionId={sessionId}
      onSelectSession={(id) => leaveList(() => onSelectSession?.(id))}
      onNewChat={startNewChat}
    />
  )
  // The body is unmounted while the list covers it, not merely hidden. What must survive that has
  // to live in useAgentConversation, which keeps running up here.
  const isCovered = isPanel && isListOpen

  return (
    <ConversationMotion>
      <div
        data-slot="agent-shell"
        {...{ [CONVERSATION_ATTR]: isPanel ? 'panel' : 'page' }}
        style={viewport?.bottomInset ? { maxHeight: viewport.height } : undefined}
        className={cn('flex h-full min-h-0 min-w-0 flex-1 flex-col', className)}
      >
        {isPanel && (
          <PanelHeader
            title={title}
            status={status}
            isListOpen={isListOpen}
            onListOpenChange={setListOpen}
            onExpand={onExpand}
            onClose={onClose}
          />
        )}
        {variant === 'page' && (
          <ConversationPageHeader
            title={title}
            status={status}
            hasSession={sessionId !== null}
            onOpenList={() => setListOpen(true)}
            onNewChat={startNewChat}
          />
        )}
        {isCovered ? (
          <div className="min-h-0 flex-1 overflow-y-auto p-3">{sessions}</div>
        ) : (
          <div className="mx-auto flex min-h-0 w-full max-w-3xl flex-1 flex-col">
            <ConversationBody conversation={conversation} shell={props} />
          </div>
        )}
        <FeedbackReasonDialog {...feedback.dialog} />
        {variant === 'page' && (
          <ResponsiveDialog open={isListOpen} onOpenChange={setListOpen}>
            <ResponsiveDialogContent>
              <ResponsiveDialogHeader>
                <ResponsiveDialogTitle>{SHELL_COPY.sessions}</ResponsiveDialogTitle>
              </ResponsiveDialogHeader>
              <ResponsiveDialogBody>{sessions}</ResponsiveDialogBody>
            </ResponsiveDialogContent>
          </ResponsiveDialog>
        )}
      </div>
    </ConversationMotion>
  )
}
