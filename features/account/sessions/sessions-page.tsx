/*
 * Shows where the account is signed in, signs a single device out from its row, and signs out
 * everywhere after a confirmation. The inner component takes the list and the actions from
 * useSessions and draws one of four views: the failure, the placeholder, the empty state or the
 * list. Signing out everywhere first asks questionBeforeSignOut, then opens the sheet, and the
 * hook does the rest.
 */
import { LogOut, Smartphone } from 'lucide-react'
import { useState } from 'react'
import { questionBeforeSignOut, type SignOutQuestion } from '@/device/unsent-work'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { getSettingsRow } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { SESSIONS_COPY } from '../account-copy'
import { SessionRow } from './session-row'
import { useSessions } from './use-sessions'

export function SessionsPage() {
  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={getSettingsRow('sessions').label} />
      <Sessions />
    </div>
  )
}

function Sessions() {
  const { sessions, failed, retry, leavingJti, signOutDevice, signOutEverywhere } = useSessions()
  const [asking, setAsking] = useState(false)
  // Null spreads into no props, so the sheet keeps its general wording. An answer is spread after
  // that wording and replaces whichever of those props it carries.
  const [question, setQuestion] = useState<SignOutQuestion | null>(null)

  async function askFirst() {
    // Awaited before the sheet opens, so that its wording does not change under the reader's eyes.
    setQuestion(await questionBeforeSignOut())
    setAsking(true)
  }

  // Comes before the test for a missing list: after a failed first read the list is undefined too,
  // and the placeholder would hide the retry.
  if (failed) {
    return <ErrorState title={SESSIONS_COPY.loadFailedTitle} body={SESSIONS_COPY.loadFailedBody} onRetry={retry} />
  }
  if (!sessions) return <ListSkeleton />
  if (sessions.length === 0) {
    return (
      <AppEmptyState
        size="compact"
        icon={Smartphone}
        title={SESSIONS_COPY.emptyTitle}
        description={SESSIONS_COPY.emptyDescription}
      />
    )
  }

  return (
    <>
      <ListGroup title={SESSIONS_COPY.signedIn} description={SESSIONS_COPY.limits}>
        {sessions.map((session) => (
          <SessionRow
            key={session.jti}
            session={session}
            leavingJti={leavingJti}
            onSignOut={() => signOutDevice(session.jti)}
          />
        ))}
      </ListGroup>
      <ListGroup>
        <ListRow
          asChild
          chevron={false}
          leading={<LogOut className="text-danger rtl:-scale-x-100" />}
          title={<span className="text-danger">{SESSIONS_COPY.signOutAll}</span>}
          description={SESSIONS_COPY.signOutAllHint}
        >
          <button type="button" onClick={askFirst} />
        </ListRow>
      </ListGroup>
      <ConfirmSheet
        destructive
        open={asking}
        onOpenChange={setAsking}
        title={SESSIONS_COPY.signOutAllTitle}
        description={SESSIONS_COPY.signOutAllDescription}
        confirmLabel={SESSIONS_COPY.signOutAllConfirm}
        {...question}
        onConfirm={async () => {
          // The hook reports a failure itself and does not throw it on, so the sheet closes in
          // both cases.
          await signOutEverywhere()
          setAsking(false)
        }}
      />
    </>
  )
}
