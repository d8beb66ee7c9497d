/*
 * Loads one closed block and lets it be changed or deleted. The block's id comes from the path and
 * its member, day and workspace from the query, because the row is found by reading that member's
 * blocks of that day and picking the matching id. The screen settles the missing, failed and
 * loading cases first, so the editor mounts only with a row in hand. From there saving goes
 * through the shared form, while reopening goes through a confirm sheet with its own save state.
 */
import { useState } from 'react'
import { SILENT } from '@/core/api/api-client'
import { parseServerDay } from '@/core/dates/server-dates'
import { formatJalaliDate } from '@/core/dates/wire'
import { getErrorMessage } from '@/core/errors/error-message'
import { useQuery } from '@/core/router'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { ErrorState } from '@/kit/feedback/error-state'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { FlowPage } from '@/shell/base/flow-page'
import { requestLeave } from '@/shell/base/leave-guards'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { RowsSkeleton } from '../parts/rows-skeleton'
import type { WorkingHoursRange } from '../working-hours'
import { workingHoursApi } from '../working-hours-api'
import { BLOCK_COPY, EDIT_BLOCK_COPY, REOPEN_COPY } from './block-copy'
import { reopenHours } from './reopen-hours'
import { UserOnceBlockForm } from './user-once-block-form'
import type { UserOnceBlockValues } from './user-once-block-schema'

export function EditBlockScreen({ blockId }: { blockId: string }) {
  const query = useQuery()
  const selectedWorkspaceId = useWorkspaceId()
  const exit = useFormExit('/calendar')
  const [userId, date] = [query.get('userId'), query.get('date')]
  // The workspace in the address wins over the selected one, yet with none selected the result
  // stays empty and the notice is shown.
  const workspaceId = selectedWorkspaceId && (query.get('workspaceId') || selectedWorkspaceId)
  const memberDay = workspaceId && userId && date ? { workspaceId, userId, date } : null
  const { status, data, error, reload } = useRead(workingHoursApi.getUserOnceBlocksForDate, memberDay)
  const row = data?.find(({ id }) => id === blockId)

  // The order matters: the row is also undefined while loading or after a failure, so testing it
  // earlier would report the block as gone too soon.
  function body() {
    if (!workspaceId) return <NoWorkspaceNotice />
    if (!memberDay) return <ErrorState title={EDIT_BLOCK_COPY.incompleteAddress} onRetry={reload} />
    if (status === 'failed')
      return <ErrorState title={getErrorMessage(error, EDIT_BLOCK_COPY.loadFailed)} onRetry={reload} />
    if (status === 'loading') return <RowsSkeleton rows={3} />
    if (!row) return <ErrorState title={EDIT_BLOCK_COPY.gone} onRetry={reload} />
    return <BlockEditor row={row} day={memberDay.date} exit={exit} />
  }

  return (
    <FlowPage title={BLOCK_COPY.title} onBack={() => requestLeave(exit)}>
      {body()}
    </FlowPage>
  )
}

function BlockEditor({ row, day, exit }: { row: WorkingHoursRange; day: string; exit: () => void }) {
  const [isAsking, setIsAsking] = useState(false)
  const reopening = useSave({ onSaved: () => afterSheetClosed(exit), failureText: REOPEN_COPY.failed })

  // Errors are left to reach the form, which shows the failure text. The date is part of the
  // patch, so an edit can move the block to another day.
  async function save({ date, startTime, endTime }: UserOnceBlockValues) {
    const patch = { period: 'once', date, startTime, endTime, isActive: true } as const
    await workingHoursApi.updateWorkingHours(row.id, patch, SILENT)
    toast.success(EDIT_BLOCK_COPY.saved)
  }

  const reopen = () =>
    reopening.save(async () => {
      // The sheet closes only after the delete succeeds. When it throws, the next line is skipped
      // and the open sheet shows the failure as its description.
      await reopenHours(row.id)
      setIsAsking(false)
    })

  // Once the block is deleted, the form and the reopen button stay disabled until the page is
  // left, so nothing is saved to a row that is gone.
  const busy = reopening.stage === 'saved'
  // Times are cut to hours and minutes, "09:30:00" to "09:30", and the day from the address steps
  // in when the row's own date gives no text.
  return (
    <UserOnceBlockForm
      initialData={{
        workspaceId: row.workspaceId,
        date: formatJalaliDate(parseServerDay(row.date)) || day,
        startTime: row.startTime.slice(0, 5),
        endTime: row.endTime.slice(0, 5),
      }}
      submitLabel={EDIT_BLOCK_COPY.save}
      onSubmit={save}
      failureText={EDIT_BLOCK_COPY.saveFailed}
      disabled={busy}
      after={
        <>
          <Button variant="destructive" size="lg" disabled={busy} onClick={() => setIsAsking(true)}>
            {REOPEN_COPY.action}
          </Button>
          <ConfirmSheet
            open={isAsking}
            onOpenChange={setIsAsking}
            destructive
            title={REOPEN_COPY.question}
            description={reopening.failure ?? EDIT_BLOCK_COPY.reopenHint}
            confirmLabel={REOPEN_COPY.action}
            onConfirm={reopen}
          />
        </>
      }
    />
  )
}
