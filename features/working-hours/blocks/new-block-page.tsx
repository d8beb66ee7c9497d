/*
 * Closes a stretch of one day for one member of the selected workspace. The page waits for a
 * workspace, then works out whose hours are meant, and the shared form supplies the day and times.
 * On submit the block is sent through an intent with an idempotency key, and the answer decides
 * between a plain success message and a warning about appointments that remain in the closed time.
 */
import { useState } from 'react'
import { SILENT } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { useIntent } from '@/core/api/intent'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useWorkspaceMembers } from '@/features/team/use-workspace-members'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { FlowPage } from '@/shell/base/flow-page'
import { requestLeave } from '@/shell/base/leave-guards'
import { useFormExit } from '@/shell/base/use-form-exit'
import { leaveConflictsTitle } from '../time-off/leave-conflicts'
import { workingHoursApi } from '../working-hours-api'
import { BLOCK_COPY, NEW_BLOCK_COPY } from './block-copy'
import { MemberPickRow } from './member-pick-row'
import { UserOnceBlockForm } from './user-once-block-form'
import type { UserOnceBlockValues } from './user-once-block-schema'

const CONFLICT_TOAST_MS = 8000

/**
 * The key on NewBlock remounts it when the workspace changes, so a member picked in one workspace
 * is not carried into another.
 */
export function NewBlockPage() {
  const workspaceId = useWorkspaceId()
  const exit = useFormExit('/calendar')
  return (
    <FlowPage title={BLOCK_COPY.close} onBack={() => requestLeave(exit)}>
      {workspaceId ? <NewBlock key={workspaceId} workspaceId={workspaceId} /> : <NoWorkspaceNotice />}
    </FlowPage>
  )
}

function NewBlock({ workspaceId }: { workspaceId: string }) {
  const { activeMembers, viewerId, viewerRole, isLoading } = useWorkspaceMembers()
  const [pickedId, setPickedId] = useState<string | null>(null)
  const mayPick = viewerRole === 'owner' && activeMembers.length >= 2
  // A pick counts only while the viewer may pick: an owner with at least two active members. In
  // the other cases the hours are the viewer's own.
  const userId = (mayPick && pickedId) || viewerId

  const intent = useIntent()

  async function closeHours(values: UserOnceBlockValues) {
    // Stops before any request is made; the form's failure text is switched to the same message
    // below.
    if (!userId) throw new Error(NEW_BLOCK_COPY.noMembership)
    const block = { ...values, userId }
    const { date, startTime, endTime } = values
    const { conflicts } = await intent.send(
      block,
      (key) => workingHoursApi.createMemberOnceBlock(block, withIdempotencyKey(SILENT, key)),
      {
        // Confirms that the block from an earlier answer is still among the member's blocks; null
        // says it is not.
        async read(closed) {
          const { id, entityId } = closed.workingHours
          const blocks = await workingHoursApi.getMemberOnceBlocks(workspaceId, entityId)
          return blocks.some((block) => block.id === id) ? closed : null
        },
        valuesOf: ({ workingHours }) => ({ userId: workingHours.entityId }),
        // Changes the day and times of the block already made instead of creating a second one.
        // The patch carries no member, which is why userId is listed as fixed.
        async update(closed) {
          const patch = { period: 'once', date, startTime, endTime, isActive: true } as const
          return {
            ...closed,
            workingHours: await workingHoursApi.updateWorkingHours(closed.workingHours.id, patch, SILENT),
          }
        },
        fixed: ['userId'],
      },
    )
    // The hours are closed in both cases; conflicts only change the message and keep it up for
    // eight seconds.
    if (conflicts.length === 0) return toast.success(NEW_BLOCK_COPY.closed)
    return toast.warning(leaveConflictsTitle(conflicts.length), {
      description: NEW_BLOCK_COPY.conflicts,
      duration: CONFLICT_TOAST_MS,
    })
  }

  return (
    <UserOnceBlockForm
      initialData={{ workspaceId }}
      onSubmit={closeHours}
      // Else she would close her own hours, not having been asked whose.
      disabled={viewerRole === 'owner' && isLoading}
      failureText={userId ? NEW_BLOCK_COPY.failed : NEW_BLOCK_COPY.noMembership}
      before={
        mayPick && <MemberPickRow members={activeMembers} viewerId={viewerId} value={userId} onChange={setPickedId} />
      }
    />
  )
}
