/*
 * Lists the assistant's recent plans in the settings, each with a sentence, a time, a way to its
 * conversation and, where possible, an undo. The items come from SWR, and the section passes its
 * refresh function down to the rows. A row joins the plan follower as a viewer of its own plan,
 * because no plan card is there to do so. Undoing waits until the changes are taken back, then
 * reads the list again so the sentence and button match the new state.
 */
import { Undo2 } from 'lucide-react'
import { useEffect, useState } from 'react'
import useSWR from 'swr'
import { statusOf } from '@/core/errors/app-error'
import { getErrorMessage } from '@/core/errors/error-message'
import { readAgainWhenShown } from '@/core/read-again'
import { Button } from '@/kit/actions/button'
import { Skeleton } from '@/kit/feedback/skeleton'
import { ListGroup } from '@/kit/lists/list-group'
import { formatSessionTime } from '../model/message-time'
import { type PlanViewer, planFollowerOf } from '../plans/plan-follower'
import { planTimeMs } from '../plans/plan-time'
import { undoToTheEnd } from '../plans/undo-to-the-end'
import { agentApi } from '../vorli-api'
import { agentPlanActivityKey } from '../vorli-keys'
import type { PlanActivityItem } from '../vorli-lists'
import { useVorliPanelStore } from '../vorli-panel-store'
import { SETTINGS_PAGE_COPY } from './settings-copy'

/** The newest page only. A failed read hides the section, and tells of no error. */
function usePlanActivity(workspaceId: string) {
  const { data, isLoading, mutate } = useSWR(
    agentPlanActivityKey(workspaceId),
    ([, id]) => agentApi.listPlanActivity(id),
    readAgainWhenShown(0),
  )
  // A missing answer gives an empty list, so callers need no null check. The refresh returns its
  // promise, which lets a row stay busy until the reload is over.
  return { items: data?.items ?? [], isLoading, refresh: () => mutate() }
}

/**
 * Approved and executing plans both read as running; apart from compensated ones, every other
 * status uses the item's own doneFa.
 */
function sentenceOf({ status, titleFa, doneFa }: PlanActivityItem) {
  if (status === 'compensated') return SETTINGS_PAGE_COPY.undone(titleFa)
  return status === 'approved' || status === 'executing' ? SETTINGS_PAGE_COPY.running(titleFa) : doneFa
}

interface PlanActivityRowProps {
  workspaceId: string
  item: PlanActivityItem
  onChanged: () => Promise<unknown>
}

function PlanActivityRow({ workspaceId, item, onChanged }: PlanActivityRowProps) {
  const { id, sessionId, undo, finishedAt, approvedAt } = item
  const [isUndoing, setUndoing] = useState(false)
  const [failure, setFailure] = useState<string | null>(null)
  const openPanel = useVorliPanelStore((state) => state.openPanel)
  // A plan that has not finished yet shows when it was approved.
  const time = formatSessionTime(finishedAt ?? approvedAt)
  // An absent or unreadable deadline becomes infinity, so the server's available flag alone
  // decides. The comparison is made at render time, with no timer: a button already on screen
  // stays past its deadline until the row renders again.
  const canUndo = undo?.available && (planTimeMs(undo.until) ?? Number.POSITIVE_INFINITY) > Date.now()

  // Created once through state, so the object joined below is the same one handed to the undo. The
  // captured id stays right because the section keys rows by item id.
  const [viewer] = useState<PlanViewer>(() => ({ planIds: () => [id] }))
  // The function that join returns is the effect's cleanup, which takes the viewer out when the
  // row goes.
  useEffect(() => planFollowerOf(workspaceId).join(viewer), [workspaceId, viewer])

  async function undoPlan() {
    setUndoing(true)
    setFailure(null)
    try {
      // This resolves only after the steps have ended; refreshing earlier could still show the
      // plan as running. It also returns quietly when the undo could not be started, since that
      // failure was already announced, and the list is then read again all the same.
      await undoToTheEnd(workspaceId, item, viewer)
      await onChanged()
    } catch (error) {
      const { undoFailed } = SETTINGS_PAGE_COPY
      // What has changed since, or is too late, will not go back at another try either.
      setFailure(statusOf(error) === 409 ? getErrorMessage(error, undoFailed) : undoFailed)
    }
    // Reached after success and failure alike, because the catch above does not rethrow.
    setUndoing(false)
  }

  return (
    <li className="flex flex-wrap items-center gap-x-3 gap-y-1 border-b py-3 last:border-b-0">
      <div className="min-w-0 grow basis-48">
        <p className="font-medium text-body">{sentenceOf(item)}</p>
        {time && <p className="text-caption text-ink-2">{time}</p>}
      </div>
      <div className="ms-auto flex shrink-0 items-center gap-1 large-text:max-w-full large-text:flex-wrap">
        {canUndo && (
          <Button variant="neutral" size="sm" busy={isUndoing} onClick={undoPlan}>
            <Undo2 data-icon="inline-start" className="rtl:-scale-x-100" />
            {SETTINGS_PAGE_COPY.undo}
          </Button>
        )}
        {sessionId && (
          <Button variant="ghost" size="sm" onClick={() => openPanel({ sessionId })}>
            {SETTINGS_PAGE_COPY.conversation}
          </Button>
        )}
      </div>
      {failure && (
        <p role="alert" className="w-full text-caption text-danger">
          {failure}
        </p>
      )}
    </li>
  )
}

export function PlanActivitySection({ workspaceId }: { workspaceId: string }) {
  // The two placeholder rows appear while isLoading holds, and each real row receives the same
  // refresh function.
  const { items, isLoading, refresh } = usePlanActivity(workspaceId)

  return (
    <ListGroup title={SETTINGS_PAGE_COPY.activity} aria-busy={isLoading}>
      {isLoading &&
        [0, 1].map((row) => (
          <li key={row} className="flex py-2">
            <Skeleton className="h-12 flex-1" />
          </li>
        ))}
      {items.map((item) => (
        <PlanActivityRow key={item.id} workspaceId={workspaceId} item={item} onChanged={refresh} />
      ))}
    </ListGroup>
  )
}
