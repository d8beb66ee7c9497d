/*
 * Shows one member's week, leave and online booking, with removal for the owner. The id comes from
 * the query, the member from the shared list, and the checks run from no workspace through
 * loading, failure and absence to permission. The last member found is remembered, so the page can
 * outlive that member's disappearance from the list. Removal sets a flag first and then exits to
 * the team list.
 */
import { useRef, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useQuery, useRouter } from '@/core/router'
import { MemberLeaveSection } from '@/features/working-hours/member-leave-section'
import { MemberWeekSection } from '@/features/working-hours/member-week-section'
import { ProfileHeader } from '@/kit/chrome/profile-header'
import { Alert } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { Skeleton } from '@/kit/feedback/skeleton'
import { ProfileBarTitle } from '@/shell/base/page-header'
import { useFormExit } from '@/shell/base/use-form-exit'
import { MemberAvatar } from '../member-avatar'
import { MEMBER_COPY, MEMBER_ROLE_LABELS, TEAM_COPY } from '../team-copy'
import { TEAM_PATH } from '../team-paths'
import { useWorkspaceMembers } from '../use-workspace-members'
import { hasMemberPage, mayManageMember, type WorkspaceMember, workspaceMemberName } from '../workspace-member'
import { OnlineBookingGroup } from './online-booking-group'
import { RemoveMemberButton } from './remove-member-button'

export function TeamMemberPage() {
  const router = useRouter()
  const { workspaceId, members, viewerId, viewerRole, isLoading, error, refresh } = useWorkspaceMembers()
  // Without an id, or with an empty one, the page is the viewer's own.
  const targetId = useQuery().get('id') || viewerId
  // Removed by a write whose answer was lost, she stays until the question about her is answered.
  const [shown, setShown] = useState<WorkspaceMember>()
  const listed = members.find(({ id }) => id === targetId)
  // Setting state during render makes React render again at once. It settles because listed and
  // shown are then the same object; without the comparison it would loop.
  if (listed && listed !== shown) setShown(listed)
  // The remembered member counts only while the address still asks for the same id. Otherwise a
  // wrong id would show the previous person.
  const member = listed ?? (shown?.id === targetId ? shown : undefined)
  const [removed, setRemoved] = useState(false)
  const exit = useFormExit(() => router.replace(TEAM_PATH))

  function leaveRemoved() {
    // Set before leaving, so the skeleton stands in until the route changes, whatever happens to
    // the list meanwhile.
    setRemoved(true)
    exit()
  }

  if (!workspaceId) return <Alert>{TEAM_COPY.noWorkspace}</Alert>
  if (isLoading || removed) return <MemberSkeleton />
  // A failed read matters only when there is nobody to show; a member already known stays on
  // screen.
  if (error && !member) {
    const body = getErrorMessage(error, TEAM_COPY.loadFailed)
    return <ErrorState title={MEMBER_COPY.loadFailedTitle} body={body} onRetry={() => refresh()} />
  }
  if (!member || !hasMemberPage(member)) return <Alert>{MEMBER_COPY.notFound}</Alert>
  // Must follow the two checks above, since it needs a member. A viewer whose membership is
  // unknown has a null id and role, matches nobody and is refused.
  if (!mayManageMember(member, { id: viewerId, role: viewerRole })) return <Alert>{MEMBER_COPY.notAllowed}</Alert>

  const isSelf = member.id === viewerId
  // The key gives each member a fresh subtree, so an open dialog or sheet does not carry over from
  // one person to the next.
  return (
    <div key={member.id} className="flex flex-col gap-8">
      <MemberHeader member={member} isSelf={isSelf} />
      <MemberWeekSection workspaceId={workspaceId} memberId={member.id} canEdit />
      <MemberLeaveSection workspaceId={workspaceId} memberId={member.id} canEdit />
      {viewerRole !== 'staff' && <OnlineBookingGroup workspaceId={workspaceId} member={member} isSelf={isSelf} />}
      {viewerRole === 'owner' && member.role === 'staff' && (
        <RemoveMemberButton workspaceId={workspaceId} member={member} onRemoved={leaveRemoved} />
      )}
    </div>
  )
}

function MemberHeader({ member, isSelf }: { member: WorkspaceMember; isSelf: boolean }) {
  // One ref joins the two: the header attaches its element to it, and the bar title receives it to
  // refer to that same header.
  const header = useRef<HTMLDivElement>(null)
  const name = workspaceMemberName(member)
  return (
    <>
      <ProfileHeader
        ref={header}
        media={<MemberAvatar member={member} size="lg" />}
        name={isSelf ? MEMBER_COPY.ownName(name) : name}
        meta={MEMBER_ROLE_LABELS[member.role]}
      />
      <ProfileBarTitle headerRef={header} title={name} />
    </>
  )
}

function MemberSkeleton() {
  return (
    <div aria-busy className="flex flex-col gap-8">
      <Skeleton className="mx-auto mt-2 h-26 w-40" />
      <ListSkeleton rows={7} />
    </div>
  )
}
