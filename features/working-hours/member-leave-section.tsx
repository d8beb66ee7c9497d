/*
 * Lists a member's leave and lets those with edit rights add or remove it. Closures are read and
 * changed through one hook, which the form, the list and the conflict filter all draw on.
 * Recording creates a block for each day it is asked to store and gathers the appointments each
 * answer reports, so they can be shown above the list. Conflicts live in a hook of their own,
 * apart from the closures, and outlast a single attempt.
 */
import { useState } from 'react'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { tellFailure } from '@/core/api/tell-failure'
import { toast } from '@/kit/feedback/toast'
import type { ClosureGroup } from './closures'
import { formatRange } from './day-ranges'
import { LeaveConflictList } from './member/leave-conflict-list'
import { useLeaveConflicts } from './member/use-leave-conflicts'
import type { MemberSectionProps } from './member-week-section'
import { ClosureList } from './time-off/closure-list'
import { ClosureSection } from './time-off/closure-section'
import { liesIn, mergeLeaveConflicts } from './time-off/leave-conflicts'
import { TimeOffForm } from './time-off/time-off-form'
import type { TimeOffPlan } from './time-off/time-off-plan'
import { useClosures } from './time-off/use-closures'
import type { LeaveConflict } from './working-hours'
import { workingHoursApi } from './working-hours-api'
import { LEAVE_COPY } from './working-hours-copy'
import { memberLeaveKey } from './working-hours-keys'

/**
 * Part of a day is told by its times, a single whole day by a fixed text, and a longer run by its
 * number of days.
 */
function describeLeave(group: ClosureGroup) {
  if (!group.wholeDay) return formatRange(group)
  return group.days > 1 ? LEAVE_COPY.wholeDays(group.days) : LEAVE_COPY.wholeDay
}

/** Keyed, so that one member's half-filled form and conflicts never show on another's page. */
export function MemberLeaveSection(props: MemberSectionProps) {
  return <MemberLeave key={props.memberId} {...props} />
}

function MemberLeave({ workspaceId, memberId, canEdit }: MemberSectionProps) {
  const leave = useClosures(memberLeaveKey(workspaceId, memberId), () =>
    workingHoursApi.getMemberOnceBlocks(workspaceId, memberId),
  )
  const [adding, setAdding] = useState(false)
  const [conflicts, changeConflicts] = useLeaveConflicts(workspaceId, memberId)

  // Conflicts from an earlier leave are cleared here, when a new one is begun, and not on each
  // submit, so that retries can add to them.
  function startAdding() {
    setAdding(true)
    changeConflicts(() => [])
  }

  async function record({ days, times }: TimeOffPlan) {
    // The callback below returns only the stored row, so the conflicts of each day are set aside
    // here or they would be lost.
    const answered: LeaveConflict[][] = []
    const outcome = await leave.record(days, times, async (block, key) => {
      const input = { userId: memberId, workspaceId, ...block }
      // The key comes from the closures hook and is passed on with the request, so that a repeat
      // can be recognised as the same one.
      const answer = await workingHoursApi.createMemberOnceBlock(input, withIdempotencyKey({}, key))
      answered.push(answer.conflicts)
      return answer.workingHours
    })
    // A second try skips the days that the first one recorded, and their appointments still have to be moved.
    changeConflicts((earlier) => mergeLeaveConflicts([earlier, ...answered]))
    return outcome
  }

  async function remove(group: ClosureGroup) {
    // A failure comes back as a value and is not thrown, so it has to be checked before success is
    // announced.
    const { failure } = await leave.remove(group)
    if (failure) tellFailure(failure, LEAVE_COPY.notRemoved)
    else toast.success(LEAVE_COPY.removed)
  }

  // Until the closures have loaded there is nothing to filter by, and all conflicts are shown;
  // afterwards only those lying in a present entry are. Losing the edit right hides the form even
  // while adding is on.
  return (
    <ClosureSection copy={LEAVE_COPY} adding={adding} onAdd={canEdit ? startAdding : undefined}>
      <TimeOffForm
        id="leave"
        copy={LEAVE_COPY}
        withHours
        open={adding && canEdit}
        entries={leave.entries}
        onRecord={record}
        onClose={() => setAdding(false)}
      />
      <LeaveConflictList conflicts={leave.groups ? conflicts.filter(liesIn(leave.entries)) : conflicts} />
      <ClosureList
        closures={leave}
        copy={LEAVE_COPY}
        describe={describeLeave}
        hideEmpty={adding}
        onRemove={canEdit ? remove : undefined}
      />
    </ClosureSection>
  )
}
