/*
 * Shows a member's online booking setting as a single row and opens the dialog that changes it.
 * The row's label is derived from the member passed in, so it follows when the parent passes an
 * updated one.
 */
import { useState } from 'react'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { STAFF_ONLINE_COPY } from '../team-copy'
import type { WorkspaceMember } from '../workspace-member'
import { StaffOnlineBookingDialog } from './staff-online-booking-dialog'

/**
 * Only an explicit false means off, and it wins over the audience: false with 'returning' still
 * reads as off. A member with neither field set reads as open to everyone.
 */
function audienceLabel({ onlineBookable, onlineAudience }: WorkspaceMember) {
  if (onlineBookable === false) return STAFF_ONLINE_COPY.off
  return onlineAudience === 'returning' ? STAFF_ONLINE_COPY.returningOnly : STAFF_ONLINE_COPY.everyone
}

interface OnlineBookingGroupProps {
  workspaceId: string
  member: WorkspaceMember
  /**
   * Chooses between wording for oneself and for a colleague; it does not affect what can be
   * changed.
   */
  isSelf: boolean
}

export function OnlineBookingGroup({ workspaceId, member, isSelf }: OnlineBookingGroupProps) {
  const [open, setOpen] = useState(false)
  return (
    <>
      <ListGroup
        size="lg"
        title={STAFF_ONLINE_COPY.title}
        description={isSelf ? STAFF_ONLINE_COPY.aboutSelf : STAFF_ONLINE_COPY.aboutColleague}
      >
        <ListRow asChild title={STAFF_ONLINE_COPY.title} trailing={audienceLabel(member)}>
          <button type="button" onClick={() => setOpen(true)} />
        </ListRow>
      </ListGroup>
      <StaffOnlineBookingDialog workspaceId={workspaceId} member={member} open={open} onOpenChange={setOpen} />
    </>
  )
}
