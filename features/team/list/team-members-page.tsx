/*
 * Shows the selected workspace's team, or an alert when none is selected. The outer component
 * settles the workspace, so the inner one can read the list with an id that is certain to be
 * there. The inner one then picks between failure, empty, list and skeleton, in that order. Links
 * to the add form are offered to the owner alone.
 */
import { type LucideIcon, Plus, UserPlus, Users } from 'lucide-react'
import { Link } from '@/core/router'
import { useMembership, useWorkspacePermissions } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { Alert } from '@/kit/feedback/alert'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { getTool } from '@/shell/base/navigation/catalog'
import { PageHeader } from '@/shell/base/page-header'
import { TEAM_COPY } from '../team-copy'
import { ADD_MEMBER_PATH } from '../team-paths'
import { MemberRow } from './member-row'
import { useTeamList } from './use-team-list'

/**
 * Read once when the module loads, so the title is the catalog's label for the same tool that
 * gives the team its path.
 */
const TITLE = getTool('staff').label

export function TeamMembersPage() {
  const workspaceId = useWorkspaceId()
  return (
    <div className="flex flex-col gap-4">
      {workspaceId ? (
        <Team workspaceId={workspaceId} />
      ) : (
        <>
          <PageHeader title={TITLE} />
          <Alert>{TEAM_COPY.noWorkspace}</Alert>
        </>
      )}
    </div>
  )
}

function Team({ workspaceId }: { workspaceId: string }) {
  const { isOwner } = useWorkspacePermissions()
  const viewer = useMembership()
  const { members, error, retry } = useTeamList(workspaceId)

  // Checked first, so a failed read shows its message and a retry even if members were still held.
  if (error) {
    return (
      <>
        <PageHeader title={TITLE} />
        <ErrorState title={TEAM_COPY.loadFailedTitle} body={error} onRetry={retry} />
      </>
    )
  }

  // Only a list that has arrived can be empty. Until then members is undefined, this comparison is
  // false, and the skeleton below is shown.
  if (members?.length === 0) {
    return (
      <>
        <PageHeader title={TITLE} />
        <AppEmptyState
          icon={Users}
          title={TEAM_COPY.emptyTitle}
          description={TEAM_COPY.emptyDescription}
          action={isOwner && <AddMemberLink icon={Plus} label={TEAM_COPY.addFirst} />}
        />
      </>
    )
  }

  return (
    <>
      <PageHeader title={TITLE} actions={isOwner && <AddMemberLink icon={UserPlus} label={TEAM_COPY.add} />} />
      {members ? (
        <ListGroup>
          {members.map((member) => (
            <MemberRow key={member.id} member={member} viewer={viewer} />
          ))}
        </ListGroup>
      ) : (
        <ListSkeleton />
      )}
    </>
  )
}

/**
 * With asChild the link itself takes the button's look, which avoids nesting a link inside a
 * button element.
 */
function AddMemberLink({ icon: Icon, label }: { icon: LucideIcon; label: string }) {
  return (
    <Button asChild>
      <Link href={ADD_MEMBER_PATH}>
        <Icon data-icon="inline-start" />
        {label}
      </Link>
    </Button>
  )
}
