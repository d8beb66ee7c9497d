/*
 * Lets only the owner of a selected workspace reach the add form. Everybody else gets an error
 * state whose retry button goes to the team list, since trying again would change nothing.
 */
import { useRouter } from '@/core/router'
import { useWorkspacePermissions } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { ADD_MEMBER_COPY } from '../team-copy'
import { TEAM_PATH } from '../team-paths'
import { AddMemberForm } from './add-member-form'

export function AddTeamMemberPage() {
  const router = useRouter()
  const workspaceId = useWorkspaceId()
  const { isOwner } = useWorkspacePermissions()

  if (!workspaceId || !isOwner) {
    return (
      <ErrorState
        title={ADD_MEMBER_COPY.notAllowedTitle}
        body={ADD_MEMBER_COPY.notAllowedBody}
        onRetry={() => router.replace(TEAM_PATH)}
      />
    )
  }
  // The key remounts the form when the workspace changes, so a number typed for one is not carried
  // into another.
  return <AddMemberForm key={workspaceId} workspaceId={workspaceId} />
}
