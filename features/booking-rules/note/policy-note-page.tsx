/*
 * Loads the booking rules of the current workspace and hands their note to the form. The page
 * works out whether the user may edit and explains a read-only view; WorkspaceNote does the
 * reading. It is keyed by workspace, so switching workspaces starts with a fresh read and form
 * instead of carrying over typed text.
 */
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useRead } from '@/core/use-read'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { PageHeader } from '@/shell/base/page-header'
import { DEFAULT_POLICY_NOTE_MAX } from '../booking-rules'
import { bookingRulesApi } from '../booking-rules-api'
import { POLICY_NOTE_COPY } from '../booking-rules-copy'
import { PolicyNoteForm } from './policy-note-form'

export function PolicyNotePage() {
  const workspaceId = useWorkspaceId()
  const mayEdit = useWorkspaceAccess().canManage
  return (
    <div className="flex flex-col gap-5">
      <div className="flex flex-col gap-1">
        <PageHeader title={POLICY_NOTE_COPY.title} description={POLICY_NOTE_COPY.description} />
        {!mayEdit && <p className="text-body-sm text-ink-2">{PERMISSION_COPY.ownerOrAdminOnly}</p>}
      </div>
      <WorkspaceNote key={workspaceId} workspaceId={workspaceId} mayEdit={mayEdit} />
    </div>
  )
}

function WorkspaceNote({ workspaceId, mayEdit }: { workspaceId: string | null; mayEdit: boolean }) {
  const { status, data: view, reload } = useRead(bookingRulesApi.get, workspaceId)

  // A failed read wins over any data at hand. After that, a missing workspace or view shows the
  // skeleton, which also narrows both to non-null for the form.
  if (status === 'failed') return <ErrorState title={POLICY_NOTE_COPY.loadFailed} onRetry={reload} />
  if (!workspaceId || !view) {
    return (
      <div role="status" aria-busy aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-2">
        <Skeleton className="h-5.5 w-20" />
        <Skeleton className="h-48 w-full" />
      </div>
    )
  }
  // The limit uses || because 0 also means the default of 300; with ?? a limit of 0 would reach
  // the field and leave no room to type.
  return (
    <PolicyNoteForm
      workspaceId={workspaceId}
      note={view.rules.policyNote ?? ''}
      limit={view.options.policyNoteMax || DEFAULT_POLICY_NOTE_MAX}
      mayEdit={mayEdit}
    />
  )
}
