/*
 * Edits whether a member can be booked online and by whom, saving each switch as soon as it is
 * flipped. The switches hold no state of their own: a change goes to the server, its answer goes
 * into the cached member list, and the new member prop moves the switch. While a save runs, both
 * switches are disabled and the dialog cannot be dismissed.
 */
import { bookingRulesApi, type StaffOnline } from '@/features/booking-rules/booking-rules-api'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import {
  ResponsiveDialog,
  ResponsiveDialogBody,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useSave } from '@/shell/base/use-save'
import { STAFF_ONLINE_COPY } from '../team-copy'
import { type WorkspaceMember, workspaceMemberName } from '../workspace-member'
import { changeWorkspaceMembers } from '../workspace-member-keys'

interface StaffOnlineBookingDialogProps {
  workspaceId: string
  member: WorkspaceMember
  open: boolean
  onOpenChange: (open: boolean) => void
}

export function StaffOnlineBookingDialog({ workspaceId, member, open, onOpenChange }: StaffOnlineBookingDialogProps) {
  const { busy: saving, save } = useSave({ toastText: STAFF_ONLINE_COPY.failed })
  // A missing value counts as bookable, the same reading the row's label uses.
  const bookable = member.onlineBookable !== false
  const returningOnly = member.onlineAudience === 'returning'

  // Sends only the field that was flipped: switching the first row off sends { onlineBookable:
  // false } and says nothing about the audience. If the request throws, neither the cached list
  // nor the success toast is reached.
  const change = (patch: Partial<StaffOnline>) =>
    save(async () => {
      const { onlineBookable, onlineAudience } = await bookingRulesApi.setStaffOnline(workspaceId, member.id, patch)
      // Both fields are taken from the server's answer and not from the patch, so the cache also
      // gets the one that was not sent. The other members keep their object identity.
      changeWorkspaceMembers(workspaceId, (members) =>
        members.map((each) => (each.id === member.id ? { ...each, onlineBookable, onlineAudience } : each)),
      )
      toast.success(STAFF_ONLINE_COPY.saved)
    })

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange} dismissible={!saving}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>
            {STAFF_ONLINE_COPY.title} <bdi>{workspaceMemberName(member)}</bdi>
          </ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <ResponsiveDialogBody>
          <ListGroup>
            <SwitchRow
              title={STAFF_ONLINE_COPY.title}
              help={bookable ? STAFF_ONLINE_COPY.bookableHelp : STAFF_ONLINE_COPY.hiddenHelp}
              checked={bookable}
              disabled={saving}
              onCheckedChange={(onlineBookable) => change({ onlineBookable })}
            />
            {bookable && (
              <SwitchRow
                title={STAFF_ONLINE_COPY.returningOnly}
                help={returningOnly ? STAFF_ONLINE_COPY.returningHelp : STAFF_ONLINE_COPY.everyoneHelp}
                checked={returningOnly}
                disabled={saving}
                onCheckedChange={(checked) => change({ onlineAudience: checked ? 'returning' : 'all' })}
              />
            )}
          </ListGroup>
        </ResponsiveDialogBody>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
