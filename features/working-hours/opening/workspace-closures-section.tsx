/*
 * Lists the workspace's closures and lets those who can manage it add and remove them. The form
 * and the undo of a removal both write through `record`, which creates the entries by way of
 * `useClosures`; removal goes through the same hook. Viewers without the right get neither the add
 * nor the remove handler, and the parts below leave out the buttons accordingly.
 */
import { useState } from 'react'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { tellFailure } from '@/core/api/tell-failure'
import { addDays } from '@/core/dates/days'
import { getErrorMessage } from '@/core/errors/error-message'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { TOUCH_TOAST_ACTION_STYLE, toast } from '@/kit/feedback/toast'
import { type ClosureGroup, WHOLE_DAY } from '../closures'
import { ClosureList } from '../time-off/closure-list'
import { ClosureSection } from '../time-off/closure-section'
import { TimeOffForm } from '../time-off/time-off-form'
import type { TimeOffPlan } from '../time-off/time-off-plan'
import { useClosures } from '../time-off/use-closures'
import { workingHoursApi } from '../working-hours-api'
import { DAYS_OFF_COPY } from '../working-hours-copy'
import { workspaceClosuresKey } from '../working-hours-keys'
import { readWorkspaceClosures, workspaceClosureKind } from '../workspace-closures'

/**
 * Part of a day shows its hours, several whole days show their count, and a single whole day needs
 * no more than its date.
 */
function describeClosure({ wholeDay, days, startTime, endTime }: ClosureGroup) {
  if (!wholeDay) return DAYS_OFF_COPY.hours(startTime, endTime)
  return days > 1 ? DAYS_OFF_COPY.days(days) : undefined
}

export function WorkspaceClosuresSection({ workspaceId }: { workspaceId: string }) {
  const canEdit = useWorkspaceAccess().canManage
  const closures = useClosures(workspaceClosuresKey(workspaceId), () => readWorkspaceClosures(workspaceId))
  const [adding, setAdding] = useState(false)

  // `closures.record` calls back with a block and a key; the key goes along with the request as
  // its idempotency key.
  const record = ({ days, times }: TimeOffPlan) =>
    closures.record(days, times, (block, key) =>
      workingHoursApi.createWorkingHours(
        { ...workspaceClosureKind(workspaceId), ...block },
        withIdempotencyKey({}, key),
      ),
    )

  // Rebuilds the removed days from the group's first day and its count: three days from the 10th
  // give the 10th, 11th and 12th. They are recorded anew, not revived under their old ids.
  async function restore({ from, days }: ClosureGroup) {
    const removed = Array.from({ length: days }, (_, index) => addDays(from, index))
    const { failure } = await record({ days: removed, times: WHOLE_DAY })
    if (failure)
      tellFailure(failure, (error) => DAYS_OFF_COPY.notRestored(getErrorMessage(error, DAYS_OFF_COPY.recordAgain)))
  }

  async function remove(group: ClosureGroup) {
    const { done, failure } = await closures.remove(group)
    // A group can stand for several stored entries and a removal can stop partway: with five ids
    // and two done, three are left, and the message names both numbers.
    const left = group.ids.length - done
    if (failure) {
      tellFailure(failure, done > 0 ? DAYS_OFF_COPY.partlyRemoved(done, left) : DAYS_OFF_COPY.notRemoved(left))
    } else if (group.wholeDay) {
      // Undo is offered for whole days only, since `restore` records with `WHOLE_DAY` and would
      // turn a closure of some hours into a full one.
      toast.success(DAYS_OFF_COPY.removed(group.days), {
        action: { label: DAYS_OFF_COPY.undo, onClick: () => restore(group) },
        actionButtonStyle: TOUCH_TOAST_ACTION_STYLE,
      })
    } else toast.success(DAYS_OFF_COPY.hoursRemoved)
  }

  return (
    <ClosureSection copy={DAYS_OFF_COPY} adding={adding} onAdd={canEdit ? () => setAdding(true) : undefined}>
      <TimeOffForm
        id="closed"
        copy={DAYS_OFF_COPY}
        open={adding}
        entries={closures.entries}
        onRecord={record}
        onClose={() => setAdding(false)}
      />
      <ClosureList
        closures={closures}
        copy={DAYS_OFF_COPY}
        describe={describeClosure}
        onRemove={canEdit ? remove : undefined}
      />
    </ClosureSection>
  )
}
