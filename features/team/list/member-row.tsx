/*
 * Draws one member as a list row with avatar, name, phone and role, and makes the row a link only
 * where the viewer may open that member's page.
 */
import { Link } from '@/core/router'
import type { WorkspaceMembership } from '@/core/session/account'
import { ListRow } from '@/kit/lists/list-row'
import { MemberAvatar } from '../member-avatar'
import { MEMBER_ROLE_LABELS, TEAM_COPY } from '../team-copy'
import { memberPath } from '../team-paths'
import { hasMemberPage, mayManageMember, type WorkspaceMember, workspaceMemberName } from '../workspace-member'

export function MemberRow({ member, viewer }: { member: WorkspaceMember; viewer?: WorkspaceMembership }) {
  // bdi isolates the text direction, so a Latin name does not reorder the Persian text or the
  // phone beside it.
  const name = <bdi>{workspaceMemberName(member)}</bdi>
  const phone = member.phone ? <bdi dir="ltr">{member.phone}</bdi> : TEAM_COPY.noPhone
  const isViewingOwner = member.role === 'owner' && member.id === viewer?.id
  // An admin's row does not open, even for the owner. A staff viewer m3 gets a link on the row of
  // m3 and on no other. The same flag sets asChild and renders the Link, because asChild needs a
  // child to merge into.
  const opens = viewer !== undefined && hasMemberPage(member) && mayManageMember(member, viewer)

  return (
    <ListRow
      asChild={opens}
      size="avatar"
      dividerInset="avatar"
      leading={<MemberAvatar member={member} />}
      title={isViewingOwner ? TEAM_COPY.youTheOwner : name}
      description={
        isViewingOwner ? (
          <>
            {name} · {phone}
          </>
        ) : (
          phone
        )
      }
      trailing={MEMBER_ROLE_LABELS[member.role]}
    >
      {opens && <Link href={memberPath(member.id)} />}
    </ListRow>
  )
}
