/*
 * Draws a workspace's conversations with the assistant, a button for a new chat, and the sheets
 * that rename or delete a conversation. A row's rename or delete button only stores which session
 * is meant; that state opens the matching sheet, and its confirmation runs `rename` or `remove`.
 * Both hand their request to `save`, which waits for it, lets the caller close its sheet, and then
 * refreshes the list. They share one `saving` flag, so a second write does not start while the
 * first is shown as running.
 */
import { PlusIcon } from 'lucide-react'
import { useRef, useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import { orAsStored } from '@/core/lost-answers'
import { useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { NamedSentence } from '@/kit/format/named-sentence'
import { cn } from '@/kit/foundation/cn'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { forgetConversation } from '../chat/conversations'
import type { AgentSession } from '../model/records'
import { agentSessionTitle, sortAgentSessions, useAgentSessions } from '../use-agent-sessions'
import { agentApi } from '../vorli-api'
import { vorliAssistantHref } from '../vorli-href'
import { invalidateAgentSessions } from '../vorli-keys'
import { SessionRenameSheet } from './sessions/session-rename-sheet'
import { SessionRow } from './sessions/session-row'
import { SESSIONS_COPY } from './thread-copy'

interface AgentSessionsListProps {
  activeSessionId?: string | null
  /** Without it, a conversation opens on the assistant's page. */
  onSelectSession?: (id: string) => void
  onNewChat: () => void
  className?: string
}

export function AgentSessionsList({ activeSessionId, onSelectSession, onNewChat, className }: AgentSessionsListProps) {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const { sessions, isLoading, error, refresh } = useAgentSessions(workspaceId)
  const [renamedId, setRenamedId] = useState<string | null>(null)
  const [title, setTitle] = useState('')
  // Holds the whole session, not just its id as `renamedId` does, because the delete question also
  // needs its title.
  const [toDelete, setToDelete] = useState<AgentSession | null>(null)
  const [saving, setSaving] = useState(false)
  // Takes the focus when the delete sheet closes, since the row whose button opened it may be gone
  // by then.
  const newChatButton = useRef<HTMLButtonElement>(null)

  const select = onSelectSession ?? ((sessionId: string) => router.push(vorliAssistantHref({ sessionId })))

  /** A failure leaves the sheet open for another try. */
  async function save(write: (workspaceId: string) => Promise<unknown>, onSaved: () => void) {
    // The workspace is checked here once for both writes, and `write` receives it as a plain
    // string.
    if (!workspaceId || saving) return
    setSaving(true)
    try {
      await write(workspaceId)
      // Runs before the refresh, so the sheet closes as soon as the write succeeds and does not
      // wait for the list to load again.
      onSaved()
      await refresh()
    } catch (failure) {
      tellFailure(failure)
    } finally {
      setSaving(false)
    }
  }

  async function rename() {
    // A title of spaces alone is refused without a request; otherwise the trimmed text is sent, so
    // "  Prices " is stored as "Prices".
    if (!renamedId || !title.trim()) return
    await save(
      async (workspace) => {
        await agentApi.renameSession(workspace, renamedId, title.trim())
        // Not awaited, so the sheet can close without waiting for this to finish.
        void invalidateAgentSessions(workspace)
      },
      () => setRenamedId(null),
    )
  }

  async function remove() {
    if (!toDelete) return
    const { id } = toDelete
    // Tells whether the deletion took effect by reading the list again: true once no session in it
    // has this id. `orAsStored` gets it as the check that goes with the delete request.
    const isGone = async (workspace: string) => !(await agentApi.listSessions(workspace)).some((left) => left.id === id)
    await save(
      (workspace) => orAsStored<unknown>(agentApi.deleteSession(workspace, id), () => isGone(workspace)),
      () => {
        // Deleting the conversation that is open starts a new chat, or the thread would go on
        // showing one that no longer exists. Deleting another leaves the open one alone.
        if (id === activeSessionId) onNewChat()
        setToDelete(null)
        // The fallback serves the type only: `save` has already returned if there is no workspace.
        forgetConversation(workspaceId ?? '', id)
      },
    )
  }

  function drawBody() {
    // Sessions come first, ahead of loading and failure, so a list that is already there stays on
    // screen while it reloads or when a reload fails.
    if (sessions.length > 0) {
      return (
        <ul aria-label={SESSIONS_COPY.title} className="flex flex-col gap-0.5">
          {sortAgentSessions(sessions).map((session) => (
            <SessionRow
              key={session.id}
              session={session}
              active={session.id === activeSessionId}
              onSelect={() => select(session.id)}
              onRename={() => {
                // The stored title fills the field, and a session without one starts it empty. It
                // is set together with the id, so the sheet never opens with the text of the row
                // edited before.
                setTitle(session.title ?? '')
                setRenamedId(session.id)
              }}
              onDelete={() => setToDelete(session)}
            />
          ))}
        </ul>
      )
    }
    if (isLoading) return [1, 2, 3].map((row) => <Skeleton key={row} className="h-12 shrink-0" />)
    if (error) return <ErrorState title={SESSIONS_COPY.loadFailed} onRetry={() => refresh()} />
    // Reached only with no sessions, no loading and no error, so the invitation to ask does not
    // flash up before the first answer arrives.
    return (
      <AppEmptyState
        size="compact"
        icon={PlusIcon}
        title={SESSIONS_COPY.empty}
        action={
          <Button type="button" onClick={() => onNewChat()}>
            {SESSIONS_COPY.ask}
          </Button>
        }
      />
    )
  }

  return (
    <div data-slot="agent-sessions-list" className={cn('flex flex-col gap-2', className)}>
      <Button ref={newChatButton} type="button" variant="tonal" onClick={() => onNewChat()}>
        <PlusIcon aria-hidden data-icon="inline-start" />
        {SESSIONS_COPY.newChat}
      </Button>
      {drawBody()}
      <SessionRenameSheet
        open={renamedId !== null}
        onOpenChange={() => setRenamedId(null)}
        value={title}
        onValueChange={setTitle}
        saving={saving}
        onSubmit={rename}
      />
      <ConfirmSheet
        open={toDelete !== null}
        onOpenChange={() => setToDelete(null)}
        destructive
        title={
          toDelete ? (
            <NamedSentence sentence={SESSIONS_COPY.deleteQuestion} name={agentSessionTitle(toDelete)} />
          ) : (
            SESSIONS_COPY.deleteUnnamed
          )
        }
        description={SESSIONS_COPY.deleteWarning}
        confirmLabel={SESSIONS_COPY.delete}
        pending={saving}
        onConfirm={remove}
        finalFocus={newChatButton}
      />
    </div>
  )
}
