/*
 * Asks for confirmation, deletes the member on the server, and then clears up what the client
 * still holds about that member. The cached services go at once, while leaving the page and
 * shortening the member list wait until the sheet has closed.
 */
import { useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { useServicesStore } from '@/features/services/services-store'
import { Button } from '@/kit/actions/button'
import { NamedSentence } from '@/kit/format/named-sentence'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { MEMBER_COPY } from '../team-copy'
import { nameOrNumberOf, type WorkspaceMember } from '../workspace-member'
import { changeWorkspaceMembers } from '../workspace-member-keys'
import { workspaceMembersApi } from '../workspace-members-api'

interface RemoveMemberButtonProps {
  workspaceId: string
  member: WorkspaceMember
  /** Called once the sheet has closed. */
  onRemoved: () => void
}

export function RemoveMemberButton({ workspaceId, member, onRemoved }: RemoveMemberButtonProps) {
  const [asking, setAsking] = useState(false)

  async function remove() {
    try {
      await workspaceMembersApi.deleteWorkspaceUser(workspaceId, member.id)
    } catch (error) {
      // Returning here skips all the steps below, so after a failure the sheet is not closed and
      // both caches keep the member, who can be tried again.
      return tellFailure(error, reasonOr(MEMBER_COPY.removeFailed), 'workspace-member-remove')
    }
    // The cached services still name the member as one who performs them.
    useServicesStore.getState().clearServices()
    setAsking(false)
    // The sheet must be gone before the parent navigates, so both steps run in this callback.
    afterSheetClosed(() => {
      // Comes before the list changes: the member page first marks itself as removed, and so does
      // not treat the missing member as one it cannot find.
      onRemoved()
      changeWorkspaceMembers(workspaceId, (members) => members.filter(({ id }) => id !== member.id))
    })
  }

  return (
    <>
      <Button type="button" variant="text" className="self-center text-danger" onClick={() => setAsking(true)}>
        {MEMBER_COPY.remove}
      </Button>
      <ConfirmSheet
        destructive
        open={asking}
        onOpenChange={setAsking}
        title={<NamedSentence sentence={MEMBER_COPY.removeTitle} name={nameOrNumberOf(member)} />}
        description={MEMBER_COPY.removeDescription}
        confirmLabel={MEMBER_COPY.remove}
        onConfirm={remove}
      />
    </>
  )
}
