import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { errorCodeOf } from '@/core/errors/app-error'
import { latest } from '@/core/latest'
import { useLiveRead } from '@/core/use-changes'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { toast } from '@/kit/feedback/toast'
import { useSave } from '@/shell/base/use-save'
import type { WorkspaceOnlineStatus } from '../workspace-online'
import { ALREADY_ENROLLED, workspaceOnlineApi } from '../workspace-online-api'
import { ENROLL_COPY, OVERVIEW_COPY, STATUS_CHANGED_COPY } from './overview-copy'

const STALE_AFTER_MS = 60_000

/** The page's record, read when the overview opens and when its tab is returned to after a minute or more. */
function useRecord(workspaceId: string) {
  const lastLoadStartedAt = useRef(0)
  const readRecord = (id: string) => {
    lastLoadStartedAt.current = Date.now()
    return workspaceOnlineApi.get(id)
  }
  const read = useLiveRead(['online'], readRecord, workspaceId)

  const reloadIfStale = useEffectEvent(() => {
    const isStale = Date.now() - lastLoadStartedAt.current >= STALE_AFTER_MS
    if (document.visibilityState === 'visible' && isStale) void read.reload()
  })
  useEffect(() => {
    const listening = new AbortController()
    document.addEventListener('visibilitychange', () => reloadIfStale(), { signal: listening.signal })
    return () => listening.abort()
  }, [])

  return read
}

/** For one business: the caller starts anew, by `key`, when another is selected. */
export function useOverview(workspaceId: string) {
  const { status, data: page = null, reload, setData } = useRecord(workspaceId)
  const [changes] = useState(latest)
  const [statusBusy, setStatusBusy] = useState(false)
  const enrolment = useSave({ toastText: reasonOr(ENROLL_COPY.failed) })

  const enroll = () =>
    enrolment.save(async () => {
      try {
        await workspaceOnlineApi.enroll(workspaceId)
        toast.success(ENROLL_COPY.enrolled)
      } catch (error) {
        if (errorCodeOf(error) !== ALREADY_ENROLLED) throw error
      }
      await reload()
    })

  /** `undoTo` is absent for a change that is itself an undo. */
  async function changeStatus(target: WorkspaceOnlineStatus, undoTo?: WorkspaceOnlineStatus) {
    const isLatest = changes.begin()
    setStatusBusy(true)
    try {
      const saved = await workspaceOnlineApi.update(workspaceId, { status: target })
      if (!isLatest()) return
      setData(saved)
      // Another business may be on screen by now. Only to her own press on the toast does the answer still say something.
      if (undoTo && selectedWorkspaceId() !== workspaceId) return
      const action = undoTo && { label: OVERVIEW_COPY.undo, onClick: () => isLatest() && void changeStatus(undoTo) }
      toast.success(STATUS_CHANGED_COPY[target], { action })
    } catch (error) {
      tellFailure(error, OVERVIEW_COPY.statusFailed)
    } finally {
      if (isLatest()) setStatusBusy(false)
    }
  }

  const setShown = (isShown: boolean) => changeStatus(isShown ? 'active' : 'inactive', page?.status)

  return { status, page, reload, enroll, isEnrolling: enrolment.busy, setShown, statusBusy }
}
